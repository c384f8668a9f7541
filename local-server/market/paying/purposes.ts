import { isOpen } from '../../../src/places/orders/states';
import { advertPaid, isOwed, promosIn } from '../../adverts/kept';
import { hasPoints, seatsPaid } from '../../boats/sails/sail-seats';
import { fillPass } from '../../boats/taxi/pass';
import { ridePaid } from '../../boats/taxi/rides';
import { PAY_ON, planPaid } from '../../business/owner/plans';
import { cardFilled } from '../../me/cards/card-money';
import { isOver, placesPaid, tripWithId } from '../../plan/group-trips/places';
import { lostRoom } from '../../plan/shared-trips/room';
import type { Town } from '../../store/town';
import { deliveryPaid, deliveryUnpaid } from '../delivery/under-way';
import { giftCame } from '../errands/runners';
import { voucherPaid, voucherUnpaid } from '../gifts/kept-vouchers';
import { restCame } from '../shipping/rest';
import { linkTo } from '../split/kept-splits';
import { shareCame, shareWith } from '../split/splits';
import { tipCame } from '../tips/tips';
import type { Buys, KeptPrompt, Pays } from './kept-prompts';

type Money = Pick<KeptPrompt, 'person' | 'phone' | 'total'> & { at: number };

/** What a kind of payment does with its money. */
interface Purpose<P> {
  /** Gives what was paid for, or the reason why nobody waits for it any more: then the money goes back. */
  gives(town: Town, pays: P, money: Money): string;
  /** It still waits after its payer has read that the payment failed; else they ask for it anew, and late money goes back. */
  waits: boolean;
  /** The link that shows it; empty for what has no page of its own. */
  opens(pays: P): string;
  /** Who has the money in the books. Most of what is bought has a record that tells it; that of a ride only what did not go back. */
  whose: 'its record' | 'its record, without what went back' | 'office' | 'good causes';
  /** Nobody has paid. */
  unpaid?(town: Town, pays: P, why: string): void;
  /** It is still to come, and others may call it off when whoever has paid is gone. */
  isAhead?(town: Town, pays: P): boolean;
  /** What somebody wants, where that is less than all of it: whoever gives may choose another sum for the same wish. */
  wish?(pays: P): object;
}

export const LATE = 'Your payment came too late';
const inTime = (isUsed: boolean): string => (isUsed ? '' : LATE);

const nowhere = (): string => '';

/** Everything that a phone is asked to pay for. Orders have their own: `order-payments.ts`. */
const PURPOSES: { [K in keyof Buys]: Purpose<Buys[K]> } = {
  ride: {
    gives: (town, { ride }) => inTime(ridePaid(town, ride)),
    waits: true,
    opens: ({ ride }) => `?ride=${ride}`,
    whose: 'its record, without what went back',
  },
  seats: {
    gives(town, pays, money) {
      if (!hasPoints(town, money.person, pays.seats)) return 'You have used your points for something else';
      // Each seat that is gone goes back by itself.
      seatsPaid(town, { ...money, pays });
      return '';
    },
    waits: true,
    opens: ({ seats: [first] }) => `?sail=${first!.sail}`,
    whose: 'its record',
  },
  pass: {
    gives(town, { pass }, { person, total, at }) {
      fillPass(town, person, pass, total, at);
      return '';
    },
    waits: false,
    opens: () => '?go=pass',
    whose: 'its record',
  },
  places: {
    gives: (town, { places }) => lostRoom(town, places) || placesPaid(town, places),
    waits: true,
    opens: ({ places }) => places.link,
    whose: 'its record',
    isAhead: (town, { places }) => !isOver(tripWithId(town, places.trip)),
  },
  share: {
    gives: (town, { share }, { person, at }) => shareCame(town, { token: share, by: person }, at),
    waits: true,
    opens: ({ share }) => linkTo(share),
    whose: 'its record',
    isAhead: (town, { share }) => isOpen(shareWith(town, share).order),
  },
  rest: {
    gives: (town, { rest }, { total }) => inTime(restCame(town, rest, total)),
    waits: true,
    opens: ({ rest }) => `?order=${rest}`,
    whose: 'its record',
  },
  delivery: {
    gives: (town, { delivery }, { at }) => inTime(deliveryPaid(town, delivery, at)),
    waits: false,
    opens: () => '?go=bring',
    whose: 'its record',
    unpaid: (town, { delivery }, why) => deliveryUnpaid(town, delivery, why),
  },
  tip: {
    gives: (town, { tip }, { at }) => inTime(tipCame(town, tip, at)),
    waits: false,
    opens: ({ tip }) => `?order=${tip.order}`,
    whose: 'its record',
    wish: ({ tip: { order, to } }) => ({ order, to }),
  },
  voucher: {
    gives(town, { voucher }) {
      voucherPaid(town, voucher);
      return '';
    },
    waits: false,
    opens: () => '?go=gifts',
    whose: 'its record',
    unpaid: (town, { voucher }) => voucherUnpaid(town, voucher),
  },
  card: {
    gives: (town, { card }, { total, at }) => inTime(cardFilled(town, card, total, at)),
    waits: false,
    opens: () => '?go=card',
    whose: 'its record',
  },
  gift: {
    gives: (town, { gift }) => inTime(giftCame(town, gift)),
    waits: false,
    opens: nowhere,
    whose: 'good causes',
    wish: ({ gift: { runner } }) => ({ runner }),
  },
  advert: {
    gives: (town, pays) => inTime(advertPaid(town, pays)),
    waits: false,
    opens: () => '?dash=ads',
    whose: 'office',
    isAhead: (town, { advert }) => promosIn(town).some(promo => promo.id === advert && isOwed(promo)),
    wish: ({ advert }) => ({ advert }),
  },
  plan: {
    gives: (town, pays) => inTime(planPaid(town, pays)),
    waits: false,
    opens: () => PAY_ON,
    whose: 'office',
    wish: ({ business }) => ({ plan: business }),
  },
};

const KINDS = Object.keys(PURPOSES) as (keyof Buys)[];

/** What a payment is for, by the name that it carries. */
export const kindOf = (pays: Pays): keyof Buys => KINDS.find(kind => kind in pays)!;

export const purposeOf = <P extends Pays>(pays: P): Purpose<P> => PURPOSES[kindOf(pays)] as Purpose<P>;
