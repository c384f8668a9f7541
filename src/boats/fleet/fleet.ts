import { isSure } from '../../shell/parts/ask';
import './fleet.css';
import { starText } from '../../places/card/stars';
import { needAccount } from '../../server/account/need-account';
import { workedOn } from '../../server/account/of-business';
import { img } from '../../server/requests/api';
import { openTool } from '../../server/requests/open-tool';
import { SV } from '../../server/state';
import { overlayList } from '../../shell/back/overlays';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label, nothing } from '../../shell/markup';
import { call, keepsWaiting, on, self, tap } from '../../shell/operations-table';
import { $, clear, draw } from '../../shell/page';
import { panelTitle, qzwStatus } from '../../shell/panel/panel';
import { alsoSaves } from '../../shell/parts/form';
import { empty, tag } from '../../shell/parts/parts';
import { smallPhoto } from '../../shell/storage/light-copies';
import { serverText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import { toChosen } from '../../shell/touch/to-chosen';
import type { Word } from '../../words';
import { firstPhoto } from '../pages/fleet';
import { activityTab, sendActivity } from './activities-tab';
import { boatTab, saveBoat } from './boat-tab';
import { crewTab, registerTyped } from './crew-tab';
import { forgetBoat, markUnsent, restore, unsentTabs } from './drafts';
import { papersTab, sendTypedPapers } from './papers-tab';
import { photosTab } from './photos-tab';
import { boatPapersPill } from './pills';
import { sendForChecking, sendTab } from './send-tab';
import { change, FL, fleetPath, here, openBoat, type Place, sayWhy, setFleet, shows } from './state';
import type { FleetData, FleetNow, OwnBoat } from './types';

/** The boats of a business: each with its page, its papers, its people and what it does. */

interface Tab {
  label: Word;
  markup(boat?: OwnBoat): Html;
  /** Sends what was typed and not sent yet; false when that failed. */
  send?(place: Place): Promise<boolean>;
}

const TABS: Tab[] = [
  { label: 'Boat', markup: boatTab, send: saveBoat },
  { label: 'Photos', markup: photosTab },
  { label: 'Papers', markup: papersTab, send: sendTypedPapers },
  { label: 'Captain & crew', markup: crewTab, send: registerTyped },
  { label: 'What it does', markup: activityTab, send: sendActivity },
  { label: 'Send for checking', markup: sendTab },
];

/** Opens the fleet of a business, or a boat in it. */
export async function qzwFleet(as = workedOn(), boat = 0, tab = 1): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('qzwFleet', as, boat, tab))) return;
  const d = await openTool<FleetData>('Fleet', fleetPath('', { as }), () => nothing);
  if (!d) return;
  setFleet({ as, d, boat, tab });
  if (openBoat()) qzwFDraw();
  else qzwFList();
}

// ---- the list ----

function qzwFList(): void {
  Object.assign(FL, { boat: 0, tab: 0 });
  overlayList('qzw');
  markUnsent();
  const { business, boats } = FL.d;
  panelTitle(html`Fleet · ${business.name}`);
  clear($('qzwTabs'));
  progress(0);
  draw(
    $('qzwF'),
    html`<button class="btn" ${tap('qzwClose')}>Close</button><button class="btn" ${tap('qzwFNew')}>＋ Add a boat</button>`,
  );
  draw(
    $('qzwB'),
    html`<div id="flt"><h2>Your boats</h2><p class="mut">Each boat has its own page with its captain, crew, comfort and what it does. Captains and crew can change — the boat stays.</p>${
      boats.length ? boats.map(card) : empty(html`No boats yet — add your first.`, false)
    }</div>`,
  );
}

function card(boat: OwnBoat): Html {
  const { id, name, kind_label, number, photos, live, active, captain, activities } = boat;
  const cover = firstPhoto(photos);
  const stars = captain?.rating?.stars;
  const does = html`${activities.length} [activity|activities]`;
  return html`<button class="x-box fl-c" ${tap('qzwFOpen', id)}><i>${ki('boat')}${
    cover && html`<img src="${smallPhoto(img(cover))}" alt="" loading="lazy" data-lost="remove">`
  }</i><span><b>${name}</b><small>${kind_label && `${serverText(kind_label)} · `}${number}</small><span class="fl-p">${boatPapersPill(boat)}${
    live && tag(label('Live|listing'))
  }${!active && tag(label('Off|boat'))}${
    unsentTabs({ fleet: FL, boat: id }).length > 0 && tag(html`Not saved yet`, 'gold')
  }</span><small>${
    captain ? html`Captain ${captain.name}${stars && ` · ${starText(stars)}`}` : html`No captain yet`
  } · <span>${does}</span></small></span></button>`;
}

// ---- moving about ----

const progress = (share: number): void => {
  $('qzwBar')!.querySelector('i')!.style.width = `${100 * share}%`;
};

export const qzwFNew = (): void => open(0);
export const qzwFOpen = (id: number): void => open(id);

function open(boat: number): void {
  Object.assign(FL, { boat, tab: 1 });
  qzwStatus();
  qzwFDraw();
}

