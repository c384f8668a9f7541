/*
 * Gathers the wizard's route tables, its pages and its recurring work into one Folder, so that the
 * rest of the server can take them as a whole.
 */
import type { Folder } from '../asking/folder';
import { bulkRoutes } from './bulk/bulk';
import { feedPages, feedRoutes } from './feed/feed';
import { finishRoutes } from './finish';
import { wizardRoutes } from './listings';
import { optionRoutes } from './options/options';
import { calendarPages, calendarTimes, outsideCalendarRoutes } from './outside-calendar';
import { captionRoutes } from './photo-captions';
import { photoRoutes } from './photos/fill';
import { publishingRoutes } from './publishing';
import { sameNameRoutes } from './same-name';
import { sizeGuideRoutes } from './size-guides/size-guides';
import { lowStock, stockRoutes } from './stock/stock';
import { unitRoutes } from './units/units';
import { writerRoutes } from './writer';

/**
 * Routes answer an ask, while happenings work on the town itself: lowStock, for one, goes through
 * its listings and tells owners what runs low.
 */
export const wizard: Folder = {
  routes: [
    bulkRoutes,
    captionRoutes,
    feedRoutes,
    finishRoutes,
    optionRoutes,
    outsideCalendarRoutes,
    photoRoutes,
    publishingRoutes,
    sameNameRoutes,
    sizeGuideRoutes,
    stockRoutes,
    unitRoutes,
    wizardRoutes,
    writerRoutes,
  ],
  pages: [calendarPages, feedPages],
  happenings: [calendarTimes, lowStock],
};
