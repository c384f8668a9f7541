/*
 * Draws the screen on which a kitchen works, with tabs for its orders, its menu and its limits in
 * one frame. v346Kitchen sets the tab and draws the frame, then load runs the reader of that tab
 * and fills in the result. The readers begin with readWork, which also notes the slug of the
 * kitchen in `shown`. Saving leans on what a reader left behind: the limits form is saved against
 * `read` and a dish against `menu`, so a form has to come from its reader before it can be sent.
 */
import type { OwnItem } from '../../business/types';
import { unitText } from '../../places/catalogue/buying';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, input, numberIn, typed } from '../../shell/parts/form';
import { empty } from '../../shell/parts/parts';
import { mayLeave, typedForms, typeFormsAgain } from '../../shell/sheets/unsent';
import { money0 } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { drawRead, followFood, isNew } from './follow';
import { v346Kitchens } from './kitchens';
import { v346Acts } from './moves';
import { openButton, stageText, when, workCard } from './order-parts';
import { V346 } from './state';
import type { FoodOrder, KitchenLimits } from './types';

/** The one screen of a kitchen: its orders, its menu, and what it can do. */

const VIEW = 'foodKitchen';

/**
 * Missing `limits` is taken to mean that the person runs no kitchen. A missing `kitchen` leaves
 * the menu empty, and no items are asked for.
 */
interface KitchenWork {
  kitchen?: { name: string; slug: string };
  orders: FoodOrder[];
  limits?: KitchenLimits;
}

/**
 * The key is what V346.tab holds, and load looks it up without a fallback, so a tab that is not in
 * this table would make load fail. The readers are function declarations, which is why they can be
 * named here, above their bodies.
 */
const TABS: [key: string, name: Word, load: () => Promise<Html>][] = [
  ['orders', 'Orders', ordersTab],
  ['menu', 'Menu', menuTab],
  ['limits', 'Limits & hours', limitsTab],
];

/** The order that somebody was told of. */
let meant = '';

/** The page of somebody who cooks: orders, dishes, hours; one order can be brought into sight. */
export function v346Kitchen(tab = V346.tab, code = ''): void {
  // Going to another tab replaces the forms that stand there, so mayLeave decides before anything
  // is changed. The same tab needs no question, because load puts back what was typed.
  if (tab !== V346.tab && !mayLeave($('foodK'))) return;
  V346.tab = tab;
  meant = code;
  const body = v30View(VIEW, 'My kitchen');
  if (isNew(body, tab))
    draw(
      body,
      html`<div class="seg">${TABS.map(
        ([key, name]) =>
          html`<button aria-pressed="${String(key === tab)}" ${tap('v346Kitchen', key)}>${label(name)}</button>`,
      )}</div><div id="foodK"><p class="mut" role="status">…</p></div>`,
    );
  void load();
  followFood();
}

async function load(): Promise<void> {
  // Noted before the wait, because V346.tab can change while the answer is on its way.
  const { tab } = V346;
  const [, , read] = TABS.find(([key]) => key === tab)!;
  // A failure becomes a plain value, so drawRead gets either the content or the error to show.
  const content = await read().catch((error: Error) => error);
  // Somebody has gone to another tab meanwhile, and this answer would land under the wrong one.
  // `meant` stays set for the load that follows.
  if (V346.tab !== tab) return;
  // Taken after the wait and just before drawing, so that words typed during the request are kept,
  // too.
  const typed = typedForms($('foodK'));
  drawRead($('foodK'), content);
  typeFormsAgain($('foodK'), typed);
  if (meant)
    document.querySelector(`#foodK [data-code="${CSS.escape(meant)}"]`)?.scrollIntoView({ block: 'center' });
  // Cleared after one drawing, found or not; otherwise the next refresh would pull the page back
  // to that order.
  meant = '';
}

/** New orders come while the screen is open. What somebody is typing is left alone. */
export const kitchenAgain = (): unknown => V346.tab === 'orders' && load();

/** The kitchen that shows: of several the one that is worked on. */
let shown = '';

/**
 * Besides giving the work back it sets `shown`, which v346Limits needs for its path: the limits go
 * to the kitchen that was read, even if another business has been chosen since.
 */
async function readWork(): Promise<KitchenWork> {
  const work = await api<KitchenWork>('GET', ofBusiness(workedOn(), 'kitchen/orders'));
  shown = work.kitchen?.slug ?? '';
  return work;
}

