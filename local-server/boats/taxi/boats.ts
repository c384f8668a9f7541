/*
 * Answers requests about boats from what the town holds at that moment: the jetties, a quote
 * between two of them, and summaries of boats and captains, both keyed by id so that a caller can
 * look one up directly.
 */
import type { BoatSummary, CaptainCard } from '../../../src/places/types';
import { BOAT_JETTIES, type Jetty } from '../../../src/town/boats/jetty-list';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { captainOf, cardOf } from '../captains/sailors';
import { badgesOf } from '../fleet/checking';
import { coverOf, sellsTrips } from '../kept-boats';
import { quote } from './rides-quote';

export const boatRoutes: Routes = {
  'GET boats/jetties': () => ({ jetties: BOAT_JETTIES }),
  'GET boats/quote': ask => quote(ask.town, jettyIn(ask, 'from'), jettyIn(ask, 'to')),
  'GET boats/summary': ({ town }): Record<string, BoatSummary> =>
    Object.fromEntries(
      town.boats.filter(sellsTrips).map(boat => {
        const { id, name, page } = boat;
        const about = { id, name, kind: page.kind, photo: coverOf(boat), badges: badgesOf(boat) };
        return [id, { ...about, captain: cardOf(captainOf(town, boat)) }];
      }),
    ),
  'GET captain-cards': ({ town }): Record<string, CaptainCard> =>
    Object.fromEntries(
      town.sailors
        .filter(({ id, sample }) => !sample && town.boats.some(({ captain }) => captain === id))
        .map(sailor => [sailor.id, cardOf(sailor)]),
    ),
};

/**
 * An id that is absent or unknown ends the request with 404, so `quote` only gets jetties from the
 * list. `from` is looked up first: when both are wrong, it is the one refused.
 */
const jettyIn = ({ query }: Ask, name: string): Jetty =>
  BOAT_JETTIES.find(({ id }) => id === query[name]) ?? refuse(404, 'There is no such jetty');
