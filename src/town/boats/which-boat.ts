import { BOAT_CLS, type BoatClass } from './fares';
import { BOAT_JETTIES, btKm, type Jetty } from './jetty-list';

/** Which class of boat goes somewhere: the first screen names its fare. */

export const [TOWN] = BOAT_JETTIES;
/** Beyond so many kilometres from the town lies the open sea; the channel and its creeks are sheltered. */
const SHELTERED = 15;

export const isOpenSea = ({ from, to }: { from: Jetty; to: Jetty }): boolean =>
  [from, to].some(jetty => btKm(TOWN!, jetty) > SHELTERED);

/** Whether boats of a class go there at all: slow ones stay in sheltered water. */
export const reaches = (boat: BoatClass, from: Jetty, to: Jetty): boolean =>
  boat !== 'slow' || !isOpenSea({ from, to });

/** The cheapest boat that goes there and takes so many people. */
export function boatFor(people = 1, from?: Jetty, to?: Jetty): BoatClass {
  const small = from && to && !reaches('slow', from, to) ? 'speed' : 'slow';
  return people > BOAT_CLS[small].cap ? 'big' : small;
}
