import '../cart/cart.css';
import '../checkout/checkout.css';
import './booking.css';
import { v30Item } from '../../places/catalogue/find';
import { seen } from '../../places/catalogue/phone-lists';
import { qzSec, v42Dated, v42Person } from '../../places/categories/sections';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type CalendarPick, cal } from '../../shell/calendar/calendar';
import { add, nice } from '../../shell/calendar/dates';
import type { Block } from '../../shell/explore/explore-sheet';
import { hookPoint } from '../../shell/hooks';
import { type Html, html, nothing } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text';
import { toast } from '../../shell/toast';
import { notices, noticesHTML } from '../../town/conditions/notices';
import { between, joined, v42CartAdd } from '../cart/cart';
import { counted, smallPicture, soldBy, stepper } from '../parts';
import { lineAmount } from '../price';
import { V42, V44 } from '../state';
import { type Booked, bookedDays, bookedLines, chosenRooms, nightRuns, roomsOf, totalOf } from './booked';
import { readExtras } from './booking-extras';

/** The sheet in which a listing gets its days, people or quantity before it goes into the cart. */

const peopleRow = (): Html => html`<div class="bk-r"><span>People</span>${v42Step('v42BN', V42.n)}</div>`;

export const v42Step = (name: 'v42BN' | 'v42BQ', value: number): Html =>
  stepper(value, tap(name, -1), tap(name, 1));

function room(item: CatalogueItem): Html {
  const on = V42.bk!.pick[item.id] === true;
  const nights = nightRuns().reduce((sum, run) => sum + run.nights, 0);
  const price = lineAmount({ qty: Math.max(1, nights), people: V42.n }, item);
  return html`<button type="button" class="pick-b bk-room" aria-pressed="${String(on)}" ${tap('v42Room', item.id)}><span><b class="no-sw">${item.name}</b><small>${joined(
    item.unit && `per ${item.unit}`,
    item.halal ? 'Halal' : '',
    'Free cancellation',
  )}</small></span><span class="bk-p"><b>${money0(price)}</b><small>${nights ? counted(nights, 'night') : 'per night'}</small><i>${
    on ? 'Selected ✓' : 'Select'
  }</i></span></button>`;
}

const time = (at: string): Html =>
  html`<button type="button" aria-pressed="${String(V42.bk!.t === at)}" ${tap('v42Time', at)}>${at}</button>`;

function choices(item: CatalogueItem): Html {
  const { q, times } = V42.bk!;
  const quantity = (label: string): Html =>
    html`<div class="bk-r"><span>${label}</span>${v42Step('v42BQ', q)}</div>`;
  if (item.cat === 'shop') return quantity('Quantity');
  if (item.cat === 'stay') {
    const rooms = roomsOf(item);
    return html`${peopleRow()}${rooms.length > 0 && html`<h3>Rooms & prices</h3>${rooms.map(room)}`}`;
  }
  return html`${times.length > 0 && html`<fieldset class="chooser"><legend>Time</legend>${times.map(time)}</fieldset>`}${
    v42Person(item) ? peopleRow() : quantity('How many')
  }`;
}

/** The part of the sheet that follows every choice; other features add their blocks. */
export const v42BookHTML = hookPoint('v42BookHTML', (): Block[] => {
  const item = V42.bk && v30Item(V42.bk.id);
  return item ? [{ name: 'choices', markup: choices(item) }] : [];
}, ['people and food on board', 'least price', 'children on board', 'shared trip']);

function summary(item: CatalogueItem, lines: Booked[]): string {
  const { q, t, times } = V42.bk!;
  if (item.cat === 'shop') return `${q} ×`;
  if (item.cat === 'stay') {
    const nights = nightRuns().reduce((sum, run) => sum + run.nights, 0);
    return joined(
      counted(chosenRooms(item).length, 'room'),
      nights ? counted(nights, 'night') : 'Pick your dates',
    );
  }
  if (!lines.length) return 'Pick a date';
  return joined(
    lines.length > 1 ? `${lines.length} days` : nice(lines[0]!.date),
    t || (times.length ? 'Pick a time' : ''),
  );
}

function foot(item: CatalogueItem): Html {
  const { t, times } = V42.bk!;
  const lines = bookedLines(item);
  const sum = totalOf(lines);
  const ready = lines.length > 0 && (!times.length || Boolean(t));
  const asks = item.cat !== 'shop' && item.bookType !== 'instant';
  return html`<div class="ct-sum"><span>${summary(item, lines)}</span><b>${sum ? money0(sum) : '—'}</b></div><button class="btn gold wide" ${tap(
    'v42BAdd',
  )} ${!ready && 'disabled'}>${item.cat === 'shop' ? 'Add to cart' : 'Book'}</button><p class="mut">${
    asks
      ? 'The business confirms first. Nothing is charged until then.'
      : 'Fees included · nothing is charged until you pay'
  }</p>`;
}

