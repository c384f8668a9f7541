/*
 * Serves the plain pages that open in the browser, from the terms to the front page. Each handler
 * gives a title and a piece of html to page and sends the result; nothing is read from the town,
 * so the words are the same for everybody. The front page answers only when the address has a
 * "site" query, even an empty one, and is otherwise not found. The address of the Android package
 * shows a readable page but keeps status 404, so that a program asking for the file does not take
 * the page for it.
 */
import { html } from 'hono/html';
import type { Pages } from '../asking/folder';
import { page } from '../asking/page';

/**
 * Shared by the pages that lead back into the app. It must be made with html: a plain string would
 * be escaped inside the other templates and show its tags as text.
 */
const OPEN = html`<a class="button main" href="/">Open Marhalo Zandrel</a>`;

/** The pages that the app opens in the browser. */
export const townPages: Pages = {
  'GET /terms/': c =>
    c.html(
      page(
        'Terms of use',
        html`<p>This is the town on your own machine, made for trying the app: bookings reach nobody and no money moves.</p>
          <p>Be kind to each other, write what is true, and add to the map only what is there.</p>`,
      ),
    ),
  'GET /privacy/': c =>
    c.html(
      page(
        'Privacy policy',
        html`<p>What you type into the app stays on this machine, in the town’s own file. Nothing is sent to anybody.</p>
          <p>Under Me you can download all that the town holds about you, and delete your account.</p>`,
      ),
    ),

  'GET /chama/': c =>
    c.html(
      page(
        'Save with your chama',
        html`<p>A chama is a group that saves together: ten neighbours, one box, one book. Each puts in the same every week, and each month one of them takes it home.</p>
          <p>Choose people whom you would lend your boat to. Write every shilling down, let two hold the keys, and agree before the first week what happens when somebody cannot pay.</p>`,
      ),
    ),
  'GET /call/:room': c =>
    c.html(
      page(
        'Video call',
        html`<p>Nobody calls in a practice town: the office checks who you are by itself.</p>${OPEN}`,
      ),
    ),
  'GET /about/': c =>
    c.html(
      page(
        'About Marhalo Zandrel',
        html`<p>An island town on one phone screen: its lanes, its places to stay and eat, its boats and tides, its market and its people.</p>${OPEN}`,
      ),
    ),
  'GET /': c =>
    c.req.query('site') === undefined
      ? c.notFound()
      : c.html(
          page(
            'Marhalo — welcome to Zandrel',
            html`<p>Come by boat, walk the lanes, sail at sunset. The app knows the way, the tide and who is open.</p>${OPEN}
              <a class="button" href="about/">About Marhalo Zandrel</a>`,
          ),
        ),
  'GET /downloads/marhalo-zandrel.apk': c =>
    c.html(
      page(
        'No Android package here',
        html`<p>This town runs on your own machine and has no Android package. The app works in the browser, also without signal.</p>${OPEN}`,
      ),
      404,
    ),
};
