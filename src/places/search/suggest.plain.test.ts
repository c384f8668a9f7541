/*
 * Types each category and group name, in every app language, all but its last letter, and expects
 * the suggestion of that name to open what the name stands for.
 */
import { afterEach, expect, test } from 'vitest';
import { APP_LANGS } from '../../shell/text/languages';
import { k29T, setWords } from '../../shell/text/words';
import WORDS from '../words.json';
import { plain } from './sentence/letters';
import { GROUPS, k26Suggest } from './suggest';
import { INDEX } from './word-index';

const ROWS: Record<string, string[]> = WORDS;
/** The languages of a row, after English. */
const ROW = ['it', 'de', 'fr', 'sw'];

afterEach(() => setWords());

test.each(APP_LANGS)(
  'whatever names a category or a group opens it, and is no text to be read (%s)',
  lang => {
    const at = ROW.indexOf(lang);
    if (at >= 0) setWords(Object.fromEntries(Object.entries(ROWS).map(([text, row]) => [text, row[at]!])));
    // Comes after the words are set, since the vocabulary is made of translated names.
    INDEX.turn++;
    const opens = GROUPS.map(([name, open]) => [plain(k29T(name)), JSON.stringify(open)]);
    const wrong = GROUPS.flatMap(([name]) => {
      const text = plain(k29T(name));
      // One letter short, because k26Suggest leaves out what is already typed in full.
      const offered = k26Suggest(text.slice(0, -1)).find(one => plain(one.text) === text);
      // Groups may share a name; what any of them opens will do.
      const isRight = opens.some(([other, open]) => other === text && open === JSON.stringify(offered?.open));
      return isRight ? [] : [[text, offered?.open]];
    });
    expect(wrong).toEqual([]);
  },
);
