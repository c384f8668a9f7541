import { whose } from '../../server/account/person';
import { api } from '../../server/requests/api';
import { now } from '../../shell/clock';
import { k23D } from '../sails/days';
import { K23 } from '../sails/state';
import type { Sail, SailList } from '../sails/types';

/** Today's sails of every kind, kept for a moment. */

const FRESH = 60_000;

/** The day they are for, and whoever sees them: private sails are not for the next person on this phone. */
const asker = (): string => `${k23D(0)} ${whose() ?? ''}`;
let readFor = '';

/** None while they were not read. */
export const todaysSails = (): Sail[] | undefined => (readFor === asker() ? K23.td : undefined);

export const areFresh = (): boolean => todaysSails() !== undefined && now() - K23.tdAt < FRESH;

export async function readToday(): Promise<void> {
  const asked = asker();
  const { sails } = await api<SailList>('GET', `sails?day=${k23D(0)}`);
  Object.assign(K23, { td: sails, tdAt: now() });
  readFor = asked;
}
