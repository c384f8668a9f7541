import { toldRows } from '../../places/catalogue/owner-answers';
import { comesBy } from '../../places/catalogue/ways-to-get';
import type { CatalogueItem } from '../../places/types';
import { monthName } from '../../shell/calendar/dates';
import { type Html, html, type Part } from '../../shell/markup';
import { fact, facts } from '../../shell/parts/parts';
import { asWritten } from '../../shell/text/text';
import { mixedText } from '../../shell/text/words';
import type { Word } from '../../words';
import { sellerOf, v344Next } from '../delivery/rounds';
import { v346IsKitchen } from '../food/kitchens';
import { whenLine } from '../food/when-there';
import { mpesaOnly } from '../paying/mpesa-only';
import type { ProductRecord } from './state';

/** What is known of a product, in rows. */

const V337_AL: [key: string, name: Word][] = [
  ['brand', 'Brand'],
  ['artist', 'Artist'],
  ['author', 'Author'],
  ['item', 'What it is'],
  ['pack', 'Size or pack'],
  ['dims', 'Size (cm)'],
  ['length', 'Length'],
  ['material', 'Made from'],
  ['ingredients', 'Ingredients'],
  ['spf', 'SPF'],
  ['skin', 'For'],
  ['age', 'For'],
  ['animal', 'For'],
  ['stage', 'Age or size'],
  ['form', 'Form'],
  ['strength', 'Strength'],
  ['colour', 'Colours'],
  ['language', 'Language'],
  ['pages', 'Pages'],
  ['condition', 'Condition'],
  ['care', 'Care'],
  ['expiry', 'Use by'],
];

type Attrs = Record<string, unknown>;

/** An attribute as text: lists are joined, and what is absent, empty or false is nothing. */
function textOf(value: unknown): string {
  if (Array.isArray(value)) return value.map(textOf).filter(Boolean).join(', ');
  if (typeof value === 'number') return asWritten(value);
  return typeof value === 'string' ? mixedText(value.trim()) : '';
}

/** Under which names a size may be sent; the first that there is stands at the top. */
const sizeKey = (attrs: Attrs): string => ['size', 'dims', 'length'].find(key => textOf(attrs[key])) ?? '';

/** How large it is, with its unit. */
function sizeOf(attrs: Attrs): string {
  const key = sizeKey(attrs);
  const text = textOf(attrs[key]);
  if (key === 'size') return `${text} ${textOf(attrs.size_u)}`.trim();
  const unit = /[a-z]/i.test(text) ? undefined : { dims: 'cm', length: 'm' }[key];
  return unit ? `${text} ${unit}` : text;
}

/** Attributes that are not shown as they are sent. */
const WRITTEN: Record<string, (attrs: Attrs) => string> = {
  item: ({ item }) => (item === 'Other' ? '' : textOf(item)),
  expiry: ({ expiry }) => {
    const [month] = /^\d{4}-\d\d/.exec(String(expiry)) ?? [];
    return month ? monthName(month) : textOf(expiry);
  },
};

export function attributeRows({ attrs = {}, told }: ProductRecord): Html | false {
  const said = sizeKey(attrs);
  const rows = V337_AL.flatMap(([key, name]) => {
    if (key === said) return [];
    const text = WRITTEN[key] ? WRITTEN[key](attrs) : textOf(attrs[key]);
    return text ? [fact(name, text)] : [];
  });
  const all = [...rows, ...toldRows(told)];
  return all.length > 0 && facts(all);
}

function weight({ weight, weight_kg, packed_kg }: Attrs): string {
  const text = textOf(weight) || textOf(weight_kg) || textOf(packed_kg);
  return !text || /kg|g$/.test(text) ? text : `${text} kg`;
}

/** What most people ask first. */
export function firstFacts(item: CatalogueItem, { attrs = {} }: ProductRecord): Html {
  const { shop, zandrel, area } = item;
  // What has yet to be made goes with no round that can be named, nor what comes from a shop whose hours are not read yet.
  const round = comesBy(item, 'carried') && (!shop || sellerOf(item)) && v344Next(item);
  const maker = textOf(attrs.made_by) || shop?.name;
  const rows: [Word, Part][] = [
    ['Made by', maker && (zandrel ? html`${maker}, in Zandrel` : maker)],
    ['Where', area],
    ['Size', sizeOf(attrs)],
    ['Weight', weight(attrs)],
    [
      'Delivery',
      whenLine(item) || (round && (comesBy(item, 'pickup') ? html`${round}, or pick it up` : round)),
    ],
  ];
  return html`${facts(rows.map(([name, value]) => value && fact(name, value)))}${v346IsKitchen(item) && mpesaOnly(item.name)}`;
}
