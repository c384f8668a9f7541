/*
 * Draws the box in which owners describe a listing and turns their words into fields of the draft.
 * The words live in the session, where typing puts them and both buttons read them, so they
 * outlast a redraw. Each button posts them, queues the answer as changes to the draft, and redraws
 * only while step 2 of that draft shows. One button writes the name, the description and a missing
 * price; the other also brings details and amenities, and waits for the save before it reports.
 */
import './writing.css';
import { LETTERS } from '../../places/limits';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { canHear } from '../../shell/speech/hearing';
import { serverText } from '../../shell/text/words';
import { type Changes, qzwQueue, qzwSaved } from '../queue';
import { qzwSess, shows } from '../state';
import { act } from '../steps/act';
import { qzwRender } from '../steps/render';
import type { ListingDraft } from '../types';

/** The server writes a listing out of what its owner says about it; they check it before anything goes live. */

export const writingBox = (draft: ListingDraft): Html =>
  html`<section class="qzw-say"><h3>✨ Write it for me</h3><p class="mut">Say it in your own words, in Kiswahili or English — the AI writes the name and description (with a Kiswahili line). You check it before anything goes live.</p><textarea id="qzwSay" rows="3" maxlength="${LETTERS.toWriter}" aria-label="In your own words" placeholder="e.g. Dhow yetu ya jahazi inaondoka Shela saa kumi na moja, watu 12, tunatoa soda na matunda…" ${on(
    'input',
    'qzwSay',
    value,
  )}>${qzwSess!.said}</textarea><div class="x-buttons">${
    canHear() && html`<button class="btn" ${tap('qzwMic', self)}>🎤 Speak</button>`
  }<button class="btn" ${tap('qzwAi', self)}>✨ Write it for me</button>${
    draft.kind && html`<button class="btn" ${tap('qzwAiAll', self)}>✨ Fill every step for me</button>`
  }</div><div id="qzwAsk" class="mut" role="status"></div></section>`;

/** What is said stays while the step is drawn anew. */
export const qzwSay = (text: string): void => {
  qzwSess!.said = text;
};

/**
 * Fewest letters worth sending, counted after trimming: "Boat trip" has 9 and is turned back,
 * "Night trip" has 10 and goes.
 */
const ENOUGH = 10;

/** What the server made of the words; empty where they said nothing. */
interface Written {
  title: string;
  description: string;
  price: number;
  unit: string;
  book_type: ListingDraft['book_type'] | '';
  price_tip: string;
  attrs: Record<string, unknown>;
  amenities: string[];
  questions: string[];
}

/** Those fields that have something to say. */
const given = (changes: Changes): Changes =>
  Object.fromEntries(Object.entries(changes).filter(([, one]) => one)) as Changes;

/**
 * Gives `false` for an empty list, so the heading does not stand there alone.
 */
const questions = (all: string[]): Html | false =>
  all.length > 0 && html`<p><b>Add if you can:</b> ${all.map(serverText).join(' · ')}</p>`;

/** Writes the name and the description; a price that is there stays. */
export async function qzwAi(button: HTMLElement): Promise<void> {
  const text = qzwSess!.said.trim();
  if (text.length < ENOUGH) return qzwStatus('Say a little more first', true);
  await act(
    button,
    async draft => {
      const answer = await api<Written>('POST', ofBusiness(draft.business.slug, 'provider/ai/listing'), {
        text,
      });
      const { title, description, price, unit, book_type } = answer;
      // A price in the draft keeps its unit and booking type too: with 3000 set, an answer of 4500
      // "per boat" changes none of the three. With no price set, `given` still leaves out whatever
      // is empty, such as a price of 0.
      const priced = !draft.price && given({ price, unit, book_type: book_type || undefined });
      // An empty title or description is left out, so it cannot wipe what the draft has; spreading
      // a `false` adds nothing.
      qzwQueue({ ...given({ title, description }), ...priced }, draft);
      // The owner may have moved on during the wait. The changes are queued by now, and what
      // follows concerns just the screen.
      if (!shows(draft, 2)) return;
      // Redrawing comes before the tip and questions are put in, because `writingBox` draws
      // `qzwAsk` empty.
      qzwRender();
      draw(
        $('qzwAsk'),
        html`${answer.price_tip && html`<p>${serverText(answer.price_tip)}</p>`}${questions(answer.questions)}`,
      );
      qzwStatus('Written — check it, then carry on');
    },
    html`Writing…`,
  );
}

/** Answers every step as far as the words go. */
export async function qzwAiAll(button: HTMLElement): Promise<void> {
  const text = qzwSess!.said.trim();
  if (text.length < ENOUGH)
    return qzwStatus('Say a little more first — what it is, how many, the price', true);
  await act(
    button,
    async draft => {
      const answer = await api<Written>('POST', `wiz/items/${draft.id}/ai`, { text });
      const { title, description, price, attrs, amenities } = answer;
      // Amenities are added to, never taken away, and each stands once: wifi and fan with an
      // answer of fan and pool give wifi, fan, pool.
      const all = [...new Set([...draft.amenities, ...amenities])];
      qzwQueue(
        { ...given({ title, description, price: draft.price || price }), attrs, amenities: all },
        draft,
      );
      // "Filled" is said only if this comes back true.
      const saved = await qzwSaved(draft);
      if (!shows(draft, 2)) return;
      qzwRender();
      draw($('qzwAsk'), html`${questions(answer.questions)}`);
      if (saved) qzwStatus(filled(Object.keys(attrs).length, amenities.length));
    },
    html`Filling the steps…`,
  );
}

/**
 * A count of 0 drops its part: 0 details and 2 amenities read "Filled: name, description, 2
 * amenities — check each step".
 */
const filled = (details: number, amenities: number): Html =>
  html`Filled: name, description${details > 0 && html`, ${details} [detail|details]`}${
    amenities > 0 && html`, ${amenities} [amenity|amenities]`
  } — check each step`;
