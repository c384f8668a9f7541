/*
 * Builds the table of packaged drawings, pairing each "kind:id" key with the credit and path of
 * its WebP file.
 */
import type { PhotoCredit } from '../places/types';
import { HERITAGE } from '../town/heritage/heritage';
import { items, shelaMap } from './catalogue';
import { slug } from './slug';

const ids = (rows: { id: string }[]): string[] => rows.map(({ id }) => id);

/** What has a drawing, by kind. */
const DRAWN: [kind: string, ids: string[]][] = [
  ['item', [...ids(items), 'prp-0001', 're-shela-plot']],
  ['sm', ids(shelaMap).filter(id => id !== 'sh-080')],
  ['her', HERITAGE.map(({ n }) => n)],
  ['ev', ['ev1', 'ev2', 'ev3', 'ev4', 'ev5', 'ev6']],
];

/**
 * The table's key keeps the id as written, but the path carries its slug, so ids that differ just
 * in case or punctuation would share one picture.
 */
const drawing = (kind: string, id: string): PhotoCredit => ({
  f: `img/p/${kind}-${slug(id)}.webp`,
  c: 'Drawing · Marhalo Zandrel',
  u: '',
  s: 0,
});

/** The packaged pictures by kind and id, such as "item:sail-sunset". */
export const QZ_PHOTOS: Record<string, PhotoCredit> = Object.fromEntries(
  DRAWN.flatMap(([kind, names]) => names.map(id => [`${kind}:${id}`, drawing(kind, id)])),
);
