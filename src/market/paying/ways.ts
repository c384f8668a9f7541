import { canWait } from '../../places/orders/states';
import { isMpesa, NO_MPESA } from '../../server/account/mpesa-number';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { V344 } from '../state';

/** Which ways can pay what, and why one cannot. Every screen that offers one asks here. */

type Way = 'mpesa' | 'card' | 'cash' | 'gift' | 'later' | 'friends';

/** What somebody chooses between who pays at once. */
export type PayBy = Extract<Way, 'mpesa' | 'card'>;

/** What is to be paid. */
export interface Due {
  /** So many things together; one when left out. */
  things?: number;
  /** Somebody brings them, and is paid with them. */
  delivery?: boolean;
  /** The number that was typed for M-Pesa; left out where it is asked for afterwards. */
  phone?: string;
  /** The day of a booking, YYYY-MM-DD. */
  day?: string | null;
}

type Bar = [stands: (due: Due) => boolean, why: (due: Due) => Html];

/** What stands in the way of each; the first that does is told. */
const BARS: Record<Way, Bar[]> = {
  mpesa: [[({ phone }) => phone !== undefined && !isMpesa(phone), () => label(NO_MPESA)]],
  card: [
    [
      () => SV.cfg?.card !== true,
      () => html`Card payments are coming soon — for now M-Pesa, or ask the maker in chat.`,
    ],
    [({ delivery }) => delivery === true, () => html`A delivery is paid with its goods, by M-Pesa`],
  ],
  cash: [
    // Only who brings things may take cash, and only for that.
    [({ things = 1 }) => things > 0 || !V344.rounds?.cod, () => html`This is not paid in cash`],
  ],
  gift: [
    [
      ({ things = 1, delivery }) => !things && delivery === true,
      () => html`A gift pays for things, not for their delivery`,
    ],
  ],
  later: [
    [({ day }) => !canWait(day), () => html`Only a booking more than four days ahead can be paid later`],
  ],
  friends: [
    [
      ({ day }) => day === townDay(),
      () => html`A booking for today cannot wait for friends: pay it yourself`,
    ],
  ],
};

/** Why a way cannot pay it; nothing when it can. */
export const whyNot = (way: Way, due: Due = {}): Html | undefined =>
  BARS[way].find(([stands]) => stands(due))?.[1](due);

export const canPay = (way: Way, due?: Due): boolean => whyNot(way, due) === undefined;

/** What the button says that books and pays: M-Pesa is named only where there is no other way. */
export const bookAndPay = (): Html => (canPay('card') ? html`Book now` : html`Book now · M-Pesa`);
