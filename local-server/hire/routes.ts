/*
 * Joins the parts of hiring into one `Folder`: routes for what people ask, and `happenings` for
 * what comes with time.
 */
import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { callOutRoutes, callOutTimes } from './call-outs';
import { hireOfferRoutes } from './offer';
import { hireOfficeRoutes } from './office';
import { hireRequestRoutes, hireTimes } from './requests';
import { earningsRoutes } from './work/earnings';
import { ownWork, workTimes } from './work/files';
import { profileRoutes } from './work/profile';
import { shiftRoutes, shiftTimes } from './work/shifts';
import { workRoutes } from './work-pages';

/**
 * A new part is entered here, its timed steps apart from its routes. `workTimes` is itself a list
 * and so is spread.
 */
export const hire: Folder = {
  routes: [
    callOutRoutes,
    hireOfferRoutes,
    hireOfficeRoutes,
    hireRequestRoutes,
    workRoutes,
    earningsRoutes,
    profileRoutes,
    shiftRoutes,
  ],
  happenings: [callOutTimes, hireTimes, shiftTimes, ...workTimes],
  personal: [goes('callouts'), goes('hires'), ownWork],
};
