/*
 * Draws the page that compares saved stays and keeps it in step with its checkboxes. k31Cmp
 * settles the choice, draws the boxes and an empty place for the table; k31CmpT changes the choice
 * on a tick. Both then start fillTable, which waits for the details of the stays and draws the
 * table. They share the variable chosen, whose array is replaced, never changed in place, because
 * fillTable recognises an outdated request by comparing references.
 */
import { unitText } from '../../places/catalogue/buying';
import { type ItemRecord, k31Det } from '../../places/catalogue/item-record';
import { listingPicture } from '../../places/listing-art/listing-art';
import { firstSum, underSum } from '../../places/prices/first-sum';
import type { CatalogueItem } from '../../places/types';
import { ki } from '../../shell/icons/icons';
import { type Html, html, type Part } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { type CompareRow, compared, compareTable } from '../../shell/parts/compare-table';
import { loadingLine } from '../../shell/parts/skeleton';
import { tenths } from '../../shell/text/text';
import { quotedText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { ruleOf } from '../offers/rules';
import { savedStays } from './liked';

/** Saved stays side by side, with what only their own pages tell. */

const MOST = 3;

/** What is compared, by app id; none until somebody has chosen. */
let chosen: readonly string[] | undefined;

interface Stay {
  item: CatalogueItem;
  record: ItemRecord;
}

/**
 * A missing value, or one that is neither text nor number, gives an empty text, so the rows can
 * fall back with ||. The number 0 becomes '0', which counts as a value and is shown.
 */
const attr = ({ record }: Stay, key: string): string => {
  const value = record.attrs?.[key];
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
};

function price({ item }: Stay): Part {
  if (!item.price) return html`Ask for a price`;
  const first = firstSum(item);
  return html`${first.sum}<small>${first.of || unitText('night')}</small>${underSum(first)}`;
}

/**
 * Without a rating this gives false, which orDash turns into a dash.
 */
function reviews({ item: { rating = 0, nReviews = 0 } }: Stay): Part {
  return rating > 0 && `★ ${tenths(rating)} (${nReviews})`;
}

/**
 * What the record says goes before what the listing says, as with the guests. Of the cancellation
 * text only the part before the first long dash is used: 'Free — until the day before' leaves
 * 'Free'.
 */
const ROWS: [name: Word, cell: (stay: Stay) => Part][] = [
  ['Price', price],
  ['Area', ({ item }) => item.area],
  ['Guests', stay => attr(stay, 'guests') || stay.item.guests],
  ['Bedrooms', stay => attr(stay, 'bedrooms')],
  ['To the beach', stay => attr(stay, 'from_beach') && `${attr(stay, 'from_beach')} m`],
  ['Reviews', reviews],
  ['Cancellation', stay => quotedText(attr(stay, 'pol_cancel').split('—')[0]!.trim()) || ruleOf(stay.item)],
];

/** What makes a stay a good one, and how else its business may have written it. */
const AMENITIES: [name: Word, ...written: string[]][] = [
  ['Swimming pool', 'pool'],
  ['Private pool'],
  ['Sea view', 'ocean view'],
  ['Air conditioning', 'air con', 'ac'],
  ['Wi-Fi', 'wifi'],
  ['Breakfast included', 'breakfast'],
  ['Kitchen'],
  ['Rooftop terrace', 'rooftop'],
  ['Garden'],
];

/**
 * The full name may stand anywhere in an entry, but the other spellings must be the whole entry.
 * Otherwise 'ac' would be found in 'terrace', and 'pool' in 'private pool'. An empty amenities
 * list in the record still counts as an answer; the listing's own text, split at semicolons, is
 * used only when the record has none.
 */
function has({ item, record }: Stay, [name, ...written]: (typeof AMENITIES)[number]): boolean {
  const own = (record.amenities ?? (item.amenities ?? '').split(';')).map(text => text.trim().toLowerCase());
  const whole = name.toLowerCase();
  return own.some(text => text.includes(whole) || written.includes(text));
}

const orDash = (cell: Part): Part => cell || '—';

/**
 * Rows from ROWS stay even when all their cells are dashes, while an amenity gets a row only if at
 * least one compared stay has it.
 */
function table(stays: readonly Stay[]): Html {
  const offered = AMENITIES.filter(amenity => stays.some(stay => has(stay, amenity)));
  const rows: CompareRow[] = [
    ...ROWS.map(([name, cell]): CompareRow => [name, stays.map(stay => orDash(cell(stay)))]),
    ...offered.map(
      (amenity): CompareRow => [
        amenity[0],
        stays.map(stay =>
          has(stay, amenity) ? html`<span role="img" aria-label="Yes">${ki('check')}</span>` : '—',
        ),
      ],
    ),
  ];
  return compareTable(
    stays.map(({ item }) => compared(listingPicture(item), item.name)),
    rows,
    stays.map(({ item }) => html`<button class="btn" ${tap('k30Pop', 'item', item.id)}>Open</button>`),
  );
}

const box = ({ id, name }: CatalogueItem, ids: readonly string[]): Html =>
  html`<label class="check"><input type="checkbox" ${ids.includes(id) && 'checked'} ${on(
    'change',
    'k31CmpT',
    id,
    self,
  )}><span>${name}</span></label>`;

/** Compares saved stays: the given ones, else those of last time, else the first three. */
export function k31Cmp(ids?: readonly string[]): void {
  const stays = savedStays();
  // An empty choice is kept as it is, since ?? passes over only null and undefined: whoever
  // unticked everything finds nothing ticked on return.
  const wanted = ids ?? chosen ?? stays.map(({ id }) => id);
  // Filtering the saved stays, not the wanted ids, drops what is no longer saved or offered and
  // keeps the order of the saved list. With four saved and nothing chosen, the first three are
  // taken.
  const offered = stays.map(({ id }) => id).filter(id => wanted.includes(id));
  chosen = offered.slice(0, MOST);
  draw(
    v30View('k31cmp', 'Compare stays'),
    html`<p class="mut">Tick up to three.</p><div class="cmp-b">${stays.map(stay => box(stay, chosen!))}</div><div id="k31t" aria-live="polite">${loadingLine()}</div>`,
  );
  // This must follow the drawing, which puts in the element k31t that the table goes into.
  void fillTable(chosen);
}

async function fillTable(mine: readonly string[]): Promise<void> {
  const items = savedStays().filter(({ id }) => mine.includes(id));
  // The details are asked for all at once. A stay without any gets an empty record, and its cells
  // use what the listing itself tells.
  const details = await Promise.all(items.map(async item => ({ item, record: (await k31Det(item)) ?? {} })));
  // Another choice has been made meanwhile.
  if (chosen !== mine) return;
  draw(
    $('k31t'),
    details.length < 2
      ? html`<p class="xt-empty">Tick two or three stays to see them side by side.</p>`
      : table(details),
  );
}

/** Ticks a stay or takes it out. */
export function k31CmpT(id: string, tick: HTMLInputElement): void {
  // Taking the id out first means it can never stand in the choice twice.
  const others = (chosen ?? []).filter(other => other !== id);
  // The browser has already ticked the box when this runs, so a refused tick has to be taken back
  // by hand. The choice and the table stay as they were.
  if (tick.checked && others.length >= MOST) {
    tick.checked = false;
    return toast(html`Three at a time`);
  }
  chosen = tick.checked ? [...others, id] : others;
  void fillTable(chosen);
}
