import type { Voucher } from '../../../src/market/gifts/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { personBy } from '../../accounts/accounts';
import { reference } from '../../asking/codes';
import { noteTo } from '../../me/notes/notes';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';

declare module '../../store/town' {
  interface Town {
    /** Presents that somebody has bought. */
    vouchers?: KeptVoucher[];
  }
}

declare module '../paying/kept-prompts' {
  interface Buys {
    voucher: { voucher: string };
  }
}

export interface KeptVoucher extends Voucher {
  /** Who gave it. */
  person: number;
  idea: string;
  to_phone: string;
  message: string;
  /** The orders of which it has paid a part; `lost` where whoever used it had it by mistake, and somebody else has it now. */
  uses: { order: string; amount: number; lost?: true }[];
}

/** What a gift has paid of an order, where its guest still has that gift. */
export const ownGift = ({ vouchers = [] }: Town, { code }: KeptOrder): number =>
  vouchers
    .flatMap(({ uses }) => uses)
    .reduce((sum, { order, amount, lost }) => (order === code && !lost ? sum + amount : sum), 0);

/** So much of what a gift has paid of an order can be used again, by whoever has the gift now. */
export function giftBack(town: Town, { code, person }: KeptOrder, amount: number): void {
  let left = amount;
  for (const voucher of town.vouchers ?? [])
    for (const use of voucher.uses.filter(({ order }) => order === code)) {
      const back = Math.min(use.amount, left);
      left -= back;
      voucher.balance += back;
      use.amount -= back;
      voucher.uses = voucher.uses.filter(one => one.amount);
      if (back) tellLeft(town, voucher, use.lost ? personBy(town, voucher.to_phone) : { id: person });
    }
}

/** The phone may have forgotten a code that was used up. */
function tellLeft(town: Town, { code, balance }: KeptVoucher, whom?: { id: number }): void {
  const title = 'There is money on your gift again';
  const body = joined(money0(balance), code);
  noteTo(town, whom, { grp: 'bookings', title, body, link: `?gift=${code}` });
}

export const voucherWith = (town: Town, code: string): KeptVoucher | undefined =>
  town.vouchers?.find(one => one.code === code);

/** The money of a gift has come: its code works, and whoever has an account here hears of it. */
export function voucherPaid(town: Town, code: string): void {
  const voucher = voucherWith(town, code)!;
  const { amount, person, to_name } = voucher;
  Object.assign(voucher, { status: 'live', balance: amount });
  const giver = town.people.find(({ id }) => id === person);
  noteTo(town, giver, {
    grp: 'bookings',
    title: 'Your gift is paid',
    link: '?go=gifts',
    body: joined(to_name, money0(amount), code),
  });
  tellReceiver(town, voucher);
}

function tellReceiver(town: Town, { code, person, balance, to_phone, idea, message }: KeptVoucher): void {
  const giver = town.people.find(({ id }) => id === person);
  noteTo(town, personBy(town, to_phone), {
    grp: 'bookings',
    title: 'A gift for you',
    link: `?gift=${code}`,
    body: joined(giver?.name, money0(balance), code, idea, message),
  });
}

const NOT_YOURS = 'This gift was meant for somebody else';

/** It went to a wrong number: what is left of it has another code, and the old one pays nothing any more. */
export function sendAnew(town: Town, voucher: KeptVoucher, to_phone: string): void {
  const body = voucher.code;
  noteTo(town, personBy(town, voucher.to_phone), { grp: 'bookings', title: NOT_YOURS, link: '', body });
  for (const use of voucher.uses) use.lost = true;
  Object.assign(voucher, { code: reference('GIFT', 8), to_phone });
  tellReceiver(town, voucher);
}

/** Older files do not say who has used a gift by mistake: they were told so since. */
export function renewGifts(town: Town): void {
  const told = (town.notes ?? []).filter(({ title }) => title === NOT_YOURS);
  for (const { uses, to_phone } of told.length ? (town.vouchers ?? []) : [])
    for (const use of uses) {
      const order = town.orders.find(({ code }) => code === use.order);
      const isWrong = order && order.person !== personBy(town, to_phone)?.id;
      if (isWrong && told.some(one => one.person === order.person && one.created_at >= townTime(order.made)))
        use.lost = true;
    }
}

export function voucherUnpaid(town: Town, code: string): void {
  const voucher = voucherWith(town, code);
  if (voucher?.status === 'awaiting_payment') voucher.status = 'failed';
}
