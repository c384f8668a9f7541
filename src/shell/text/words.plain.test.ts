/*
 * Follows texts from a table of words to what the app shows. `setWords` puts a table in place, and
 * the lookups, the templates and the server's sentences then read it. Table, language and the set
 * `missing` are shared by all tests here, so a hook empties the table and returns to English.
 * `missing` is outside that hook, and the test that reads it clears it itself.
 */
import { afterEach, expect, test } from 'vitest';
import type { Word } from '../../words';
import { nice } from '../calendar/dates';
import { html, label } from '../markup';
import { S } from '../state';
import { APP_LANGS } from './languages';
import {
  isMissing,
  isOne,
  k29T,
  keepsHoles,
  missing,
  mixedText,
  serverText,
  setWords,
  swWord,
  type Words,
  wholeText,
} from './words';

/**
 * The sentence with two holes has them in the opposite order in Kiswahili, so values must follow
 * their numbers and not their places. The angle brackets around Zandrel must come out escaped in
 * markup.
 */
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

afterEach(() => {
  setWords();
  S.lang = 'en';
});

// "Next ›" is not in the table, so `inner` takes off " ›", finds "Next" and puts the tail back.
// "Loading…" is found whole before its dots could be cut. "12:30" has no two letters in a row and
// is not looked up, and "toString" finds nothing because the table has no prototype.
test('a text is found with its symbols before and its punctuation after it', () => {
  setWords(KISWAHILI);
  const cases: [string, string | undefined][] = [
    [' Save ', ' Hifadhi '],
    ['Save:', 'Hifadhi:'],
    ['Next ›', 'Endelea ›'],
    ['🌍 Explore', '🌍 Gundua'],
    ['Loading…', 'Inapakia…'],
    ['Shela · open now', 'Shela · iko wazi'],
    ['Shela → Next', 'Shela → Endelea'],
    ['12:30', undefined],
    ['KES 5,000', undefined],
    ['toString', undefined],
  ];
  for (const [text, translation] of cases) expect(swWord(text), text).toBe(translation);
});

