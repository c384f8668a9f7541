/*
 * Gathers what the modules of the market export into one Folder: tables of routes, pages, what
 * happens as time passes, and what becomes of personal records. It decides nothing about a request
 * itself. The calls of goes and stays run once, when the module loads, and their results stand in
 * the list like the imported entries. An import alone adds nothing to the Folder: a new table has
 * to be put into the list of its kind as well.
 */
import type { Folder } from '../asking/folder';
import { fishing } from '../sample/market/sample-catches';
import { goes, stays } from '../store/personal';
import { basketRoutes } from './basket/basket';
import { wishTimes } from './basket/not-sold-yet';
import { carryRoutes } from './delivery/carrying';
import { deliveryRoutes } from './delivery/deliveries';
import { packingRoutes } from './delivery/packing';
import { deliveryTimes } from './delivery/under-way';
import { marketDuties } from './duties';
import { errandRoutes, errandTimes } from './errands/errands';
import { runnerRoutes } from './errands/runner-routes';
import { goesWithRoutes } from './extras/extras';
import { packageAskRoutes, packageAskTimes } from './extras/package-asks';
import { catchRoutes, fishTimes } from './fish/catches';
import { foodRoutes } from './food/following';
import { kitchenRoutes } from './food/kitchen-work';
import { kitchenTimes } from './food/stages';
import { talkRoutes } from './food/talk';
import { foodTeamRoutes } from './food/team-work';
import { listRoutes } from './gifts/lists';
import { voucherRoutes } from './gifts/vouchers';
import { offerRoutes } from './offers/offers';
import { linkedOrderRoutes } from './orders/by-link';
import { pointTimes } from './orders/earned-points';
import { guestTimes } from './orders/guest-leaves';
import { lackingTimes } from './orders/lacking';
import { changeTimes } from './orders/leaning/leans';
import { unsureTimes } from './orders/leaning/unsure';
import { whereRoutes } from './orders/leaning/where-routes';
import { whereTimes } from './orders/leaning/where-to';
import { notOfferedTimes } from './orders/not-offered';
import { orderRoutes } from './orders/order-routes';
import { orderTimes } from './orders/orders';
import { creditTimes } from './orders/time-up';
import { bundleRoutes } from './packages/bundles';
import { payRequestRoutes } from './pay-requests/pay-requests';
import { cardPages } from './paying/card-page';
import { paymentTimes } from './paying/order-payments';
import { numberTimes, paymentRecords } from './paying/payment-records';
import { promptTimes } from './paying/prompts';
import { reviewRoutes } from './reviews/reviews';
import { seaTimeRoutes } from './seats/sea-times';
import { restRoutes } from './shipping/rest-routes';
import { shippingRoutes } from './shipping/shipping';
import { shareRecords, splitRecords } from './split/kept-splits';
import { splitRoutes } from './split/split-routes';
import { splitTimes } from './split/splits';
import { tipRoutes } from './tips/tip-routes';
import { tripPages, tripRoutes } from './trips/shared-trips';
import { companyTimes } from './trips/too-few';

/**
 * Whoever walks these lists meets the entries in the order written here. In `personal`, goes takes
 * just the name of a table, while stays can take blank values for some fields too: an order is
 * given '' for phone and note, null for ship_to and undefined for comes, and points are given
 * none. These blanks are written by hand, so a new field of an order, an errand or a voucher is
 * not among them until somebody adds it. paymentRecords is a list itself and is spread, whereas
 * shareRecords and splitRecords are put in as single entries.
 */
export const market: Folder = {
  routes: [
    basketRoutes,
    bundleRoutes,
    catchRoutes,
    carryRoutes,
    deliveryRoutes,
    errandRoutes,
    foodRoutes,
    foodTeamRoutes,
    goesWithRoutes,
    kitchenRoutes,
    listRoutes,
    orderRoutes,
    linkedOrderRoutes,
    offerRoutes,
    packageAskRoutes,
    packingRoutes,
    payRequestRoutes,
    reviewRoutes,
    runnerRoutes,
    seaTimeRoutes,
    restRoutes,
    shippingRoutes,
    splitRoutes,
    talkRoutes,
    tipRoutes,
    tripRoutes,
    voucherRoutes,
    whereRoutes,
  ],
  pages: [cardPages, tripPages],
  happenings: [
    paymentTimes,
    numberTimes,
    orderTimes,
    pointTimes,
    guestTimes,
    companyTimes,
    notOfferedTimes,
    lackingTimes,
    creditTimes,
    kitchenTimes,
    promptTimes,
    fishTimes,
    fishing,
    errandTimes,
    deliveryTimes,
    changeTimes,
    unsureTimes,
    whereTimes,
    splitTimes,
    packageAskTimes,
    wishTimes,
  ],
  personal: [
    marketDuties,
    shareRecords,
    goes('lists'),
    goes('pay_requests'),
    goes('care_links'),
    goes('package_asks'),
    goes('trips'),
    stays('orders', { phone: '', note: '', ship_to: null, comes: undefined }),
    splitRecords,
    stays('points'),
    stays('errands', { name_on: '', drop: '' }),
    ...paymentRecords,
    stays('vouchers', { to_phone: '', message: '' }),
  ],
};
