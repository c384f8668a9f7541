/*
 * Suggests services beside a product, such as a cook beside fish. The name, subtitle and category
 * of the product are made into one lowercase text, and the first rule whose product pattern fits
 * it decides the heading and which services are searched for. The same text is built for each
 * listing to find those services, which then become a row of tiles.
 */
import { v322Sample } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { v9Team } from '../../server/account/rights';
import { type Html, html, nothing } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import { money } from '../../shell/text/money';
import type { Word } from '../../words';
import { tile } from '../shop/tiles';

/** A product and the hands that go with it. */

/** Words begin like these; the short ones, if any, stand whole or with an "s". */
const words = (begins: string, whole = '(?!)'): RegExp => new RegExp(`\\b(?:${begins}|(?:${whole})s?\\b)`);

/**
 * Order matters, since the first fitting product pattern wins: a "carved stone" falls under the
 * first rule and never reaches the one for building. Patterns are lowercase, as is the text they
 * meet.
 */
export const V344_WITH: [product: RegExp, service: RegExp, title: Word][] = [
  [
    words('door|carv|furnitur|wood|chair|table', 'bed'),
    words('carpent|fundi|porter|cargo|donkey', 'fit|fitter|fitting'),
    'Goes well with: someone to fit or carry it',
  ],
  [
    words('fish|samaki|prawn|lobster|crab|octopus'),
    words('cook|chef|catering|home dinner|private chef'),
    'Goes well with: someone to cook it',
  ],
  [words('fabric|kikoi|kanga|cloth|textile'), words('tailor'), 'Goes well with: a tailor to make it up'],
  [
    words('cement|stone|sand\\b|lime\\b|makuti|timber|building'),
    words('mason|fundi|roof|makuti|donkey|cargo'),
    'Goes well with: hands to build with it',
  ],
  [
    words('vegetable|fruit|grocer|flour|spice', 'rice'),
    words('cook|chef'),
    'Goes well with: someone to cook it',
  ],
  [words('henna'), words('henna'), 'Goes well with: a henna artist'],
  [
    words('engine|outboard|propeller|boat part'),
    words('mechanic|outboard'),
    'Goes well with: an outboard mechanic',
  ],
];

/**
 * Dots become spaces so that patterns of two words can fit a category: "boat.parts" is read as
 * "boat parts". The empty defaults keep the word "undefined" out of the text.
 */
const textOf = ({ name, sub = '', k6 = '' }: CatalogueItem): string =>
  `${name} ${sub} ${k6.replaceAll('.', ' ')}`.toLowerCase();

/**
 * The dot ends the first part of the category, so "care.x" counts and "careers.x" does not.
 */
const SERVICES = /^(services|care|events)\./;
const isService = ({ cat, k6 = '' }: CatalogueItem): boolean => cat === 'service' || SERVICES.test(k6);

const MOST = 6;

/** Who can help with a product: those of its own area first. */
function helpers(item: CatalogueItem): [title: Word, list: CatalogueItem[]] | undefined {
  const [, service, title] = V344_WITH.find(([product]) => product.test(textOf(item))) ?? [];
  if (!service || !title) return undefined;
  // The item itself is left out, because a henna service fits both sides of its rule. Samples are
  // offered to the team only.
  const fits = DB.items.filter(
    one =>
      one.id !== item.id && isService(one) && service.test(textOf(one)) && (v9Team() || !v322Sample(one)),
  );
  const near = fits.filter(({ area }) => area === item.area);
  // Cut after sorting, so near ones are dropped last: 4 near and 5 others give 4 and 2.
  return [title, [...near, ...fits.filter(one => !near.includes(one))].slice(0, MOST)];
}

export function v344With(item: CatalogueItem): Html {
  const [title, list = []] = helpers(item) ?? [];
  // Covers both no rule and no helpers, so a heading never stands over an empty row.
  if (!title || !list.length) return nothing;
  return html`<section class="pr-x">${v341H(title)}<div class="pr-row hscroll">${list.map(one =>
    tile(
      one,
      call('xPlace', 'item', one.id),
      html`<small>${one.shop?.name}</small><span class="sz-m">${one.price ? money(one.price) : html`Ask`}</span>`,
    ),
  )}</div></section>`;
}
