import { clamp } from '../../map/units';
import { MOST_PEOPLE, MOST_PIECES } from '../../places/limits';
import '../cart/cart.css';
import './booking.css';
import { atTable, comesToYou, forSale, isParcel, tableAt, unitText } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { gone, isRead, itsDay, k31Det, knownRecord } from '../../places/catalogue/item-record';
import { isServing } from '../../places/catalogue/opening';
import { seen } from '../../places/catalogue/phone-lists';
import { providerOf } from '../../places/catalogue/providers';
import { hasHour, readTaken, startsOn, whyTaken } from '../../places/catalogue/start-times';
import { v42Dated } from '../../places/categories/sections';
import { listingPicture } from '../../places/listing-art/listing-art';
import { placeText } from '../../places/orders/where-text';
import { askedBy } from '../../places/prices/counted';
import { costOf, readPrices } from '../../places/prices/day-prices';
import { askedOf, peopleFor } from '../../places/prices/how-many';
import {
  countedBy,
  isForEach,
  isForParty,
  isLetWhole,
  kidsAboard,
  quantityOf,
} from '../../places/prices/price';
import { isWithin } from '../../places/rooms-together';
import type { CatalogueItem } from '../../places/types';
import {
  CHOSEN,
  chosenFor,
  firstDay,
  kidsAmong,
  sayParty,
  sayPeople,
  visitDays,
  visitParty,
  wasAsked,
} from '../../places/visit';
import { howManyFit } from '../../places/who-comes';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type CalendarPick, cal, calSel } from '../../shell/calendar/calendar';
import { add, from, nice, townClock, townDay } from '../../shell/calendar/dates';
import type { Block } from '../../shell/explore/explore-sheet';
import { hookPoint } from '../../shell/hooks';
import { dotted, type Html, html, label, nothing } from '../../shell/markup';
import { type Action, call, on, run, tap, tellsHour, value } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { nightsText, sheetHead } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { knownSea } from '../../town/boats/known-sea';
import { wayThen } from '../../town/boats/way-then';
import { followForecast } from '../../town/conditions/weather';
import type { Word } from '../../words';
import { lineOf, nameBooked, v30Add, v42CartAdd } from '../cart/cart';
import { rulesRead } from '../cart/good-to-know';
import { v346IsKitchen } from '../food/kitchens';
import { backTogether, cancelsFree, ruleLine, ruleOf } from '../offers/rules';
import { leastNote, noHours, sleeps, soldBy } from '../parts';
import { type OpenBooking, V42 } from '../state';
import { v44Notes } from '../trip-notes';
import { alsoSaid, countedOff, dueBy, hoursSaid } from './asked-of';
import {
  asksPeople,
  type Booked,
  bookedDays,
  bookedFor,
  bookedLines,
  chosenRooms,
  fewerFit,
  fullDay,
  isSingle,
  leaveSeats,
  nightRuns,
  placesIn,
  proposedRooms,
  readFull,
  roomsFor,
  roomsOf,
  tideAllows,
  timesLeft,
  timesOn,
  timesToChoose,
  totalOf,
  whyFull,
} from './booked';
import { readExtras, readNews } from './booking-extras';
import { agreeToDay, chooseDay, daysOut, takeDays } from './day-out';
import { readStatesOf } from './day-states';
import { isForNow, soonest } from './for-now';
import { beginBooking, bookingDone, keepBooking } from './left-booking';
import {
  asksHour,
  comesField,
  lacksEnd,
  placeFor,
  rideDay,
  rideFields,
  rideHolds,
  rideKnown,
  saidField,
} from './ride';
import { tooManyNote } from './too-many';
import { areThere, daysThere, firstThere } from './when-there';

export { rideTyped } from './ride';

/** The sheet in which a listing gets its days, people or quantity before it goes into the cart. */

/** On a boat, children are counted beside them. */
const peopleRow = ({ boat }: CatalogueItem): Html =>
  html`<div class="bk-r"><span>${boat ? html`Adults` : html`People`}</span>${v42Step('v42BN', bookedFor())}</div>`;

const v42Step = (name: 'v42BN' | 'v42BQ', value: number): Html =>
  stepper(V42.bk!.unsure ? '?' : value, tap(name, -1), tap(name, 1));

