/*
 * Draws the planner as one sheet with five steps, numbered from 0, and carries what is filled in
 * from one step to the next. The kept trip is the single source: a step is drawn from it, its form
 * is read back into it by k32Grab, and only then is another step drawn. Dates, people and flights
 * are also told to the visit, which other parts of the town read. Reading the form has to come
 * before each redraw, because the redraw replaces the fields. The last step is the trip itself and
 * has no form of this kind.
 */
import { LETTERS } from '../../places/limits';
import { counted, flightSaid, sayFlight, sayParty, sayVisit } from '../../places/visit';
import { add, townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { k35Box } from '../../shell/parts/spoken-box';
import { stepper } from '../../shell/parts/stepper';
import { openSheet } from '../../shell/sheets/sheets';
import { k29T } from '../../shell/text/words';
import { AIRLINES } from '../../town/boats/timetable';
import type { Word } from '../../words';
import { planFoot } from '../parts';
import { k32Days, k32Keep, planned } from './trip';
import { tripView } from './trip-view';
import type { GuestTrip } from './types';
import './trip.css';
import { WHOLE } from '../../shell/parts/form';
import { wholeIn } from '../../shell/text/text';

/** "Plan my trip": one sentence, or step by step how, when, where and with whom; then the trip itself. */

const LAST = 4;

/** Opens the planner where it was left; what is given is written into the trip. */
export function k32Trip(given: Partial<GuestTrip> = {}): void {
  // What is given wins over what is kept, field by field; fields that are not given stay as they
  // were.
  const trip = { ...planned(), ...given };
  k32Keep(trip);
  // A step of 0 says nothing about how far somebody came, so the area decides: with one chosen the
  // trip itself opens, without one the first step. A trip left at step 2 opens at 2.
  k32TripStep(trip.step || (trip.area ? LAST : 0));
}

export function k32TripStep(step: number): void {
  // The step is kept before the sheet is drawn, so that opening the planner later finds it. It
  // must lie between 0 and LAST, since it is used as an index into STEPS.
  const trip = { ...planned(), step };
  k32Keep(trip);
  openSheet(stepView(trip));
  // The sheet has to be open first: putting the trip together draws into an element that the last
  // step brings.
  if (step === LAST) void run(call('k32Plan'));
}

const stepView = (trip: GuestTrip): Html =>
  html`<div id="k32s">${dots(trip.step)}${STEPS[trip.step]!(trip)}</div>`;

/** Draws the open step again, where it stands. */
const again = (trip: GuestTrip): void => redraw($('k32s'), stepView(trip));

/**
 * Steps count from 0 and people from 1: step 2 reads as "Step 3 of 5", and three dots are on.
 */
const dots = (step: number): Html =>
  html`<ol class="tr-dots" aria-label="${k29T('Step {1} of {2}|form', step + 1, LAST + 1)}">${Array.from(
    { length: LAST + 1 },
    (_, i) => html`<li ${i <= step && html`class="on"`}></li>`,
  )}</ol>`;

// ---- pieces ----

const form = (step: number, fields: Html, next = html`Next`): Html =>
  html`<form id="k32f" novalidate ${on('submit', 'nextTripStep', step + 1)}>${fields}${planFoot(
    html`<button type="button" class="btn" ${tap('nextTripStep', step - 1)}>‹ Back</button>`,
    html`<button class="btn gold">${next}</button>`,
  )}</form>`;

type Choices = readonly (readonly [value: string, text: Word])[];

/** A few ways, of which one is chosen. */
const choose = (name: 'by' | 'area', title: Word, choices: Choices, chosen: string): Html =>
  html`<fieldset class="chooser"><legend>${label(title)}</legend>${choices.map(
    ([value, text]) =>
      html`<button type="button" aria-pressed="${String(value === chosen)}" ${tap('setTripAnswer', name, value)}>${label(text)}</button>`,
  )}</fieldset>`;

/**
 * These are buttons and no form fields, so the form data never holds the number; countTravellers
 * changes it in the party directly.
 */
const count = (name: 'adults' | 'kids', title: Html, value: number): Html =>
  html`<div class="tr-n"><span>${title}</span>${stepper(value, tap('countTravellers', name, -1), tap('countTravellers', name, 1))}</div>`;

/**
 * A box without its tick is missing from the form data altogether, so k32Grab asks whether the
 * name is there and not what it holds.
 */
const check = (name: 'older' | 'wheel', title: Html, checked: boolean): Html =>
  html`<label class="check"><input type="checkbox" name="${name}" ${checked && 'checked'}> ${title}</label>`;

const clock = (name: 'land' | 'fly', title: Html, value: string): Html =>
  html`<label class="field">${title}<input type="time" name="${name}" value="${value}"></label>`;

// ---- the steps ----

const WAYS: Choices = [
  ['fly', 'Flying to Manda'],
  ['road', 'By road through Mokowe'],
];
/**
 * The first text is what the trip keeps and what other code compares with, for example the ready
 * list with 'Zandrel Old Town'. Changing it would leave kept trips without a match; the second is
 * only shown.
 */
const AREAS: Choices = [
  ['Shela', 'Shela'],
  ['Zandrel Old Town', 'Zandrel Old Town'],
  ['Manda', 'Manda'],
  ['Not sure', 'Not sure|area'],
];
const airline = (chosen: string): Html =>
  html`<label class="field">Airline (if you know it)<select name="airline"><option value="">—</option>${AIRLINES.map(
    name => html`<option ${name === chosen && 'selected'}>${name}</option>`,
  )}<option value="Other" ${chosen === 'Other' && 'selected'}>Other</option></select></label>`;

/**
 * The place in this list is the number of the step. The number handed to form() in each entry has
 * to agree with it, because Back and Next are counted from there, and tripView has to stay at
 * LAST.
 */
const STEPS: ((trip: GuestTrip) => Html)[] = [
  () =>
    html`${sheetHead(html`Plan my trip`, {
      sub: html`Tell Yavo in one sentence, or go step by step.`,
    })}<form id="k32y" novalidate ${on('submit', 'k32Yavo', self)}><div class="field">${k35Box(
      html`<textarea name="text" rows="3" maxlength="${LETTERS.question}" dir="auto" aria-label="Your trip in one sentence" placeholder="e.g. We are 4, two kids, coming from Dubai for New Year, about KES 80,000, love seafood"></textarea>`,
    )}</div>${planFoot(
      html`<button type="button" class="btn" ${tap('k32TripStep', 1)}>Step by step</button>`,
      html`<button class="btn gold">Plan it for me</button>`,
    )}</form>`,

  ({ by, airline: chosen, flight, land }) =>
    html`${sheetHead(html`How are you coming?`)}${form(
      1,
      html`${choose('by', 'Your way here', WAYS, by)}${
        by === 'fly'
          ? html`${airline(chosen)}<div class="x-two"><label class="field">Flight<input name="flight" value="${flight}" maxlength="10" autocomplete="off" autocapitalize="characters" placeholder="e.g. JM 8150"></label>${clock(
              'land',
              html`Lands at`,
              land,
            )}</div>`
          : html`<p class="mut">From Mokowe jetty a boat takes you across. We will add it to your plan.</p>`
      }`,
    )}`,

  ({ by, arrive, leave, fly }) =>
    html`${sheetHead(html`Your dates`)}${form(
      2,
      html`<div class="x-two"><label class="field">Arrive<input type="date" name="arrive" min="${earliest()}" value="${arrive}"></label><label class="field">Leave<input type="date" name="leave" min="${townDay(
        1,
      )}" value="${leave}"></label></div>${by === 'fly' && clock('fly', html`Your flight out leaves at`, fly)}`,
    )}`,

  ({ area, adults, kids, older, wheel, budget }) =>
    html`${sheetHead(html`Where and who`)}${form(
      3,
      html`${choose('area', 'Where would you like to stay?', AREAS, area)}${count('adults', html`Adults`, adults)}${count(
        'kids',
        html`Children`,
        kids,
      )}${check('older', html`Older parents with us`, older)}${check(
        'wheel',
        html`Someone uses a wheelchair`,
        wheel,
      )}<label class="field">Budget for the whole trip (optional)<input name="budget" ${WHOLE()} placeholder="KES" value="${
        budget > 0 && String(budget)
      }"></label>`,
      html`Show my trip`,
    )}`,

  tripView,
];

// ---- what was filled in ----

/** Writes into the trip what the open step holds. Who goes on and leaves dates and people as they are has agreed to them. */
function k32Grab(goesOn = false): GuestTrip {
  const trip = planned();
  const open = $<HTMLFormElement>('k32f');
  // The first step and the trip itself have no such form; then nothing is read and nothing is told
  // to the visit.
  if (!open) return trip;
  const fields = new FormData(open);
  // A field that is not there would come out as the text "null", which is why each group below
  // first asks whether its field is shown.
  const text = (name: string): string => String(fields.get(name)).trim();
  // Only what the open step shows is written. Who switches to the road sees no flight fields, and
  // what was typed there before stays in the trip.
  for (const name of ['airline', 'flight', 'land', 'fly'] as const)
    if (fields.has(name)) trip[name] = text(name);
  // A date that was emptied falls back to the one already kept, and datesOf then puts both in
  // order.
  if (fields.has('arrive'))
    Object.assign(trip, datesOf(text('arrive') || trip.arrive, text('leave') || trip.leave));
  // The budget field is always on the step with the tick boxes, so it tells an unticked box from a
  // step that has none. An empty budget becomes 0, which the trip view takes as no budget.
  if (fields.has('budget')) {
    trip.budget = wholeIn(text('budget')) ?? 0;
    Object.assign(trip, { older: fields.has('older'), wheel: fields.has('wheel') });
    if (goesOn) sayParty(trip);
  }
  // A flight is told when there is something to tell, or when one was told before: then emptied
  // fields overwrite the old flight instead of leaving it in place.
  const { arrive, leave, flight, land, fly } = trip;
  if (flight || land || flightSaid('arrive')) sayFlight('arrive', { flight, at: `${arrive}T${land}` });
  if (fly || flightSaid('depart'))
    sayFlight('depart', { flight: flightSaid('depart')?.flight ?? '', at: `${leave}T${fly}` });
  k32Keep(trip);
  if (goesOn && fields.has('arrive')) sayVisit({ from: trip.arrive, to: trip.leave });
  return planned();
}

/** Who is not here yet does not come before today, and nobody leaves before the day after. */
export function datesOf(asked: string, leave: string): Pick<GuestTrip, 'arrive' | 'leave'> {
  // Dates are texts with the year first, so comparing them as text puts them in order. Arriving on
  // the 10th and leaving on the 10th becomes leaving on the 11th.
  const arrive = asked < earliest() ? earliest() : asked;
  return { arrive, leave: leave > arrive ? leave : add(arrive, 1) };
}

/**
 * Somebody who arrived three days ago keeps that day as the earliest; for a trip still ahead it is
 * today.
 */
const earliest = (): string => [planned().arrive, townDay()].sort()[0]!;

export function nextTripStep(step: number): void {
  // Only going forward counts as agreeing to dates and people; Back keeps what was typed without
  // telling the visit about them.
  k32Grab(step > planned().step);
  k32TripStep(step);
}

export function setTripAnswer(name: 'by' | 'area', chosen: string): void {
  // The form is read first, or a flight number typed a moment ago would be lost when the step is
  // drawn again.
  const trip = { ...k32Grab(), [name]: chosen };
  k32Keep(trip);
  again(trip);
}

export function countTravellers(name: 'adults' | 'kids', by: number): void {
  const trip = k32Grab();
  // The trip in hand was read before the press, so after the party is told the trip is read again
  // for keeping and for drawing.
  sayParty(counted(trip, name, by));
  k32Keep(planned());
  again(planned());
}

/** The visit for something that the town celebrates: two days before it to two days after, unless it is planned so already. */
export function beThere(event: number, starts: string): void {
  // If the day is already within the trip, the dates stay untouched. Otherwise something on the
  // 14th gives the 12th to the 16th; for something tomorrow, datesOf moves an arrival of yesterday
  // up to today, unless the kept arrival is earlier still.
  const known = k32Days(planned()).includes(starts);
  k32Trip({ event, ...(!known && datesOf(add(starts, -2), add(starts, 2))) });
}
