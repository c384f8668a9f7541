/*
 * Counts, per language, the English texts that phones could not translate, and lets staff fill
 * those gaps. A phone's report raises counts in `missing_words`, while a staff translation goes
 * into `words`. The staff list reads both and leaves out what `words` already holds, so a count
 * stays stored after its text is translated.
 */
import type { MissingWord } from '../../src/lang/types';
import { keepsHoles } from '../../src/shell/text/words';
import { allowed, staffOnly } from '../accounts/rights';
import { type Routes, refuse } from '../asking/ask';
import { text, texts } from '../asking/fields';
import { codeIn } from './lang';

declare module '../store/town' {
  interface Town {
    /** How many phones lacked a translation, by language and English text. */
    missing_words?: Record<string, Record<string, number>>;
  }
}

const MOST = 40;

/** Texts that phones found no translation for, and what the team writes for them. */
export const missingRoutes: Routes = {
  'POST i18n/missing': ({ town, body }) => {
    const code = codeIn(body, 'lang');
    const counts = { ...town.missing_words?.[code] };
    for (const english of texts(body, 'words', MOST)) counts[english] = (counts[english] ?? 0) + 1;
    // `counts` is a copy that starts empty for a new language; spreading the old record keeps the
    // other languages.
    town.missing_words = { ...town.missing_words, [code]: counts };
  },
  'GET admin/i18n-missing/:code': (ask): MissingWord[] => {
    allowed(ask, staffOnly);
    const { town, params } = ask;
    const code = codeIn(params, 'code');
    return Object.entries(town.missing_words?.[code] ?? {})
      .filter(([en]) => !town.words[code]?.[en])
      .map(([en, n]) => ({ en, n }))
      .sort((one, other) => other.n - one.n);
  },
  'POST admin/i18n/:code': ask => {
    allowed(ask, staffOnly);
    const { town, params, body } = ask;
    const [code, en, tx] = [codeIn(params, 'code'), text(body, 'en'), text(body, 'tx')];
    if (!en || !tx) refuse(400, 'Write the translation first');
    if (!keepsHoles(en, tx)) refuse(400, 'Keep what stands in curly brackets: values go there');
    // A second translation of the same text replaces the first.
    town.words = { ...town.words, [code]: { ...town.words[code], [en]: tx } };
  },
};
