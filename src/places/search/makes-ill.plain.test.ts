/*
 * Tries typed sentences on illFrom and lists of dishes on eatable. The first table names what a
 * guest can't eat and the words that are left to search for. The second gives eatable the dishes
 * built between the two tables, which its rows share; the harms that illFrom reads from the
 * sentence decide which dishes stay and whether the kitchen must be asked.
 */
import { expect, test } from 'vitest';
import type { CatalogueItem } from '../types';
import { eatable, illFrom } from './makes-ill';

test.each([
  ['gluten free pizza', 'gluten', 'pizza'],
  ['dairy and soy-free lunch', 'milk soya', 'lunch'],
  ['Frühstück ohne Ei', 'eggs', 'Frühstück'],
  ['Abendessen für 2, Sesamallergie', 'sesame', 'Abendessen für 2,'],
  ['colazione senza latte né uova', 'eggs milk', 'colazione'],
  ['sono celiaca, cena', 'gluten', 'sono , cena'],
  ['dîner sans fruits de mer', 'shellfish', 'dîner'],
  ['je ne mange pas d’œufs', 'eggs', 'je ne'],
  ['chakula kisicho na karanga', 'nuts', 'chakula'],
  ['halal lunch', 'haram', 'lunch'],
  ['cena senza carne di maiale', 'haram', 'cena'],
  ['chakula bila nyama ya nguruwe', 'haram', 'chakula'],
  ['one of us has allergies, dinner', 'anything', 'one of us has , dinner'],
  ['free fish dinner', '', 'free fish dinner'],
  ['fish and nuts', '', 'fish and nuts'],
])('who says “%s” cannot eat: %s', (typed, harms, rest) => {
  const ill = illFrom(typed);
  // Harms come in the order they are found, milk before eggs in “senza latte né uova”, so they are
  // sorted; no harms join to the empty string.
  expect([ill.harms.sort().join(' '), ill.rest.replace(/\s+/g, ' ')]).toEqual([harms, rest]);
});

const dish = (name: string, desc = ''): CatalogueItem => ({ cat: 'food', name, desc }) as CatalogueItem;
const [plain, bread, asked, traces, promised] = [
  dish('Beans'),
  dish('Beans with chapati'),
  dish('Bean stew', 'Can be made without gluten. Not gluten free!'),
  dish('Bean cakes', 'No nuts.'),
  dish('Bean soup', 'Gluten-free, and without nuts'),
];
const [told, marked] = [dish('Beans', 'All of it is halal'), { ...dish('Beans'), halal: true }];
/**
 * A packet is no dish of a kitchen: asking for pasta doesn't excuse its spaghetti, as asking for
 * chapati excuses the bread, so nothing is left.
 */
const packet = { ...dish('Spaghetti, 250 g'), cat: 'shop', k6: 'store.groceries' };

test.each([
  ['gluten free beans', [plain, bread, asked, promised], false, [promised]],
  ['gluten free beans', [plain, bread, asked], true, [plain]],
  ['beans, no nuts, no gluten', [traces, promised], false, [promised]],
  ['chapati without gluten', [bread], true, [bread]],
  ['pasta senza glutine', [packet], true, []],
  ['gluten free', [plain, bread], true, [plain]],
  ['beans', [plain, bread], false, [plain, bread]],
  ['halal beans', [told, marked], false, [marked]],
  ['halal beans', [told], true, [told]],
])('“%s”: only what a kitchen has promised fits', (typed, all, asksKitchen, left) => {
  expect(eatable(typed, all, one => one)).toEqual({ all: left, asksKitchen });
});
