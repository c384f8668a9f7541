import { isUnderWay } from '../../src/places/orders/states';
import { money0 } from '../../src/shell/text/money';
import { accountsOf, balanceOf, ledgerOf } from '../business/ledger/ledger';
import { type Personal, runAlone } from '../store/personal';
import { deliveriesOf, isOpen } from './delivery/under-way';

/** Bookings and money that are still ahead, of whoever made them and of whoever gives them; and what somebody carries. */
export const marketDuties: Personal = {
  holds(town, person) {
    const ahead = town.orders.filter(isUnderWay);
    if (ahead.some(order => order.person === person))
      return 'You have paid bookings that aren’t finished yet';
    const own = runAlone(town, person);
    if (ahead.some(({ business }) => own.some(({ id }) => id === business)))
      return 'Guests have paid your business for what is still ahead: have them first, or give their money back';
    if (own.some(business => ledgerOf(town, business).balance > 0))
      return 'Your business has earned money that is not sent yet: wait for your next payout first';
    const runner = town.food_staff?.find(({ user_id }) => user_id === person)?.id;
    const carries =
      runner !== undefined &&
      (deliveriesOf(town).some(one => isOpen(one) && one.runner === runner) ||
        ahead.some(({ food }) => food?.runner === runner));
    return carries ? 'You carry something to a guest: bring it first' : '';
  },
  loses(town, person) {
    const own = accountsOf(town).get(`person ${person}`);
    const balance = own ? balanceOf(own).balance : 0;
    return balance > 0 ? [`You have earned ${money0(balance)} that are not sent yet`] : [];
  },
};
