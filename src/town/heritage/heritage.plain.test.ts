/*
 * Runs herXY on the loaded catalogue, then once more with the printed-map places hidden and the
 * listings emptied.
 */
import { expect, test } from 'vitest';
import { loadCatalogue } from '../../places/catalogue/catalogue';
import { DB } from '../../places/catalogue/db';
import { HERITAGE, herXY } from './heritage';

const at = (name: string): string =>
  herXY(HERITAGE.find(({ n }) => n === name)!)
    .map(value => value.toFixed(1))
    .join(' ');

test('a heritage site stands with its printed-map place or its listing, else at its own position', () => {
  loadCatalogue();
  expect(at('Shela Friday Mosque')).toBe('915.6 986.2');
  expect(at('Zandrel Fort')).toBe('880.3 923.4');

  // With both links out of play, herXY has just lat and lng to go by.
  for (const place of DB.shelaMap) place._hide = true;
  DB.items = [];
  expect(at('Shela Friday Mosque')).toBe('915.7 986.3');
  expect(at('Zandrel Fort')).toBe('880.5 929.0');
});
