import { fileURLToPath } from 'node:url';
import { type Context, Hono } from 'hono';
import { cors } from 'hono/cors';
import { passkeyRoutes } from './accounts/passkeys';
import { weeklyRoutes } from './accounts/weekly';
import { type Routes, refuse } from './asking/ask';
import { failure, reply, send } from './asking/reply';
import { basketRoutes } from './basket/basket';
import { boatRoutes } from './boats';
import { airportRoutes } from './boats/airport';
import { captainRoutes } from './boats/captains';
import { nowRoutes } from './boats/now';
import { boatPageRoutes } from './boats/pages';
import { passRoutes } from './boats/pass-routes';
import { profileRoutes } from './boats/profiles';
import { rideRoutes } from './boats/rides-routes';
import { runRoutes } from './boats/runs-routes';
import { captainSailRoutes } from './boats/sails-captains';
import { sailRoutes } from './boats/sails-routes';
import { seaTimeRoutes } from './boats/sea-times';
import { bookingRoutes } from './business/bookings';
import { closingRoutes } from './business/close-business';
import { ledgerRoutes } from './business/ledger';
import { openingRoutes } from './business/open-business';
import { ownListRoutes } from './business/own-lists';
import { businessRoutes } from './business/profile';
import { writerRoutes } from './business/profile-writer';
import { videoRoutes } from './business/videos';
import { calendarRoutes } from './calendar';
import { calendarTeamRoutes } from './calendar-entries';
import { calendarPriceRoutes } from './calendar-prices';
import { communityRoutes } from './community';
import { conditionsRoutes } from './conditions';
import { cleanUpRoutes } from './culture/clean-ups';
import { findRoutes } from './culture/finds';
import { sharedByBusinesses } from './culture/from-businesses';
import { daysRoutes } from './days';
import { deliveryRoutes } from './deliveries';
import { catchRoutes } from './deliveries/catches';
import { errandRoutes } from './deliveries/errands';
import { packingRoutes } from './deliveries/packing';
import { runnerRoutes } from './deliveries/runners';
import { discoverRoutes } from './discover';
import { goesWithRoutes } from './extras/extras';
import { packageAskRoutes } from './extras/package-asks';
import { foodRoutes } from './food/following';
import { kitchenRoutes } from './food/kitchen-work';
import { talkRoutes } from './food/talk';
import { foodTeamRoutes } from './food/team-work';
import { listRoutes } from './gifts/lists';
import { voucherRoutes } from './gifts/vouchers';
import { groupTripRoutes } from './group-trips/group-trips';
import { partnerTripRoutes } from './group-trips/partner-trips';
import { groupRoutes } from './groups';
import { seaRoutes } from './guides/sea';
import { storyRoutes } from './guides/stories';
import { guideRoutes } from './guides/town-guides';
import { dayTripRoutes } from './heritage/day-trips';
import { siteRoutes } from './heritage/sites';
import { callOutRoutes } from './hire/call-outs';
import { hireOfferRoutes } from './hire/offer';
import { hireOfficeRoutes } from './hire/office';
import { hireRequestRoutes } from './hire/requests';
import { workRoutes } from './hire/work-pages';
import { historyRoutes } from './history/history';
import { huntRoutes } from './hunts/hunts';
import { artRoutes } from './item-art';
import { extraRoutes } from './item-extras';
import { itemRoutes } from './items';
import { keepRoutes } from './keep/keep';
import { landRoutes } from './land/land';
import { langRoutes } from './lang';
import { learnRoutes } from './learn';
import { actorRoutes } from './living/actors';
import { friendRoutes } from './living/friends';
import { presenceRoutes } from './living/presence';
import { marketRoutes } from './market';
import { meRoutes } from './me';
import { noteRoutes } from './notes';
import { bundleRoutes } from './offers/bundles';
import { offerRoutes } from './offers/offers';
import { cardPages } from './orders/card-page';
import { packageRoutes } from './packages/packages';
import { pages } from './pages';
import { placesRoutes } from './places';
import { planRoutes } from './plans/plans';
import { publicPages } from './public-pages';
import { reelRoutes } from './reel-week';
import { markRoutes } from './reviews/marks';
import { reviewRoutes } from './reviews/reviews';
import { SAMPLE_CAPTAIN, SAMPLE_FILES } from './sample/files';
import { savedRoutes } from './saved';
import { serverRoutes } from './server';
import { sharedRoutes } from './shared';
import { shippingRoutes } from './shipping/shipping';
import { splitRoutes } from './split/routes';
import { staffRoutes } from './staff';
import { alertRoutes } from './staff/alerts';
import { approvalRoutes } from './staff/approvals';
import { weekRoutes } from './staff/week';
import { startRoutes } from './start';
import { testing } from './testing';
import { tileRoutes } from './tiles';
import { tipRoutes } from './tips/tips';
import { forecast } from './town/forecast';
import { settingsRoutes } from './town/settings';
import { tripPages, tripRoutes } from './town/shared-trips';
import { mediaIn } from './town/store';
import { type OpenTown, openTowns, type TownOptions } from './town/towns';
import { interestRoutes } from './trip/interests';
import { readyRoutes } from './trip/ready-list';
import { visitRoutes } from './trip/visit';
import { sendMedia, sizeLimit, uploadRoutes } from './uploads';
import { walkRoutes } from './walks/walks';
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
