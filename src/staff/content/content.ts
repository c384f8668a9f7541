/*
 * Builds the sheet in which the team goes through published content, and carries out hiding,
 * showing, deleting and restoring. The chosen kind, state and search words live in MD; a change to
 * them leads to readList, which draws an answer only while the choice is still the one it asked
 * for. Row buttons go through the question of modAsk or straight to modAct, and both ways end in
 * send, which posts the action and then goes back. `listed` keeps the items of the last answer, so
 * that the question can show the text and the request can carry the mark. Markup names its
 * operations as strings, so a renamed function must be renamed there too.
 */
import { TRASH_DAYS } from './trash-days';
import './content.css';
import { modAdmin } from '../../server/account/rights';
import { xTeamOnly } from '../../server/account/team-only';
import { changedMeanwhile } from '../../server/changed/changed';
import { readItems } from '../../server/copies/catalogue-copy';
import { api, img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm, tell } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { call, on, run, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, input, typed } from '../../shell/parts/form';
import { empty, notLoaded, sheetHead } from '../../shell/parts/parts';
import { searchField } from '../../shell/parts/search-field';
import { V38_SK } from '../../shell/parts/skeleton';
import { backToSheet } from '../../shell/sheets/sheet-stack';
import { closeSheet, openSheet, shownPart } from '../../shell/sheets/sheets';
import { putIn } from '../../shell/sheets/unsent';
import { smallPhoto } from '../../shell/storage/light-copies';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import {
  CONTENT_KINDS,
  type ContentAction,
  type ContentKind,
  type ContentLogEntry,
  MOD_N,
  type ModerationItem,
  type Shown,
  type TeamContent,
  type TrashRow,
} from './types';

/** Everything that people and businesses publish: the team hides what breaks the rules, admins delete it. */

/** What the list shows; it stays so while the page lives. */
const MD = { type: '' as ContentKind | '', show: 'all' as Shown, q: '' };

const kindName = (kind: ContentKind): Html => label(MOD_N[kind]);

const SHOWN: [Shown, Word][] = [
  ['all', 'Everything'],
  ['visible', 'Showing'],
  ['hidden', 'Hidden'],
  ['trash', '🗑 Trash'],
];

/**
 * Arguments left out keep the earlier choice, so the way back from the log, which passes none,
 * returns to the same kind, state and words. An empty type is a choice of its own, all kinds; with
 * || in place of ?? it would be lost.
 */
export async function modOpen(type?: ContentKind | '', show?: Shown): Promise<void> {
  if (!xTeamOnly()) return;
  Object.assign(MD, { type: type ?? MD.type, show: show ?? MD.show });
  openSheet(
    html`${sheetHead(html`🛡 All content`, {
      sub: modAdmin()
        ? html`Hide, show again or delete anything — deleted things stay in the trash for ${TRASH_DAYS} days.`
        : html`Hide anything that breaks the rules; an admin can delete it.`,
    })}${searchField('Search words…', on('input', 'modFind', value), { value: MD.q })}<div id="modC"></div><div id="modL"></div>`,
  );
  // Comes after openSheet because modList draws into the two empty boxes that the sheet has just
  // brought.
  await modList();
}

/** Nobody types on after so long, ms. */
const PAUSE = 400;
/**
 * Shared by all keystrokes, so that each can cancel the reading the one before it had planned.
 * Letters typed at 0, 150 and 300 ms lead to one request, at about 700 ms.
 */
let typing: ReturnType<typeof setTimeout> | undefined;

/** The list stays until the new one has come: a button in it can be tapped right after typing. */
export function modFind(words: string): void {
  // Changes at once, although the reading waits: an answer still on its way for the old words then
  // no longer fits pathNow and is dropped.
  MD.q = words.trim();
  clearTimeout(typing);
  typing = setTimeout(() => void readList(), PAUSE);
}

/**
 * An empty type means all kinds. Unlike typing, a chip replaces the rows with the skeleton at
 * once, so no row of the earlier choice can be tapped while the new ones load.
 */
export function modPick(type: ContentKind | ''): Promise<void> {
  MD.type = type;
  return modList();
}

export function modShow(show: Shown): Promise<void> {
  MD.show = show;
  return modList();
}

const chip = (name: Html, chosen: boolean, action: Html): Html =>
  html`<button aria-pressed="${String(chosen)}" ${action}>${name}</button>`;

/**
 * Drawn anew by modList after each pick, since the pressed state is worked out from MD. The trash
 * chip appears for admins only, as putting things back is their task.
 */
const chips = (): Html =>
  html`<div class="chip-row hscroll">${chip(html`All`, !MD.type, tap('modPick', ''))}${CONTENT_KINDS.map(
    kind => chip(kindName(kind), kind === MD.type, tap('modPick', kind)),
  )}</div><div class="chip-row hscroll">${SHOWN.filter(([show]) => show !== 'trash' || modAdmin()).map(
    ([show, name]) => chip(label(name), show === MD.show, tap('modShow', show)),
  )}<button ${tap('modLog')}>📜 Log</button></div>`;

