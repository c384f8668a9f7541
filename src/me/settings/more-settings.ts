/*
 * Builds the sheet with the smaller settings: language, second currency, text size, the offline
 * map and, for a shop, the weekly SMS summary. The rows carry calls to named operations, so the
 * code here draws and leaves the changing to others. State is read once per drawing, from the
 * stored currency, S, SV and a class on the root element, so a later change shows only after
 * v37Settings has run again.
 */
import './more-settings.css';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { V37_LANGS } from '../../shell/text/languages';
import { secondCurrency } from './second-currency';
import { choices } from './settings';

/** The settings that the Settings view has no room for. */

function currency(): Html {
  const other: string = secondCurrency.get();
  return xRow('🪙', 'Currency', call('v5Cur'), other ? html`KES and ${other}` : html`KES only`);
}

/** Larger text is kept with the language; here it shows on the page. */
const isBig = (): boolean => document.documentElement.classList.contains('qz-big2');

/**
 * The two actions run in this order for a reason: v37Settings rebuilds the sheet from isBig(), so
 * the size has to be changed before it. With the class present, isBig() is true and "Large" is the
 * pressed button.
 */
const textSize = (): Html =>
  html`<div class="x-row set-size"><span class="x-row-i">${ki('textsize')}</span><span class="x-row-t"><b>Text size</b
  ><small>Larger text for older eyes and bright sun</small></span>${choices(
    'Text size',
    [false, true].map(big => ({
      text: label(big ? 'Large' : 'Normal'),
      chosen: big === isBig(),
      action: [call('v37Big', big), call('v37Settings')],
    })),
  )}</div>`;

/**
 * Also serves as its own refresh, since the text size buttons call it again. A language code that
 * is not in V37_LANGS reads as English, and without SV.shop the row for the weekly summary is left
 * out.
 */
export function v37Settings(): void {
  openSheet(
    html`${sheetHead(html`${ki('settings', 'e')} Settings`)}<div class="x-card">${xRow(
      '🌐',
      'Language',
      call('langPick'),
      html`${V37_LANGS.find(([code]) => code === S.lang)?.[1] ?? 'English'}`,
    )}${currency()}${textSize()}${
      SV.shop &&
      xRow(
        '📊',
        'Weekly summary by SMS',
        call('v37Weekly'),
        'Views, followers, saves and bookings — every Monday',
      )
    }${xRow('⬇', 'Offline map', call('goOffline'))}</div>`,
  );
}
