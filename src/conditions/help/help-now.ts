import './help-now.css';
import { xyLL } from '../../map/units';
import { provNow } from '../../places/catalogue/providers';
import { api } from '../../server/requests/api';
import { now } from '../../shell/clock';
import { XS } from '../../shell/explore/explore-state';
import { after } from '../../shell/hooks';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, isHere, prepare, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { drawLate } from '../../shell/views/late-screen';
import { sleepsAt, walkFromPoint } from '../../town/streets/distance';
import type { Word } from '../../words';
import type { HelpTab } from './bar';
import { breakdown, callNow, localNumbers } from './emergency';
import { HELP, keep, recall, seenOn } from './state';
import type { HealthNow } from './types';

/** Whom to call, who comes, and what the pharmacies have. The start brings it: the numbers stand there without a line. */

const TABS: [tab: HelpTab, name: Word][] = [
  ['sos', 'Emergency'],
  ['doc', 'Doctor & hospital'],
  ['rx', 'Pharmacy'],
];

const tabs = (): Html =>
  html`<div class="seg hn-tabs">${TABS.map(
    ([tab, name]) =>
      html`<button class="hn-${tab}" aria-pressed="${String(tab === HELP.tab)}" ${tap('v335Health', tab)}>${label(name)}</button>`,
  )}</div>`;

/** Whoever sees old news has to know it. */
function line(): Html | false {
  if (HELP.line === 'asked') return html`<p class="mut hn-line" role="status">Finding who is nearest…</p>`;
  if (HELP.line === 'answered') return false;
  return html`<p class="ck-e" role="status">${
    HELP.last
      ? html`${html`No connection. This is what your phone saw last.`} ${seenOn()}`
      : html`No connection. You can call all the same: 999 and 112 work on every phone.`
  }</p>`;
}

/** The buttons to call never move under a thumb: all news comes below them. They also stand for a list that is not here yet. */
function content(): Html {
  const { tab, last } = HELP;
  const list = LISTS[tab];
  if (!list || !isHere(list))
    return html`${callNow()}${localNumbers(last)}${line()}${!list && html`<div class="x-stack">${breakdown()}</div>`}`;
  return html`${line()}${!last && (HELP.line === 'silent' ? callNow() : greyLines())}`;
}

const sheet = (): Html => html`${sheetHead(html`Help now`)}${tabs()}${content()}`;

const shown = (): HTMLElement | null => (isOpen('sheet') ? $('k335') : null);

/** Below that: whom the map knows stands there before anybody has answered. */
const LISTS: Partial<Record<HelpTab, Action>> = {
  doc: call('drawDoctors', self),
  rx: call('drawShelves', self),
};

/** Draws the open sheet again. */
export function drawHelp(): void {
  if (!shown()) return;
  draw($('k335'), sheet());
  const list = LISTS[HELP.tab];
  if (!list) return;
  if (!isHere(list)) prepare(list).then(drawHelp, () => {});
  drawLate('k335l', list);
}

const FRESH = 120_000;

/** Opens "Help now" on a tab. What the phone knows stands there at once, who is nearest follows. */
export function v335Health(tab = HELP.tab): void {
  HELP.tab = tab;
  recall();
  // The map knows more of them a moment later.
  for (const news of ['placesArrived', 'shopsArrived'] as const) after(news, 'help now', drawHelp);
  provNow();
  const old = HELP.line !== 'answered' || now() - HELP.at > FRESH;
  if (old) HELP.line = 'asked';
  const open = shown();
  if (open) {
    open.closest('.sheet-in')!.scrollTop = 0;
    // What still comes for the tab before is drawn into its own list, which is gone.
    $('k335l')!.replaceWith($('k335l')!.cloneNode());
  } else openSheet(html`<div id="k335" class="hn">${sheet()}</div><div id="k335l"></div>`);
  drawHelp();
  if (old) void read();
}

let reading = false;

async function read(): Promise<void> {
  if (reading) return;
  reading = true;
  const here = await v335Where();
  HELP.here = here ? { lat: here.latitude, lng: here.longitude } : saidPlace();
  const place = HELP.here ? `&lat=${HELP.here.lat}&lng=${HELP.here.lng}` : '';
  try {
    keep(await api<HealthNow>('GET', `health/now?area=${encodeURIComponent(XS.area)}${place}`));
  } catch {
    HELP.line = 'silent';
  }
  reading = false;
  drawHelp();
}

/** So long it may take to find the phone, and so old its place may be, ms. */
const PATIENCE = 4000;
const OLD = 300_000;

/** Where somebody has said to be, else where they sleep. */
function saidPlace(): typeof HELP.here {
  const sleeps = sleepsAt();
  const at = walkFromPoint() ?? (sleeps && ([sleeps.x, sleeps.y] as const));
  if (!at) return undefined;
  const [lat, lng] = xyLL([...at]);
  return { lat, lng };
}

/** Where the phone is, as far as it can say quickly. */
const v335Where = (): Promise<GeolocationCoordinates | undefined> =>
  new Promise(found => {
    if (!navigator.geolocation) return found(undefined);
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => found(coords),
      () => found(undefined),
      { timeout: PATIENCE, maximumAge: OLD },
    );
    // While the phone asks whether it may, its own clock stands still.
    setTimeout(() => found(undefined), PATIENCE);
  });
