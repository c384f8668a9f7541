/*
 * Fills a listing from its photos, either at its very start or later by a button. Both ways have
 * the listing saved first and then call read, which asks the server and hands the returned listing
 * to keepDraft. As the user can move on while a request runs, both ask shows before they draw: for
 * step 1 at the start, for step 2 by the button. A start that fails stays in step 1, where the
 * owner chooses the kind by hand.
 */
import { MOST_PHOTOS } from '../../places/limits';
import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { $, draw, insert } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { serverText } from '../../shell/text/words';
import { qzwKind } from '../catalog';
import { filesOf } from '../media/adding';
import { allSent, sendLater } from '../media/sending';
import { priceRange } from '../price/price';
import { keepDraft, qzwSaved } from '../queue';
import { qzwSess, shows } from '../state';
import { act } from '../steps/act';
import { qzwGo, qzwRender } from '../steps/render';
import type { ListingDraft } from '../types';
import { begin } from '../wizard';
import type { ReadPhotos } from './types';

/** The server reads what is printed on the photos of a listing and fills in what is still empty; its owner checks it. */

const read = async (draft: ListingDraft): Promise<ReadPhotos> => {
  type Answer = Omit<ReadPhotos, 'item'> & { item?: ListingDraft };
  const answer = await api<Answer>('POST', `wiz/items/${draft.id}/ai-photo`, { apply: 1 });
  // A listing with another id is not kept, and item is then false. The return below puts the draft
  // in its place and, when the server sends no filled flag, counts a kept listing as filled.
  const item = answer.item?.id === draft.id && keepDraft(answer.item);
  return { ...answer, filled: answer.filled ?? Boolean(item), item: item || draft };
};

/** Begins a listing with its photos: what it is stands on them. */
export async function qzwStartPhoto(picker: HTMLInputElement): Promise<void> {
  const session = qzwSess!;
  const photos = filesOf(picker).slice(0, MOST_PHOTOS);
  // begin runs only when the session has no listing yet; the next line relies on session.it being
  // set after it succeeds.
  if (!photos.length || !(session.it || (await begin(session)))) return;
  const draft = session.it!;
  await sendLater(draft, ...photos.map(file => ({ file, name: file.name })));
  await allSent(draft);
  if (!(await qzwSaved(draft)) || !shows(draft, 1)) return;
  if (!draft.photos.length) return qzwStatus('None of these photos can be used', true);
  const notice = insert(
    $('qzwB')!,
    'prepend',
    html`<p class="ck-e" role="status">📷 Looking at your photos — the AI is choosing what it is and filling the details…</p>`,
  );
  try {
    const answer = await read(draft);
    if (!shows(draft, 1)) return;
    // The kind is looked up in draft itself, so this relies on keepDraft having updated that same
    // object. An answer that leaves it empty goes the way of a failed request: the catch below
    // redraws the step and tells why.
    if (!draft.kind) throw new Error(serverText(answer.refused));
    qzwGo(2);
    draw($('qzwAsk'), guessed(answer));
    qzwStatus('Filled from the photos ✓');
  } catch (error) {
    // Comes before the check, so that the waiting line goes away even when the user has moved on.
    notice.remove();
    if (!shows(draft, 1)) return;
    qzwRender();
    const why = (error as Error).message || html`The AI could not fill it`;
    qzwStatus(html`${why} — your photos are saved; choose what it is`, true);
  }
}

const guessed = ({ item, questions }: ReadPhotos): Html =>
  html`<p>The AI thinks it is: ${serverText(qzwKind(item.kind)?.T.label ?? '?')}. Wrong? Change it in step 1. Check every step before publishing.</p>${toAdd(questions)}`;

const toAdd = (questions: string[]): Html | false =>
  questions.length > 0 && html`<p>Still to add: ${questions.map(serverText).join(' · ')}</p>`;

/** Fills the open listing out of the photos that it has. */
export const qzwAiPhoto = (button: HTMLElement): Promise<void> =>
  act(
    button,
    async draft => {
      // The queue has said why when something could not be saved.
      if (!(await qzwSaved(draft))) return;
      const answer = await read(draft);
      if (!shows(draft, 2)) return;
      qzwRender();
      draw($('qzwAsk'), found(answer));
      $('qzwAsk')!.scrollIntoView({ block: 'center' });
      qzwStatus(answer.filled ? 'Filled from the photos ✓' : undefined);
    },
    html`Looking at the photos…`,
  );

/**
 * The parts are independent: one answer can show a refusal, a price range and open questions
 * together, and a part without a value is left out.
 */
function found({ filled, refused, questions, price_low, price_high }: ReadPhotos): Html {
  const range = priceRange(price_low, price_high);
  return html`${refused && html`<p class="ck-e">${serverText(refused)}</p>`}${
    filled && html`<p>Filled from the photos — check each step.</p>`
  }${range && html`<p>Similar things sell for about ${range} (a guide only).</p>`}${toAdd(questions)}`;
}
