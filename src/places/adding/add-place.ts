/*
 * Lets a guest write or change a public place, pin it and send it. One draft outlives the form:
 * `meAdd` fills it and draws the fields from it, and what was typed is copied back before the map
 * opens, because the picker's answer builds the form anew. GPS leaves the form standing and writes
 * only the position into the draft. Saving reads the fields a last time, then changes the place
 * that has an id or adds a new one.
 */
import { type Place, plPick } from '../../map/picker/picker';
import { meIsTeam } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { PL_EMO } from '../catalogue/place-types';
import { plRefresh } from '../catalogue/public-places';
import type { PublicPlace } from '../types';
import { meNeedUser } from './need-user';
import { type PlaceDraft, pinHere, showSpot, spotLine, typeField } from './place-fields';

/** Anybody who is signed in can put a free public place on the map; the team looks at it first. */

/** The types for everybody, in their order. */
const PL_PUBLIC = [
  'sport',
  'pool',
  'beach',
  'park',
  'view',
  'water',
  'toilet',
  'mosque',
  'school',
  'health',
  'market',
  'sight',
  'transport',
  'safety',
  'other',
];

/**
 * Each `meAdd` puts a new object here, so typing never changes the place that was passed in, such
 * as an entry of the person's own list.
 */
let draft: PlaceDraft = {};

/** Begins a place, or opens one that is begun or already there. The team has its own editor. */
export function meAdd(place?: PlaceDraft | null, at?: Place): void {
  // The call is passed on with its arguments, so that after signing in the same place opens at the
  // same spot.
  if (!meNeedUser(call('meAdd', place, at))) return;
  if (meIsTeam()) return void run(call('xTeamPlace', place, at));
  // Later parts win: a place's own type replaces `sport`, and a spot from the map replaces the old
  // one. With a draft at -2.2, 40.9 and `at` [-2.3, 41] the pin is -2.3, 41; without `at` the
  // earlier pin stays.
  draft = { cat: 'sport', ...place, ...(at && { lat: at[0], lng: at[1] }) };
  const { id, name, note, hours, cat } = draft;
  openSheet(
    html`${sheetHead(id ? html`📍 Change your place` : html`📍 Add a free public place`, {
      sub: html`Football grounds, public pools, beaches, playgrounds, water points, viewpoints… Free for everyone. The Marhalo Zandrel team checks it, then it is on the map for all. Businesses: use “Sell on Marhalo Zandrel”.`,
    })}<form id="meAdd" novalidate ${on('submit', 'meAddSave', self)}>${field('text', 'name', 'Name', {
      value: name,
      enter: 'next',
      more: html`maxlength="100"`,
    })}${typeField('Type', cat, PL_PUBLIC)}${field('text', 'note', 'Good to know (optional)', {
      value: note,
      enter: 'next',
      placeholder: 'Matches on Friday afternoons · free',
      more: html`maxlength="300"`,
    })}${field('text', 'hours', 'Open (optional)', {
      value: hours,
      placeholder: html`${'mon-sun 06:00-19:00'}`,
      more: html`maxlength="120"`,
    })}<h3>Where</h3>${spotLine(draft)}<div class="x-two"><button type="button" class="btn" ${tap(
      'meAddGPS',
    )}>📡 I’m here</button><button type="button" class="btn" ${tap(
      'meAddPick',
    )}>👆 Tap on the map</button></div><button class="btn gold wide">${id ? html`Save` : html`Send to the team`}</button></form>`,
  );
}

/**
 * Looked up at each use, since every `meAdd` draws a new form.
 */
const form = (): HTMLFormElement => $('meAdd') as HTMLFormElement;

/** Takes over what stands in the fields. */
function meAddKeep(): void {
  for (const name of ['name', 'cat', 'note', 'hours'] as const) draft[name] = typed(form(), name);
}

/**
 * The fields are kept first: `meAdd` draws from the draft, and anything not yet copied would be
 * lost on the way back from the map.
 */
export function meAddPick(): void {
  meAddKeep();
  plPick(place => {
    meAdd(draft, place);
    showSpot();
  });
}

/**
 * `pinHere` writes into this very draft when the position arrives, and leaves it alone if the form
 * has been closed by then.
 */
export const meAddGPS = (): void =>
  pinHere(form(), draft, {
    without: html`No GPS — tap on the map instead`,
    failed: html`No GPS fix — tap on the map instead`,
  });

export function meAddSave(sent: HTMLFormElement): unknown {
  meAddKeep();
  const { id, name, cat, note, hours, lat, lng } = draft;
  if (!name) return fieldError(sent, 'name', 'Give it a name');
  // Compared with `undefined` because 0 is a real latitude. `lng` needs no check of its own: a pin
  // sets both together.
  if (lat === undefined) return toast(html`Pin it first — “I’m here” or tap on the map`);
  return sendForm(sent, 'name', async () => {
    // The emoji follows from the type at the moment of saving, so a changed type brings its own.
    const body = { name, cat, note, hours, lat, lng, emoji: PL_EMO[cat!] };
    const saved = id
      ? await api<PublicPlace>('PATCH', `places/${id}`, body)
      : await oneTap<PublicPlace>('places', body);
    // Without an answer the sheet stays open and keeps what was typed.
    if (!saved) return;
    closeSheetOf(sent);
    toast(
      saved.status === 'live'
        ? html`✅ On the map`
        : html`🙏 Asante! The team checks it, then it shows for everyone`,
      4000,
    );
    void plRefresh(true);
  });
}
