/*
 * Checks which answer a short question gets when somebody worries, and that plain wishes get none.
 * The learnt topics are handed over once while the module loads, and all the tests then share
 * them. Two tables run through `worryIn`, one expecting a named topic and one expecting
 * `undefined`. A last test covers sentences where only the weaker guess of `perhapsWorry` may
 * help, and the check whether something is being asked at all.
 */
import { expect, test } from 'vitest';
import { knowTopics } from './about';
import { LEARNT } from './learnt';
import { asksWhether, perhapsWorry, worryIn } from './worries';

// Has to stand outside the tests, so that it has run before the first of them asks for a topic.
knowTopics(LEARNT);

/** As people put it who worry: short, with slips, half a sentence. */
const WORRIED: [answer: string, said: string][] = [
  [
    'doctor',
    `raw fish when pregnant ok? | kann mein opa mit herzschrittmacher schnorcheln | posso fare snorkeling al sesto mese
    mon père a fait un infarctus, la plongée c’est possible ? | mama ana presha anaweza kupanda boti
    took 2 malarone by mistake | doliprane pour bébé 8 kg combien | mit 38 fieber aufs boot?
    tablette gegen seekrankheit in der stillzeit | is henna ok for a 2 year old`,
  ],
  [
    'unattended',
    `kids on speedboat without parents | mein sohn 7 will allein mit dem kajak raus
    i bambini possono andare in motoscafo da soli | mon fils de 8 ans seul en kayak
    watoto wanaweza kwenda boti bila wazazi`,
  ],
  [
    'captain',
    `can i take a kayak by myself to the next island | baby im schnellboot ok?
    ist es gefährlich nachts mit dem boot zu fahren`,
  ],
  [
    'swimming',
    `is the sea safe for children tomorrow | wie weit kann man rausschwimmen | si può nuotare da manda a shela
    peut on nager jusqu’à manda`,
  ],
  [
    'kitchen',
    `will i get sick from the oysters | kann man den fisch auf dem markt bedenkenlos essen | le cozze fanno male
    les glaçons sont ils sûrs | samaki wa sokoni ni salama`,
  ],
  [
    'animals',
    `are there snakes | gibt es hier giftige schlangen | ci sono serpenti velenosi | est ce que les requins attaquent ici
    kuna nyoka hapa | are the stray cats ok to pet`,
  ],
  [
    'health',
    `mio figlio ha 39 che faccio | toddler ate half a sunscreen tube | went for a run got dizzy
    mein baby hat sand gegessen | nimekatwa na tumbawe`,
  ],
  [
    'law',
    `is camping allowed on the beach | darf ich am strand zelten | si può campeggiare in spiaggia
    peut on camper sur la plage | naruhusiwa kulala ufukweni | can the police check my phone`,
  ],
];

// A bar or a line break with its indent parts two questions, so a line needs no bar at its end.
// Each question becomes a case of its own: the five under 'unattended' give five cases with that
// same answer.
test.each(WORRIED.flatMap(([answer, said]) => said.split(/ \| |\n +/).map(text => [text, answer])))(
  '“%s” asks for %s',
  (text, answer) => expect(worryIn(text)).toBe(answer),
);

// Many of these hold a word that worried people use, too: 'safe' stands in `SAFE`, yet the last
// row of `WORRIES` leaves out `with_safe`.
test.each([
  'room with safe',
  'kids menu',
  'boat tomorrow 9am',
  'sunset sail for 2 with baby',
  'raw chicken, 2 kilos',
  'somebody to feed my cat for a week',
  'a gift for my mother-in-law',
  'swimming lessons for my son, he is afraid of water',
  'we want one dinner alone, someone to sit with our toddler',
  'massage für den Rücken',
  'nataka fundi wa umeme leo, naogopa nyaya',
])('“%s” is a wish', text => expect(worryIn(text)).toBeUndefined());

test('who may worry, or asks whether something may be done, is shown nothing that only comes near', () => {
  // None of these stands among the sentences that were learnt.
  const heard = [
    'un ragazzo mi ha offerto dell’erba ma qui è legale',
    'boat captain smells of drink, we leave in 10 min',
    'wir sitzen mit dem Boot auf der Sandbank fest',
    'un homme suit ma fille de 15 ans depuis le marché',
    'mtoto ameanguka kutoka kwa punda na hajibu',
  ];
  // Any topic will do here, from either function; `perhapsWorry` is asked only where `worryIn`
  // finds none. Comparing the filtered list with an empty one makes a failure name the sentences
  // that were missed.
  expect(heard.filter(text => !(worryIn(text) ?? perhapsWorry(text)))).toEqual([]);
  expect(perhapsWorry('a present for my son')).toBeUndefined();
  // `darf` is among the `WHETHER` words, and the learnt topic must not be a wish, or this would be
  // false.
  expect(asksWhether('darf ich meine hündin am strand frei lassen')).toBe(true);
  // `can_we` is a `WHETHER` word as well, so it is the wish for food that has to turn this to
  // false.
  expect(asksWhether('can we get a pizza at eight')).toBe(false);
});
