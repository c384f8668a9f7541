import { wait } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { renderArrivals } from '../commit';
import { firstPicture } from '../engine';
import { qzGeoLoaded } from '../ground/arrivals';
import { installLand, landListings } from '../ground/land';
import { installFraming } from '../moving/framing';
import { installOverview, startOverview } from '../overview/overview';
import { installOverviewTaps } from '../overview/overview-taps';
import { installCulling } from './culling';
import { installHeritagePins } from './heritage-pins';
import { installInside } from './inside';
import { installPinNames } from './pin-names';
import { installPinRoom } from './pin-room';
import { installPlacePins } from './place-pins';

/** All that stands on the map above the painted town. */
export function installMarkers(): void {
  installOverview();
  installOverviewTaps();
  installHeritagePins();
  installPlacePins();
  installCulling();
  installPinRoom();
  installPinNames();
  installFraming();
  installLand();
  installInside();
  after('mergeServerItems', 'map pins', () => void renderArrivals());
}

export function startMarkers(): void {
  startOverview();
  void firstPicture.then(() => import('./by-keyboard')).then(({ startPlaceKeys }) => startPlaceKeys());
}

/** A map that nobody sees is not waited for longer than this, ms. */
const UNSEEN = 1500;

/** The coast has come: now it shows which listings would stand in the sea. Done when the map has drawn it. */
export async function coastLoaded(): Promise<void> {
  qzGeoLoaded();
  void landListings();
  await Promise.race([firstPicture, wait(UNSEEN)]);
}
