/*
 * Draws the step for a listing's area and pin, and takes the pin from typed degrees, the map, the
 * device's position or the business. The last three, and the Set button, end in pinAt, which
 * checks the bounds, queues the rounded pair, fits the area to it and draws the step again if it
 * is showing. Operations that wait for an answer take hold of the draft first, so a late result
 * goes to the listing it was asked for, even when another one is open by then.
 */
import './place.css';
import { QZ_AREAS } from '../../places/catalogue/area-names';
import { areaOfPin } from '../../places/catalogue/area-points';
import { ofBusiness } from '../../server/account/of-business';
import { webMap } from '../../server/link/outside';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { panelAside, qzwStatus } from '../../shell/panel/panel';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { qzwKind } from '../catalog';
import { pressAlone } from '../fields/answers';
import { chip, needed, qzwField } from '../fields/fields';
import { holdTyped, qzwQueue, typedOf } from '../queue';
import { qzwSess, shows } from '../state';
import type { ListingDraft, WizardField } from '../types';
import { qzwRender } from './render';
import type { StepView } from './step-view';
import { named } from './title';

/** Step 6: the area, and the pin to which guests walk. */

const MEET: WizardField = {
  k: 'meet_point',
  l: 'How to find it / where to meet',
  t: 'area',
  h: 'e.g. Blue door next to the Friday Mosque, house S123',
};

function markup(draft: ListingDraft): Html {
  const { kind, area, lat, lng, attrs, business } = draft;
  // Text held from typing goes over the saved degrees, so a half-typed position survives a redraw,
  // while the line under “The pin” still shows the saved pair.
  const typed = { lat, lng, ...typedOf(draft) };
  const shop = qzwKind(kind)?.shop;
  // A missing `pinned` counts as true; an explicit false alone takes away the 🏠 button and the
  // hint about it.
  const pinned = business.pinned !== false;
  // An area that lists no longer have stays as one more choice.
  const areas = new Set([...QZ_AREAS, area].filter(Boolean));
  return html`<h2>${shop ? html`Where it ships from` : html`Where is it?`}</h2><p class="mut">${
    shop
      ? pinned
        ? html`Your shop or where buyers collect it. Usually the same as your business — tap 🏠.`
        : html`Your shop or where buyers collect it.`
      : html`The pin guests walk to (or where the boat leaves from).`
  }</p><fieldset class="chooser"><legend>Area</legend>${[...areas].map(name =>
    chip(html`${name}`, name, name === area, tap('qzwArea', name, self)),
  )}</fieldset><h3>The pin ${needed()}</h3><p>${pin(lat, lng)}</p><div class="x-buttons"><button class="btn" ${tap(
    'qzwPickMap',
  )}>🗺 Pick on the map</button><button class="btn" ${tap('qzwGps', self)}>📍 Use where I am now</button>${
    pinned && html`<button class="btn" ${tap('qzwBizPin', self)}>🏠 Same as my business</button>`
  }</div><div class="qzw-ll">${degrees('qzwLat', typed.lat, html`Latitude e.g. -2.29450`)}${degrees(
    'qzwLng',
    typed.lng,
    html`Longitude e.g. 40.91626`,
  )}<button class="btn" ${tap('qzwSetLL')}>Set</button></div>${qzwField(MEET, attrs.meet_point)}`;
}

/**
 * A pin needs both halves. Shown with five decimals, though setPin stores six.
 */
function pin(lat: number | null, lng: number | null): Html {
  if (lat == null || lng == null) return html`Not set yet`;
  return html`<b>${lat.toFixed(5)}, ${lng.toFixed(5)}</b> · <a class="link" href="${webMap(lat, lng)}" target="_blank" rel="noopener">check it on a map</a>`;
}

/**
 * A plain text input, so that a decimal comma or a typographic minus gets through to typedPin,
 * which turns them into what Number() reads.
 */
const degrees = (id: string, value: number | string | null, hint: Html): Html =>
  html`<input id="${id}" maxlength="14" autocomplete="off" aria-label="${hint}" placeholder="${hint}" value="${value}" ${on('input', 'qzwTypeLL')}>`;

export function qzwArea(area: string, button: HTMLElement): void {
  pressAlone(button);
  button.setAttribute('aria-pressed', 'true');
  qzwQueue({ area });
}

// ---- the pin ----

/** Also as a message: the line at the top soon tells of the next saving. */
const says = (draft: ListingDraft, text: Word | Html): void => {
  // A late answer for a listing that is no longer open stays silent.
  if (qzwSess?.it !== draft) return;
  qzwStatus(text, true);
  toast(typeof text === 'string' ? label(text) : text);
};

/**
 * The bounds are exclusive, and NaN fails each comparison, so unreadable text is refused without a
 * check of its own. An empty field reads as 0 and fails too. -2.2945, 40.91626 passes; the same
 * pair swapped does not.
 */
