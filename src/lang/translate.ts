import { api } from '../server/requests/api';
import { sendOnce } from '../server/requests/send-form';
import { SV } from '../server/state';
import { translateLabel } from '../server/translate-button';
import { html } from '../shell/markup';
import { draw } from '../shell/page';
import { S } from '../shell/state';
import { xOffline } from '../shell/toast';

/** What somebody wrote, in the reader's language and back. */

/** Texts that show a translation, with what their writer wrote. */
const translated = new WeakMap<Element, { written: string; shown: string }>();

/** Whoever reads the app in English may still speak the language of their phone. */
const readersLanguage = (): string =>
  S.lang === 'en' ? (navigator.language || 'en').slice(0, 2).toLowerCase() : S.lang;

export async function trText(button: HTMLButtonElement, to = readersLanguage()): Promise<void> {
  const text = (button.closest('[data-tr]') ?? button.parentElement!).querySelector('.tr-src')!;
  const before = translated.get(text);
  // Whatever has been drawn again shows what was written.
  if (before?.shown === text.textContent) {
    text.textContent = before.written;
    return draw(button, translateLabel());
  }
  if (!SV.on) return void xOffline();
  draw(button, html`…`);
  const done = await sendOnce(button, async () => {
    const written = text.textContent ?? '';
    const answer = await api<{ text: string }>('POST', 'translate', {
      text: written.trim(),
      to: to === 'en' ? 'en-gb' : to,
    });
    text.textContent = answer.text;
    translated.set(text, { written, shown: answer.text });
  });
  draw(button, done ? html`↩ Original` : translateLabel());
}
