/*
 * Builds the screen on which a boat is asked for at once, as one piece of markup made from a
 * FareQuote. rideNow takes the boats on offer and the chosen one from the quote, and the small
 * functions above it each draw one part. What was picked before is read from BT, FOLDS and
 * captainReads, so each drawing shows the present choice. The buttons only name operations such as
 * btClass, btSeats or btFold through tap, and nothing is assigned to that state here.
 */
import { LETTERS } from '../../places/limits';
import { whoComes } from '../../places/orders/somebody-else';
import { SV } from '../../server/state';
import { clockTime } from '../../shell/calendar/clock-time';
import { nice, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html, label, type Part } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { stepper } from '../../shell/parts/stepper';
import { S } from '../../shell/state';
import { money } from '../../shell/text/money';
import { tenths } from '../../shell/text/text';
import { wordText } from '../../shell/text/words';
import { BT, type FareQuote } from '../../town/boats/boat-quote';
import type { SharedRun } from '../../town/boats/boat-runs';
import type { FareOption } from '../../town/boats/fares';
import { btJ } from '../../town/boats/jetties';
import { AIRPORT } from '../../town/boats/jetty-list';
import { careFor, knownSea } from '../../town/boats/known-sea';
import { refusal } from '../../town/boats/may-go';
import { boatFor } from '../../town/boats/which-boat';
import { severalBoats } from '../../town/boats/whole-boats';
import { getConditions } from '../../town/conditions/conditions';
import { funTides, tideM } from '../../town/conditions/tides';
import type { Word } from '../../words';
import {
  boatsTaken,
  captainReads,
  chosen,
  FOLDS,
  noteNow,
  offered,
  onlineFor,
  priceOf,
  wayBy,
} from './asked';
import { btPassFast } from './pass-read';
import { boatsBeside, ifNobodyComes, seatsText } from './ride-words';
import type { RideKind, RidePay } from './types';

/** "Ride now": what every boat costs on the route, and the request for one. */

const nextRun = ({ depart, date, seat, left }: SharedRun, told: boolean): Html =>
  html`<button class="bt-run" ${tap('btTab', 'runs')}><span>👥 ${html`Next shared boat ${clockTime(depart, date)}`}${
    date !== townDay() && ` (${nice(date)})`
  }</span> <span>· ${html`${money(seat)} a seat`}</span> <span>${told && html`· ${html`${left} left`} `}›</span></button>`;

/**
 * The small text under the price takes the first case that fits. With 2 boats taken it says "2
 * boats", even for a whole-boat request; with one boat and kind private, "whole boat"; otherwise
 * the seats, such as "3 seats" for BT.seats 3. The online count is left out at zero.
 */
const option = (one: FareOption, on: boolean): Html =>
  html`<button class="pick-b bt-o" aria-pressed="${String(on)}" ${tap('btClass', one.class)}><b>${label(one.name)}</b><small>${html`${one.minutes} min`}${
    onlineFor(one) > 0 && html` · ${onlineFor(one)} online`
  }</small><span><b>${money(priceOf(one))}</b> <small>${boatsTaken(one) > 1 ? html`${boatsTaken(one)} [boat|boats]` : BT.kind === 'private' ? label('whole boat') : seatsText(BT.seats)}</small></span></button>`;

/**
 * The action is a ready attribute made by tap and goes straight into the tag, so it must not be
 * plain text. Both the boat-or-seats choice and the ways to pay are built with it.
 */
const choice = (on: boolean, text: Part, action: Html): Html =>
  html`<button aria-pressed="${String(on)}" ${action}>${text}</button>`;

/**
 * A function and not a constant, so the words are made at each drawing and not once when the
 * module loads.
 */
const KINDS = (): [RideKind, Html][] => [
  ['private', html`Whole boat`],
  ['shared', html`Share · per seat`],
];

/** Only captains who have a seat for everybody are asked. */
const people = (several?: string): Html =>
  html`<div class="bt-n"><span>How many come?</span>${stepper(BT.seats, tap('btSeats', -1), tap('btSeats', 1))}</div>${
    several && html`<p class="ck-e" role="status">${several}</p>`
  }`;