const inZandrel = (lat: number, lng: number): boolean => lat > -3.5 && lat < -1 && lng > 40 && lng < 42;
/**
 * 40.9162634 becomes 40.916263; a sixth decimal is about a tenth of a metre.
 */
const six = (degrees: number): number => Number(degrees.toFixed(6));

/**
 * Queues both halves in one call, then puts empty strings in place of whatever text qzwTypeLL held
 * for this draft.
 */
function setPin(draft: ListingDraft, lat: number, lng: number): void {
  qzwQueue({ lat: six(lat), lng: six(lng) }, draft);
  holdTyped({ lat: '', lng: '' }, draft);
}

/** Sets the pin of a draft, when it lies among the islands. */
function pinAt(draft: ListingDraft, lat: number, lng: number): void {
  // Outside the bounds the old pin and area stay as they were.
  if (!inZandrel(lat, lng)) return says(draft, 'That place is not in the Zandrel area');
  setPin(draft, lat, lng);
  const area = areaOfPin(draft.area, [lat, lng]);
  if (area !== draft.area) qzwQueue({ area }, draft);
  if (shows(draft, 6)) qzwRender();
}

/**
 * Looked up at each call, because drawing the step anew can replace the inputs. Works only while
 * the step is on the page.
 */
const fields = () => [$<HTMLInputElement>('qzwLat')!, $<HTMLInputElement>('qzwLng')!] as const;

/** Degrees have no thousands: any mark in them stands before decimals. */
const typedPin = () =>
  fields().map(({ value }) => Number(value.replace(',', '.').replace('−', '-'))) as [
    lat: number,
    lng: number,
  ];

/** A position that is typed counts like every other answer, as soon as it is one. */
export function qzwTypeLL(): void {
  const [lat, lng] = fields();
  // Goes to setPin and not to pinAt, so typing brings no message, no change of area and no redraw
  // under the cursor. “-2” with 40.9 already counts as a position; the next keystroke queues the
  // finer one.
  if (inZandrel(...typedPin())) setPin(qzwSess!.it!, ...typedPin());
  else holdTyped({ lat: lat.value, lng: lng.value });
}

/** Shows the typed position, or says what is wrong with it. */
export const qzwSetLL = (): void => pinAt(qzwSess!.it!, ...typedPin());

/**
 * Keyed by the error codes of the browser's Geolocation API; for another code qzwGps shows the
 * browser's own message.
 */
const REASONS: Record<number, Word> = {
  1: 'the phone does not allow it',
  2: 'no GPS fix yet',
  3: 'it took too long',
};

export function qzwGps(button: HTMLButtonElement): void {
  const draft = qzwSess!.it!;
  const { geolocation } = navigator;
  if (!geolocation) return says(draft, 'This phone cannot share its place');
  // Needed on success as well: a position outside the bounds causes no redraw, and the button
  // would stay disabled.
  const again = (): void => {
    button.disabled = false;
    draw(button, html`📍 Use where I am now`);
  };
  button.disabled = true;
  draw(button, html`Finding you…`);
  // Accepts a position up to 30 seconds old and gives up after 15 seconds, which arrives as code
  // 3.
  geolocation.getCurrentPosition(
    ({ coords }) => {
      again();
      pinAt(draft, coords.latitude, coords.longitude);
    },
    ({ code, message }) => {
      again();
      const reason = REASONS[code];
      says(draft, html`Could not get your place: ${reason ? label(reason) : message}`);
    },
    { enableHighAccuracy: true, maximumAge: 30_000, timeout: 15_000 },
  );
}

interface Pinned {
  lat?: number | null;
  lng?: number | null;
}

export async function qzwBizPin(button: HTMLButtonElement): Promise<void> {
  const draft = qzwSess!.it!;
  button.disabled = true;
  try {
    const answer = await api<Pinned & { provider?: Pinned }>(
      'GET',
      ofBusiness(draft.business.slug, 'provider'),
    );
    // The pin may come inside `provider` or at the top level of the answer.
    const { lat, lng } = answer.provider ?? answer;
    if (lat == null || lng == null) says(draft, 'Your business has no pin yet');
    else pinAt(draft, lat, lng);
  } catch (error) {
    tell(error, why => says(draft, why));
  }
  // Reached after a failure too, since the catch above ends the error there.
  button.disabled = false;
}

export function qzwPickMap(): void {
  const draft = qzwSess!.it!;
  const { lat, lng, title } = draft;
  panelAside(true);
  // Has to be called even when no place was chosen, as it brings the panel back; without a place
  // the pin stays as it is.
  const done = (place?: [lat: number, lng: number]): void => {
    panelAside(false);
    if (place) pinAt(draft, ...place);
  };
  void run(call('QZPICK', { lat, lng, title: named(title) }, done));
}

export const placeStep: StepView = { asks: ['area', 'lat', 'lng', `attrs.${MEET.k}`], markup };