/** Draws again what depends on the choices; the calendar keeps itself. */
export function v42BRe(): void {
  const item = V42.bk && v30Item(V42.bk.id);
  if (!item) return;
  draw($('k42c1'), html`${v42BookHTML().map(({ markup }) => markup)}`);
  draw($('k42f'), foot(item));
}

export function v44BMount(): void {
  const box = $('k44c');
  const { bk } = V42;
  const item = bk && v30Item(bk.id);
  if (!box || !item) return;
  const pick = V44.bsel;
  const modes = item.cat === 'stay' ? (['range', 'months'] as const) : (['days', 'range'] as const);
  const mode = modes.find(one => one === pick?.mode) ?? modes[0];
  cal(box, {
    modes: [...modes],
    mode,
    a: pick?.a || V42.a,
    b: pick?.b || V42.b,
    days: pick?.mode === 'days' ? pick.dates : V42.a ? [V42.a] : [],
    months: pick?.months ?? [],
    avail: bk.av,
    onChange: picked,
  });
  void v44Notes(bookedDays(), 'k44bn');
}

/** Puts what is good to know about days into a box, once it is known. */
export async function v44Notes(dates: string[], box: string): Promise<void> {
  const asked = dates.join(' ');
  const place = $(box);
  if (!place) return;
  place.dataset.days = asked;
  const all = await notices(dates);
  if (place.dataset.days === asked) draw(place, html`${noticesHTML(all)}`);
}

function picked(pick: CalendarPick): void {
  V44.bsel = pick;
  V42.a = pick.a;
  if (pick.mode !== 'days') V42.b = pick.b;
  v42BRe();
  void v44Notes(pick.dates, 'k44bn');
}

/** Opens the booking sheet; what the server knows of days and times is added when it comes. */
export const v42Book = hookPoint(
  'v42Book',
  async (id: string): Promise<void> => {
    const item = v30Item(id);
    if (!item) return;
    seen(item);
    V44.bsel = V44.sel?.dates.length ? { ...V44.sel } : null;
    const bk = { id: item.id, t: '', q: 1, av: {}, times: [], pick: { [item.id]: true } };
    V42.bk = bk;
    if (item.cat === 'stay' && V42.a && !V42.b) V42.b = add(V42.a, 2);
    openSheet(
      html`<div id="k42b" class="bk">${sheetHead(item.name, {
        sub: soldBy(item),
        picture: html`<span class="ct-p">${smallPicture(item)}</span>`,
      })}<div id="k42n"></div>${item.cat !== 'shop' && html`<div id="k44c"></div>`}<div id="k42c1"></div><div id="k44bn"></div><div id="k42x"></div><div id="k42f" class="ct-f">${nothing}</div></div>`,
    );
    v44BMount();
    v42BRe();
    if (SV.on && item.srvId) await Promise.all([readDays(item), readExtras(item)]);
  },
  ['boats and tides'],
);

async function readDays(item: CatalogueItem): Promise<void> {
  const { bk } = V42;
  if (!bk || !v42Dated(item)) return;
  const read = <T>(path: string): Promise<Partial<T>> =>
    api<T>('GET', `items/${item.srvId}${path}`).catch((): Partial<T> => ({}));
  const [{ days = {} }, { times = [] }] = await Promise.all([
    read<{ days: Record<string, string> }>('/availability'),
    read<{ times: string[] }>(''),
  ]);
  Object.assign(bk, { av: days, times, t: times.length === 1 ? times[0] : '' });
  if (V42.bk !== bk) return;
  v44BMount();
  v42BRe();
}

// ---- the buttons ----

export function v42BN(by: number): void {
  Object.assign(V42, { n: between(1, V42.n + by, 30), nSet: true });
  v42BRe();
}

export function v42BQ(by: number): void {
  V42.bk!.q = between(1, V42.bk!.q + by, 50);
  v42BRe();
}

export function v42Room(id: string): void {
  const { pick } = V42.bk!;
  pick[id] = !pick[id];
  v42BRe();
}

export function v42Time(at: string): void {
  V42.bk!.t = at;
  v42BRe();
}

/** Puts the open booking into the cart: a product stays there, everything else goes on to the checkout. */
export function v42BAdd(): void {
  const item = V42.bk && v30Item(V42.bk.id);
  if (!item) return;
  const lines = bookedLines(item);
  if (!lines.length) return toast(html`Pick your dates first`);
  for (const { item: one, qty, date, note, extras } of lines) v42CartAdd(one, qty, date, note, extras);
  closeSheet();
  if (item.cat === 'shop') toast(html`In your cart`);
  else run(call('v42Checkout') as Action);
  if (qzSec(item) === 'exp') askWhatElse();
}

/** The checkout stands when it is asked what else the trip needs, ms. */
const ASK_AFTER = 700;

/** Who has gone on by then is not held up: the next booking asks again. */
function askWhatElse(): void {
  const asking = setTimeout(() => run(call('v45Xsell')), ASK_AFTER);
  for (const type of ['pointerdown', 'keydown'])
    addEventListener(type, () => clearTimeout(asking), { once: true, capture: true });
}
