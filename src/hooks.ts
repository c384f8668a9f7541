/*
 * Gathers the types of the hook points that the listed modules export into one type, Hooks, keyed
 * by export name. Each module is taken in as a type only, so listing it here neither loads it nor
 * makes a circular import when the app runs. Its namespace type goes through PointsIn, and the
 * results are joined by intersection together with MoreHooks. A new module needs two entries, an
 * import and a PointsIn line, for its points to be known. Names share one space: two modules
 * exporting the same name would have both types joined under one key.
 */
import type * as discoverCard from './discover/card';
import type * as discoverCounts from './discover/counts';
import type * as discoverDiscover from './discover/discover';
import type * as discoverGrid from './discover/grid';
import type * as discoverReels from './discover/reels';
import type * as discoverSavedView from './discover/saved-view';
import type * as discoverShare from './discover/share';
import type * as exploreCards from './explore/cards';
import type * as exploreHome from './explore/home';
import type * as exploreSections from './explore/section-list';
import type * as exploreTabs from './explore/tabs';
import type * as mapCommit from './map/commit';
import type * as engine from './map/engine';
import type * as gestures from './map/gestures';
import type * as gpsDot from './map/gps-dot';
import type * as heritagePins from './map/heritage-pins';
import type * as labelData from './map/label-data';
import type * as labels from './map/labels';
import type * as mapTaps from './map/map-taps';
import type * as overlay from './map/overlay';
import type * as overviewLabels from './map/overview-labels';
import type * as pinRules from './map/pin-rules';
import type * as placePins from './map/place-pins';
import type * as tileCache from './map/tile-cache';
import type * as marketBookOne from './market/book-one';
import type * as marketBooking from './market/booking';
import type * as marketCart from './market/cart';
import type * as marketCartView from './market/cart-view';
import type * as marketOrderList from './market/order-list';
import type * as marketOrderSheet from './market/order-sheet';
import type * as marketPayChoice from './market/pay-choice';
import type * as meBookings from './me/bookings';
import type * as meGroups from './me/groups';
import type * as mePage from './me/page';
import type * as meSettings from './me/settings';
import type * as meSignIn from './me/sign-in';
import type * as meSignedIn from './me/signed-in';
import type * as meTrips from './me/trips';
import type * as business from './places/business';
import type * as cardActions from './places/card-actions';
import type * as detail from './places/detail';
import type * as placesFeed from './places/feed';
import type * as feedState from './places/feed-state';
import type * as placesFilter from './places/filter';
import type * as merge from './places/merge';
import type * as placeData from './places/place-data';
import type * as placeSheet from './places/place-sheet';
import type * as popCard from './places/pop-card';
import type * as printedState from './places/printed-state';
import type * as publicPlaces from './places/public-places';
import type * as saved from './places/saved';
import type * as sections from './places/sections';
import type * as placesTags from './places/tags';
import type * as village from './places/village';
import type * as account from './server/account';
import type * as api from './server/api';
import type * as outside from './server/outside';
import type * as serverStart from './server/start';
import type * as upload from './server/upload';
import type * as back from './shell/back';
import type * as exploreFrame from './shell/explore-frame';
import type * as exploreSheet from './shell/explore-sheet';
import type { HookPoint } from './shell/hooks';
import type * as nav from './shell/nav';
import type * as rows from './shell/rows';
import type * as sheetStack from './shell/sheet-stack';
import type * as sheets from './shell/sheets';
import type * as text from './shell/text';
import type * as toast from './shell/toast';
import type * as viewHead from './shell/view-head';
import type * as viewStack from './shell/view-stack';
import type * as views from './shell/views';
import type * as buildingSheet from './town/building-sheet';
import type * as lookTable from './town/look-table';
import type * as tides from './town/tides';
import type * as walk from './town/walk';
import type * as walkBar from './town/walk-bar';
import type * as walkSearch from './town/walk-search';
import type * as walkWords from './town/walk-words';

