/*
 * Tries the lookup of words with one Kiswahili table and leaves `S.lang` as it is: the table alone
 * decides whether texts are translated. Each test puts its table in place before it asks for a
 * text, and a hook takes it away afterwards. The texts come back through plain lookups, templates,
 * labels and the server's sentences.
 */
import { afterEach, expect, test } from 'vitest';
import { html, label } from '../markup';
import {
  isMissing,
  keepsHoles,
  missing,
  mixedText,
  serverText,
  setWords,
  swWord,
  type Words,
  wholeText,
} from './words';

const KISWAHILI: Words = {
  Save: 'Hifadhi',
  Next: 'Endelea',
  Explore: 'Gundua',
  'Loading…': 'Inapakia…',
  'Only {1} left that day': 'Zimebaki {1} tu siku hiyo',
  '{1} is closed on {2}': 'Siku ya {2}, {1} imefungwa',
  'open now': 'iko wazi',
  '{1} new': '{1} mpya',
  saved: 'imehifadhiwa',
  'Search Zandrel': 'Tafuta <Zandrel>',
};

// Without arguments the table is empty, which counts as English: lookups then return undefined and
// the English text stands.
afterEach(() => setWords());

// In "Shela · open now" one known fact is enough: "Shela" stays and the rest is translated. For '
// Save ' just the trimmed middle is replaced, so the outer spaces survive.
test('a text is found with its symbols before and its punctuation after it', () => {
  setWords(KISWAHILI);
  const cases: [string, string | undefined][] = [
    [' Save ', ' Hifadhi '],
    ['Save:', 'Hifadhi:'],
    ['Next ›', 'Endelea ›'],
    ['🌍 Explore', '🌍 Gundua'],
    ['Loading…', 'Inapakia…'],
    ['Shela · open now', 'Shela · iko wazi'],
    ['12:30', undefined],
    ['KES 5,000', undefined],
    ['toString', undefined],
  ];
  for (const [text, translation] of cases) expect(swWord(text), text).toBe(translation);
});

// "Only {1} left that day" is looked up as one sentence although its value is markup of its own.
// The full stop after the second sentence is not in the table; it is cut off for the lookup and
// put back.
test('a template is translated whole, and what is put into it stays as it is', () => {
  setWords(KISWAHILI);
  const done: string = 'Save';
  const monday: string = 'Monday';
  const cases: [string, string][] = [
    [html`<b>Only ${html`<i>${3}</i>`} left that day</b>`.text, '<b>Zimebaki <i>3</i> tu siku hiyo</b>'],
    [html`${done} is closed on ${monday}.`.text, 'Siku ya Monday, Save imefungwa.'],
    [html`<p>${2} new</p><p>${'🧺'} saved</p>`.text, '<p>2 mpya</p><p>🧺 imehifadhiwa</p>'],
    [html`<a title="Save" data-x="Save">${done}</a>`.text, '<a title="Hifadhi" data-x="Save">Save</a>'],
    [html`aria-label="Save" ${'x'}`.text, 'aria-label="Hifadhi" x'],
    [html`<p>Search Zandrel</p>`.text, '<p>Tafuta &lt;Zandrel&gt;</p>'],
    [label('Save').text, 'Hifadhi'],
  ];
  for (const [markup, wanted] of cases) expect(markup).toBe(wanted);
});

// `setWords` must throw away what was made with the table before; the last, empty one has to bring
// the English back.
test('another language, or new words, are seen in the next drawing', () => {
  const save = (): string => html`<b>Save</b>`.text + label('Next').text;
  const seen = [{}, KISWAHILI, { Save: 'Salva' }, {}].map(words => {
    setWords(words);
    return save();
  });
  expect(seen).toEqual(['<b>Save</b>Next', '<b>Hifadhi</b>Endelea', '<b>Salva</b>Next', '<b>Save</b>Next']);
});

// "Fort Lane House" and "3 May" are caught as the two values and change places in the translation.
// A translation without the hole of its English text is refused by `keepsHoles`, as it would hide
// the number.
test('what the server writes may hold names and numbers', () => {
  setWords(KISWAHILI);
  expect(serverText('Fort Lane House is closed on 3 May')).toBe('Siku ya 3 May, Fort Lane House imefungwa');
  expect(serverText('saved · 3 new')).toBe('imehifadhiwa · 3 mpya');
  expect(serverText('Ali (the captain)')).toBe('Ali (the captain)');
  expect(keepsHoles('Only {1} left', 'Zimebaki')).toBe(false);
});

// The set is cleared first because templates and server texts of earlier tests may have left
// entries in it.
test('what the app and its server say without a translation is noted, and nothing that people say', () => {
  setWords(KISWAHILI);
  missing.clear();
  serverText('saved · The tide gauge is asleep');
  mixedText('saved · See you at the well');
  wholeText('Bring the blue basket');
  const lamps: string = 'three';
  expect(html`<b>Save</b>${lamps} lamps`.text).toBe('<b>Hifadhi</b>three lamps');
  expect([...missing].map(text => text.replace(/[\uE000-\uF8FF]/, '{1}'))).toEqual([
    'The tide gauge is asleep',
    '{1} lamps',
  ]);
  // The added row gives the first noted text a translation, while "{1} lamps" still has none.
  setWords({ ...KISWAHILI, 'The tide gauge is asleep': 'Kipimo cha maji kimelala' });
  expect([...missing].map(isMissing)).toEqual([false, true]);
  missing.clear();
});
