/*
 * Builds the Hono app for the plain web pages: terms, privacy, land, about, welcome, sign-in and
 * the download of somebody's data. Most are fixed text. Sign-in and export call `open` on each
 * request to get the town, and share with me.ts the maps `handoffs` and `exports`, in which a code
 * stands for a person.
 */
import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import { Refusal } from '../asking/ask';
import { page } from '../asking/page';
import type { OpenTown } from '../store/towns';
import { landPage } from '../town/parcels/land';
import { dataOf, exports, handoffs } from './me';

const OPEN = html`<a class="button main" href="/">Open Marhalo Zandrel</a>`;

/** The pages that the app opens in the browser. */
export function pages(open: (c: Context) => OpenTown) {
  const app = new Hono();

  app.get('/terms/', c =>
    c.html(
      page(
        'Terms of use',
        html`<p>This is the town on your own machine, made for trying the app: bookings reach nobody and no money moves.</p>
          <p>Be kind to each other, write what is true, and add to the map only what is there.</p>`,
      ),
    ),
  );
  app.get('/privacy/', c =>
    c.html(
      page(
        'Privacy policy',
        html`<p>What you type into the app stays on this machine, in the town’s own file. Nothing is sent to anybody.</p>
          <p>Under Me you can download all that the town holds about you, and delete your account.</p>`,
      ),
    ),
  );

  app.get('/land/', c => c.html(landPage()));
  app.get('/about/', c =>
    c.html(
      page(
        'About Marhalo Zandrel',
        html`<p>An island town on one phone screen: its lanes, its places to stay and eat, its boats and tides, its market and its people.</p>${OPEN}`,
      ),
    ),
  );
  // The welcome page answers only when the address has `site` in its query, even without a value;
  // otherwise `next` passes the request on to whatever else serves this path.
  app.get('/', (c, next) =>
    c.req.query('site') === undefined
      ? next()
      : c.html(
          page(
            'Marhalo — welcome to Zandrel',
            html`<p>Come by boat, walk the lanes, sail at sunset. The app knows the way, the tide and who is open.</p>${OPEN}
              <a class="button" href="about/">About Marhalo Zandrel</a>`,
          ),
        ),
  );
  // The page explains itself to a reader, while the status 404 tells programs that there is no
  // file.
  app.get('/downloads/marhalo-zandrel.apk', c =>
    c.html(
      page(
        'No Android package here',
        html`<p>This town runs on your own machine and has no Android package. The app works in the browser, also without signal.</p>${OPEN}`,
      ),
      404,
    ),
  );

  // The form names no action, so the browser posts to the same address with its query: that is how
  // `handoff` reaches the POST below. People without an email are not offered.
  app.get('/login/', c =>
    c.html(
      page(
        'Sign in to Marhalo Zandrel',
        html`<p>This town asks neither Google nor Facebook. Go on only if you have just come from the app, and choose who you are:</p>
          <form method="post">${open(c)
            .town.people.filter(({ email }) => email)
            .map(
              ({ id, name, email }) => html`<button name="person" value="${id}">${name || email}</button>`,
            )}</form>`,
      ),
    ),
  );
  app.post('/login/', async c => {
    const { town } = open(c);
    // A missing or odd value becomes NaN, which equals no id, so no person is found and the
    // request is refused below.
    const id = Number((await c.req.parseBody()).person);
    const person = town.people.find(one => one.id === id);
    const handoff = c.req.query('handoff') ?? '';
    // The code has to be exactly 32 digits or small letters a to f. It is checked before anything
    // is stored, so a refused sign-in leaves no entry in the map.
    if (!person || !/^[\da-f]{32}$/.test(handoff)) throw new Refusal(400, 'Start again from the app');
    handoffs(town).set(handoff, person);
    return c.html(page('You’re signed in', html`<p>Go back to the app.</p>`));
  });

  // The key in the address stands for the person, and a key that is not in the map gets a 404.
  app.get('/export/:key/', c => {
    const { town } = open(c);
    const person = exports(town).get(c.req.param('key'));
    if (!person) return c.notFound();
    // Makes the browser save the answer as a file instead of showing it.
    c.header('Content-Disposition', 'attachment; filename="marhalo-zandrel.json"');
    return c.json(dataOf(town, person));
  });
  return app;
}
