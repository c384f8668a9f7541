import { comesAt } from '../../hire/states';
import { hiredWith, hireOff } from '../../hire/with-booking';
import type { Happening } from '../../store/happenings';
import { cooksFrom } from '../food/stages';
import { foodWith, isBegun } from '../food/with-trip';
import { startsAt } from './begins';
import { onlyWith } from './booked-with';
import { ended, foodOff, OFF } from './ending';
import { isUnsure } from './kept-order';
import { openOrders } from './open-orders';

/**
 * A booking may not take place, and its guest has chosen nothing: an hour before, when somebody would begin to cook or set out
 * for it, what was added to it ends with its money.
 */

const HOUR = 3_600_000;

export const unsureTimes: Happening = {
  due: town =>
    openOrders(town)
      .filter(isUnsure)
      .flatMap(order => {
        const why = `${order.item.title} may not take place`;
        const meals = foodWith(town, order).filter(one => !isBegun(one));
        // Who lands needs a porter with any boat.
        const added = onlyWith(town, order).filter(({ beside }) => beside !== undefined);
        return [
          ...meals.map(one => {
            const at = cooksFrom(one.food);
            return { at, happen: () => foodOff(town, one, Date.now(), why) };
          }),
          ...added.map(one => {
            const at = startsAt(one)! - HOUR;
            return { at, happen: () => ended(town, one, Date.now(), why) };
          }),
          ...hiredWith(town, order).map(hire => ({
            at: comesAt(hire) - HOUR,
            happen: () => hireOff(town, hire, { title: OFF, more: why }),
          })),
        ];
      }),
};
