/*
 * Gathers the community's routes, timed happenings and personal records into one `Folder`, so that
 * whoever takes in `community` gets them together.
 */
import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { askLocalRoutes } from './chat/ask-local';
import { chatRoutes, chatTimes } from './chat/chats';
import { circleRoutes } from './circles/circles';
import { communityRoutes } from './community';
import { eventRoutes } from './events/events';
import { postTimes, reactions } from './posts';
import { requestRecords, requestRoutes, requestTimes } from './requests/requests';
import { moderationRoutes } from './team/moderation';

/**
 * `requestTimes` is a list and has to be spread; `chatTimes` and `postTimes` go in as one entry
 * each.
 */
export const community: Folder = {
  routes: [
    askLocalRoutes,
    chatRoutes,
    circleRoutes,
    communityRoutes,
    eventRoutes,
    moderationRoutes,
    requestRoutes,
  ],
  happenings: [chatTimes, postTimes, ...requestTimes],
  personal: [goes('chats'), goes('posts'), goes('replies'), reactions, requestRecords],
};