const addDish = (): Html => html`<button class="btn gold" ${tap('v322Add')}>Add a listing</button>`;

const noKitchen = (): Html =>
  empty(
    html`You run no kitchen here.`,
    html`<p>A kitchen begins with its first dish, once the team has approved it.</p>${addDish()}`,
  );

async function ordersTab(): Promise<Html> {
  const { orders, limits } = await readWork();
  if (!limits) return noKitchen();
  if (!orders.length) return empty(html`No orders now. New orders come with an alert.`, false);
  return html`<ul class="fo-l">${orders.map(order)}</ul>`;
}

/**
 * Parts that do not apply come out falsy instead of as text. The line on what to put right shows
 * only in the stage cooking, and only while `check_ok` is not set.
 */
function order(one: FoodOrder): Html {
  const { code, trip, extra_of, stage, check_ok, check_note } = one;
  return workCard(one, {
    lines: [
      html`${code} · ${when(one)}${trip && html` · ${html`sail ${trip}`}`}${extra_of && html` · ${html`extra for ${extra_of}`}`}`,
      html`<b>${stageText(one)}</b>`,
      stage === 'cooking' && !check_ok && html`<b class="bad">Put right: ${check_note}</b>`,
    ],
    more: html`${v346Acts(one)}${openButton(code)}`,
  });
}

// ---- what it can do ----

/** Guests are still served as before. */
const unsent = (): Html => html`<p class="unsent">Not saved yet</p>`;

/**
 * These words label the fields of the form and also go to saveShared. With `satisfies` the
 * compiler still checks the names, while each value stays a plain string that field and label can
 * take.
 */
const LIMITS = {
  paused: 'Not taking orders today',
  open_time: 'Opens',
  last_time: 'Last order',
  day_cap: 'Portions a day, at most',
  min_order: 'Smallest order (KES)',
  bulk_qty: 'A bulk order is',
  bulk_hours: 'Notice for bulk (hours)',
  villages: 'Villages you deliver to',
} satisfies Names<Limits>;

/**
 * `mark` has no field in the form; it stays in `read`, which is handed to saveShared as a whole.
 */
type Limits = Omit<KitchenLimits, 'mark'>;

/** The limits as the form began with them. */
let read: KitchenLimits;

/**
 * A limit of 0 shows as an empty field, and v346Limits turns an empty field into 0 again, since
 * Number('') is 0. A `day_cap` of 20 shows as 20.
 */
const number = (name: keyof Limits, value: number): Html =>
  field('whole', name, LIMITS[name], { value: String(value || '') });

const time = (name: keyof Limits, value: string): Html =>
  field('text', name, LIMITS[name], { value, more: html`type="time"` });

async function limitsTab(): Promise<Html> {
  const { limits } = await readWork();
  if (!limits) return noKitchen();
  read = limits;
  const { open_time, last_time, day_cap, min_order, bulk_qty, bulk_hours, villages, paused } = limits;
  return html`<form class="fo-f" novalidate ${on('submit', 'v346Limits', self)}><p class="mut">Orders inside these limits are paid at once; the kitchen still accepts each one.</p><label class="check"><input type="checkbox" name="paused" ${
    paused && 'checked'
  }>${label(LIMITS.paused)}</label><div class="fo-2">${time('open_time', open_time)}${time('last_time', last_time)}${number(
    'day_cap',
    day_cap,
  )}${field('price', 'min_order', LIMITS.min_order, { value: String(min_order) })}${number('bulk_qty', bulk_qty)}${number(
    'bulk_hours',
    bulk_hours,
  )}</div>${field('text', 'villages', LIMITS.villages, {
    value: villages,
    placeholder: html`Shela, Zandrel Town`,
    more: html`maxlength="200"`,
  })}${unsent()}<button class="btn gold wide">Save</button></form>`;
}

const NUMBERS = ['day_cap', 'min_order', 'bulk_qty', 'bulk_hours'] as const;

/**
 * Sends the limits as one set. Afterwards the list of kitchens is read again by force, because
 * v346Kitchens would otherwise keep its old answer for up to five minutes.
 */
