/*
 * Sells gift codes and lets whoever holds one pay with it. A bought gift is stored at once with no
 * balance, and only `voucherPaid` in kept-vouchers.ts makes it live and fills it. Looking a code
 * up and pricing with it both pass through `voucherFor`, which counts the try and refuses a gift
 * that is unpaid or empty. `giftIn` only works out what a gift would pay; the money leaves the
 * balance in `spendGift`.
 */
import type { GiftAnswer, GiftLeft, Voucher } from '../../../src/market/gifts/types';
import { LEAST_KES } from '../../../src/places/limits';
import { kenyan, phoneNumber } from '../../../src/shell/text/phone';
import { tryAt } from '../../accounts/tries';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { type Fields, text, whole } from '../../asking/fields';
import type { Town } from '../../store/town';
import { mayAskPhone } from '../paying/asked-phones';
import { askForMoney } from '../paying/prompts';
import { asChosen } from '../paying/shown-sum';
import { type KeptVoucher, sendAnew, voucherWith } from './kept-vouchers';

/** Presents: somebody pays, and whoever has the code books with it until its money is used up. */

const MOST = 200_000;

/** A number to which the code can be sent, as international digits. */
const receiver = (body: Fields): string =>
  phoneNumber(text(body, 'to_phone')) || refuse(400, 'Write their number with its country: +44…');

/**
 * Fields are picked by name, so `person`, `idea`, `message` and `uses` stay out of the answer, as
 * would a field added to `KeptVoucher` later.
 */
const shown = ({ code, status, amount, balance, to_name, to_phone }: KeptVoucher): Voucher => ({
  code,
  status,
  amount,
  balance,
  to_name,
  to_phone,
});

export const voucherRoutes: Routes = {
  'POST vouchers': (ask): GiftAnswer => {
    const { town, body } = ask;
    const person = signedIn(ask);
    const phone = kenyan(text(body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
    mayAskPhone(town, { person: person.id, phone });
    const amount = whole(body, 'amount', LEAST_KES.gift, MOST);
    // A missing name or a bad number refuses while this object is still being built, so
    // `town.vouchers` stays as it was.
    const voucher: KeptVoucher = {
      code: reference('GIFT', 8),
      status: 'awaiting_payment',
      amount,
      balance: 0,
      person: person.id,
      uses: [],
      to_name: text(body, 'to_name') || refuse(400, 'Who is it for?'),
      to_phone: receiver(body),
      idea: text(body, 'idea'),
      message: text(body, 'message', 'gift'),
    };
    town.vouchers = [...(town.vouchers ?? []), voucher];
    const pays = { voucher: voucher.code };
    const { code, message } = askForMoney(town, { person: person.id, phone, total: asChosen(amount), pays });
    return { voucher: shown(voucher), message, code };
  },
  // Who was given one may have no account yet.
  'GET vouchers/:code': ({ town, person: reader, params, from: address }): GiftLeft => {
    // Tries are counted by account, or by address for a reader who is not signed in.
    const gift = voucherFor(town, reader?.id ?? address, params.code!, 404);
    const { code, balance, idea, message, person } = gift;
    return { code, balance, idea, message, from: town.people.find(({ id }) => id === person)?.name };
  },
  'POST vouchers/:code/number': (ask): Voucher => {
    const { id } = signedIn(ask);
    const voucher = voucherWith(ask.town, ask.params.code!);
    // An unknown code, the gift of another giver, an unpaid one and an empty one get the same
    // answer.
    if (voucher?.person !== id || voucher.status !== 'live' || !voucher.balance)
      return refuse(409, 'This gift code is used up');
    // `receiver` runs first, so a bad number refuses before the code changes. `sendAnew` changes
    // this same object, and `shown` therefore gives the new code, with the balance as it was.
    sendAnew(ask.town, voucher, receiver(ask.body));
    return shown(voucher);
  },
  'GET me/vouchers': (ask): Voucher[] => {
    const { id } = signedIn(ask);
    return (ask.town.vouchers ?? [])
      .filter(({ person }) => person === id)
      .map(shown)
      .reverse();
  },
};

const UNKNOWN = 'This gift code is not known';

/** The gift whose code somebody has, when it can pay for something. */
function voucherFor(town: Town, who: number | string, code: string, unknown = 400): KeptVoucher {
  // `right` is called only once the code has been found; a wrong code refuses before that.
  const right = tryAt(town, 'gift', who);
  const voucher = voucherWith(town, code) ?? refuse(unknown, UNKNOWN, 'code');
  right();
  if (voucher.status !== 'live') refuse(409, 'This gift code is not paid yet', 'code');
  if (!voucher.balance) refuse(409, 'This gift code is used up', 'code');
  return voucher;
}

/** What a gift code pays of a price. */
export function giftIn(town: Town, person: number, body: Fields, price: number): number {
  // No code means no gift, and no try is counted. With 1,500 left on a gift, a price of 2,000 gets
  // 1,500 and a price of 900 gets 900.
  const code = text(body, 'voucher').toUpperCase();
  if (!code) return 0;
  return Math.min(voucherFor(town, person, code).balance, price);
}

/**
 * Takes off the amount as given, so it has to be one that `giftIn` worked out. The entry in `uses`
 * is what `giftBack` later returns money from; a zero amount leaves none.
 */
export function spendGift(town: Town, code: string, order: string, amount: number): void {
  const voucher = voucherWith(town, code);
  if (!voucher || !amount) return;
  voucher.balance -= amount;
  voucher.uses.push({ order, amount });
}
