import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type Html, html, join } from '../../shell/markup';
import { call, on, run, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { toast } from '../../shell/toast';
import { hidePanel, panel, panelHead, showPanel } from '../feed/panel';
import type { Review, Said } from '../types';
import { countSaid } from './comments';
import { saidRow } from './said';

/** What guests say about a thing, with their stars. */

const shown = { key: '', stars: 0 };
const nothingSaid: Said = { rated: 0, reviews: [] };

const sheet = (): Html =>
  html`${panelHead('k6rv', html`<span id="k6rt"></span>`)}<p class="dp-sum" id="k6ra"></p><div class="dp-l" id="k6rl"></div><div id="k6rst" class="dp-st"></div><form class="dp-f" ${on(
    'submit',
    'v336RPost',
  )}><input id="k6rin" aria-label="Your review" placeholder="What was it like?" maxlength="800" autocomplete="off"><button class="btn">Post</button></form>`;

const field = (): HTMLInputElement => $<HTMLInputElement>('k6rin')!;

const read = (key: string): Promise<Said> =>
  api<Said>('GET', `said?k=${encodeURIComponent(key)}`).catch(() => nothingSaid);

const summary = ({ stars, rated }: Said): string =>
  stars ? `★ ${stars} · ${rated} rating${rated === 1 ? '' : 's'}` : '';

export const v336RRow = (review: Review): Html => saidRow(review, 'k6r-', call('v336RDel', review.id));

function paintStars(): void {
  const all = [1, 2, 3, 4, 5].map(
    n =>
      html`<button type="button" aria-label="${n} star${n > 1 && 's'}" aria-pressed="${String(n <= shown.stars)}" ${tap(
        'v336Star',
        n,
      )}>★</button>`,
  );
  draw($('k6rst'), html`<span>Your rating</span>${all}`);
}

/** The same star again takes the rating back. */
export function v336Star(n: number): void {
  shown.stars = shown.stars === n ? 0 : n;
  paintStars();
}

export async function v336Reviews(key: string, title = ''): Promise<void> {
  panel('k6rv', 'Reviews', sheet);
  Object.assign(shown, { key, stars: 0 });
  $('k6rt')!.textContent = title ? `Reviews of ${title}` : 'Reviews';
  $('k6ra')!.textContent = '';
  field().value = '';
  draw($('k6rl'), html`<p class="dp-wait">…</p>`);
  paintStars();
  showPanel('k6rv');
  const said = await read(key);
  if (shown.key !== key) return;
  $('k6ra')!.textContent = summary(said);
  const none = html`<div class="dp-none"><b>No reviews yet</b><p>Been here? Say what it was like.</p></div>`;
  draw($('k6rl'), said.reviews?.length ? join(said.reviews.map(v336RRow)) : none);
}

export async function v336RPost(): Promise<void> {
  const { key, stars } = shown;
  const body = field().value.trim();
  if (!body && !stars) return toast(html`Give it stars or write a few words`);
  if (!SV.user) {
    toast(html`Sign in to write a review`);
    hidePanel('k6rv');
    return void run([call('v30RClose'), call('openAccount', 'in')]);
  }
  try {
    const review = await api<Review>('POST', 'said', { k: key, body, stars: stars || null });
    countSaid(key, 1);
    toast(html`Thank you. Your review is up.`);
    if (shown.key !== key) return;
    field().value = '';
    shown.stars = 0;
    paintStars();
    const list = $('k6rl')!;
    list.querySelector('.dp-none')?.remove();
    insert(list, 'prepend', v336RRow(review));
    list.scrollTop = 0;
  } catch (error) {
    toast(html`${(error as Error).message || 'Could not post'}`);
  }
}

export async function v336RDel(id: number): Promise<void> {
  const row = $(`k6r-${id}`);
  const key = row?.closest<HTMLElement>('[data-said]')?.dataset.said ?? shown.key;
  try {
    await api('DELETE', `comments/${id}`);
    for (const one of document.querySelectorAll(`#k6r-${id}`)) one.remove();
    countSaid(key, -1);
  } catch (error) {
    toast(html`${(error as Error).message || 'Could not delete'}`);
  }
}

const FEW = 12;

/** The first reviews inside the open text of a reel; read once for each page. */
export async function v339Said(holder: HTMLElement): Promise<void> {
  const { said: key = '', title = '', read: done } = holder.dataset;
  if (done) return;
  holder.dataset.read = 'yes';
  draw(holder, html`<h3>Reviews</h3><p>…</p>`);
  const said = await read(key);
  const reviews = said.reviews ?? [];
  const more = reviews.length ? 'All reviews · write yours' : 'Write a review';
  draw(
    holder,
    html`<h3>Reviews ${summary(said) && html`<small>${summary(said)}</small>`}</h3>${
      reviews.length
        ? reviews.slice(0, FEW).map(v336RRow)
        : html`<p>No reviews yet. Been here? Say what it was like.</p>`
    }<button class="btn plain wide" ${tap('v336Reviews', key, title)}>${more} ›</button>`,
  );
}
