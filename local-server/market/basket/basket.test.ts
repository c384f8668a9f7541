/*
 * Checks first how `wantsIn` reads a written list, then what the parse route answers in a fresh
 * town for each test. Where sellers pack differently, the tests multiply `qty` by `pack` and so
 * compare pieces, whichever pack was chosen. The tests of wishes and of the night change the town
 * through its test routes between one question and the next.
 */
import { expect, test } from 'vitest';
import type { BasketAnswer } from '../../../src/market/basket/types';
import type { ServerNote } from '../../../src/me/types';
import { freshTown } from '../../testing/fresh-town';
import { wantsIn } from './wants';

test.each<[text: string, ...wants: [number, string, people?: number][]]>([
  [
    '2 double coffees, 30 hot samosas, a pack of korosho',
    [2, 'double coffees'],
    [30, 'hot samosas'],
    [1, 'korosho'],
  ],
  ['I would like two coffees and half a dozen eggs please', [2, 'coffees'], [6, 'eggs']],
  ['kahawa na mbili chapati', [1, 'kahawa'], [2, 'chapati']],
  [
    'kahawa 2, sambusa 30 za moto, samaki kilo 2, mkate mmoja, sandals size 42',
    [2, 'kahawa'],
    [30, 'sambusa'],
    [2, 'samaki'],
    [1, 'mkate'],
    [1, 'sandals size 42'],
  ],
  ['3 mchicha and chapati; tea', [3, 'mchicha and chapati'], [1, 'tea']],
  ['sunset sail for 4 tomorrow', [1, 'sunset sail', 4]],
  ['a cook for six and 2 coffees', [1, 'cook', 6], [2, 'coffees']],
  [' , and '],
])('reads “%s”', (text, ...wants) => {
  // Only this dish counts as a name, so “3 mchicha and chapati” stays one want, while “a cook for
  // six and 2 coffees” is split at “and”.
  const read = wantsIn(text, words => words === 'mchicha and chapati');
  // Without a party `people` is undefined and is left out, so that rows of two values compare
  // equal.
  expect(read.map(({ qty, words, people }) => (people ? [qty, words, people] : [qty, words]))).toEqual(wants);
});

test('for several people a boat is one boat, and seats are as many as they are', async () => {
  const text = 'private speedboat to Kiwayu for 4, sunset dhow sail for 4';
  // `planned` adds experiences, services and transport to the food and shop goods that are
  // searched; boats would otherwise not be for sale here.
  const { body } = await freshTown().ask<BasketAnswer>('POST api/basket/parse', { text, planned: true });
  // Neither thing has a number before it, so the quantity comes from the party of four: one for
  // the boat, four for the seats.
  expect(body.lines.map(({ qty }) => qty)).toEqual([1, 4]);
});

test('the hours that a caller names stay, and who is paid by the hour is paid for all of them', async () => {
  const text = 'massage tomorrow at 4pm, babysitter tomorrow 18:00 to 22:00, pizza at 8pm';
  const { body } = await freshTown().ask<BasketAnswer>('POST api/basket/parse', { text, planned: true });
  // From 18:00 to 22:00 are four hours, which multiply the one babysitter; the other two name only
  // a start and stay at one.
  expect(body.lines.map(({ time, qty }) => [time, qty])).toEqual([
    ['16:00', 1],
    ['18:00', 4],
    ['20:00', 1],
  ]);
});

test('a list in Kiswahili finds the same, and fish by the kilo is no fish of wood', async () => {
  const text = 'samaki kilo 2, sambusa 30 za moto, kahawa 2';
  const { body } = await freshTown().ask<BasketAnswer>('POST api/basket/parse', { text });
  const [fish, ...others] = body.lines;
  // The unit tells fish sold by weight from a carving that is called fish too.
  expect(fish).toMatchObject({ qty: 2, item: { unit: 'kg' } });
  // `qty` counts packs, not pieces: 30 samosas in packs of six would be 5 × 6.
  expect(others.map(({ item, qty }) => qty * item.pack!)).toEqual([30, 2]);
});

test('a dish is a meal and no spice or carving of that name, also when nobody cooks it today', async () => {
  const { body } = await freshTown().ask<BasketAnswer>('POST api/basket/parse', { text: '6 pilau, 6 fish' });
  // Only the fish becomes a line, as a dish with soup or chapati in its title.
  expect(body.lines.map(({ item }) => item.title)).toEqual([expect.stringMatching(/soup|chapati/)]);
  expect(body.missing).toEqual(['pilau']);
});

test('a kitchen that rests today cooks what is wanted for tomorrow', async () => {
  const text = 'Pilau for 4 tomorrow at 8pm';
  // For food on any day but today, `isThere` skips the kitchen's pause and the stock, so
  // “tomorrow” finds what today would be missing.
  const { body } = await freshTown().ask<BasketAnswer>('POST api/basket/parse', { text });
  expect(body.lines.map(({ item, time }) => [item.title, time])).toEqual([
    [expect.stringContaining('pilau'), '20:00'],
  ]);
});

test('finds who has each thing today, in their packs, and tells later of what nobody had', async () => {
  const { base, ask, signIn } = freshTown();
  // The guest has to be signed in, because wishes are kept only for a known person.
  const guest = await signIn('hungry@zandrel.example');
  const text = '30 samosas, 2 coffees and a unicorn saddle';
  const { body } = await ask<BasketAnswer>('POST api/basket/parse', { text }, guest);
  const [samosas] = body.lines;
  expect(body.lines.map(({ item, qty }) => qty * item.pack!)).toEqual([30, 2]);
  expect(samosas!.others!.length).toBeGreaterThan(0);
  expect(samosas!.others!.map(({ by }) => by)).not.toContain(samosas!.item.by);
  expect(body.missing).toEqual(['unicorn saddle']);

  await fetch(`${base}/test/item`, {
    method: 'POST',
    body: JSON.stringify({ title: 'Samosas, six with lime', price: 10 }),
  });
  const notes = async () =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body.notes;
  // The new samosas do not answer the wish for a saddle, so no note has come yet.
  expect(await notes()).toEqual([]);
  const { items } = (await (await fetch(`${base}/test/town`)).json()) as { items: { title: string }[] };
  const [saddle] = items.filter(({ title }) => title === 'Samosas, six with lime');
  // The copy brings the fields that a listing on sale needs. Its `changed` lies ahead, since a
  // wish is only met by a listing that changed after it was made.
  const added = { ...saddle, id: 99_999, title: 'Unicorn saddle', changed: Date.now() + 1000 };
  await fetch(`${base}/test/town`, { method: 'POST', body: JSON.stringify({ items: [...items, added] }) });
  // The note is written when the town is tended, not while the listing is posted, so the test has
  // to poll for it.
  await expect.poll(notes).toMatchObject([{ title: 'Unicorn saddle is here now' }]);
});

test('at night only what goes out at night has the limits of the night', async () => {
  const { ask } = freshTown();
  const night = async (text: string) =>
    (await ask<BasketAnswer>('POST api/basket/parse', { text })).body.night;
  await ask('POST test/wait', { ms: 12 * 3_600_000 });
  const { businesses } = (await ask<{ businesses: { name: string }[] }>('GET test/town?businesses')).body;
  // The hour alone is not enough: no line here is handed over now, so the limits of the night do
  // not apply.
  expect(await night('30 samosas')).toBe(false);
  await ask('POST test/town', {
    businesses: businesses.map(one => ({ ...one, hours: '' })),
  });
  expect(await night('sunscreen')).toBe(true);
});
