/*
 * Tells what market money still ties a person to the town: a payment that waits for their phone,
 * and earnings not yet sent.
 */
import { money0 } from '../../src/shell/text/money';
import { accountsRead, balanceOf } from '../business/ledger/ledger';
import type { Personal } from '../store/personal';

/** Money that is on its way, to and from somebody. */
export const marketDuties: Personal = {
  holds(town, person) {
    const asked = (one: { person: number; status: string }): boolean =>
      one.person === person && one.status === 'waiting';
    // Among payments only those made by phone count, while a waiting prompt counts by itself.
    return town.payments.some(one => 'phone' in one.by && asked(one)) || town.prompts?.some(asked)
      ? 'Your phone is being asked to pay: answer it, or wait a moment'
      : '';
  },
  loses(town, person) {
    const own = accountsRead(town).get(`person ${person}`);
    const balance = own ? balanceOf(own).balance : 0;
    return balance > 0 ? [`You have earned ${money0(balance)} that are not sent yet`] : [];
  },
};
