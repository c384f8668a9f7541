/*
 * Lets the team decide on places that people added and on fixes they suggested. One page reads
 * both lists together, keeps them in module variables and draws a card for each entry. The buttons
 * come back with an id, and the rest of the request is looked up by it. A settled card is marked
 * and the count redrawn without reading the inbox again. Approving, refusing and applying then
 * refresh the public places; dismissing does not.
 */
import { showOnMap } from '../../map/moving/fly-to';
import { llXY, M_PER_UNIT } from '../../map/units';
import { vb } from '../../map/view';
import { DB } from '../../places/catalogue/db';
import { PL_CAT } from '../../places/catalogue/place-types';
import { plRefresh } from '../../places/catalogue/public-places';
import type { PlaceSuggestion, PublicPlace } from '../../places/types';
import { meIsTeam } from '../../server/account/rights';
import { xTeamOnly } from '../../server/account/team-only';
import { changedMeanwhile } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { workCard, workDone } from '../../shell/parts/work-card';
import { closeSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import type { PendingWork } from '../types';
import { editMap } from './editing';
import { keepPlace } from './kept-list';

/** Places that people have added, and what they say is wrong. */

let fixes: PlaceSuggestion[] = [];
/**
 * meApprove takes the mark of a place from here, so this has to be the list from which the cards
 * were drawn.
 */
let waiting: PublicPlace[] = [];

export async function meReview(): Promise<void> {
  if (!xTeamOnly()) return;
  // Both requests run side by side, and if either fails, the read as a whole fails.
  const read = (): Promise<[PendingWork, PlaceSuggestion[]]> =>
    Promise.all([api<PendingWork>('GET', 'team/pending'), api<PlaceSuggestion[]>('GET', 'team/suggestions')]);
  await openPage(read, ([{ places = [] }, suggested]) => {
    [fixes, waiting] = [suggested, places];
    // This has an effect only once the team's list has been read; then the waiting places can be
    // found there by id.
    for (const place of places) keepPlace(place);
    const all = places.length + fixes.length;
    return html`${sheetHead(html`📮 From the community · ${html`<span id="meWaits">${all}</span>`}`, {
      sub: html`Places people added and fixes they suggested. Approve and it is on every phone within two minutes.`,
    })}${section('New places', places.map(added))}${section('Suggested fixes', fixes.map(fixed))}${
      all === 0 &&
      html`<div class="xt-empty"><i>🎉</i><h3>All checked</h3><p>New places and fixes from people show here.</p></div>`
    }`;
  });
}

/**
 * An empty section gives false, so no heading stands without cards.
 */
const section = (title: Word, cards: Html[]): Html | false =>
  cards.length > 0 && html`<section><h3>${label(title)}</h3>${cards}</section>`;

const look = (name: string, lat: number, lng: number): Html =>
  html`<button class="btn" aria-label="See ${name} on the map" ${tap('meShow', lat, lng)}>👁</button>`;

const by = (name?: string): Html => html`by ${name || '?'}`;

/**
 * Both decisions go through meApprove. Refusing sets the status to hidden and deletes nothing
 * here.
 */
const added = ({ id, name, emoji, cat, note, added_by, lat, lng }: PublicPlace): Html =>
  workCard(
    emoji || '📍',
    html`${name}`,
    dotted(label(PL_CAT[cat] ?? 'Place'), note, by(added_by)),
    html`<button class="btn" aria-label="Approve ${name}" ${tap('meApprove', id!, 'live', self)}>Approve</button>${look(name, lat, lng)}<button class="btn" aria-label="Refuse ${name}" ${tap('meApprove', id!, 'hidden', self)}>✕</button>`,
    { code: id },
  );

/** Fixes of places that the team can change here. */
const KNOWN = /^sm:|^p\d/;

function fixed({ id, ref, place_name, name, cat, note, lat, lng, by: who }: PlaceSuggestion): Html {
  const title = place_name || ref;
  // Compared with undefined because 0 is a valid coordinate.
  const placed = lat !== undefined && lng !== undefined;
  // What is only said in words somebody has to write down.
  const says = name || cat || placed;
  // With ref “sm:12” or “p7”, a suggested name, type or spot brings an Apply button, and a mere
  // note brings Edit. Any other ref gets neither and can just be dismissed, or looked at if it has
  // a spot.
  return workCard(
    '✏️',
    html`${title}`,
    dotted(
      name && html`name → <b>${name}</b>`,
      cat && html`type → ${PL_CAT[cat] ? label(PL_CAT[cat]) : cat}`,
      placed && html`new spot`,
      note && html`“${note}”`,
      by(who),
    ),
    html`${
      KNOWN.test(ref) &&
      (says
        ? html`<button class="btn" aria-label="Apply to ${title}" ${tap('meSugg', id, 'apply', self)}>${label('Apply|change')}</button>`
        : html`<button class="btn" aria-label="Edit ${title}" ${tap(editorOf(ref))}>Edit</button>`)
    }${placed && look(title, lat, lng)}<button class="btn" aria-label="Dismiss ${title}" ${tap('meSugg', id, 'dismiss', self)}>✕</button>`,
    { code: id },
  );
}

/**
 * “sm:12” opens the editor of the printed map with the text “12”; “p7” opens the other editor with
 * the number 7.
 */
const editorOf = (ref: string) =>
  ref.startsWith('sm:') ? call('meSm', ref.slice(3)) : call('v327PlEdit', Number(ref.slice(1)));

/** The card is dealt with, and so many still wait. */
function done(button: Element): void {
  // The card has to be marked first, since the count below takes the cards without that mark. It
  // covers both sections.
  workDone(button);
  draw($('meWaits'), html`${document.querySelectorAll('#sheetInner .ap-c:not(.done)').length}`);
}

export async function meApprove(
  id: number,
  status: 'live' | 'hidden',
  button: HTMLButtonElement,
): Promise<void> {
  // The mark is the one read with the inbox, so it belongs to the state the team member saw on the
  // card.
  const body = { status, mark: waiting.find(place => place.id === id)?.mark };
  const sent = await sendOnce(button, async () =>
    keepPlace(await api<PublicPlace>('PATCH', `team/places/${id}`, body).catch(changedMeanwhile(meReview))),
  );
  if (!sent) return;
  done(button);
  toast(status === 'live' ? html`✅ On the map` : html`Not added`);
  await plRefresh(true);
}

export async function meSugg(
  id: number,
  action: 'apply' | 'dismiss',
  button: HTMLButtonElement,
): Promise<void> {
  const ref = fixes.find(fix => fix.id === id)?.ref;
  // For “sm:12” this finds the printed place with id “12” and sends its position along. With
  // another ref nothing is found, and the empty object leaves both values undefined.
  const { lat, lng } = DB.shelaMap.find(place => ref === `sm:${place.id}`) ?? {};
  const body = { action, lat, lng };
  if (!(await sendOnce(button, () => api('POST', `team/suggestions/${id}`, body)))) return;
  done(button);
  toast(action === 'apply' ? html`✅ Fixed for everyone` : html`Dismissed`);
  if (action === 'apply') await plRefresh(true);
}

/**
 * 80 metres in map units.
 */
const CLOSE_W = 80 / M_PER_UNIT;

/** Shows where it is; the inbox stays one tap away. */
export function meShow(lat: number, lng: number): void {
  closeSheet();
  // A view that is already narrower than CLOSE_W keeps its width.
  showOnMap(llXY(lat, lng), Math.min(vb[2], CLOSE_W), 600, { kind: 'spot', id: '' });
  if (meIsTeam()) editMap();
  toast(html`📍 Here — tap 📮 Inbox to go back`, 3000);
}
