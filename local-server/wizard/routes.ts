import type { Folder } from '../asking/folder';
import { finishRoutes } from './finish';
import { wizardRoutes } from './listings';
import { optionRoutes } from './options/options';
import { calendarPages, calendarTimes, outsideCalendarRoutes } from './outside-calendar';
import { captionRoutes } from './photo-captions';
import { publishingRoutes } from './publishing';
import { sameNameRoutes } from './same-name';
import { lowStock, stockRoutes } from './stock/stock';
import { writerRoutes } from './writer';

export const wizard: Folder = {
  routes: [
    captionRoutes,
    finishRoutes,
    optionRoutes,
    outsideCalendarRoutes,
    publishingRoutes,
    sameNameRoutes,
    stockRoutes,
    wizardRoutes,
    writerRoutes,
  ],
  pages: [calendarPages],
  happenings: [calendarTimes, lowStock],
};
