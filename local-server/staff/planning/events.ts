/*
 * Lets the team read events and seasons as one list and write either kind through one route. They
 * are kept apart, in town.events and town.seasons, and each has its own pair of helpers: one that
 * brings a kept record into the common shape, one that checks the fields sent and makes a record
 * of them. An id belongs to the entry and not to its kind, so a save can move it from one store to
 * the other.
 */
import { NEEDS, SHOWN, type TownEvent } from '../../../src/staff/planning/types';
import { allowed, staffOnly } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { day, type Fields, flag, oneOf, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { type KeptEvent, nextTime, shownAs } from '../../community/events/listed';
import { type KeptSeason, seasonsOf } from '../../community/events/seasons';
import { nextId } from '../../store/town';

/** The town's events and seasons, with what only the team reads. */
export const townEventRoutes: Routes = {
  'GET team/zandrel-events': (ask): { events: TownEvent[] } => {
    allowed(ask, staffOnly);
    // Events stand in the order of their next day, not of the day first written; seasons have no
    // day and follow after them.
    const events = ask.town.events.map(eventFor).sort((one, other) => one.starts.localeCompare(other.starts));
    const all = [...events, ...seasonsOf(ask.town).map(seasonFor)];
    return { events: all.map(one => marked(one, written(one))) };
  },
  'POST team/zandrel-events': ask => {
    allowed(ask, staffOnly);
    const { town, body } = ask;
    const seasons = seasonsOf(town);
    const event = town.events.find(({ id }) => id === body.id);
    const season = seasons.find(({ id }) => id === body.id);
    if (body.id && !event && !season) refuse(404, 'This is not there any more');
    const now = event ? eventFor(event) : season && seasonFor(season);
    // A yearly event is compared by the day that was written, since its next day moves on by
    // itself; a season has no such day and gives ''.
    if (now) stillAs(body, { ...now, starts: now.raw_starts ?? '' }, written(now));
    const id = event?.id ?? season?.id ?? nextId(town);
    // What was an event may have become a season, and the other way round.
    if (flag(body, 'season')) {
      // The kept season is spread first, so what the form does not carry, such as wind, outlives a
      // save.
      const saved = { ...season, id, ...seasonIn(body) };
      town.seasons = season ? seasons.map(one => (one === season ? saved : one)) : [...seasons, saved];
      town.events = town.events.filter(one => one !== event);
    } else {
      // These first values are for a new event or a former season; a kept event overrides them, so
      // its own made stays.
      const saved = { kind: 'community', price: 0, made: Date.now(), ...event, id, ...eventIn(body) };
      town.events = [...town.events.filter(one => one !== event), saved];
      if (season) town.seasons = seasons.filter(one => one !== season);
    }
  },
};

/** What the team has written: the day on which a yearly event is next changes by itself. */
const written = ({ starts: _, ...rest }: TownEvent) => rest;

/**
 * Fills in what only the other kind has. Its array is shared by each row made from it, so it must
 * not be changed in place.
 */
const EVENT = { season: false, months: [] };
const SEASON = { season: true, starts: '', ends: '', time: '', venue: '', annual: false, needs: [] };

const eventFor = (event: KeptEvent): TownEvent => {
  const { id, title, ends = '', time = '', venue = '', annual = false, body = '', needs = [] } = event;
  return {
    ...EVENT,
    id,
    title,
    ends,
    time,
    venue,
    annual,
    body,
    needs,
    raw_starts: event.starts,
    starts: nextTime(event).starts,
    team_note: event.team_note ?? '',
    status: shownAs(event),
  };
};

const seasonFor = ({ id, title, months, body, team_note = '', status = 'live' }: KeptSeason): TownEvent => ({
  ...SEASON,
  id,
  title,
  months,
  body,
  team_note,
  status,
});

const sharedIn = (fields: Fields) => ({
  title: text(fields, 'title') || refuse(400, 'Give it a name'),
  body: text(fields, 'body', 'event'),
  team_note: text(fields, 'team_note'),
});

/**
 * Gives the order of the known list, without strangers or doubles: months [12, 1, 1, 13] become
 * [1, 12]. Anything but an array gives an empty list.
 */
const listed = <T>(value: unknown, known: readonly T[]): T[] =>
  Array.isArray(value) ? known.filter(one => value.includes(one)) : [];

const YEAR = Array.from({ length: 12 }, (_, index) => index + 1);

function seasonIn(fields: Fields): Omit<KeptSeason, 'id' | 'wind'> {
  const months = listed(fields.months, YEAR);
  if (!months.length) refuse(400, 'Choose the months of the season');
  return { ...sharedIn(fields), months, status: oneOf(fields, 'status', SHOWN) };
}

function eventIn(fields: Fields): Omit<KeptEvent, 'id' | 'kind' | 'price'> {
  const starts = day(fields, 'starts') || refuse(400, 'Choose the day on which it starts');
  const ends = day(fields, 'ends');
  // Days compare as text. No end at all is fine, and so is an end on the first day.
  if (ends && ends < starts) refuse(400, 'It cannot end before it starts');
  const status = oneOf(fields, 'status', SHOWN);
  // An event keeps 'off' as 'hidden', while a season keeps the word itself.
  return {
    ...sharedIn(fields),
    starts,
    ends,
    time: text(fields, 'time'),
    venue: text(fields, 'venue'),
    annual: flag(fields, 'annual'),
    needs: listed(fields.needs, NEEDS),
    status: status === 'off' ? 'hidden' : status,
  };
}
