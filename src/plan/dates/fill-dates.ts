import { v346Hm } from '../../market/food/slots';
import { hhmm } from '../../shell/text/text';
import { funSunTimes } from '../../town/conditions/sun';
import type { Word } from '../../words';
import type { DayPick, PlanEntry, PlannedDay, PlannedDays, PlannedSlot } from '../types';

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

/** What names another hour suits no part of the day but its own. */
const ELSEWHEN: Partial<Record<keyof typeof POOLS, RegExp>> = {
  morning: /sunset|evening|dark|night|moon/i,
  late: /sunset|evening|dark|night|moon|sunrise|dawn/i,
  lunch: /dinner|sunset|evening|dark|night|moon|breakfast/i,
  sunset: /sunrise|dawn|morning|lunch/i,
  evening: /sunrise|dawn|morning|breakfast|lunch/i,
};

function poolOf(entries: readonly PlanEntry[], name: keyof typeof POOLS): PlanEntry[] {
  const groups: Partial<Record<string, string[]>> = POOLS[name];
  return entries.filter(({ tab, sk, title }) => groups[tab]?.includes(sk) && !ELSEWHEN[name]?.test(title));
}

/** Every third day is a slow one. */
const isSlow = (index: number): boolean => index % 3 === 2;

const PART_NAMES: Record<keyof typeof POOLS, Word> = {
  morning: 'Morning',
  late: 'Out on the water',
  relax: 'Slow down',
  lunch: 'Lunch',
  sunset: 'Sunset sail',
  evening: 'Evening',
};

/** The part of a day that a shared sail or an event takes when nobody knows its hour. */
const HOLDS: Record<string, Word> = { sail: 'Sunset sail', ev: 'Evening' };

/** Nothing else begins so long before and after something that begins at a known hour, minutes. */
const [BEFORE, AFTER] = [90, 150];

/** When a shared sail or an event begins: "08:30 · Shela jetty". */
const hourOf = ({ kind, s }: DayPick): string | undefined =>
  kind in HOLDS ? /\d\d:\d\d/.exec(s)?.[0] : undefined;

const besides = (time: string, other: string): boolean => {
  const away = v346Hm(time) - v346Hm(other);
  return away <= -BEFORE || away >= AFTER;
};

const [BEFORE_SUNSET, AFTER_SUNSET] = [1.4, 1.3];

/**
 * What the guest has picked stays on its day and holds its part of it; the plan fills the others. Nothing is planned
 * before `from`, a day and time of the town.
 */
export function datesPlan(
  entries: readonly PlanEntry[],
  dates: readonly string[],
  shift = 0,
  picks: readonly DayPick[] = [],
  from = '',
): PlannedDays {
  const used = new Set(picks.map(({ ref }) => String(ref)));

  /** The next of a pool that is not in the plan yet; when all are, one comes again. */
  function pick(pool: readonly PlanEntry[], cursor: number): PlanEntry | undefined {
    const at = (cursor + shift) % pool.length;
    const free = pool.slice(at).find(({ key }) => !used.has(key)) ?? pool.find(({ key }) => !used.has(key));
    if (free) used.add(free.key);
    return free ?? pool[at];
  }

  const of = (name: keyof typeof POOLS): PlanEntry[] => poolOf(entries, name);
  const pools = { morning: of('morning'), late: of('late'), relax: of('relax'), lunch: of('lunch') };
  const [sunset, evening] = [of('sunset'), of('evening')];
  const shop = entries.filter(({ tab }) => tab === 'shop');

  const partOf = ({ kind, ref }: DayPick): Word => {
    const its = Object.entries({ ...pools, sunset, evening }).find(([, pool]) =>
      pool.some(({ key }) => key === String(ref)),
    );
    return HOLDS[kind] ?? PART_NAMES[(its?.[0] ?? 'morning') as keyof typeof POOLS];
  };

  const day = (date: string, i: number): PlannedDay => {
    const slots: PlannedSlot[] = [];
    const picked = picks.filter(({ d }) => d === date);
    const hours = picked.flatMap(one => hourOf(one) ?? []);
    const held = picked.filter(one => !hourOf(one)).map(partOf);
    const isFree = (t: string, l: Word): boolean =>
      `${date} ${t}` > from && !held.includes(l) && hours.every(hour => besides(t, hour));
    const put = (t: string, l: Word, pool: readonly PlanEntry[], at = i): void => {
      const e = isFree(t, l) ? pick(pool, at) : undefined;
      if (e) slots.push({ t, l, e });
    };
    const { sunset: sun } = funSunTimes(date);
    put('08:30', 'Morning', pools.morning);
    if (isSlow(i) && pools.relax.length) put('10:30', 'Slow down', pools.relax);
    else put('10:30', 'Out on the water', pools.late);
    put('13:00', 'Lunch', pools.lunch);
    if (i === dates.length - 1) put('15:30', 'Something made in Zandrel', shop);
    put(hhmm(sun - BEFORE_SUNSET), 'Sunset sail', sunset);
    const today = slots.map(({ e }) => e.key);
    put(
      hhmm(sun + AFTER_SUNSET),
      'Evening',
      evening.filter(({ key }) => !today.includes(key)),
      i + 1,
    );
    return { date, slots, picked };
  };

  const stays = entries.filter(({ tab }) => tab === 'stay').sort((a, b) => b.score - a.score);
  return { stay: stays[shift % stays.length], days: dates.map(day) };
}
