/*
 * Draws the captain's side of the boat taxi and carries out what is tapped there: choosing a boat,
 * going online or offline, registering a new one. The boats are read from the server and
 * remembered in `known`, and consoleOf draws the fleet and the controls of the chosen boat from
 * them. BT.cap holds which boat is chosen and whether it is online; feed.ts reads the same state
 * to poll for requests and fill `capFeed`. The actions do not patch the page but change the state
 * or the server and then have the whole tab built again through again().
 */
import type { MyBoats, TaxiBoat, Unsettled } from './types';
import './captains.css';
import { promisedList } from '../../places/orders/promised';
import { words } from '../../places/orders/took-place-shown';
import { needAccount } from '../../server/account/need-account';
import { workedOn } from '../../server/account/of-business';
import { whose } from '../../server/account/person';
import { shopMay } from '../../server/account/rights';
import { signalOr } from '../../server/link/offline-banner';
import { settings } from '../../server/link/settings';
import { answerTo, inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, join, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { field, typed } from '../../shell/parts/form';
import { dial, fact, facts, tag } from '../../shell/parts/parts';
import { panelOf } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { stuLocal } from '../../shell/text/phone';
import { wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { BT } from '../../town/boats/boat-quote';
import { BOAT_CLS, type BoatClass } from '../../town/boats/fares';
import { jetties, wayText } from '../../town/boats/jetties';
import type { Word } from '../../words';
import { isReached } from '../taxi/number-first';
import { btCapPoll, feedHTML, hasRiders, hour, request } from './feed';
import { offline, start } from './online';

/** The boat taxi's other side: the tab "Captains". */

const again = (): void => void run(call('btTab', 'captain'));

/**
 * Stands in for the console when no boats are remembered for this person. The number to dial is
 * left out as long as the settings hold none.
 */
const noSignal = (): Html =>
  html`<p>Captains and boat owners: register your boats, go online and get ride requests — every boat with its own trips, passengers and earnings, all in one account.</p><p class="ck-e">📶 No connection right now — this needs the internet. You can also take rides by SMS: reply ${html`<b>ACCEPT</b>`} to a ride request. Talk to Marhalo Zandrel on WhatsApp ${
    settings.whatsapp && dial(stuLocal(settings.whatsapp))
  } to join.</p>`;

const signedOut = (): Html =>
  html`<p>Run a boat? Sign in to register it — one account can hold many boats.</p><div class="x-stack"><button class="btn" ${tap(
    'btCapSignIn',
  )}>Sign in</button></div>`;

/** Signs the captain in and comes back. */
export const btCapSignIn = (): boolean =>
  needAccount(call('openBoat', undefined, undefined, { tab: 'captain' }));

/** The boats as they were last read, for whom. */
const known: { by?: number; boats?: MyBoats } = {};

/** Builds the tab. Out on the water the signal comes and goes: what was known stays, and is read anew by itself. */
export async function btCaptainHTML(): Promise<Html | (() => Html)> {
  // Asked only while the server is on: without it, boats that are already remembered can still be
  // shown.
  if (SV.on && !SV.user) return signedOut();
  // Read before the wait, so that the boats are filed under the person who asked for them.
  const by = whose();
  // There are three ends: boats replace what was known, a refusal is shown as its own text, and
  // silence keeps the old boats and reads again once the signal is back.
  const answer = SV.on
    ? await answerTo(() => api<MyBoats>('GET', 'boats/mine', undefined, inTime(PATIENCE)))
    : undefined;
  if (answer?.got) Object.assign(known, { by, boats: answer.got });
  else if (answer?.refused) return html`<p>${answer.refused}</p>`;
  else void signalOr().then(readAgain);
  const { boats } = known;
  // Boats remembered for somebody else are not shown. The function draws from BT.cap as it is when
  // the caller runs it, not as it was when the answer came.
  return boats && known.by === by ? () => consoleOf(boats) : noSignal();
}

/**
 * How long the reading of the boats may take, ms.
 */
const PATIENCE = 10_000;

/**
 * The signal may return much later, when another tab or nothing is open; the tab is built again
 * only if it is still the one shown.
 */
const readAgain = (): void => {
  if ($('btBody')?.dataset.tab === 'captain') again();
};

/** Whether the boat came for them, its captain can still say. */
const open = (ride: Unsettled): Html =>
  html`<li class="x-box"><h3>${wayText(ride.from.name, ride.to.name)}</h3><p>${dotted(hour(ride), money(ride.price))}</p>${words({ ...ride, about: 'boat', side: 'seller', again: call('btTab', 'captain') })}</li>`;

/**
 * Lists that the answer leaves out count as empty, and their parts drop out. The chosen boat is
 * the one in BT.cap, else the first live one, else the first of all: with boats 4, 7 (live) and 9
 * and nothing chosen yet, it is 7.
 */
function consoleOf({ boats, is_owner, balance, today = [], unsettled = [], wanted = [] }: MyBoats): Html {
  // After the app was closed on the way, its captain comes back to the boat that is out.
  const chosen = boats.find(({ id }) => id === BT.cap.boat) ?? boats.find(({ live }) => live) ?? boats[0];
  // Drawing also stores the choice, so that the buttons and the feed act on the boat shown as
  // pressed; without boats it becomes null. While online it stays untouched, because btCapPoll is
  // reading requests for that id.
  if (!BT.cap.online) BT.cap.boat = chosen?.id ?? null;
  // Whoever is asked for a boat sees that first, however many there are.
  const fleet = html`<div role="group" aria-label="Your boats">${boats.map(boat => row(boat, boat === chosen))}</div>`;
  // Wanted rides stand here only while offline; online they come through the feed. Accepting one
  // from here passes the ride's own boat to btCapAccept, which then also builds this tab again.
  // The form to register stands open as long as there is no boat.
  return html`${is_owner && facts(fact('Owed to you by Marhalo Zandrel', money(balance)))}${unsettled.length > 0 && html`<ul class="cp-l">${unsettled.map(open)}</ul>`}${!BT.cap.online && wanted.length > 0 && html`<h3>A boat is wanted</h3><ul class="cp-l">${wanted.map(ride => request(ride, boats.find(({ id }) => id === ride.boat)?.name))}</ul>`}${
    chosen
      ? join(BT.cap.online ? [atWork(chosen), fleet] : [fleet, atWork(chosen)])
      : html`<p>Here captains register their boats and find who wants to cross. <button class="link" ${tap(call('btTab', 'now'), call('v316Capts'))}>Choose a captain for your ride</button></p>`
  }${today.length > 0 && html`<h3>Promised for today</h3>${promisedList(today, '', 'boat')}`}${registerFold(!boats.length)}`;
}

/**
 * A status that is missing here is shown as the server wrote it; `live` is handled before this is
 * looked up.
 */
const WAITS: Partial<Record<TaxiBoat['status'], Word>> = {
  draft: 'draft',
  pending: 'waiting for approval',
  resting: 'Off|boat',
  suspended: 'not approved',
};

function row(boat: TaxiBoat, chosen: boolean): Html {
  const { id, name, number, class: kind, hp, capacity, code, status, today, live } = boat;
  const { col, name: called } = BOAT_CLS[kind];
  // `col` has to be a six-digit hex colour: the 22 put behind it is its opacity, about 13%. A boat
  // whose name equals its number shows just the plate.
  return html`<button class="pick-b cp-b" aria-pressed="${String(chosen)}" ${tap('btCapBoat', id)}><span class="x-square" style="background:${col}22;color:${col}">${ki(
    'boat',
  )}</span><span><b>${name !== number && `${name} `}<span class="plate">${number}</span></b>${
    status === 'live'
      ? live && tag(html`online`, 'good')
      : tag(label(WAITS[status] ?? html`${status}`), 'gold')
  }<small>${label(called)}${hp && html` · ${html`${hp} hp`}`} · ${html`${capacity} [seat|seats]`} · ${html`code ${code}`}</small><small>${html`today ${today.trips} [trip|trips]`} · ${html`${today.passengers} [passenger|passengers]`} · ${money(
    today.takings,
  )}</small></span></button>`;
}

/** Two steps of a boat in the fleet. */
const PAPERS = 3;
const TO_SEND = 6;

/** What the chosen boat can do now. */
const atWork = ({ id, status, elsewhere }: TaxiBoat): Html =>
  html`<div class="x-buttons cp-on">${
    status === 'live' &&
    html`<button class="btn ${BT.cap.confirmed ? 'on' : !BT.cap.online && 'gold'}" ${tap('btCapOnline', !BT.cap.online)}>${
      BT.cap.confirmed
        ? html`● Online — go offline`
        : BT.cap.online
          ? html`Not online yet — stop`
          : html`Go online with this boat`
    }</button>`
  }${
    status === 'draft' &&
    shopMay('run') &&
    html`<button class="btn gold" ${tap(call('closeSheet'), call('qzwFleet', workedOn(), id, TO_SEND))}>Send for checking</button>`
  }${
    status === 'pending' &&
    shopMay('run') &&
    html`<button class="btn" ${tap(call('closeSheet'), call('qzwFleet', workedOn(), id, PAPERS))}>Papers</button>`
  }<button class="btn" ${tap('btRecords', id)}>Records</button></div>${
    status === 'live' &&
    html`<div id="capFeed" aria-live="polite">${
      elsewhere && !BT.cap.online
        ? html`<p class="mut">Another phone says now where this boat is. Go online here to take over.</p>`
        : feedHTML()
    }</div>`
  }`;

/** Another boat: the one that is online goes offline first. */
export async function btCapBoat(id: number): Promise<void> {
  // A tap on the boat that is already chosen only builds the tab again and leaves it online.
  if (id !== BT.cap.boat) {
    // hasRiders tells the captain itself why nothing happens, so it is asked last, when the answer
    // matters.
    if (BT.cap.online && hasRiders()) return;
    await offline();
  }
  // Set only after offline() is through, so that it runs while BT.cap still names the boat that is
  // leaving.
  BT.cap.boat = id;
  again();
}

/** Takes the chosen boat online, or offline: as the button said when it was drawn, which may be a while ago. */
export async function btCapOnline(wanted: boolean): Promise<void> {
  // Only going offline is held back by riders. Rides booked for later do not count, as hasRiders
  // passes over them.
  if (!wanted && BT.cap.online && hasRiders()) return;
  const back = call('openBoat', undefined, undefined, { tab: 'captain' });
  // When this says no, nothing has changed yet: the boat is neither started nor polled.
  if (wanted && !isReached(back, call('btCapOnline', true))) return;
  // The wish is compared with the state of now. An old button that says "Go online" starts nothing
  // a second time when the boat is online already, and polling begins only if start() agrees.
  if (!wanted) await offline();
  else if (!BT.cap.online && start()) void btCapPoll();
  // Who waits for a boat stands above the others from now on.
  panelOf('sheet')!.scrollTop = 0;
  again();
}

// ---- a new boat ----

const CLASSES = Object.entries(BOAT_CLS) as [BoatClass, (typeof BOAT_CLS)[BoatClass]][];

/**
 * `usual` is only a placeholder: a field left empty does not take it. For the seats, 12 is
 * suggested and 1 to 60 is the range. `more` adds further attributes, such as `required`, which
 * the engine's hp goes without.
 */
const number = (
  name: string,
  title: Word,
  usual: number,
  [least, most]: [number, number],
  more?: Html,
): Html =>
  field('whole', name, title, {
    placeholder: html`${usual}`,
    more: html`min="${least}" max="${most}" ${more}`,
  });

const EXAMPLE: Record<string, string> = { number: 'ZNU 214', name: 'Bahari Yetu' };

const registerFold = (open: boolean): Html =>
  html`<details class="cp-new" ${open && html`open`}><summary>➕ Register a boat</summary><form ${on(
    'submit',
    'btRegister',
    self,
  )}>${field('text', 'number', 'Boat number (painted)', {
    placeholder: html`${EXAMPLE.number}`,
    more: html`class="cp-no" autocapitalize="characters" maxlength="20" required`,
  })}${field('text', 'name', 'Boat name', { placeholder: html`${EXAMPLE.name}`, more: html`maxlength="60"` })}<label class="field">Type<select name="class">${CLASSES.map(
    ([key, { icon, name, hp }]) =>
      html`<option value="${key}">${icon} ${label(name)} (${label(hp)})</option>`,
  )}</select></label><div class="cp-3">${number('hp', 'Engine hp', 15, [1, 1000])}${number('capacity', 'Seats', 12, [1, 60], html`required=""`)}${number(
    'lifejackets',
    'Life jackets',
    12,
    [0, 200],
    html`required=""`,
  )}</div><label class="field">Home jetty<select name="home_jetty">${jetties().map(
    ({ id, name }) => html`<option value="${id}">${wholeText(name)}</option>`,
  )}</select></label>${field('text', 'captain_phone', 'Captain’s phone (if not you)', {
    more: html`type="tel" inputmode="tel" maxlength="20" placeholder="07…"`,
  })}<button class="btn gold wide">Register boat</button><p class="mut">Marhalo Zandrel checks the boat (licence, life jackets) before it goes live. One account can manage many boats; each captain signs in with the phone number you give.</p></form></details>`;

/**
 * These are both the names of the fields in registerFold and the keys that are sent. A new field
 * reaches the server only when it is named here too.
 */
const FIELDS = [
  'number',
  'name',
  'class',
  'hp',
  'capacity',
  'lifejackets',
  'home_jetty',
  'captain_phone',
] as const;

/**
 * A refusal with status 409 is laid to the boat's number, one with another status to the captain's
 * phone.
 */
export const btRegister = (form: HTMLFormElement): Promise<void> =>
  // The browser has seen to the rest: a number that is taken, or a phone that is none.
  sendForm(
    form,
    status => (status === 409 ? 'number' : 'captain_phone'),
    async () => {
      const boat = Object.fromEntries(FIELDS.map(name => [name, typed(form, name)]));
      // If this fails, the steps below are skipped, so the form stays with what was typed.
      await api('POST', 'boats', boat);
      toast(html`Boat registered — Marhalo Zandrel will check it and switch it on`, 4000);
      // The next one begins with an empty form.
      form.parentElement!.remove();
      // The new boat appears through a fresh reading of the list; if that gets no answer, the
      // remembered boats are shown without it.
      again();
    },
  );
