/*
 * Hooks the culture boards into the map, the explore sheet and Discover. `installCulture`
 * registers the hooks, while `startCulture` later loads the festival, the map pins and, if it was
 * switched on, the sunset alert. The boards are imported on demand to keep them out of the first
 * load.
 */
import { markTaps } from '../../map/moving/map-taps';
import type { Pin } from '../../map/pins/overlay';
import { after, late } from '../../shell/hooks';
import { call } from '../../shell/operations-table';
import { storedText } from '../../shell/storage/stored';

/** What the boards of the town's culture add to other screens. */

/** Adds their pins, once the first screen stands. */
let withPins: ((places: Pin[]) => Pin[] | undefined) | undefined;

const strip = (): Promise<typeof import('./now-strip')> => import('./now-strip');
const redrawStrip = (): void => void strip().then(({ drawStrip }) => drawStrip());

export function installCulture(): void {
  // Until `startCulture` has loaded the pins, `withPins` is undefined and this hook returns
  // undefined.
  after('placesSVG', 'boards', pins => withPins?.(pins));
  markTaps.fun = id => {
    // Pins carry ids such as `story:3`, where 3 is the story's place in the list; for a sound it
    // is the sound's own id.
    const [kind, which] = id.split(':');
    return kind === 'story' ? call('funStory', Number(which)) : call('funSoundView', Number(which));
  };
  after('sectionsDrawn', 'now strip', () => void strip().then(({ nowStrip }) => nowStrip()));
  after('discoverBlocks', 'stories', late(strip, 'onDiscover'));
  after('festivalChanged', 'now strip', redrawStrip);
  after('storiesChanged', 'now strip', redrawStrip);
}

const readFestival = (): void => void import('./festival').then(({ funFestCheck }) => funFestCheck());

/** After the first screen. */
export function startCulture(): void {
  readFestival();
  after('svInit', 'festival', readFestival);
  void import('./layers').then(({ withCulture, funLayersLoad }) => {
    withPins = withCulture;
    return funLayersLoad();
  });
  if (storedText('qz-sunset').get() === '1')
    void import('../sea-and-sky/sunset').then(({ funSunsetArm }) => funSunsetArm());
}
