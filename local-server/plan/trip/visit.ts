/*
 * Answers what a guest asks while planning a visit: events and seasons during the stay, weather
 * and sea, the next shared sail, and a sentence read into the details of a trip. It also keeps one
 * visit for each signed-in person in town.visits, and visitRecords hands that out or removes it.
 */
import type {
  DuringStay,
  GuestTrip,
  NextSail,
  SentenceRead,
  StayWeather,
} from '../../../src/plan/trip/types';
import { add, from, townDay } from '../../../src/shell/calendar/dates';
import { onlyAsks, type Routes, refuse, signedIn } from '../../asking/ask';
import { day, oneOf, text } from '../../asking/fields';
import { freeSeats, isExample, isOpen, SAIL_PRICES, sailsShown, taken } from '../../boats/sails/sails';
import { monthsOf, seasonsDuring } from '../../community/events/seasons';
import type { Personal } from '../../store/personal';
import type { Town } from '../../store/town';
import { FORESEEN, weatherOn, windy } from '../../town/conditions/forecast';
import { happening } from '../calendar/calendar';
import { readSentence } from './sentence';

declare module '../../store/town' {
  interface Town {
    /** Visits as their guests plan them, and who would go along on far voyages. */
    visits?: KeptVisits;
  }
}

/** What the town tells somebody who plans a visit. */

/** A visit as its guest sent it last, by person. */
export type KeptVisits = Record<number, Partial<GuestTrip> & { people: number }>;

/**
 * The most characters that a visit may have once written as JSON.
 */
const LONGEST = 40_000;
const BREEZE = 20;

/**
 * windy goes first and makes the sea rough whatever the number says. Otherwise a wind of 20 is
 * already choppy, and 19 is calm.
 */
const seaOn = (town: Town, date: string): string =>
  windy(town, date) ? 'rough' : weatherOn(town, date).wind >= BREEZE ? 'choppy' : 'calm';

export const visitRoutes: Routes = {
  'GET events-during': ({ town, query }): DuringStay => {
    // Dates compare as text. An empty last day sorts before any date, so the check below refuses
    // that, too.
    const [first, last] = [day(query, 'from'), day(query, 'to')];
    if (!first || last < first) refuse(400, '“from” and “to” must be the first and the last day');
    return {
      events: happening(town, first, last).map(({ id, src, title, starts, time, venue, needs }) => ({
        // The calendar and the list of events count apart.
        id: src === 'cal' ? -id : id,
        title,
        starts,
        venue,
        needs,
        time: /\d\d:\d\d/.exec(time ?? '')?.[0],
      })),
      seasons: seasonsDuring(town, first, last).map(season => ({
        title: season.title,
        body: `${monthsOf(season)}: ${season.body}`,
      })),
    };
  },
  'GET weather': ({ town }): { days: StayWeather[] } => ({
    days: from(townDay(), FORESEEN).map(date => {
      const { warmest, wind, rain } = weatherOn(town, date);
      return { day: date, temp: Math.round(warmest), wind: Math.round(wind), sea: seaOn(town, date), rain };
    }),
  }),
  'GET sails-next': ({ town, query }): NextSail => {
    const kind = oneOf(query, 'kind', Object.keys(SAIL_PRICES));
    return nextSail(town, kind, day(query, 'day') || townDay());
  },
  'POST yavo/plan': onlyAsks(({ town, body }): SentenceRead => {
    // The events of the coming 365 days go along, so that a sentence can name one of them instead
    // of a date.
    const today = townDay();
    return readSentence(text(body, 'text', 'question'), today, happening(town, today, add(today, 365)));
  }),
  'POST me/trip': ask => {
    const { id } = signedIn(ask);
    const trip = ask.body.trip as KeptVisits[number] | undefined;
    if (!trip || typeof trip !== 'object' || JSON.stringify(trip).length > LONGEST)
      return refuse(400, 'This is no trip');
    // Arriving and leaving on the same day passes. An arrival with an empty day of leaving is
    // refused, as empty text sorts first.
    if (day({ ...trip }, 'arrive') > day({ ...trip }, 'leave')) refuse(400, 'Choose when you leave');
    // Replaces the person's earlier visit as a whole, without merging, and leaves those of others
    // as they were.
    ask.town.visits = { ...ask.town.visits, [id]: trip };
  },
};

export const visitRecords: Personal = {
  tells: ({ visits = {} }, person) => ({ visit: visits[person] }),
  forgets(town, person) {
    // Copies all visits but this person's; a town without visits gets an empty record.
    const { [person]: _, ...others } = town.visits ?? {};
    town.visits = others;
  },
};

/** The fullest shared sail that still has a seat: it is the likeliest to leave. */
function nextSail(town: Town, kind: string, date: string): NextSail {
  // Full sails stay in this list, because boats and boat count them as well.
  const sails = sailsShown(town).filter(
    sail =>
      sail.kind === kind && sail.day === date && sail.mode === 'shared' && isOpen(sail) && !isExample(sail),
  );
  // filter makes a new list, so sorting leaves the order of sails alone. With 2, 6 and 4 seats
  // taken of 6 each, the second is full and the third is chosen: boat 3 of 3.
  const [next] = sails
    .filter(sail => freeSeats(town, sail) > 0)
    .sort((a, b) => taken(town, b) - taken(town, a));
  if (!next) return {};
  return {
    token: next.token,
    boats: sails.length,
    boat: sails.indexOf(next) + 1,
    taken: taken(town, next),
    cap: next.seats,
    min: next.min,
  };
}
