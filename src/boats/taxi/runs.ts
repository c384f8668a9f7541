/*
 * Lists the shared boats between the two chosen jetties, and books a seat for one date or a
 * standing one. BT holds the jetties, day, time and seats that all of this works from. btRunsHTML
 * reads the departures once and gives back a function that draws them, so other seats or another
 * time need no new read. Each drawing also fills `shown`, where btBookRun looks up the fare and
 * hour of the boat that was tapped. After a booking or a change to a standing seat the tab is
 * opened again, unless its person has gone elsewhere meanwhile.
 */
import '../../shell/parts/steps.css';
import { unitText } from '../../places/catalogue/buying';
import { asRead, termsOfRun } from '../../places/orders/terms';
import { priceOn } from '../../places/prices/day-prices';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, sendOnce, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { howSoon } from '../../shell/calendar/clock-time';
import { nice, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html, nothing } from '../../shell/markup';
import { type Action, call, on, run, self, tap, value } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T, mixedText, serverText, wholeText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { BT } from '../../town/boats/boat-quote';
import { noSeat, runsAbout, runsThere, type SharedRun } from '../../town/boats/boat-runs';
import { boatsToBook } from '../../town/boats/boats-to-book';
import { btJ, wayText } from '../../town/boats/jetties';
import type { Jetty } from '../../town/boats/jetty-list';
import { onTheDay } from '../../town/boats/whole-boats';
import { noteNow } from './asked';
import { isReached } from './number-first';
import { btPass } from './pass-read';
import { rideChanged } from './ride';
import { keepSeat } from './run-seats';
import type { RidePay } from './types';
import { waiting } from './waiting';

/** Boats that leave at fixed times: the tab "Shared boats". */

const daysText = (days: string): string => (days === 'weekdays' ? k29T('Mon–Fri') : serverText(days));

/** A seat can be had where the town has told how many are free. */
const row = (run: SharedRun, told: boolean): Html =>
  html`<li class="x-box bt-r"><p class="bt-at"><b>${run.depart}</b><small>${run.date === townDay() ? html`today` : nice(run.date)}${howSoon(run.depart, run.date)}</small></p><div><b>${wayText(run.from_name, run.to_name)}</b><small>${dotted(
    mixedText(run.note),
    daysText(run.days),
    told && (serverText(run.stays_in) || html`${run.left}/${run.seats} seats left`),
    BT.seats > 1 && html`${money(run.seat)} a seat`,
  )}</small></div><p class="bt-buy"><b>${money(run.seat * BT.seats)}</b>${
    told &&
    html`<button id="bk${run.id}" class="btn gold" ${tap('btBookRun', run.id, run.date)} ${run.left < BT.seats && 'disabled'}>Book</button>`
  }</p>${
    told &&
    (run.kept
      ? html`<button class="link" ${tap('btStandingEnds', run.id, self)}>Stop keeping my seat</button>`
      : html`<button class="link" ${tap('btStanding', run.id)}>Keep my seat every weekday</button>`)
  }</li>`;

/**
 * Goes with rows drawn without `told`: those have neither buttons nor a count of free seats, so
 * the timetable doesn't promise a place.
 */
const untold = (): Html =>
  html`<p class="ck-e" role="status">This is the usual timetable. Whether a boat goes today and has a seat left could not be read. <button class="link" ${tap('btTab', 'runs')}>Try again</button></p>`;

/** For whoever has said when they go, and with how many. */
const asked = (): Html | false =>
  (BT.day !== '' || BT.seats > 1) &&
  html`<div class="bt-kind bt-for"><label class="field">Day<input type="date" value="${BT.day}" min="${townDay()}" ${on(
    'change',
    'btDay',
    value,
  )}></label>${
    BT.day !== '' &&
    html`<label class="field">Time<input type="time" value="${BT.time}" ${on('change', 'btHour', value)}></label>`
  }<div class="field">Seats${stepper(BT.seats, tap('btSeats', -1), tap('btSeats', 1))}</div></div>`;

const none = (text: Html | string): Html => html`<p class="bt-none">${text}</p>`;

