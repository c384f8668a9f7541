import type { BoatSummary, CaptainCard } from '../../../src/places/types';
import { BOAT_JETTIES, type Jetty } from '../../../src/town/boats/jetty-list';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { captainOf, cardOf } from '../captains/sailors';
import { quote } from './rides-quote';

export const boatRoutes: Routes = {
  'GET boats/jetties': () => ({ jetties: BOAT_JETTIES }),
  'GET boats/quote': ask => quote(ask.town, jettyIn(ask, 'from'), jettyIn(ask, 'to')),
  'GET boats/summary': ({ town }): Record<string, BoatSummary> =>
    Object.fromEntries(
      town.boats.flatMap(boat => {
        const { id, name, page } = boat;
        if (!page) return [];
        const { kind, photos, badges } = page;
        return [[id, { id, name, kind, photo: photos[0], badges, captain: cardOf(captainOf(town, boat)) }]];
      }),
    ),
  'GET captain-cards': ({ town }): Record<string, CaptainCard> =>
    Object.fromEntries(town.sailors.flatMap(sailor => (sailor.sample ? [] : [[sailor.id, cardOf(sailor)]]))),
};

const jettyIn = ({ query }: Ask, name: string): Jetty =>
  BOAT_JETTIES.find(({ id }) => id === query[name]) ?? refuse(404, 'There is no such jetty');
