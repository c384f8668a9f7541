/*
 * Lists timed sales on a sheet, provided that the livesales module is there. A running sale is
 * marked LIVE and tells when it ends; one that is still to come tells when it starts. A tap on a
 * row closes the sheet and opens that sale's web page, found by its id.
 */
import { webBase } from '../../places/sharing/links';
import { qzMod } from '../../server/link/modules';
import { openPage } from '../../server/requests/open-page';
import { momentOf } from '../../shell/calendar/dates';
import { byWhen, hourThere } from '../../shell/calendar/deadline';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { toast } from '../../shell/toast';
import type { LiveSale } from './types';

/** Sales of the town's makers that last for an hour or two. */

const row = ({ id, live, title, business, starts, ends }: LiveSale): Html =>
  html`<button class="x-row" ${tap(call('closeSheet'), call('openExt', `${webBase()}/live-sales/?s=${id}`))}><span class="x-row-t"><b>${
    live && html`<span class="bad">● LIVE</span> `
  }${title}</b><small>${business?.name} · ${live ? html`ends ${hourThere(momentOf(ends))}` : byWhen(starts)}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

/** Timed sales by makers of the town. */
export function v316Live(): Promise<void> | void {
  // Without the module nothing is requested: a toast is the whole answer, which is why the return
  // type allows void beside the promise.
  if (!qzMod('livesales')) return toast(html`Coming soon to Marhalo Zandrel`);
  return openPage<LiveSale[]>(
    'live-sales',
    sales =>
      html`${sheetHead(html`Live sales`, { sub: html`Timed sales by Zandrel makers` })}${
        sales.length
          ? html`<div class="x-card">${sales.map(row)}</div>`
          : empty(html`No live sales right now.`)
      }`,
  );
}