/** Whoever finds no seat on a day can book another boat for it, or ask the town for one. */
function otherBoats(from: Jetty, to: Jetty, load: boolean): Html | false {
  // Without a day there is no date to price a boat for or to put into the request, so nothing is
  // offered.
  const { day, time, seats } = BT;
  if (!day) return false;
  const request = {
    cat: 'transport',
    body: joined(wayText(from.name, to.name), k29T('{1} [person|people]', seats), noteNow()),
    when: joined(nice(day), time),
  };
  const others = boatsToBook(from, to, seats, load);
  return html`${none(onTheDay(from, to, seats, day, time))}<div class="x-stack">${others.map(
    // One seat is what stands there until somebody says how many they are.
    item =>
      html`<button class="btn gold wide" ${tap('v316Book', item.id, day, seats > 1 ? seats : 0, time)}>${item.name} · ${money(priceOn(item, day))} ${unitText(item.unit)}</button>`,
  )}<button class="btn wide" ${tap(call('closeSheet'), call('v43All', 'boats'))}>Boats to book for ${nice(day)}</button><button class="btn wide" ${tap('reqForm', request)}>Ask the town for it</button></div>`;
}

/** The departures on the screen. */
let shown: SharedRun[] = [];

/** Reads the shared boats; gives what draws them for so many seats as are chosen by then. */
export async function btRunsHTML(): Promise<() => Html> {
  // Both jetties have to be chosen before this is called: the `!` checks nothing when it runs, and
  // a missing one would throw at `from.id`.
  const [from, to] = [btJ(BT.from)!, btJ(BT.to)!];
  // The day is fixed with this read, so another day needs a new one. Seats and time are taken from
  // BT only when the list is drawn.
  const runs = await runsThere(from.id, to.id, BT.day);
  const { there, others, told } = runs;
  const note = noteNow();
  // Without a note there is nothing to judge, and the module isn't even loaded.
  const load = note !== '' && (await import('../../town/boats/asked-way')).isLoad(note);
  const list = (some: SharedRun[]): Html => html`<ul class="bt-rs">${some.map(run => row(run, told))}</ul>`;
  return () => {
    // Filled on drawing, not on reading: until the new list is drawn, the buttons on the screen
    // belong to the old one, and a tap there has to find its boat.
    shown = [...there, ...others];
    const { day, time, seats } = BT;
    // With neither a day nor a fixed boat on this way no reason is sought; the sentence about
    // “Ride now” stands there instead.
    const why = (day !== '' || there.length > 0) && noSeat(runs, { to: to.id, people: seats, time, load });
    // Needs both a day and a time. Asked for 08:00 where the nearest boat leaves at 07:00, the
    // list says so; at 07:00 sharp the sentence is left out.
    const [near] = day && time ? runsAbout(there, time) : [];
    return html`<p class="mut">Shared boats leave at fixed times — perfect for work and school. KES 100 a seat on a slow boat, up to 12 people. Marhalo Zandrel’s AI adds new times when many people ask for the same trip.</p>${asked()}${!told && untold()}${
      near &&
      near.depart !== time &&
      none(html`No shared boat leaves at ${time}: the nearest one leaves at ${near.depart}.`)
    }${why && none(why)}${there.length > 0 && list(there)}${why && otherBoats(from, to, load)}${
      !day &&
      !there.length &&
      none(
        html`No fixed boat to ${wholeText(to.name)} from here yet — request a shared seat under “Ride now” and others can join.`,
      )
    }${
      others.length ? html`<h3>Other shared boats from ${wholeText(from.name)}</h3>${list(others)}` : nothing
    }`;
  };
}

/**
 * The way back to this tab, handed to the checks for an account and a number. It carries jetties,
 * day and time, but not the seats.
 */
const back = (): Action => call('openBoat', BT.from!, BT.to!, { tab: 'runs', day: BT.day, time: BT.time });

/**
 * Books for one date. The seat is kept on the phone and told in a toast before the view is looked
 * at, so whoever leaves while the answer is on its way still has it among their trips.
 */
