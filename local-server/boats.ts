import type { BoatSummary, CaptainCard } from '../src/places/types';
import { BOAT_CLS, type BoatClass, btNight, btPrice } from '../src/town/fares';
import { BOAT_JETTIES, type Jetty } from '../src/town/jetty-list';
import { type Ask, type Routes, refuse, signedIn } from './ask';
import { BOATS, CAPTAINS } from './sample-boats';

export const boatRoutes: Routes = {
  'GET boats/jetties': () => ({ jetties: BOAT_JETTIES }),
  'GET boats/quote': ask => {
    const [from, to] = [jettyIn(ask, 'from'), jettyIn(ask, 'to')];
    const classes = Object.keys(BOAT_CLS) as BoatClass[];
    return {
      options: classes.map((boat, place) => {
        const { name, hp } = BOAT_CLS[boat];
        const { km: _, ...fare } = btPrice(from, to, boat);
        // Nobody is out on the water yet: the next boat comes from its mooring.
        return { class: boat, name, hp, boats_online: 0, pickup_min: 3 + 2 * place, ...fare };
      }),
      night_pct: btNight() ? 25 : 0,
      runs: [],
      km: btPrice(from, to, 'slow').km,
    };
  },
  'GET boats/summary': (): Record<string, BoatSummary> =>
    Object.fromEntries(BOATS.map(boat => [boat.id, { ...boat, captain: CAPTAINS[boat.captain] }])),
  'GET captain-cards': (): Record<string, CaptainCard> => CAPTAINS,
  // No boat sells single seats yet, so nobody has one.
  'GET me/sails': ask => signedIn(ask) && { seats: [] },
};

const jettyIn = ({ query }: Ask, name: string): Jetty =>
  BOAT_JETTIES.find(({ id }) => id === query[name]) ?? refuse(404, 'There is no such jetty');
