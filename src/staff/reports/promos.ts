import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { workCard } from '../../shell/parts/work-card';
import type { WaitingPromo } from './types';

/** Adverts that businesses have booked, before guests see them. */

export const v3PromoQ = (): Promise<void> =>
  openPage<WaitingPromo[]>(
    'team/promos/pending',
    all =>
      html`${sheetHead(html`📣 Partner promos`)}${all.length ? all.map(promo) : empty(html`Nothing waiting.`, false)}`,
  );

const PAID = 2;

const promo = ({ id, title, biz, starts, ends, pending, line }: WaitingPromo): Html =>
  workCard(
    '📣',
    html`${title}`,
    html`${dotted(biz, `${nice(starts)} → ${nice(ends)}`, pending === PAID ? html`paid` : html`not paid yet`)}<br>${line}`,
    html`${
      pending === PAID &&
      html`<button class="btn" ${tap('promoDecide', id, false, self)}>Put live</button><button class="btn plain" aria-label="Refuse ${title}" ${tap(
        'promoDecide',
        id,
        true,
        self,
      )}>✕</button>`
    }`,
  );

/** Puts it live, or refuses it at the second tap: then its money goes back. */
export async function promoDecide(id: number, reject: boolean, button: HTMLButtonElement): Promise<void> {
  if (reject && !button.dataset.sure) button.ariaLabel = null;
  if (reject && !sure(button, 'Refuse it?')) return;
  await sendOnce(button, async () => {
    await oneTap<object>(`team/promos/${id}/approve`, reject ? { reject } : {});
    await v3PromoQ();
  });
}