/** Why others leave no place for the guests; nothing when there is one. */
function fullText(item: CatalogueItem, time?: string): Html | false {
  const why = whyFull(item, time);
  return why !== '' && html`<span class="bad">${serverText(why)}</span>`;
}

function room(item: CatalogueItem): Html {
  const on = V42.bk!.pick[item.id] === true;
  const runs = nightRuns();
  const nights = runs.reduce((sum, run) => sum + run.nights, 0);
  const price = (runs.length ? runs : [{ date: '', nights: 1 }]).reduce(
    (sum, run) => sum + costOf({ qty: run.nights, date: run.date, people: bookedFor() }, item),
    0,
  );
  return html`<button type="button" class="pick-b bk-room" aria-pressed="${String(on)}" ${tap('tickRoom', item.id)}><span><b>${item.name}</b><small>${dotted(
    // Beside the sum of several nights it would say something else.
    !nights && item.unit && countedBy(item) !== 'night' && unitText(item.unit),
    sleeps(item),
    item.halal && html`Halal`,
    cancelsFree(item, runs[0]?.date) ? html`Free cancellation` : ruleOf(item, runs[0]?.date),
    fullText(item),
  )}</small></span><span class="bk-p"><b>${money0(price)}</b><small>${nights ? nightsText(nights) : html`per night`}</small><i>${
    on ? html`Selected ✓` : html`Select`
  }</i></span></button>`;
}

const NO_TIDE = (): Html => html`The tide does not allow this time that day`;

function time(at: string, item: CatalogueItem): Html {
  const why = tideAllows(at) ? serverText(whyFull(item, at)) : NO_TIDE();
  return html`<button type="button" aria-pressed="${String(V42.bk!.t === at)}" ${
    why && html`disabled title="${why}"`
  } ${tap('chooseStartTime', at)}>${at}</button>`;
}

/** More than these would push the rest of the sheet away: a table can be had at any half hour. */
const MANY = 10;

const timeList = (times: string[], item: CatalogueItem): Html =>
  html`<label class="field">Time<select name="time" ${on('change', 'chooseStartTime', value)}><option value="">Pick a time</option>${times.map(
    at =>
      html`<option ${V42.bk!.t === at && 'selected'} ${(!tideAllows(at) || whyFull(item, at)) && 'disabled'}>${at}</option>`,
  )}</select></label>`;

/** The hour that was asked for, where none of the times is it. */
function missed(item: CatalogueItem, times: readonly string[]): Html | false {
  const unmet = V42.bk!.unmet || hoursSaid(item).at(-1);
  return (
    !V42.bk!.t &&
    Boolean(unmet && !times.includes(unmet)) &&
    html`<p class="mut">Nothing is free at ${unmet}: pick another time.</p>`
  );
}

/** Start times; a phone shows no titles, so those that the tide rules out are named below. */
function startTimes(item: CatalogueItem): Html | false {
  const times = timesLeft();
  if (!times.length) return false;
  const out = times.filter(at => !tideAllows(at));
  const choice =
    times.length > MANY
      ? timeList(times, item)
      : html`<fieldset class="chooser"><legend>Time</legend>${times.map(at => time(at, item))}</fieldset>${
          out.length > 0 && html`<p class="mut">${dotted(out.join(', '), NO_TIDE())}</p>`
        }`;
  return html`${choice}${missed(item, times)}`;
}

function choices(item: CatalogueItem): Html {
  const { q } = V42.bk!;
  const quantity = (what: Word): Html =>
    html`<div class="bk-r"><span>${label(what)}</span>${v42Step('v42BQ', q)}</div>`;
  if (item.cat === 'shop') return quantity('Quantity');
  if (item.cat === 'stay') {
    const rooms = roomsOf(item);
    return html`${peopleRow(item)}${tooManyNote(item)}${rooms.length > 0 && html`<h3>Rooms & prices</h3>${rooms.map(room)}`}`;
  }
  // On a boat, others are counted below.
  const note = !item.boat && tooManyNote(item);
  if (isForEach(item)) return html`${peopleRow(item)}${note}`;
  // Without a measure, as for a lesson, the people are all that is counted.
  const isCounted = !isSingle(item) && !(asksPeople(item) && !countedBy(item));
  return html`${asksPeople(item) && peopleRow(item)}${isCounted && quantity(askedBy(item))}${note}`;
}

