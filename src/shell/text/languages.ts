/** The offered languages: code and own name. */
export const V37_LANGS: readonly [code: string, name: string][] = [
  ['en', 'English'],
  ['sw', 'Kiswahili'],
  ['it', 'Italiano'],
  ['de', 'Deutsch'],
  ['fr', 'Français'],
];

/** Languages that are shown with their flag, also such that only the server has words for. */
export const QZ_LANGS: readonly [code: string, name: string, flag: string][] = [
  ['en', 'English', '🇬🇧'],
  ['sw', 'Kiswahili', '🇰🇪'],
  ['it', 'Italiano', '🇮🇹'],
  ['de', 'Deutsch', '🇩🇪'],
  ['fr', 'Français', '🇫🇷'],
  ['ar', 'العربية', '🇦🇪'],
];

/** Written from right to left. */
export const LANG_RTL = (code: string): boolean => /^(ar|he|fa|ur)(?!\w)/.test(code);

/** What a language calls itself; the code when nobody knows. */
export function langName(code: string): string {
  const known = QZ_LANGS.find(([one]) => one === code);
  if (known) return known[1];
  try {
    return new Intl.DisplayNames([code], { type: 'language' }).of(code) ?? code;
  } catch {
    return code;
  }
}
