import { modAdmin } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { moment } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { redraw } from '../../shell/page';
import { figure, figures } from '../../shell/parts/figures';
import { sheetHead } from '../../shell/parts/parts';
import { shownPart } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { firstWaits } from '../waits';
import { heldPayouts } from './case';
import { list, row } from './rows';
import type { TownToday } from './types';

/** What the office looks at first in the morning: the day's money, what waits for a person, and whether all runs. */

/** How the town is doing today, for the team. */
export const v7Panel = (): Promise<void> => openPage<TownToday>('team/today', panel);

const panel = (today: TownToday): Html =>
  html`<div id="v7today">${sheetHead(html`🧭 Today at Marhalo Zandrel`)}${firstWaits(today.waits ?? [], MOST)}${figures(...numbers(today))}${list(html`Systems`, systems(today))}${
    today.backup_ok && html`<p class="mut">${serverText(today.backup_ok)}</p>`
  }${
    modAdmin() &&
    html`<div class="x-two"><button class="btn" ${tap('v7Rec')}>Money matching</button><button class="btn" ${tap('v7Pay')}>Payouts due</button></div>`
  }</div>`;

/** So many of those who wait stand over the figures. */
const MOST = 5;

/** Whoever comes back to the panel, or to the held payouts, has dealt with some of it meanwhile. */
export async function officeAgain(): Promise<void> {
  const today = await api<TownToday>('GET', 'team/today').catch(() => undefined);
  if (!today) return;
  redraw(shownPart('v7today') ?? null, panel(today));
  redraw(shownPart('csHeld') ?? null, heldPayouts(today));
}

/** Something that should be none. */
const waits = (name: Word, n: number, opens?: Action | false): Html =>
  figure(name, n, undefined, { warns: n > 0, opens });

const numbers = (today: TownToday): Html[] => {
  const matching = modAdmin() && call('v7Rec');
  return [
    figure('Bookings today', today.bookings_today),
    figure('Money today', money(today.money_today)),
    waits('Payments failed today', today.failed_today, matching),
    waits('Waiting on M-Pesa 30 min+', today.waiting_payment, matching),
    waits('Not confirmed after 3 h', today.not_confirmed),
    waits('Chats unanswered 1 h+', today.chats_unanswered),
    waits('Waiting for approval', today.approvals, call('xTeam')),
    waits('Reports to handle', today.reports_new, call('v3FieldIn')),
    waits('Payouts on hold', today.holds, call('v3Case')),
    figure('Refunds this week', money(today.refunds_week)),
  ];
};

const onOff = (on: boolean, off = html`off`): Html => (on ? html`on` : off);
const when = (time: string | null): Html => (time ? html`${moment(time)}` : html`never`);

const systems = (today: TownToday): Html[] => [
  row(html`M-Pesa`, serverText(today.mpesa_mode)),
  row(html`SMS`, onOff(today.sms_on)),
  row(html`App push`, onOff(today.push_on, html`off — add Firebase in Settings`)),
  row(html`Automatic payouts`, onOff(today.payout_auto)),
  row(html`Cron last ran`, when(today.cron_last)),
  row(html`Last backup`, when(today.backup_last)),
];
