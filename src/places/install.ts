import './places.css';
import './pop-card.css';
import { placeBlocks, xsRender } from '../shell/explore-sheet';
import { XS } from '../shell/explore-state';
import { after, before, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import { loadCatalogue } from './catalogue';
import { dropFeed } from './feed-state';
import { installOpenPin } from './open-pin';
import * as operations from './operations';
import { xPhotosInit } from './photos';
import { installPlaceData } from './place-data';
import { xPlaceHTML } from './place-sheet';
import { popAgain, popAside, popKeys } from './pop-card';
import { installPopReturn } from './pop-return';
import { startProviders } from './providers';
import { PL, placesArrived, startPlaces } from './public-places';
import { startSaved } from './saved';
import { installServerOnly } from './server-only';

const steps = () => import('./feed-steps');

/** The feed is put together when a list is first looked at. */
export function installFeed(): void {
  after('v30Feed', 'own listings', late(steps, 'ownListings'));
  after('v30Feed', 'sea trips', late(steps, 'seaTrips'));
  after('v30Feed', 'title merge', late(steps, 'titleMerge'));
  after('v30Tags', 'fitting tags', late(steps, 'fittingTags'));
}

const extras = () => import('./place-extras');

function installPlaceExtras(): void {
  after('xPlaceHTML', 'team media', late(extras, 'teamMedia'));
  after('xPlaceHTML', 'checked businesses', late(extras, 'checkedBusiness'));
  after('xPlaceHTML', 'units and parent', late(extras, 'unitsAndParent'));
  after('xPlaceHTML', 'place profile', late(extras, 'placeProfile'));
  after('xPlaceHTML', 'sample listing', late(extras, 'sampleNotice'));
}

export function installPlaces(): void {
  addOperations(operations);
  loadCatalogue();
  installServerOnly();
  installPlaceData();
  installFeed();
  installPlaceExtras();
  placeBlocks.give(() => xPlaceHTML());
  after('dropFeed', 'open place', () => {
    popAgain();
    if (XS.mode === 'place') xsRender();
  });
  before('openSheet', 'pop card', () => popAside());
  addEventListener('keydown', popKeys);
  installPopReturn();
  installOpenPin();
  after('svInit', 'links', () => {
    if (location.search) void import('./start-links').then(({ openStartLink }) => openStartLink());
  });
}

/** What is read once the first picture of the map stands. */
export async function startPlacesLater(): Promise<void> {
  startSaved();
  startProviders();
  startPlaces();
  const [{ QZ_PHOTOS }, { PLACES0 }] = await Promise.all([
    import('../data/photos'),
    import('../data/public-places'),
  ]);
  xPhotosInit(QZ_PHOTOS);
  PL.packaged = PLACES0;
  placesArrived();
  dropFeed();
}
