import { fetchPictures, whenNear } from '../../shell/ahead';
import { wait } from '../../shell/clock';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { $, clear, draw, insert } from '../../shell/page';
import { K30 } from '../state';
import { k30Card } from './card';

/** So many cards are written, laid out and painted as one: often a little costs more than seldom a lot. */
const PART = 5;
/** Between two parts the page is free for so long while somebody may be scrolling, ms. */
const PAUSE = 60;
/** What is so near is laid out and asks for its pictures, px. */
const AHEAD = 2000;

let drawing = 0;
let near: IntersectionObserver | undefined;

/**
 * Draws the loaded posts, or those from a place in the list on: cards that stand are left alone. These come into the
 * page together, as each change of it costs a frame.
 */
export async function k30Draw(from = 0): Promise<void> {
  const feed = $('k30feed');
  if (!feed) return;
  const mine = ++drawing;
  if (!from) watch(feed);
  if (!K30.list.length) return draw(feed, nothingYet());
  const page = document.createElement('div');
  page.className = 'k30pg';
  if (!from) feed.append(page);
  for (let at = from; at < K30.list.length; at += PART) {
    const posts = K30.list.slice(at, at + PART);
    near!.observe(insert(page, 'append', html`<div class="k30g">${posts.map(k30Card)}</div>`));
    await wait(from ? PAUSE : 0);
    if (mine !== drawing) return;
  }
  if (from) feed.append(page);
}

/** A new list begins. */
function watch(feed: HTMLElement): void {
  clear(feed);
  near?.disconnect();
  near = whenNear($('v-jamii'), AHEAD, part => {
    part.firstElementChild?.getBoundingClientRect();
    fetchPictures(part);
  });
}

const nothingYet = (): Html =>
  html`<div class="xt-empty"><i>${ki('people')}</i><h3>Nothing here yet</h3><p>Be the first to share something from Zandrel.</p></div>`;
