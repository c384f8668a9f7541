/*
 * Asks the server what a delivery costs and draws the answer into the open form. BRING is shared
 * state and holds one question at a time: v333Quote stores the key of the present fields, asks,
 * and keeps the answer only while that key still stands. The sums, the button and the sending of
 * the request read the price from there, so they speak of the same one. bringTo fills the fields
 * from booked places and starts a new quote, and forgetPrice empties the state between two uses.
 */
import { api } from '../../server/requests/api';
import { moment, nice, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { canPay } from '../paying/ways';
import { dropAt } from './delivery';
import type { BookedPlace } from './drop';
import type { BringMode, BringQuote } from './types';

/** What having things brought costs, and the request for it. */

type Position = { lat: number; lng: number };

/** The open sheet: the answer to its present question, the phone's position, and where the guest will be. */
export const BRING = {
  key: '',
  quote: null as BringQuote | null,
  here: undefined as Position | undefined,
  places: [] as BookedPlace[],
  /** What the app wrote into the fields by itself. */
  filled: {} as Record<string, string>,
};

/**
 * The booked places stay. The empty key makes a quote that is still under way drop its answer, and
 * with `filled` gone any text left in a field counts as typed by the guest.
 */
export const forgetPrice = (): void =>
  void Object.assign(BRING, { key: '', quote: null, here: undefined, filled: {} });

const sheet = (): HTMLFormElement | null => $<HTMLFormElement>('v316f');

/**
 * Unticked boxes are missing from FormData, so `cash` is a matter of presence. The mode radios are
 * drawn with the price; before that `mode` reads as 'direct'.
 */
export function read(form: HTMLFormElement) {
  const data = new FormData(form);
  const text = (name: string): string => String(data.get(name) ?? '').trim();
  return {
    orders: data.getAll('orders').map(String),
    by: text('by'),
    kind: text('kind'),
    area: text('area'),
    when: text('when'),
    place: text('place'),
    mode: (text('mode') || 'direct') as BringMode,
    cash: data.has('cash'),
  };
}

const SIX_SECONDS = 6000;

/** Where the phone is, when things are to come there; nothing when it does not say so. */
const v333Pos = (): Promise<Position | undefined> =>
  new Promise(done => {
    if (sheet() === null || read(sheet()!).kind !== 'here' || !navigator.geolocation) return done(undefined);
    // A refusal or a timeout ends as undefined and not as a rejection, so v333Quote can go on and
    // ask for the village.
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => done({ lat: coords.latitude, lng: coords.longitude }),
      () => done(undefined),
      { enableHighAccuracy: true, timeout: SIX_SECONDS },
    );
  });

/** A kind of place begins with the next one that is booked; what somebody has typed stays. */
export function bringTo(select: HTMLSelectElement): void {
  const kind = select.value === 'room' ? 'house' : select.value;
  // The places are sorted soonest first, so the first match is the next one. Without a match all
  // three values are empty, which clears what an earlier choice had filled in.
  const { text = '', when = '', area = '' } = BRING.places.map(dropAt).find(drop => drop.kind === kind) ?? {};
  for (const [name, value] of Object.entries({ place: text, when, area })) {
    const field = select.form!.elements.namedItem(name) as HTMLInputElement;
    // If the app wrote 'Shela jetty' and the field still says so, the new value replaces it; if
    // the guest changed it to 'Room 4', it stays.
    if (field.value && field.value !== BRING.filled[name]) continue;
    field.value = value;
    BRING.filled[name] = value;
  }
  // v333Quote asks the phone only while this is unset, so an old position would otherwise be used
  // again.
  BRING.here = undefined;
  // Values set by code fire no change event, so the quote is started by hand.
  void v333Quote();
}

const OPTION: Record<BringMode, Word> = {
  round: 'Shared with the other deliveries of that round, so it costs less',
  direct: 'Comes on its own, at the time you choose',
};

type Option = NonNullable<BringQuote['options']>[number];

/**
 * `at` is a day and an hour with a space between; an hour of 13:00 gives 'With the 13:00 round'.
 */
const nameOf = ({ mode, at }: Pick<Option, 'mode' | 'at'>): Html =>
  mode === 'round' ? html`With the ${at.split(' ')[1]} round` : html`Direct`;

/**
 * A round shows the time the guest asked for; without one it shows its day, unless that is today.
 */
function optionRow({ mode, fee, at }: Option, chosen: boolean, when: string): Html {
  const [day = ''] = at.split(' ');
  const there = when ? html`By ${moment(when)}` : day !== townDay() && nice(day);
  return html`<label class="check"><input type="radio" name="mode" value="${mode}" ${chosen && 'checked'}><span><b>${dotted(
    nameOf({ mode, at }),
    mode === 'round' && there,
    money(fee),
  )}</b><small>${label(OPTION[mode])}</small></span></label>`;
}