/** The part of the sheet that follows every choice; other features add their blocks. */
export const v42BookHTML = hookPoint('v42BookHTML', (): Block[] => {
  const item = V42.bk && v30Item(V42.bk.id);
  if (!item) return [];
  const times =
    !['shop', 'stay'].includes(item.cat) && (asksHour(item) ? rideFields(item) : startTimes(item));
  return [
    ...(times ? [{ name: 'times', markup: times }] : []),
    { name: 'choices', markup: choices(item) },
    ...(comesToYou(knownRecord(item)) ? [{ name: 'place', markup: comesField(item) }] : []),
    ...(V42.bk!.said === undefined ? [] : [{ name: 'said', markup: saidField() }]),
  ];
}, ['seats', 'least price', 'children on board', 'shared trip', 'people and food on board', 'hired help']);

/** The one that the head of the sheet does not name, else how many; a whole house has none to choose. */
function whichRooms(item: CatalogueItem, rooms: readonly CatalogueItem[]): Html | string | false {
  const [room, other] = rooms;
  if (room && !other) {
    if (V42.bk!.any || room !== item) return room.name;
    if (isLetWhole(room.k6) || !item.parentId) return false;
  }
  return html`${rooms.length} [room|rooms]`;
}

function summary(item: CatalogueItem, lines: Booked[]): Html {
  const { q, t, times, said } = V42.bk!;
  if (item.cat === 'shop') return html`${q} × ${item.name}`;
  // Its field stands under the calendar, out of sight.
  const also = said && html`“${said}”`;
  if (V42.bk!.unsure) return dotted(html`<span class="bad">How many</span>`, also);
  if (item.cat === 'stay') {
    const nights = nightRuns().reduce((sum, run) => sum + run.nights, 0);
    const rooms = chosenRooms(item);
    const least = leastNights(lines);
    return dotted(
      whichRooms(item, rooms),
      onlyFor(item),
      nights ? nightsText(nights) : html`Pick your dates`,
      least > 0 ? html`At least ${least} nights` : rooms.map(one => fullText(one)).find(Boolean),
      also,
    );
  }
  if (!lines.length) return dotted(html`Pick a date`, also);
  return dotted(
    lines.length > 1 ? html`${lines.length} [day|days]` : nice(lines[0]!.date),
    t && !isGone(lines, t) ? t : (times.length > 0 || atTable(item) || asksHour(item)) && whyNoTime(item),
    // Its field stands under the calendar, too.
    comesToYou(knownRecord(item)) && placeText(placeFor(item, V42.bk!)),
    lacksEnd(item)
      ? html`<span class="bad">Where it goes</span>`
      : isParcel(item) && V42.bk!.to && html`to ${V42.bk!.to}`,
    also,
    // On another day no more of them fit.
    fewerFit(item) === undefined && fullText(item, t),
    leastNote(lines[0]!, item),
    onlyFor(item),
  );
}

function onlyFor(item: CatalogueItem): Html | false {
  const fit = fewerFit(item);
  return fit !== undefined && html`<span class="bad">Only for ${fit} [guest|guests]</span>`;
}

const isGone = (lines: Booked[], time: string): boolean =>
  time <= townClock() && lines.some(({ date }) => date === townDay());

function whyNoTime(item: CatalogueItem): Html | false {
  if (timesToChoose().length || asksHour(item))
    return !whyFull(item) && html`<button type="button" class="link" ${tap('toTimes')}>Pick a time</button>`;
  return timesLeft().length
    ? html`No tide for it that day`
    : !whyFull(item) && noHours(item, bookedDays()[0] ?? '');
}

/** The hours stand under the calendar, out of sight of whoever has just opened the sheet. */
export const toTimes = (): void => $('k42c1')?.scrollIntoView({ block: 'center', behavior: 'smooth' });

/** A house that is not let for so few nights says for how many it is. */
function leastNights(lines: Booked[]): number {
  const short = lines.map(({ item, qty }) => {
    const least = item.cat === 'stay' ? Number(knownRecord(item).attrs?.min_nights) : 0;
    return qty < least ? least : 0;
  });
  return Math.max(0, ...short);
}

function isReady(item: CatalogueItem, lines: Booked[]): boolean {
  const { t, times, unsure } = V42.bk!;
  if (unsure || !lines.length || leastNights(lines) || fewerFit(item) !== undefined) return false;
  if (lacksEnd(item)) return false;
  if (lines.some(line => whyFull(line.item, t))) return false;
  if (asksHour(item)) return t !== '' && !isGone(lines, t);
  return (!times.length && !atTable(item)) || timesToChoose().includes(t);
}

