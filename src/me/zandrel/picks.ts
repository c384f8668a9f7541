/*
 * Shows the businesses picked by the team as rows on a sheet, each with its label and the reason.
 * openPage gets the path picks and a callback that draws the answer; a tap on a row closes the
 * sheet and opens the business's web page by its slug.
 */
import { webBase } from '../../places/sharing/links';
import { openPage } from '../../server/requests/open-page';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import type { BusinessPick } from './types';

/** The businesses that the team picks out, and why. */

const row = ({ slug, name, label, why }: BusinessPick): Html =>
  html`<button class="x-row" ${tap(call('closeSheet'), call('openExt', `${webBase()}/${slug}`))}><span class="x-row-t"><b>${name}</b><small>★ ${serverText(label)} — ${serverText(why)}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

/**
 * An empty answer gets a line of text instead of a card without rows.
 */
export const v316Picks = (): Promise<void> =>
  openPage<BusinessPick[]>(
    'picks',
    picks =>
      html`${sheetHead(html`Marhalo Zandrel picks`, {
        sub: html`Marhalo Zandrel sells nothing itself — these businesses stand out, and here is why.`,
      })}${
        picks.length
          ? html`<div class="x-card">${picks.map(row)}</div>`
          : empty(html`The team chooses new picks each week.`)
      }`,
  );
