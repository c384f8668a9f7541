/*
 * Offers, inside the cart, extras for up to three of its listings and a free caregiver's seat for
 * its sail seats. k32AskPay draws at once from what extrasNow knows and lets readAll fetch the
 * rest; if that brings extras, the cart is redrawn and they can appear. A refusal is stored under
 * a key of listings and seats, so another cart is asked anew.
 */
import './extras.css';
import { K26, type SailSeat } from '../../places/seat-cart';
import type { CatalogueItem } from '../../places/types';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import type { Block } from '../../shell/explore/explore-sheet';
import { dotted, type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { storedJson } from '../../shell/storage/stored';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { redrawCart, type Shown } from '../cart/cart';
import { extrasNow, k32Extras } from './extras-of';

/** Under the lines of the cart: what else goes with its houses, trips and sails. */

/** The carts for which somebody has said no. */
const declined = storedJson<Record<string, 1>>('qz32-asked', {});

const ASKED = ['stay', 'experience', 'transport'];
const MOST = 3;
const MOST_EXTRAS = 4;

/**
 * Two lines of one trip count once, since the set compares the item objects: house A, trip B, trip
 * B, boat C, house D gives A, B, C.
 */
function askedFor(lines: readonly Shown[]): CatalogueItem[] {
  const items = lines.flatMap(({ item }) => (item.srvId && ASKED.includes(item.cat) ? item : []));
  return [...new Set(items)].slice(0, MOST);
}

export function k32AskPay(blocks: Block[], lines: Shown[]): Block[] | undefined {
  const items = askedFor(lines);
  // Listings 6 and 1 without a sail seat give "6,1|". Another listing or seat makes another key,
  // for which no refusal is stored.
  const key = `${items.map(({ srvId }) => srvId)}|${K26.seats.map(({ token }) => token)}`;
  if (declined.get()[key]) return undefined;
  void readAll(items.filter(({ srvId }) => !extrasNow(srvId)));
  // Goes over the lines again, not the items, so a trip booked for two days gets two rows.
  const rows = [
    ...lines.filter(({ item }) => items.includes(item)).flatMap(extrasLine),
    ...K26.seats.map(careLine),
  ];
  if (!rows.length) return undefined;
  const markup = html`<section class="mk x-aside mk-c"><h2>Anything else for these?</h2>${rows}<button type="button" class="btn" ${tap(
    'k32AskNo',
    key,
  )}>No thanks</button></section>`;
  // Stands before paying or the foot, whichever comes first, else at the end.
  const at = blocks.findIndex(({ name }) => ['pay', 'foot'].includes(name));
  return blocks.toSpliced(at < 0 ? blocks.length : at, 0, { name: 'anything else', markup });
}

async function readAll(unknown: CatalogueItem[]): Promise<void> {
  if (!unknown.length || !SV.on) return;
  const answers = await Promise.all(unknown.map(k32Extras));
  // A failed read gives undefined and causes no redraw; otherwise drawing and failing could follow
  // each other without end.
  if (answers.some(answer => answer?.extras.length)) redrawCart();
}

/** Two trips of one kind are told apart by when they are. */
function extrasLine({ item, line, at }: Shown, _: number, all: readonly Shown[]): Html[] {
  const { name, srvId } = item;
  const when = all.filter(one => one.item === item).length > 1 && joined(nice(line.date), line.time);
  const extras = extrasNow(srvId)?.extras.slice(0, MOST_EXTRAS) ?? [];
  if (!extras.length) return [];
  return [
    html`<b>${dotted(name, when)}</b><div class="mk-x hscroll">${extras.map(
      ({ key, label }) =>
        html`<button type="button" ${tap('k32ExOpen', srvId!, key, at)}><b>${serverText(label)}</b></button>`,
    )}</div>`,
  ];
}

const careLine = ({ token, title, care }: SailSeat): Html =>
  html`<b>${title ? serverText(title) : html`Sail`}</b><label class="tick"><input type="checkbox" ${care && 'checked'} ${on(
    'change',
    'seatForCaregiver',
    token,
    self,
  )}> A caregiver comes too (free seat)</label>`;

/** Nobody is asked again for the same cart. */
export function k32AskNo(key: string): void {
  // Earlier refusals are kept beside the new one; the redraw then finds the key and leaves the
  // block out.
  declined.set({ ...declined.get(), [key]: 1 });
  redrawCart();
}
