import type { Extra } from './types';
import '../shop/need.css';
import { K23 } from '../../boats/sails/state';
import { unitText } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { pictureOf } from '../../places/listing-art/picture-of';
import { priceOn, readCosts } from '../../places/prices/day-prices';
import { v42Person } from '../../places/prices/price';
import { V30 } from '../../places/state';
import { visitParty } from '../../places/visit';
import { dotted, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { chips } from '../../shell/parts/chips';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { party } from '../booking/booked';
import { alongWith, keyOf } from '../cart/along';
import { redrawCart, setDay, tickedLines, v30Add } from '../cart/cart';
import { needsDay } from '../parts';
import type { CartLine } from '../types';
import { k32Extras } from './extras-of';

/** One kind of thing that goes with a listing: who offers it, each with a button that adds it to the cart. */

const PER_PERSON = ['food', 'lunch'];

/** The listing whose extras are looked at, by its server id, and its line in the cart, where one was named. */
let beside = 0;
let named: CartLine | undefined;

/** The line for which something is wanted; of several that of which it was not added yet. */
function itsLine(id?: string): CartLine | undefined {
  const lines = V30.cart.filter(({ sid }) => sid === beside);
  const hasIt = (line: CartLine): boolean => alongWith(line).some(one => one.id === id);
  return lines.find(line => line === named) ?? lines.find(line => !hasIt(line)) ?? lines[0];
}

/** The day for which its extras are booked, once it lies in the cart for one. */
const itsDay = (id?: string): string => itsLine(id)?.date ?? '';

/** What one costs for that day. */
function costOfOne({ id, price = 0 }: Extra['items'][number]): number {
  const item = v30Item(id);
  return item ? priceOn(item, needsDay(item) ? itsDay(item.id) : '') : price;
}

export async function k32ExOpen(srvId: number, key: string, at = -1): Promise<void> {
  const known = await k32Extras({ srvId });
  const extra = known?.extras.find(one => one.key === key);
  if (!extra) return toast(html`That did not work — try again in a moment`);
  [beside, named] = [srvId, V30.cart[at]];
  const items = extra.items.flatMap(({ id }) => v30Item(id) ?? []);
  await readCosts(items.map(item => ({ item, party: { people: 1, date: itsDay(item.id) } })));
  const each = PER_PERSON.includes(key);
  openSheet(
    html`${sheetHead(serverText(extra.label), {
      sub: html`From businesses on Marhalo Zandrel. Pick what you want; you pay only for what you add.`,
    })}${each && howMany()}<ul class="sz-l">${extra.items.map(item => offer(item, each))}</ul>`,
  );
}

function offer(one: Extra['items'][number], each: boolean): Html {
  const { id, title, photo, by, unit } = one;
  const price = costOfOne(one);
  return html`<li class="x-box"><span class="ct-p">${pictureOf(id, title, '', photo)}</span><span><b>${title}</b><small class="mut">${dotted(
    by,
    price ? dotted(money0(price), unit && unitText(unit)) : html`Ask for a price`,
  )}</small></span>${
    price
      ? html`<button class="btn" aria-label="Add ${title}" ${tap('k32ExAdd', id, each)}>Add</button>`
      : html`<button class="btn" aria-label="Ask about ${title}" ${tap('xPlace', 'item', v30Item(id)?.id ?? '')}>Ask</button>`
  }</li>`;
}

// ---- for how many ----

const GROUP = 0;
const BOAT = -1;

/** A boat whose people are not known carries about so many. */
const USUAL_BOAT = 8;

const choices = (): [value: number, text: Html][] => [
  ...[1, 2, 3].map((n): [number, Html] => [n, html`${n}`]),
  [GROUP, html`${html`My group`} · ${group()}`],
  [BOAT, html`${html`Everyone on the boat`} · ${onBoat()}`],
];

const howMany = (): Html =>
  html`<fieldset class="chooser" id="k32pp"><legend>For how many?</legend>${chips('radio', 'people', choices(), [2])}</fieldset>`;

/**
 * Everybody for whom the visit is planned. Without a plan those who go along on something that lies in the cart, else as
 * many as the search was for.
 */
const group = (): number =>
  visitParty() ||
  Math.max(
    party(),
    ...tickedLines().map(
      ({ line, item }) => (line.people ?? (v42Person(item) ? line.qty : 1)) + (line.kids ?? 0),
    ),
  );

const onBoat = (): number => K23.one?.taken || USUAL_BOAT;

/** The number of people that is chosen in the open sheet. */
function k32People(): number {
  const chosen = Number($('k32pp')?.querySelector<HTMLInputElement>(':checked')?.value ?? 1);
  if (chosen === GROUP) return group();
  return chosen === BOAT ? onBoat() : chosen;
}

/** Puts an extra into the cart, by its app id or server id. */
export async function k32ExAdd(id: string | number, each: boolean): Promise<void> {
  const item = v30Item(id);
  if (!item) return toast(html`Open it from the business page to add it`);
  const qty = each ? k32People() : 1;
  const line = itsLine(item.id);
  const to = needsDay(item) ? { beside, along: line && keyOf(line) } : {};
  if (!(await v30Add(item.id, qty, true, to))) return;
  // Lunch for a trip is for its day, also when that is chosen later.
  const at = V30.cart.findIndex(one => one.id === item.id && one.beside === beside && !one.date);
  if (at >= 0 && line?.date) {
    setDay(at, line.date);
    redrawCart();
  }
  toast(qty > 1 ? html`Added: ${item.name} × ${qty}` : html`Added: ${item.name}`);
}
