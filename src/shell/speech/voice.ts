import { android } from '../android';
import { guard } from '../fault';
import { html } from '../markup';
import { S } from '../state';
import { toast } from '../toast';

/** In which the app is spoken to, and in which it reads aloud. */
const SPOKEN: Partial<Record<string, string>> = { sw: 'sw-KE', it: 'it-IT', de: 'de-DE', fr: 'fr-FR' };

export const xVoiceLang = (): string => SPOKEN[S.lang] ?? 'en-KE';

/** The one voice for everything that is read aloud: what begins ends what was being said. */

/** Reads a text; false on a phone that cannot. */
export function speak(text: string, language: string, rate = 1): boolean {
  const phone = android();
  if (!phone?.speak && !('speechSynthesis' in window)) return false;
  guard('speech', () => {
    if (phone?.speak) return phone.speak(text, language);
    const words = new SpeechSynthesisUtterance(text);
    Object.assign(words, { lang: language, rate });
    speechSynthesis.cancel();
    speechSynthesis.speak(words);
  });
  return true;
}

export const xSpeakStop = (): void =>
  void guard('speech', () => {
    android()?.stopSpeaking?.();
    globalThis.speechSynthesis?.cancel();
  });

/** Signs that nobody says, and web addresses. */
const UNSAID = /\[\[.*?\]\]|[*_#>`]|https?:\S*/g;
const LONGEST = 600;

/** Reads what stands on the screen, in the language of the app. */
export function xSpeak(text: string): boolean {
  const said = text.replace(UNSAID, '').slice(0, LONGEST).trim();
  return said !== '' && speak(said, xVoiceLang());
}

/** The phone may know the Kiswahili of another country. */
const swahili = (): string =>
  globalThis.speechSynthesis?.getVoices().find(({ lang }) => /^sw/i.test(lang))?.lang ?? 'sw-KE';

/** Says a Kiswahili phrase, slowly enough to say it after. */
export function say(phrase: string): void {
  if (!speak(phrase, swahili(), 0.85)) toast(html`This phone cannot read aloud`);
}
