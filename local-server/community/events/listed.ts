import type { EventRecord } from '../../../src/server/types';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    events: EventRecord[];
  }
}

/** The town's events in the order of their days, without those that the team has taken off. */
export const eventsIn = ({ events }: Town): EventRecord[] =>
  events
    .filter(({ status }) => status !== 'hidden')
    .sort((one, other) => one.starts.localeCompare(other.starts));
