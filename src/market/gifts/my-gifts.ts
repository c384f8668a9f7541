/*
 * Shows two sheets about the signed-in account: the gifts it has sent and the points it has
 * earned. Both go through `ofAccount`, which checks signal and account, fetches the answer and
 * hands it to a function that draws the sheet. Nothing is kept here, so every opening reads the
 * server anew. From a gift's row its code can be shared or sent to another number. The latter
 * opens a second sheet over the list, and the list is read again when that has worked.
 */
import './gifts.css';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { money, money0 } from '../../shell/text/money';
import { stuLocal } from '../../shell/text/phone';
import { joined } from '../../shell/text/text';
import { serverText, wholeText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import type { PointsAnswer, Voucher } from './types';

/** What somebody has given, and the points that they have earned. */

/** Opens a sheet with what an account has on the server; without signal or account it says so. */
async function ofAccount<T>(
  path: string,
  again: 'v3Gifts' | 'v3Points',
  sheet: (answer: T) => Html,
): Promise<void> {
  // Signal is checked before the account, so nobody is asked to sign in while offline. `again`
  // must name the operation that opens this same sheet, as `needAccount` is given it as the call
  // to come back to.
  if (!SV.on) return void xOffline();
  if (!needAccount(call(again))) return;
  try {
    // The sheet opens only once the answer is there, so a failed request leaves the screen as it
    // was and is told instead.
    openSheet(sheet(await api<T>('GET', path)));
  } catch (error) {
    tell(error);
  }
}

/**
 * Whatever is neither live nor failed still waits for its payment. A live gift that is used up
 * also says what is left of it.
 */
const left = ({ status, balance }: Voucher): Html => {
  if (status === 'live') return html`${money0(balance)} left`;
  return status === 'failed' ? html`not paid` : html`waits for its payment`;
};

/**
 * Only a live gift with something left on it can be passed on, so the others get no buttons. The
 * phone may be missing and then counts as empty text.
 */
const gift = (voucher: Voucher): Html =>
  html`<div class="x-row"><span class="x-row-t"><b>${voucher.to_name} · ${money0(voucher.amount)}</b><small>${dotted(stuLocal(voucher.to_phone ?? ''), voucher.code, left(voucher))}</small></span>${
    voucher.status === 'live' &&
    voucher.balance > 0 &&
    html`<button class="x-ib" aria-label="${html`Another number for ${voucher.to_name}`}" ${tap('giftNumber', voucher.code, voucher.to_phone ?? '')}>${ki('pencil')}</button><button class="x-ib" aria-label="${html`Send the code for ${voucher.to_name}`}" ${tap('giftShare', voucher.code)}>${ki('share')}</button>`
  }</div>`;

export const v3Gifts = (): Promise<void> =>
  ofAccount<Voucher[]>(
    'me/vouchers',
    'v3Gifts',
    list =>
      html`${sheetHead(html`🎁 Gifts I sent`)}${
        list.length ? html`<div class="x-card">${list.map(gift)}</div>` : empty(html`None yet.`, false)
      }<button class="btn wide gf-m" ${tap('v3Gift')}>Gift a trip</button>`,
  );

/** The code went to a wrong number. */
export const giftNumber = (code: string, phone: string): void =>
  openSheet(
    html`${sheetHead(html`Send the gift to another number`, {
      sub: html`They get a new code. The old one stops working.`,
    })}<form novalidate ${on('submit', 'giftNumberGo', code, self)}>${field(
      'phone',
      'to_phone',
      html`Their phone`,
      {
        value: stuLocal(phone),
        more: html`autocomplete="off" placeholder="07… or +44…"`,
      },
    )}<button class="btn gold wide">Send a new code</button></form>`,
    'sheet2',
  );

export const giftNumberGo = (code: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'to_phone', async () => {
    // Without an answer the form stays open with the number still in it. After success the list
    // has to be read again, because the buttons in its rows carry the old code.
    if (!(await oneTap(`vouchers/${code}/number`, { to_phone: typed(form, 'to_phone') }))) return;
    closeSheetOf(form);
    await v3Gifts();
  });

/**
 * The first ten characters of the time are its day, "2026-01-01 10:00" giving "2026-01-01". A gain
 * gets a plus sign, 90 becoming "+90", while a loss brings its own minus.
 */
const entry = ({ delta, reason, ref, created_at }: PointsAnswer['log'][number]): Html =>
  html`<div class="x-row"><span class="x-row-t"><b>${joined(serverText(reason), wholeText(ref))}</b><small>${nice(created_at.slice(0, 10))}</small></span><b class="${
    delta > 0 && 'good'
  }">${delta > 0 && '+'}${delta}</b></div>`;

/** The person's points, and how they came. */
export const v3Points = (): Promise<void> =>
  ofAccount<PointsAnswer>(
    'me/points',
    'v3Points',
    ({ balance, pct, log }) =>
      html`${sheetHead(html`⭐ Zandrel points`)}<p class="x-aside gf-p"><span>Your points</span><b>${balance}</b><small>${balance < 0 ? html`the next points make up for it` : html`= ${money(balance)} off`}</small></p><p>${html`Earn ${pct}% back on every booking with any Marhalo Zandrel partner — stays, boats, food, crafts — once you have had it. Spend them on your next booking with any partner (tick "Use my points").`}</p><p class="mut">Points don’t pay boat taxis, group trips, packages, a share of a split bill or the rest of a deposit.</p>${
        log.length > 0 && html`<div class="x-card">${log.map(entry)}</div>`
      }`,
  );
