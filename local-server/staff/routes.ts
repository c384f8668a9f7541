import type { Folder } from '../asking/folder';
import { alertRoutes } from './alerts';
import { approvalRoutes } from './approvals';
import { contentRoutes, trashTimes } from './content/content';
import { mediaRoutes } from './media';
import { teamPlaceRoutes } from './places/places';
import { problemRoutes } from './problems';
import { staffRoutes } from './staff';
import { shapeRoutes } from './survey/shapes';
import { surveyPages, surveyPersonal, surveyRoutes, surveyTimes } from './survey/survey';
import { weekRoutes } from './week';

export const staff: Folder = {
  happenings: [surveyTimes, trashTimes],
  pages: [surveyPages],
  personal: [surveyPersonal],
  routes: [
    alertRoutes,
    approvalRoutes,
    contentRoutes,
    mediaRoutes,
    problemRoutes,
    shapeRoutes,
    staffRoutes,
    surveyRoutes,
    teamPlaceRoutes,
    weekRoutes,
  ],
};
