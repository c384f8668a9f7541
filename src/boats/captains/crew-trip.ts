import { endFollowed, leaveFollowed } from '../../places/sharing/followed';
import { goesWithPerson } from '../../server/account/account';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm, sendOnce, signInFirst } from '../../server/requests/send-form';
import { townClock } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { xsRender } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { after, around } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { choice, field, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { sheetAgain } from '../../shell/sheets/sheet-stack';
import { closeSheetOf, openSheet, stillOpen } from '../../shell/sheets/sheets';
import { storedJson } from '../../shell/storage/stored';
import { toast } from '../../shell/toast';
import type { CrewBoat, CrewBoats, CrewTrip } from './types';

/**
 * A crew lets the owner of the boat follow it until the trip ends. One trip is on at a time, and goes on when the app is
 * opened anew.
 */

const kept = storedJson<(CrewTrip & { begun: number }) | null>('qz-crew-trip', null, {
  token: '',
  title: '',
  begun: 0,
});
/** A trip that nobody has ended for so long goes on only when its crew opens it, ms. */
const GOES_ON = 24 * 3_600_000;

const V330 = {
  trip: null as CrewTrip | null,
  /** What follows the phone. */
  tpos: undefined as number | undefined,
  ttm: undefined as ReturnType<typeof setInterval> | undefined,
  fix: undefined as GeolocationCoordinates | undefined,
  /** When the town last got a position. */
  seen: undefined as number | undefined,
  /** The phone may not say where it is. */
  blind: false,
};

const EVERY = 30_000;
const REFUSED = 1;

// ---- the sheets ----

/** The trip of a boat's crew: what is under way, or the start of one. */
export async function v330Trip(): Promise<void> {
  if (V330.trip) return openSheet(underWay(V330.trip));
  if (!needAccount(call('v330Trip'))) return;
  await openPage<CrewBoats>('me/boats', ({ boats, trip }) => {
    if (trip) follow(trip);
    return trip ? underWay(trip) : start(boats);
  });
}

const nameOf = ({ id, name }: CrewBoat): Html => (name ? html`${name}` : html`Boat ${id}`);

const start = (boats: CrewBoat[]): Html =>
  boats.length
    ? html`${sheetHead(html`⛵ Start a trip`, {
        sub: html`The owner gets a link and follows the boat on the map until you end the trip.`,
      })}<form novalidate ${on('submit', 'v330TripGo', self)}>${choice(
        'boat',
        'Boat',
        boats.map(boat => [String(boat.id), nameOf(boat)]),
      )}${field('text', 'what', 'What trip', {
        placeholder: 'e.g. Sunset sail, 6 guests',
        more: html`maxlength="120"`,
      })}<button class="btn gold wide">Start</button></form>`
    : html`${sheetHead(html`⛵ Start a trip`)}${empty(
        html`You are not on the crew of a boat yet. The owner adds you to the boat in Boats.`,
        false,
      )}`;

/** What the owner knows by now. */
function ownerSees(): Html {
  if (V330.seen) return html`The owner can follow the boat now. Last position: ${townClock(V330.seen)}.`;
  return V330.blind
    ? html`This phone is not allowed to share its location. Allow it in the phone’s settings, so that the owner can follow the boat.`
    : html`The owner can follow the boat as soon as this phone knows where it is.`;
}

const underWay = ({ title }: CrewTrip): Html =>
  html`<div id="k330t">${sheetHead(html`⛵ Trip on`, { sub: title })}<p role="status">${ownerSees()}</p><p class="mut">Keep the app open.</p><div class="x-stack"><button class="btn gold wide" ${tap(
    'v330TripEnd',
    self,
  )}>End the trip</button></div></div>`;

function drawTrip(): void {
  const place = $('k330t');
  if (V330.trip && place && stillOpen(place)) redraw(place, underWay(V330.trip));
}

// ---- the trip ----

export const v330TripGo = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'boat', async () => {
    const trip = await oneTap<CrewTrip>(`boats/${typed(form, 'boat')}/trip`, { what: typed(form, 'what') });
    if (!trip) return;
    follow(trip);
    if (stillOpen(form)) sheetAgain(underWay(trip));
  });

export function goOnTrip(): void {
  const trip = kept.get();
  if (trip && !V330.trip && now() - trip.begun < GOES_ON) follow(trip, trip.begun);
}

function follow(trip: CrewTrip, begun = now()): void {
  halt();
  V330.trip = trip;
  kept.set({ ...trip, begun });
  around('signingOut', 'crew trip', async next => {
    const { token } = V330.trip ?? {};
    halt();
    if (token) await leaveFollowed(token);
    return next();
  });
  goesWithPerson('crew trip', () => {
    const trip = kept.get();
    halt();
    return () => trip && follow(trip, trip.begun);
  });
  after('xsBlocks', 'crew trip', blocks =>
    V330.trip && XS.mode === 'home' ? [{ name: 'crew trip', markup: card(V330.trip) }, ...blocks] : undefined,
  );
  xsRender();
  V330.tpos = navigator.geolocation?.watchPosition(moved, unseen, {
    enableHighAccuracy: true,
    maximumAge: 15_000,
  });
  V330.blind = V330.tpos === undefined;
  V330.ttm = setInterval(sendPosition, EVERY);
}

/** Whoever is followed sees it, and can end it. */
const card = ({ title }: CrewTrip): Html =>
  html`<article class="trip"><button class="trip-t" ${tap('v330Trip')}><small>⛵ Trip on</small><b>${title}</b></button></article>`;

function moved({ coords }: GeolocationPosition): void {
  const first = !V330.fix;
  Object.assign(V330, { fix: coords, blind: false });
  // The owner sees at once where it begins.
  if (first) void sendPosition();
}

function unseen({ code }: GeolocationPositionError): void {
  if (code !== REFUSED) return;
  V330.blind = true;
  drawTrip();
}

/** What does not get through is told by the next position. */
async function sendPosition(): Promise<void> {
  const { trip, fix } = V330;
  if (!trip || !fix) return;
  const { latitude: lat, longitude: lng, accuracy } = fix;
  try {
    await api('POST', `trips/share/${trip.token}/pos`, { lat, lng, acc: Math.round(accuracy || 0) });
    if (V330.trip !== trip) return;
    V330.seen = now();
    drawTrip();
  } catch (error) {
    const isOver = error instanceof RequestFailure && [404, 409].includes(error.status);
    if (!isOver || V330.trip !== trip) return;
    const sheet = $('k330t');
    halt();
    if (sheet) closeSheetOf(sheet);
    toast(html`This trip has ended: the owner does not follow the boat any more`, 5000);
  }
}

/** Nothing follows the phone any more. */
function halt(): void {
  if (V330.tpos !== undefined) navigator.geolocation.clearWatch(V330.tpos);
  clearInterval(V330.ttm);
  Object.assign(V330, { trip: null, tpos: undefined, ttm: undefined, fix: undefined, seen: undefined });
  kept.remove();
  xsRender();
}

/** It goes on until the town has taken its end; without signal that waits on the phone, which says so. */
export async function v330TripEnd(button: HTMLButtonElement): Promise<void> {
  const { token } = V330.trip ?? {};
  // The sign-in has ended under it: the trip comes back with its person.
  if (!token) return signInFirst();
  await sendOnce(button, async () => {
    if (await endFollowed(token)) toast(html`Trip ended`);
    halt();
    closeSheetOf(button);
  });
}
