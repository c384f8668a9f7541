import { now, randomText } from '../../shell/clock';

/** When somebody called for help, on a phone whose clock may be wrong, or be put right before the call gets through. */
export interface Tapped {
  /** By the phone's clock, ms. */
  at: number;
  /** How long the app has been open since, ms, until `moment` of the run `run`. */
  open?: number;
  run?: string;
  moment?: number;
}

/** What goes with a call: seconds since the tap. It was at least `ago`, and so much by the phone's clock. */
interface TappedAgo {
  ago: number;
  by_clock: number;
}

/** This run of the app: no clock tells how long it was closed. */
const RUN = randomText(6);
const moment = (): number => performance.now();

const openSince = ({ open = 0, run, moment: last = 0 }: Tapped): number =>
  open + moment() - (run === RUN ? last : 0);

export const tappedNow = (): Tapped => ({ at: now(), open: 0, run: RUN, moment: moment() });

/** The same tap, to be kept over a restart. */
export const counted = (tap: Tapped): Tapped => ({
  at: tap.at,
  open: openSince(tap),
  run: RUN,
  moment: moment(),
});

const seconds = (ms: number): number => Math.round(ms / 1000);

export const tappedAgo = (tap: Tapped): TappedAgo => ({
  ago: seconds(openSince(tap)),
  by_clock: seconds(now() - tap.at),
});
