/*
 * Checks readSentence against a table of sentences in several languages, each with everything that
 * should be read from it.
 */
import { expect, test } from 'vitest';
import { readSentence } from './sentence';

/**
 * A Saturday, on which all relative days rest: “Monday” is the 7th and “Friday” the 11th, while
 * March falls in the next year.
 */
const TODAY = '2026-12-05';
/**
 * One comes a day before and leaves a day after: from the 19th to the 24th, which makes the five
 * nights expected below.
 */
const FESTIVAL = { title: 'Zandrel Cultural Festival', starts: '2026-12-20', ends: '2026-12-23' };

// Each row must name all that is read, since an interest too many fails as well. Five days from
// Monday are four nights, and “3 friends” makes four people with the speaker.
test.each([
  [
    'We are 4, two kids, coming from Dubai for New Year, about KES 80,000, love seafood',
    { people: 4, kids: 2, budget: 80_000, arrive: '2026-12-30', nights: 2, interests: ['seafood'] },
  ],
  [
    'New Year for a week in Shela with my parents, one uses a wheelchair',
    { people: 3, arrive: '2026-12-30', nights: 7, area: 'Shela', older: true, wheelchair: true },
  ],
  [
    'Two adults and a baby, flying in 28 December until 3 January, 120k shillings',
    { people: 3, kids: 1, by: 'fly', arrive: '2026-12-28', leave: '2027-01-03', budget: 120_000 },
  ],
  ['honeymoon, 10 to 14 March', { people: 2, arrive: '2027-03-10', leave: '2027-03-14' }],
  ['5 nights, driving down with 3 friends', { nights: 5, by: 'road', people: 4 }],
  [
    'we want to see the Zandrel Cultural Festival',
    { arrive: '2026-12-19', nights: 5, interests: ['history'] },
  ],
  [
    'We are two adults and two kids, here for five days from Monday',
    { people: 4, kids: 2, arrive: '2026-12-07', nights: 4 },
  ],
  ['Friday to Tuesday in Shela', { area: 'Shela', arrive: '2026-12-11', leave: '2026-12-15' }],
  ['somewhere warm please', {}],
  [
    'Wir sind zu dritt, Oma im Rollstuhl, wollen schnorcheln, Strand und Hummer',
    { people: 3, older: true, wheelchair: true, interests: ['seafood', 'snorkelling', 'beach'] },
  ],
  [
    'A Shela con la nonna in sedia a rotelle, in aereo, per mangiare pesce',
    { people: 2, older: true, wheelchair: true, area: 'Shela', by: 'fly', interests: ['food'] },
  ],
  [
    'Vieille ville, musée et musique, avec un fauteuil roulant',
    { wheelchair: true, area: 'Zandrel Old Town', interests: ['history', 'music'] },
  ],
  ['we land at Manda airport and love crafts', { by: 'fly', interests: ['crafts'] }],
  ['arriviamo da Mokowe', { by: 'road' }],
  ['tunakuja kwa gari, tunapenda uvuvi', { by: 'road', interests: ['fishing'] }],
])('“%s”', (sentence, says) => {
  // Going through JSON drops the keys that are undefined, so what a sentence does not say is
  // simply absent.
  expect(JSON.parse(JSON.stringify(readSentence(sentence, TODAY, [FESTIVAL])))).toEqual(says);
});
