import { hhmm } from '../../shell/text/text';
import { prayerTimes } from '../../town/conditions/sun';
import type { Word } from '../../words';
import type { PlanEntry, PlannedDay, PlannedDays, PlannedSlot } from '../types';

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

/** When the sun sets on a day, as a decimal hour. */
export const sunsetOn = (date: string): number => prayerTimes(date)[4]![1];

/** Every third day is a slow one. */
const isSlow = (index: number): boolean => index % 3 === 2;

const [BEFORE_SUNSET, AFTER_SUNSET] = [1.4, 1.3];

export function datesPlan(entries: readonly PlanEntry[], dates: readonly string[], shift = 0): PlannedDays {
  const used = new Set<string>();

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

  const day = (date: string, i: number): PlannedDay => {
    const slots: PlannedSlot[] = [];
    const put = (t: string, l: Word, e?: PlanEntry): void => void (e && slots.push({ t, l, e }));
    const sun = sunsetOn(date);
    put('08:30', 'Morning', pick(pools.morning, i));
    if (isSlow(i) && pools.relax.length) put('10:30', 'Slow down', pick(pools.relax, i));
    else put('10:30', 'Out on the water', pick(pools.late, i));
    put('13:00', 'Lunch', pick(pools.lunch, i));
    if (i === dates.length - 1) put('15:30', 'Something made in Zandrel', pick(shop, i));
    put(hhmm(sun - BEFORE_SUNSET), 'Sunset sail', pick(sunset, i));
    const today = slots.map(({ e }) => e.key);
    put(
      hhmm(sun + AFTER_SUNSET),
      'Evening',
      pick(
        evening.filter(({ key }) => !today.includes(key)),
        i + 1,
      ),
    );
    return { date, slots };
  };

  const stays = entries.filter(({ tab }) => tab === 'stay').sort((a, b) => b.score - a.score);
  return { stay: stays[shift % stays.length], days: dates.map(day) };
}
