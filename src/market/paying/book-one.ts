import { clamp } from '../../map/units';
import { MOST_PEOPLE, MOST_PIECES } from '../../places/limits';
import '../cart/cart.css';
import '../booking/booking.css';
import { comesToYou, forSale } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { itsDay, k31Det, knownRecord } from '../../places/catalogue/item-record';
import { hasHour } from '../../places/catalogue/start-times';
import { listingPicture } from '../../places/listing-art/listing-art';
import { factsOf, nightsNote, noteOf, peopleNote } from '../../places/orders/booking-note';
import { canBeCalled, comesIn, whoComes } from '../../places/orders/somebody-else';
import { costOf, pricedDays, readPrices, type Wanted } from '../../places/prices/day-prices';
import { isBed, kidsAboard, quantityOf, v42Person } from '../../places/prices/price';
import type { CatalogueItem } from '../../places/types';
import {
  chosenFor,
  firstDay,
  guestsOf,
  partyFor,
  sayPeople,
  visitDays,
  visitParty,
  wasAsked,
} from '../../places/visit';
import { howManyFit } from '../../places/who-comes';
import { ownNumber } from '../../server/account/mpesa-number';
import { needName } from '../../server/account/need-account';
import { waChat } from '../../server/link/outside';
import { SV } from '../../server/state';
import { from, townDay } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { mixedText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import { asksPeople, v42Nights } from '../booking/booked';
import { dayOut } from '../booking/day-out';
import { readDayStates } from '../booking/day-states';
import { isForNow, soonest } from '../booking/for-now';
import { orderAnswer } from '../orders/order-sheet';
import { needsDay, placeField, sleeps } from '../parts';
import { v37Steps } from '../step-bar';
import type { OrderRequest } from '../types';
import { pay } from './pay';
import { svBook } from './pay-choice';
import { tellProblem } from './problems';
import { ONE } from './try';
import { noKenyanNumber, withoutNumber, wrongNumber } from './ways';

/** Booking one listing by itself, beside the cart. */

const isStay = ({ cat }: CatalogueItem): boolean => cat === 'stay';
/** Whether the server can book it; the team takes the others. */
const served = ({ srvId }: CatalogueItem): boolean => Boolean(srvId && SV.on);

/** What has no price is asked for with the number of people. */
const countsPeople = (item: CatalogueItem): boolean => v42Person(item) || !item.price;

/** So many come, as far as somebody has said it. */
const saidPeople = (item: CatalogueItem): number => chosenFor(item).people || partyFor(item);

/** Who lets a house or a boat reads that beside the nights, or the number of boats. */
const coming = (item: CatalogueItem): number =>
  isStay(item) || (asksPeople(item) && !countsPeople(item)) ? saidPeople(item) : 0;

const counter = (what: Html, name: string, n: number): Html =>
  html`<div class="bk-r"><span>${what}</span>${stepper(n, tap('bkN', -1, name), tap('bkN', 1, name))}<input type="hidden" name="${name}" value="${n}"></div>`;

/** Nights and people of the visit, else two: of a boat, a day or a piece they take one. */
function howMany(item: CatalogueItem): Html {
  const people = saidPeople(item) || 2;
  const n = item.price || isStay(item) ? quantityOf(item, { people, nights: v42Nights() || 2 }) : people;
  const what = isStay(item) ? html`Nights` : countsPeople(item) ? html`People` : html`How many`;
  return html`${counter(what, 'n', n)}${coming(item) > 0 && counter(html`People`, 'people', coming(item))}`;
}

const dayField = (item: CatalogueItem): Html =>
  html`<label class="field">${isStay(item) ? html`Check-in` : html`Date`}<input type="date" id="bkDate" name="day" value="${(isForNow(item) && soonest(item)[0]) || (!isStay(item) && dayOut(item)) || firstDay(item) || townDay(1)}" min="${townDay()}" required ${on(
    'change',
    'bkDay',
  )}></label>`;

/** Opens the small booking sheet of one listing. */
export const bookFlow = hookPoint(
  'bookFlow',
  (id: string): void => {
    const item = v30Item(id);
    // The other sheet asks for several rooms or boats, for start times, hours, seats and children, and holds all that was
    // typed; meals go by way of the cart.
    if (
      item &&
      served(item) &&
      (isBed(item) ||
        wasAsked(item) ||
        hasHour(item) ||
        comesToYou(knownRecord(item)) ||
        item.cat === 'food' ||
        kidsAboard(item, guestsOf(saidPeople(item) || undefined)) > 0 ||
        saidPeople(item) > howManyFit(item) ||
        // Who only looks sees the sum of their days before they have to sign in.
        (isStay(item) && (visitDays()?.months || (partyFor(item) > 0 && !SV.user))))
    )
      return void run(call('v42Book', id));
    if (!item || (served(item) && !needName(call('bookFlow', id)))) return;
    const stay = isStay(item);
    openSheet(
      html`${v37Steps(1)}${sheetHead(html`Book — ${item.name}`, {
        sub: sleeps(item),
        picture: html`<span class="ct-p">${listingPicture(item)}</span>`,
      })}<form id="bkForm" novalidate data-item="${item.id}" ${on('submit', 'stkPush', id, stay)}>${dayField(item)}<p id="bkAv" role="status"></p>${howMany(item)}${
        served(item) &&
        html`${whoComes('Who comes?')}${field('phone', 'phone', 'M-Pesa number', { value: ownNumber() })}${noKenyanNumber()}`
      }<div class="ct-sum"><span>Total</span><b id="bkSum"></b></div><button class="btn gold wide" data-main>${
        served(item) ? html`Next: pay` : html`Book with the team`
      }</button></form>`,
    );
    void sum();
    void readDays(item);
  },
  ['usage count', 'hired help'],
);

/** What is known of its days; none as long as they were not read. */
let days: Record<string, string> | undefined;

async function readDays(item: CatalogueItem): Promise<void> {
  days = undefined;
  if (!served(item)) return;
  const read = await readDayStates(item);
  await k31Det(item);
  if ($('bkForm')?.dataset.item !== item.id) return;
  if (forSale(item) && (hasHour(item) || comesToYou(knownRecord(item))))
    return void run(call('v42Book', item.id));
  if (itsDay(item)) $<HTMLInputElement>('bkDate')!.value = itsDay(item);
  if (!read) return;
  days = read;
  bkDay();
}

const STATE: Record<string, [text: Word, look: string]> = {
  full: ['⛔ Full on that day — pick another', 'bad'],
  closed: ['⛔ Closed that day — pick another', 'bad'],
  late: ['⛔ Too late that day', 'bad'],
};

/** Says how free the chosen day is. */
export function bkDay(): void {
  const day = $<HTMLInputElement>('bkDate')?.value ?? '';
  const item = v30Item($('bkForm')?.dataset.item ?? '');
  const nights = item && isStay(item) ? Number(input($<HTMLFormElement>('bkForm')!, 'n').value) : 1;
  const states = day && days ? from(day, nights).map(one => days![one] ?? '') : [];
  // One night that is taken, and the house cannot be had.
  const state = states.find(one => one in STATE) ?? states.find(Boolean) ?? '';
  const left = /^left:(\d+)$/.exec(state)?.[1];
  const [text, look] = STATE[state] ?? ['✓ Free that day', 'good'];
  const said = left
    ? html`<span class="few">${html`⚠ Only ${left} left that day`}</span>`
    : html`<span class="${look}">${label(text)}</span>`;
  draw($('bkAv'), html`${day && days && said}`);
  void sum();
}

/** Says what the chosen days cost; once more when the server knows it better. */
async function sum(): Promise<void> {
  const chosen = saySum();
  if (chosen && (await readPrices([chosen]))) saySum();
}

function saySum(): Wanted | undefined {
  const form = $<HTMLFormElement>('bkForm');
  const item = v30Item(form?.dataset.item ?? '');
  if (!form || !item) return undefined;
  const line = { qty: Number(input(form, 'n').value), date: input(form, 'day').value };
  draw($('bkSum'), html`${money(costOf(line, item))}`);
  return { item, days: pricedDays(line, item) };
}

/** One night or person more or less. */
export function bkN(by: number, name = 'n'): void {
  const form = $<HTMLFormElement>('bkForm')!;
  const item = v30Item(form.dataset.item ?? '');
  const isPeople = name === 'people' || Boolean(item && !isStay(item) && countsPeople(item));
  const fit = item && isPeople ? howManyFit(item) : Number.POSITIVE_INFINITY;
  const count = input(form, name);
  const next = Number(count.value) + by;
  if (next > fit) toast(html`Only for ${fit} [guest|guests]`);
  count.value = String(clamp(next, 1, Math.min(fit, isPeople ? MOST_PEOPLE : MOST_PIECES)));
  count.parentElement!.querySelector('b')!.textContent = count.value;
  bkDay();
}

/** For how many a house or a boat is booked, where the sheet asks it. */
const peopleIn = (form: HTMLFormElement): number | undefined =>
  Number(input(form, 'people')?.value) || undefined;

/** Nobody but the team can book a listing that the server does not know: they hear of it by WhatsApp. */
function withTeam({ name }: CatalogueItem, what: string): void {
  const text = `Hello Marhalo Zandrel! I would like to book ${joined(name, what)}.`;
  openSheet(
    html`${sheetHead(html`The team takes this booking`)}<p>${joined(name, mixedText(what))}</p><p class="mut">Nothing is booked yet. Send the message in WhatsApp, and the team answers you there.</p><button class="btn gold wide" ${tap(
      'waChat',
      text,
    )}>Open WhatsApp</button>`,
  );
  waChat(text);
}

/** The pay button of the booking sheet. */
export async function stkPush(id: string, stay: boolean): Promise<void> {
  const form = $<HTMLFormElement>('bkForm');
  const item = v30Item(id);
  if (!form || !item) return;
  const day = typed(form, 'day');
  const n = Number(input(form, 'n').value);
  const people = peopleIn(form);
  if (!day) return fieldError(form, 'day', 'Pick the date first');
  if (!item.srvId) {
    const many = stay ? nightsNote(n) : countsPeople(item) ? peopleNote(n) : `${n} ×`;
    return withTeam(item, joined(day, many, people && peopleNote(people)));
  }
  if (!SV.on) return void xOffline();
  const phone = typed(form, 'phone');
  // How to pay is asked next.
  const wrong = wrongNumber(phone, withoutNumber());
  if (wrong) return fieldError(form, 'phone', wrong);
  if (!canBeCalled(form)) return;
  // Who sleeps there comes on the visit, as long as nobody has said who that is.
  if (stay && people && !visitParty()) sayPeople(people);
  await svBook(item.id, n, day, phone, people, comesIn(form));
}

/** Whoever comes to the guest is told where to and when, and has a number to call. */
const visit = (item: CatalogueItem): Html | false =>
  comesToYou(knownRecord(item)) &&
  html`${hasHour(item) && html`<label class="field">Time<input type="time" name="time"></label>`}${placeField()}${!SV.user?.phone && field('phone', 'phone', 'Your phone')}`;

/** Asks for the day and the number of people, where a listing has no price to book it for. */
const askForDay = (item: CatalogueItem): void =>
  openSheet(
    html`${sheetHead(item.name, { sub: sleeps(item) })}<form id="bkForm" novalidate data-item="${item.id}" ${on(
      'submit',
      'requestGo',
      item.id,
      self,
    )}>${dayField(item)}<p id="bkAv" role="status"></p>${howMany(item)}${visit(item)}<button class="btn gold wide" data-main>Send request — no payment yet</button></form>`,
  );

export async function requestGo(id: string, form: HTMLFormElement): Promise<void> {
  const date_for = typed(form, 'day');
  if (!date_for) return fieldError(form, 'day', 'Pick the date first');
  const [time, place, phone] = ['time', 'place', 'phone'].map(name => input(form, name) && typed(form, name));
  if (time === '') return fieldError(form, 'time', 'Pick the time first');
  if (place === '') return fieldError(form, 'place', 'Say where to come');
  if (phone === '') return fieldError(form, 'phone', 'Your phone number please');
  const qty = Number(input(form, 'n').value);
  const line = { id, qty, date: date_for, note: '', time, place, people: peopleIn(form) };
  await sendRequest(v30Item(id)!, { qty, date_for, note: noteOf(line), facts: factsOf(line), phone });
}

async function sendRequest(item: CatalogueItem, wish: Partial<OrderRequest> = {}): Promise<void> {
  const asking = openWaiting();
  const body = { item_id: item.srvId!, qty: 1, ...wish };
  const out = await pay({ items: [{ line: ONE, name: item.name, body }] });
  const order = out && (out.placed[0] ?? out.payable[0]);
  if (order) return orderAnswer(asking, order, null);
  tellProblem(out);
  closeSheetOf(asking);
}

/** Asks a business for a listing; nothing is paid. */
export const requestFlow = hookPoint(
  'requestFlow',
  async (id: string): Promise<void> => {
    const item = v30Item(id);
    if (!item) return;
    if (!item.srvId) return withTeam(item, '');
    if (needsDay(item) && forSale(item)) return void run(call('v42Book', id));
    if (!SV.on) return void xOffline();
    if (!needName(call('requestFlow', id))) return;
    if (!needsDay(item)) return sendRequest(item);
    askForDay(item);
    void readDays(item);
  },
  ['usage count'],
);
