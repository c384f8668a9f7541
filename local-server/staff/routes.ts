/*
 * Gathers what the staff modules offer into one value of type `Folder`. Nothing is worked out
 * here: the route tables, timed happenings, pages and rules for personal data come from the
 * imported modules, and this object only sorts them under four keys. A module can appear under
 * more than one key, as the survey does with its routes, its page and its personal data.
 */
import type { Folder } from '../asking/folder';
import { travelling } from '../sample/staff/sample-planning';
import { goes, stays } from '../store/personal';
import { alertRoutes } from './alerts';
import { approvalRoutes } from './approvals';
import { contentRoutes, trashTimes } from './content/content';
import { ideaRoutes, ideaTimes } from './ideas';
import { mediaRoutes } from './media';
import { teamPlaceRoutes } from './places/places';
import { arrivalRoutes } from './planning/arrivals';
import { careRoutes } from './planning/care';
import { townEventRoutes } from './planning/events';
import { gapRoutes } from './planning/gaps';
import { flightRoutes } from './planning/late-flights';
import { skillRoutes } from './planning/skills';
import { turnRoutes } from './planning/turns';
import { problemRoutes } from './problems';
import { reachedTimes } from './reports/called-on';
import { caseRoutes } from './reports/cases';
import { fromPeopleRoutes } from './reports/from-people';
import { matchingRoutes } from './reports/matching';
import { moneyRoutes } from './reports/money';
import { payoutRoutes } from './reports/payouts';
import { waitingPromoRoutes } from './reports/promos';
import { reportRoutes } from './reports/report';
import { todayRoutes } from './reports/today';
import { staffRoutes } from './staff';
import { standstillRoutes } from './standstill';
import { shapeRoutes } from './survey/shapes';
import { surveyPages, surveyPersonal, surveyRoutes } from './survey/survey';
import { cleanUpRoutes } from './upkeep/clean-up';
import { insightRoutes } from './upkeep/insights';
import { levelsRoutes } from './upkeep/level-routes';
import { makeLiveRoutes } from './upkeep/make-live';
import { sampleRoutes } from './upkeep/samples';
import { siteCheckRoutes } from './upkeep/site-check';
import { visitRoutes } from './upkeep/visits';
import { weekRoutes } from './week';

/**
 * A new staff module needs its import and also an entry here; the import alone adds nothing to
 * `staff`. The route tables stay separate objects in a list, so two tables that use the same route
 * text do not overwrite each other at this point. `ideaTimes` is spread because it is a list
 * itself, while the other happenings are single entries.
 */
export const staff: Folder = {
  happenings: [...ideaTimes, reachedTimes, trashTimes, travelling],
  pages: [surveyPages],
  personal: [goes('idea_wishes'), stays('vendor_visits'), surveyPersonal],
  routes: [
    alertRoutes,
    approvalRoutes,
    cleanUpRoutes,
    insightRoutes,
    levelsRoutes,
    makeLiveRoutes,
    sampleRoutes,
    siteCheckRoutes,
    visitRoutes,
    arrivalRoutes,
    careRoutes,
    caseRoutes,
    contentRoutes,
    fromPeopleRoutes,
    matchingRoutes,
    flightRoutes,
    gapRoutes,
    ideaRoutes,
    mediaRoutes,
    moneyRoutes,
    payoutRoutes,
    problemRoutes,
    reportRoutes,
    shapeRoutes,
    skillRoutes,
    staffRoutes,
    standstillRoutes,
    surveyRoutes,
    teamPlaceRoutes,
    townEventRoutes,
    turnRoutes,
    todayRoutes,
    waitingPromoRoutes,
    weekRoutes,
  ],
};
