import { now } from '../../shell/clock';
import { PACE } from './on-foot';
import { WALK } from './walk-state';
import { further, type Way } from './way';

/** Between high walls positions stop coming: then people are taken to walk on by the usual pace. */

/** A position older than this says too little, ms. */
const OLD = 10_000;

const age = (): number => now() - WALK.last;

/** Nobody knows where on the way the person is. */
export const unseen = (): boolean => WALK.on && !WALK.arrived && age() > OLD;

/** What must be left to walk by now. */
export const wayNow = (): Way => (unseen() ? further(WALK.pts, (age() / 60_000) * PACE) : WALK.pts);
