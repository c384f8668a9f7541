/*
 * Keeps the wizard's catalogue in step with the word lists and the drawings. One test walks
 * through the sections, resolves each type with `kindSpec` and collects labels, hints, units and
 * options; the other looks up a motif for the types of two sections. Both expect an empty list, so
 * a failure shows the very texts or type keys that are lacking.
 */
import { expect, test } from 'vitest';
import { K28_KIND } from '../../../src/places/listing-art/motifs/by-kind';
import { kindSpec } from '../../../src/wizard/kind-spec';
import { CATALOG } from './catalog';
import { JETTIES } from './questions';
import type { Question } from './types';

const ROWS = Object.assign(
  {},
  ...Object.values(import.meta.glob('../../../src/*/words.json', { eager: true, import: 'default' })),
);

const ofQuestion = ({ l, h, o = [], u }: Question) => [l, h, u, ...o];

/** Villages have one name. */
const isName = (text: string): boolean => JETTIES.includes(text);

test('all that the wizard asks and offers can be read in each language', () => {
  const asked = CATALOG.sections.flatMap(section => {
    const { key, label, name, steps = [], types } = section;
    const own = types.flatMap(type => {
      const { fields, amen, pol } = kindSpec(CATALOG, `${key}.${type.key}`)!;
      // `flat(2)` gives headings and offers alike: `{ 'You can also': ['Delivery'] }` becomes
      // `['You can also', 'Delivery']`.
      const offered = Object.entries(amen).flat(2);
      return [type.label, type.h, ...offered, ...[...fields, ...pol].flatMap(ofQuestion)];
    });
    return [label, name?.l, name?.h, ...steps, ...own];
  });
  // Three Latin letters in a row make a text that needs a translation: 'KES' does, while 'kg', '%'
  // and 'XL' pass, as do hints that are not there.
  const lacking = asked.filter(
    text => text && /[A-Za-z]{3}/.test(text) && !isName(text) && !Object.hasOwn(ROWS, text),
  );
  expect([...new Set(lacking)]).toEqual([]);
});

test('each kind of work has a drawing', () => {
  const lacking = CATALOG.sections
    .filter(({ key }) => ['services', 'care'].includes(key))
    .flatMap(({ key, types }) => types.filter(type => !K28_KIND[key]?.[type.key]).map(type => type.key));
  expect(lacking).toEqual([]);
});
