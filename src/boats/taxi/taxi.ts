import type { RideKind, RidePay } from './types';
import './taxi.css';
import { goOutOn } from '../../market/booking/day-out';
import { MOST_PEOPLE } from '../../places/limits';
import { comesIn } from '../../places/orders/somebody-else';
import { justSaid } from '../../places/visit';
import { needName } from '../../server/account/need-account';
import { whose } from '../../server/account/person';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, tap, tellsHour, value } from '../../shell/operations-table';
import { $, redraw, say } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { V38_SK } from '../../shell/parts/skeleton';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { wholeText } from '../../shell/text/words';
import { toChosen } from '../../shell/touch/to-chosen';
import { whyNot } from '../../shell/views/late-screen';
import { BT, btQuoteKey, btRefreshQuote, btRoute, type TaxiTab } from '../../town/boats/boat-quote';
import { BOAT_CLS, type BoatClass } from '../../town/boats/fares';
import { btJ, btLoadJetties, jetties, wayText } from '../../town/boats/jetties';
import { AIRPORT } from '../../town/boats/jetty-list';
import { SEATS } from '../../town/boats/timetable';
import { followForecast } from '../../town/conditions/weather';
import { captainBlock } from '../captains/choice';
import { btShowRouteOnMap } from '../map/live-boats';
import { allCome, captainReads, chosen, FOLDS, noteNow, quoteNow } from './asked';
import { hasNumber } from './number-first';
import { beginBooked, isActive, isOpen as needsRider, ownRide } from './ride';
import { rideNow } from './ride-now';

/** The boat taxi: a route, and what can be done with it. */

interface BoatChoice {
  cls?: BoatClass;
  kind?: RideKind;
  tab?: TaxiTab;
  day?: string;
  time?: string;
  landing?: string;
  /** So many got no boat: they ask for one, whatever else is on its way. */
  seats?: number;
}

const showing = (): boolean => isOpen('sheet') && $('btBody') !== null;

/** Whoever has come by boat begins the next way where they are now. */
function leaveLastRide(): void {
  const { status, from, to } = ownRide() ?? {};
  if (status === 'completed' && BT.from === from!.id && BT.to === to!.id)
    Object.assign(BT, { from: null, to: null });
}

/** Opens the boat taxi, or the ride that is under way. Who comes with a way to go is asked for nothing but its boat. */
export async function openBoat(
  from?: string,
  to?: string,
  choice: BoatChoice = {},
  sentence = justSaid(),
): Promise<void> {
  void btLoadJetties().then(newJetties);
  const said = sentence
    ? (await import('../../town/boats/asked-way')).taxiAsked(sentence)
    : { day: '', time: '' };
  const [start, end] = [from || said.from, to || said.to];
  // A boat for a later flight is asked for ahead.
  if (said.day && [start, end].includes(AIRPORT))
    return void run(call('airportOpen', end === AIRPORT ? 'depart' : 'arrive', {}, sentence));
  leaveLastRide();
  allCome();
  Object.assign(BT, to && { tab: 'now', landing: '' }, said, from && { from }, to && { to }, choice);
  btRoute(from || said.from || undefined);
  beginBooked();
  const ride = ownRide();
  // Who wants their pass, or the boats with fixed times, finds them also while a boat is on its way.
  const isForRide = !choice.seats && (choice.tab ?? 'now') === 'now';
  if (isForRide && (isActive(ride) || (needsRider(ride) && !choice.tab))) return void run(call('btRideView'));
  Object.assign(FOLDS, {
    who: false,
    child: Boolean(captainReads.get().guardian_phone || noteNow()),
    notes: false,
  });
  btDraw();
}

/** Draws the open boat taxi again as time goes on. A day that was chosen for it stays, unless it is over. */
export function boatAgain(): void {
  if (!showing()) return;
  if (BT.day < townDay()) Object.assign(BT, { day: '', time: '' });
  btDraw();
}

/** Opens the boat taxi at the choice of where to go. */
export function boatTo(): void {
  void openBoat(undefined, undefined, { tab: 'now' });
  const jetties = $('btTo') as HTMLSelectElement | null;
  jetties?.focus();
  // The list opens by itself only right after a tap.
  if (navigator.userActivation?.isActive) jetties?.showPicker?.();
}

/** The list of jetties has come: the open sheet offers them. */
function newJetties(): void {
  if (showing() && $('btFrom')?.childElementCount !== jetties().length) btDraw();
}

// ---- the frame ----

const TABS = (): [TaxiTab, Html][] => [
  ['now', html`Ride now`],
  ['runs', html`Shared boats`],
  ['pass', html`Boat Pass`],
  ['captain', html`Captains`],
];

const ends = (end: 'from' | 'to', id: string, name: Html): Html =>
  html`<div><span aria-hidden="true">${(end === 'to' && BT.landing) || wholeText(btJ(BT[end])?.name)}</span><select id="${id}" aria-label="${name}" ${on(
    'change',
    'btEnd',
    end,
    value,
  )}>${jetties().map(
    jetty =>
      html`<option value="${jetty.id}" ${jetty.id === BT[end] && html`selected`}>${wholeText(jetty.name)}</option>`,
  )}</select></div>`;

