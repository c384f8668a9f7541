/*
 * Draws the menu of the map that has the screen to itself and carries out its choices. MENU.open
 * says whether the panel is out, V348 holds the chosen kind and moment, and S.lookTemp the look
 * that goes with the moment. Each change is written there first; mapMenuOpen then runs v343Lay,
 * which draws button and panel again from this state.
 */
import './map-menu.css';
import { renderMap } from '../map/commit';
import { applyLook } from '../map/looks/apply-look';
import { k22Frame } from '../map/moving/framing';
import { type Interest, type Moment, V348 } from '../map/pins/culling';
import { v350Log } from '../server/usage/wanted';
import { ki } from '../shell/icons/icons';
import { type Html, html, label } from '../shell/markup';
import { type Action, call, run, tap } from '../shell/operations-table';
import { S } from '../shell/state';
import { toast } from '../shell/toast';
import type { Word } from '../words';
import { iconOf } from './home/tabs';

/** What the map shows while it has the screen to itself: one kind of place, ways on, and the moment it is looked at for. */

export const MENU = { open: false };

/**
 * A key serves three ends: it is compared with V348.int, passed to v348Pick and turned into an
 * icon by iconOf.
 */
const INTERESTS: [key: Interest, name: Word][] = [
  ['boats', 'Boats'],
  ['stay', 'Stays'],
  ['food', 'Food'],
  ['shop', 'Shops'],
  ['exp', 'Things to do'],
  ['svc', 'Services'],
];

/**
 * The panel puts a closing of the menu before each of these actions, so they need not do it
 * themselves.
 */
const WAYS_ON: [icon: string, name: Word, action: Action][] = [
  ['search', 'Search the map', call('xSearchOpen')],
  ['walk', 'Walk me there', call('v344W')],
  ['door', 'Type a door code', call('k21CodeAsk')],
  ['house', 'Find my way back', call('v349Home')],
  ['leaf', 'Quiet places now', call('v349Quiet')],
];

/** What each moment is called, the look that the map has then, and what is said. */
const MOMENTS: [when: Moment, name: Word, look: typeof S.lookTemp, said: Word][] = [
  ['now', 'Now', null, 'Now'],
  ['tonight', 'Tonight', 'night', 'Tonight: the evening map'],
  ['tomorrow', 'Tomorrow', 'flat', 'Tomorrow: the daytime map for planning'],
];

/**
 * action is attribute markup and not a call, so that a choice can bring its aria-pressed along
 * with its tap.
 */
const row = (icon: string, name: Word, action: Html): Html =>
  html`<button class="mm-r" ${action}>${ki(icon)}${label(name)}</button>`;

const panel = (): Html =>
  html`<div class="mm-p" id="mapMenu"><div class="mm-i" role="group" aria-label="What to show on the map">${INTERESTS.map(
    ([key, name]) =>
      row(iconOf(key), name, html`aria-pressed="${String(key === V348.int)}" ${tap('v348Pick', key)}`),
  )}</div><div>${WAYS_ON.map(([icon, name, action]) =>
    row(icon, name, tap(call('mapMenuOpen', false), action)),
  )}</div><div class="mm-w" role="group" aria-label="For when">${MOMENTS.map(
    ([when, name]) =>
      html`<button aria-pressed="${String(when === V348.when)}" ${tap('v348When', when)}>${label(name)}</button>`,
  )}</div></div>`;

/** The button that opens the menu says what is chosen. */
export function mapMenu(): Html {
  // With nothing chosen the empty array leaves key and name undefined, and the button falls back
  // to the filter icon and "Show".
  const [key, name] = INTERESTS.find(([one]) => one === V348.int) ?? [];
  // The tap holds the opposite of MENU.open as it was when drawn; without a new drawing after each
  // change a second tap would ask for the same again.
  return html`<button class="k13b mm-b ${key && 'on'}" aria-expanded="${String(MENU.open)}" aria-controls="mapMenu" ${tap(
    'mapMenuOpen',
    !MENU.open,
  )}>${ki(key ? iconOf(key) : 'filter')}<span>${label(name ?? 'Show')}</span></button>${MENU.open && panel()}`;
}

/**
 * v343Lay reads MENU.open, so it is set first. Off the lowest position of the sheet v343Lay sets
 * it back to false, and the menu cannot stay open there.
 */
export function mapMenuOpen(open: boolean): void {
  MENU.open = open;
  run(call('v343Lay'));
}

/** Shows one kind of place, or all of them again. */
export function v348Pick(key: Interest): void {
  // The same key twice means all: "stay" while "stay" is chosen gives null.
  V348.int = V348.int === key ? null : key;
  // Comes after the choice, since this drawing also puts the new name on the button.
  mapMenuOpen(false);
  renderMap();
  // The map is drawn by now, so all kinds are back; there is no one kind to frame or to log.
  if (!V348.int) return;
  k22Frame(V348.int);
  v350Log('interest', V348.int);
}

/**
 * when has to be one of MOMENTS, as the find is taken for granted. "tonight" sets the look
 * "night", "now" sets it back to null.
 */
export function v348When(when: Moment): void {
  const [, , look, said] = MOMENTS.find(([one]) => one === when)!;
  V348.when = when;
  S.lookTemp = look;
  applyLook();
  renderMap();
  // Open or closed stays as it is; the call is there to draw aria-pressed again.
  mapMenuOpen(MENU.open);
  toast(label(said));
}
