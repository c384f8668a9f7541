/*
 * Builds the sheet in which a language is chosen: each entry of V37_LANGS becomes a button, marked
 * when its code equals S.lang at opening, and a tap passes that code to qzSetLang.
 */
import './lang.css';
import { ki } from '../shell/icons/icons';
import { type Html, html } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { sheetHead } from '../shell/parts/parts';
import { openSheet } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { V37_LANGS } from '../shell/text/languages';

/**
 * The lang attribute lets a screen reader speak each name in its own language.
 */
const choice = ([code, name]: readonly [string, string]): Html =>
  html`<button class="${code === S.lang && 'on'}" lang="${code}" aria-pressed="${String(code === S.lang)}" ${tap('qzSetLang', code)}>${name}</button>`;

/** The sheet of languages. */
export function langPick(): void {
  openSheet(
    html`${sheetHead(html`${ki('globe', 'e')} Language`)}<div class="lang-grid">${V37_LANGS.map(choice)}</div
    ><p class="mut">Your choice is kept on this phone and your account.</p><p class="mut">Names, posts and reviews stay as their writers wrote them.</p>`,
  );
}
