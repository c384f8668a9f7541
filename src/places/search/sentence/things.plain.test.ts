/*
 * Guards the table of things: that no word is claimed by two rows, that words and their other
 * forms lead to the right row, and that a row gives the English words under which the town lists
 * it. It reads the real table, so a new row there can make it fail without any change to the code.
 */
import { expect, test } from 'vitest';
import { alsoCalled, listedAs, THINGS } from './things';

// THINGS is a map by word, so a word that stands in two rows silently belongs to the later one,
// and the earlier row loses it. Nothing complains when the map is built, which is why it is
// checked here.
test('each word stands for one thing', () => {
  // The map has one entry for each word, but all words of a row share one object, so the set
  // brings them back to one entry for each row. A word whose entry is a different object from the
  // row that names it has been taken over by another row. The comparison is by identity, not by
  // content.
  const twice = [...new Set(THINGS.values())].flatMap(thing =>
    thing.names.filter(word => THINGS.get(word) !== thing),
  );
  // Compared with an empty list rather than by its length, so that a failure shows the very words
  // that have to be taken out of one of their rows.
  expect(twice).toEqual([]);
});

// The first two stand in their rows as they are. "wanatengeneza" stands in none: without "wana" in
// front and "a" at the end it becomes "tengenez", the same root as that of "kutengeneza" in the
// row of "fix". So the third case checks the way by the root, and fails if the beginnings or
// endings that rootOf takes off are changed carelessly.
test.each([
  ['laden', 'shop'],
  ['biciclette', 'bicycle'],
  ['wanatengeneza', 'fix'],
])('“%s” is one more name for “%s”', (word, name) => expect(alsoCalled(word)).toContain(name));

// Both ways in which a row can be listed are checked: with English words in brackets, and without
// them under its own first name.
test('what the town lists otherwise is looked for as it does', () => {
  // The brackets take the place of the first name and are not added to it, so "wine" is not in the
  // answer.
  expect(listedAs('vino')).toEqual(['restaurant']);
  // This row has no brackets, so its own name is the answer. The space in it is the one that TIE
  // stands for; with a plain space the comparison would fail, though both look alike.
  expect(listedAs('gelato')).toEqual(['ice\u00a0cream']);
});
