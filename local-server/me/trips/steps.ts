import type { TimelineEvent } from '../../../src/me/trips/types';
import { foreseen } from '../../boats/foreseen';
import { askSome, type CountedOn, kindNames } from '../../concerned/kind';
import type { Town } from '../../store/town';

declare module '../../concerned/kind' {
  interface Questions<B> {
    /** How it stands in the trip of somebody who has booked it. */
    steps(town: Town, booked: B, person: number): Step[];
  }
}

/** One thing of somebody's trip, of whatever kind, as the steps of the trip, the start, the wallet and the packing list need it. */
export interface Step extends TimelineEvent {
  /** People, or seats. */
  qty?: number;
  /** Its code for whoever expects the guest. */
  ref?: string;
  /** What a camera reads on arrival: an address of the app begins with "?". Not when it is unpaid or over, or an order. */
  says?: string;
  /** Which kind of sea trip it is; empty ashore, and absent where nobody needs to pack for it. */
  sea?: string;
}

/** On a day, and at an hour where one is known. */
export const stepOn = (day: string, time: string | null | undefined, more: Omit<Step, 'at'>): Step => ({
  at: `${day} ${time || '00:00'}`,
  time_known: Boolean(time),
  ...more,
});

export const dayOf = ({ at }: TimelineEvent): string => at.slice(0, 10);
export const endOf = (step: Step): string => step.until ?? dayOf(step);

/** What flies is not kept in by the wind that keeps in its boat. */
const withForecast = (step: Step, boats: () => CountedOn[]): Step => ({
  ...step,
  forecast: step.kind === 'flight' ? undefined : foreseen(boats(), dayOf(step)),
});

export const stepsOf = (town: Town, person: number): Step[] =>
  askSome(kindNames(), town, 'steps', [person], withForecast).sort((a, b) => a.at.localeCompare(b.at));
