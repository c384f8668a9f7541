import { sailWith, seatsIn } from '../../../boats/sails/kept-sails';
import { nameOf } from '../../../boats/sails/sails';
import { comesAt } from '../../../hire/states';
import { hiredWith, hireOff } from '../../../hire/with-booking';
import type { Due, Happening } from '../../../store/happenings';
import type { Town } from '../../../store/town';
import { cooksFrom } from '../../food/stages';
import { foodWith, isBegun } from '../../food/with-trip';
import { startsAt } from '../begins';
import { BECOMES } from '../changes';
import { ended, foodOff, OFF } from '../ending';
import { isUnsure, type KeptOrder } from '../kept-order';
import { openOrders } from '../open-orders';
import { onlyWith } from './booked-with';

/**
 * A booking may not take place, and its guest has chosen nothing: an hour before, when somebody would begin to cook or set out
 * for it, what was added to it ends with its money.
 */

const HOUR = 3_600_000;

const mealsEnd = (town: Town, trip: Pick<KeptOrder, 'code' | 'person'>, why: string): Due[] =>
  foodWith(town, trip)
    .filter(one => !isBegun(one))
    .map(one => ({ at: cooksFrom(one.food), happen: () => foodOff(town, one, Date.now(), why) }));

export const unsureTimes: Happening = {
  due: town => [
    ...seatsIn(town)
      .filter(({ refund }) => refund === 'offer')
      .flatMap(({ sail, person }) =>
        mealsEnd(town, { code: sail, person }, BECOMES.unsure(nameOf(sailWith(town, sail)))),
      ),
    ...openOrders(town)
      .filter(isUnsure)
      .flatMap(order => {
        const why = BECOMES.unsure(order.item.title);
        // Who lands needs a porter with any boat.
        const added = onlyWith(town, order).filter(({ beside }) => beside !== undefined);
        return [
          ...mealsEnd(town, order, why),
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
  ],
};
