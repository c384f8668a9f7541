import { v348Dot } from '../../map/gps/gps-dot';
import { XS } from '../../shell/explore/explore-state';

export const TOWN: string = 'Zandrel';

/** The area in which somebody is; the whole town for who is elsewhere or not found. */
export const k24Area = (): string => (v348Dot() && XS.area.trim()) || TOWN;
