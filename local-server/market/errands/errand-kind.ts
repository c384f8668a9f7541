/*
 * Describes errands to the code that handles all kinds of things people are concerned with: who
 * takes part, what they see, what is still waited for and what fills a runner's day. An errand is
 * paid as an order, so people and client are looked up through that order, and money and proof are
 * left to it.
 */
import { ERRAND_STATUS } from '../../../src/market/errands/states';
import { joined } from '../../../src/shell/text/text';
import { brings, HOUR } from '../../business/owner/apart';
import { inHandsOf, type KindOf } from '../../concerned/kind';
import { isGuest } from '../../concerned/tell';
import { isUnsettled } from '../../concerned/took-place/words';
import { staffAccount } from '../food/staff';
import { whoIsThere } from '../orders/kept-order';
import { orderPeople } from '../orders/kinds/order-people';
import { errandHandedOn, errandIn, errandWaits, whichErrand } from './errands';
import { errandsOf, type KeptErrand, orderOfErrand } from './kept-errands';

export const errandKind: KindOf<KeptErrand> = {
  proof: 'What was paid for it is an order, which has the words',
  boats: 'It needs no boat',
  all: errandsOf,
  people: (town, errand) => orderPeople(town, orderOfErrand(town, errand)),
  needs: (_, errand, one, more) =>
    joined(whichErrand(errand), !isGuest(one) && joined(errand.name_on, errand.drop), more),
  steps(town, errand, person) {
    // Only the guest who asked for the errand gets it as a step; its runner sees it through day
    // instead.
    if (errand.person !== person) return [];
    const { code, place: title, pickup_at, status, runner } = errandIn(town)(errand);
    // The link to the errand is there between payment and delivery, not before or after.
    const isOpen = status !== 'awaiting_payment' && status !== 'delivered';
    const who = runner ?? 'Marhalo Zandrel runners';
    const about = { kind: 'delivery', title, as_written: true, who, status: ERRAND_STATUS[status] } as const;
    return [{ ...about, at: pickup_at, qty: 1, says: isOpen ? '?go=runs' : undefined, ref: code }];
  },
  owed: (town, one) =>
    one.status === 'delivered' ? [] : inHandsOf(one.staff, () => errandHandedOn(town, one)),
  earns: 'It is paid as an order',
  told: 'Its order stands there',
  // While its order is unsettled, the errand adds no waiting of its own.
  waits: (town, one) => (isUnsettled(town, 'order', one.code) ? [] : [errandWaits(town, one)]),
  // An errand without a runner, or one already delivered, takes up nobody's day. Otherwise the
  // runner is busy from the pickup for one HOUR: from 17:45 until 18:45.
  day(town, { status, staff, pickup, place: title, ...errand }, day) {
    if (status === 'delivered' || !staff) return [];
    const client = whoIsThere(town, orderOfErrand(town, errand));
    const takes = { from: pickup, until: pickup + HOUR };
    return brings(pickup, day, { title, client, opens: 'runs', by: [staffAccount(town, staff)], takes });
  },
};