/** Whoever has tapped two days reads there that they would pay for both. */
const bookText = (item: CatalogueItem, days: number, sum: number): Html =>
  item.cat === 'stay' || days < 2 ? goOn(item) : dotted(goOn(item), html`${days} [day|days]`, money0(sum));

const goOn = ({ cat }: CatalogueItem): Html => (cat === 'shop' ? html`Add to cart` : html`Book`);

/** What comes back when plans change; before a day is chosen, the rule by itself. */
function comesBack(item: CatalogueItem, lines: Booked[]): Html | false {
  if (item.cat === 'shop' || ![item, ...lines.map(line => line.item)].every(isRead)) return false;
  return lines.length
    ? backTogether(lines.map(({ item: sold, date: day }) => ({ sold, day })))
    : ruleLine(item);
}

function foot(item: CatalogueItem): Html {
  const lines = bookedLines(item);
  const sum = totalOf(lines);
  const asks = item.cat !== 'shop' && item.bookType !== 'instant';
  // What cannot be had then costs nothing and gives nothing back: a small screen keeps its calendar in sight.
  const isFull = fewerFit(item) === undefined && lines.some(line => whyFull(line.item, V42.bk!.t));
  const full = isFull && fullDay(item);
  const rule = !isFull && comesBack(item, lines);
  const over = !isFull && wayThen(item, lines[0]?.date, knownSea);
  if (over) followForecast(v42BRe);
  // Only the sum and the button stay in sight: a small screen has room for little else.
  return html`<div class="bk-m">${over && html`<p class="mut">⛵ ${over}</p>`}${rule && html`<p class="mut">${rule}</p>`}${
    asks
      ? !full && html`<p class="mut">The business confirms first. Nothing is charged until then.</p>`
      : !isFull && html`<p class="mut">Fees included · nothing is charged until you pay</p>`
  }</div><div class="ct-f"><div class="ct-sum"><span>${summary(item, lines)}</span>${!isFull && html`<b>${sum && !V42.bk!.unsure ? money0(sum) : '—'}</b>`}</div><button class="btn gold wide" ${tap('v42BAdd')} ${!isReady(item, lines) && 'disabled'}>${bookText(item, lines.length, sum)}</button>${
    full &&
    html`<button class="btn wide" ${tap('svWait', item.srvId!, full, item.cat === 'stay' ? 1 : placesIn(item))}>Tell me if a place opens</button>`
  }</div>`;
}

/** What needs no choosing: there is nothing else. */
const one = (all: readonly string[]): string | undefined => (all.length === 1 ? all[0] : undefined);

/** Draws again what depends on the choices; the calendar keeps itself. */
export function v42BRe(): void {
  const { bk } = V42;
  const item = bk && v30Item(bk.id);
  if (!item) return;
  if (item.cat === 'stay' && !bk.ticked) proposeRooms(bk, item);
  const times = timesToChoose();
  if (bk.times.length && !times.includes(bk.t)) {
    // The only time there is needs no choosing; in place of one that was chosen nobody but the person takes another.
    bk.unmet ||= bk.t;
    const free = times.filter(at => !whyFull(item, at));
    const there = free.filter(at => bookedDays().every(day => areThere(item, day, at)));
    bk.t = bk.unmet ? '' : (one(dueBy(item) === 'day' ? [] : hoursSaid(item, free)) ?? one(there) ?? '');
  }
  // What has not changed stays, and so does the field that is being typed in.
  redraw($('k42c1'), html`<div id="k42c1">${v42BookHTML().map(({ markup }) => markup)}</div>`);
  draw($('k42f'), foot(item));
  // Asked at each drawing: what was said of another number may have come last.
  void readFull(item).then(isNew => isNew && V42.bk === bk && $('k42b') && v42BRe());
}

function v44BMount(): void {
  const box = $('k44c');
  const { bk } = V42;
  const item = bk && v30Item(bk.id);
  if (!box || !item) return;
  const { mode, a, b, dates, months = [] } = bk.days;
  cal(box, {
    modes: item.cat === 'stay' ? ['range', 'months'] : ['days', 'range'],
    mode,
    a,
    b,
    days: mode === 'days' ? dates : dates.slice(0, 1),
    months,
    carried: !bk.chosen,
    avail: bk.av,
    waits: true,
    onChange: picked,
  });
  void v44Notes(bookedDays(), 'k44bn', item.cat !== 'stay');
}

