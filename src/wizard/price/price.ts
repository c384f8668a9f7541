/*
 * Draws the price step and keeps its figures current. The group of a listing, taken from its kind
 * or else its category, decides which parts appear: start times, stock or a daily limit, the
 * outside calendar, the seasons. Plain fields report to qzwSet, while price, unit and way to book
 * pass through qzwPrice, which also redraws what the owner gets. The calendar and the options of a
 * shop start as 'Loading…' and are filled by drawn, once the markup is on the page.
 */
import './price.css';
import { v346IsRest } from '../../places/catalogue/buying';
import { MOST_TIMES } from '../../places/limits';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field } from '../../shell/parts/form';
import { money0 } from '../../shell/text/money';
import { mixedText, serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { BOOKING, type KindSpec, qzwKind } from '../catalog';
import { qzwSet } from '../fields/answers';
import { needed } from '../fields/fields';
import { qzwSess } from '../state';
import type { StepView } from '../steps/step-view';
import type { ListingDraft } from '../types';
import { outsideCalendar, qzwIcLoad } from './outside-calendar';
import { qzwSeasons } from './seasons';

/** Step 7: what it costs, how guests book it, and how much of it a day has. */

/** What a price is charged per. */
const QZW_UNITS: Record<string, Word> = {
  'per night': 'Night',
  'per person': 'Person',
  'per trip': 'Trip',
  'per boat': 'Whole boat',
  'per plate': 'Plate',
  'per piece': 'Piece',
  'per kg': 'Kilo',
  'per hour': 'Hour',
  'per day': 'Day',
  'per job': 'Job',
  'per month': 'Month',
  'per bed': 'Bed',
  'per glass': 'Glass',
};

/** How a day's limit is asked. */
const A_DAY: Record<string, Word> = { stay: 'Rooms like this', boats: 'Seats (or boats) a day' };

const TIMED = ['boats', 'todo'];
/**
 * Groups that get the calendar of other sites; a shop has none.
 */
const SYNCED = ['stay', 'boats', 'todo'];

/** What was never in the wizard has no kind, and is told by its category. */
const OF_CAT: Record<string, string> = { stay: 'stay', experience: 'todo', shop: 'shop' };

const groupOf = ({ cat }: ListingDraft, spec: KindSpec | undefined): string =>
  spec?.shop ? 'shop' : (spec?.S.key ?? OF_CAT[cat] ?? '');

type Name = 'per_day' | 'stock' | 'offer_pct';

/**
 * ?? keeps a stored 0 in the field; only a missing value leaves it empty.
 */
const number = (draft: ListingDraft, name: Name, title: Html, more: Html): Html =>
  field('whole', name, title, {
    value: String(draft[name] ?? ''),
    more: html`${more} ${on('input', 'qzwSet', name, self)}`,
  });

/**
 * A stored value that the list lacks gets an option of its own. Without it the browser would show
 * the first option as chosen, though the draft holds something else.
 */
const choice = (name: 'unit' | 'book_type', title: Html, chosen: string, all: Record<string, Word>): Html =>
  html`<label class="field">${title}<select ${on('change', 'qzwPrice', name, self)}>${Object.entries(all).map(
    ([key, text]) => html`<option value="${key}" ${key === chosen && 'selected'}>${label(text)}</option>`,
  )}${
    chosen !== '' &&
    !(chosen in all) &&
    html`<option value="${chosen}" selected>${mixedText(chosen)}</option>`
  }</select></label>`;

function markup(draft: ListingDraft): Html {
  const spec = qzwKind(draft.kind);
  const group = groupOf(draft, spec);
  // Steps count from 1, so index 6 is the title of step 7.
  const title = spec?.steps?.[6];
  // Can be the text as it was typed as well as a list; the field below shows either as text.
  const { times } = draft;
  return html`<h2>${title ? serverText(title) : html`Price and availability`}</h2>${guess(draft)}<div class="x-two">${field(
    'price',
    'price',
    html`Price (KES) ${needed()}`,
    {
      value: String(draft.price ?? ''),
      enter: 'next',
      more: on('input', 'qzwPrice', 'price', self),
    },
  )}${!spec?.T.once && choice('unit', html`Charged per`, draft.unit, QZW_UNITS)}</div><p id="qzwGets" class="mut" role="status">${gets(draft)}</p>${choice(
    'book_type',
    html`How guests book`,
    draft.book_type,
    BOOKING,
  )}${
    v346IsRest({ k6: draft.kind }) &&
    html`<p class="mut">Guests who book choose an hour and eat at your place. Others send a runner to fetch it.</p>`
  }${
    TIMED.includes(group) &&
    html`<label class="field">Departure / start times<input name="times" value="${
      typeof times === 'string' ? times : times.join(', ')
    }" placeholder="e.g. 09:00, 16:30, 17:00" ${on('input', 'qzwSet', 'times', self)}><small class="mut">Guests pick one. Up to ${MOST_TIMES} times.</small></label>`
  }${group === 'shop' ? stock(draft, spec?.S.crafts) : number(draft, 'per_day', label(A_DAY[group] ?? 'How many can be booked a day'), html`placeholder="${group === 'stay' ? html`Leave empty for one` : html`Leave empty if there is no limit`}"`)}<h3>An offer</h3><div class="x-two">${number(
    draft,
    'offer_pct',
    html`% off`,
    html`min="0" max="90" placeholder="0"`,
  )}<label class="field">Until<input type="date" value="${draft.offer_until}" ${on('change', 'qzwSet', 'offer_until', self)}></label></div>${
    SYNCED.includes(group) && outsideCalendar()
  }${group !== 'shop' && qzwSeasons(draft)}<p class="mut qzw-end">Closed days, seats and the tide: in your dashboard’s Calendar and Rules.</p>`;
}

/** What arrives of a price, before its first guest has paid it. What nobody books is not paid here. */
function gets({ business: { commission_pct: fee }, price: asked, book_type }: ListingDraft): Html | false {
  // A price of 2500 and a fee of 12 give 2500 × 88 / 100 = 2200. An empty price becomes 0 and a
  // word NaN; neither is above zero, so nothing is shown. A fee of 0 does show, as only undefined
  // is left out.
  const price = Number(asked);
  return (
    fee !== undefined &&
    book_type !== 'info' &&
    price > 0 &&
    html`You get ${html`<b>${money0(Math.round((price * (100 - fee)) / 100))}</b>`}: ${fee}% is the fee of Marhalo Zandrel.`
  );
}

export function qzwPrice(
  name: 'price' | 'unit' | 'book_type',
  field: HTMLInputElement | HTMLSelectElement,
): void {
  // Has to come first: gets reads the draft of the session, which must hold the new value by then.
  qzwSet(name, field);
  draw($('qzwGets'), html`${gets(qzwSess!.it!)}`);
}

/** What the photos suggest. */
function guess({ attrs: { ai_price } }: ListingDraft): Html | false {
  const { low, high } = (ai_price ?? {}) as { low?: number; high?: number };
  const range = priceRange(low, high);
  return (
    range !== '' &&
    html`<p class="ck-e">AI suggestion from the photos: ${range} — only a guide; you set the price.</p>`
  );
}

/** Empty when neither end is known. */
export function priceRange(low?: number, high?: number): string {
  // || rather than ??, so that 0 counts as unknown: 0 and 800 give the price 800 alone.
  const first = low || high;
  if (!first) return '';
  // 1500 and 2000 become 'KES 1,500–2,000', with the currency said once; two equal ends give a
  // single price.
  return low && high && low !== high ? `${money0(low)}–${money0(high).replace('KES ', '')}` : money0(first);
}

const stock = (draft: ListingDraft, crafts = false): Html =>
  html`${number(draft, 'stock', label('In stock|count'), html`placeholder="${crafts ? html`Leave empty for made to order` : html`Leave empty if nobody counts it`}"`)}${html`<p class="mut">With colours or sizes below, the stock is added up from them.</p><h3>Colours, sizes and options</h3><div id="qzwVar">Loading…</div>`}`;

/**
 * 'Calendar sync' repeats the NAME under which the outside calendar holds its link, so the two
 * have to change together.
 */
export const priceStep: StepView = {
  asks: [
    'price',
    'unit',
    'book_type',
    'times',
    'per_day',
    'stock',
    'offer_pct',
    'offer_until',
    'seasons',
    'Calendar sync',
    'Colours, sizes and options',
  ],
  markup,
  // The elements tell which parts were drawn: qzwIc is there for stays, boats and things to do,
  // qzwVar for shops.
  drawn: draft => {
    if ($('qzwIc')) void qzwIcLoad(draft);
    if ($('qzwVar')) void run(call('qzwVarLoad'));
  },
};