/** What each of them costs all who come stands there: seats for many may cost more than the boat. */
const kind = (boat: FareOption): Html =>
  html`<div class="bt-kind"><div class="seg" role="group" aria-label="The whole boat, or seats">${KINDS().map(
    ([key, text]) =>
      choice(BT.kind === key, html`${text}<small>${money(priceOf(boat, key))}</small>`, tap('btKind', key)),
  )}</div></div>`;

function pay(): Html {
  // There may be no pass, or one that is not active. The Pass button stays in both cases, only
  // without a balance.
  const pass = btPassFast();
  const ways: [RidePay, Html][] = [
    ['pass', pass?.active ? html`Pass ${money(pass.balance)}` : html`Pass`],
    ['mpesa', html`M-Pesa`],
    ['cash', html`Cash`],
  ];
  // The summary looks up the way whose key equals BT.pay. The lookup has no fallback: a value of
  // RidePay that is missing from ways would make the whole screen throw, so a new way to pay needs
  // its row there.
  return html`<details class="bt-answer"><summary>Pay <b>${ways.find(([key]) => key === BT.pay)![1]}</b></summary><div class="seg" role="group" aria-label="How you pay">${ways.map(
    ([key, text]) => choice(BT.pay === key, text, tap('btPayBy', key)),
  )}</div></details>`;
}

/**
 * The content is drawn only while FOLDS[name] is true, but callers have already built it as an
 * argument, so it must be cheap and work for a closed fold too. Without an end, an arrow stands at
 * the right.
 */
const fold = (name: keyof typeof FOLDS, title: Html, content: Part, end?: Html): Html =>
  html`<div class="bt-fold"><button aria-expanded="${String(FOLDS[name])}" ${tap('btFold', name)}><span>${title}</span>${
    end ?? html`<i aria-hidden="true">›</i>`
  }</button>${FOLDS[name] && content}</div>`;

/** Somebody else may sail: their captain calls them at the jetty. */
function who(): Html | false {
  if (!SV.user) return false;
  // Null becomes undefined here. Without somebody else the fold shows the name of the signed-in
  // person, which is why the check for SV.user has to come first.
  const comes = captainReads.get().comes ?? undefined;
  return fold(
    'who',
    html`Who comes?`,
    html`<form id="btWho" novalidate data-keeps ${on('change', 'btComes', self)}>${whoComes('Name', comes)}</form>`,
    html`<b>${comes?.name ?? SV.user.name}</b>`,
  );
}

/**
 * A closed fold takes its inputs out of the page. Both fields are therefore filled from
 * captainReads and noteNow at each drawing, and each input event hands the typed text to btTyped
 * under the name of its field.
 */
const wishes = (): Html =>
  fold(
    'child',
    html`Travelling child, or a note for the captain?`,
    html`<label class="field">Parent’s phone<input id="btGuard" type="tel" inputmode="tel" maxlength="20" placeholder="Parent’s phone — they can follow the boat" value="${captainReads.get().guardian_phone}" ${on(
      'input',
      'btTyped',
      'guardian_phone',
      self,
    )}></label><label class="field">Note for the captain<input id="btNote" maxlength="${LETTERS.toCaptain}" placeholder="Luggage, landing spot, wheelchair…" value="${noteNow()}" ${on(
      'input',
      'btTyped',
      'note',
      self,
    )}></label>`,
  );

/** What is good to know on the water now. */
function notes(quote: FareQuote): Html {
  // The tides are asked for without waiting, so this drawing uses what is known already. As long
  // as tideM gives null, the tide note is left out.
  void funTides();
  const tide = tideM(now());
  const shown = FOLDS.notes;
  // Each entry is a note or false, and the filter leaves the notes that apply. A night rate of 0
  // gives none; a tide of exactly 0.6 still gives the tide note, one of 0.7 does not.
  const all = [
    quote.night_pct > 0 &&
      html`<p>🌙 Night rate (+${quote.night_pct}%) after 7 pm. Ask your captain for life jackets.</p>`,
    tide !== null &&
      tide <= HIGH &&
      html`<p>🌊 ${shown && getConditions().tideTxt} — at low tide some beaches can’t be reached; boats use the jetties.</p>`,
  ].filter(Boolean);
  const foot = html`<p class="mut">${quote.local && SV.on && html`Updating live prices… · `}${html`${tenths(quote.km)} km on the water`} · ${html`Captains are local and verified by Marhalo Zandrel. Every trip is recorded and can be shared.`}</p>`;
  // With no note to hide there is nothing to fold, so the line with the distance stands open by
  // itself.
  if (!all.length) return foot;
  return fold(
    'notes',
    html`Night rate, tide and safety notes`,
    html`${all}${foot}`,
    html`<b>${shown ? html`Hide` : html`Show`}</b>`,
  );
}

