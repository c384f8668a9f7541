/*
 * Puts together one text about the town's week for the team to pass on. The route calls allowed
 * before it reads anything, then weekOf gathers events, sails and catches as lists of plain lines.
 * Events look six days ahead, catches seven days back, and part gives each list its title.
 */
import { nice, townDay } from '../../src/shell/calendar/dates';
import { allowed, team } from '../accounts/rights';
import type { Routes } from '../asking/ask';
import { leaves, sailsOf } from '../boats/sails/kept-sails';
import { freeSeats, nameOf } from '../boats/sails/sails';
import { eventsIn } from '../community/events/listed';
import { postsIn } from '../community/posts';
import type { Town } from '../store/town';

/** A post about the week, for the team to read over. */
export const weekRoutes: Routes = {
  'GET team/community/week': (ask): { body: string } => {
    allowed(ask, team);
    return { body: weekOf(ask.town) };
  },
};

const WEEK = 7 * 86_400_000;
/** A post that is longer is not read. */
const MOST = 5;

function weekOf(town: Town): string {
  const [first, last] = [townDay(), townDay(6)];
  // Days are compared as text. An event without an end counts for its first day alone, and one
  // that began before today is listed under today, the later of both days.
  const events = eventsIn(town)
    .filter(({ starts, ends }) => starts <= last && (ends || starts) >= first)
    .map(({ title, starts, venue }) => `${nice([starts, first].sort()[1]!)}: ${title}, ${venue}`);
  const sails = sailsOf(town)
    .filter(sail => !sail.sample && sail.mode === 'shared' && freeSeats(town, sail) > 0)
    .sort((a, b) => leaves(a) - leaves(b))
    .map(sail => `${nice(sail.day)} ${sail.at}: ${nameOf(sail)} from ${sail.jetty}`);
  const catches = postsIn(town)
    .filter(({ made }) => made > Date.now() - WEEK)
    .flatMap(({ catch: landed }) => landed ?? [])
    .map(({ fish, kg }) => (kg ? `${fish}, ${kg} kg` : fish));
  return [
    'This week in Zandrel',
    ...part('🎉 What is on', events),
    ...part('⛵ Sails with free seats', sails),
    ...part('🐟 Landed lately', catches),
  ].join('\n\n');
}

/**
 * An empty list gives no block, so no title stands alone. Equal lines are joined before the cut:
 * seven lines with three alike leave five under the title.
 */
const part = (title: string, lines: string[]): string[] =>
  lines.length ? [[title, ...new Set(lines)].slice(0, MOST + 1).join('\n')] : [];
