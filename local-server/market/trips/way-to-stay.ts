/*
 * Turns a stay that is reached by boat into two crossings to watch, one on the day of arrival and
 * one on the last day. Each entry asks the forecast whether its boat stays in, and its off and
 * again write that day into or out of cut_off on the order and tell guest and house. The stay
 * keeps its dates and its status here: cut_off is what changes.
 */
import { isUnderWay, lastDay } from '../../../src/places/orders/states';
import { nice, townMoment } from '../../../src/shell/calendar/dates';
import { AIRPORT } from '../../../src/town/boats/jetty-list';
import { keptIn } from '../../../src/town/boats/may-go';
import { jettyOf } from '../../boats/kept-boats';
import type { CountedOn } from '../../concerned/kind';
import { happened } from '../../concerned/tell';
import type { Town } from '../../store/town';
import { townSea } from '../../town/conditions/forecast';
import { type KeptOrder, listingOf } from '../orders/kept-order';
import { EARLY } from './too-windy';

declare module '../orders/kept-order' {
  interface KeptOrder {
    /** The days on which no boat goes to its house or back, as its guest and the house have heard. */
    cut_off?: string[];
  }
}

const COMES = {
  guests: 'No boat goes to your house on that day: agree with it when you come',
  sellers: 'No boat goes on that day: your guest may come later',
};
const LEAVES = {
  guests: 'No boat goes on the day you leave: ask your house for another night',
  sellers: 'No boat goes on the day your guest leaves: they may need another night',
};

/** Who sleeps on the islands comes and leaves by boat. When none goes, guest and house agree on the bed. */
export function boatsOfStay(town: Town, order: KeptOrder): CountedOn[] {
  const { date_for: comes, cut_off = [] } = order;
  const { title = '', lat, lng } = listingOf(town, order) ?? {};
  // A listing that is gone leaves lat and lng undefined, so it ends here as well and gives no
  // crossings.
  if (!comes || !lat || !lng || !isUnderWay(order)) return [];
  const [from, to] = [jettyOf(AIRPORT), { id: '', name: title, lat, lng }];
  const boat = (day: string, says: typeof COMES): CountedOn => {
    // The sea is judged at noon, while leaves stands at EARLY, so that the news comes in time for
    // a morning boat.
    const at = townMoment(day, '12:00');
    return {
      leaves: townMoment(day, EARLY),
      staysIn: () => keptIn({ from, to, boat: 'speed', at }, townSea(town)),
      kept_in: cut_off.includes(day),
      off(more) {
        // Read from the order again, not from the cut_off above: the other crossing may have added
        // its day since, and that would be lost.
        order.cut_off = [...(order.cut_off ?? []), day];
        const [guests, sellers] = [says.guests, says.sellers].map(title => ({ title, more }));
        happened(town, ['order', order], 'moved', { guests: guests!, sellers: sellers! });
      },
      again() {
        order.cut_off = order.cut_off?.filter(one => one !== day);
        const says = { title: 'Boats go on that day after all', more: nice(day) };
        happened(town, ['order', order], 'moved', { guests: says, sellers: says });
      },
    };
  };
  return [boat(comes, COMES), boat(lastDay(order), LEAVES)];
}
