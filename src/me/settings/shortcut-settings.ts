/*
 * Shows a short settings sheet with language and currency and, for the team, a switch for each
 * feature flag. The flags live in S.flags, and flipFlag is what the switches call: it changes the
 * flag, rebuilds the sheet and draws the view again. Currency choices go through v42Cur and then
 * close the sheet.
 */
import './more-settings.css';
import { modAdmin } from '../../server/account/rights';
import { emblem, type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { switchRow } from '../../shell/parts/switch-row';
import { openSheet, panelOf } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { langName } from '../../shell/text/languages';
import { redraw } from '../../shell/views/redraw';
import { CURRENCIES, secondCurrency } from './second-currency';
import { choices } from './settings';

/** The settings that the search offers at once, with the switches of the team. */

type Flag = keyof typeof S.flags;

/**
 * The rows come from the keys of S.flags, so a new flag gets its switch without any change here,
 * with its key as the name.
 */
const flags = (): Html =>
  html`<section class="x-group"><h3>Feature flags (prototype)</h3><div class="x-card">${(
    Object.keys(S.flags) as Flag[]
  ).map(flag => switchRow(flag, S.flags[flag], call('flipFlag', flag)))}</div></section>`;

/**
 * modAdmin() decides whether the switches are drawn, while the export button depends on the
 * editMode flag. Both are read at opening, which is why flipFlag has to open the sheet again.
 */
export function openSettings(): void {
  openSheet(
    html`${sheetHead(html`⚙ Settings`)}${
      S.flags.editMode &&
      html`<button class="btn gold wide" ${tap('exportPositions')}>⬇ Export corrected pin positions</button>`
    }<section class="x-group"><h3>Language</h3><div class="x-card"><button class="x-row" ${tap('langPick')}><span class="x-row-i">${emblem(
      '🌍',
    )}</span><span class="x-row-t"><b>${langName(S.lang)}</b></span><span class="x-row-go" aria-hidden="true">›</span></button></div></section
    ><section class="x-group"><h3>Currency (display only — pay settles in KES)</h3>${choices(
      'Currency',
      CURRENCIES.map(code => ({
        text: code || 'KES',
        chosen: code === secondCurrency.get(),
        action: [call('v42Cur', code), call('closeSheet')],
      })),
    )}</section>${modAdmin() && flags()}`,
  );
}

/** Switches a feature for the rest of the run. */
export function flipFlag(flag: Flag): void {
  S.flags[flag] = !S.flags[flag];
  if (S.flags.streetCodes || S.flags.treasure) run(call('drawPlaques'));
  // The panel must exist, so this is meant to be called from the open sheet.
  const sheet = panelOf('sheet')!;
  // Read before the sheet is rebuilt and set again afterwards. Somebody who tapped a switch at 240
  // pixels down finds it in the same place instead of being sent to the top.
  const at = sheet.scrollTop;
  openSettings();
  sheet.scrollTop = at;
  // The view behind the sheet may depend on the flag too, so it is drawn last, with the new value.
  redraw();
}
