import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { communityRoutes } from './community';
import { postTimes, reactions } from './posts';

export const community: Folder = {
  routes: [communityRoutes],
  happenings: [postTimes],
  personal: [goes('posts'), goes('replies'), reactions],
};
