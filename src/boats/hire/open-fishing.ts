/*
 * Shows the sheet of shared fishing trips and handles its form and its Join buttons. The trips sit
 * in S.trips, in memory shared with other code, and trips() leaves out those of kind 'plan'.
 * mkFish reads the form, pushes a trip and closes the sheet; joinT raises the count of one trip
 * and redraws the list while the sheet stays open. Both stop early while SV.on is false.
 */
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { type LocalTrip, S } from '../../shell/state';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { Word } from '../../words';

/** Fishing trips that guests share. They live on this phone, as long as the page does. */

const trips = (): LocalTrip[] => S.trips.filter(({ kind }) => kind !== 'plan');
/**
 * The total is split over all seats, taken or not, so the price stays put as people join: 27000
 * over 6 seats is 4500 each.
 */
const aSeat = ({ total = 0, seats }: LocalTrip): string => money(Math.round(total / seats));

/**
 * The Join button stands on full trips as well; joinT is what turns people away.
 */
const row = (trip: LocalTrip): Html =>
  html`<article class="x-row"><span class="x-row-i">🚤</span><span class="x-row-t"><b>${trip.name}</b><small>${html`${trip.joined}/${trip.seats} joined`} · ${html`${aSeat(trip)}/seat`}${
    trip.session && html` · ${label(trip.session)}`
  }</small></span><button class="btn gold" aria-label="Join ${trip.name}" ${tap('joinT', trip.id)}>Join</button></article>`;

/**
 * Used for the first drawing of the sheet and again by joinT, so both show the same list.
 */
function tripsHtml(): Html {
  const all = trips();
  return all.length
    ? html`<div class="x-card">${all.map(row)}</div>`
    : empty(html`No shared trips yet — create one below a quote.`);
}

/**
 * The keys are the values of the select, and mkFish looks the text up by them. The first word of
 * that text ends up in the trip's name, so rewording an entry changes the names of new trips.
 */
const SESSIONS: Record<string, Word> = {
  Dawn: 'Dawn (05:30–11:00)',
  Afternoon: 'Afternoon (14:00–18:30)',
  Full: 'Full day',
};

const number = (name: string, title: Html, value: number): Html =>
  field('whole', name, title, { value: String(value) });

/**
 * The names captain, session, rods and total are what mkFish reads, 'fishTrips' is where joinT
 * redraws, and 'sheet2' is what mkFish closes. Change them together.
 */
export const openOpenFish = (): void =>
  openSheet(
    html`${sheetHead(html`🎣 Open sport fishing — share a boat`, {
      sub: html`Sailfish & trevally season Nov–Mar. Tackle included, catch-and-release encouraged.`,
    })}<p class="x-kept">These trips stay on this phone: no captain hears of them.</p><form ${on('submit', 'mkFish', self)}><label class="field">Captain<select name="captain"><option>Any approved captain</option></select></label><label class="field">Session<select name="session">${Object.entries(
      SESSIONS,
    ).map(
      ([key, text]) => html`<option value="${key}">${label(text)}</option>`,
    )}</select></label><div class="x-two">${number('rods', html`Rods`, 6)}${number('total', html`Total price`, 27000)}</div><button class="btn gold wide">Create open fishing trip</button></form><h3>Join one instead</h3><div id="fishTrips">${tripsHtml()}</div>`,
    'sheet2',
  );

export function mkFish(form: HTMLFormElement): void {
  if (!SV.on) return void xOffline();
  // Keeps what stands before the first "·"; without one the whole text stays, as with "Any
  // approved captain".
  const [captain = ''] = typed(form, 'captain').split('·');
  // Takes the words up to the first space: "Dawn (05:30–11:00)" gives "Dawn". The lookup relies on
  // the select offering nothing but keys of SESSIONS.
  const [session = ''] = k29T(SESSIONS[typed(form, 'session')]!).split(' ');
  // Whoever creates the trip counts as the first to join. A shared trip has at least 2 seats, so 1
  // rod still gives 2.
  const trip: LocalTrip = {
    id: `tr${now()}`,
    name: joined(k29T('Open sport fishing'), captain.trim(), session),
    total: Number(typed(form, 'total')),
    seats: Math.max(2, Number(typed(form, 'rods'))),
    joined: 1,
    kind: 'share',
    session: 'fishing',
  };
  S.trips.push(trip);
  closeSheet('sheet2');
  toast(html`Noted on this phone. No captain hears of it: ask your friends and a captain yourself.`, 5000);
}

export function joinT(id: string): void {
  if (!SV.on) return void xOffline();
  // trips() makes a new array of the same objects, so raising the count below changes the trip in
  // S.trips itself.
  const trip = trips().find(one => one.id === id);
  if (!trip) return;
  if (trip.joined >= trip.seats) return toast(html`This trip is full`);
  trip.joined++;
  draw($('fishTrips'), tripsHtml());
  toast(
    html`Counted on this phone. No seat is reserved, and nothing is paid: it would be ${aSeat(trip)}.`,
    5000,
  );
}
