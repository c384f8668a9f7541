import './cart.css';
import { atTable, comesToYou } from '../../places/catalogue/buying';
import { knownRecord } from '../../places/catalogue/item-record';
import { hasHour, hasTimes, lacksTime, startsOn, whyTaken } from '../../places/catalogue/start-times';
import { isRide } from '../../places/categories/sections';
import { listingPicture } from '../../places/listing-art/listing-art';
import { landingOf, THE_BOAT } from '../../places/orders/booking-note';
import { placeText } from '../../places/orders/where-text';
import type { CatalogueItem } from '../../places/types';
import { placesOf } from '../../places/who-comes';
import { moment, nice } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html, type Part } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { areThere } from '../booking/when-there';
import { leaveOut } from '../food/cart-box';
import { lacksPlace, leastNote, needsDay, noHours, told, whose } from '../parts';
import { SETTLED_BEFORE } from '../seats/settled';
import { inTownFrom, landsOn, leavesTown } from '../trips/hours';
import { goesWith } from './along';
import { isTicked, type Shown, shownLines, whyOver } from './cart';

/** A thing with options says that its page changes the one of the line. */
const option = ({ line, item }: Shown): Html | false =>
  line.variant !== undefined && item.cat === 'shop' && html`<span class="ct-v">Change</span>`;

/** It begins before they have landed, or ends after they have left: the flight may have been named last. */
function whileAway({ line: { date, time, lands }, item }: Shown): Html | false {
  if (!date || !time || lands || areThere(item, date, time)) return false;
  return time < inTownFrom(date)
    ? html`You land at ${landsOn(date)} that day`
    : html`You leave at ${leavesTown(date)} that day`;
}

/** A line of the cart as a row: its tick box, what it is, and what can be changed about it. */
export const lineRow = (
  shown: Shown,
  amount: number,
  { tick, about, tools }: { tick: Html; about: (string | undefined)[]; tools: Part },
): Html => {
  const { line, item, at } = shown;
  const over = whyOver(line);
  const away = !over && whileAway(shown);
  return html`<li class="ct" data-at="${at}"><label class="ct-t"><input type="checkbox" aria-label="Buy ${item.name}" ${
    isTicked(line) && 'checked'
  } ${over && !line.why && 'disabled'} ${tick}></label><span class="ct-p">${listingPicture(item)}</span><div class="ct-n"><button type="button" class="ct-o" aria-label="Look at ${item.name}" ${tap(
    'xPlace',
    'item',
    item.id,
  )}>${item.name}</button>${about.filter(Boolean).map(text => html`<small>${text}</small>`)}${option(shown)}<b class="ct-a">${money0(amount)}</b></div><button type="button" class="ct-x" aria-label="Remove ${item.name}" ${tap(
    'k26RmItem',
    at,
  )}>✕</button><div class="ct-c">${tools}</div>${over && html`<small class="bad">${over}</small>`}${away && html`<small class="bad">${away}</small>`}${leaveOut(at)}</li>`;
};

/** What is special about a line: its booking, or the trip that the food goes with. */
export const lineNote = ({ line, item }: Pick<Shown, 'line' | 'item'>): string =>
  line.trip
    ? k29T('For your trip: {1}, {2}', nice(line.date), (line.slot ?? '').slice(11))
    : joined(
        line.slot !== undefined && mealComes(line.slot),
        told(line),
        leastNote(line, item),
        sharedNote(item),
      );

/** What strangers share takes place when enough of them come. */
function sharedNote(item: CatalogueItem): string | undefined {
  const { shared_from: least } = knownRecord(item);
  return least
    ? k29T(
        'goes ahead with {1} or more — if not, a free move or full refund, decided {2} hours before',
        least,
        SETTLED_BEFORE,
      )
    : undefined;
}

/** How many nights, where the note of the booking does not say it itself. */
const nights = ({ line: { qty, date, nights }, item }: Pick<Shown, 'line' | 'item'>): string | false =>
  item.cat === 'stay' && (!date || !nights || nights === 'range') && k29T('{1} [night|nights]', qty);

/** The same where nothing beside it says whose it is, and how many. */
export const fullNote = (shown: Pick<Shown, 'line' | 'item'>): string =>
  joined(whose(shown.item), nights(shown), lineNote(shown));

/** When a meal is to be there. */
const mealComes = (slot: string): string =>
  slot ? moment(slot) : k29T('As soon as it is ready (about 1 to 1½ hours)');

/** The hour of a line that begins at one; without it nobody pays. */
function timeInput({ line, item, at }: Shown): Html | false {
  if (!hasHour(item) || (atTable(item) && !line.date)) return false;
  const times = startsOn(item, line.date);
  const due = lacksTime(line, item);
  const change = html`aria-label="Time for ${item.name}" ${on('change', 'lineTime', at, value)}`;
  if (!hasTimes(item))
    return html`<label class="ct-d ${due && 'due'}">${ki('clock')}<input type="time" value="${line.time}" ${change}></label>`;
  return html`<label class="ct-d ${due && 'due'}">${ki('clock')}<select ${change}>${
    !times.includes(line.time ?? '') &&
    html`<option value="">${times.length ? html`Pick a time` : noHours(item, line.date)}</option>`
  }${times.map(
    time =>
      html`<option ${time === line.time && 'selected'} ${whyTaken(item, line.date, time, placesOf(item, line)) && 'disabled'}>${time}</option>`,
  )}</select></label>`;
}

/** Where somebody finds the guest to whom they come; without it nobody pays. */
const placeInput = ({ line, item, at }: Shown): Html | false =>
  comesToYou(knownRecord(item)) &&
  html`<label class="ct-d ct-w ${lacksPlace(line, item) && 'due'}">${ki('pin')}<input name="place" value="${placeText(line.place)}" maxlength="120" autocomplete="street-address" aria-label="Where ${item.name} comes to" placeholder="Where to come: house, lane, door" ${on(
    'input',
    'linePlace',
    at,
    value,
  )}></label>`;

/** The place in the cart of the boat that fetches somebody from their flight, also for the porter who meets it. */
function fetchedBy({ line }: Shown): number {
  const boat = line.place === THE_BOAT ? goesWith(line) : line;
  return shownLines().find(shown => shown.line === boat && isRide(shown.item) && landingOf(boat))?.at ?? -1;
}

/** The day of a line and its hour; what is still missing is marked. Those of a flight are changed with it. */
export const dayInput = (shown: Shown, from: string, change: Html): Html => {
  const { line, item } = shown;
  const boat = fetchedBy(shown);
  if (boat >= 0)
    return html`<button type="button" class="ct-d" title="Change my flight" ${tap('changeFlight', boat)}>${ki('calendar')}${joined(nice(line.date), line.time)}</button>`;
  return html`<label class="ct-d day-in ${!line.date && needsDay(item) && 'due'}">${ki('calendar')}<span>${nice(line.date) || html`Pick a date`}</span><input type="date" aria-label="Day for ${item.name}" value="${line.date}" min="${from}" ${change}></label>${timeInput(shown)}${placeInput(shown)}`;
};
