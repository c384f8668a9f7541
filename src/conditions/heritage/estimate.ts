import type { DayTripBoat, HeritageSite, TripEstimate } from '../../places/heritage/types';
import type { Word } from '../../words';

type Zone = HeritageSite['zone'];

/** Hours of travel that a zone adds to those at its sites. */
const V335_T: Record<Zone, number> = { town: 0, shela: 0.5, manda: 1.5, west: 2, pate: 5 };

export const ON_WATER: readonly Zone[] = ['manda', 'west', 'pate'];

/** To Pate and back under sail. */
const PATE_BY_DHOW = 9;

/** From one water zone to the next. */
const ACROSS = 1.5;

function travel(zones: ReadonlySet<Zone>, boat: DayTripBoat): number {
  const longest = Math.max(0, ...[...zones].map(zone => V335_T[zone] ?? 0));
  const onFoot = zones.has('town') && zones.has('shela') ? 1 : 0;
  const there = zones.has('pate') && boat === 'dhow' ? PATE_BY_DHOW : Math.max(longest, onFoot);
  return there + (ON_WATER.filter(zone => zones.has(zone)).length > 1 ? ACROSS : 0);
}

function boatFor(zones: ReadonlySet<Zone>, boat: DayTripBoat): Word {
  if (zones.has('pate'))
    return boat === 'dhow' ? 'A sailing dhow, as a long day' : 'A boat with 40 hp or more';
  return ON_WATER.some(zone => zones.has(zone)) ? 'Any licensed boat' : 'No boat: on foot';
}

/** How long a day among sites takes, an hour at each, and the boat that it needs. */
export function dayTripTakes(
  sites: readonly Pick<HeritageSite, 'zone'>[],
  boat: DayTripBoat,
): TripEstimate & { boat: Word } {
  const zones = new Set(sites.map(({ zone }) => zone));
  return { hours: sites.length + travel(zones, boat), boat: boatFor(zones, boat) };
}
