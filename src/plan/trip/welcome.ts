/*
 * Draws a greeting over the map and takes it away again. Its sentence depends on the visit that is
 * kept, and its tiles lead into other parts of the app. k32Welcome decides whether to greet and
 * then waits, while k32WelcomeOn builds the layer at once for whoever calls it. The close button,
 * the tiles, the event, a tap outside and a swipe all end in k32WelcomeOff, which removes the
 * layer and ends the wait through the shared closed.
 */
import './welcome.css';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import type { EventRecord } from '../../server/types';
import { cover, uncover } from '../../shell/back/cover';
import { hideOverlay, overlayCloser, showOverlay } from '../../shell/back/overlays';
import { nice, townDay } from '../../shell/calendar/dates';
import { mayHint } from '../../shell/first-use/hints';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { xTile } from '../../shell/parts/tiles';
import { storedJson, storedText } from '../../shell/storage/stored';
import { joined } from '../../shell/text/text';
import { mixedText, serverText, wholeText } from '../../shell/text/words';
import type { Word } from '../../words';
import { guestTrip, stayOf } from '../stay';
import { itemsOf, planned } from './trip';

/** Greets whoever opens the app, and leads to what people do most. */

interface Tile {
  key: string;
  icon: string;
  title: Word;
  line: Word;
  action: Action;
}

/**
 * A row has to keep the order key, icon, title, line, action: because of the cast to Tile the
 * compiler does not notice two values that are swapped.
 */
const K32_WHY: Tile[] = [
  ['trip', 'plan', 'Plan my trip', 'Dates, stay and days out', call('k32Trip')],
  ['sail', 'dhow', 'Open sail', 'A seat on tonight’s dhow', call('k32Sail')],
  ['taxi', 'boat', 'Boat taxi', 'A boat now, anywhere', call('openBoat')],
  ['stay', 'bed', 'Stays', 'Houses, rooms and hotels', call('v341Home', 'stay')],
  ['exp', 'compass', 'To do', 'Dhow days, culture, beaches', call('v341Home', 'exp')],
  ['shop', 'shopzandrel', 'Shop Zandrel', 'Made in Zandrel, delivered', call('v341Home', 'shop')],
].map(([key, icon, title, line, action]) => ({ key, icon, title, line, action }) as Tile);

/** What was chosen last. */
const why = storedText('qz32-why');
/** Browsers that are driven by a program see the greeting only when they ask for it. */
const asked = storedJson<unknown>('qz32-welcome', null);

/**
 * Ends the wait of k32Welcome once that has begun. Until then it does nothing, so a greeting
 * opened by k32WelcomeOn alone can be closed as well.
 */
let closed = (): void => {};

/** Greets who looks at the plain map; over once the greeting is closed. */
export async function k32Welcome(): Promise<void> {
  // Whatever is stored other than null counts as asking, even false.
  const driven = navigator.webdriver && asked.get() === null;
  if (driven || !mayHint()) return;
  k32WelcomeOn();
  await new Promise<void>(done => (closed = done));
}

/** What comes next in the visit that is planned. */
export function k32NextUp(): Html | undefined {
  // Without a stay planned() would make up a new visit, so stayOf() is asked first. Only the day
  // is compared, not the hour: with lines on the 2nd and the 4th, and today the 4th, the one of
  // the 4th is found even when its time has passed.
  const next = stayOf() && itemsOf(planned()).find(({ day }) => day >= townDay());
  if (!next) return undefined;
  return html`Next: ${joined(mixedText(next.item.t), next.item.at, nice(next.day))}`;
}

/**
 * What is still ahead goes first; a visit that is kept but has nothing ahead gets the second text,
 * and whoever has none the third.
 */
const greeting = (): Html =>
  k32NextUp() ??
  (guestTrip.get()
    ? html`Good to see you again. Boats, stays, local food and days out are all here. What would you like to do today?`
    : html`Marhalo! Find a boat, a place to stay, local food and days out, all from the people of Zandrel. Where would you like to start?`);

const tile = ({ key, icon, title, line, action }: Tile): Html =>
  xTile(ki(icon), title, tap(call('k32Why', key), action), line);

export function k32WelcomeOn(): void {
  // A layer that is fading out still counts as there, so a call during that time adds no second
  // one.
  if ($('k32w')) return;
  const layer = insert(
    $('frame')!,
    'append',
    html`<div id="k32w"><section role="dialog" aria-modal="true" aria-label="Welcome to Marhalo Zandrel" tabindex="-1"><button class="x-ib" aria-label="Close" ${tap(
      'k32WelcomeOff',
    )}>${ki('close')}</button><small>Marhalo Zandrel</small><h2>${
      guestTrip.get() ? html`Welcome back` : html`Welcome to Zandrel`
    }</h2><p>${greeting()}</p><div id="k32wEv"></div><div class="x-tiles">${K32_WHY.map(tile)}</div><footer>Tap outside or swipe to go straight to the map</footer></section></div>`,
  );
  // Taps inside the panel bubble up to here too, but with another target; without the comparison
  // they would close the greeting.
  layer.addEventListener('click', ({ target }) => {
    if (target === layer) k32WelcomeOff();
  });
  swipeAway(layer);
  overlayCloser('k32w', k32WelcomeOff);
  showOverlay('k32w');
  cover(layer);
  layer.querySelector('section')!.focus({ preventScroll: true });
  // Nobody waits for this: the greeting can be used at once, and k32wEv stays empty until an event
  // arrives.
  if (SV.on) void celebrated();
}

/** So far a finger moves up or down to be rid of it, px. */
const FAR = 70;

function swipeAway(layer: HTMLElement): void {
  const panel = layer.querySelector('section')!;
  let from = 0;
  layer.addEventListener('touchstart', ({ touches }) => (from = touches[0]!.clientY), { passive: true });
  layer.addEventListener('touchend', ({ changedTouches }) => {
    // In a panel longer than its frame the same movement scrolls the text, so there a swipe closes
    // nothing. Otherwise a finger going from 400 to 320 has moved 80 px and closes it, while
    // exactly 70 is not enough.
    const scrolls = panel.scrollHeight > panel.clientHeight;
    if (!scrolls && Math.abs(changedTouches[0]!.clientY - from) > FAR) k32WelcomeOff();
  });
}

/** What the town celebrates next. */
async function celebrated(): Promise<void> {
  // A request that fails is treated like a year without an event: the greeting simply goes without
  // this button.
  const { event } = await api<{ event: EventRecord | null }>('GET', 'events-annual').catch(() => ({
    event: null,
  }));
  if (!event) return;
  const { id, title, starts, time } = event;
  draw(
    $('k32wEv'),
    html`<button ${tap(call('k32WelcomeOff'), call('beThere', id, starts))}><b>${wholeText(title)}</b><small>${joined(
      nice(starts),
      time && serverText(time),
    )} · Be in it ›</small></button>`,
  );
}

/**
 * Milliseconds for which the layer stays in the page after it was closed.
 */
const FADE = 260;

export function k32WelcomeOff(): void {
  const layer = $('k32w');
  // Also keeps a second call from closing twice, once the layer has lost this class or is gone.
  if (!layer?.classList.contains('on')) return;
  uncover(layer);
  hideOverlay('k32w');
  setTimeout(() => layer.remove(), FADE);
  closed();
}

/** Makes way for what was chosen, which the same tap opens. */
export function k32Why(key: string): void {
  why.set(key);
  k32WelcomeOff();
}
