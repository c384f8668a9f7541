import './me.css';
import './sign-in.css';

/** The Me tab with the views that belong to it. */
export { v322MoreOpen, v331MeFind, v331MgSave } from './everything-else';
export { xSetMode, xShopSwitch } from './mode';
export { allQuickLinks, renderMimi } from './page';
export { pkAdd, pkDel } from './passkeys';
export { chooseSaver, v42Cur, v42Settings } from './settings';
export { openBookings, renderTrips, tripsTab } from './trips';