export const v346Limits = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'villages', async () => {
    // Object.fromEntries forgets which names it was given, hence the cast; NUMBERS has to hold the
    // numeric limits for it to be true.
    const numbers = Object.fromEntries(NUMBERS.map(name => [name, Number(typed(form, name))])) as Pick<
      Limits,
      (typeof NUMBERS)[number]
    >;
    const limits = {
      open_time: typed(form, 'open_time'),
      last_time: typed(form, 'last_time'),
      ...numbers,
      villages: typed(form, 'villages'),
      paused: input(form, 'paused').checked,
    };
    const saved = await saveShared(read, limits, LIMITS, body =>
      api<KitchenLimits>('POST', ofBusiness(shown, 'kitchen/limits'), body),
    );
    // Without a saved answer there is no toast and no new reading, which leaves the form and
    // `read` as they were.
    if (!saved) return false;
    toast(html`Saved`);
    // What a colleague has changed stands in the form, too.
    await Promise.all([load(), v346Kitchens(true)]);
  });

// ---- its menu ----

/** The dishes as they were last read. */
let menu: OwnItem[] = [];

/**
 * The two requests run one after the other, because the second needs the slug from the first.
 * Listings of other kinds are left out, so `menu` holds food alone.
 */
async function menuTab(): Promise<Html> {
  const { kitchen } = await readWork();
  const all = kitchen ? await api<OwnItem[]>('GET', ofBusiness(kitchen.slug, 'provider/items')) : [];
  menu = all.filter(({ kind }) => kind.startsWith('food.'));
  return html`<p class="mut">Change the price, how many portions are left today, or take a dish off the menu. New dishes: Add a listing in Me.</p><p class="ck-e"><b>Sold out today?</b> Write 0 under “Left today”: tomorrow guests can order it again.</p>${
    menu.length ? html`<div class="fo-l">${menu.map(dish)}</div>` : empty(html`No dishes yet.`, addDish())
  }`;
}

/**
 * The values written here become the defaults of the inputs, and v346Dish tells by them what was
 * changed. A stock of null shows as empty, meaning no limit, while 0 shows as 0. Any status other
 * than live leaves the box unticked.
 */
const dish = ({ id, title, unit, price, stock, status }: OwnItem): Html =>
  html`<form class="x-box x-lines fo fo-m" novalidate ${on('submit', 'v346Dish', id, self)}><h3>${title}${unit && html` <small>${unitText(unit)}</small>`}</h3><label class="check"><input type="checkbox" name="on" ${
    status === 'live' && 'checked'
  }>On</label>${field('price', 'price', html`KES`, {
    value: String(price),
    more: html`min="1" required`,
  })}${field('whole', 'stock', 'Left today', {
    value: stock == null ? '' : String(stock),
    placeholder: html`no limit`,
  })}<button class="btn gold">Save</button>${unsent()}</form>`;

type Quick = Pick<OwnItem, 'price' | 'stock' | 'status'>;

/**
 * Each entry is a label and a way to show the value. Only a missing count reads as no limit; 0
 * left stays 0.
 */
const QUICK: Names<Quick> = {
  price: ['Price', money0],
  stock: ['Left today', (left: number | null) => left ?? html`no limit`],
  status: ['On the menu', (status: string) => (status === 'live' ? html`Yes` : html`No`)],
};

/** Only what was changed is sent: meanwhile portions may have been sold, and a new dish may wait for the team. */
export function v346Dish(id: number, form: HTMLFormElement): unknown {
  return sendForm(form, 'price', async () => {
    const [on, price, stock] = [input(form, 'on'), input(form, 'price'), input(form, 'stock')];
    // With the price changed from 500 to 600 and the rest untouched, this is just { price: 600 },
    // as spreading false adds nothing. `stock` is sent as null when numberIn finds no number,
    // which lifts the limit.
    const changes: Partial<Quick> = {
      ...(price.value !== price.defaultValue && { price: numberIn(price) }),
      ...(stock.value !== stock.defaultValue && { stock: numberIn(stock) ?? null }),
      ...(on.checked !== on.defaultChecked && { status: on.checked ? 'live' : 'hidden' }),
    };
    const saved = await saveShared(menu.find(one => one.id === id)!, changes, QUICK, body =>
      api<OwnItem>('PATCH', `items/${id}`, body),
    );
    if (!saved) return false;
    // The next save of this dish starts from what the server answered, not from what was read when
    // the tab opened.
    menu = menu.map(one => (one.id === id ? saved : one));
    // Value and default are set together, so the field counts as unchanged and a second press does
    // not send the same price again. The same holds for the stock and the box below.
    price.value = price.defaultValue = String(saved.price);
    stock.value = stock.defaultValue = String(saved.stock ?? '');
    on.checked = on.defaultChecked = saved.status === 'live';
    toast(html`Saved`);
  });
}
