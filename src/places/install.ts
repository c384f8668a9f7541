import './places.css';
import './pop-card.css';
import { placeBlocks } from '../shell/explore-sheet';
import { countInHistory } from '../shell/history';
import { after, around, before, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import { $ } from '../shell/page';
import { loadCatalogue } from './catalogue';
import { dropFeed } from './feed-state';
import * as operations from './operations';
import { xPhotosInit } from './photos';
import { installPlaceData } from './place-data';
import { xPlaceHTML } from './place-sheet';
import { k30PopClose, popKeys, popStillThere } from './pop-card';
import { startProviders } from './providers';
import { PL, startPlaces } from './public-places';
import { startSaved } from './saved';

const steps = () => import('./feed-steps');

/** The feed is put together when a list is first looked at. */
export function installFeed(): void {
  after('v30Feed', 'own listings', late(steps, 'ownListings'));
  after('v30Feed', 'sea trips', late(steps, 'seaTrips'));
  after('v30Feed', 'title merge', late(steps, 'titleMerge'));
  after(
    'v30Tags',
    'fitting tags',
    late(() => import('./tags'), 'fittingTags'),
  );
}

const extras = () => import('./place-extras');

function installPlaceExtras(): void {
  after('xPlaceHTML', 'team media', late(extras, 'teamMedia'));
  after('xPlaceHTML', 'checked businesses', late(extras, 'checkedBusiness'));
  after('xPlaceHTML', 'units and parent', late(extras, 'unitsAndParent'));
  after('xPlaceHTML', 'place profile', late(extras, 'placeProfile'));
}

export function installPlaces(): void {
  addOperations(operations);
  loadCatalogue();
  installPlaceData();
  installFeed();
  installPlaceExtras();
  placeBlocks.give(() => xPlaceHTML());
  after('mergeServerItems', 'pop card', popStillThere);
  before('openSheet', 'pop card', () => k30PopClose());
  addEventListener('keydown', popKeys);
  around('qzBack', 'pop card', next => {
    if (!$('k30pk')) return next();
    k30PopClose();
    return 1;
  });
  countInHistory(() => Number($('k30pk') !== null));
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
  dropFeed();
}
