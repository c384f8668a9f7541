/*
 * Answers what the sea and the calendar look like now: tides, the latest catch, winds and
 * festivals. The festivals are the town's events of the culture kind, and both the sea sheet and
 * the annual event draw on that same list.
 */
import type { EventRecord } from '../../../src/server/types';
import { townTime } from '../../../src/shell/calendar/dates';
import type { TideTable } from '../../../src/town/conditions/tides';
import type { Routes } from '../../asking/ask';
import { eventsIn } from '../../community/events/listed';
import { winds } from '../../community/events/seasons';
import type { Town } from '../../store/town';
import { tideTable } from '../../town/conditions/tides';

const HOUR = 3_600_000;

/** What the boats brought in, by hours ago. */
const FISH: [hours: number, text: string][] = [
  [2, 'Soko Fishermen: yellowfin tuna, 18 kg, at the fish market'],
  [5, 'Soko Fishermen: red snapper and two baskets of prawns'],
  [21, 'Dark Blue Charters: kingfish, cut to order'],
];

/**
 * The catch is dated back from the moment of each request, so the first line is always two hours
 * old. A festival without an end lasts for its starting day alone. The annual event is null when
 * there is none, which keeps the key in the JSON.
 */
export const conditionsRoutes: Routes = {
  'GET tides': (): TideTable => tideTable(),
  'GET sea': ({ town }) => ({
    fish: FISH.map(([hours, text]) => ({ text, created_at: townTime(Date.now() - hours * HOUR) })),
    seasons: winds(town),
    festivals: festivals(town).map(({ starts, ends, title, body }) => ({
      from: starts,
      to: ends || starts,
      name: title,
      line: body,
      theme: 'culture',
    })),
  }),
  'GET events-annual': ({ town }) => ({ event: festivals(town)[0] ?? null }),
};

/**
 * Keeps the order of the event list, and the annual event is simply the first one in it.
 */
const festivals = (town: Town): EventRecord[] => eventsIn(town).filter(({ kind }) => kind === 'culture');
