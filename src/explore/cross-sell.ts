/*
 * Offers what a trip may still lack: when something from certain tabs goes into the cart, a sheet
 * asks about a place to stay, a boat or a meal. v45Xsell picks the open questions and ask draws
 * them; the buttons lead to v45XA, which stores the answer and either asks the rest or closes the
 * sheet. They share the list in asked, while the stored answers keep a question from coming back
 * too soon.
 */
import { v30Item } from '../places/find';
import { v42Tab } from '../places/sections';
import { V30 } from '../places/v30';
import { now } from '../shell/clock';
import { html } from '../shell/markup';
import { allBuilt, call, run, tap } from '../shell/operations-table';
import { sheetHead } from '../shell/parts';
import { closeSheet, openSheet } from '../shell/sheets';
import { storedJson } from '../shell/stored';

/** After something to do went into the cart: is there a bed, and a meal? */

type Answer = 'find' | 'have' | 'no';
type Question = 'stay' | 'boat' | 'meal';

const answers = storedJson<Partial<Record<Question, Answer>> & { at?: number }>('qz-xsell', {});
const LASTS = 21 * 86_400_000;

/** The answers so far; after three weeks everything may be asked again. */
function given(): ReturnType<typeof answers.get> {
  const kept = answers.get();
  // Without a time the age counts from 0, so such answers have run out as well.
  return now() - (kept.at ?? 0) < LASTS ? kept : {};
}

/**
 * A line whose item is not found drops out here, so it cannot count as a bed, a boat or a meal.
 */
const inCart = () => V30.cart.flatMap(line => v30Item(line.id) ?? []);
const has = (tab: string): boolean => inCart().some(item => v42Tab(item) === tab);
const MEAL = /lunch|dinner|restaurant|chef|cook|feast|meal/i;
const hasMeal = (): boolean => inCart().some(({ cat, name }) => cat === 'food' || MEAL.test(name));

interface Asked {
  key: Question;
  /** The tabs after which it is asked. */
  after: string[];
  text: string;
  find: string;
  other: [answer: Answer, label: string];
  done: () => boolean;
  /** Where "find" leads. */
  to: ReturnType<typeof call>;
}

const QUESTIONS: Asked[] = [
  {
    key: 'stay',
    after: ['exp'],
    text: 'Where are you staying?',
    find: 'Find me a place',
    other: ['have', 'I have a place already'],
    done: () => has('stay'),
    to: call('v42Search', 'stay'),
  },
  {
    key: 'boat',
    after: ['shop'],
    text: 'Need a boat while you are here?',
    find: 'Show me boats',
    other: ['have', 'All sorted'],
    done: () => has('boats'),
    to: call('v42Search', 'boats'),
  },
  {
    key: 'meal',
    after: ['exp', 'shop'],
    text: 'Add a lunch or dinner?',
    find: 'Show me places to eat',
    other: ['no', 'No thanks'],
    done: hasMeal,
    to: call('v43All', 'exp', 'food'),
  },
];

let asked: Asked[] = [];

/** Asks what is still missing after something of a tab went into the cart. */
export function v45Xsell(tab: string): void {
  const known = given();
  // With the tab exp, no answers yet and only a stay in the cart, the bed is settled and the meal
  // is asked; boat belongs to shop.
  asked = QUESTIONS.filter(({ key, after, done }) => after.includes(tab) && !known[key] && !done());
  if (asked.length) ask();
}

function ask(): void {
  openSheet(
    html`${sheetHead('Anything else for your trip?')}${asked.map(
      ({ key, text, find, other: [answer, label], to }) =>
        html`<section class="x-stack"><h3>${text}</h3>${
          allBuilt(to) && html`<button class="btn wide" ${tap('v45XA', key, 'find')}>${find}</button>`
        }<button class="btn plain wide" ${tap('v45XA', key, answer)}>${label}</button></section>`,
    )}<button class="btn plain wide" ${tap('v45XA', 'all', 'no')}>No thanks</button>`,
  );
}

/** Keeps an answer; "all" answers everything that is still open. */
export function v45XA(question: Question | 'all', answer: Answer): void {
  const known = given();
  const open = question === 'all' ? QUESTIONS.map(({ key }) => key).filter(key => !known[key]) : [question];
  const fresh = Object.fromEntries(open.map(key => [key, answer]));
  // known comes after the new time, so the time of the first answer stays, and the three weeks run
  // from there. Once they are over known is empty, and this write drops the old answers.
  answers.set({ at: now(), ...known, ...fresh });
  // Looked up before the question is taken out of asked; for "all" there is none.
  const about = asked.find(({ key }) => key === question);
  asked = asked.filter(({ key }) => !open.includes(key));
  if (answer !== 'find' && asked.length) return ask();
  closeSheet();
  if (answer === 'find' && about) run(about.to);
}