/** Days that can be had take one line of the sheet: what is left to choose stands under it. */
function foldDays(item: CatalogueItem): void {
  const lines = bookedLines(item);
  const isHad = lines.length > 0 && !leastNights(lines) && !lines.some(line => whyFull(line.item, V42.bk!.t));
  document.querySelector('#k42b .bk-d')?.classList.toggle('one-line', isHad);
}

/** Whoever chooses in the calendar has it before them until the sheet closes. */
const showCalendar = (): string => ($('k44c')!.parentElement!.className = '');

export function otherDays(): void {
  showCalendar();
  document.querySelector<HTMLElement>('#k44c [aria-pressed="true"][data-day]')?.focus();
}

/** A table can be had while its restaurant is open that day. */
function tableHours(item: CatalogueItem): void {
  if (atTable(item)) V42.bk!.times = startsOn(item, bookedDays()[0] ?? '');
}

/** Whoever taps another day once one cannot be had wants it in its place. */
function instead(item: CatalogueItem, pick: CalendarPick): CalendarPick {
  if (pick.mode !== 'days' || pick.dates.length < 2) return pick;
  const { days: before, t } = V42.bk!;
  const days = pick.dates.filter(
    day => !before.dates.includes(day) || !whyTaken(item, day, t, placesIn(item)),
  );
  return days.length < pick.dates.length ? calSel({ ...NONE, mode: 'days', days }) : pick;
}

/** Nights that are chosen here are those of the visit. Of several days out the next thing takes the first. */
function picked(tapped: CalendarPick): void {
  showCalendar();
  const item = v30Item(V42.bk!.id)!;
  const { days } = V42.bk!;
  const { nights } = CHOSEN.counted(item);
  // "A room for 3 nights": the first day says the last one.
  const isWhole = nights && item.cat === 'stay' && !days.a && tapped.a && !tapped.b;
  const pick = isWhole ? nightsFrom(tapped.a, nights) : instead(item, tapped);
  Object.assign(V42.bk!, { days: pick, chosen: true });
  if (pick !== tapped) v44BMount();
  if (item.cat !== 'stay') pick.a && chooseDay(pick.a);
  else if (pick.b) takeDays(pick, true);
  tableHours(item);
  v42BRe();
  void readCosts();
  void readNews(item);
  void v44Notes(pick.dates, 'k44bn', item.cat !== 'stay');
}

const ANY_DAY: CalendarPick = { mode: 'days', a: '', b: '', nights: 0, dates: [] };

/** Without a day on which somebody leaves, a house is proposed for so many nights. */
const NIGHTS = 2;

const NONE = { a: '', b: '', days: [], months: [] };
const nightsFrom = (a: string, count: number): CalendarPick =>
  calSel({ ...NONE, mode: 'range', a, b: a && add(a, count) });

/** As far as the days of the open booking have been read. */
const isLate = ({ id }: CatalogueItem, day: string): boolean =>
  V42.bk?.id === id && V42.bk.av[day] === 'late';

/** A house is proposed for the visit, everything else for the day that was named or chosen last, if it is not over. */
function proposed(item: CatalogueItem, named: string): CalendarPick {
  const day = named >= townDay() ? named : '';
  const { from: a = '', to: b = '', months } = visitDays() ?? {};
  const begins = firstDay(item) || a;
  if (item.cat !== 'stay') {
    const out = day ? undefined : daysOut(item);
    // Chosen for something else, it may be too late for this.
    const isOver = out && !wasAsked(item) && isLate(item, out.a);
    // Who looks for something on several days wants it on one of them, unless it is lent by the day or they have said so.
    if (out && !isOver && (countedBy(item) === 'day' || CHOSEN.counted(item).days)) return out;
    const on = day || (isOver ? firstThere(item, a) : out?.a || firstThere(item, begins));
    return calSel({ ...NONE, mode: 'days', days: on ? [on] : [] });
  }
  const nights = CHOSEN.first === '' ? CHOSEN.counted(item).nights : undefined;
  if (nights || begins !== a) return nightsFrom(begins, nights ?? NIGHTS);
  return calSel({ ...NONE, ...(months ? { mode: 'months', months } : { mode: 'range', a, b }) });
}

