import { V331_SEA } from '../../src/places/categories/sea-trips';
import type { BookType } from '../../src/places/types';
import { kindSpec } from '../../src/wizard/kind-spec';
import { refuse } from '../asking/ask';
import type { Listing } from '../store/town';
import { CATALOG } from './catalog/catalog';

export const kindOf = (kind: string) => kindSpec(CATALOG, kind);

/** Where the listings of a section stand in the app, and how they are usually priced and booked. */
const USUAL: Record<string, [cat: string, unit: string, book: BookType]> = {
  stay: ['stay', 'night', 'instant'],
  boats: ['transport', 'person', 'instant'],
  food: ['food', 'person', 'instant'],
  todo: ['experience', 'person', 'instant'],
  shop: ['shop', 'piece', 'instant'],
  store: ['shop', 'piece', 'instant'],
  services: ['service', 'job', 'request'],
  property: ['realestate', 'month', 'info'],
  pharm: ['shop', 'piece', 'instant'],
  care: ['service', 'hour', 'request'],
};

/** The section in which a listing stands; one that was never in the wizard is told by its category. */
export const sectionOf = ({ kind, cat }: Listing): string =>
  kind?.split('.')[0] || (Object.keys(USUAL).find(section => USUAL[section]![0] === cat) ?? '');

/** Makes a listing one of another kind; the answers that this kind asks for too are kept. */
export function becomes(item: Listing, kind: string): void {
  if (kind === item.kind) return;
  const spec = kindOf(kind);
  if (!spec || spec.T.off) refuse(400, 'Choose what it is');
  const { S, T, fields } = spec;
  const [cat, unit, book_type] = USUAL[S.key]!;
  const sea = T.key in V331_SEA ? T.key : '';
  Object.assign(item, { kind, cat, unit, book_type, sub: T.sub ?? T.label, exp: sea || null });
  const asked = new Set(fields.map(({ k }) => k));
  const { attrs = {}, ...more } = item.more ?? {};
  const kept = Object.entries(attrs).filter(
    ([key]) => asked.has(key) || key.startsWith('pol_') || FREE.has(key),
  );
  item.more = { ...more, attrs: Object.fromEntries(kept) };
}

/** Answers that belong to every kind. */
const FREE = new Set(['meet_point', 'photo_caps', 'prepared_by', 'prepared_at', 'parent', 'size_guide']);
