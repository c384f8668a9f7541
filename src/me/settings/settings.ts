import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { hookPoint } from '../../shell/hooks';
import { type Html, html, isEmpty } from '../../shell/markup';
import { type Action, allBuilt, call, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { xGroup, xRow } from '../../shell/rows';
import { S } from '../../shell/state';
import { type SaverMode, saverMode, saverSet } from '../../shell/storage/data-saver';
import { money0 } from '../../shell/text';
import { v30View } from '../../shell/views/view-head';
import { passkeys, showPasskeys } from '../sign-in/passkeys';
import { inSecondCurrency, type SecondCurrency, secondCurrency } from './second-currency';

/** The Settings view. */

export interface Choice {
  label: string;
  chosen: boolean;
  action: Action;
}

/** One setting with its choices side by side; choices whose work isn't there leave nothing. */
export const setting = (title: string, choices: Choice[], note?: string): Html | false =>
  choices.every(({ action }) => allBuilt(action)) &&
  html`<div class="set-row"><b>${title}</b><div class="x-choices" role="group" aria-label="${title}">${choices.map(
    ({ label, chosen, action }) =>
      html`<button aria-pressed="${String(chosen)}" ${tap(action)}>${label}</button>`,
  )}</div>${note && html`<p class="mut">${note}</p>`}</div>`;

const LANGUAGES = ['en', 'sw', 'it', 'de', 'fr'];
const CURRENCIES: SecondCurrency[] = ['', 'USD', 'EUR', 'GBP'];

const pricesAndLanguage = (): Html =>
  html`<section class="x-group"><h3>Prices and language</h3><div class="x-card">${setting(
    'Currency',
    CURRENCIES.map(code => ({
      label: code || 'KES',
      chosen: code === secondCurrency.get(),
      action: call('v42Cur', code),
    })),
    `Example: ${inSecondCurrency(money0(5000), 5000)}`,
  )}${setting(
    'Language',
    LANGUAGES.map(lang => ({
      label: lang.toUpperCase(),
      chosen: lang === S.lang,
      action: call('qzSetLang', lang),
    })),
  )}</div></section>`;

const account = (): Html =>
  xGroup('Account', [
    xRow('🗓', 'My trips', call('v42Trips', 0)),
    xRow('♡', 'Saved', call('v30Saved')),
    xRow('🧺', 'Kikapu', call('v30Cart')),
    xRow('⚙️', 'More settings (text size, offline maps…)', call('openSettings')),
  ]);

const SAVER: [SaverMode, string][] = [
  ['auto', 'Automatic'],
  ['on', 'On'],
  ['off', 'Off'],
];

const dataSaver = (): Html =>
  html`<section class="x-group"><div class="x-card">${setting(
    'Data saver',
    SAVER.map(([mode, label]) => ({
      label,
      chosen: mode === saverMode(),
      action: call('chooseSaver', mode),
    })),
    'Smaller photos and no autoplaying video. Automatic turns it on for 2G and when your phone asks to save data.',
  )}</div></section>`;

export function chooseSaver(mode: SaverMode): void {
  saverSet(mode);
  v42Settings();
}

/** The sections of the view; features add theirs. */
export const settingsSections = hookPoint(
  'settingsSections',
  (): Html[] => [pricesAndLanguage(), account(), dataSaver(), passkeys()],
  ['sms alerts', 'reminders', 'how we reach you'],
);

export function v42Settings(): void {
  draw(v30View('k42set', 'Settings'), html`${settingsSections().filter(section => !isEmpty(section))}`);
  void showPasskeys();
}

/** Chooses the currency that stands beside the shillings. */
export function v42Cur(code: SecondCurrency): void {
  secondCurrency.set(code);
  v42Settings();
  // The phone's own choice counts; the account only remembers it for other phones.
  if (SV.on && SV.user) api('PATCH', 'me/currency', { cur: code }).catch(() => {});
}
