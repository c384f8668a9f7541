/*
 * Picks the questions that neither the cart nor a kept answer settles, and puts them in one sheet.
 * v45Xsell fills the shared list "asked" and ask draws it; a tap comes back through v45XA, which
 * stores the answer, shortens the list, then draws again or closes. A tap on "find" leaves the
 * sheet for a search or a section.
 */
import './cross-sell.css';
import { V30 } from '../../places/card/v30';
import { v30Item } from '../../places/catalogue/find';
import type { CategoryKey } from '../../places/categories/categories';
import { v42Tab } from '../../places/categories/sections';
import { now } from '../../shell/clock';
import { html, label } from '../../shell/markup';
import { type Action, allBuilt, call, run, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { storedJson } from '../../shell/storage/stored';
import type { Word } from '../../words';
import { v39Tab } from './home';
import { showGroup } from './rows';

/** After something to do went into the cart: is there a bed, and a meal? */

type Answer = 'find' | 'have' | 'no';
type Question = 'stay' | 'meal';

const answers = storedJson<Partial<Record<Question, Answer>> & { at?: number }>('qz-xsell', {});
const LASTS = 21 * 86_400_000;

/** The answers so far; after three weeks everything may be asked again. */
function given(): ReturnType<typeof answers.get> {
  const kept = answers.get();
  return now() - (kept.at ?? 0) < LASTS ? kept : {};
}

/**
 * Cart lines whose item is not found drop out, because flatMap flattens the empty list away.
 */
const inCart = () => V30.cart.flatMap(line => v30Item(line.id) ?? []);
/**
 * Matches inside words and in either case, so "Cooking class" counts as a meal too.
 */
const MEAL = /lunch|dinner|restaurant|chef|cook|feast|meal/i;

interface Asked {
  key: Question;
  text: Word;
  find: Word;
  other: [answer: Answer, text: Word];
  /** The cart answers it. */
  done: () => boolean;
  /** Where "find" leads, and the group of the explore sheet that shows the same. */
  to: Action;
  section: [category: CategoryKey, group?: string];
}

const QUESTIONS: Asked[] = [
  {
    key: 'stay',
    text: 'Where are you staying?',
    find: 'Find me a place',
    other: ['have', 'I have a place already'],
    done: () => inCart().some(item => v42Tab(item) === 'stay'),
    to: call('v42Search', 'stay'),
    section: ['stay'],
  },
  {
    key: 'meal',
    text: 'Add a lunch or dinner?',
    find: 'Show me places to eat',
    other: ['no', 'No thanks'],
    done: () => inCart().some(({ cat, name }) => cat === 'food' || MEAL.test(name)),
    to: call('v43All', 'exp', 'food'),
    section: ['exp', 'food'],
  },
];

let asked: Asked[] = [];

/** Asks what is still missing after a booking. */
export function v45Xsell(): void {
  const known = given();
  // "find" is kept like the other answers, so it silences its question as well.
  asked = QUESTIONS.filter(({ key, done }) => !known[key] && !done());
  if (asked.length) ask();
}

function ask(): void {
  openSheet(
    html`${sheetHead(html`Anything else for your trip?`)}${asked.map(
      ({ key, text, find, other: [answer, otherwise] }) =>
        html`<section class="x-sell"><h3>${label(text)}</h3><div class="x-buttons"><button class="btn" ${tap('v45XA', key, 'find')}>${label(find)}</button><button class="btn plain" ${tap(
          'v45XA',
          key,
          answer,
        )}>${label(otherwise)}</button></div></section>`,
    )}${
      asked.some(({ other: [answer] }) => answer !== 'no') &&
      html`<button class="btn wide x-sell-no" ${tap('v45XA', 'all', 'no')}>${label('No thanks|all')}</button>`
    }`,
  );
}

/** Keeps an answer; "all" answers everything that is still open. */
export function v45XA(question: Question | 'all', answer: Answer): void {
  // "all" goes through QUESTIONS, not "asked": a question that only the cart had settled gets the
  // answer too.
  const known = given();
  const open = question === 'all' ? QUESTIONS.map(({ key }) => key).filter(key => !known[key]) : [question];
  // A kept "at" overwrites now(), so the three weeks run from the first answer: one given on day 0
  // and one on day 20 both lapse on day 21.
  answers.set({ at: now(), ...known, ...Object.fromEntries(open.map(key => [key, answer])) });
  // Has to be looked up before the next line takes the question out of the list; for "all" it
  // finds nothing.
  const about = asked.find(({ key }) => key === question);
  asked = asked.filter(({ key }) => !open.includes(key));
  if (answer !== 'find' && asked.length) return ask();
  closeSheet();
  if (answer === 'find' && about) lookFor(about);
}

/**
 * The section is the way out when the operation is not built; "stay" names no group, so showGroup
 * gets undefined there.
 */
function lookFor({ to, section: [category, group] }: Asked): void {
  if (allBuilt(to)) return void run(to);
  v39Tab(category);
  showGroup(category, group);
}
