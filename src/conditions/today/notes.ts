import { momentOf, townClock, townDay, townHours, weekdayOf } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { hhmm } from '../../shell/text/text';
import { getConditions, setOut } from '../../town/conditions/conditions';
import { isLow, turnsOf } from '../../town/conditions/shore';
import { prayersOn } from '../../town/conditions/sun';
import { FUN, tideM } from '../../town/conditions/tides';

/** What the sea and the mosques mean for somebody who is about to go out. */

const STEP = 600_000;
/** Steps of ten minutes through thirteen hours: the tide turns twice. */
const STEPS = 78;

/** The next turn as the tide table names it. */
const named = (type: 'high' | 'low', from: number): number | undefined =>
  turnsOf(FUN.tides)
    .filter(extreme => extreme.type === type)
    .map(({ at }) => momentOf(at))
    .find(time => time > from && time < from + STEPS * STEP);

/** When the sea is lowest and highest next, ms; unknown where the tide table ends before. */
export function turns(at: number): { lo?: number; hi?: number } {
  const found = { lo: named('low', at), hi: named('high', at) };
  let last = tideM(at);
  let rising: boolean | undefined;
  for (let step = 1; step <= STEPS && !(found.lo && found.hi); step++) {
    const then = at + step * STEP;
    const height = tideM(then);
    if (height === null || last === null) break;
    const up = height > last;
    if (rising === false && up && isLow(last, FUN.tides)) found.lo ??= then - STEP;
    if (rising && !up) found.hi ??= then - STEP;
    rising = up;
    last = height;
  }
  return found;
}

interface TideNote {
  /** There is a tide table for that moment. */
  ok: boolean;
  lo?: number;
  hi?: number;
  txt: Html;
}

export function v349Tide(at: number): TideNote {
  const { m, advice } = getConditions(new Date(at));
  if (m === null) return { ok: false, txt: label(advice) };
  const { lo, hi } = turns(at);
  const txt = html`${label(advice)}. ${lo && html`Low water about ${townClock(lo)}.`} ${
    hi && html`High water about ${townClock(hi)}.`
  } ${setOut(at)}`;
  return { ok: true, lo, hi, txt };
}

/** A prayer is told so long before, and felt so long after it, hours. */
export const BEFORE = 0.34;
const AFTER = 0.42;
const FRIDAY = 4;

/** What a prayer means for the shops at a moment; nothing between the prayers. */
export function v349PrayNote(at: number): Html | undefined {
  const day = townDay(0, at);
  const hours = townHours(at);
  const near = prayersOn(day).find(([, time]) => time - BEFORE < hours && hours < time + AFTER);
  if (!near) return;
  const [name, time] = near;
  return name === 'Dhuhr' && weekdayOf(day) === FRIDAY
    ? html`Friday prayers around ${hhmm(time)}. Many shops close until about ${hhmm(time + 1)}.`
    : html`${label(name)} prayer around ${hhmm(time)}. Shops near the mosques may close for a short while.`;
}
