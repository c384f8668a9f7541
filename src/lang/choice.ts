import { keepApp } from '../server/link/app-comes';
import { api } from '../server/requests/api';
import { SV } from '../server/state';
import { drawFrame } from '../shell/explore/explore-frame';
import { fault } from '../shell/fault';
import { hookPoint } from '../shell/hooks';
import { html } from '../shell/markup';
import { tapReads } from '../shell/operations-table';
import { $ } from '../shell/page';
import { anySheet, closeSheet } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { storedText } from '../shell/storage/stored';
import { LANG_RTL, V37_LANGS } from '../shell/text/languages';
import { toast } from '../shell/toast';
import { drawNav } from '../shell/views/nav';
import { redraw } from '../shell/views/redraw';
import { loadTeamWords, otherWords, useWords } from './packs';

/** Which language the app speaks: chosen on this phone, else remembered by the account. */

export const chosenLang = storedText('qz-lang');
export const langAsked = storedText('qz37-asked');

const SHAPE = /^[a-z]{2,3}(-[a-z]{2,4})?$/;

/** Says to the page which language it is in. */
export function speak(code: string): void {
  S.lang = code;
  const rtl = LANG_RTL(code);
  document.documentElement.lang = code;
  document.documentElement.dir = rtl ? 'rtl' : 'ltr';
  document.body.classList.toggle('rtl', rtl);
}

/**
 * Loads a language, then draws what is on the screen in it; without a code, only the words have changed. What stands
 * longer than a tab draws itself in a step.
 */
export const langApply = hookPoint(
  'langApply',
  async (code?: string): Promise<void> => {
    if (code !== undefined) {
      if (!(await useWords(code))) return;
      speak(code);
    }
    drawFrame();
    drawNav();
    redraw();
  },
  ['kept sheets', 'greeting', 'filter bar', 'map', 'places by key', 'walking', 'on the map'],
);

/** Whether drawing everything again would take something from under the fingers. */
export const inUse = (): boolean =>
  anySheet() || !!document.activeElement?.matches('input, textarea, select');

/** Brings all other words. What a server says, such as "per boat", may stand in English until then. */
export async function restOfWords(): Promise<void> {
  if ((await otherWords()) && !inUse()) redraw();
}

/** Shows what the server has to say in the current language. */
export async function teamWordsSoon(): Promise<void> {
  if ((await loadTeamWords()) && !inUse()) await langApply();
}

/** Another language, as the account or somebody's tap says. */
export async function setLang(given: string): Promise<void> {
  const small = given.toLowerCase();
  const code = SHAPE.test(small) ? small : 'en';
  try {
    const words = langApply(code);
    tapReads(words);
    await words;
  } catch (error) {
    fault('language', error);
    toast(html`No signal — try again in a moment`);
    return;
  }
  // Another tap was later.
  if (S.lang !== code) return;
  chosenLang.set(code);
  void keepApp();
  // Nobody has to be asked for it any more.
  $('v37Lg')?.remove();
  closeSheet();
  void restOfWords();
  void teamWordsSoon();
}

/** Chooses one of the offered languages; any other code gives English. */
export async function qzSetLang(given: string): Promise<void> {
  const code = V37_LANGS.some(([one]) => one === given) ? given : 'en';
  langAsked.set('1');
  await setLang(code);
  if (S.lang === code && SV.user && SV.on) api('PATCH', 'me/lang', { lang: code }).catch(() => {});
}
