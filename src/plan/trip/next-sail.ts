/*
 * Asks the server for the next sunset sail of a day and opens its sheet, or the list of sails when
 * the answer has no token.
 */
import { api } from '../../server/requests/api';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import type { NextSail } from './types';

/** Opens tonight's sunset sail, or the list of sails when none has a seat. */
export async function k32Sail(day = townDay()): Promise<void> {
  const still = staying();
  // A failed request counts as an answer without a token, so it leads to the list too.
  const sail = await api<NextSail>('GET', `sails-next?kind=sunset&day=${day}`).catch((): NextSail => ({}));
  // `still` was made before the wait; a late answer opens nothing once it says no.
  if (!still()) return;
  if (!sail.token) return void run(call('openOpenSail'));
  const { boats = 1, boat = 1, taken = 0, cap = 0, min = 0 } = sail;
  await run(call('k23Open', sail.token));
  if (boats > 1)
    toast(
      html`Boat ${boat} of ${boats} · ${html`${taken} of ${cap} seats taken`} · ${html`leaves when ${min} are in`}`,
      4000,
    );
}
