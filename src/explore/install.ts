/*
 * Ties Explore into the shell in two steps. installExplore hangs its work on named hooks of the
 * sheet, the feed, the search screen and the category pages, and startExplore, meant for after the
 * first screen, begins the sections and loads the extras. Much of the code is imported only when a
 * hook fires or a delay has passed, which keeps it out of the first load. The hooks share state
 * such as XS, V45 and V341 and read it when they run, not when they are installed.
 */
import { Play } from 'lucide';
import { mapStands } from '../map/engine';
import { mcRest } from '../map/frames';
import { v31K } from '../places/card/social';
import { V39 } from '../places/categories/category-tabs';
import { QZF, qzfOn, qzfPin } from '../places/feed/filter';
import { addLinks } from '../places/sharing/link-table';
import { catalogue } from '../server/copies/catalogue';
import { SV } from '../server/state';
import { countInHistory } from '../shell/back/history';
import { trail } from '../shell/back/tab-trail';
import { shownCategory } from '../shell/desk/desk';
import { guiding, putAfter } from '../shell/explore/explore-sheet';
import { XS } from '../shell/explore/explore-state';
import { after, around, before, late } from '../shell/hooks';
import { KI } from '../shell/icons/icons';
import { html } from '../shell/markup';
import { k22Calm, xIsWide } from '../shell/motion';
import { addOperations, call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { S } from '../shell/state';
import { refreshes } from '../shell/touch/refreshes';
import { drawAgain } from '../shell/views/draw-again';
import { drawLate, lateScreen } from '../shell/views/late-screen';
import { pageDepth, toLastCategory, unchoose } from './category/back';
import { resetPages, V341 } from './category/state';
import { v331Bar, withFilter } from './filter/filter-button';
import { beginSections, keepSections, peekAtBar, refresh, watchSections, withHomeFeed } from './home/home';
import { fetchPictures } from './home/pictures';
import { leadingSection } from './interest/state';
import { K29 } from './list/state';
import * as operations from './operations';
import { adClick } from './picks/state';
import { V45 } from './state';

export function installExplore(): void {
  addOperations(operations);
  addLinks(() => import('./links'));
  KI.play = [Play];
  after('xsBlocks', 'home feed', withHomeFeed);
  after('xsRender', 'home feed', keepSections);
  installLists();
  after('xsPos', 'peek at the chips', peekAtBar);
  // Pictures wait until the sheet is half or fully open, and sections are watched only at full
  // height, one frame later. The map is told on every snap, since it must also wake when the sheet
  // goes down.
  after('xsSnap', 'section in view', () => {
    if (XS.state === 'full') requestAnimationFrame(watchSections);
    if (opened()) {
      beginSections();
      void fetchPictures();
    }
    restMap();
  });
  after('dropFeed', 'explore sheet', refresh);
  // This runs before xExplore, so that the sheet is drawn with the tab and scroll position already
  // set back.
  before('xExplore', 'boats tab', startAnew);
  after('xExplore', 'map flown home', () => {
    if (!guiding()) run(call('goHome', 400));
  });
  // Without that element on the page there is nothing to redraw, and the module is not loaded for
  // it.
  after('areaChanged', 'for you', () => {
    if ($('v45-now')) void import('./for-you/home-section').then(({ drawForYou }) => drawForYou());
  });
  after('sectionsDrawn', 'like counts', countLikes);
  after(
    'sectionsDrawn',
    'around me',
    () => void import('./for-you/around-me').then(({ k37Ensure }) => k37Ensure()),
  );
  // On a narrow screen with the sheet down nothing is fetched here; the xsSnap hook does it once
  // the sheet is opened.
  after('sectionsDrawn', 'pictures', () => {
    if (opened() || xIsWide()) void fetchPictures();
  });
  after(
    'v40Acts',
    'rating',
    late(() => import('./card/rating'), 'withRating'),
  );
  after(
    'startScreen',
    'wishes',
    late(() => import('./search-screen/start-view'), 'withWishes'),
  );
  after(
    'searchScreen',
    'guest marks',
    late(() => import('./search-screen/guest-marks'), 'withMarks'),
  );
  after(
    'searchScreen',
    'prices of that day',
    late(() => import('./search-screen/day-costs'), 'withCosts'),
  );
  after(
    'searchScreen',
    'way by boat',
    late(() => import('./by-boat'), 'withBoat'),
  );
  after(
    'searchScreen',
    'help',
    late(() => import('./help'), 'withHelp'),
  );
  // The reading waits for the map, and SV.on is looked at only then.
  after('svInit', 'sections', () => void mapStands.then(readForSections));
  after(
    'xPlaceHTML',
    'top pick',
    late(() => import('./picks/staff-pick'), 'withStaffPick'),
  );
  // Every answer of the api passes here. Only a posted order that follows a click on an advert
  // loads the module.
  after('api', 'advert booked', (answer, method, path, body) => {
    if (method === 'POST' && path === 'orders' && adClick.get())
      void import('./picks/booked').then(({ advertBooked }) => advertBooked(answer, body));
  });
  after(
    'v39Card',
    'group mark',
    late(() => import('./groups/group-marks'), 'groupMark'),
  );
  after(
    'xPlaceHTML',
    'group and trust',
    late(() => import('./groups/group-marks'), 'groupAndTrust'),
  );
  after(
    'v349Body',
    'interest',
    late(() => import('./interest/today'), 'withInterest'),
  );
  after('discoverBlocks', 'filter button', withFilter);
  after('langApply', 'filter bar', () => {
    if (qzfOn()) v331Bar();
  });
  // Given as a function, so that each asking gets the category of that moment.
  shownCategory.give(() => V341.k);
  trail.MAIN.push('k11h');
  trail.OPEN.k11h = call('v341Again');
  countInHistory(pageDepth);
  around('qzBack', 'category choice', unchoose);
  around('qzBack', 'category history', toLastCategory);
  after('dropFeed', 'category page', refreshPage);
  after(
    'v30CalLoad',
    'category page',
    late(() => import('./category/from-server/coming-up'), 'monthCame'),
  );
  after('v31HeadIcons', 'category page', refreshTop);
  before(
    'v30Add',
    'learned',
    late(() => import('./for-you/learn'), 'cartLearned'),
  );
  // The filter can only hide more: what the earlier rule refuses stays refused, and qzfPin is not
  // even asked.
  around('tierVisible', 'global filter', (next, item) => next(item) && qzfPin(item));
}

/** The list of a category in the sheet, and the tab with all listings. */
function installLists(): void {
  // It must run before xCat, while XS.cat still holds the old category. Choosing the same category
  // again keeps its search text and limits.
  before('xCat', 'list filters', cat => {
    if (cat !== XS.cat) Object.assign(K29, { q: '', am: [], max: 0 });
  });
  after('xsBlocks', 'list', blocks =>
    XS.mode === 'list'
      ? putAfter(blocks, 'head', { name: 'list', markup: html`<div class="xs-list" id="xList"></div>` })
      : undefined,
  );
  // The xsBlocks hook puts in an empty xList, and this fills it after each render and whenever the
  // feed is dropped.
  const drawList = (): void => {
    if (XS.mode === 'list') drawLate('xList', call('drawList'));
  };
  after('xsRender', 'list', drawList);
  after('dropFeed', 'category list', drawList);
  lateScreen('gundua', call('renderGundua'));
  trail.MAIN.push('gundua');
  after('dropFeed', 'listings', () => drawAgain('gundua', call('renderGundua')));
}

/** What the sections show beside the catalogue. */
function readForSections(): void {
  // Best months and picks change what the sections show, so each refreshes them on arrival,
  // without waiting for the other.
  if (!SV.on) return;
  void import('./card/best-months').then(({ k27ExtraLoad }) => k27ExtraLoad()).then(refresh);
  void import('./picks/load').then(({ readPicks }) => readPicks()).then(refresh);
  void import('./popular').then(({ readPopular }) => readPopular());
}

/** Several things change the feed at once, ms. */
const SOON = 60;
let refreshing: ReturnType<typeof setTimeout> | undefined;

/**
 * Each call starts the wait anew: calls at 0, 20 and 50 ms give one refresh, at 110 ms. On another
 * tab a waiting refresh is dropped and none is set.
 */
function refreshPage(): void {
  clearTimeout(refreshing);
  if (S.tab === 'k11h') refreshing = setTimeout(() => void run(call('v341Refresh')), SOON);
}

/** Who is signed in, and what lies in the cart. */
function refreshTop(): void {
  drawAgain('k11h', call('drawTop'));
}

/** Somebody has drawn the sheet up, to look through it. */
const opened = (): boolean => !xIsWide() && (XS.state === 'full' || XS.state === 'half');

/** The Explore button always begins at the first section, with the tab that leads today. */
function startAnew(): void {
  V39.tab = leadingSection();
  resetPages();
  $('xsBody')?.scrollTo({ top: 0 });
}

/** The sheet has come to rest after so long, ms. */
const SETTLED = 360;
let settling: ReturnType<typeof setTimeout> | undefined;

/** The map rests while the sheet lies over it. */
function restMap(): void {
  // Taken once per snap and kept for the timer. On a wide screen the map never counts as covered.
  const covered = XS.state === 'full' && !xIsWide();
  const rest = (): void => {
    mcRest(covered);
    $('v-ramani')?.classList.toggle('covered', covered);
  };
  // Without this, a sheet drawn to full and lowered after 200 ms would still put the map to rest
  // at 360 ms, though it is in view again. Waking has no delay.
  clearTimeout(settling);
  if (covered) settling = setTimeout(rest, SETTLED);
  else rest();
}

/** The likes of what the sections show. */
function countLikes(): void {
  // A listing may stand in several rows, so the set asks for each key once. Entries of type place
  // are left out.
  const shown = Object.values(V45.rows).flat();
  const soc = call('v31Soc', [...new Set(shown.filter(({ t }) => t !== 'place').map(v31K))]);
  if (SV.on) run(soc);
}

/** After the first screen. */
export function startExplore(): void {
  // The rest is spread out to leave the start free: swipes after 1200 ms, tile words after 1800,
  // groups and departures after 2500, boats after 3600.
  beginSections();
  refreshes.set('ramani', () => catalogue().then(({ k37Refresh }) => k37Refresh()));
  setTimeout(
    () => void import('./home/tile-words').then(({ loadTileWords }) => loadTileWords()),
    WORDS_AFTER,
  );
  if (!k22Calm()) void import('./home/clips').then(({ startClips }) => startClips());
  void import('./card/photo-swipe').then(({ startPhotoSwipe }) => startPhotoSwipe());
  void import('../shell/parts/back-to-top').then(({ startTop }) => startTop());
  void import('./map-mode').then(({ startMapMode }) => startMapMode());
  void import('../shell/parts/main-action').then(({ startMainAction }) => startMainAction());
  void import('./home/info-line').then(({ startInfoLine }) => startInfoLine());
  // The end of a filter needs watching only if one is already set at the start.
  if (QZF.now) void import('./filter/filter').then(({ watchEnd }) => watchEnd());
  if (qzfOn()) v331Bar();
  setTimeout(() => void import('./swipes').then(({ startSwipes }) => startSwipes()), SWIPES_AFTER);
  void import('./for-you/learn').then(({ startLearning }) => startLearning());
  void import('./for-you/left-open').then(({ startLeftOpen }) => startLeftOpen());
  setTimeout(readGroups, GROUPS_AFTER);
  setTimeout(readDepartures, GROUPS_AFTER);
  // The comparison of boats opens at once when they are known.
  setTimeout(
    () => void import('../places/catalogue/boat-facts').then(({ v331Boats }) => v331Boats()),
    BOATS_AFTER,
  );
}

/**
 * These constants stand below startExplore, which works only because it is called after the whole
 * module has run; a call while the module loads would throw.
 */
const WORDS_AFTER = 1800;
/** They bring the category pages along. */
const SWIPES_AFTER = 1200;
const BOATS_AFTER = 3600;
const GROUPS_AFTER = 2500;

/**
 * A failed import or reading is passed over in silence, and the rest of the start goes on without
 * the groups.
 */
const readGroups = (): void =>
  void import('./groups/groups').then(({ v343Groups }) => v343Groups()).catch(() => {});

const readDepartures = (): void =>
  void import('./category/from-server/open-to-join').then(({ v341Open }) => v341Open());
