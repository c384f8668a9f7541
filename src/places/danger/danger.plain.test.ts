import { expect, test } from 'vitest';
import { type Danger, dangerIn } from './danger';

/** As frightened people type: in few words, with slips, in their own language. */
const CRIES: Record<Danger, string[]> = {
  fire: ['smoke in the kitchen', 'gas smell', 'brucia la casa del vicino', 'Küchenbrand', 'au feu', 'moto!'],
  sea: ['man overboard', 'drwoning', 'la barca affonda', 'unser Boot ist gekentert', 'mtoto anazama'],
  adrift: ['engine dead, boat drifting', 'wir treiben ab', 'boti imezima baharini'],
  life: [
    'my father has chest pains',
    'bewustlos',
    'j’ai mal à la poitrine',
    'il ne respire plus',
    'mtoto amemeza dawa',
    'contractions started',
    'hit his head on the boat',
    'I want to die',
    'nyoka chumbani',
  ],
  police: [
    'somebody broke into our room',
    'on m’a agressée',
    'mi hanno rubato lo zaino',
    'mwizi',
    'er schlägt mich',
  ],
  missing: ['cant find my son', 'looking for my daughter', 'mein Kind ist weg', 'simwoni mtoto wangu'],
  hurt: ['broken leg', 'ameumwa na mbwa', 'hot oil burned my hand'],
  lost: ['help im lost', 'dove sono', 'nimepotea'],
  help: ['heeelp!!', 'hlep', 'saidia', 'aidez-moi', '112', 'call 999 please'],
};

test.each(Object.entries(CRIES).flatMap(([danger, texts]) => texts.map(text => [text, danger])))(
  '"%s" is a cry: %s',
  (text, danger) => expect(dangerIn(text)).toBe(danger),
);

test.each([
  ...['laverie pas loin du port', 'hotel not far from the port', 'mashine ya kuvuta maji imeharibika'],
  // On the way to "stasera".
  'babysitter stas',
  ...['carved chest', 'fireplace', 'fire dancers tonight', 'gas for cooking', 'smoked fish', 'fish knife'],
  ...[
    'killer view',
    'dying to see turtles',
    'drowning in work',
    'blood orange juice',
    'heart of the old town',
  ],
  ...[
    'S112',
    'house 112',
    'room under 112 dollars',
    'kikoi 999',
    'help with luggage',
    'my son lost his phone',
    'looking for a gift for my son',
  ],
  ...[
    'noleggio moto',
    'chai moto',
    'meza ya watu kumi',
    'poisson grillé',
    'Surfbrett verkaufen',
    'vols le dimanche',
    'boti ya kwenda bara inaondoka saa ngapi',
    'hospitali inafungua saa ngapi',
  ],
])('"%s" is none', text => expect(dangerIn(text)).toBeFalsy());
