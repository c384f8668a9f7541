import { after } from '../../shell/hooks';
import { inSlices } from '../../shell/slices';
import { whenIdle } from '../../shell/storage/offline';
import { wordsChanged } from '../../shell/text/words';
import { walkCands } from '../../town/walking/walk-search';
import { provNow } from '../catalogue/providers';
import { everything, feedScores } from './findables';
import { addTo, byNumber, INDEX, indexed } from './word-index';

/**
 * The phone makes its index while the page is idle, a little at a time, and again when what it is made of has changed;
 * until then the last one answers.
 */

let making = false;
let stale = false;
let whole = false;

/** What was searched, to be searched again when there is more to find. */
const waiting = new Set<() => void>();

/** Runs something once, when the index has next been made: on a slow line businesses and places come late. */
export const whenMade = (again: () => void): unknown => waiting.add(again);

/** Done when everything can be found. */
export async function indexStands(): Promise<void> {
  keepIndex();
  if (!whole) await new Promise<void>(whenMade);
}

/** The same, but nothing when the index holds everything already. */
export function whenWhole(again: () => void): void {
  if (!whole || stale || making) whenMade(again);
}

async function make(): Promise<void> {
  if (making) return;
  making = true;
  stale = false;
  // The first index answers while it grows.
  const next = whole ? { things: [], said: [], called: [] } : INDEX;
  const scores = feedScores();
  const source = everything();
  await inSlices(() => {
    const { value, done } = source.next();
    if (value) addTo(next, indexed(value, scores.get(`${value.entry?.t}:${value.entry?.id}`)));
    if (!whole) INDEX.turn++;
    return !done;
  });
  Object.assign(INDEX, next, { turn: INDEX.turn + 1 });
  making = false;
  whole = true;
  const searched = [...waiting];
  waiting.clear();
  for (const again of searched) again();
  if (stale) changed();
}

/** Changes come in groups, ms. */
const SETTLED = 1000;
let settling: ReturnType<typeof setTimeout> | undefined;

function changed(): void {
  stale = true;
  clearTimeout(settling);
  settling = setTimeout(() => whenIdle(make), SETTLED);
}

/** So many houses of a number are shown. */
const MOST = 4;

let kept = false;

/** Makes the index and keeps it up with the catalogue. */
export function keepIndex(): void {
  if (kept) return;
  kept = true;
  byNumber.give(number => walkCands(number, MOST));
  after('dropFeed', 'search index', changed);
  after('placesArrived', 'search index', changed);
  after('keepEvents', 'search index', changed);
  after('keepPeople', 'search index', changed);
  // Each has tools of their own.
  after('accountKnown', 'search index', changed);
  after('clearAccount', 'search index', changed);
  wordsChanged.push(changed);
  // What a business is, its things are.
  provNow();
  void make();
}
