/*
 * Ties the places to the rest of the app in two stages. installPlaces registers operations, hooks
 * and listeners without waiting for anything; startPlacesLater starts the reads and then loads
 * drawings, photos and packaged places. Much of the code sits behind dynamic imports, so that it
 * need not be there at the start. The stages meet in the hooks: placesArrived and dropFeed, called
 * near the end of the second, redraw what is open through handlers that the first has set up, so
 * installPlaces has to run before.
 */
import './places.css';
import './pop/pop-card.css';
import { keptKeys } from '../server/account/kept';
import { SV } from '../server/state';
import { xsRender } from '../shell/explore/explore-sheet';
import { XS } from '../shell/explore/explore-state';
import { after, before, late, loadWhole } from '../shell/hooks';
import { k22Calm } from '../shell/motion';
import { addOperations, call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { whenIdle } from '../shell/storage/offline';
import { sleepsAt } from '../town/streets/distance';
import { installDoubleTap } from './card/double-tap';
import { startSaved } from './card/saved';
import { readOwnLikes } from './card/social';
import { loadCatalogue } from './catalogue/catalogue';
import { xPhotosInit } from './catalogue/photos';
import { startProviders } from './catalogue/providers';
import { PL, placesArrived, startPlaces } from './catalogue/public-places';
import { installServerOnly } from './catalogue/server-only';
import { dropFeed } from './feed/feed-state';
import { K28 } from './listing-art/listing-art';
import * as operations from './operations';
import { installOpenPin } from './page/open-pin';
import { installPlaceData } from './page/place-data';
import { readOwnAreas } from './pop/kept-areas';
import { cardSoon, K30 } from './pop/open-card';
import { popAgain, popAside, popKeys } from './pop/pop-card';
import { installPopReturn } from './pop/pop-return';
import { addLinks, linkUp } from './sharing/link-table';
import { readOwnCart } from './state';
import { backTo } from './the-stay';

/**
 * Several hooks share this import; the module is loaded once, however many of them ask for it.
 */
const steps = () => import('./feed/feed-steps');

/** The feed is put together when a list is first looked at. */
export function installFeed(): void {
  // Each step is named by the export that does it, as text, so renaming an export means changing
  // it here too. heritagePlaces shows the shape of a step: it takes the entries and returns the
  // list to go on with.
  after('v30Feed', 'own listings', late(steps, 'ownListings'));
  after('v30Feed', 'short lines', late(steps, 'shortLines'));
  after('v30Feed', 'sea trips', late(steps, 'seaTrips'));
  after(
    'v30Feed',
    'heritage places',
    late(() => import('./heritage/in-feed'), 'heritagePlaces'),
  );
  after('v30Feed', 'title merge', late(steps, 'titleMerge'));
  after(
    'v30Feed',
    'shop order',
    late(() => import('./feed/shop-order'), 'shopOrder'),
  );
}

const seen = () => import('./card/seen-row');
const extras = () => import('./page/place-extras');
const suggest = () => import('./adding/suggest-fix');

function installPlaceExtras(): void {
  after('discoverBlocks', 'left off', late(seen, 'leftOff'));
  // While nothing is kept under qz35-seen the test is 0 > 0, false: there is no row to show and no
  // need for its code.
  after(
    'mimiBlocks',
    'seen lately',
    late(seen, 'seenLately', () => keptKeys('qz35-seen').length > 0),
  );
  after('xPlaceHTML', 'team media', late(extras, 'teamMedia'));
  after('xPlaceHTML', 'checked businesses', late(extras, 'checkedBusiness'));
  after('xPlaceHTML', 'units and parent', late(extras, 'unitsAndParent'));
  after('xPlaceHTML', 'place profile', late(extras, 'placeProfile'));
  after('xPlaceHTML', 'sample listing', late(extras, 'sampleNotice'));
  after('xPlaceHTML', 'suggest a fix', late(suggest, 'fixButton'));
  after('openShelaPlace', 'suggest a fix', late(suggest, 'fixOnCard'));
}

export function installPlaces(): void {
  addOperations(operations);
  sleepsAt.give(backTo);
  loadCatalogue();
  installServerOnly();
  installPlaceData();
  installFeed();
  installPlaceExtras();
  after(
    'clearAccount',
    'samples',
    () => void import('./catalogue/merge').then(({ dropSamples }) => dropSamples()),
  );
  after('newDay', 'feed', () => dropFeed());
  // The cart, the likes and the areas are read for the new person before the feed is dropped,
  // because dropping it redraws the open card and place from them.
  after('otherPerson', 'own', () => {
    readOwnCart();
    readOwnLikes();
    readOwnAreas();
    startSaved();
    dropFeed();
  });
  // Whoever drops the feed, as hiding an entry does, also refreshes what is open. Drawing a card
  // or a place must therefore not drop the feed itself, or it would lead back here.
  after('dropFeed', 'open place', () => {
    popAgain();
    if (XS.mode === 'place') xsRender();
  });
  // The photos may come after the page that shows them.
  after('placesArrived', 'open area', () => {
    const page = $('areaSheet');
    // Opened anew only while a drawing still stands among its pictures; an area without one is
    // left as it is.
    if (page?.querySelector('.ar-pics .x-art')) void run(call('v9Prof', page.dataset.area!));
  });
  after(
    'cardBlocks',
    'details',
    late(() => import('./pop/details'), 'popDetails', cardSoon),
  );
  before('openSheet', 'pop card', () => popAside());
  addEventListener('keydown', popKeys);
  installPopReturn();
  installDoubleTap();
  installOpenPin();
  installLinks();
}

function installLinks(): void {
  addLinks(() => import('./sharing/place-links'));
  before('svInit', 'links', () => {
    // A plain address has nothing to open, so the module is not fetched for it.
    if (location.search || location.hash)
      void import('./sharing/start-links').then(({ openStartLink }) => openStartLink());
  });
  // Both are set together after svInit, when SV.on tells whether the server can be asked.
  after('svInit', 'first answer', () => {
    Object.assign(linkUp, { asked: true, whole: SV.on });
  });
}

const readHeritage = (): void => void import('./heritage/load').then(({ v336Load }) => v336Load());

const readOwn = (): void => void import('./own-reads').then(one => one.readOwn());

/** What is read once the first picture of the map stands. */
export async function startPlacesLater(): Promise<void> {
  K30.soon = true;
  startSaved();
  startProviders();
  startPlaces();
  if (!k22Calm()) void import('./card/card-films').then(({ startCardFilms }) => startCardFilms());
  readHeritage();
  // The first call may come before the server can be asked and then shows what the phone kept. It
  // leaves the time of reading at 0, so this one asks again. After an answer v336Load rests for
  // 600,000 ms: a svInit four minutes later asks nothing, one after eleven minutes does.
  after('svInit', 'heritage', readHeritage);
  readOwn();
  // Whoever signs in or out sees their own.
  for (const point of ['svInit', 'v34Done', 'clearAccount'] as const) after(point, 'own', readOwn);
  // Not awaited, and counted from here, so slow imports below do not put it off.
  setTimeout(() => void import('./categories/business-categories').then(one => one.qzCatsLoad()), 2500);
  // The four load side by side, and nothing below runs until all of them are there.
  const [art, { QZ_PHOTOS }, { PLACES0 }, { startNotes }] = await Promise.all([
    import('./listing-art/drawings'),
    import('../data/photos'),
    import('../data/public-places'),
    // A place that was opened before is drawn again below, now with all that belongs on it.
    loadWhole(() => import('./page/visitor-notes')),
  ]);
  startNotes();
  K28.art = art;
  xPhotosInit(QZ_PHOTOS);
  art.startArt();
  // The places, like the photos and drawings above, have to be in position before placesArrived
  // and dropFeed, whose hooks redraw the open area, card and place with them.
  PL.packaged = PLACES0;
  placesArrived();
  dropFeed();
  // Comes last and waits for an idle moment, so that the index does not hold up the drawing.
  const { keepIndex } = await loadWhole(() => import('./search/keep-index'));
  whenIdle(keepIndex);
}