/** What the way costs, and how much less it is with others: together that is the sum on the button. */
function sums({ fee, parts = [] }: BringQuote, chosen?: Option): Html {
  // A full fee of 500 and a round at 350 give 150, shown as a minus line; an option at the full
  // 500 gives 0 and no line.
  const less = chosen ? Number(fee) - chosen.fee : 0;
  return html`${parts.map(({ label, kes }) => html`<p>${dotted(serverText(label), money(kes))}</p>`)}${
    less > 0 && html`<p>${dotted(nameOf(chosen!), html`−${money(less)}`)}</p>`
  }`;
}

const cashRow = (chosen: boolean): Html =>
  html`<label class="check"><input type="checkbox" name="cash" ${chosen && 'checked'}><span><b>Pay the carrier in cash</b><small>Have the exact amount ready when it arrives</small></span></label>`;

/**
 * A missing fee leaves just the server's note, while a fee of 0 still counts as a price. If the
 * ticked mode is no longer offered, the first option is chosen.
 */
function price(
  quote: BringQuote,
  { mode, cash, when }: { mode?: string; cash: boolean; when: string },
): Html {
  const { fee, note, options = [], to, weight_kg, carrier, tide } = quote;
  if (fee == null) return html`<p>${serverText(note)}</p>`;
  const chosen = options.find(one => one.mode === mode) ?? options[0];
  return html`${options.length ? options.map(one => optionRow(one, one === chosen, when)) : html`<p><b>${money(fee)}</b></p>`}${
    canPay('cash', { things: 0, delivery: true }) && options.length > 0 && cashRow(cash)
  }<p>${dotted(
    html`To ${to}`,
    weight_kg && html`about ${weight_kg} kg`,
    weight_kg && (carrier === 'donkey' ? html`by donkey` : html`by a runner`),
  )}</p><div id="v333s">${sums(quote, chosen)}</div>${
    tide?.known && html`<p>${tide.low ? html`Tide at that hour: out (low)` : html`Tide at that hour: in`}</p>`
  }${note && html`<p>${serverText(note)}</p>`}`;
}

/** What the price depends on. */
const keyOf = (form: HTMLFormElement): string => {
  // Place, mode and cash are left out: changing one of them keeps the answer.
  const { orders, by, kind, area, when } = read(form);
  return JSON.stringify([orders, by, kind, area, when]);
};

/** Whether the price on the screen is that of the present choice. */
export const isPriced = (form: HTMLFormElement): boolean =>
  keyOf(form) === BRING.key && chosenOption(read(form).mode) !== undefined;

/** The chosen option of the price that shows. */
export const chosenOption = (mode: BringMode) => BRING.quote?.options?.find(one => one.mode === mode);

/**
 * The form's own markup calls this before the form is on the page, hence the fallback for a
 * missing sheet. One's own boat has no price to show.
 */
export function bringButton(): Html {
  const form = sheet();
  const { mode, by } = form ? read(form) : { mode: 'direct' as const, by: 'team' };
  if (by.startsWith('ride:')) return html`Bring it with my boat`;
  const option = chosenOption(mode);
  return option ? html`Bring it · ${money(option.fee)}` : html`Bring it — see the price first`;
}

function show(form: HTMLFormElement, box: Html): void {
  const { cash, when } = read(form);
  // Read before drawing, because the radios sit inside the box that is replaced. Undefined means
  // none is ticked, which read() would hide behind 'direct'.
  const mode = form.querySelector<HTMLInputElement>('[name="mode"]:checked')?.value;
  draw($('v333q'), BRING.quote ? price(BRING.quote, { mode, cash, when }) : box);
  // Comes after the price, since the button reads the radio that was just drawn.
  draw($('v316b'), bringButton());
}

/** Shows what the present choice costs. An answer to an earlier one is dropped. */
export async function v333Quote(): Promise<void> {
  const form = sheet();
  if (!form) return;
  const { orders, by, kind, area, when } = read(form);
  const key = keyOf(form);
  // The question is the same, so only the sums and the button are drawn and the radios stay
  // untouched.
  if (key === BRING.key && BRING.quote) {
    draw($('v333s'), sums(BRING.quote, chosenOption(read(form).mode)));
    return void draw($('v316b'), bringButton());
  }
  // Set before the first wait, so that a later call with other fields can outdate this one.
  Object.assign(BRING, { key, quote: null });
  if (!orders.length || by.startsWith('ride:')) return show(form, html``);

  if (kind === 'here') BRING.here ??= await v333Pos();
  // The choice may have changed while the phone looked for its position.
  if (BRING.key !== key) return;
  if (!area && !BRING.here) return show(form, html`<p>Choose the village to see the price.</p>`);
  show(form, html`<p>Working out the delivery price…</p>`);
  const asked = new URLSearchParams({ orders: orders.join(','), area });
  if (BRING.here) for (const [name, degrees] of Object.entries(BRING.here)) asked.set(name, String(degrees));
  if (when) asked.set('when', when);
  let said = html``;
  const quote = await api<BringQuote>('GET', `deliveries/quote?${asked}`).catch((error: Error) => {
    said = html`<p class="bad">${error.message}</p>`;
    return null;
  });
  // Checked again after the request. A failed one leaves the quote null, so the same question can
  // be asked once more.
  if (BRING.key !== key || !form.isConnected) return;
  BRING.quote = quote;
  show(form, said);
}
