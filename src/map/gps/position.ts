import { now } from '../../shell/clock';
import { type GpsFix, S } from '../../shell/state';

/** An older position says where somebody was, ms. */
const OLD = 2 * 60_000;

/** Nobody is found by a position that is less exact than this, metres. */
export const ROUGH = 100;

/** Where the phone is; null when nobody knows, or has not known for a while. */
export const hereNow = (): GpsFix | null => (S.gps && now() - S.gps.at > OLD ? null : S.gps);
