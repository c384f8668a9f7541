/*
 * Puts questions, wishes and photos to a running town and checks what it answers. The tests share
 * that one town and run from top to bottom, so the order matters. The plain questions come before
 * the team's settings, because a greeting would stand in front of replies whose patterns begin
 * with ^. The assistant is switched off only after the tests that want a real answer from it.
 */
import { beforeAll, expect, test } from 'vitest';
import type { PhotoRead, Understood, YavoAnswer } from '../../../src/explore/yavo/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const { base, ask, signIn } = freshTown();
beforeAll(() => ask('POST test/town', { health: { yavo: true } }));

const answer = async (content: string, lang = 'en'): Promise<YavoAnswer> =>
  (await ask<YavoAnswer>('POST api/yavo', { messages: [{ role: 'user', content }], lang, context: {} })).body;

test.each<[question: string, lang: string, reply: RegExp, cards: string[]]>([
  ['A sunset sail for four tomorrow', 'en', /^Sunset.* fits best/, ['book', 'item', 'item']],
  ['Massage in Shela', 'de', /passt am besten\.$/, ['item', 'item', 'item']],
  ['Land for sale in Shela', 'en', /^Land for sale/, ['land', 'land', 'land']],
  ['Where can I buy a submarine?', 'en', /^I do not know that/, []],
  ['Wann ist Ebbe?', 'de', /^Nächstes Hochwasser: .*\d\d:\d\d/, []],
  ['Erzähl mir etwas über Dhow earrings', 'de', /^Two small sails in silver/, ['item']],
  ['Tell me about Manda Town ruins', 'en', /^One of the first harbours/, []],
])('%s (%s)', async (question, lang, reply, cards) => {
  // A reply about the tide or an old site has no cards at all, so a missing list counts as an
  // empty one.
  const { cards: given = [], ...told } = await answer(question, lang);
  expect(told.reply).toMatch(reply);
  expect(given.map(({ type }) => type)).toEqual(cards);
});

test('reads a wish into its parts and into listings', async () => {
  const { body } = await ask<Understood>('POST api/search/understand', {
    q: 'sunset sail for 4 tomorrow under 9,000',
  });
  expect(body.filters).toMatchObject({ people: 4, date: townDay(1), max_price: 9000 });
  expect(body.items[0]!.title).toMatch(/sunset/i);
  // An empty list would pass this too; the title read from the first item makes sure that there is
  // one.
  expect(body.items.every(({ price }) => price <= 9000)).toBe(true);
});

test('knows what the team has told it, and greets as they wish', async () => {
  const admin = await signIn('admin@zandrel.example');
  const told = {
    yavo_tone: 'Warm, greets with “Marhalo”',
    yavo_guide: '– The office opens at 8\n– Dogs sail free on every boat',
  };
  await ask('PATCH api/admin/settings', told, admin);
  // The rule comes back without its dash, and the quoted word of the tone stands in front because
  // this is the first message.
  expect((await answer('Can my dogs sail too?')).reply).toBe('Marhalo! Dogs sail free on every boat');
  expect((await answer('Where can I buy a submarine?')).reply).toMatch(/^Marhalo! I do not know that/);
});

test('can be switched off', async () => {
  await ask('POST test/town', { health: { yavo: false } });
  expect(await answer('low tide')).toEqual({ error: 'AI is off' });
});

async function photoOf(path: string, look: string): Promise<FormData> {
  const picture = await createImageBitmap(await (await fetch(base + path)).blob());
  const { width, height } = picture;
  // The middle of it, as high as wide and brighter.
  const side = Math.min(width, height);
  const canvas = new OffscreenCanvas(side, side);
  const g = canvas.getContext('2d')!;
  // The filter touches only what is drawn after it is set.
  g.filter = look;
  // A picture of 800 by 600 gets a side of 600 and starts at -100, 0: a strip of 100 falls away
  // left and right.
  g.drawImage(picture, (side - width) / 2, (side - height) / 2);
  const form = new FormData();
  form.append('photo', await canvas.convertToBlob({ type: 'image/jpeg' }), 'photo.jpg');
  return form;
}

test('an edited photo of a listing finds it, and one of a cat is refused', async () => {
  const guest = await signIn('guest@zandrel.example');
  const { body: sail } = await ask<PhotoRead>(
    'POST api/search/photo',
    await photoOf('/img/p/item-sail-sunset.webp', 'brightness(1.15)'),
    guest,
  );
  expect(sail.what).toMatch(/sunset/i);
  const cat = await ask('POST api/search/photo', await photoOf('/uploads/cat-town.webp', 'none'), guest);
  expect(cat.body).toEqual({ error: 'I can’t tell what this is. Describe it instead.' });
});
