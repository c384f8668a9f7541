import { openPage } from '../../server/requests/open-page';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import type { TonightDeal } from './types';

/** Last-minute deals for today and tomorrow. */

const row = ({ item_id, title, business, was, now, pct }: TonightDeal): Html =>
  html`<button class="x-row" ${tap('openListed', item_id)}><span class="x-row-t"><b>${title}</b><small>${business} · <s>${money(
    was,
  )}</s> <b>${money(now)}</b> · −${pct}%</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

/** Last-minute deals for today and tomorrow. */
export const v314Tonight = (): Promise<void> =>
  openPage<TonightDeal[]>(
    'tonight',
    deals =>
      html`${sheetHead(html`Tonight in Zandrel`, { sub: html`Last-minute deals for today and tomorrow` })}${
        deals.length
          ? html`<div class="x-card">${deals.map(row)}</div>`
          : empty(html`No last-minute deals right now.`)
      }`,
  );
