/*
 * Checks when two outings clash, counting how long the first one lasts and the way between them.
 * Each row gives two things with their hours and whether nobody can do both.
 */
import { expect, test } from 'vitest';
import type { CatalogueItem } from '../places/types';
import { meet, outing } from './outings';

/**
 * The cast lets the other fields be missing, so code that reads one of them gets undefined here.
 */
const thing = (name: string, lat?: number, lng?: number): CatalogueItem =>
  ({ id: name, name, lat, lng }) as CatalogueItem;

const yard = thing('Dhow yard', -2.2674, 40.8379);
const sail = thing('Sail from Shela', -2.2951, 40.9162);
/**
 * Some forty metres from where the sail begins, so the way hardly counts.
 */
const dunes = thing('Dune walk', -2.2955, 40.916);

test.each([
  ['nobody is nine kilometres away at once', yard, '08:30', sail, '09:30', true],
  ['nor on the way back', sail, '08:30', yard, '09:30', true],
  ['two hours are enough for it', yard, '08:30', sail, '10:30', false],
  ['next door needs no boat', dunes, '08:30', sail, '09:35', false],
  ['where it is may be unknown', thing('Walk'), '08:30', sail, '09:30', false],
  ['a day on the beach lasts into the evening', thing('A beach day'), '10:30', sail, '16:30', true],
])('%s', (_, one, at, other, then, clash) => {
  const [first, next] = [outing(one, at), outing(other, then)];
  // Asked both ways round, since meet puts the earlier one first itself.
  expect([meet(first, next), meet(next, first)]).toEqual([clash, clash]);
});