const picking = (rooms: readonly CatalogueItem[]): OpenBooking['pick'] =>
  Object.fromEntries(rooms.map(({ id }) => [id, true]));

/** Whoever mends three lamps comes once, and a drill is one, whoever needs it. */
const isOne = (item: CatalogueItem): boolean => isForParty(item) && !asksPeople(item);

/** When a meal comes, and where to, is asked in the cart. */
async function mealIntoCart(item: CatalogueItem): Promise<void> {
  if (!lineOf(item.id) && !(await v30Add(item.id, undefined, true))) return;
  run(call('v30Cart'));
  countedOff(item);
}

/** For how many it is, by what was said of this thing, else of the visit. */
function forWhom(item: CatalogueItem): Pick<OpenBooking, 'people' | 'kids' | 'all' | 'q' | 'pick'> {
  const asked = askedOf(item);
  const people = peopleFor(item) || undefined;
  const said = CHOSEN.counted(item);
  const party = {
    people: people ?? 1,
    kids: (said.people === people && said.kids) || kidsAmong(people ?? 0),
  };
  const kids = kidsAboard(item, party);
  return {
    people: people && people - kids,
    kids,
    all: party.kids === undefined ? people : 0,
    q: item.cat === 'stay' ? 1 : asked || quantityOf(item, party),
    // The search has counted on these.
    pick: picking([item, ...roomsFor(item, people)]),
  };
}

/** When it is: as the button names it, else as it was said, for now, or by what is known of the ride. */
function forWhen(item: CatalogueItem, day: string, time: string): Pick<OpenBooking, 'days' | 't' | 'flight'> {
  // Whoever has just said an hour for a ride does not mean the flight that was spoken of before.
  const due = day ? undefined : dueBy(item);
  const [today] = day || !isForNow(item) ? [] : soonest(item);
  const none = day || due || today || ['stay', 'shop'].includes(item.cat);
  const hour = time || (none ? '' : chosenFor(item).time);
  const days = due === 'day' ? ANY_DAY : proposed(item, day || today || (hour ? '' : rideDay(item)));
  const known = rideKnown(item, days.a);
  return { days, ...known, t: hour || known.t || '' };
}

function bookingSheet(item: CatalogueItem): Html {
  const table = tableAt(item);
  const house = V42.bk!.any && item.shop?.name;
  const head = sheetHead(table ? html`Table at ${table}` : house || item.name, {
    sub: table ? item.name : !house && soldBy(item),
    picture: html`<span class="ct-p">${listingPicture(item)}</span>`,
  });
  return html`<div id="k42b" class="bk" ${tellsHour('v42BRe')}>${head}<div id="k42n"></div><div id="k42o"></div>${
    item.cat !== 'shop' &&
    html`<div class="bk-d"><div id="k44c"></div><button type="button" class="link" ${tap('otherDays')}>Change</button></div>`
  }<div id="k42c1"></div><div id="k44bn"></div><div id="k42x"></div><div id="k42f">${nothing}</div></div>`;
}

/**
 * Opens the booking sheet; what the server knows of days and times is added when it comes. Where the button names a day
 * and an hour, it is for these; `any` room of the same house will do where nobody has chosen one.
 */
export async function v42Book(id: string, day = '', time = '', any?: boolean): Promise<void> {
  const item = v30Item(id);
  if (!item) return;
  if (!forSale(item)) return void run(call('openDetail', item.id));
  if (v346IsKitchen(item)) return mealIntoCart(item);
  seen(item);
  const begun: OpenBooking = {
    id: item.id,
    ...forWhom(item),
    said: alsoSaid(item) || undefined,
    unsure: (!isOne(item) && CHOSEN.counted(item).unsure) || undefined,
    any,
    av: {},
    times: [],
    ...forWhen(item, day, time),
  };
  const bk = beginBooking(begun, Boolean(day || time));
  V42.bk = bk;
  document.addEventListener('visibilitychange', keepBooking);
  tableHours(item);
  openSheet(bookingSheet(item));
  v44BMount();
  v42BRe();
  foldDays(item);
  await readBooked(item, bk);
}

