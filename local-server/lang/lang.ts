import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { type Fields, text } from '../asking/fields';

declare module '../store/town' {
  interface Person {
    /** The language that they chose. */
    lang?: string;
  }

  interface Town {
    /** Translations that the team added, by language and English text. */
    words: Record<string, Record<string, string>>;
  }
}

/** The language of an account, and the translations that the team added to the app's own. */
export const langRoutes: Routes = {
  'GET me/lang': ask => ({ lang: signedIn(ask).lang ?? '' }),
  'PATCH me/lang': ask => {
    const person = signedIn(ask);
    person.lang = codeIn(ask.body, 'lang');
    return { lang: person.lang };
  },
  'GET i18n/sw': ask => wordsOf(ask, 'sw'),
  'GET i18n/:code/team': ask => ({ words: wordsOf(ask, codeIn(ask.params, 'code')) }),
};

const wordsOf = ({ town }: Ask, code: string): Record<string, string> => town.words[code] ?? {};

export function codeIn(fields: Fields, name: string): string {
  const code = text(fields, name);
  return /^[a-z]{2,3}(-[a-z]{2,4})?$/.test(code) ? code : refuse(400, 'This is not a language code');
}
