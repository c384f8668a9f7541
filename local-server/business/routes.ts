import type { Folder } from '../asking/folder';
import { bizEditRoutes } from './agents/editor';
import { codeTimes, vendorRoutes } from './agents/vendors';
import { boardRoutes, boardTimes } from './board/board';
import { bookingRoutes } from './bookings';
import { closingRoutes } from './close-business';
import { dayBookRoutes, dayBookTimes } from './day-book/day-book';
import { ledgerRoutes } from './ledger';
import { openingRoutes } from './open-business';
import { ownListRoutes } from './own-lists';
import { bizPageRoutes } from './page/page';
import { businessRoutes } from './profile';
import { writerRoutes } from './profile-writer';
import { videoRoutes } from './videos';

export const business: Folder = {
  happenings: [boardTimes, codeTimes, dayBookTimes],
  routes: [
    bizEditRoutes,
    bizPageRoutes,
    boardRoutes,
    bookingRoutes,
    businessRoutes,
    closingRoutes,
    dayBookRoutes,
    ledgerRoutes,
    openingRoutes,
    ownListRoutes,
    vendorRoutes,
    videoRoutes,
    writerRoutes,
  ],
};