const btShell = (body: Html): Html =>
  html`<div id="btS" data-about="ride" ${tellsHour('boatAgain')}>${sheetHead(html`⛵ Boat taxi`, {
    tools: html`<button class="link" ${tap('btTab', 'captain')}>I run boats</button>`,
  })}<div class="bt-way">${ends('from', 'btFrom', label('From|place'))}<button class="x-ib" title="Swap" aria-label="Swap" ${tap(
    'btSwap',
  )}>⇅</button>${ends('to', 'btTo', label('To|place'))}</div><div class="tab-row hscroll" role="tablist" aria-label="Boat taxi">${TABS().map(
    ([tab, text]) =>
      html`<button class="${tab === BT.tab && 'on'}" role="tab" aria-selected="${String(tab === BT.tab)}" ${tap('btTab', tab)}>${text}</button>`,
  )}</div><div id="btBody" data-tab="${BT.tab}">${body}</div></div>`;

/** Draws the sheet as it is now; what has not changed stays, also a field that is being typed in. */
function show(body: Html): void {
  const sheet = btShell(body);
  if (showing()) redraw($('btS'), sheet);
  else openSheet(sheet);
}

// ---- what the tabs hold ----

const LATER: Record<Exclude<TaxiTab, 'now'>, () => Promise<Html | (() => Html)>> = {
  runs: async () => (await import('./runs')).btRunsHTML(),
  pass: async () => (await import('./pass')).btPassHTML(),
  captain: async () => (await import('../captains/console')).btCaptainHTML(),
};

/** What draws each tab as it was last, for the person and language that it was made for, and of shared boats for the route. */
const cacheTab = new Map<string, () => Html>();
const tabKey = (): string =>
  [BT.tab, ...(BT.tab === 'runs' ? [BT.from, BT.to, BT.day] : []), whose(), S.lang].join(' ');

function btDraw(): void {
  if (BT.tab !== 'now') return void drawLater(BT.tab);
  const quote = quoteNow();
  show(quote ? html`${chosen(quote) && captainBlock()}${rideNow(quote)}` : V38_SK);
  btShowRouteOnMap(btJ(BT.from), btJ(BT.to));
  void btRefreshQuote();
  followForecast(btSoftRedraw);
}

/** Shows what the tab held last, and then what it holds now. */
async function drawLater(tab: Exclude<TaxiTab, 'now'>): Promise<void> {
  const key = tabKey();
  show(cacheTab.get(key)?.() ?? V38_SK);
  const made = await LATER[tab]().catch(whyNot);
  const drawn = typeof made === 'function' ? made : () => made;
  cacheTab.set(key, drawn);
  if (showing() && key === tabKey()) show(drawn());
}

/** A price, the pass or the ride has changed: what shows of them follows. */
export function btSoftRedraw(route?: string): void {
  if ($('btRide')) void import('./ride-view').then(({ rideRedraw }) => rideRedraw());
  if (BT.tab === 'now' && showing() && (!route || route === btQuoteKey())) btDraw();
}

// ---- choices ----

export function btTab(tab: TaxiTab): void {
  BT.tab = tab;
  btDraw();
  toChosen(document.querySelector('#btS .tab-row')!);
}

/** Shared boats of that day. */
export function btDay(day: string): void {
  Object.assign(BT, { day, time: day && BT.time });
  goOutOn(day, 0, 1);
  btDraw();
}

/** About when they want to leave. */
export function btHour(time: string): void {
  BT.time = time;
  btDraw();
}

export function btEnd(end: 'from' | 'to', jetty: string): void {
  if (btJ(jetty)) BT[end] = jetty;
  if (end === 'to') BT.landing = '';
  btDraw();
}

export function btSwap(): void {
  Object.assign(BT, { from: BT.to, to: BT.from, landing: '' });
  btDraw();
  const [from, to] = [btJ(BT.from), btJ(BT.to)];
  if (from && to) say(html`${wayText(from.name, to.name)}`);
}

export function btClass(boat: BoatClass): void {
  BT.cls = boat;
  btDraw();
}

export function btKind(kind: RideKind): void {
  BT.kind = kind;
  btDraw();
}

export function btSeats(more: number): void {
  // Those who take whole boats may need several.
  const boat = chosen()?.class ?? BT.cls;
  const most = BT.tab === 'runs' ? SEATS : BT.kind === 'private' ? MOST_PEOPLE : BOAT_CLS[boat].cap;
  const seats = BT.seats + more;
  if (seats >= 1 && (more < 0 || seats <= most)) BT.seats = seats;
  btDraw();
}

/** M-Pesa is chosen once there is a number that it can ask. */
export function btPayBy(pay: RidePay): void {
  if (pay === 'mpesa' && SV.on && !hasNumber(call('openBoat'), call('btPayBy', pay))) return;
  BT.pay = pay;
  btDraw();
}

export function btFold(fold: keyof typeof FOLDS): void {
  if (fold === 'who' && !needName(call('btFold', fold))) return;
  FOLDS[fold] = !FOLDS[fold];
  btDraw();
}

/** Whoever sails is kept with what else the captain reads. */
export function btComes(form: HTMLFormElement): void {
  captainReads.set({ ...captainReads.get(), comes: comesIn(form) ?? null });
  btDraw();
}

/** Kept as it is typed; the field itself says so too, so that drawing anew leaves it alone. */
export function btTyped(name: 'guardian_phone' | 'note', field: HTMLInputElement): void {
  captainReads.set({ ...captainReads.get(), [name]: field.value });
  // Whoever changes the note has read there what their sentence said.
  if (name === 'note') BT.said = '';
  field.setAttribute('value', field.value);
}
