/*
 * Gathers the routes, timed happenings and personal records of the planning features into one
 * folder object for the server. The features define their own parts, and this list alone decides
 * which of them belong to `plan`.
 */
import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { calendarRoutes } from './calendar/calendar';
import { calendarTeamRoutes } from './calendar/calendar-entries';
import { calendarPriceRoutes } from './calendar/calendar-prices';
import { groupTripRoutes } from './group-trips/group-trips';
import { groupTripTimes, placeRecords, restTimes } from './group-trips/places';
import { interestRoutes } from './interests/interests';
import { readyRoutes } from './interests/ready-list';
import { daysRoutes } from './my-days/days';
import { packageRoutes, packageTimes } from './packages/packages';
import { partnerTripRoutes } from './shared-trips/partner-trips';
import { visitRecords, visitRoutes } from './trip/visit';
import { planRoutes } from './trip-plan/plans';

/**
 * Packages appear in all three lists: their routes, the timed answers of the practice town, and
 * the `package_requests` kept for guests. A feature with several such parts needs each one entered
 * separately.
 */
export const plan: Folder = {
  routes: [
    calendarPriceRoutes,
    calendarRoutes,
    calendarTeamRoutes,
    daysRoutes,
    groupTripRoutes,
    interestRoutes,
    packageRoutes,
    partnerTripRoutes,
    planRoutes,
    readyRoutes,
    visitRoutes,
  ],
  happenings: [groupTripTimes, packageTimes, restTimes],
  personal: [goes('package_requests'), visitRecords, placeRecords],
};