/** Without a boat only the first tab can be filled in. */
export function qzwFGo(tab: number): void {
  if (tab > 1 && !openBoat()) return;
  qzwStatus();
  go(tab);
}

function go(tab: number): void {
  FL.tab = tab;
  qzwFDraw();
}

/** From the papers of a person back to the crew, else to the boats; what was typed is kept. */
function toList(): void {
  if ($('fqBack')) qzwFDraw();
  else qzwFList();
}

/** The same, but one tab back. */
export function qzwFBack(): void {
  if (!$('fqBack') && FL.tab > 1) qzwFGo(FL.tab - 1);
  else toList();
}

let busy = false;

/** Sends what was typed on the open tab; gives whether that has arrived, and the tab still shows. */
async function send(): Promise<boolean> {
  const place = here();
  busy = true;
  foot();
  qzwStatus();
  try {
    const sent = (await TABS[place.tab - 1]!.send?.(place)) ?? true;
    return sent && shows(place);
  } catch (error) {
    sayWhy(error, place);
    return false;
  } finally {
    busy = false;
    if (FL.tab) foot();
  }
}

/** Sends the open tab, and goes on once that has arrived. */
export async function qzwFNext(): Promise<void> {
  if (busy) return;
  const { tab } = FL;
  if (tab === TABS.length) return sendForChecking();
  if (await send()) go(tab + 1);
}

/** Sends what was typed on any tab; one that lacks something stays open. */
export async function qzwFSave(): Promise<void> {
  if (busy) return;
  const { tab } = FL;
  for (const other of unsentTabs()) {
    if (FL.tab !== other) go(other);
    if (!(await send())) return;
  }
  if (FL.tab !== tab) go(tab);
}

/** What was typed and not sent stands over the way on, with the button that puts it in force. */
const held = (boat: OwnBoat): Html =>
  html`<div class="qzw-held"><p><b>Not saved yet</b>${alsoSaves(
    unsentTabs()
      .filter(tab => tab !== FL.tab)
      .map(tab => TABS[tab - 1]!),
  )}</p><button class="btn gold" ${busy && 'disabled'} ${tap('qzwFSave')}>${
    boat.live ? html`Change it for guests` : html`Save`
  }</button></div>`;

const nextText = (): Html =>
  FL.tab === TABS.length ? html`Send for checking` : openBoat() ? html`Next` : html`Save the boat`;

/** A boat that guests see, or that the team looks at, needs no sending. */
const isSent = (): boolean => FL.tab === TABS.length && (openBoat()?.sent || openBoat()?.live) === true;

const foot = (): void =>
  draw(
    $('qzwF'),
    html`${openBoat() && held(openBoat()!)}<button class="btn" ${tap('qzwFBack')}>Back</button>${
      !isSent() &&
      html`<button class="btn" ${busy && html`disabled aria-busy="true"`} ${tap('qzwFNext')}>${nextText()}</button>`
    }`,
  );

/** Draws the open tab from its top, with what was typed there and not sent yet. */
export function qzwFDraw(): void {
  const boat = openBoat();
  const { tab } = FL;
  overlayList('qzw', toList);
  panelTitle(boat ? html`${boat.name}` : html`New boat`);
  draw(
    $('qzwTabs'),
    html`${TABS.map(
      (one, at) =>
        html`<button ${at + 1 === tab && html`class="on" aria-current="step"`} ${at > 0 && !boat && 'disabled'} ${tap(
          'qzwFGo',
          at + 1,
        )}>${at + 1}. ${label(one.label)}</button>`,
    )}`,
  );
  toChosen($('qzwTabs')!);
  progress(tab / TABS.length);
  foot();
  const body = $('qzwB')!;
  draw(body, html`<div id="flt" ${on('input', 'qzwFKeep', self)}>${TABS[tab - 1]!.markup(boat)}</div>`);
  restore($('flt')!);
  markUnsent();
  body.scrollTop = 0;
}

// ---- a boat that goes ----

export async function qzwFDel(): Promise<void> {
  const { id, name } = openBoat()!;
  if (
    !(await isSure(html`Delete ${name} for good? If it has bookings it is switched off instead.`, {
      yes: html`Delete it`,
    }))
  )
    return;
  const place = here();
  try {
    const deleting = change<FleetNow & { off_instead: boolean }>('DELETE', `/boats/${id}`);
    // Why it failed is said below.
    keepsWaiting(deleting.catch(() => {}));
    const { off_instead } = await deleting;
    if (!off_instead) forgetBoat(place);
    if (!shows(place)) return;
    qzwFList();
    qzwStatus(off_instead ? 'It has bookings, so it is switched off' : 'Deleted');
  } catch (error) {
    sayWhy(error, place);
  }
}

export { qzwFActAdd, qzwFActEdit, qzwFActPick } from './activities-tab';
export {
  qzwFCrew,
  qzwFCrewDel,
  qzwFPerson,
  qzwFPersonAdd,
  qzwFPersonDoc,
  qzwFSearch,
} from './crew-tab';
export { qzwFChip, qzwFKeep } from './drafts';
export { qzwFDoc } from './papers-tab';
export { qzwFPhAdd, qzwFPhDel, qzwFVid } from './photos-tab';
export { qzwFFix } from './send-tab';
