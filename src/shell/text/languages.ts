import type { Word } from '../../words';

/** All languages that the app names: as their speakers call them, and in English. */
export const LANGUAGES = {
  en: ['English', 'English'],
  sw: ['Kiswahili', 'Kiswahili'],
  it: ['Italiano', 'Italian'],
  de: ['Deutsch', 'German'],
  fr: ['Français', 'French'],
  ar: ['العربية', 'Arabic'],
  es: ['Español', 'Spanish'],
  zh: ['中文', 'Chinese'],
  nl: ['Nederlands', 'Dutch'],
  pt: ['Português', 'Portuguese'],
} satisfies Record<string, [own: string, name: Word]>;

const named: Partial<Record<string, [own: string, name: Word]>> = LANGUAGES;

/** The languages that the app speaks. */
export const APP_LANGS = ['en', 'sw', 'it', 'de', 'fr'] as const;

/** The same with what they call themselves. */
export const V37_LANGS: readonly [code: string, name: string][] = APP_LANGS.map(code => [
  code,
  LANGUAGES[code][0],
]);

/** Written from right to left. */
export const LANG_RTL = (code: string): boolean => /^(ar|he|fa|ur)(?!\w)/.test(code);

/** What a language is called in English. */
export const langWord = (code: string): Word | undefined => named[code]?.[1];

/** What a language calls itself; the code when nobody knows. */
export function langName(code: string): string {
  const known = named[code];
  if (known) return known[0];
  try {
    return new Intl.DisplayNames([code], { type: 'language' }).of(code) ?? code;
  } catch {
    return code;
  }
}
