import { beforeAll, expect, test } from 'vitest';
import type { YavoAnswer } from '../../../src/explore/yavo/types';
import { freshTown } from '../../testing/fresh-town';

const { ask } = freshTown();
beforeAll(() => ask('POST test/town', { health: { yavo: true } }));

const NO_FISH = /octopus|pizza|crab/i;

/** What somebody wishes for, what stands first, and what must not stand beside it. */
test.each<[wish: string, first: RegExp, never?: RegExp]>([
  ['massage à domicile pour deux à 17h', /^Massage in your own house fits best/],
  ['un regalo per mia moglie, argento, massimo 3000', /^Sail earrings in silver fits best/],
  ['vegetarian dinner for four tomorrow evening', /fits best.*Vegetable coconut curry/, NO_FISH],
  ['dinner for 4 vegetarians tomorrow', /fits best.*Vegetable coconut curry/, NO_FISH],
  ['pizza for two tomorrow at 9am', /^Nothing has all of that.*pizza/],
  ['colazione a domicilio domani alle 8', /^Breakfast/, /Daktari/],
  ['babysiter domani dalle 19 alle 22', /^Evening babysitter/],
  ['sandals fixed before 6pm', /^Shoes and sandals mended/],
  ['braids tomorrow morning', /Braids/, /^Haircut/],
  ['room near the jetty for 2', /^Roo.* fits best/],
  ['curry for 3 delivered to shela', /^Vegetable coconut curry/, /^Parcel/],
  ['location maison 1 semaine 4 personnes avec cuisine', /House|Villa/, /A cook for/],
  ['cheap lunch near the jetty', /^(?:Beans|Captain’s lunch).* fits best/],
  ['bijoux en argent', /^Sail earrings in silver fits best/],
  ['guida che parla italiano', /^Guide for a day, any island fits best/],
  ['ruhiges Hotel mit Pool unter 15000', /^Hotel room by the courtyard pool fits best/],
  ['pesca d’altura per 4 persone', /^Deep-sea fishing charter fits best/],
  ['gelato', /^There is no “gelato” here yet/, /./],
  ['rollstuhl leihen', /^There is no “rollstuhl” here yet/, /./],
  ['biriani ya samaki', /^Nothing has all of that.*biryani/],
  ['segeltour mehrere tage', /^Overnight sail to Kiwayu fits best/],
  ['room for 2 under 6000 a night', /^Simple room with a fan fits best/],
  ['cena romantica sul mare', /^Lantern dinner on deck fits best/],
  ['fishing charter for 10', /^Nothing has all of that/],
  ['sunset sail for 14 people', /^Sunset sail with Captain Omar fits best/],
  // What is in a dish, only its kitchen knows.
  ['gluten free pizza', /^Ask the kitchen[^.]*\. .*pizza/],
  ['Frühstück ohne Ei', /^Ask the kitchen/, /for two|plate/],
  ['dîner sans noix', /^Ask the kitchen/, /coconut/],
  ['un guide qui parle français', /^Nothing has all of that.*Guide/],
])('“%s”', async (wish, first, never = /^$/) => {
  const asked = { messages: [{ role: 'user', content: wish }], lang: 'en', context: {} };
  const { reply, cards = [] } = (await ask<YavoAnswer>('POST api/yavo', asked)).body;
  const shown = cards.map(({ title, shop }) => `${title} (${shop})`).join();
  expect(`${reply} ${shown}`).toMatch(first);
  expect(shown).not.toMatch(never);
});