/** What the server knows of it, for as long as its sheet stands open. */
async function readBooked(item: CatalogueItem, bk: OpenBooking): Promise<void> {
  if (SV.on && item.srvId) {
    const rooms = item.cat === 'stay' ? roomsOf(item) : [];
    await Promise.all([readDays(item), readCosts(), readExtras(item), ...[item, ...rooms].map(k31Det)]);
  }
  if (V42.bk !== bk || !$('k42b')) return;
  // Its record may say that it needs a prescription; those of rooms have rules of their own.
  if (!forSale(item)) return void run(call('openDetail', item.id));
  if (SV.on && !bk.times.length) settleHour(bk, item);
  v42BRe();
}

/**
 * Somebody who comes does so while their business is open: "at 9" is in the morning. Where nothing asks for an hour, the
 * business reads the one that was said for it, and of another one nothing is left.
 */
function settleHour(bk: OpenBooking, item: CatalogueItem): void {
  if (dueBy(item)) return;
  if (hasHour(item)) {
    const shop = providerOf(item.shop?.slug ?? '');
    const open = hoursSaid(item).filter(time => shop?.hours && isServing(shop, bk.days.a, time));
    bk.t ||= one(open) ?? '';
    const [day, soon] = soonest(item);
    const isToday = bk.days.a === day && (!bk.t || bk.t < soon);
    if (isForNow(item) && asksHour(item) && isToday) bk.t = soon;
  } else {
    bk.t = '';
    bk.said ??= alsoSaid(item, false) || undefined;
  }
}

/** Prices change through the year: the sums follow once those of the chosen days have come. */
async function readCosts(): Promise<void> {
  const { bk } = V42;
  const item = bk && v30Item(bk.id);
  if (!item) return;
  const stay = item.cat === 'stay';
  const days = stay ? nightRuns().flatMap(({ date, nights }) => from(date, nights)) : bookedDays();
  const offered = stay ? [item, ...roomsOf(item).filter(({ id }) => id !== item.id)] : [item];
  const changed = await readPrices(offered.map(one => ({ item: one, days })));
  if (changed && V42.bk === bk && $('k42b')) v42BRe();
}

/** The days of what is chosen: others may have been ticked while they were read. */
async function readChosenDays(item: CatalogueItem, bk: OpenBooking): Promise<OpenBooking['av']> {
  const chosen = (): string => JSON.stringify(bk.pick);
  const before = chosen();
  const rooms = item.cat === 'stay' ? chosenRooms(item) : [];
  const days = await readStatesOf(rooms.length ? rooms : [item]);
  return V42.bk !== bk || chosen() === before ? days : readChosenDays(item, bk);
}

async function readDays(item: CatalogueItem): Promise<void> {
  const { bk } = V42;
  if (!bk || !v42Dated(item)) return;
  const isProposed = (): boolean => !bk.chosen && bk.days.a === proposed(item, '').a;
  const ours = isProposed();
  const qty = Math.min(placesIn(item), howManyFit(item));
  const [days, { times = [] }] = await Promise.all([
    readChosenDays(item, bk),
    api<{ times?: string[] }>('GET', `items/${item.srvId}`).catch((): { times?: string[] } => ({})),
    k31Det(item),
    ours && item.cat !== 'stay' && readTaken(daysThere(bk.days.a).map(day => ({ item, qty, day }))),
  ]);
  Object.assign(bk, { av: days, times });
  if (V42.bk !== bk) return;
  if (times.length && !timesOn([townDay()]).length) days[townDay()] = 'late';
  // Its hours may lie before their landing, and others or the wind may have taken that day.
  if (ours && !isProposed()) {
    bk.days = proposed(item, '');
    void readCosts();
    void readNews(item);
  }
  const day = itsDay(item);
  if (day && !bk.chosen) bk.days = calSel({ mode: 'days', a: '', b: '', days: [day], months: [] });
  tableHours(item);
  v44BMount();
  v42BRe();
  foldDays(item);
}

// ---- the buttons ----

/** The first tap on a number that nobody knew begins with one. */
function counted(now: number, by: number, most: number): number {
  const { unsure } = V42.bk!;
  V42.bk!.unsure = undefined;
  return unsure ? 1 : clamp(now + by, 1, most);
}

export function v42BN(by: number): void {
  const people = counted(bookedFor(), by, MOST_PEOPLE);
  Object.assign(V42.bk!, { people, all: 0 });
  leaveSeats(people);
  v42BRe();
}

