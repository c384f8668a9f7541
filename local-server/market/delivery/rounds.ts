import { nextRound, ROUND_LASTS, USUAL_ROUNDS } from '../../../src/market/delivery/next-round';
import type { DeliveryRounds } from '../../../src/market/delivery/types';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';

/** Things for several houses go out together. */
export const ROUNDS: DeliveryRounds = { ...USUAL_ROUNDS, cod: true };

const MINUTE = 60_000;
const LONGEST = ROUND_LASTS * MINUTE;

const starts = (day: string, time: string): number => momentOf(`${day} ${time}`);

/** The round that is at the door by a moment, and still takes things; without a moment, the next one. */
export function roundFor(by: number | undefined, at: number): number | undefined {
  if (by === undefined) {
    const next = nextRound(ROUNDS, at);
    return next && starts(next.day, next.time);
  }
  const day = townTime(by).slice(0, 10);
  return ROUNDS.rounds
    .map(time => starts(day, time))
    .findLast(start => start + LONGEST <= by && start - ROUNDS.cutoff_min * MINUTE >= at);
}

/** Those who share a round share its way. */
const SHARE = 0.6;
export const sharedFee = (fee: number): number => Math.ceil((fee * SHARE) / 10) * 10;
/** What the same way costs alone. */
export const aloneFee = ({ fee, round }: { fee: number; round?: number }): number =>
  round === undefined ? fee : fee / SHARE;
