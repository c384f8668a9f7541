import type { SailKind } from '../../../src/boats/sails/types';
import { add, townDay } from '../../../src/shell/calendar/dates';
import { takeOff } from '../../boats/sails/cancelling';
import { type KeptSail, sailsOf } from '../../boats/sails/kept-sails';
import { canSail } from '../../boats/sails/sail-boats';
import { takeSail } from '../../boats/sails/sail-times';
import { decides, isOpen, newSail } from '../../boats/sails/sails';
import { doneBy } from '../../concerned/doer';
import type { Happening } from '../../store/happenings';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** The last day that has its sails; further days get theirs when they come near. */
    sails_until?: string;
    /** The team has taken the sample sails away. */
    no_sample_sails?: boolean;
  }
}

/** The sails that every day has: seven to look at, and some that real guests have begun to fill. */

/** Sunset sails leave early enough to be out for it on every day of the year. */
type Row = [kind: SailKind, at: string, jetty: string, others: number, captain?: string];

const SAMPLES: Row[] = [
  ['fishing', '05:45', 'Zandrel town jetty', 2, 'soko-fishermen'],
  ['snorkel', '08:30', 'Shela jetty', 3],
  ['day', '08:45', 'Shela jetty', 5, 'salim-and-brothers'],
  ['lunch', '11:00', 'Manda jetty', 6, 'nyota-sails'],
  ['snorkel', '14:00', 'Kasa Beach Hotel', 0],
  ['sunset', '16:00', 'Zandrel town jetty', 5, 'mwanaidi-and-the-wind'],
  ['sunset', '16:20', 'Kasa Beach Hotel', 1],
];

const REAL: Row[] = [
  // Nearly full.
  ['sunset', '16:15', 'Shela jetty', 6, 'sandbank-sails'],
  // One seat short of going.
  ['sunset', '16:30', 'Shela jetty', 3, 'nyota-sails'],
  // Without a captain.
  ['snorkel', '09:00', 'Shela jetty', 1],
  ['lunch', '11:30', 'Shela jetty', 2],
  // Full.
  ['fishing', '06:00', 'Zandrel town jetty', 6, 'dark-blue-charters'],
  ['day', '09:00', 'Zandrel town jetty', 4, 'mwanaidi-and-the-wind'],
];

const AHEAD = 2;

function put(town: Town, day: string, rows: Row[], sample?: true): KeptSail[] {
  return rows
    .filter(([, at]) => decides({ day, at }) > Date.now())
    .map(([kind, at, jetty, others, slug]) => {
      const sail = newSail(town, { kind, day, at, jetty, others, sample, mode: 'shared', host: 0 });
      const captain = town.businesses.find(business => business.slug === slug);
      // Others may have booked its boats.
      if (captain && canSail(town, captain, sail))
        doneBy(captain.owners[0], () => takeSail(town, sail, captain));
      return sail;
    });
}

/** Today and the days after it. */
const soon = (): string[] => Array.from({ length: AHEAD + 1 }, (_, days) => townDay(days));

/** Puts the sample sails there that are missing, and gives how many. */
export function addSamples(town: Town, days = soon()): number {
  town.no_sample_sails = false;
  const there = new Set(
    sailsOf(town).flatMap(sail => (sail.sample && !sail.off ? spot(sail.day, sail) : [])),
  );
  return days.flatMap(day =>
    put(
      town,
      day,
      SAMPLES.filter(([kind, at, jetty]) => !there.has(spot(day, { kind, at, jetty }))),
      true,
    ),
  ).length;
}

const spot = (day: string, { kind, at, jetty }: Pick<KeptSail, 'kind' | 'at' | 'jetty'>): string =>
  [day, kind, at, jetty].join();

/** Takes the sample sails away. Seats that were paid on one have their money offered back first. */
export function removeSamples(town: Town): void {
  town.no_sample_sails = true;
  for (const sail of sailsOf(town)) if (sail.sample && isOpen(sail)) takeOff(town, sail, 'team');
  const remembered = new Set(town.sail_seats?.map(({ sail }) => sail));
  town.sails = sailsOf(town).filter(({ sample, token }) => !sample || remembered.has(token));
}

/** Gives each day its sails as it comes near, and forgets those that nobody was on. */
function keepSailing(town: Town): void {
  const until = town.sails_until ?? add(townDay(), -1);
  const days = soon().filter(day => day > until);
  if (!days.length) return;
  town.sails_until = days.at(-1);
  const remembered = new Set(town.sail_seats?.map(({ sail }) => sail));
  town.sails = sailsOf(town).filter(({ day, token }) => day >= townDay() || remembered.has(token));
  for (const day of days) put(town, day, REAL);
  if (!town.no_sample_sails) addSamples(town, days);
}

export const sailing: Happening = { tend: keepSailing };