/**
 * Both the address to ask and the fingerprint of the choice, compared again when the answer
 * arrives. The words are free text and need encoding: "fish & chips" goes out as
 * fish%20%26%20chips, so its & does not end the parameter.
 */
const pathNow = (): string => `team/content?type=${MD.type}&show=${MD.show}&q=${encodeURIComponent(MD.q)}`;

/** Reads the list into the open sheet. */
function modList(): Promise<void> {
  draw($('modC'), chips());
  draw($('modL'), V38_SK);
  return readList();
}

/**
 * The box and the path are taken before the wait. Afterwards the box may have left the page with
 * its sheet, or the path may differ because another chip was tapped; in either case nothing is
 * drawn. A failed request goes to notLoaded, and what that returns is drawn in place of the rows.
 */
async function readList(): Promise<void> {
  const place = $('modL');
  const path = pathNow();
  const found = await api<TeamContent>('GET', path).then(list, notLoaded);
  // An answer to an earlier choice comes too late.
  if (place?.isConnected && path === pathNow()) draw(place, found);
}

/** What the list shows: who hides or deletes sees once more which one it is. */
let listed: ModerationItem[] = [];

/**
 * The answer carries both lists and MD.show decides which one becomes rows. Only the items are
 * kept in `listed`, as trash rows are put back without a question.
 */
function list({ items, trash }: TeamContent): Html {
  listed = items;
  const rows = MD.show === 'trash' ? trash.map(gone) : items.map(item);
  return rows.length ? html`${rows}` : empty(html`Nothing here.`, false);
}

const row = (kind: Part, text: string, line: Part, buttons: Part, photo?: Part): Html =>
  html`${photo}<div><small class="mut">${kind}</small><b class="no-sw" dir="auto">${text || '—'}</b><small class="mut">${line}</small></div><p class="x-buttons">${buttons}</p>`;

const button = (text: Html, action: Html): Html => html`<button class="btn" ${action}>${text}</button>`;

/**
 * A row offers either Hide or Show again, depending on its present state, and neither without
 * can_hide. Delete needs two things together: can_delete on the row and an admin looking at it.
 */
function item({
  type,
  id,
  text,
  who,
  created_at,
  photo,
  hidden,
  can_hide,
  can_delete,
}: ModerationItem): Html {
  const small = photo && smallPhoto(img(photo));
  return html`<article class="x-box mod ${hidden && 'off'}">${row(
    hidden ? html`${kindName(type)} · hidden` : kindName(type),
    text,
    dotted(who, created_at && moment(created_at)),
    html`${
      can_hide &&
      (hidden
        ? button(html`👁 Show again`, tap('modAsk', type, id, 'show'))
        : button(html`🙈 Hide`, tap('modAsk', type, id, 'hide')))
    }${can_delete && modAdmin() && button(html`🗑 Delete`, tap('modAsk', type, id, 'delete'))}`,
    small && html`<img src="${small}" alt="" loading="lazy">`,
  )}</article>`;
}

/**
 * Passes trash_id where the other buttons pass the id of the content. Putting back skips the
 * question, so the reason is empty and the owner gets no message.
 */
const gone = ({ type, trash_id, text, who, created_at, reason }: TrashRow): Html =>
  html`<article class="x-box mod off">${row(
    kindName(type),
    text,
    dotted(html`Deleted by ${who || '?'}`, moment(created_at), reason),
    button(html`↩ Put back`, tap('modAct', type, trash_id, 'restore_trash', '', false)),
  )}</article>`;

// ---- hiding, showing and deleting ----

/** Where the app goes afterwards: back to the list, to the page below the sheet, or to the start of Explore. */
type Back = 'list' | 'close' | 'home';

/**
 * For 'list', a list that is on show or can be brought back from behind is read afresh; failing
 * both, modOpen builds it again with the choice kept in MD.
 */
function goBack(to: Back): unknown {
  // Back from the list never leads to what is decided.
  if (to === 'list') return shownPart('modL') || backToSheet('modL') ? readList() : modOpen();
  // Reached by 'close' and 'home' alike; 'home' then also runs xHome.
  closeSheet();
  return to === 'home' && run(call('xHome'));
}
export const modBack = (to: Back): unknown => goBack(to);

const REASONS: Word[] = [
  'Spam or advert',
  'Rude or hateful',
  'Wrong or misleading',
  'Private information (phone, address)',
  'Not allowed to sell',
  'Duplicate',
  'Asked by the owner',
  'Old or out of date',
];

