import { fileURLToPath } from 'node:url';
import { type Context, Hono } from 'hono';
import { cors } from 'hono/cors';
import { passkeyRoutes } from './accounts/passkeys';
import { type Routes, refuse } from './asking/ask';
import { failure, reply, send } from './asking/reply';
import { airportRoutes } from './boats/airport/airport';
import { captainRoutes } from './boats/captains/captains';
import { profileRoutes } from './boats/captains/profiles';
import { nowRoutes } from './boats/now/now';
import { boatPageRoutes } from './boats/pages/pages';
import { captainSailRoutes } from './boats/sails/sails-captains';
import { sailRoutes } from './boats/sails/sails-routes';
import { boatRoutes } from './boats/taxi/boats';
import { passRoutes } from './boats/taxi/pass-routes';
import { rideRoutes } from './boats/taxi/rides-routes';
import { runRoutes } from './boats/taxi/runs-routes';
import { bookingRoutes } from './business/bookings';
import { closingRoutes } from './business/close-business';
import { ledgerRoutes } from './business/ledger';
import { openingRoutes } from './business/open-business';
import { ownListRoutes } from './business/own-lists';
import { businessRoutes } from './business/profile';
import { writerRoutes } from './business/profile-writer';
import { videoRoutes } from './business/videos';
import { communityRoutes } from './community/community';
import { cleanUpRoutes } from './conditions/culture/clean-ups';
import { findRoutes } from './conditions/culture/finds';
import { sharedByBusinesses } from './conditions/culture/from-businesses';
import { seaRoutes } from './conditions/guides/sea';
import { storyRoutes } from './conditions/guides/stories';
import { guideRoutes } from './conditions/guides/town-guides';
import { dayTripRoutes } from './conditions/heritage/day-trips';
import { siteRoutes } from './conditions/heritage/sites';
import { historyRoutes } from './conditions/history/history';
import { huntRoutes } from './conditions/hunts/hunts';
import { conditionsRoutes } from './conditions/sheets/conditions';
import { keepRoutes } from './conditions/today/keep';
import { walkRoutes } from './conditions/walks/walks';
import { discoverRoutes } from './discover/discover';
import { reelRoutes } from './discover/reels/reel-week';
import { savedRoutes } from './discover/saved/saved';
import { sharedRoutes } from './explore/category/shared';
import { learnRoutes } from './explore/for-you/learn';
import { groupRoutes } from './explore/groups/groups';
import { tileRoutes } from './explore/home/tiles';
import { callOutRoutes } from './hire/call-outs';
import { hireOfferRoutes } from './hire/offer';
import { hireOfficeRoutes } from './hire/office';
import { hireRequestRoutes } from './hire/requests';
import { workRoutes } from './hire/work-pages';
import { langRoutes } from './lang/lang';
import { basketRoutes } from './market/basket/basket';
import { deliveryRoutes } from './market/delivery/deliveries';
import { packingRoutes } from './market/delivery/packing';
import { errandRoutes } from './market/errands/errands';
import { runnerRoutes } from './market/errands/runners';
import { goesWithRoutes } from './market/extras/extras';
import { packageAskRoutes } from './market/extras/package-asks';
import { catchRoutes } from './market/fish/catches';
import { foodRoutes } from './market/food/following';
import { kitchenRoutes } from './market/food/kitchen-work';
import { talkRoutes } from './market/food/talk';
import { foodTeamRoutes } from './market/food/team-work';
import { listRoutes } from './market/gifts/lists';
import { voucherRoutes } from './market/gifts/vouchers';
import { offerRoutes } from './market/offers/offers';
import { marketRoutes } from './market/orders/order-routes';
import { bundleRoutes } from './market/packages/bundles';
import { cardPages } from './market/paying/card-page';
import { reviewRoutes } from './market/reviews/reviews';
import { seaTimeRoutes } from './market/seats/sea-times';
import { shippingRoutes } from './market/shipping/shipping';
import { splitRoutes } from './market/split/routes';
import { tipRoutes } from './market/tips/tips';
import { tripPages, tripRoutes } from './market/trips/shared-trips';
import { meRoutes } from './me/me';
import { noteRoutes } from './me/notes/notes';
import { pages } from './me/pages';
import { weeklyRoutes } from './me/settings/weekly';
import { extraRoutes } from './places/item-extras';
import { itemRoutes } from './places/items';
import { artRoutes } from './places/listing-art/item-art';
import { markRoutes } from './places/marks/marks';
import { placesRoutes } from './places/places';
import { publicPages } from './places/sharing/public-pages';
import { calendarRoutes } from './plan/calendar/calendar';
import { calendarTeamRoutes } from './plan/calendar/calendar-entries';
import { calendarPriceRoutes } from './plan/calendar/calendar-prices';
import { groupTripRoutes } from './plan/group-trips/group-trips';
import { interestRoutes } from './plan/interests/interests';
import { readyRoutes } from './plan/interests/ready-list';
import { daysRoutes } from './plan/my-days/days';
import { packageRoutes } from './plan/packages/packages';
import { partnerTripRoutes } from './plan/shared-trips/partner-trips';
import { visitRoutes } from './plan/trip/visit';
import { planRoutes } from './plan/trip-plan/plans';
import { SAMPLE_CAPTAIN, SAMPLE_FILES } from './sample/files';
import { serverRoutes } from './server/server';
import { settingsRoutes } from './server/settings';
import { sendMedia, sizeLimit, uploadRoutes } from './server/uploads';
import { alertRoutes } from './staff/alerts';
import { approvalRoutes } from './staff/approvals';
import { staffRoutes } from './staff/staff';
import { weekRoutes } from './staff/week';
import { startRoutes } from './start';
import { mediaIn } from './store/store';
import { type OpenTown, openTowns, type TownOptions } from './store/towns';
import { testing } from './testing/testing';
import { forecast } from './town/conditions/forecast';
import { actorRoutes } from './town/living/actors';
import { friendRoutes } from './town/living/friends';
import { presenceRoutes } from './town/living/presence';
import { landRoutes } from './town/parcels/land';
import { finishRoutes } from './wizard/finish';
import { wizardRoutes } from './wizard/listings';
import { calendarPages, outsideCalendarRoutes } from './wizard/outside-calendar';
import { captionRoutes } from './wizard/photo-captions';
import { publishingRoutes } from './wizard/publishing';
import { sameNameRoutes } from './wizard/same-name';
import { writerRoutes as listingWriterRoutes } from './wizard/writer';

