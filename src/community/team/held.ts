/*
 * Lets the team work through two waiting lists, posts and circle stories, with shared tools.
 * Opening one draws a sheet with a placeholder, then fills its `k30hl` box from the server. An
 * answer is posted as 1 or 0, after which the feed and the waiting list are both read again. The
 * sheet has to be open before a list is read, because the reading starts by looking up that box.
 */
import './team.css';
import { answeredFirst } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, type Part } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, notLoaded, sheetHead } from '../../shell/parts/parts';
import { V38_SK } from '../../shell/parts/skeleton';
import { sure } from '../../shell/parts/sure';
import { openSheet } from '../../shell/sheets/sheets';
import { wholeText } from '../../shell/text/words';
import { authorName } from '../feed/card';
import { loadPosts } from '../feed/load';
import { forgetAsks } from '../feed/open-asks';
import { k30Secn } from '../sections';
import type { CommunityPost, HeldStory } from '../types';

/** What waits until somebody of the team has read it: first posts, and travellers' stories. */

const card = (id: number, who: Part, line: Part, body: string, photos: string[], buttons: Html): Html =>
  html`<article class="k30hp" data-code="${id}"><b class="no-sw">${who}</b><small class="mut">${line}</small>${
    body && html`<p class="x-text no-sw" dir="auto">${body}</p>`
  }${
    photos.length > 0 &&
    html`<div class="x-strip tall hscroll">${photos.map(photo => html`<img src="${img(photo)}" alt="" data-lost="remove">`)}</div>`
  }<div class="x-two">${buttons}</div></article>`;

/**
 * A photo gives its `url` and other media their `poster`. An empty array vanishes in `flatMap`, so
 * two photos and a film without a poster make two pictures.
 */
const post = ({ id, user, sec, area, body, media }: CommunityPost): Html =>
  card(
    id,
    authorName(user),
    dotted(k30Secn(sec), area),
    body,
    media.flatMap(({ kind, url, poster }) => (kind === 'photo' ? url : (poster ?? []))),
    html`<button class="btn" ${tap('k30HeldGo', id, 1, self)}>Show it</button><button class="btn" ${tap('k30HeldGo', id, 0, self)}>Remove</button>`,
  );

/**
 * A story has at most one photo, which is wrapped in an array to fit the shared card. Its buttons
 * name another operation than those of a post, because the two kinds are answered at different
 * paths.
 */
const story = ({ id, who, circle, at, body, photo }: HeldStory): Html =>
  card(
    id,
    who,
    dotted(wholeText(circle), moment(at)),
    body,
    photo ? [photo] : [],
    html`<button class="btn" ${tap('k27HeldGo', id, 1, self)}>Show it</button><button class="btn" ${tap('k27HeldGo', id, 0, self)}>Remove</button>`,
  );

/** Reads a list into the open sheet. */
async function list<T>(path: string, one: (waiting: T) => Html): Promise<void> {
  // The box is looked up before the wait, so the answer is drawn into the box that was there when
  // the reading began.
  const place = $('k30hl');
  try {
    const { held } = await api<{ held: T[] }>('GET', path);
    draw(place, held.length ? html`${held.map(one)}` : empty(html`Nothing is waiting`, false));
  } catch (error) {
    // A failed reading is shown in the box itself, in place of the placeholder or the older cards.
    draw(place, notLoaded(error));
  }
}

const sheet = (title: Html, sub: Html): void =>
  openSheet(html`${sheetHead(title, { sub })}<div id="k30hl">${V38_SK}</div>`);

/**
 * These two do the first reading and also serve as `again` in `answer`, which redraws the box
 * without opening a second sheet.
 */
const posts = (): Promise<void> => list('team/community/held', post);
const stories = (): Promise<void> => list('admin/circle-held', story);

/** First posts that the team reads before others do. */
export function k30Held(): Promise<void> {
  sheet(
    html`Posts to read first`,
    html`A first post from someone new waits here. Show it if it is kind and the photos are theirs.`,
  );
  return posts();
}

/** Stories of circles that the team reads before others do. */
export function k27Held(): Promise<void> {
  sheet(
    html`Stories to read`,
    html`Posts sent to a circle the team reads first. Show a story only if the photos are the person’s own.`,
  );
  return stories();
}

/** Shows what waits, or removes it at the second tap. */
async function answer(
  path: string,
  show: 0 | 1,
  button: HTMLButtonElement,
  again: () => Promise<void>,
): Promise<void> {
  // Removing needs a second tap: with `show` at 0 nothing is sent until `sure` agrees. Showing
  // goes through at the first.
  if (!show && !sure(button, 'Tap again to remove')) return;
  // If a colleague was quicker, the server refuses and `answeredFirst` deals with it, so the list
  // below is still read again and the card goes. Another failure that makes `sendOnce` come out
  // false stops here.
  if (!(await sendOnce(button, () => api('POST', path, { show }).catch(answeredFirst)))) return;
  forgetAsks();
  // The feed's loading is not waited for; the promise of `answer` follows the waiting list alone.
  loadPosts();
  await again();
}

export const k30HeldGo = (id: number, show: 0 | 1, button: HTMLButtonElement): Promise<void> =>
  answer(`team/community/${id}/show`, show, button, posts);

export const k27HeldGo = (id: number, show: 0 | 1, button: HTMLButtonElement): Promise<void> =>
  answer(`admin/circle-held/${id}`, show, button, stories);
