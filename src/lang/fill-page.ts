/*
 * Adds a section to the team's page where missing translations are listed by language and written
 * in. A tap on a language runs v37Miss, which fills the place below the buttons with one small
 * form per text. Each form carries its language and English text to v37MissSave, which checks the
 * translation, sends it and takes the row away.
 */
import './fill-page.css';
import { api } from '../server/requests/api';
import { sendForm } from '../server/requests/send-form';
import { type Html, html } from '../shell/markup';
import { on, self, tap } from '../shell/operations-table';
import { $, draw } from '../shell/page';
import { fieldError, typed } from '../shell/parts/form';
import { empty, notLoaded } from '../shell/parts/parts';
import { V38_SK } from '../shell/parts/skeleton';
import { V37_LANGS } from '../shell/text/languages';
import { keepsHoles } from '../shell/text/words';
import { toast } from '../shell/toast';
import type { MissingWord } from './types';

/** Where the team writes what phones had no translation for. */
export const withMissingWords = (parts: Html[]): Html[] => [
  ...parts,
  html`<section><h3>Words without a translation</h3><div class="chooser">${V37_LANGS.filter(
    ([code]) => code !== 'en',
  ).map(
    ([code, name]) =>
      html`<button aria-pressed="false" lang="${code}" ${tap('v37Miss', code, self)}>${name}</button>`,
  )}</div><div id="v37Ms"></div></section>`,
];

/**
 * Serves both lists: a missing text comes with its count and an empty field, one already written
 * without a count and with its translation to be changed.
 */
const row = (code: string, { en, n }: Partial<MissingWord> & Pick<MissingWord, 'en'>, tx = ''): Html =>
  html`<form class="v37-mw" novalidate ${on('submit', 'v37MissSave', code, en, self)}><small class="mut">${n && `×${n}`}</small><b>${en}</b><div class="field"><input name="tx" value="${tx}" maxlength="500" lang="${code}" dir="auto" autocomplete="off" aria-label="Translation" placeholder="Translation"></div><button class="btn gold">Save</button></form>`;

/** So many of the team's own can be put right here. */
const MOST = 20;

/** Lists what is missing in one language, and what the team has written last. */
export async function v37Miss(code: string, button: HTMLElement): Promise<void> {
  // The pressed state is more than looks: it is set before the requests and asked again after
  // them, to tell whether this language is still the wanted one.
  for (const one of button.parentElement!.children) one.ariaPressed = String(one === button);
  const place = $('v37Ms');
  draw(place, V38_SK);
  // The two failures differ in weight. An error of the missing list is kept as a value and shown
  // in place of the list, while without the team's words only the lower part is left out.
  const [words, written] = await Promise.all([
    api<MissingWord[]>('GET', `admin/i18n-missing/${code}`).catch((error: Error) => error),
    api<{ words: Record<string, string> }>('GET', `i18n/${code}/team`).catch(() => ({ words: {} })),
  ]);
  // Another language has been tapped meanwhile.
  if (button.ariaPressed !== 'true') return;
  if (words instanceof Error) return draw(place, notLoaded(words));
  // Takes the end of the list and turns it round: of 25 entries it shows the 25th first and the
  // 6th last.
  const last = Object.entries(written.words).slice(-MOST).reverse();
  draw(
    place,
    html`${
      words.length ? words.map(word => row(code, word)) : empty(html`Nothing missing in this language`, false)
    }${last.length > 0 && html`<h4>Written last</h4>${last.map(([en, tx]) => row(code, { en }, tx))}`}`,
  );
}

export function v37MissSave(code: string, en: string, form: HTMLFormElement): Promise<void> | void {
  const tx = typed(form, 'tx');
  // An empty field sends nothing and says nothing, so a translation cannot be cleared this way.
  if (!tx) return;
  if (!keepsHoles(en, tx))
    return fieldError(form, 'tx', 'Keep what stands in curly brackets: values go there');
  return sendForm(form, 'tx', async () => {
    await api('POST', `admin/i18n/${code}`, { en, tx });
    // Reached only when the server has taken the words. After a failure the row stays, with what
    // was typed.
    form.remove();
    toast(html`✅ Saved — phones get it within minutes`);
  });
}
