/*
 * Turns a written list into cart entries: the server matches the text with items, taps on the
 * drawn list change the matches, and the last form hands them to addLines together with the place.
 * K33 holds the state between these steps, and a change to its lines is followed by drawing the
 * whole list again. The typed place lives in the form's field in the meantime and is copied into
 * K33.deliver before a redraw and before the cart is filled. Buttons address a line by its index,
 * so they hold good only for the list they were drawn with.
 */
import { LETTERS } from '../../places/limits';
import type { BasketAnswer, BasketItem, BasketLine, DeliverPlace, NightAnswer } from './types';
import './basket.css';
import { atTable, unitText } from '../../places/catalogue/buying';
import { itemBySrv } from '../../places/catalogue/find';
import { whereText } from '../../places/orders/where-text';
import { costOfSold } from '../../places/prices/day-prices';
import { emptied } from '../../server/account/account';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap, value } from '../../shell/operations-table';
import { $, clear, draw } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { k35Box } from '../../shell/parts/spoken-box';
import { stepper } from '../../shell/parts/stepper';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { k29T, serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { bringTo } from '../delivery/delivery';
import { k37Spot, lastPlace } from '../delivery/last-place';
import { addLines } from './add-lines';

/** A basket that is written as one text: the town finds who has each thing today. */

interface Line extends BasketLine {
  /** How many were asked for, where their seller packs them otherwise. */
  pieces?: number;
}

export const K33 = {
  lines: [] as Line[],
  /** What nobody sells. */
  missing: [] as string[],
  night: false,
  /** Where it goes. */
  deliver: '',
  /** The area of that place, when the town knows it. */
  area: '',
};

export function k33Basket(text = ''): void {
  // The sheet starts without the last list, but with the place that was used last already filled
  // in.
  Object.assign(K33, { lines: [], missing: [], night: false, deliver: lastPlace.get() });
  openSheet(
    html`${sheetHead(html`Just tell us what you want`, {
      sub: html`We find who has each thing today, put it in one list, and a runner brings it.`,
    })}<form novalidate ${on('submit', 'k33Find', self)}><label class="field">Your list${k35Box(
      html`<textarea name="text" rows="3" maxlength="${LETTERS.shoppingList}" dir="auto" placeholder="e.g. 2 double coffees, 30 hot samosas, a pack of korosho, achari">${text}</textarea>`,
    )}</label><button class="btn gold wide">Find it</button></form><div id="k33r"></div>`,
  );
}

export async function k33Find(form: HTMLFormElement): Promise<void> {
  if (!SV.on) return void xOffline();
  await sendForm(form, 'text', async () => {
    const {
      lines,
      missing = [],
      night = false,
    } = await api<BasketAnswer>('POST', 'basket/parse', {
      text: typed(form, 'text'),
    });
    // The server may leave out the other sellers; the empty list stands first so that a list in
    // the answer replaces it, and row and k33Other can rely on having one.
    Object.assign(K33, { missing, night, lines: lines.map(line => ({ others: [], ...line })) });
    k33Draw();
    $('k33r')?.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
  });
}

// ---- the list ----

const priceOf = ({ price, unit }: BasketItem): Html => html`${money(price)} ${unitText(unit || undefined)}`;

/** Nobody brings it: it is eaten where it is cooked. */
function eatenThere({ id }: BasketItem): boolean {
  // An item that the catalogue doesn't find counts as one that is brought.
  const item = itemBySrv(id);
  return item !== undefined && atTable(item);
}

const row = ({ item, qty, others }: BasketLine, at: number): Html =>
  html`<li class="x-box"><div><b>${item.title}</b><small>${item.by} · ${priceOf(item)}</small>${
    eatenThere(item) && html`<small>${whereText({ at: 'table', text: item.by })}</small>`
  }${
    others.length > 0 &&
    html`<button type="button" class="link" ${tap('k33Other', at)}>another kitchen</button>`
  }</div>${stepper(qty, tap('k33Q', at, -1), tap('k33Q', at, 1))}</li>`;

const total = (): number =>
  K33.lines.reduce((sum, { qty, item }) => sum + costOfSold(item.id, { qty }, item.price), 0);

/**
 * One such line is enough to ask for a place; for an empty list this is false.
 */
const someBrought = (): boolean => K33.lines.some(({ item }) => !eatenThere(item));

/**
 * The field for the place is hidden, not left out, when all is eaten there: k33Draw and k33Cart
 * read it from the form in either case.
 */
const toCart = (): Html =>
  html`<form novalidate ${on('submit', 'k33Cart', self)}><label class="field" ${!someBrought() && 'hidden'}>Deliver to<input name="place" data-keeps maxlength="150" autocomplete="off" placeholder="Your hotel or house, like Fort Lane House" value="${K33.deliver}" ${on(
    'input',
    'k33Places',
    value,
  )} ${on('change', 'k37Spot', value)}></label><div id="k33p" class="chip-row hscroll"></div>${
    K33.night &&
    html`<p class="ck-e k33n">It is night: we deliver small essentials in Shela and the Old Town. Cooked food waits for the morning.</p>`
  }<p class="k33t"><span>${label('Together|sum')}</span><b>${money(total())}</b></p>${someBrought() && html`<p class="mut">Delivery is added in the cart, by the tide and the place.</p>`}<button class="btn gold wide">Put it in my cart</button></form>`;

function k33Draw(): void {
  const { lines, missing } = K33;
  const form = document.querySelector<HTMLFormElement>('#k33r form');
  // Drawing replaces the form, so what was typed has to be saved first; toCart below puts it back.
  // On the first draw there is no form yet and the place from k33Basket stands.
  if (form) K33.deliver = typed(form, 'place');
  draw(
    $('k33r'),
    html`${lines.length > 0 && html`<ul class="k33l">${lines.map(row)}</ul>`}${
      missing.length > 0 &&
      html`<p class="k33m">${html`Not on Marhalo Zandrel yet: ${missing.join(', ')}.`} ${SV.user !== null && html`We will tell you when someone adds it.`}</p>`
    }${lines.length > 0 && toCart()}`,
  );
}

export function k33Q(at: number, by: number): void {
  const line = K33.lines[at];
  if (!line) return;
  line.qty += by;
  // A count chosen by hand replaces the one asked for: 3 packs of 10 raised to 4 are carried to
  // the next seller as 40 pieces, not 30.
  line.pieces = undefined;
  // The lines behind a removed one move up by one, and the redraw gives their buttons the new
  // indexes.
  if (line.qty <= 0) K33.lines.splice(at, 1);
  k33Draw();
}

/** The next seller of the same thing; as many of it as before, however they pack it. */
export function k33Other(at: number): void {
  const line = K33.lines[at];
  const next = line?.others.shift();
  if (!line || !next) return;
  // Kept from the first change on, so that rounding doesn't pile up: 30 pieces in packs of 4 are 8
  // packs, which hold 32, and a next seller with packs of 10 still gets 3 packs instead of 4.
  line.pieces ??= line.qty * (line.item.pack ?? 1);
  // The seller who was shown goes to the end of the queue, so repeated taps go round all of them.
  line.others.push(line.item);
  Object.assign(line, { item: next, qty: Math.ceil(line.pieces / (next.pack ?? 1)) });
  k33Draw();
}

// ---- where it goes ----

const PAUSE = 250;
/**
 * One timer for the field: each new letter cancels the search that is still waiting.
 */
let search: ReturnType<typeof setTimeout> | undefined;

/** Known places for what is typed, once the typing rests. */
export function k33Places(text: string): void {
  clearTimeout(search);
  // The area belonged to the earlier text and must not go along with the new one.
  K33.area = '';
  const asked = text.trim();
  if (asked.length < 2) return clear($('k33p'));
  search = setTimeout(async () => {
    const answer = await api<{ places: DeliverPlace[] }>(
      'GET',
      `deliver-places?q=${encodeURIComponent(asked)}`,
    ).catch(() => undefined);
    // Drops a failed search, an answer to a text that has changed since, and one that comes when
    // the field is gone.
    if (!answer || placeField()?.value.trim() !== asked) return;
    // A name typed in full counts as chosen, in capitals or not, so its area is known without a
    // tap.
    const same = answer.places.find(({ name }) => name.toLowerCase() === asked.toLowerCase());
    K33.area = same?.area ?? '';
    draw(
      $('k33p'),
      html`${answer.places.map(
        ({ name, area }) =>
          html`<button type="button" ${tap('basketPlace', name, area)}>${name} · ${area}</button>`,
      )}`,
    );
  }, PAUSE);
}

/**
 * Looked up anew each time, since a redraw puts another field in its place.
 */
const placeField = (): HTMLInputElement | null => document.querySelector('#k33r [name="place"]');

export function basketPlace(name: string, area: string): void {
  // A value set by code fires neither input nor change: the area set next is not wiped by
  // k33Places, and k37Spot has to be called here.
  placeField()!.value = name;
  K33.area = area;
  k37Spot(name);
  clear($('k33p'));
}

function zoneOf(text: string): string {
  // The old town is tried first, so a text that names both it and Shela goes there. No place at
  // all counts as Shela, and any other text is sent as it is.
  if (/old town|zandrel town/i.test(text)) return 'Zandrel Old Town';
  return !text || /shela/i.test(text) ? 'Shela' : text;
}

/** Why nothing can be brought now; a check that fails stands in nobody's way. */
async function refusedAtNight(): Promise<string | undefined> {
  if (!K33.night) return undefined;
  // Reads K33.deliver, so the caller has to store the typed place before it asks.
  const asked = { zone: zoneOf(K33.deliver), total: total() };
  const answer = await api<NightAnswer>('POST', 'night/check', asked).catch(() => ({ ok: true, why: '' }));
  // A refusal without a reason gets a general one, because undefined means that nothing stands in
  // the way.
  return answer.ok ? undefined : answer.why || k29T('That did not work — try again in a moment');
}

export const k33Cart = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'place', async () => {
    K33.deliver = typed(form, 'place');
    k37Spot(K33.deliver);
    const why = await refusedAtNight();
    if (why !== undefined) return toast(html`${serverText(why)}`, 4000);
    // Falsy when nothing has to be brought or no place was given; then the cart is told no place
    // and the message names none.
    const to = someBrought() && K33.deliver;
    // addLines would skip unknown items too; sorting them out first tells two failures apart. If
    // items were known but none went in, the sheet stays open without a message; if none was
    // known, the person is sent to Food.
    const known = K33.lines.filter(({ item }) => itemBySrv(item.id));
    const added = await addLines(known.map(({ item, qty }) => ({ item_id: item.id, qty })));
    if (known.length && !added) return;
    const stays = closeSheetOf(form);
    if (!added) return toast(html`Open Food to add these`);
    // The place is handed over before the cart is opened below.
    if (to) bringTo(to, K33.area);
    const things = html`${added} [thing|things] in your cart`;
    toast(to ? html`${things} · ${html`to ${to}`}` : things);
    if (stays) run(call('v30Cart'));
  });

/** Whoever is gone took the address along. */
export function forgetBasket(): () => void {
  // The stored place is removed at once; the fields of K33 are left to the function that is
  // returned.
  lastPlace.remove();
  return emptied(K33, { lines: [], missing: [], deliver: '' });
}
