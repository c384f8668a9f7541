import type { Folder } from '../asking/folder';
import { alertRoutes } from './alerts';
import { approvalRoutes } from './approvals';
import { mediaRoutes } from './media';
import { staffRoutes } from './staff';
import { weekRoutes } from './week';

export const staff: Folder = {
  routes: [alertRoutes, approvalRoutes, mediaRoutes, staffRoutes, weekRoutes],
};
