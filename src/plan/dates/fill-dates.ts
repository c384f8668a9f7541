import type { MapPoint } from '../../map/types';
import { whyTaken } from '../../places/catalogue/start-times';
import { hhmm } from '../../shell/text/text';
import { funSunTimes } from '../../town/conditions/sun';
import type { Word } from '../../words';
import { hoursNear, isSecondCook, suitsAt } from '../hours';
import { hourOf, listingOf } from '../my-days/picks';
import type { DayPick } from '../my-days/types';
import { DAY, meet, type Outing, outing, SHARED, unlisted } from '../outings';
import { bedOn, nearBed } from '../way-home';
import type { PlanEntry, PlannedDay, PlannedDays, PlannedSlot } from './types';

/** Fills chosen days with listings, around the sunset of each. The same days and the same shift give the same plan. */

/** Which groups of which search tabs suit a part of the day. */
const POOLS = {
  morning: { exp: ['culture', 'walk'] },
  late: { boats: ['snork', 'fish'], exp: ['snork', 'fish', 'beach', 'well'] },
  relax: { svc: ['beauty'] },
  lunch: { exp: ['food'] },
  sunset: { boats: ['sunset', 'sail'], exp: ['sunset', 'sail'] },
  evening: { svc: ['chef'], exp: ['food', 'events'] },
} satisfies Record<string, Partial<Record<string, string[]>>>;

/** When each part is, more or less. */
const ABOUT: Record<Part | 'shop', string> = {
  morning: '08:30',
  late: '10:30',
  relax: '10:30',
  lunch: '13:00',
  sunset: '17:00',
  evening: '19:30',
  shop: '15:30',
};

type Part = keyof typeof POOLS;
type Pools = Record<Part | 'shop', readonly PlanEntry[]>;

function poolOf(entries: readonly PlanEntry[], part: Part): PlanEntry[] {
  const groups: Partial<Record<string, string[]>> = POOLS[part];
  return entries.filter(({ tab, sk, title }) => groups[tab]?.includes(sk) && suitsAt(title, ABOUT[part]));
}

/** What can fill each part of a day. It ends near the bed, and its last day with something to take home. */
function poolsFor(entries: readonly PlanEntry[], bed?: MapPoint): Pools {
  const pools = Object.keys(POOLS).map(part => [part, poolOf(entries, part as Part)]);
  const all: Record<Part, PlanEntry[]> = Object.fromEntries(pools);
  const shop = entries.filter(({ tab }) => tab === 'shop');
  return { ...all, evening: nearBed(all.evening, bed, ({ it }) => it), shop };
}

/** The best house that is free on the first day; another shift proposes the next. */
function stayFrom(entries: readonly PlanEntry[], day: string, shift: number): PlanEntry | undefined {
  const stays = entries
    .filter(({ tab, it }) => tab === 'stay' && !whyTaken(it, day))
    .sort((a, b) => b.score - a.score);
  return stays[shift % stays.length];
}

/** Every third day is a slow one. */
const isSlow = (index: number): boolean => index % 3 === 2;

const PART_NAMES: Record<Part | 'shop', Word> = {
  morning: 'Morning',
  late: 'Out on the water',
  relax: 'Slow down',
  lunch: 'Lunch',
  sunset: 'Sunset sail',
  evening: 'Evening',
  shop: 'Something made in Zandrel',
};

/** The part of a day that a shared sail or an event takes when nobody knows its hour. */
const HOLDS: Record<string, Word> = { sail: 'Sunset sail', ev: 'Evening' };

function partOf({ kind, ref }: DayPick, entries: readonly PlanEntry[]): Word {
  const its = Object.keys(POOLS).find(part =>
    poolOf(entries, part as Part).some(({ key }) => key === String(ref)),
  );
  return HOLDS[kind] ?? PART_NAMES[(its ?? 'morning') as Part];
}

/** When people are out with what they have picked for a day. */
const outWith = (picked: readonly DayPick[]): Outing[] =>
  picked.flatMap(one => {
    const [hour, item] = [hourOf(one), listingOf(one)];
    return hour ? [item ? outing(item, hour) : unlisted(hour, SHARED)] : [];
  });

const [BEFORE_SUNSET, AFTER_SUNSET] = [1.4, 1.3];

/**
 * What the guest has picked stays on its day and holds its part of it; the plan fills the others. Nothing is planned
 * before `from`, a day and time of the town, nor beside what is `booked` on a day. Nobody sails on the day on
 * which they come `ashore`, unless it is the only one.
 */
export function datesPlan(
  entries: readonly PlanEntry[],
  dates: readonly string[],
  shift = 0,
  picks: readonly DayPick[] = [],
  from = '',
  booked: (date: string) => Outing[] = () => [],
  ashore = '',
): PlannedDays {
  const used = new Set(picks.map(({ ref }) => String(ref)));

  /** The next of a pool that is not in the plan yet; when all are, one comes again. */
  function pick(pool: readonly PlanEntry[], cursor: number): PlanEntry | undefined {
    const at = (cursor + shift) % pool.length;
    const free = pool.slice(at).find(({ key }) => !used.has(key)) ?? pool.find(({ key }) => !used.has(key));
    if (free) used.add(free.key);
    return free ?? pool[at];
  }

  const [first = ''] = dates;
  const stay = stayFrom(entries, first, shift);
  const wanted = entries.filter(({ it }) => !isSecondCook(it, first, stay?.it));
  const pools = poolsFor(wanted, first ? bedOn(first, stay?.it)?.at : undefined);

  const day = (date: string, i: number): PlannedDay => {
    const slots: PlannedSlot[] = [];
    const picked = picks.filter(({ d }) => d === date);
    const out = [...booked(date), ...outWith(picked)];
    const held = picked.filter(one => !hourOf(one)).map(one => partOf(one, entries));
    if (date === ashore && dates.length > 1) held.push(PART_NAMES.late, PART_NAMES.sunset);
    // What is bought in a shop waits, but not for people who do not come back that day.
    const isFree = (t: string, l: Word, { it, tab }: PlanEntry): boolean =>
      `${date} ${t}` > from &&
      !held.includes(l) &&
      !out.some(one => (tab !== 'shop' || one.ends >= DAY) && meet(one, outing(it, t)));
    // What begins at hours of its own stands at one of them, after what stands there already.
    const put = (part: Part | 'shop', about = ABOUT[part], pool = pools[part], at = i): void => {
      const l = PART_NAMES[part];
      const hour = (e: PlanEntry): string | undefined =>
        hoursNear(e.it, date, about).find(t => isFree(t, l, e));
      const e = pick(pool.filter(hour), at);
      const t = e && hour(e);
      if (!t) return;
      slots.push({ t, l, e });
      if (e.tab !== 'shop') out.push(outing(e.it, t));
    };
    const { sunset: sun } = funSunTimes(date);
    // Everybody comes for the sunset: the day is planned so that they are back for it.
    put('sunset', hhmm(sun - BEFORE_SUNSET));
    put('morning');
    put(isSlow(i) && pools.relax.length ? 'relax' : 'late');
    put('lunch');
    if (i === dates.length - 1) put('shop');
    const today = slots.map(({ e }) => e.key);
    const evening = pools.evening.filter(({ key }) => !today.includes(key));
    put('evening', hhmm(sun + AFTER_SUNSET), evening, i + 1);
    return { date, slots: slots.sort((a, b) => a.t.localeCompare(b.t)), picked };
  };

  return { stay, days: dates.map(day) };
}
