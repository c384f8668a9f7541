import { startLayer } from './layer/start';

/** What the living map begins with: each room has its line. */
export function startLiving(): void {
  startLayer();
}
