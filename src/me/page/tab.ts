import '../me.css';
import '../sign-in/sign-in.css';

export { chooseSaver, v42Cur, v42Settings } from '../settings/settings';
export { v42Alert } from '../settings/sms-alerts';
export { pkAdd, pkDel } from '../sign-in/passkeys';
export { openBookings, renderTrips, tripsTab } from '../trips/bookings-view';
/** The Me tab with the views that belong to it. */
export { v322MoreOpen, v331MeFind, v331MgSave } from './everything-else';
export { xSetMode, xShopSwitch } from './mode';
export { allQuickLinks, renderMimi } from './page';
