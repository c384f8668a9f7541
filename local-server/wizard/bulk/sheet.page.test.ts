/*
 * Sends whole sheets through the upload route and looks at the rows that come back and at the
 * drafts that wait afterwards. Each call of `send` has a town of its own, so the sheets of one
 * test don't add up.
 */
import { expect, test } from 'vitest';
import { template } from '../../../src/wizard/bulk/sheet';
import type { BulkRow, SheetAnswer } from '../../../src/wizard/bulk/types';
import { freshTown } from '../../testing/fresh-town';

/** Sends a sheet for the captain's shop and gives the answer, and what waits there then. */
async function send(file: Blob, { check = '', pol_returns = '', kind = '' } = {}) {
  const { ask, signIn } = freshTown();
  const token = await signIn('captain@zandrel.example');
  const form = new FormData();
  form.append('file', file, 'products.csv');
  form.append('check', check);
  form.append('pol_returns', pol_returns);
  form.append('kind', kind);
  const { body } = await ask<SheetAnswer>('POST api/wiz/bulk/csv', form, token);
  return { ...body, waiting: (await ask<BulkRow[]>('GET api/wiz/bulk', undefined, token)).body };
}

test('the template that the app gives is read whole', async () => {
  const { added, errors, rows, waiting } = await send(template(), { pol_returns: 'Returns within 7 days' });
  expect([added, errors]).toEqual([2, 0]);
  expect(rows).toMatchObject([
    { line: 2, name: 'Oud attar, 12 ml', kind: 'Perfume & oud', price: '2500' },
    { line: 3, name: 'Linen kaftan dress', kind: 'Clothes', options: 3 },
  ]);
  // Waiting products are listed newest first, yet these stand as in the sheet, because a batch is
  // added in reverse.
  expect(waiting).toMatchObject([
    { stock: 10, a: { pack: '12 ml', sku: 'OUD12', expiry: '2027-06-30' }, missing: [{ l: 'A photo' }] },
    { price: 4500, stock: 6, a: { sku: 'KAF01' }, missing: [{ l: 'A photo' }] },
  ]);
  const unsaid = await send(template());
  expect(unsaid.waiting[0]!.missing, 'only its owner says what becomes of returns').toContainEqual({
    l: 'Returns',
  });
});

/** As an older German spreadsheet saves it: semicolons, and letters in its own way. */
const GERMAN = 'Name;Price;Stock\r\nT\xFCr;"1.250,00";2\r\n;90;\r\n;;\r\nSeil;teuer;\r\n';

test('rows with a problem say what it is, and the others are added; a check adds none', async () => {
  // One byte for each letter: the ü becomes the single byte FC, which is not valid UTF-8, so the
  // reader has to fall back to the older alphabet.
  const file = new Blob([Uint8Array.from(GERMAN, letter => letter.charCodeAt(0))]);
  const { added, errors, rows, waiting } = await send(file);
  expect([added, errors, waiting.length]).toEqual([1, 2, 1]);
  expect(rows).toMatchObject([
    { line: 2, name: 'Tür', price: '1250' },
    { line: 3, error: 'The name is missing' },
    { line: 5, error: '“teuer” is no price' },
  ]);
  expect(await send(file, { check: '1' })).toMatchObject({ added: 0, errors: 2, waiting: [] });
});

test('a kind is known by the words of a shop, and what names none is of the kind that was chosen for the rest', async () => {
  const file = new Blob(['name,kind\nBleach,Cleaning\nSheet,Bedding\nNails,Hardware\nKite,\nTop,Whatever']);
  const kinds = async (kind = '') => (await send(file, { check: '1', kind })).rows.map(row => row.kind);
  const known = ['Kitchen & household', 'Kitchen & household', 'Building material'];
  // Bedding and cleaning share one kind. An empty cell and an unknown word both stay without a
  // kind until one is chosen for the rest.
  expect(await kinds()).toEqual([...known, undefined, undefined]);
  expect(await kinds('store.baby')).toEqual([...known, 'For babies', 'For babies']);
});
