import { whyTaken } from '../../places/catalogue/start-times';
import { hhmm } from '../../shell/text/text';
import { funSunTimes } from '../../town/conditions/sun';
import type { Word } from '../../words';
import { hoursNear, suitsAt } from '../hours';
import { hourOf, listingOf } from '../my-days/picks';
import type { DayPick } from '../my-days/types';
import { meet, type Outing, outing, SHARED, unlisted } from '../outings';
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
const ABOUT: Record<keyof typeof POOLS, string> = {
  morning: '08:30',
  late: '10:30',
  relax: '10:30',
  lunch: '13:00',
  sunset: '17:00',
  evening: '19:30',
};

function poolOf(entries: readonly PlanEntry[], name: keyof typeof POOLS): PlanEntry[] {
  const groups: Partial<Record<string, string[]>> = POOLS[name];
  return entries.filter(({ tab, sk, title }) => groups[tab]?.includes(sk) && suitsAt(title, ABOUT[name]));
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

  const of = (name: keyof typeof POOLS): PlanEntry[] => poolOf(entries, name);
  const pools = { morning: of('morning'), late: of('late'), relax: of('relax'), lunch: of('lunch') };
  const stays = entries
    .filter(({ tab, it }) => tab === 'stay' && !whyTaken(it, dates[0]!))
    .sort((a, b) => b.score - a.score);
  const stay = stays[shift % stays.length];
  const bed = dates[0] ? bedOn(dates[0], stay?.it)?.at : undefined;
  const [sunset, evening] = [of('sunset'), nearBed(of('evening'), bed, ({ it }) => it)];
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
    const out = [...booked(date)];
    for (const one of picked) {
      const [hour, item] = [hourOf(one), listingOf(one)];
      if (hour) out.push(item ? outing(item, hour) : unlisted(hour, SHARED));
    }
    const held = picked.filter(one => !hourOf(one)).map(partOf);
    if (date === ashore && dates.length > 1) held.push(PART_NAMES.late, PART_NAMES.sunset);
    // What is bought in a shop waits for nobody.
    const isFree = (t: string, l: Word, { it, tab }: PlanEntry): boolean =>
      `${date} ${t}` > from &&
      !held.includes(l) &&
      (tab === 'shop' || !out.some(one => meet(one, outing(it, t))));
    // What begins at hours of its own stands at one of them, after what stands there already.
    const put = (about: string, l: Word, pool: readonly PlanEntry[], at = i): void => {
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
    put(hhmm(sun - BEFORE_SUNSET), 'Sunset sail', sunset);
    put(ABOUT.morning, 'Morning', pools.morning);
    if (isSlow(i) && pools.relax.length) put(ABOUT.relax, 'Slow down', pools.relax);
    else put(ABOUT.late, 'Out on the water', pools.late);
    put(ABOUT.lunch, 'Lunch', pools.lunch);
    if (i === dates.length - 1) put('15:30', 'Something made in Zandrel', shop);
    const today = slots.map(({ e }) => e.key);
    put(
      hhmm(sun + AFTER_SUNSET),
      'Evening',
      evening.filter(({ key }) => !today.includes(key)),
      i + 1,
    );
    return { date, slots: slots.sort((a, b) => a.t.localeCompare(b.t)), picked };
  };

  return { stay, days: dates.map(day) };
}
