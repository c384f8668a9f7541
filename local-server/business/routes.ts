import type { Folder } from '../asking/folder';
import { bizEditRoutes } from './agents/editor';
import { codeTimes, vendorRoutes } from './agents/vendors';
import { bookingRoutes } from './bookings';
import { closingRoutes } from './close-business';
import { ledgerRoutes } from './ledger';
import { openingRoutes } from './open-business';
import { ownListRoutes } from './own-lists';
import { bizPageRoutes } from './page/page';
import { businessRoutes } from './profile';
import { writerRoutes } from './profile-writer';
import { videoRoutes } from './videos';

export const business: Folder = {
  happenings: [codeTimes],
  routes: [
    bizEditRoutes,
    bizPageRoutes,
    bookingRoutes,
    businessRoutes,
    closingRoutes,
    ledgerRoutes,
    openingRoutes,
    ownListRoutes,
    vendorRoutes,
    videoRoutes,
    writerRoutes,
  ],
};