/** Metres from which the tide counts as high. */
const HIGH = 0.6;

/** The name of a boat in the middle of a sentence; German nouns keep their capitals. */
const inSentence = (name: Word): string => (S.lang === 'de' ? wordText(name) : wordText(name).toLowerCase());

/** Why the other boats cannot go there now, and when they can. */
function others(quote: FareQuote, goes: readonly FareOption[]): Html {
  // The party counts as one here, whatever BT.seats says. The class found matters only when no
  // boat at all can go: then its reason alone is told, instead of one for each boat.
  const cheapest = boatFor(1, btJ(BT.from), btJ(BT.to));
  // Boats are compared as objects, so goes must hold the very options of the quote. Copies would
  // count as left out and be given a reason for staying.
  const left = goes.length
    ? quote.options.filter(one => !goes.includes(one))
    : quote.options.filter(one => one.class === cheapest);
  // The Set keeps a reason once when several boats share it: three boats held back by the same
  // text give one paragraph.
  const texts = new Set(left.map(one => refusal(wayBy(one.class), knownSea)));
  return html`${[...texts].map(text => html`<p class="mut bt-told">${text}</p>`)}`;
}

/** The boat to a later flight goes from the jetty that was chosen, and the one from it there. */
const ahead = (): Html =>
  BT.to === AIRPORT
    ? tap('airportOpen', 'depart', { jetty: BT.from ?? undefined })
    : tap('airportOpen', 'arrive', { jetty: BT.to ?? undefined });

export function rideNow(quote: FareQuote): Html {
  const goes = offered(quote);
  const boat = chosen(quote);
  // Only the first run of the quote is shown. With none, run is undefined and no shared boat is
  // drawn. The seats left are told only when the quote is not local.
  const [run] = quote.runs;
  const shared = run && nextRun(run, !quote.local);
  // Without a boat there is nothing to request: the next shared boat and the reasons remain, and
  // the form with its button is not drawn. Everything below can rely on boat.
  if (!boat) return html`${shared}<div class="bt-stay" role="status">${others(quote, goes)}</div>`;
  const boats = boatsTaken(boat);
  const several = severalBoats(boat.class, BT.seats, boat.private);
  // Two boats give "2 × " before the name, a single one just the name. The same text goes into the
  // request button.
  const name = `${boats > 1 ? `${boats} × ` : ''}${inSentence(boat.name)}`;
  const care = careFor(wayBy(boat.class));
  // The pressed boat is found by identity, so chosen has to return one of the objects in goes. A
  // local quote does not lead to "No such boat is online now", even with a count of zero. The
  // request button is disabled when severalBoats has something to say and seats are shared; for a
  // whole boat it stays usable.
  return html`${shared}${boatsBeside(BT.from, BT.to)}${people(several)}<div class="bt-os" role="group" aria-label="Which boat?">${goes.map(
    one => option(one, one === boat),
  )}</div>${others(quote, goes)}${care && html`<p class="bt-told" role="status">${care}</p>`}<p class="mut bt-told">${
    quote.local || onlineFor(boat) > 0
      ? html`Captains nearby are told when you request.`
      : html`No such boat is online now.`
  } ${ifNobodyComes(BT.pay)}</p>${
    [BT.from, BT.to].includes(AIRPORT) &&
    html`<button class="link" ${ahead()}>For a later flight? Book the boat ahead ›</button>`
  }${kind(boat)}${pay()}${who()}${wishes()}${notes(
    quote,
  )}<footer class="ct-f"><button id="btGo" class="btn gold wide" ${tap('btRequest')} ${several && BT.kind === 'shared' && 'disabled'}>${html`Request ${name}`} · ${money(
    priceOf(boat),
  )}</button></footer>`;
}
