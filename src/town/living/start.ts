/*
 * Starts the parts of the living map, in a fixed order and behind a flag, so that a further call,
 * as a shared link makes, adds no second set of listeners.
 */
import { after } from '../../shell/hooks';
import { startSources } from './editor/sources';
import { startLayer } from './layer/start';
import { startLife } from './life/start';
import { drawOnMap } from './on-map';
import { startLivePeople } from './presence/live';
import { startScenes } from './scenes/start';
import { startSheets } from './sheet/start';

let started = false;

/** What the living map begins with, once: each room has its line. */
export function startLiving(): void {
  if (started) return;
  // Set before the parts start, so a call made during the start returns at once.
  started = true;
  after('langApply', 'on the map', drawOnMap);
  startScenes();
  startLayer();
  startSheets();
  startLife();
  startSources();
  startLivePeople();
}