/** Asks why; what is shown again needs no reason. */
export function modAsk(
  type: ContentKind,
  id: number,
  action: 'hide' | 'show' | 'delete',
  back: Back = 'list',
): unknown {
  // Leaves before the form is built: no reason, no message to the owner.
  if (action === 'show') return modAct(type, id, 'show', '', false, back);
  const hides = action === 'hide';
  // Found only if the row is in the last answer of the list. When the question is opened from a
  // post or a place it may be missing, and the sheet then goes without the quoted text.
  const text = listed.find(one => one.type === type && one.id === id)?.text;
  return openSheet(
    html`${sheetHead(hides ? html`🙈 Hide — ${kindName(type)}` : html`🗑 Delete — ${kindName(type)}`, {
      sub: hides
        ? html`Hidden for everyone; the team can show it again.`
        : html`It disappears for everyone. Admins can put it back from the trash for ${TRASH_DAYS} days.`,
    })}${text && html`<p class="no-sw" dir="auto"><b>${text}</b></p>`}<form novalidate ${on('submit', 'modGo', type, id, action, back, self)}><fieldset class="chooser"><legend>Why</legend>${REASONS.map(
      reason =>
        html`<button type="button" aria-pressed="false" ${tap('modWhy', self)}>${label(reason)}</button>`,
    )}</fieldset>${field('text', 'reason', 'Or write the reason', { more: html`maxlength="200"` })}<label class="check"><input type="checkbox" name="notify" checked> Tell the owner by SMS, with the reason</label><div class="x-two"><button class="btn gold">${
      hides ? html`Hide` : html`Delete`
    }</button><button type="button" class="btn" ${tap('modBack', back)}>Cancel</button></div></form>`,
  );
}

/** Takes a reason over into the field, where it can be changed. */
export function modWhy(chosen: HTMLButtonElement): void {
  // Makes the reasons behave as a single choice. The parent is the fieldset, so the submit and
  // Cancel buttons, which stand outside it, keep their state.
  for (const reason of chosen.parentElement!.querySelectorAll('button'))
    reason.ariaPressed = String(reason === chosen);
  // Takes the words as they stand on the button, not the entry in REASONS, so the field holds what
  // the person has just read.
  putIn(input(chosen.form!, 'reason'), chosen.textContent);
}

/**
 * Calls send and not modAct: modAct catches failures itself, and sendForm would then take a failed
 * request for a finished one.
 */
export const modGo = (
  type: ContentKind,
  id: number,
  action: ContentAction,
  back: Back,
  form: HTMLFormElement,
): Promise<void> =>
  sendForm(form, 'reason', () =>
    send(type, id, action, typed(form, 'reason'), input(form, 'notify').checked, back),
  );

/**
 * Functions, so that the markup is made when the message is due and not while the module loads.
 */
const DONE: Record<ContentAction, () => Html> = {
  hide: () => html`🙈 Hidden`,
  show: () => html`👁 Showing again`,
  delete: () => html`🗑 Deleted — in the trash for ${TRASH_DAYS} days`,
  restore_trash: () => html`↩ Put back`,
};

async function send(
  type: ContentKind,
  id: number,
  action: ContentAction,
  reason: string,
  notify: boolean,
  back: Back,
): Promise<void> {
  // Elsewhere it is decided where it stands, as it is.
  const seen = back === 'list' ? listed.find(one => one.type === type && one.id === id) : undefined;
  // The mark belongs to the row as the person saw it in the list; decisions taken elsewhere carry
  // none.
  const body = { action, reason, notify, mark: seen?.mark };
  const { hidden_instead } = await api<{ hidden_instead?: boolean }>(
    'POST',
    `team/content/${type}/${id}`,
    body,
  ).catch(changedMeanwhile(() => goBack(back)));
  // The server may answer a deletion by hiding instead, and the message must then say so rather
  // than promise a place in the trash.
  toast(hidden_instead ? html`It has bookings, so it was hidden instead` : DONE[action]());
  if (type === 'post' || type === 'comment') run(call('loadPosts'));
  // Runs alongside without being waited for. The action is already done by now, so a failure here
  // is swallowed and does not show up as a failed decision.
  if (type === 'listing' || type === 'business') readItems().catch(() => {});
  // Last on purpose: the list is read again only after the server has accepted the change, so it
  // no longer shows the old state.
  goBack(back);
}

/** Does it at once. */
export const modAct = (
  type: ContentKind,
  id: number,
  action: ContentAction,
  reason: string,
  notify: boolean,
  back: Back = 'list',
): Promise<void> => send(type, id, action, reason, notify, back).catch(tell);

// ---- what the team has done ----

const change = ({ action, type, row_id, by_name, created_at, reason }: ContentLogEntry): Html =>
  html`<article class="x-box mod"><div><b>${label(ACTION[action])} · ${kindName(type)} #${row_id}</b><small class="mut">${dotted(
    by_name || '?',
    moment(created_at),
    reason,
  )}</small></div></article>`;

/**
 * Stands below `change`, which uses it; that works because `change` runs only when a log is drawn,
 * long after this line.
 */
const ACTION: Record<ContentAction, Word> = {
  hide: 'Hidden',
  show: 'Shown again',
  delete: 'Deleted',
  restore_trash: 'Put back',
};

export const modLog = (): Promise<void> =>
  openPage<ContentLogEntry[]>(
    'team/content/log',
    entries =>
      html`${sheetHead(html`📜 What the team changed`)}<button class="btn wide" ${tap('modOpen')}>‹ Back to content</button>${
        entries.length ? entries.map(change) : empty(html`Nothing yet.`, false)
      }`,
  );
