/*
 * Shows who may edit what, together with the limits for uploads, and lets the super admin change
 * them. v34Levels reads the page and keeps the answer in `known`; levelsSave later hands that
 * answer, the form's values and their readable names to saveShared. The tables of titles serve
 * both the form and the saving, so one entry changes both.
 */
import './upkeep.css';
import { meIsSuper } from '../../server/account/rights';
import { type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { choice, field, input, typed } from '../../shell/parts/form';
import { empty, facts, sheetHead } from '../../shell/parts/parts';
import { closeSheetOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import type { Levels, LevelsPage } from './types';

/** Who of the team edits what, and how large uploads are. The super admin sets it; the server holds everybody to it. */

const RIGHTS: [who: Word, may: Word][] = [
  ['Super admin', 'Everything: these settings, admins, money, any profile.'],
  ['Admin', 'Any business profile, status (live / hidden / suspended), badges, approvals.'],
  [
    'Agent|team',
    'Content only (words, contacts, links, photos, pin) on the profiles you choose below. Never status or badges.',
  ],
  ['Business owner', 'Their own profile and listings.'],
];

/**
 * The first of each pair is the value that is saved, the second what people read. NAMES looks its
 * text up here, so a value of agent_edit without a row would break that lookup.
 */
const AGENTS: [Levels['agent_edit'], Word][] = [
  ['unclaimed', 'Unclaimed ones only (recommended)'],
  ['all', 'Any profile'],
  ['none', 'Nothing — admins only'],
];

/**
 * Takes the upload_ keys from Levels itself, so a misspelt or removed setting in AMOUNTS fails to
 * compile.
 */
type Amount = keyof { [K in keyof Levels as K extends `upload_${string}` ? K : never]: 0 };

/**
 * Each entry becomes a number field on the page, a value read by levelsSave and a title in NAMES.
 * It is Partial because upload_video_on also matches the key pattern but is a tick, handled apart.
 */
const AMOUNTS: Partial<Record<Amount, Word>> = {
  upload_photo_mb: 'Biggest photo (MB)',
  upload_photo_px: 'Photos are resized to (long side, px)',
  upload_gallery_max: 'Photos in a business gallery',
  upload_video_mb: 'Biggest video (MB)',
  upload_video_max: 'Videos per business',
};

/**
 * Takes the levels first, so that the result can go straight to map over the entries of AMOUNTS.
 * Object.entries gives its keys as plain strings, hence the cast.
 */
const amount =
  (levels: Levels) =>
  ([name, title]: [string, Word]): Html =>
    field('whole', name, title, { value: String(levels[name as Amount]) });

const VIDEOS = 'Videos and reels can be uploaded';
const BOOKED = 'Bookable businesses are reviewed only by guests who booked them';

/**
 * Levels hold such switches as 1 or 0, and only a 1 ticks the box.
 */
const tick = (name: string, on: number, text: Word): Html =>
  html`<label class="check"><input type="checkbox" name="${name}" ${on === 1 && 'checked'}> ${label(text)}</label>`;

/**
 * The super flag is tested before the role, so a super admin whose role is “admin” is still shown
 * as super admin. Any role other than “admin” reads as an agent.
 */
const member = ({ name, role, super: highest }: LevelsPage['staff'][number]): Html =>
  html`<div class="x-fact"><dt>${name}</dt><dd>${label(highest ? 'Super admin' : role === 'admin' ? 'Admin' : 'Agent|team')}</dd></div>`;

const page = (levels: LevelsPage): Html => {
  // Anybody else sees the same values, but the disabled fieldset locks every field in it, and both
  // the Save button and the one for changing the team are left out.
  const mine = meIsSuper();
  return html`${sheetHead(html`Editing levels and uploads`)}<form novalidate ${on('submit', 'levelsSave', self)}><fieldset class="uk-s" ${
    !mine && html`disabled`
  }><h3>Who can edit what</h3><dl class="uk-r">${RIGHTS.map(([who, may]) => html`<dt>${label(who)}</dt><dd>${label(may)}</dd>`)}</dl>${choice(
    'agent_edit',
    'Agents may edit',
    AGENTS,
    levels.agent_edit,
  )}<h3>Reviews</h3>${tick(
    'reviews_booked_only',
    levels.reviews_booked_only,
    BOOKED,
  )}<p class="mut">Places that cannot be booked here yet stay open to everyone’s reviews.</p><h3>Uploads</h3>${Object.entries(
    AMOUNTS,
  ).map(
    amount(levels),
  )}${tick('upload_video_on', levels.upload_video_on, VIDEOS)}<p class="mut">Your server accepts files up to ${levels.server_max_mb ?? '?'} MB. A bigger limit here needs upload_max_filesize raised in cPanel.</p></fieldset>${
    mine
      ? html`<button class="btn gold wide">Save</button>`
      : html`<p class="mut">Only the super admin can change these.</p>`
  }</form><section><h3>The team now (${levels.staff.length})</h3>${
    levels.staff.length ? facts(levels.staff.map(member)) : empty(html`No team members yet`, false)
  }${mine && html`<button class="btn wide" ${tap(call('xAdmins'))}>Change who is on the team</button>`}</section>`;
};

/** The levels as they were read. */
let known: LevelsPage;

export const v34Levels = (): Promise<void> =>
  openPage<LevelsPage>('admin/levels', levels => {
    // Stored before the form is drawn, so that a save starts from the same answer that filled the
    // fields.
    known = levels;
    return page(levels);
  });

const yesNo = (on: number): Html => (on ? html`Yes` : html`No`);
/**
 * Gives saveShared a title for each setting and, where the raw value says little, a way to word
 * it: “all” becomes “Any profile”, and 1 becomes “Yes”. A setting added to the form outside
 * AMOUNTS needs its own line here.
 */
const NAMES: Names<Record<string, never>> = {
  ...AMOUNTS,
  agent_edit: ['Agents may edit', (who: string) => label(AGENTS.find(([key]) => key === who)![1])],
  upload_video_on: [VIDEOS, yesNo],
  reviews_booked_only: [BOOKED, yesNo],
};

/** All of it goes as one: the rule for reviews is saved with the rest, or nothing is. */
export const levelsSave = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'upload_photo_mb', async () => {
    // Turns a tick back into the 1 or 0 in which the levels keep it.
    const ticked = (name: string): 0 | 1 => (input(form, name).checked ? 1 : 0);
    // The names must match those of the fields in page, since every value is looked up in the form
    // by its name.
    const levels: Record<string, unknown> = {
      agent_edit: typed(form, 'agent_edit'),
      ...Object.fromEntries(Object.keys(AMOUNTS).map(name => [name, typed(form, name)])),
      upload_video_on: ticked('upload_video_on'),
      reviews_booked_only: ticked('reviews_booked_only'),
    };
    // The request is left to saveShared, which gets the levels as first read beside the new ones
    // and calls back with the body to send.
    const saved = await saveShared(known, levels, NAMES, body =>
      api<LevelsPage>('PATCH', 'admin/levels', body),
    );
    // Without a saved result the sheet stays open with what was typed, and no success is
    // announced.
    if (!saved) return;
    closeSheetOf(form);
    toast(html`✅ Saved`);
  });
