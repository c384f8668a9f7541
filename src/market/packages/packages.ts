import './packages.css';
import { itemBySrv } from '../../places/catalogue/find';
import { MOST_PEOPLE } from '../../places/limits';
import { lookAtOrders } from '../../places/orders/my-orders';
import { termsOfBundle } from '../../places/orders/terms';
import type { Guests } from '../../places/prices/price';
import { guestsOf } from '../../places/visit';
import { needAccount } from '../../server/account/need-account';
import { v9Team } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { orNewPrice } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap, value } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { choice, field, fieldError, input, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { dayOut } from '../booking/day-out';
import { backTogether } from '../offers/rules';
import type { Bundle, BundleBooked } from '../offers/types';
import { placeField } from '../parts';
import { v30Poll } from '../paying/follow';
import { V42 } from '../state';

/** Favourite things of several businesses, booked together for one price. */

/** What was listed last, each at the price of its day. */
export let listed: Bundle[] = [];

type Thing = Bundle['items'][number];

/** What begins at several hours is booked for one of them, and who comes to the guest has to know more. */
const asksMore = ({ times = [], hour, comes }: Thing): boolean => times.length > 1 || Boolean(hour || comes);

const hour = ({ id, title, times = [], hour: free }: Thing): Html | false =>
  times.length > 1
    ? choice(
        `time${id}`,
        html`${title}`,
        times.map(time => [time, html`${time}`]),
      )
    : free === true && html`<label class="field">${title}<input type="time" name="time${id}"></label>`;

/** The chosen hours, by the things that they are for. */
const hours = (form: HTMLFormElement): Record<string, string> =>
  Object.fromEntries(
    [...form.querySelectorAll<HTMLInputElement>('[name^="time"]')].map(({ name, value }) => [
      name.replace('time', ''),
      value,
    ]),
  );

/** Until when money comes back for each thing. */
function itsRules({ items }: Bundle, day: string): Html | false {
  const sold = items.flatMap(({ id = 0, title: name, rule }) => {
    const item = itemBySrv(id);
    return day && (item || rule) ? { sold: { ...item, name, rule }, day } : [];
  });
  return sold.length > 0 && html`<p class="mut">${backTogether(sold)}</p>`;
}

const offer = (one: Bundle, day: string): Html => {
  const { id, title, line, items, price, full, pct } = one;
  return html`<div id="pkg-${id}"><div class="pkg-h"><h3>${title}</h3><b>${money(price)}</b></div>${line && html`<p>${line}</p>`}<ul>${items.map(item => html`<li>${item.title}</li>`)}</ul>${
    full > price && html`<p class="good">${html`Save ${pct}% — ${money(full - price)}`}</p>`
  }${itsRules(one, day)}</div>`;
};

/** For how many, and what they cost as that. */
const people = (id: number): Html =>
  field('whole', 'people', 'People', {
    value: String(guestsOf().people),
    more: html`min="1" max="${MOST_PEOPLE}" ${on('change', 'packDay', id)}`,
  });

const bundle = (one: Bundle): Html => {
  const { id, title, items, ids } = one;
  const day = dayOut() || V42.a;
  return html`<li class="x-box pkg">${offer(one, day)}<form class="pkg-f ${items.some(asksMore) && 'hours'}" novalidate ${on('submit', 'v5Pack', id, self)}><label class="field">Day<input type="date" name="day" min="${townDay()}" value="${day}" ${on('change', 'packDay', id, value)}></label>${people(id)}${items.map(hour)}${items.some(({ comes }) => comes) && placeField()}<button class="btn gold">Book</button></form>${
    ids && html`<button class="link" aria-label="Edit ${title}" ${tap('v5PackNew', id)}>Edit</button>`
  }</li>`;
};

const formOf = (id: number): HTMLFormElement | null | undefined =>
  $(`pkg-${id}`)?.parentElement?.querySelector('form');

/** Who comes, as its form says it, else the visit. */
function comingTo(form?: HTMLFormElement | null): Guests {
  const said = form ? Number(typed(form, 'people')) : 0;
  return guestsOf(said || undefined);
}

function read(day: string, { people, kids = 0 }: Guests): Promise<Bundle[]> {
  const asked = { ...(day && { date: day }), ...(people > 1 && { people, kids }) };
  const query = Object.entries(asked).map(([name, value]) => `${name}=${value}`);
  return api('GET', `bundles${query.length ? `?${query.join('&')}` : ''}`);
}

/** For which day, and for how many, each price was asked last. */
const asked = new Map<number, string>();

/** A package costs what its things cost on its day, for all who come; what is typed in its form meanwhile stays. */
export async function packDay(id: number, chosen?: string): Promise<void> {
  const form = formOf(id);
  const [day, guests] = [chosen ?? (form ? typed(form, 'day') : ''), comingTo(form)];
  const wish = `${day} ${guests.people}`;
  asked.set(id, wish);
  const now = (await read(day, guests).catch(() => [])).find(one => one.id === id);
  if (!now || asked.get(id) !== wish) return;
  listed = listed.map(one => (one.id === id ? now : one));
  redraw($(`pkg-${id}`), offer(now, day));
}

/** Things that are sold together at one price. */
export async function v5Packs(): Promise<void> {
  const still = staying();
  try {
    const all = await read(dayOut() || V42.a, comingTo());
    if (!still()) return;
    listed = all;
    openSheet(
      html`${sheetHead(html`🎁 Zandrel packages`, {
        sub: html`Favourite things together, one price, one M-Pesa payment.`,
      })}${
        listed.length
          ? html`<ul class="pkg-l">${listed.map(bundle)}</ul>`
          : empty(html`The team is putting packages together.`)
      }${v9Team() && html`<button class="btn wide" ${tap('v5PackNew')}>+ New package (team)</button>`}`,
    );
  } catch (error) {
    tell(error);
  }
}

/** Books everything in a package; its one payment is followed, whatever the screen shows. */
export function v5Pack(id: number, form: HTMLFormElement): Promise<void> | void {
  if (!needAccount(call('v5Packs'))) return;
  // Whoever comes to the guest has to know when, and where to.
  const lacks = [...form.querySelectorAll<HTMLInputElement>('[type="time"], [name="place"]')].find(
    ({ value }) => !value.trim(),
  );
  if (lacks && typed(form, 'day'))
    return fieldError(form, lacks.name, lacks.name === 'place' ? 'Say where to come' : 'Pick the time first');
  return sendForm(form, 'day', async () => {
    const read = listed.find(one => one.id === id)!;
    const { people, kids } = comingTo(form);
    const date_for = typed(form, 'day') || null;
    const booked = await orNewPrice(
      oneTap<BundleBooked>(
        `bundles/${id}/book`,
        { date_for, people, kids, times: hours(form), place: input(form, 'place')?.value.trim() },
        { what: html`Your package`, pays: termsOfBundle(read) },
      ),
      () => packDay(id, date_for ?? ''),
    );
    if (!booked) return;
    closeSheet();
    toast(html`${serverText(booked.message)}`, 5000);
    void lookAtOrders();
    if (booked.code) void v30Poll(booked.code, booked.orders);
    await run(call('v42Trips', 0));
  });
}
