/*
 * Gathers what the boat modules offer into one folder object: request routes, pages, work that
 * happens over time, and how personal records are treated. It has no logic of its own; a module's
 * routes or times take part through their entry in one of these lists, not by being imported.
 */
import type { Folder } from '../asking/folder';
import { sailing } from '../sample/boats/sample-sails';
import { captainPictures } from '../sample/files';
import { goes, stays } from '../store/personal';
import { airlineRoutes } from './airport/airlines';
import { airportRoutes } from './airport/airport';
import { captainRoutes } from './captains/captains';
import { crewRoutes, crewTimes } from './captains/crew';
import { profileRoutes } from './captains/profiles';
import { boatDuties } from './duties';
import { activityRoutes } from './fleet/activities';
import { fleetTimes } from './fleet/checking';
import { fleetRoutes } from './fleet/fleet-routes';
import { fleetPeopleRoutes, sailorRecords } from './fleet/people';
import { cruiseTimes } from './map/cruising';
import { nowRoutes } from './now/now';
import { boatPageRoutes } from './pages/pages';
import { sailedTimes, sailTimes } from './sails/sail-times';
import { captainSailRoutes } from './sails/sails-captains';
import { sailRoutes } from './sails/sails-routes';
import { stormTimes } from './storm';
import { boatRoutes } from './taxi/boats';
import { passRoutes } from './taxi/pass-routes';
import { rideTimes } from './taxi/rides';
import { rideRoutes } from './taxi/rides-routes';
import { standingTimes } from './taxi/runs';
import { runRoutes } from './taxi/runs-routes';

/**
 * An entry of happenings is a single item except fleetTimes, which is itself a list and has to be
 * spread. Under personal, rides and seats are given replacement values for some fields: the
 * guardian's phone in both, and for rides also note and comes. Passes are given none, so a new
 * private field on a ride or seat has to be considered here too.
 */
export const boats: Folder = {
  routes: [
    activityRoutes,
    airlineRoutes,
    airportRoutes,
    boatPageRoutes,
    boatRoutes,
    captainRoutes,
    captainSailRoutes,
    crewRoutes,
    fleetPeopleRoutes,
    fleetRoutes,
    nowRoutes,
    passRoutes,
    profileRoutes,
    rideRoutes,
    runRoutes,
    sailRoutes,
  ],
  pages: [captainPictures],
  happenings: [
    rideTimes,
    standingTimes,
    sailTimes,
    sailedTimes,
    sailing,
    cruiseTimes,
    crewTimes,
    stormTimes,
    ...fleetTimes,
  ],
  personal: [
    boatDuties,
    goes('standing'),
    stays('passes'),
    stays('rides', { guardian_phone: '', note: '', comes: undefined }),
    stays('seats', { guardian_phone: '' }),
    sailorRecords,
  ],
};
