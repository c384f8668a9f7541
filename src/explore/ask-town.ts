import type { SearchHits } from '../places/search/types';
import { nice } from '../shell/calendar/dates';
import { type Action, call } from '../shell/operations-table';
import { joined } from '../shell/text/text';

/** Businesses answer what the town does not show: all that was said stands in the request already. */
export function toTown({ query, cat }: SearchHits, text: string): Action {
  const { day, until, time, max } = query;
  const when = [joined(day && nice(day), time), until && nice(until)].filter(Boolean).join(' – ');
  return call('reqForm', { cat, body: text, when, budget: max ? String(max) : '' });
}
