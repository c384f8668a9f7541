import '../extras/extras.css';
import './what-else.css';
import { qzSec, v42Tab } from '../../places/categories/sections';
import { packageCart } from '../../places/package-cart';
import { theStay } from '../../places/the-stay';
import { now } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { storedJson } from '../../shell/storage/stored';
import type { Word } from '../../words';
import { isMeal, type Shown, shownLines } from '../cart/cart';
import { V42 } from '../state';

/** Under something to do, the checkout asks: is there a bed, and a meal? */

type Answer = 'have' | 'no';
type Question = 'stay' | 'meal';

const answers = storedJson<Partial<Record<Question, Answer>> & { at?: number }>('qz-xsell', {});
const LASTS = 21 * 86_400_000;

/** The answers so far; after three weeks everything may be asked again. */
function given(): ReturnType<typeof answers.get> {
  const kept = answers.get();
  return now() - (kept.at ?? 0) < LASTS ? kept : {};
}

/** A bed is booked, lies in the cart, or was chosen on the map. */
const hasBed = (lines = shownLines()): boolean =>
  theStay() !== undefined || lines.some(({ item }) => v42Tab(item) === 'stay');

/** Where the search goes on from a checkout: nobody looks for a second bed. */
export const lookNext = (): string => (V42.tab === 'stay' && hasBed() ? 'exp' : V42.tab);

const MEAL = /lunch|dinner|restaurant|chef|cook|feast|meal/i;

interface Asked {
  text: Word;
  find: Word;
  other: [answer: Answer, text: Word];
  /** What lies in the cart, or is booked, answers it. */
  by: (lines: Shown[]) => boolean;
  /** Where "find" leads. */
  to: Action;
}

const QUESTIONS: Record<Question, Asked> = {
  stay: {
    text: 'Where are you staying?',
    find: 'Find me a place',
    other: ['have', 'I have a place already'],
    by: hasBed,
    to: call('v42Search', 'stay'),
  },
  meal: {
    text: 'Add a lunch or dinner?',
    find: 'Show me places to eat',
    other: ['no', 'No thanks'],
    by: lines =>
      lines.some(({ item: { cat, name } }) => cat === 'food' || MEAL.test(name)) ||
      packageCart().some(({ title }) => MEAL.test(title)),
    to: call('v43All', 'exp', 'food'),
  },
};

function open(): Question[] {
  const known = given();
  const lines = shownLines();
  if (!lines.some(shown => qzSec(shown.item) === 'exp' && !isMeal(shown))) return [];
  return (Object.keys(QUESTIONS) as Question[]).filter(key => !known[key] && !QUESTIONS[key].by(lines));
}

function ask(key: Question): Html {
  const {
    text,
    find,
    to,
    other: [answer, otherwise],
  } = QUESTIONS[key];
  return html`<b>${label(text)}</b><div class="x-buttons"><button type="button" class="btn" ${tap(to)}>${label(find)}</button><button type="button" class="btn" ${tap(
    'v45XA',
    key,
    answer,
  )}>${label(otherwise)}</button></div>`;
}

/** The questions that neither the guest nor the cart has answered. */
export function v45Xsell(): Html | false {
  const asked = open();
  return (
    asked.length > 0 &&
    html`<section class="mk x-aside mk-c ck-else"><h3>Anything else for your trip?</h3>${asked.map(ask)}</section>`
  );
}

/** Keeps an answer; whoever only looks at what there is has given none. */
export function v45XA(question: Question, answer: Answer): void {
  answers.set({ at: now(), ...given(), [question]: answer });
  void run(call('ckDraw'));
}