test('a template is translated whole, and what is put into it stays as it is', () => {
  setWords(KISWAHILI);
  // This value is itself a word of the table, so the test would show if a value were translated
  // along with the sentence around it.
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

/**
 * For the type checker alone: with this key `k29T` takes the text below without a cast.
 */
declare module '../../words' {
  interface MoreWords {
    '{1} [lamp|lamps] at {2}': string;
  }
}

// A template, `k29T` and `serverText` must say the same for 0, 1 and 2. French has the form for
// one at 0 too. Its text names the number with `{1}:`, while the Kiswahili form has no value
// before it and so goes by the first one after it.
test('one and many have forms of their own, in the order of each language', () => {
  const said = (lamps: number): string[] => [
    html`<b>${html`<i>${lamps}</i>`} [lamp|lamps] at ${'7'}</b>`.text.replace(/<.*?>/g, ''),
    k29T('{1} [lamp|lamps] at {2}', lamps, '7'),
    serverText(`${lamps} ${lamps === 1 ? 'lamp' : 'lamps'} at 7`),
  ];
  const cases: [lang: string, translation: string, none: string, one: string, two: string][] = [
    ['en', '', '0 lamps at 7', '1 lamp at 7', '2 lamps at 7'],
    ['fr', 'À {2}, {1} [{1}:lampe|lampes]', 'À 7, 0 lampe', 'À 7, 1 lampe', 'À 7, 2 lampes'],
    ['sw', '[Taa moja:|Taa] {1}, {2}', 'Taa 0, 7', 'Taa moja: 1, 7', 'Taa 2, 7'],
  ];
  for (const [lang, translation, ...wanted] of cases) {
    S.lang = lang;
    // `told` keeps finished sentences by their English text alone, with the form already chosen.
    // Setting the table again after the change of language empties it.
    setWords(translation ? { '{1} [lamp|lamps] at {2}': translation } : {});
    expect([0, 1, 2].map(said)).toEqual(wanted.map(text => [text, text, text]));
  }
  // A number named inside the brackets is not counted as a hole, so both sides have {1} and {2}
  // once.
  expect(keepsHoles('{1} [lamp|lamps] at {2}', 'À {2}, {1} [{1}:lampe|lampes]')).toBe(true);
  // `isOne` is written by hand and must agree with the platform's plural rules for each app
  // language. 1.5 matters here: it takes the form for one in French, but not in English.
  for (const lang of APP_LANGS) {
    S.lang = lang;
    const rules = new Intl.PluralRules(lang);
    for (const n of [0, 1, 1.5, 2, 11, 21, 100])
      expect(isOne(String(n)), `${lang} ${n}`).toBe(rules.select(n) === 'one');
  }
});

// What is counted must be written in digits, so "three days" does not fit "{1} [day|days]". Beside
// a single word such as "Sunset" a value needs a digit: "18:32" has one, "with Salim" has none.
test('a name that reads like a number of things stays as it is', () => {
  setWords({ '{1} [day|days]': '{1} [Tag|Tage]', 'Sunset {1}': 'Untergang {1}' });
  const cases: [text: string, german: string][] = [
    ['3 days', '3 Tage'],
    ['Three islands, three days', 'Three islands, three days'],
    ['Sunset 18:32', 'Untergang 18:32'],
    ['Sunset with Salim', 'Sunset with Salim'],
  ];
  for (const [text, german] of cases) expect(mixedText(text)).toBe(german);
});

// The same template and label are drawn under four tables, so a translation kept from an earlier
// one would show up. "Next" falls back to English where the third table lacks it.
test('another language, or new words, are seen in the next drawing', () => {
  const save = (): string => html`<b>Save</b>`.text + label('Next').text;
  const seen = [{}, KISWAHILI, { Save: 'Salva' }, {}].map(words => {
    setWords(words);
    return save();
  });
  expect(seen).toEqual(['<b>Save</b>Next', '<b>Hifadhi</b>Endelea', '<b>Salva</b>Next', '<b>Save</b>Next']);
});

test('what the server writes may hold names and numbers', () => {
  setWords(KISWAHILI);
  expect(serverText('Fort Lane House is closed on 3 May')).toBe('Siku ya 3 May, Fort Lane House imefungwa');
  expect(serverText('saved · 3 new')).toBe('imehifadhiwa · 3 mpya');
  expect(serverText('Ali (the captain)')).toBe('Ali (the captain)');
  expect(keepsHoles('Only {1} left', 'Zimebaki')).toBe(false);
});

// Days and amounts are rewritten after the sentence is found, and also where no sentence is known.
// "QZ1,200" keeps its comma because `withAmounts` changes only numbers that follow "KES ".
test('the days and amounts in a text of the server are written as in the language of the app', () => {
  S.lang = 'de';
  setWords({ 'Closed on {1}': 'Geschlossen: {1}' });
  expect(serverText('KES 12,500 · QZ1,200')).toBe('KES 12.500 · QZ1,200');
  for (const day of ['2026-12-26', 'Sat 26 Dec'])
    expect([`Closed on ${day}`, `Fort Lane House · ${day}`].map(serverText)).toEqual([
      'Geschlossen: Sa. 26. Dez.',
      'Fort Lane House · Sa. 26. Dez.',
    ]);
});

// The German day ends with the dot of "Dez.", and the sentence brings its own; `followed` drops
// the second where a value is filled in.
test('a sentence that ends with a short month ends with one dot', () => {
  S.lang = 'de';
  setWords({ 'Closed on {1}.': 'Zu am {1}.' });
  const day = nice('2026-12-26');
  for (const said of [
    k29T('Closed on {1}.' as Word, day),
    html`Closed on ${day}.`.text,
    serverText('Closed on Sat 26 Dec.'),
  ])
    expect(said).toBe('Zu am Sa. 26. Dez.');
});

// `serverText` notes just the fact it can't translate, not "saved" beside it. `mixedText` and
// `wholeText` note nothing, since people may have written those texts.
test('what the app and its server say without a translation is noted, and nothing that people say', () => {
  setWords(KISWAHILI);
  missing.clear();
  serverText('saved · The tide gauge is asleep');
  mixedText('saved · See you at the well');
  wholeText('Bring the blue basket');
  const lamps: string = 'three';
  expect(html`<b>Save</b>${lamps} lamps`.text).toBe('<b>Hifadhi</b>three lamps');
  // A noted template text still has its value as a private-use character, which is made readable
  // here for the comparison.
  expect([...missing].map(text => text.replace(/[\uE000-\uF8FF]/, '{1}'))).toEqual([
    'The tide gauge is asleep',
    '{1} lamps',
  ]);
  // New words don't empty `missing`; `isMissing` looks each text up again, so the first is now
  // known and the second is not.
  setWords({ ...KISWAHILI, 'The tide gauge is asleep': 'Kipimo cha maji kimelala' });
  expect([...missing].map(isMissing)).toEqual([false, true]);
  missing.clear();
});
