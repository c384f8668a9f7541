import './gifts.css';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money, money0 } from '../../shell/text/money';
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
  if (!SV.on) return void xOffline();
  if (!needAccount(call(again))) return;
  try {
    openSheet(sheet(await api<T>('GET', path)));
  } catch (error) {
    tell(error);
  }
}

const left = ({ status, balance }: Voucher): Html => {
  if (status === 'live') return html`${money0(balance)} left`;
  return status === 'failed' ? html`not paid` : html`waits for its payment`;
};

const gift = (voucher: Voucher): Html =>
  html`<div class="x-row"><span class="x-row-t"><b>${voucher.to_name} · ${money0(voucher.amount)}</b><small>${voucher.code} · ${left(voucher)}</small></span>${
    voucher.status === 'live' &&
    voucher.balance > 0 &&
    html`<button class="x-ib" aria-label="${html`Send the code for ${voucher.to_name}`}" ${tap('giftShare', voucher.code)}>${ki('share')}</button>`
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
