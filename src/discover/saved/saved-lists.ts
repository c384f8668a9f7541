/*
 * Shows a person's named lists over the saved things, makes new ones, and puts listings on them or
 * takes them off. Lists come from the server and are kept in V344 together with the session token
 * they were read under, so one account is not shown those of another. The sheet that picks a list
 * has to read them first, because the tap on a list looks it up in that kept copy. After a change
 * the saved view is drawn again if it is the open tab.
 */
import './saved-lists.css';
import type { TripList } from '../../market/gifts/types';
import { v30Item } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';

/** Saved listings in lists with names, which people pass on. */

/** The lists as they were last read, and in which session. */
const V344 = { of: '', lists: [] as TripList[] };

/**
 * Kept lists count only while the token is the one they were read with; after a change of account
 * this gives none until the next read.
 */
const known = (): TripList[] => (V344.of === SV.token ? V344.lists : []);

/** The person's lists; none when they cannot be read. */
async function v344Lists(): Promise<TripList[]> {
  if (!SV.on || !SV.user) return [];
  // The token is taken before the request. If the account changes while the answer is under way,
  // the answer is dropped and known() speaks for the new session.
  const of = SV.token;
  const lists = await api<TripList[]>('GET', 'lists/mine').catch(() => []);
  if (SV.token === of) Object.assign(V344, { of, lists });
  return known();
}

/** A list names a listing by its app id or by its server id. */
const namesOf = ({ items }: TripList, { id }: CatalogueItem): string[] =>
  items.filter(one => v30Item(one)?.id === id);

// ---- over the saved things ----

const listButton = ({ token, title, items }: TripList): Html =>
  html`<button class="svl" ${tap('v3ListOpen', token)}><b>${title}</b><small>${items.length}</small></button>`;

const block = (lists: readonly TripList[]): Html =>
  html`<header class="svl-h"><h3>Your lists</h3><button class="btn" ${tap('v344ListNew')}>＋ New list</button></header>${
    lists.length
      ? html`<div class="svl-r hscroll">${lists.map(listButton)}</div>`
      : html`<p class="mut">Make lists with names, such as “For the house” or “Gifts”, and share them.</p>`
  }`;

/** Puts the lists over what is saved. */
export function v344SavedLists(): void {
  const body = $('savedBody');
  if (!body || !SV.user) return;
  // Made only once, so that later calls draw into the same section instead of adding a second.
  if (!$('savedLists')) insert(body, 'prepend', html`<section id="savedLists"></section>`);
  const paint = (lists: readonly TripList[]): void => draw($('savedLists'), block(lists));
  // What is already known is painted at once, and the fresh answer is drawn over it when it comes.
  if (V344.of === SV.token) paint(V344.lists);
  void v344Lists().then(paint);
}

// ---- a new one ----

/** The sheet stands by then, ms. */
const FOCUS = 60;

/**
 * The listing may be empty: then the new list starts with nothing on it.
 */
export function v344ListNew(listing = ''): void {
  if (!needAccount(call('v344ListNew', listing))) return;
  openSheet(
    html`${sheetHead(html`New list`)}<form id="svlNew" novalidate ${on('submit', 'v344ListMake', listing, self)}>${field(
      'text',
      'title',
      'Its name',
      {
        placeholder: 'For the house',
        more: html`maxlength="80"`,
      },
    )}<button class="btn gold wide">Make the list</button></form>`,
  );
  // The sheet may be closed again before the time is up, hence the optional chain.
  setTimeout(() => $('svlNew')?.querySelector('input')?.focus(), FOCUS);
}

export function v344ListMake(listing: string, form: HTMLFormElement): Promise<void> | void {
  const title = typed(form, 'title');
  if (!title) return fieldError(form, 'title', html`Give the list a name`);
  // Stays empty when no listing was handed over or when it has no server id. The list is then made
  // without items, and the message says that it is ready instead of "Added".
  const srvId = listing && v30Item(listing)?.srvId;
  return sendForm(form, 'title', async () => {
    const made = await oneTap<TripList>('lists', { title, items: srvId ? [String(srvId)] : [] });
    // Without a list in the answer the sheet stays open, with the name still in it.
    if (!made) return;
    closeSheet();
    toast(srvId ? html`Added to “${title}”` : html`“${title}” is ready`);
    if (S.tab === 'saved') run(call('v30Saved', 'item'));
  });
}

// ---- a listing on a list ----

const choice =
  (item: CatalogueItem) =>
  (list: TripList): Html => {
    const { id, title, items } = list;
    const on = namesOf(list, item).length > 0;
    return html`<button class="x-row svl-c" aria-pressed="${String(on)}" ${tap('v344ListAdd', id, item.id)}><span aria-hidden="true">📋</span><span class="x-row-t"><b>${title}</b><small>${items.length} saved</small></span>${
      on && html`<span aria-hidden="true">✓</span>`
    }</button>`;
  };

/** Asks on which list a listing goes. */
export async function v344ListPick(listing: string): Promise<void> {
  if (!needAccount(call('v344ListPick', listing))) return;
  // Taken before the wait: if the person has moved on by the time the lists arrive, no sheet opens
  // over what they are doing now.
  const still = staying();
  const lists = await v344Lists();
  const item = v30Item(listing);
  if (!item || !still()) return;
  openSheet(
    html`${sheetHead(html`Add “${item.name}” to a list`)}${
      lists.length > 0 && html`<div class="x-card svl-l">${lists.map(choice(item))}</div>`
    }<button class="btn gold wide" ${tap('v344ListNew', item.id)}>＋ A new list</button>`,
  );
}

/** Puts a listing on a list, or takes it off. */
export async function v344ListAdd(id: number, listing: string): Promise<void> {
  // Reads the kept copy, not the server. After a change of account it is empty, and the tap does
  // nothing.
  const list = known().find(one => one.id === id);
  const item = v30Item(listing);
  if (!list || !item) return;
  const { title, items: was } = list;
  const names = namesOf(list, item);
  // Only putting on needs a server id; a listing without one can still be taken off by its app id.
  if (!names.length && !item.srvId) return toast(html`This one cannot go on a list yet`);
  // A listing may be on the list under both of its names, and both go. If "sail-sunset" and "17"
  // name the same one, ["sail-sunset", "17", "40"] becomes ["40"]. Putting on adds the server id
  // at the end.
  const items = names.length ? was.filter(one => !names.includes(one)) : [...was, String(item.srvId)];
  try {
    // Sends the items as this phone knew them along with the new ones, which lets the change be
    // told apart from what another phone did in the meantime. The sheet closes only after this has
    // succeeded, so after a failure the lists are still there to tap.
    await api('PUT', `lists/${id}`, { items, was });
    closeSheet();
    toast(names.length ? html`Taken off “${title}”` : html`Added to “${title}”`);
    if (S.tab === 'saved') v344SavedLists();
  } catch (error) {
    tell(error);
  }
}
