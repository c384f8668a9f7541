import { areaAt } from '../../map/area-name';
import { v348Dot } from '../../map/gps/gps-dot';

export const TOWN: string = 'Zandrel';

/** The area in which somebody is; the whole town for who is elsewhere or not found. */
export function k24Area(): string {
  const dot = v348Dot();
  return (dot && areaAt([dot.x, dot.y])) || TOWN;
}
