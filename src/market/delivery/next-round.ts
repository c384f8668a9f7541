import { townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { DeliveryRounds } from './types';

/** A round of the deliveries: its day in the town, and its time there. */
export interface Round {
  day: string;
  time: string;
}

/** From the start of a round to its last door, minutes. */
export const ROUND_LASTS = 30;

/** When they leave as long as a town has said nothing else. */
export const USUAL_ROUNDS: DeliveryRounds = { rounds: ['09:00', '13:00', '17:30'], cutoff_min: 60 };

const minutes = (time: string): number => Number(time.slice(0, 2)) * 60 + Number(time.slice(3));

/** The next round that still takes something. */
export function nextRound({ rounds, cutoff_min }: DeliveryRounds, at = now()): Round | undefined {
  const times = [...rounds].sort();
  const clock = minutes(townClock(at));
  const time = times.find(one => minutes(one) - (cutoff_min || 60) >= clock);
  if (time) return { day: townDay(0, at), time };
  return times[0] === undefined ? undefined : { day: townDay(1, at), time: times[0] };
}
