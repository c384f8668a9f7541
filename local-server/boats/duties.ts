import { money0 } from '../../src/shell/text/money';
import type { Personal } from '../store/personal';
import { passOf } from './taxi/pass';

/** Money on a pass. */
export const boatDuties: Personal = {
  loses(town, person) {
    const { balance } = passOf(town, person);
    return balance ? [`There is ${money0(balance)} on your Boat Pass`] : [];
  },
};
