/*
 * Tests translations against a fresh sample town for each test, through the same requests that the
 * app sends. They cover three things: that the sample translations fit the sample texts, that
 * missing words are counted until the team translates them, and that long texts are accepted.
 */
import { expect, test } from 'vitest';
import type { MissingWord } from '../../src/lang/types';
import { LETTERS } from '../../src/places/limits';
import { WRITTEN } from '../sample/lang/sample-translations';
import { freshTown } from '../testing/fresh-town';

test('each translation belongs to something that people of the sample town wrote', async () => {
  const { ask, signIn } = freshTown();
  const guest = await signIn('guest@zandrel.example');
  // Both lists are asked for before the town is read, so that whatever these requests add to it is
  // searched too.
  await Promise.all(['community', 'hire/workers'].map(path => ask(`GET api/${path}`, undefined, guest)));
  // In JSON a line break is written as a backslash and an n; turned into a space, a text that runs
  // over two lines can still be found.
  const town = JSON.stringify((await ask('GET test/town')).body).replaceAll('\\n', ' ');
  // One text of an entry found in the town is enough. Comparing with an empty list makes a failure
  // show the entries that belong to nothing.
  expect(WRITTEN.filter(texts => !texts.some(text => town.includes(text)))).toEqual([]);

  const translate = async (text: string, to: string) =>
    (await ask<{ text: string }>('POST api/translate', { text, to }, guest)).body.text;
  expect(
    await translate('Karafuu zimekauka, jua limefanya kazi yake. Leo mtaa mzima unanukia sikukuu.', 'en-gb'),
  ).toBe('The cloves are dry, the sun has done its work. Today the whole lane smells like a feast.');
  expect(await translate('Hello!', 'it')).toBe('Ciao');
  // A text without a translation brings an answer without text, not the original back.
  expect(await translate('Nobody knows this', 'it')).toBeUndefined();
});

test('missing words are counted until somebody has translated them', async () => {
  const { ask, signIn } = freshTown();
  const admin = await signIn('admin@zandrel.example');
  const report = (...words: string[]) => ask('POST api/i18n/missing', { lang: 'it', words });
  await report('Fog', 'Only {1} left');
  await report('Only {1} left');
  const list = async () =>
    (await ask<MissingWord[]>('GET api/admin/i18n-missing/it', undefined, admin)).body.map(
      ({ en, n }) => `${en} ${n}`,
    );
  // Two separate reports of the same words add up to 2, and the most wanted words come first.
  expect(await list()).toEqual(['Only {1} left 2', 'Fog 1']);
  const save = async (tx: string) =>
    (await ask('POST api/admin/i18n/it', { en: 'Only {1} left', tx }, admin)).status;
  // The first translation has lost the {1} and is refused with 400; the second keeps it and is
  // saved.
  expect([await save('Pochi'), await save('Solo {1}')]).toEqual([400, 200]);
  // Once translated, the words leave the list, while the other ones keep their count.
  expect(await list()).toEqual(['Fog 1']);
  expect((await ask('GET api/i18n/it/team')).body).toMatchObject({ words: { 'Only {1} left': 'Solo {1}' } });
});

test('a long description can be sent for a translation, and a long sentence of the app be translated by the team', async () => {
  const { ask, signIn } = freshTown();
  const admin = await signIn('admin@zandrel.example');
  // Exactly as long as a listing may be. The 422 below shows that the length passed and just the
  // translation was not found.
  const description = { text: 'x'.repeat(LETTERS.listing), to: 'it' };
  // It is asked for, though nobody in the practice town knows it.
  expect((await ask('POST api/translate', description, admin)).status).toBe(422);
  // The same 300 letters must pass both ways, when they are reported as missing and when the team
  // translates them.
  const en = 'x'.repeat(300);
  expect((await ask('POST api/i18n/missing', { lang: 'it', words: [en] })).status).toBe(200);
  expect((await ask('POST api/admin/i18n/it', { en, tx: 'Nebbia' }, admin)).status).toBe(200);
});