export interface ServerOptions extends TownOptions {
  /** Named towns can be told to fail, to restart and to say what they received. */
  testing?: boolean;
}

/** The routes of each folder of the app. */
const FOLDERS: Routes[] = [
  serverRoutes,
  meRoutes,
  noteRoutes,
  passkeyRoutes,
  uploadRoutes,
  placesRoutes,
  itemRoutes,
  extraRoutes,
  artRoutes,
  goesWithRoutes,
  packageAskRoutes,
  marketRoutes,
  offerRoutes,
  bundleRoutes,
  voucherRoutes,
  listRoutes,
  deliveryRoutes,
  packingRoutes,
  errandRoutes,
  runnerRoutes,
  catchRoutes,
  savedRoutes,
  tripRoutes,
  boatRoutes,
  rideRoutes,
  runRoutes,
  passRoutes,
  captainRoutes,
  sailRoutes,
  seaTimeRoutes,
  captainSailRoutes,
  profileRoutes,
  calendarPriceRoutes,
  calendarTeamRoutes,
  conditionsRoutes,
  settingsRoutes,
  communityRoutes,
  langRoutes,
  weeklyRoutes,
  discoverRoutes,
  staffRoutes,
  approvalRoutes,
  alertRoutes,
  weekRoutes,
  tileRoutes,
  learnRoutes,
  groupRoutes,
  sharedRoutes,
  planRoutes,
  calendarRoutes,
  siteRoutes,
  dayTripRoutes,
  keepRoutes,
  guideRoutes,
  storyRoutes,
  seaRoutes,
  findRoutes,
  cleanUpRoutes,
  huntRoutes,
  walkRoutes,
  sharedByBusinesses,
  historyRoutes,
  boatPageRoutes,
  nowRoutes,
  airportRoutes,
  businessRoutes,
  openingRoutes,
  ledgerRoutes,
  closingRoutes,
  bookingRoutes,
  ownListRoutes,
  videoRoutes,
  writerRoutes,
  wizardRoutes,
  publishingRoutes,
  finishRoutes,
  listingWriterRoutes,
  sameNameRoutes,
  captionRoutes,
  outsideCalendarRoutes,
  reviewRoutes,
  reelRoutes,
  shippingRoutes,
  basketRoutes,
  talkRoutes,
  foodRoutes,
  kitchenRoutes,
  foodTeamRoutes,
  hireOfferRoutes,
  workRoutes,
  callOutRoutes,
  hireRequestRoutes,
  hireOfficeRoutes,
  reviewRoutes,
  splitRoutes,
  tipRoutes,
  packageRoutes,
  groupTripRoutes,
  partnerTripRoutes,
  markRoutes,
  visitRoutes,
  daysRoutes,
  interestRoutes,
  readyRoutes,
  landRoutes,
  actorRoutes,
  presenceRoutes,
  friendRoutes,
];

