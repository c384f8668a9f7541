/*
 * Shows what a business sells and leads to the wizard that adds or edits a listing. The list is
 * kept in STU.items, so a later drawing shows it at once instead of the loading text. The wizard
 * is handed stuItemsLoad as its onDone call, which fetches the list again and redraws it in place.
 */
import { pictureRow } from '../../places/card/row';
import { unitText } from '../../places/catalogue/buying';
import { CAT_OK } from '../../places/catalogue/tables';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { type Html, html, join } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import type { OwnItem } from '../types';
import { stuT } from './photo';
import { STU } from './state';

/** What a business sells. */

export const stuItems = (): Html =>
  html`<p>Rooms, sails, meals, crafts — each with photos and a price.</p><button class="btn" ${tap('stuItemForm')}>＋ Add</button><div id="stuIt" class="stu-it">${STU.items ? list(STU.items) : html`<p class="mut" role="status">Loading…</p>`}</div>`;

export async function stuItemsLoad(): Promise<void> {
  const { slug } = STU.p!;
  try {
    const items = await api<OwnItem[]>('GET', ofBusiness(slug, 'provider/items'));
    // The studio may have moved to another business, or to none, during the request; its items
    // must not land in that one's list.
    if (STU.p?.slug !== slug) return;
    STU.items = items;
    draw($('stuIt'), list(items));
  } catch (error) {
    // An error replaces only the loading text; a list that was loaded before stays.
    if (!STU.items) draw($('stuIt'), empty((error as Error).message));
  }
}

const list = (items: OwnItem[]): Html =>
  items.length
    ? html`<div class="x-card">${join(items.map(row))}</div>`
    : empty(html`Nothing listed yet — add your first item.`, false);

/**
 * The unit appears only beside a price above zero. A stock of 0 still reads "0 left", while null
 * or undefined shows no stock at all.
 */
const row = ({ id, title, cat, price, unit, status, stock, photos }: OwnItem): Html =>
  pictureRow(call('stuItemForm', id), {
    picture: photos[0] && stuT(photos[0]),
    cat: CAT_OK(cat),
    name: title,
    line: html`${money0(price)}${price > 0 && unit && ` ${unitText(unit)}`} · ${serverText(status)}${
      stock != null && html` · ${stock} left`
    }`,
  });

/** Opens a listing in the wizard, or a new one; the list shows what came of it. */
export const stuItemForm = (id?: number): void =>
  void run(call('qzwOpen', { id, as: STU.p!.slug, onDone: call('stuItemsLoad') }));
