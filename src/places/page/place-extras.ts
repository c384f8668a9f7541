/*
 * Adds blocks to the page of the open place and sends what the team notes about a business. The
 * block functions find the place in XS.place and return a new list, leaving the given one
 * untouched, or undefined when the place does not concern them. shopChecked and shopOwners both
 * send through note, which answers false on a refusal instead of throwing.
 */
import { isSure } from '../../shell/parts/ask';
import './place-extras.css';
import { meIsTeam } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { pictureRow } from '../card/row';
import { DB } from '../catalogue/db';
import { itemBySrv, v30Item } from '../catalogue/find';
import { providerOf } from '../catalogue/providers';
import { plFind } from '../catalogue/public-places';
import { listingPicture } from '../listing-art/listing-art';
import { sumLine } from '../prices/first-sum';
import type { CatalogueItem } from '../types';
import { teamOnly } from './team-only';

/** What only some places have on their sheet: the team's mark, rooms of their own. */

const openItem = (): CatalogueItem | undefined =>
  XS.place?.kind === 'item' ? v30Item(XS.place.id) : undefined;

const wide = (text: Html, action: Html): Html => html`<button class="btn wide" ${action}>${text}</button>`;

export function teamMedia(blocks: Block[]): Block[] | undefined {
  // False for guests, and undefined when the open place is no listing or has no srvId; in either
  // case no block is added.
  const id = meIsTeam() && openItem()?.srvId;
  const markup = id && wide(html`🎬 Photos &amp; clips (team)`, tap('mediaManage', id));
  return markup ? [...blocks, { name: 'team media', markup }] : undefined;
}

export function sampleNotice(blocks: Block[]): Block[] | undefined {
  const item = openItem();
  const markup = item && teamOnly(item);
  // Goes before the other blocks, so the notice is read first.
  return markup ? [{ name: 'sample', markup }, ...blocks] : undefined;
}

export function checkedBusiness(blocks: Block[]): Block[] | undefined {
  const shop = XS.place?.kind === 'shop' ? providerOf(XS.place.id) : undefined;
  if (!shop) return undefined;
  const { slug, checked, id } = shop;
  const badge = checked && {
    name: 'checked',
    markup: html`<p class="x-checked">✓ Checked in person by Marhalo Zandrel</p>`,
  };
  // The tools need the business's id, because its owner details are sent under it.
  const tools = id &&
    meIsTeam() && {
      name: 'team tools',
      markup: html`<div class="x-buttons"><button class="btn" ${tap('shopChecked', slug)}>${
        checked ? html`✕ Remove checked badge` : html`✓ Mark as checked (visited)`
      }</button><button class="btn" ${tap('shopOwners', id)}>👩🏾‍💼 Owner details</button></div>`,
    };
  // The badge is for everybody and stands on top; the tools come last and only for the team.
  return [...(badge ? [badge] : []), ...blocks, ...(tools ? [tools] : [])];
}

const UNITS: Record<string, Word> = { stay: 'Rooms & suites', food: 'Menus' };

function unitRow(item: CatalogueItem): Html {
  const { id, img, photos, name, price, guests, cat } = item;
  // The unit's own image comes before the first of its photos. A price of 0 reads "Ask for a
  // price".
  return pictureRow(call('xPlace', 'item', id), {
    picture: listingPicture(item, img ?? photos?.[0]),
    cat,
    name,
    line: dotted(price ? sumLine(item) : html`Ask for a price`, guests && html`${guests} [guest|guests]`),
  });
}

/** The rooms of a house, and the house of a room. */
export function unitsAndParent(blocks: Block[]): Block[] | undefined {
  const item = openItem();
  if (!item?.srvId) return undefined;
  // filter makes a new array, so sorting leaves DB.items in its order. The dearest comes first,
  // and a unit without a price counts as 0 and goes last.
  const units = DB.items
    .filter(({ parentId }) => parentId === item.srvId)
    .sort((a, b) => (b.price || 0) - (a.price || 0));
  const parent = item.parentId && itemBySrv(item.parentId);
  const rooms = {
    name: 'units',
    markup: html`<h3>${label(UNITS[item.cat] ?? 'Options')} · ${units.length}</h3><div class="x-card">${units.map(unitRow)}</div>`,
  };
  const house = parent && {
    name: 'parent',
    markup: wide(html`Part of ${parent.name} — see it all`, tap('xPlace', 'item', parent.id)),
  };
  const own = [...(units.length ? [rooms] : []), ...(house ? [house] : [])];
  const nearby = blocks.findIndex(({ name }) => name === 'nearby');
  // Own blocks go right before "nearby": [photos, nearby] becomes [photos, units, nearby]. Without
  // "nearby" they go to the end, so this has to run after that block is in the list.
  return blocks.toSpliced(nearby < 0 ? blocks.length : nearby, 0, ...own);
}

export function placeProfile(blocks: Block[]): Block[] | undefined {
  const id = XS.place?.kind === 'plc' && meIsTeam() && plFind(XS.place.id)?.id;
  const markup =
    id && wide(html`✎ Edit this place — about, photos, visitor notes, pin`, tap('v327PlEdit', id));
  return markup ? [...blocks, { name: 'edit place', markup }] : undefined;
}

// ---- what the team notes about a business ----

/** Sends a note of the team; a refusal is told. */
async function note(method: 'POST' | 'PATCH', path: string, body: object): Promise<boolean> {
  try {
    // Awaited before the toast, so "Saved" appears only once the server has accepted the note.
    await api(method, `team/providers/${path}`, body);
    toast(html`Saved`);
    return true;
  } catch (error) {
    tell(error);
    return false;
  }
}

export async function shopChecked(slug: string): Promise<void> {
  const shop = providerOf(slug)!;
  const on = !shop.checked;
  // The flag on the phone changes only after the server has agreed, so a refused note leaves the
  // badge as it was.
  if (await note('POST', `${shop.id}/checked`, { on })) shop.checked = on;
}

export async function shopOwners(id: number): Promise<void> {
  const answers = { yes: html`Yes`, no: html`No`, gold: true };
  const women = await isSure(html`Women-owned?`, answers);
  // "No" is false and still leads to the second question; only a dismissed one is undefined. If
  // the first is dismissed, youth becomes false here, which is why the next line has to test women
  // as well.
  const youth = women !== undefined && (await isSure(html`Youth-owned (under 35)?`, answers));
  if (youth === undefined || women === undefined) return;
  // Both answers go in one request, so half an interview is never sent.
  await note('PATCH', `${id}/owners`, { women, youth });
}