const HEADERS = [
  'Content-Type',
  'Idempotency-Key',
  'X-Forwarded-Proto',
  'X-QZ-Token',
  'X-QZ-As',
  'X-QZ-Client',
];

/** The app's own drawings, which stand for the photos of the sample listings. */
const DRAWINGS = mediaIn(fileURLToPath(new URL('../public/img/p', import.meta.url)));

/**
 * The town's server: `/api/…` for the town kept in `dir`, `/t/<name>/api/…` for a town of that name,
 * made fresh when it is first asked for and gone with the server.
 */
export function localServer(options: ServerOptions = {}): Hono {
  const townOf = openTowns(options);
  const open = (c: Context): OpenTown => townOf(c.req.param('town'));

  const town = new Hono();
  town.use('/:road{api|uploads|img|v1}/*', cors({ origin: '*', allowHeaders: HEADERS, maxAge: 600 }));
  town.on(['POST', 'PUT', 'PATCH'], '/api/*', sizeLimit);
  if (options.testing) town.route('/', testing(open));
  for (const [name, answer] of [...FOLDERS, startRoutes(FOLDERS)].flatMap(routes => Object.entries(routes))) {
    const [method = '', path = ''] = name.split(' ');
    town.on(method, `/api/${path}`, c => reply(c, open(c), answer));
  }
  town.all('/api/*', () => refuse(404, 'The town’s server does not know this'));
  town.get('/v1/forecast', c => c.json(forecast(Number(c.req.query('forecast_days')) || 7)));
  town.route('/card', cardPages(open));
  town.route('/trip', tripPages(open));
  town.route('/ical', calendarPages(open));
  town.route('/', pages(open));
  town.get('/uploads/:file', c => sendMedia(c, open(c).store.media, ...SAMPLE_FILES));
  town.get('/assets/captains/sample-1.svg', c =>
    c.body(SAMPLE_CAPTAIN, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=86400' }),
  );
  town.get('/img/p/:file', c => sendMedia(c, DRAWINGS));
  town.get('/img/demo/:file', c => sendMedia(c, ...SAMPLE_FILES));
  town.route('/', publicPages(open));

  const app = new Hono();
  app.route('/t/:town', town);
  app.route('/', town);
  app.onError((error, c) => send(c, failure(error)));
  return app;
}
