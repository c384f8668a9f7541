/*
 * Lets people make named lists of their saved places, share them by link and open those of others.
 * `v3Lists` shows the account's own lists with a form for a new one, and `v3ListNew` sends the
 * saved places and comes back to it. `v3ListOpen` needs only the token of a list, turns its ids
 * into listings that the catalogue knows, and offers to save them all. Saved places live in the
 * shared state `S.saves`, and the lists themselves on the server.
 */
import './gifts.css';
import { pictureRow } from '../../places/card/row';
import { keep } from '../../places/card/saved';
import { v30Item } from '../../places/catalogue/find';
import { listingPicture } from '../../places/listing-art/listing-art';
import type { CatalogueItem } from '../../places/types';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { v3Share } from '../../shell/copy';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast, xOffline } from '../../shell/toast';
import type { SharedList, TripList } from './types';

/** Named lists of saved places, for those who travel together. */

const placesText = (n: number): Html => html`${n} [place|places]`;

/**
 * Counts every id on the list, while the opened list counts only places that are known, so the two
 * numbers can differ.
 */
const row = ({ token, title, items, link }: TripList): Html =>
  html`<div class="x-row"><button class="x-row-t" ${tap('v3ListOpen', token)}><b>${title}</b><small>${placesText(items.length)}</small></button>${shareButton({ link, title })}</div>`;

const shareButton = ({ link, title }: Pick<TripList, 'link' | 'title'>): Html =>
  html`<button class="x-ib" aria-label="${html`Share ${title}`}" ${tap('listShare', link, title)}>${ki('share')}</button>`;

/**
 * The number is that of the moment of drawing. What goes into the list is read from `S.saves` when
 * the form is sent.
 */
const newList = (): Html =>
  html`<h3>New list from my ${S.saves.size} saved [place|places]</h3><form novalidate ${on('submit', 'v3ListNew', self)}>${field(
    'text',
    'title',
    html`Its name`,
    {
      placeholder: html`Our Zandrel week`,
      more: html`maxlength="80"`,
    },
  )}<button class="btn gold wide">Create</button></form>`;

/** Lists of places that fellow travellers share. */
export async function v3Lists(): Promise<void> {
  // One's own lists belong to an account, unlike a shared one, which opens with its token alone.
  if (!needAccount(call('v3Lists'))) return;
  try {
    const lists = await api<TripList[]>('GET', 'lists/mine');
    openSheet(
      html`${sheetHead(html`📋 Trip lists`, {
        sub: html`Share a list of places with the people you travel with.`,
      })}${lists.length > 0 && html`<div class="x-card">${lists.map(row)}</div>`}${S.saves.size ? newList() : empty(html`Save some places first (♡ on any listing)`)}`,
    );
  } catch (error) {
    tell(error);
  }
}

export const listShare = (link: string, title: string): Promise<unknown> => v3Share(link, title);

export function v3ListNew(form: HTMLFormElement): Promise<void> | void {
  const title = typed(form, 'title');
  if (!title) return fieldError(form, 'title', html`Give the list a name`);
  return sendForm(form, 'title', async () => {
    // The saved ids are spread into an array, since a Set would turn into an empty object in JSON.
    const made = await oneTap<TripList>('lists', { title, items: [...S.saves] });
    if (!made) return;
    // Sharing is not waited for, so the new list is shown whether or not the link is passed on.
    void listShare(made.link, made.title);
    await v3Lists();
  });
}

/**
 * An id without a listing gives an empty array, which `flatMap` drops: "sail-sunset" and "gone"
 * become one item. The order of the list is kept.
 */
const known = (items: readonly string[]): CatalogueItem[] => items.flatMap(id => v30Item(id) ?? []);

/**
 * Opens by the listing's own id, even where the list named it by its server id.
 */
const place = (item: CatalogueItem): Html => {
  const { id, cat, name, area } = item;
  return pictureRow(call('xPlace', 'item', id), { picture: listingPicture(item), cat, name, line: area });
};

/** A list that somebody has shared. */
export async function v3ListOpen(token: string): Promise<void> {
  if (!SV.on) return void xOffline();
  try {
    // The token is encoded because it becomes part of the path, where a slash or question mark
    // would ask for something else.
    const { title, by, items, link } = await api<SharedList>('GET', `lists/t/${encodeURIComponent(token)}`);
    // From here on only known places count, in the heading and in what is saved. If none is left,
    // `items.length` tells a list whose places are gone from one that never had any.
    const places = known(items);
    openSheet(
      html`${sheetHead(html`📋 ${title}`, { sub: dotted(by && html`From ${by}`, placesText(places.length)), tools: shareButton({ link, title }) })}${
        places.length
          ? html`<div class="x-card">${places.map(place)}</div><button class="btn gold wide gf-m" ${tap(
              'listSave',
              places.map(({ id }) => id),
            )}>♡ Save all to my places</button>`
          : empty(
              items.length ? html`Nothing of it is offered any more.` : html`Nothing is in this list yet.`,
            )
      }`,
    );
  } catch (error) {
    tell(error);
  }
}

/** Keeps each of them as a heart does. */
export function listSave(ids: readonly string[]): void {
  // `every` stops at the first place that `keep` does not accept, and then the toast stays away.
  if (ids.every(id => keep('item', id))) toast(html`♡ Saved to your places`);
}
