import type { Folder } from '../asking/folder';
import { sailing } from '../sample/boats/sample-sails';
import { captainPictures } from '../sample/files';
import { goes, stays } from '../store/personal';
import { airportRoutes } from './airport/airport';
import { captainRoutes } from './captains/captains';
import { profileRoutes } from './captains/profiles';
import { cruiseTimes } from './map/cruising';
import { nowRoutes } from './now/now';
import { boatPageRoutes } from './pages/pages';
import { sailTimes } from './sails/sails';
import { captainSailRoutes } from './sails/sails-captains';
import { sailRoutes } from './sails/sails-routes';
import { boatRoutes } from './taxi/boats';
import { passRoutes } from './taxi/pass-routes';
import { rideTimes } from './taxi/rides';
import { rideRoutes } from './taxi/rides-routes';
import { standingTimes } from './taxi/runs';
import { runRoutes } from './taxi/runs-routes';

export const boats: Folder = {
  routes: [
    airportRoutes,
    boatPageRoutes,
    boatRoutes,
    captainRoutes,
    captainSailRoutes,
    nowRoutes,
    passRoutes,
    profileRoutes,
    rideRoutes,
    runRoutes,
    sailRoutes,
  ],
  pages: [captainPictures],
  happenings: [rideTimes, standingTimes, sailTimes, sailing, cruiseTimes],
  personal: [
    goes('standing'),
    stays('passes'),
    stays('rides', { guardian_phone: '', note: '' }),
    stays('seats'),
  ],
};
