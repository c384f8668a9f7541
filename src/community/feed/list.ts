import { wait } from '../../shell/clock';
import { ki } from '../../shell/icons/icons';
import { type Html, html, join } from '../../shell/markup';
import { $, clear, draw, insert } from '../../shell/page';
import { K30 } from '../state';
import { k30Card } from './card';

/** Cards are written a few at a time; */
const SOME = 5;
/** so many are laid out and painted as one: often a little costs more than seldom a lot. */
const PART = 10;
/** Between them the page is free for so long while somebody may be scrolling, ms. */
const PAUSE = 60;

let drawing = 0;

/**
 * Draws the loaded posts, or those from a place in the list on: cards that stand are left alone. These come into the
 * page together, as each change of it costs a frame.
 */
export async function k30Draw(from = 0): Promise<void> {
  const feed = $('k30feed');
  if (!feed) return;
  const mine = ++drawing;
  const posts = K30.list.slice(from);
  if (!from) clear(feed);
  if (!K30.list.length) return draw(feed, nothingYet());
  const into = from ? document.createElement('div') : feed;
  for (let at = 0; at < posts.length; at += SOME) {
    if (at % PART === 0) insert(into, 'append', html`<div class="k30g"></div>`);
    insert(into.lastElementChild!, 'append', join(posts.slice(at, at + SOME).map(k30Card)));
    await wait(from ? PAUSE : 0);
    if (mine !== drawing) return;
  }
  if (from) feed.append(...into.children);
}

const nothingYet = (): Html =>
  html`<div class="k30em">${ki('people')}<b>Nothing here yet</b><p>Be the first to share something from Zandrel.</p></div>`;
