import { photosNeeded } from '../../src/places/limits';
import type { CheckLine, DraftCheck } from '../../src/wizard/types';
import type { Listing } from '../store/town';
import { UNTITLED } from './fields';
import { kindOf } from './kinds';

/** What a listing needs before guests can have it, and what would make it better. */

type Rule = [text: string, step: number, there: (item: Listing) => unknown];

const long = (item: Listing): number => item.description?.trim().length ?? 0;

const NEEDED: Rule[] = [
  ['A name', 2, item => item.title !== UNTITLED],
  // "Sugar, two kilos" says it all.
  ['A description of a sentence or two', 2, item => item.cat === 'shop' || long(item) >= 30],
  ['A photo', 5, item => item.photos?.length],
  ['The area', 6, item => item.area],
  ['The pin on the map', 6, item => item.lat != null],
  ['The price', 7, item => item.price > 0 || item.book_type === 'info'],
];

const MORE_PHOTOS: Rule = [
  'Add photos: listings with 5 or more get booked more',
  5,
  item => (item.photos?.length ?? 0) >= 5,
];

const BETTER: Rule[] = [
  ['Tell more: what makes it special, what is included', 2, item => long(item) >= 160],
  ['Tick what you offer: guests filter by it', 4, item => (item.amenities?.length ?? 0) >= 3],
  MORE_PHOTOS,
  ['Add a short video', 5, item => item.clips?.length],
  ['Say how to find it', 6, item => item.more?.attrs?.meet_point],
];

const STAY_PHOTOS = photosNeeded('stay');

/** What the town's team asks for before it approves a listing: whoever has less can send it all the same. */
const ASKED: Rule[] = [
  [
    `${STAY_PHOTOS} photos or more`,
    5,
    ({ cat, photos = [] }) => cat !== 'stay' || photos.length >= STAY_PHOTOS,
  ],
];

/** What guests would miss on a listing, beside the answers of its kind. */
export const lacks = (item: Listing): string[] =>
  NEEDED.filter(([, , there]) => !there(item)).map(([name]) => name);

export function checkOf(item: Listing, teamLooks = false): DraftCheck {
  const rules = [...NEEDED, ...answers(item)];
  const lacking = (all: Rule[]): CheckLine[] =>
    all.filter(([, , there]) => !there(item)).map(([l, step]) => ({ l, step }));
  const needed = lacking(rules);
  const asked = teamLooks ? lacking(ASKED).map(line => ({ ...line, photos: STAY_PHOTOS })) : [];
  const all = rules.length + BETTER.length;
  const score = Math.round((100 * (all - needed.length - lacking(BETTER).length)) / all);
  return {
    ok: needed.length === 0,
    missing: [...needed, ...asked],
    tips: lacking(BETTER.filter(rule => !asked.length || rule !== MORE_PHOTOS)),
    score,
  };
}

/** The questions of its kind that have to be answered; whoever changes nothing takes what is given. */
function answers(item: Listing): Rule[] {
  const spec = kindOf(item.kind ?? '');
  if (!spec) return item.kind ? [] : [['What it is', 1, () => false]];
  const rule = (key: string, label: string, step: number): Rule => [
    label,
    step,
    ({ more }) => String(more?.attrs?.[key] ?? '') !== '',
  ];
  return [
    ...spec.fields.filter(({ req }) => req).map(({ k, l }) => rule(k, l, 3)),
    ...spec.pol.filter(({ req }) => req).map(({ k, l }) => rule(`pol_${k}`, l, 8)),
  ];
}