export async function btBookRun(id: number, date: string): Promise<void> {
  if (!SV.on) return void xOffline();
  // The order counts: the number is looked at only once there is an account.
  if (!needAccount(back()) || !isReached(back(), call('btBookRun', id, date))) return;
  const still = staying();
  // Taken before the first wait. The stepper may change BT.seats while the booking is on its way,
  // and the price kept below must fit the seats that were sent.
  const { seats } = BT;
  // The same run can stand there for several dates, so its id alone doesn't find the boat. If none
  // is found the booking is sent all the same, but without its terms, and nothing is kept on the
  // phone here.
  const boat = shown.find(one => one.id === id && one.date === date);
  const book = async () => {
    // Without a pass that is active, also when none could be had, the captain is paid in cash.
    const pay: RidePay = (await btPass())?.active ? 'pass' : 'cash';
    const seat = await oneTap<{ code: string }>(
      `boats/runs/${id}/book`,
      { date, seats, pay },
      {
        what: html`Your seat on a shared boat`,
        along: boat && asRead(termsOfRun(date, boat, boat.seat * seats)),
      },
    );
    // The way of paying is added to the answer, because both the kept seat and the toast need it.
    // An empty answer stays empty and ends at the check below.
    return seat && { ...seat, pay };
  };
  // The name is the id that `row` gives the button. A refusal is told here and goes no further.
  const seat = await waiting(`bk${id}`, book()).catch(tell);
  if (!seat) return;
  if (boat) {
    // In a run `seat` is the fare for one; it is renamed because the booking has that name here.
    // Three seats at KES 100 are kept with a price of 300.
    const { from, to, depart, seat: price } = boat;
    keepSeat({ ...seat, from, to, date, depart, seats, price: price * seats });
    rideChanged();
  }
  toast(
    seat.pay === 'pass'
      ? html`🎟 Seat booked · ${seat.code} · paid from your Boat Pass`
      : html`🎟 Seat booked · ${seat.code} · pay the captain`,
    4000,
  );
  if (still()) run(call('btTab', 'runs'));
}

/**
 * Only opens the form: nothing is sent before its submit runs btStandingGo, which gets the run's
 * id and the form itself.
 */
export function btStanding(id: number): void {
  if (!SV.on) return void xOffline();
  if (!needAccount(back())) return;
  openSheet(
    html`${sheetHead(html`Keep my seat on this boat`, {
      sub: html`Your seat is booked automatically and paid from your Boat Pass. Great for work and school runs.`,
    })}<form ${on(
      'submit',
      'btStandingGo',
      id,
      self,
    )}><label class="field">Days<select name="days"><option value="weekdays">Monday – Friday</option><option value="daily">Every day</option><option value="mon,wed,fri">Mon · Wed · Fri</option></select></label>${field(
      'whole',
      'seats',
      'Seats',
      { value: '1', more: html`min="1" max="6"` },
    )}${field('text', 'guardian_phone', 'A parent’s phone (for children) — they can follow every trip', {
      more: html`type="tel" inputmode="tel" maxlength="20" placeholder="07…"`,
    })}<button class="btn gold wide">Keep my seat</button></form>`,
    'sheet2',
  );
}

export async function btStandingGo(id: number, form: HTMLFormElement): Promise<void> {
  // These names have to match the fields of the form above, and they are also the keys that the
  // server gets.
  const [days, seats, guardian_phone] = ['days', 'seats', 'guardian_phone'].map(name => typed(form, name));
  const body = { days, seats: Number(seats), guardian_phone };
  await sendForm(form, 'seats', async () => {
    const still = staying();
    try {
      const answer = await oneTap<{ message: string }>(`boats/runs/${id}/standing`, body);
      // Without an answer the sheet stays open, with what was typed still in it.
      if (!answer) return;
      // Told before the view is looked at: whoever has left reads it too, and only their screen is
      // left alone.
      toast(html`${serverText(answer.message)}`, 4000);
      if (!still()) return;
      closeSheet('sheet2');
      run(call('btTab', 'runs'));
    } catch (error) {
      // A missing pass can't be put right in this form, so its person is led to the tab where one
      // is bought. Any other error is thrown on to sendForm.
      if (!needsPass((error as Error).message)) throw error;
      tell(error);
      if (!still()) return;
      closeSheet('sheet2');
      run(call('btTab', 'pass'));
    }
  });
}

/**
 * The tab is drawn again only if the server has ended it; otherwise the row keeps its button.
 */
export async function btStandingEnds(id: number, button: HTMLButtonElement): Promise<void> {
  const still = staying();
  const ended = await sendOnce(button, () => api('DELETE', `boats/runs/${id}/standing`));
  if (ended && still()) run(call('btTab', 'runs'));
}

/**
 * The reason comes as plain text, in English or in the app's language, so both names are looked
 * for. A message with neither of them counts as an ordinary error of the form.
 */
const needsPass = (reason: string): boolean =>
  ['Boat Pass', k29T('Boat Pass')].some(name => reason.includes(name));
