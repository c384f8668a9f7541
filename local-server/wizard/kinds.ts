import { V331_SEA } from '../../src/places/categories/sea-trips';
import type { BookType } from '../../src/places/types';
import { kindSpec } from '../../src/wizard/kind-spec';
import { refuse } from '../asking/ask';
import type { Listing } from '../store/town';
import { CATALOG } from './catalog/catalog';

export const kindOf = (kind: string) => kindSpec(CATALOG, kind);

/** What listings are priced for and how they are booked, the usual first. */
type Ways = [cat: string, units: string, books: string];

const ANY = 'instant request info';
const WORK = 'request instant info';

/** Where the listings of a section stand in the app, and the ways that they have. */
const USUAL: Record<string, Ways> = {
  stay: ['stay', 'night person bed month', ANY],
  boats: ['transport', 'person trip boat hour day', ANY],
  food: ['food', 'plate person piece kg glass', ANY],
  todo: ['experience', 'person hour day trip', ANY],
  shop: ['shop', 'piece kg', ANY],
  store: ['shop', 'piece kg', ANY],
  services: ['service', 'job hour day trip person piece kg month', WORK],
  property: ['realestate', 'month day', 'info request'],
  pharm: ['shop', 'piece', ANY],
  care: ['service', 'hour person job', WORK],
};

/** What was chosen before stays where there is such a choice. */
function keptOrUsual(chosen: string | undefined, choices: string): string {
  const all = choices.split(' ');
  return chosen && all.includes(chosen) ? chosen : all[0]!;
}

/** The section in which a listing stands; one that was never in the wizard is told by its category. */
export const sectionOf = ({ kind, cat }: Listing): string =>
  kind?.split('.')[0] || (Object.keys(USUAL).find(section => USUAL[section]![0] === cat) ?? '');

/** What a section asks when nobody has said what kind of thing it is. */
export const sectionWith = (section: string) => CATALOG.sections.find(({ key }) => key === section);

/** Makes a listing one of another kind; what this kind has too is kept. */
export function becomes(item: Listing, kind: string): void {
  if (kind === item.kind) return;
  const spec = kindOf(kind);
  if (!spec || spec.T.off) refuse(400, 'Choose what it is');
  const { S, T, fields } = spec;
  const [cat, units, books] = USUAL[S.key]!;
  const before = item.kind ? item : undefined;
  const unit = T.once ? undefined : keptOrUsual(before?.unit, T.units ?? units);
  const book_type = keptOrUsual(before?.book_type, books) as BookType;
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
