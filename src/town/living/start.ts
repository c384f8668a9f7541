import { after } from '../../shell/hooks';
import { startSources } from './editor/sources';
import { drawOnMap } from './on-map';
import { startScenes } from './scenes/start';

/** What the living map begins with: each room has its line. */
export function startLiving(): void {
  after('langApply', 'on the map', drawOnMap);
  startSources();
  startLivePeople();
}