/**
 * Keeps of a module's exports only those that are hook points: mapping a key to never removes it
 * from the result. A module that exports a hook point "a" and a number "b" becomes a type with "a"
 * alone. The arguments never and unknown make the test ask for a hook point of whatever input and
 * output, where narrower ones would silently drop points that do not fit. What is kept is M[K],
 * the export's own type, so steps on it are still checked against its real input and result.
 */
type PointsIn<M> = { [K in keyof M as M[K] extends HookPoint<never, unknown> ? K : never]: M[K] };

/** Every hook point by its name. A file that makes hook points is listed here, so that steps on them are typed. */
export type Hooks = PointsIn<typeof discoverCard> &
  PointsIn<typeof discoverCounts> &
  PointsIn<typeof discoverDiscover> &
  PointsIn<typeof discoverGrid> &
  PointsIn<typeof discoverReels> &
  PointsIn<typeof discoverSavedView> &
  PointsIn<typeof discoverShare> &
  PointsIn<typeof mapCommit> &
  PointsIn<typeof engine> &
  PointsIn<typeof gestures> &
  PointsIn<typeof labelData> &
  PointsIn<typeof labels> &
  PointsIn<typeof mapTaps> &
  PointsIn<typeof overlay> &
  PointsIn<typeof heritagePins> &
  PointsIn<typeof overviewLabels> &
  PointsIn<typeof pinRules> &
  PointsIn<typeof placePins> &
  PointsIn<typeof tileCache> &
  PointsIn<typeof back> &
  PointsIn<typeof exploreFrame> &
  PointsIn<typeof exploreSheet> &
  PointsIn<typeof nav> &
  PointsIn<typeof placeData> &
  PointsIn<typeof placeSheet> &
  PointsIn<typeof publicPlaces> &
  PointsIn<typeof sections> &
  PointsIn<typeof tides> &
  PointsIn<typeof business> &
  PointsIn<typeof detail> &
  PointsIn<typeof popCard> &
  PointsIn<typeof printedState> &
  PointsIn<typeof saved> &
  PointsIn<typeof village> &
  PointsIn<typeof account> &
  PointsIn<typeof api> &
  PointsIn<typeof rows> &
  PointsIn<typeof sheetStack> &
  PointsIn<typeof sheets> &
  PointsIn<typeof text> &
  PointsIn<typeof toast> &
  PointsIn<typeof viewHead> &
  PointsIn<typeof viewStack> &
  PointsIn<typeof views> &
  PointsIn<typeof merge> &
  PointsIn<typeof placesFeed> &
  PointsIn<typeof cardActions> &
  PointsIn<typeof feedState> &
  PointsIn<typeof placesFilter> &
  PointsIn<typeof exploreHome> &
  PointsIn<typeof exploreTabs> &
  PointsIn<typeof exploreCards> &
  PointsIn<typeof exploreSections> &
  PointsIn<typeof placesTags> &
  PointsIn<typeof outside> &
  PointsIn<typeof serverStart> &
  PointsIn<typeof upload> &
  PointsIn<typeof buildingSheet> &
  PointsIn<typeof lookTable> &
  PointsIn<typeof walk> &
  PointsIn<typeof walkBar> &
  PointsIn<typeof walkSearch> &
  PointsIn<typeof walkWords> &
  PointsIn<typeof gpsDot> &
  PointsIn<typeof labels> &
  PointsIn<typeof overlay> &
  PointsIn<typeof meBookings> &
  PointsIn<typeof meGroups> &
  PointsIn<typeof mePage> &
  PointsIn<typeof meSettings> &
  PointsIn<typeof meSignIn> &
  PointsIn<typeof meSignedIn> &
  PointsIn<typeof meTrips> &
  PointsIn<typeof marketBookOne> &
  PointsIn<typeof marketBooking> &
  PointsIn<typeof marketCart> &
  PointsIn<typeof marketCartView> &
  PointsIn<typeof marketOrderList> &
  PointsIn<typeof marketOrderSheet> &
  PointsIn<typeof marketPayChoice> &
  MoreHooks;

/** Tests add theirs here. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging.
export interface MoreHooks {}
