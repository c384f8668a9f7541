import { noteOf, ownWords } from '../../places/orders/booking-note';
import { unpaid } from '../../places/orders/states';
import { v42Person } from '../../places/prices/price';
import { newKey } from '../../server/requests/outbox';
import { joined } from '../../shell/text/text';
import { amountOf, isShop, type Shown, saveCart, tickedLines } from '../cart/cart';
import { needsYes } from '../cart/paid-now';
import { quotedFee } from '../delivery/delivery';
import { leftOn } from '../gifts/gift-code';
import { readTry, sameOrder } from '../paying/try';
import { V42 } from '../state';
import type { OrderRequest } from '../types';

const due = (shown: Shown): number => (needsYes(shown) ? 0 : amountOf(shown));

/** A gift pays for one order: the dearest that is paid now. */
const giftFor = (line: Shown['line']): string | undefined => {
  const [dearest] = tickedLines().sort((one, other) => due(other) - due(one));
  return (dearest?.line === line && V42.ck.voucher.trim().toUpperCase()) || undefined;
};

/** What is ordered for a line of the cart. `note` is what the guest tells all businesses. */
export const orderOf = (shown: Shown, phone = V42.ck.phone, note = V42.ck.note): OrderRequest => {
  const { line, item } = shown;
  const voucher = giftFor(line);
  return {
    item_id: line.sid ?? item.srvId!,
    qty: line.qty,
    date_for: line.date || null,
    phone,
    pay_now: false,
    note: joined(noteOf(line, note), ownWords(line.needs ?? '')),
    variant_id: line.variant,
    gift: line.gift,
    gift_msg: line.gift_msg,
    food_slot: line.slot || undefined,
    trip_code: line.trip,
    voucher,
    deliver: (voucher && isShop(shown) && !line.trip && quotedFee() !== null) || undefined,
    people: item.cat === 'stay' && v42Person(item) ? line.people : undefined,
  };
};

/** What each line costs: as its order says, once there is one, else by the listing's price. */
export function prices(): (shown: Shown) => number {
  const { orders } = readTry();
  return shown => {
    const ordered = shown.line.key ? orders.find(({ line }) => line === shown.line.key) : undefined;
    const same = ordered?.order && unpaid(ordered.order) && sameOrder(ordered.body, orderOf(shown));
    return same ? ordered.order!.amount : amountOf(shown);
  };
}

/** What the typed gift code will pay; an order that was made with it has its own price by now. */
export function giftOff(): number {
  const { orders } = readTry();
  const given = tickedLines().find(({ line }) => giftFor(line));
  const ordered = given && orders.some(({ line, order }) => order && line === given.line.key);
  return given && !ordered ? Math.min(leftOn(V42.ck.voucher), amountOf(given)) : 0;
}

export function tickedSum(): number {
  const price = prices();
  return tickedLines().reduce((sum, shown) => sum + price(shown), -giftOff());
}

/** The ticked lines, each with the key by which its order is known from now on. */
export function linesToOrder(): Shown[] {
  const lines = tickedLines();
  for (const { line } of lines) line.key ??= newKey();
  saveCart();
  return lines;
}
