import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { callOutRoutes, callOutTimes } from './call-outs';
import { hireOfferRoutes } from './offer';
import { hireOfficeRoutes } from './office';
import { hireRequestRoutes, hireTimes } from './requests';
import { workRoutes } from './work-pages';

export const hire: Folder = {
  routes: [callOutRoutes, hireOfferRoutes, hireOfficeRoutes, hireRequestRoutes, workRoutes],
  happenings: [callOutTimes, hireTimes],
  personal: [goes('callouts'), goes('hires')],
};
