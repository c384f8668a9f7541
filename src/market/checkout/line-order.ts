import { factsOf, noteOf } from '../../places/orders/booking-note';
import { unpaid } from '../../places/orders/states';
import { v42Person } from '../../places/prices/price';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { goesWith, keyOf, nameAll, needs } from '../cart/along';
import { amountOf, isShop, type Shown, saveCart, tickedLines } from '../cart/cart';
import { fullNote } from '../cart/line-row';
import { isOnlyAsked, isThere, needsYes } from '../cart/paid-now';
import { quotedFee } from '../delivery/delivery';
import { whereLine } from '../delivery/where-line';
import { leftOn } from '../gifts/gift-code';
import type { Wish } from '../paying/pay';
import { sameOrder } from '../paying/to-pay';
import { readTry } from '../paying/try';
import { termsToBook } from '../read-anew';
import { V42 } from '../state';
import type { OrderRequest } from '../types';

/** Points and a gift pay for one order: the dearest that is paid now. */
export function dearest(): Shown | undefined {
  const asked = needsYes();
  const due = (shown: Shown): number => (asked(shown) ? 0 : amountOf(shown));
  return tickedLines().sort((one, other) => due(other) - due(one))[0];
}

/** What is ordered for the lines of the cart. `note` is what the guest tells all businesses. */
export function orderOf(phone = V42.ck.phone, note = V42.ck.note): (shown: Shown) => OrderRequest {
  const paidBeside = dearest()?.line;
  return shown => requestFor(shown, phone, note, shown.line === paidBeside);
}

function requestFor(shown: Shown, phone: string, note: string, beside: boolean): OrderRequest {
  const { line, item } = shown;
  const voucher = (beside && V42.ck.voucher.trim().toUpperCase()) || undefined;
  const points = (beside && V42.ck.points) || undefined;
  return {
    item_id: line.sid ?? item.srvId!,
    qty: line.qty,
    date_for: line.date || null,
    phone,
    comes: V42.ck.comes,
    pay_now: false,
    note: noteOf(line, joined(note, line.needs)),
    facts: factsOf(line, joined(note, line.needs)),
    variant_id: line.variant,
    gift: line.gift,
    gift_msg: line.gift_msg,
    food_slot: line.slot || undefined,
    trip_code: line.trip,
    beside: line.beside,
    line: line.key,
    along: line.along,
    voucher,
    use_points: points,
    deliver: ((voucher || points) && isThere(shown) && !line.trip && quotedFee() !== null) || undefined,
    people: item.cat === 'stay' && v42Person(item) ? line.people : undefined,
    // What is brought, or goes along on a trip, has no rule and no hour of its own.
    terms: isShop(shown) || line.trip ? undefined : termsToBook(item, line),
  };
}

/** What each line costs: as its order says, once there is one, else by the listing's price. */
export function prices(): (shown: Shown) => number {
  const { orders } = readTry();
  const wanted = orderOf();
  return shown => {
    const ordered = shown.line.key ? orders.find(({ line }) => line === shown.line.key) : undefined;
    const same = ordered?.order && unpaid(ordered.order) && sameOrder(ordered.body, wanted(shown));
    return same ? ordered.order!.amount : amountOf(shown);
  };
}

/** What points and the typed gift code will pay; an order that was made with them has its own price by now. */
export function paidBeside(): { points: number; gift: number } {
  const { points: wanted, voucher } = V42.ck;
  const shown = dearest();
  const ordered = shown && readTry().orders.some(({ line, order }) => order && line === shown.line.key);
  if (!shown || ordered) return { points: 0, gift: 0 };
  const price = amountOf(shown);
  const points = Math.min(wanted, price);
  return { points, gift: Math.min(leftOn(voucher) ?? 0, price - points) };
}

export function tickedSum(): number {
  const price = prices();
  const { points, gift } = paidBeside();
  return tickedLines().reduce((sum, shown) => sum + price(shown), -points - gift);
}

/** What of it is paid now: for the rest its business says yes first. */
export function sumNow(): number {
  const [price, asked] = [prices(), needsYes()];
  const later = isOnlyAsked() ? [] : tickedLines().filter(asked);
  return later.reduce((sum, shown) => sum - price(shown), tickedSum());
}

/** How many, and what each costs. Nights of several prices have none in common, and say themselves how many they are. */
function eachOf({ line: { qty }, item }: Shown, price: number): string {
  if (price % qty === 0) return `${qty} × ${money0(price / qty)}`;
  return item.cat === 'stay' ? '' : `${qty}×`;
}

/** What is said of a line where it is paid: how many, what was chosen, and where it goes. */
export const toldOf = (shown: Shown, price: number, counts = shown.line.qty > 1): string =>
  joined(counts && eachOf(shown, price), fullNote(shown), whereLine(shown));

/** A line on its way to an order. What was `told` of it holds on when the cart, and with it the place, is gone. */
export interface Ordered extends Shown {
  told: string;
}

/** What is ordered for a line when it is paid. */
export const itemOf = (shown: Shown, wanted: ReturnType<typeof orderOf>): Wish['items'][number] => ({
  line: keyOf(shown.line),
  name: shown.item.name,
  body: wanted(shown),
  needs: needs(shown.line)?.key,
});

const hasOther = ({ line }: Shown): boolean => goesWith(line) !== undefined;

/** The ticked lines, and behind all others those that go along with one of them: by its key the town knows that. */
export function linesToOrder(): Ordered[] {
  const all = tickedLines();
  nameAll(all.map(({ line }) => line));
  saveCart();
  const lines = all.toSorted((one, other) => Number(hasOther(one)) - Number(hasOther(other)));
  const price = prices();
  return lines.map(shown => ({ ...shown, told: toldOf(shown, price(shown)) }));
}
