import { after } from '../../shell/hooks';
import { drawOnMap } from './on-map';

/** What the living map begins with: each room has its line. */
export function startLiving(): void {
  after('langApply', 'on the map', drawOnMap);
}
