import { expect, test } from 'vitest';
import type { YavoAnswer } from '../../../src/explore/yavo/types';
import { freshTown } from '../../testing/fresh-town';

const { ask } = freshTown();

/** What somebody wishes for, what they are told, and what must not stand beside it. */
test.each<[wish: string, reply: RegExp, never?: RegExp]>([
  ['massage à domicile pour deux à 17h', /^Massage in your own house fits best/],
  ['un regalo per mia moglie, argento, massimo 3000', /^Sail earrings in silver fits best/],
  [
    'vegetarian dinner for four tomorrow evening',
    /^Vegetable coconut curry fits best/,
    /octopus|pizza|crab/i,
  ],
  ['dinner for 4 vegetarians tomorrow', /^Vegetable coconut curry fits best/, /octopus|pizza|crab/i],
  ['pizza for two tomorrow at 9am', /^Nothing has all of that.*pizza/],
  ['colazione a domicilio domani alle 8', /^Open then/, /Daktari/],
  ['babysiter domani dalle 19 alle 22', /^Open then: Auntie Mwajuma/],
])('“%s”', async (wish, reply, never = /^$/) => {
  const asked = { messages: [{ role: 'user', content: wish }], lang: 'en', context: {} };
  const { cards = [], ...told } = (await ask<YavoAnswer>('POST api/yavo', asked)).body;
  expect(told.reply).toMatch(reply);
  expect(cards.map(({ title }) => title).join()).not.toMatch(never);
});
