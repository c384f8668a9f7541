import './for-you.css';
import { v36Area } from '../../places/catalogue/area-names';
import { entryWords } from '../../places/categories/entry-words';
import type { FeedEntry } from '../../places/types';
import { townHours } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import { money } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import { sailsStayIn } from '../../town/boats/out-today';
import type { Word } from '../../words';
import { v341Here } from '../card/distance';
import { isShut } from '../card/open-until';
import { firstOf } from '../category/entries-of';
import { keyOf, v341Area } from '../category/entry-facts';
import { v341Row } from '../category/parts';
import type { TasteProfile } from '../types';
import { popular } from './learn';
import { pageTaste, v341Budget, v341Prof } from './taste';

/** What suits this hour, this place, the purse, and what was opened before. */

interface ForYouPick {
  e: FeedEntry;
  /** Its category. */
  k: string;
  v: number;
  why: string;
}

/** What a choice depends on. */
interface Moment {
  /** Of the town's day: 18.5 is half past six in the evening. */
  hour: number;
  here: string;
  budget: number;
  taste: TasteProfile;
}

const SUNSET = 18.6;

/** What people like to do at an hour of the day; the first row that fits counts. */
const V341_HOUR: [from: number, to: number, category: string, words: RegExp, weight: number][] = [
  [5, 11, 'exp', /walk|tour|museum|fort|old town|culture|history|market|yoga|breakfast|donkey/, 3],
  [5, 11, 'boats', /fishing|snorkel|island|dolphin|mangrove/, 2],
  [11, 15, 'exp', /lunch|food|restaurant|caf|cook|juice|swim|beach|museum/, 3],
  [11, 15, 'shop', /^/, 1],
  [11, 15, 'svc', /massage|henna|spa|laundry/, 1],
  // Goods sail too, but nobody goes along for the view.
  [15, SUNSET, 'boats', /cargo/, 0],
  [15, SUNSET, 'boats', /sunset|sail|dhow/, 4],
  // Sails for pleasure stand among the things to do.
  [15, SUNSET, 'exp', /sunset/, 4],
  [15, SUNSET, 'exp', /dune|beach|sail|henna/, 2],
  [SUNSET, 24, 'exp', /dinner|food|restaurant|seafood|music|taarab|rooftop/, 3],
  [SUNSET, 24, 'stay', /^/, 1],
  [0, 5, 'stay', /^/, 2],
];

function hourWord(hour: number): Word {
  if (hour < 11) return 'Good this morning';
  if (hour < 15) return 'Good around midday';
  return hour < SUNSET ? 'Good before sunset' : 'Good this evening';
}

interface Candidate {
  entry: FeedEntry;
  category: string;
  /** Category and sub-group. */
  kind: string;
  words: string;
}

/** Points for an entry, and what to say of it when nothing better was said. */
type Judged = [points: number, why?: string | false] | false;

/** What goes out under sail, or only for the view. */
const AFLOAT = /sunset|sail|dhow|snorkel|dolphin|fishing|island/;

/** Closed, or kept in by the weather: it is not for now. */
const isOut = ({ entry, category, words }: Candidate): boolean =>
  isShut(entry) || (/^(?:boats|exp)$/.test(category) && sailsStayIn() && AFLOAT.test(words));

const JUDGES: ((candidate: Candidate, moment: Moment) => Judged)[] = [
  (candidate, { hour }) => {
    if (isOut(candidate)) return [-2.5];
    const { category, words } = candidate;
    const row = V341_HOUR.find(
      ([from, to, key, fits]) => key === category && hour >= from && hour < to && fits.test(words),
    );
    return row !== undefined && [row[4] / 2, row[4] > 1 && k29T(hourWord(hour))];
  },
  ({ entry }, { here }) => here !== '' && v341Area(entry) === here && [0.9, k29T('Near you in {1}', here)],
  ({ entry: { price, from } }, { budget }) => {
    const cost = price || from;
    return budget > 0 && !!cost && (cost <= budget ? [0.5, k29T('Within your budget')] : [-2.5]);
  },
  ({ entry, kind }, { taste: { seen, kind: liked } }) => {
    if (seen.has(keyOf(entry))) return [-1.2];
    return seen.size > 2 && (liked[kind] ?? 0) > 1 && [0.6, k29T('Like what you looked at')];
  },
  ({ kind }) => {
    const count = popular.now[kind] ?? 0;
    return count > 2 && [Math.min(0.8, count / 25), k29T('Popular at this hour')];
  },
  ({ kind }, { here }) => {
    const count = popular.area[`${here}|${kind}`] ?? 0;
    return count > 2 && [Math.min(0.5, count / 40)];
  },
  ({ words }) => /shared|open sail|\bjoin\b/.test(words) && [0.4, k29T('Shared: split the cost')],
];

/** So many of each category are looked at. */
const FIRST = 30;

function judged(category: string, moment: Moment): ForYouPick[] {
  return firstOf(category, FIRST).map((entry, at) => {
    const kind = `${category}/${entry.sk}`;
    const words = `${entryWords(entry)} ${entry.sk}`;
    const all = JUDGES.flatMap(judge => {
      const said = judge({ entry, category, kind, words }, moment);
      return said ? [said] : [];
    });
    return {
      e: entry,
      k: category,
      v: (FIRST - at) / FIRST + all.reduce((sum, [points]) => sum + points, 0),
      why: all.flatMap(([, why]) => why || [])[0] ?? k29T('From Zandrel'),
    };
  });
}

/** Without a category these are mixed, with at most so many of each. */
const MIXED = ['boats', 'exp', 'shop', 'svc', 'stay'];
const OF_EACH = 3;

/** What is good now, in a word: it changes four times a day. */
export const partOfDay = (): Word => hourWord(townHours());

/** The area of the person, as lists name it; empty for none. */
const hereNow = (): string => v341Here() && v36Area(v341Here());

/** The best for now, of one category or of several. */
export function v341ForYou(category = '', most = 8): ForYouPick[] {
  const taste = category ? pageTaste() : v341Prof();
  const moment = { hour: townHours(), here: hereNow(), budget: v341Budget(), taste };
  const met = new Set<string>();
  const taken: Record<string, number> = {};
  return (category ? [category] : MIXED)
    .flatMap(key => judged(key, moment))
    .sort((a, b) => b.v - a.v)
    .filter(({ e, k }) => {
      // One thing may stand in several categories.
      if (met.has(keyOf(e)) || (!category && taken[k] === OF_EACH)) return false;
      met.add(keyOf(e));
      taken[k] = (taken[k] ?? 0) + 1;
      return true;
    })
    .slice(0, most);
}

/** Fewer are no choice. */
const LEAST = 3;

/** The section "For you now", of one category or of several. */
export function forYou(category: string, row: string, picks = v341ForYou(category)): Html | false {
  if (picks.length < LEAST) return false;
  const budget = v341Budget();
  const more = html`<button ${tap('v341Mine')}>${budget ? html`Up to ${money(budget)}` : html`My picks`}</button>`;
  return html`${v341H('For you now', more)}${v341Row(
    picks.map(({ e, k, why }) => ({ ...e, ck: k, why })),
    category,
    row,
  )}`;
}
