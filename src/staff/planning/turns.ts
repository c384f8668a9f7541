/*
 * Draws a list of people for each kind of job and records that somebody has been given one. The
 * order comes from the server and is numbered as it arrives; nothing here sorts. Only the first in
 * a list gets a Done button, which hands the kind and the person's id to markTurnDone. That posts
 * them and loads the sheet again, so the next order is the server's too.
 */
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { withDays } from '../../shell/calendar/dates';
import { type Html, html, label as word } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import { stillOpen } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import type { Turns } from './types';

/** Jobs go round: whoever waited longest gets the next one. */

const list = ({ kind, label, order }: Turns): Html =>
  html`<section class="x-group"><h3>${serverText(label)}</h3>${
    order.length
      ? html`<div class="x-card">${order.map(({ id, name, last }, at) =>
          xTold(
            String(at + 1),
            name,
            last ? html`last job ${withDays(last)}` : html`no job yet`,
            at === 0 &&
              html`<button class="btn" aria-label="Done: ${name}" ${tap('markTurnDone', kind, id, self)}>${word('Done|button')}</button>`,
          ),
        )}</div>`
      : html`<p class="mut">No one listed yet.</p>`
  }</section>`;

/** Whose turn it is to get a job. */
export const k32TeamTurns = (): Promise<void> =>
  openPage<{ turns: Turns[] }>(
    'team/turns',
    ({ turns }) =>
      html`${sheetHead(html`Fair turns`, {
        sub: html`Whoever waited longest goes first. Tap Done after giving them a job.`,
      })}${turns.map(list)}`,
  );

export const markTurnDone = (
  kind: string,
  provider_id: number,
  button: HTMLButtonElement,
): Promise<boolean> =>
  sendOnce(button, async () => {
    // A rejected post skips the redraw below. After a successful one the sheet is loaded again
    // only while it is still open, so that whoever has moved on is not pulled back.
    await api('POST', 'team/turns', { kind, provider_id });
    if (stillOpen(button)) await k32TeamTurns();
  });
