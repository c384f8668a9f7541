import type { BoatSummary, CaptainCard } from '../src/places/types';
import { btFares } from '../src/town/boats/fares';
import { BOAT_JETTIES, type Jetty } from '../src/town/boats/jetty-list';
import { type Ask, type Routes, refuse, signedIn } from './asking/ask';
import { BOATS, CAPTAINS } from './sample/sample-boats';

export const boatRoutes: Routes = {
  'GET boats/jetties': () => ({ jetties: BOAT_JETTIES }),
  // Nobody is out on the water yet: the next boat comes from its mooring.
  'GET boats/quote': ask => ({ ...btFares(jettyIn(ask, 'from'), jettyIn(ask, 'to')), runs: [] }),
  'GET boats/summary': (): Record<string, BoatSummary> =>
    Object.fromEntries(BOATS.map(boat => [boat.id, { ...boat, captain: CAPTAINS[boat.captain] }])),
  'GET captain-cards': (): Record<string, CaptainCard> => CAPTAINS,
  // No boat sells single seats yet, so nobody has one.
  'GET me/sails': ask => signedIn(ask) && { seats: [] },
};

const jettyIn = ({ query }: Ask, name: string): Jetty =>
  BOAT_JETTIES.find(({ id }) => id === query[name]) ?? refuse(404, 'There is no such jetty');
