import type { Folder } from '../asking/folder';
import { alertRoutes } from './alerts';
import { approvalRoutes } from './approvals';
import { contentRoutes, trashTimes } from './content/content';
import { mediaRoutes } from './media';
import { problemRoutes } from './problems';
import { staffRoutes } from './staff';
import { shapeRoutes } from './survey/shapes';
import { weekRoutes } from './week';

export const staff: Folder = {
  happenings: [trashTimes],
  routes: [
    alertRoutes,
    approvalRoutes,
    contentRoutes,
    mediaRoutes,
    problemRoutes,
    shapeRoutes,
    staffRoutes,
    weekRoutes,
  ],
};
