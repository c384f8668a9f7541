import './reviews.css';
import { ratedNow, starText } from '../../places/card/stars';
import { reviewFields, reviewIn } from '../../places/reviews/review-fields';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, signInFirst, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { send } from '../../server/usage/tell-team';
import { type Html, html, join, nothing } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw, insert, redraw } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { sure } from '../../shell/parts/sure';
import { toast } from '../../shell/toast';
import { panel, panelHead, showPanel } from '../feed/panel';
import type { Review, Said } from '../types';
import { countsOf, setCounts, v31Paint } from './counts';
import { saidRow } from './said';

/** What guests say about a thing, with their stars. */

/** What the panel is about. */
let about = '';

const form = (key: string): Html =>
  html`<form class="dp-r" id="k6rst" novalidate ${on(
    'submit',
    'v336RPost',
    key,
    self,
  )}>${reviewFields()}<button class="btn gold wide">Post</button></form>`;

const sheet = (): Html =>
  html`${panelHead('k6rv', html`<span id="k6rt"></span>`)}<p class="dp-sum" id="k6ra"></p><div class="dp-l" id="k6rl"></div>${form(about)}`;

/** None when it cannot be read. */
async function read(key: string): Promise<Said | undefined> {
  const said = await api<Said>('GET', `said?k=${encodeURIComponent(key)}`).catch(() => undefined);
  if (said) ratedNow(key, said.stars ?? undefined, said.rated);
  return said;
}

function summary({ stars, rated }: Said): Html | false {
  if (!stars) return false;
  return html`${starText(stars)} · ${rated} [rating|ratings]`;
}

/** Nobody is told that nothing was said when it only could not be read. */
const none = (said?: Said): Html =>
  said
    ? html`<div class="dp-none"><b>No reviews yet</b><p>Been here? Say what it was like.</p></div>`
    : html`<div class="dp-none"><b>The reviews did not arrive</b><p>They need a signal. Open them again in a moment.</p></div>`;

const v336RRow = (review: Review): Html => saidRow(review, 'k6r-', call('v336RDel', review.id, self));

/** The reviews of a thing, and the form for one's own. */
export async function v336Reviews(key: string, title = ''): Promise<void> {
  panel('k6rv', 'Reviews', sheet);
  about = key;
  draw($('k6rt'), title ? html`Reviews of ${title}` : html`Reviews`);
  draw($('k6ra'), nothing);
  redraw($('k6rst'), form(key));
  draw($('k6rl'), html`<p class="dp-wait">…</p>`);
  showPanel('k6rv');
  const said = await read(key);
  if (about !== key) return;
  $('k6rst')!.hidden = said?.own === true;
  draw($('k6ra'), html`${said && summary(said)}`);
  draw($('k6rl'), said?.reviews?.length ? join(said.reviews.map(v336RRow)) : none(said));
}

/** One more review of a thing, or one less. */
function countSaid(of: string, more: 1 | -1): void {
  setCounts(of, { comments: Math.max(0, countsOf(of).comments + more) });
  v31Paint(of);
}

/** The stars of a thing after somebody has given or taken some. */
async function rateAnew(key: string): Promise<void> {
  const said = await read(key);
  if (!said || about !== key) return;
  draw($('k6ra'), html`${summary(said)}`);
  // Whoever rates a thing again takes back the stars that they gave before.
  for (const one of said.reviews ?? []) if (one.mine) redraw($(`k6r-${one.id}`), v336RRow(one));
}

export async function v336RPost(key: string, written: HTMLFormElement): Promise<void> {
  const { stars, body } = reviewIn(written);
  if (!body && !stars) return toast(html`Give it stars or write a few words`);
  if (!SV.user) {
    toast(html`Sign in to write a review`);
    return signInFirst();
  }
  await sendForm(written, 'body', async () => {
    const review = await oneTap<Review>('said', { k: key, body, stars: stars || null });
    if (!review) return;
    countSaid(key, 1);
    void rateAnew(key);
    toast(html`Thank you. Your review is up.`);
    if (about !== key) return;
    redraw(written, form(key));
    const list = $('k6rl')!;
    list.querySelector('.dp-none')?.remove();
    insert(list, 'prepend', v336RRow(review));
    list.scrollTop = 0;
  });
}

export async function v336RDel(id: number, button?: HTMLElement): Promise<void> {
  if (!sure(button, 'Tap again to delete')) return;
  const row = $(`k6r-${id}`);
  const key = row?.closest<HTMLElement>('[data-said]')?.dataset.said ?? about;
  try {
    await api('DELETE', `comments/${id}`);
    for (const one of document.querySelectorAll(`#k6r-${id}`)) one.remove();
    countSaid(key, -1);
    void rateAnew(key);
  } catch (error) {
    tell(error, toast, html`Could not delete`);
  }
}

/** What a business says to a review of what it sells. */
export const answerReview = (id: number, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'body', async () => {
    const review = await oneTap<Review>(`said/${id}/reply`, { body: typed(form, 'body') });
    if (!review) return;
    toast(html`Sent to the guest`);
    redraw($(`k6r-${id}`), v336RRow(review));
  });

export async function saidReport(id: number): Promise<void> {
  try {
    await send(`comments/${id}/report`, {}, html`Thanks — our team will look`);
  } catch (error) {
    tell(error, toast, html`Could not report`);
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
  const reviews = said?.reviews ?? [];
  const rating = said && summary(said);
  // What did not arrive is asked for again the next time.
  if (!said) delete holder.dataset.read;
  draw(
    holder,
    html`<h3>Reviews ${rating && html`<small>${rating}</small>`}</h3>${
      reviews.length ? reviews.slice(0, FEW).map(v336RRow) : none(said)
    }<button class="btn wide" ${tap('v336Reviews', key, title)}>${
      reviews.length ? html`All reviews · write yours ›` : html`Write a review ›`
    }</button>`,
  );
}
