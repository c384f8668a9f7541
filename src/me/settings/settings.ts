/*
 * Draws the Settings view and carries out two of its choices, the currency and the data saver.
 * settingsSections gathers the sections, v42Settings drops the empty ones and draws the rest, and
 * then the parts that need the server fill themselves in. The choices take effect by storing the
 * value first and drawing again, since the pressed button is worked out anew from the stored state
 * each time. The helper for choices side by side also serves other sheets.
 */
import '../me.css';
import './settings.css';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { hookPoint } from '../../shell/hooks';
import { type Html, html, isEmpty, label, nothing, type Part } from '../../shell/markup';
import { type Action, asList, call, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { xGroup, xRow } from '../../shell/parts/rows';
import { S } from '../../shell/state';
import { type SaverMode, saverMode, saverSet } from '../../shell/storage/data-saver';
import { V37_LANGS } from '../../shell/text/languages';
import { money0 } from '../../shell/text/money';
import { redraw } from '../../shell/views/redraw';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { passkeys, showPasskeys } from '../sign-in/passkeys';
import {
  CURRENCIES,
  inSecondCurrency,
  ratesOf,
  type SecondCurrency,
  secondCurrency,
} from './second-currency';
import { showSmsAlerts, smsAlerts } from './sms-alerts';

/** The Settings view. */

interface Choice {
  text: Part;
  /**
   * Sets aria-pressed and nothing more. The caller has to see to it that one choice holds, as it
   * is not checked here.
   */
  chosen: boolean;
  /**
   * Several actions run from one tap in the order given; a single one is made into a list first.
   */
  action: Action | readonly Action[];
}

/** Choices side by side, of which one holds. */
export const choices = (title: Word, all: readonly Choice[]): Html =>
  html`<div class="seg x-choices" role="group" aria-label="${label(title)}">${all.map(
    ({ text, chosen, action }) =>
      html`<button aria-pressed="${String(chosen)}" ${tap(...asList(action))}>${text}</button>`,
  )}</div>`;

/** One setting. */
const setting = (title: Word, all: readonly Choice[], note?: Part): Html =>
  html`<div class="set-row"><b>${label(title)}</b>${choices(title, all)}${note && html`<p class="mut">${note}</p>`}</div>`;

/**
 * The example goes through the same function as the real prices: at a rate of 0.0068 euros, 5,000
 * shillings read "KES 5,000 (≈€34)". With no second currency chosen the text comes back unchanged.
 * The empty code in CURRENCIES stands for shillings alone and is shown as KES.
 */
const pricesAndLanguage = (): Html =>
  html`<section class="x-group"><h3>Prices and language</h3><div class="x-card">${setting(
    'Currency',
    CURRENCIES.map(code => ({
      text: code || 'KES',
      chosen: code === secondCurrency.get(),
      action: call('v42Cur', code),
    })),
    html`${html`Example: ${inSecondCurrency(money0(5000), 5000)}`}. A rough guide: the rates of today may differ. ${ratesOf()}`,
  )}${setting(
    'Language',
    V37_LANGS.map(([lang, name]) => ({
      text: name,
      chosen: lang === S.lang,
      action: call('qzSetLang', lang),
    })),
  )}</div></section>`;

const account = (): Html =>
  xGroup('Account', [
    xRow('🗓', 'My trips', call('v42Trips', 0)),
    xRow('♡', 'Saved|list', call('v30Saved')),
    xRow('🧺', 'Cart', call('v30Cart')),
    xRow('⚙️', 'More settings (text size, offline maps…)', call('v37Settings')),
  ]);

/**
 * The order here is the order of the buttons. The first item is the mode that gets stored, the
 * second the word on the button.
 */
const SAVER: [SaverMode, Word][] = [
  ['auto', 'Automatic'],
  ['on', 'On'],
  ['off', 'Off'],
];

const dataSaver = (): Html =>
  html`<section class="x-group"><div class="x-card">${setting(
    'Data saver',
    SAVER.map(([mode, name]) => ({
      text: label(name),
      chosen: mode === saverMode(),
      action: call('chooseSaver', mode),
    })),
    html`Smaller photos and no autoplaying video. Automatic turns it on for 2G and when your phone asks to save data.`,
  )}</div></section>`;

/**
 * Draws the whole view again after storing, because saverMode() is asked during the drawing to
 * find the pressed button.
 */
export function chooseSaver(mode: SaverMode): void {
  saverSet(mode);
  v42Settings();
}

/**
 * Gives nothing for a guest, and v42Settings then filters the section out, so no empty card is
 * left.
 */
const reached = (): Html =>
  SV.user
    ? html`<div class="x-card">${xRow(
        '📣',
        'How we reach you',
        call('qzwChannels'),
        'SMS, WhatsApp, email or the app — for bookings, reminders, messages, stock and papers',
      )}</div>`
    : nothing;

/** The sections of the view; features add theirs. */
export const settingsSections = hookPoint(
  'settingsSections',
  (): Html[] => [reached(), pricesAndLanguage(), smsAlerts(), account(), dataSaver(), passkeys()],
  ['reminders'],
);

/** The page of settings. */
export function v42Settings(): void {
  // Has to come before the two calls below: showSmsAlerts looks for the list "smsList", which this
  // drawing puts on the page with a loading line in it.
  draw(v30View('k42set', 'Settings'), html`${settingsSections().filter(section => !isEmpty(section))}`);
  // Not awaited, so the view can be used while the answers are on their way and a slow one does
  // not hold up the other.
  void showSmsAlerts();
  void showPasskeys();
}

/** Chooses the currency that stands beside the shillings. */
export function v42Cur(code: SecondCurrency): void {
  // Stored before redraw, because inSecondCurrency reads the stored code whenever a price is
  // written; the other way round the old currency would stay on the page.
  secondCurrency.set(code);
  redraw();
  // The phone's own choice counts; the account only remembers it for other phones.
  if (SV.on && SV.user) api('PATCH', 'me/currency', { cur: code }).catch(() => {});
}