export function v42BQ(by: number): void {
  V42.bk!.q = counted(V42.bk!.q, by, MOST_PIECES);
  v42BRe();
}

/** The same people book another boat for the same day; where children are not counted apart, they are among them. */
export async function takeLarger(id: string): Promise<void> {
  const { kids: young = 0, help, all } = V42.bk!;
  const people = bookedFor() + young;
  const kids = kidsAboard(v30Item(id)!, { people, kids: young });
  const opened = v42Book(id, bookedDays()[0]);
  Object.assign(V42.bk!, { people: people - kids, kids, help, all });
  v42BRe();
  await opened;
}

/**
 * What stays chosen beside a room that is tapped: as few rooms as they need with it, or have asked for. Where it takes the
 * place of none, none stays: they have changed their mind.
 */
function stayBeside(room: CatalogueItem, chosen: readonly CatalogueItem[]): readonly CatalogueItem[] {
  const isEnough = (rooms: readonly CatalogueItem[]): boolean =>
    rooms.length >= V42.rooms && rooms.reduce((beds, one) => beds + howManyFit(one), 0) >= bookedFor();
  const left = chosen.reduce((rooms, one) => {
    const others = rooms.filter(other => other !== one);
    return isEnough([...others, room]) ? others : rooms;
  }, chosen);
  return left.length === chosen.length && isEnough(chosen) ? [] : left;
}

/** Nobody pays for a house because they have looked at it. */
export function tickRoom(id: string): void {
  const bk = V42.bk!;
  const { [id]: wasOn, ...pick } = bk.pick;
  const room = v30Item(id)!;
  const chosen = Object.keys(pick).flatMap(one => (pick[one] && v30Item(one)) || []);
  if (!wasOn) {
    const others = chosen.filter(other => !isWithin(room, other));
    const beside = stayBeside(room, others);
    for (const one of chosen) pick[one.id] = beside.includes(one);
  }
  Object.assign(bk, { ticked: true, pick: { ...pick, [id]: !wasOn } });
  v42BRe();
  void readRoomDays(bk);
}

/** Other rooms are free on other days. */
async function readRoomDays(bk: OpenBooking): Promise<void> {
  bk.av = await readChosenDays(v30Item(bk.id)!, bk);
  if (V42.bk === bk) v44BMount();
}

/** As long as nobody has tapped one, the rooms follow who comes and when. */
function proposeRooms(bk: OpenBooking, item: CatalogueItem): void {
  const rooms = proposedRooms(item);
  if (rooms.length === Object.keys(bk.pick).length && rooms.every(({ id }) => bk.pick[id])) return;
  bk.pick = picking(rooms);
  void readRoomDays(bk);
}

export function chooseStartTime(at: string): void {
  V42.bk!.t = at;
  v42BRe();
}

/** Puts the open booking into the cart: a product stays there, everything else goes on to the checkout. */
export async function v42BAdd(): Promise<void> {
  const { bk } = V42;
  const item = bk && v30Item(bk.id);
  if (!item) return;
  const lines = bookedLines(item);
  if (!lines.length) return toast(html`Pick your dates first`);
  // The chosen time has gone by while the sheet stood open.
  if (!isReady(item, lines)) return v42BRe();
  for (const { item: one, date } of lines)
    if (!(await rulesRead(one, goOn(item), date)) || V42.bk !== bk) return;
  // Its business has taken it off meanwhile.
  if (lines.some(line => !v30Item(line.item.id))) return toast(gone());
  for (const { item: one, qty, date, extras } of lines) {
    v42CartAdd(one, qty, date, '', { asked: bk.said, ...extras, ...rideHolds(bk) });
  }
  if (bk.key) nameBooked(lines[0]!, bk.key);
  // Who sleeps there comes on the visit, as long as nobody has said who that is.
  if (item.cat === 'stay' && !visitParty()) sayPeople(bookedFor());
  // Of a visit that was only counted it is known now who is a child.
  const { people = 0, kids = 0 } = bk;
  if (kids && people + kids === visitParty() && kidsAmong(people + kids) === undefined)
    sayParty({ adults: people, kids });
  Object.assign(chosenFor(item), { people: 0, time: '' });
  agreeToDay(lines[0]!.date);
  countedOff(item);
  bookingDone();
  closeSheet();
  if (item.cat === 'shop') toast(html`In your cart`);
  else run(call('v42Checkout') as Action);
}
