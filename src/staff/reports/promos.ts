/*
 * Shows the adverts that wait for the team and sends its yes or no. Each advert is a card, and
 * only a paid one has buttons. A yes is sent straight from the card, while a no first opens a
 * second sheet that asks for the reason. Both go to the same address, told apart by `reject` in
 * the body, and the list is then loaded again.
 */
import { answeredFirst } from '../../server/changed/changed';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { fieldError, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { workCard } from '../../shell/parts/work-card';
import { closeSheetOf, isOpen, openSheet } from '../../shell/sheets/sheets';
import type { WaitingPromo } from './types';

/** Adverts that businesses have booked, before guests see them. */

/** Adverts of partners that wait for a yes. */
export const v3PromoQ = (): Promise<void> =>
  openPage<WaitingPromo[]>(
    'team/promos/pending',
    all =>
      html`${sheetHead(html`📣 Partner promos`)}${all.length ? all.map(promo) : empty(html`Nothing waiting.`, false)}`,
  );

/**
 * Only at this value of `pending` does a card offer its two buttons; at 1 it just says that it is
 * not paid yet.
 */
const PAID = 2;

const promo = ({ id, title, biz, starts, ends, pending, line }: WaitingPromo): Html =>
  workCard(
    '📣',
    html`${title}`,
    html`${dotted(biz, `${nice(starts)} → ${nice(ends)}`, pending === PAID ? html`paid` : html`not paid yet`)}<br>${line}`,
    html`${
      pending === PAID &&
      html`<button class="btn" ${tap('promoDecide', id, self)}>Put live</button><button class="btn" aria-label="Refuse ${title}" ${tap(
        'promoNo',
        id,
        title,
      )}>✕</button>`
    }`,
    { code: id },
  );

export const promoDecide = (id: number, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    // A failed request is handed to answeredFirst, and the list opens again only if that does not
    // throw in turn.
    await oneTap<object>(`team/promos/${id}/approve`, {}).catch(answeredFirst);
    await v3PromoQ();
  });

/** Its business reads why, and has its money back. */
export const promoNo = (id: number, title: string): void =>
  openSheet(
    html`${sheetHead(html`Refuse the advert`, { sub: title })}<form novalidate ${on('submit', 'promoNoGo', id, self)}><label class="field">Why<textarea name="reason" rows="3" maxlength="200"></textarea></label><button class="btn gold wide">Refuse, and give the money back</button></form>`,
    'sheet2',
  );

/**
 * An empty reason stops here with an error at the field, before anything is sent.
 */
export async function promoNoGo(id: number, form: HTMLFormElement): Promise<void> {
  const reason = typed(form, 'reason');
  if (!reason) return fieldError(form, 'reason', 'Say why');
  await sendForm(form, 'reason', async () => {
    await oneTap<object>(`team/promos/${id}/approve`, { reject: true, reason }).catch(answeredFirst);
    closeSheetOf(form);
    // The reason was asked in sheet2, which is closed by now. If the sheet beneath is still open,
    // the list is loaded into it again; otherwise the refusal was begun elsewhere and v345Open is
    // run.
    if (isOpen('sheet')) await v3PromoQ();
    else await run(call('v345Open'));
  });
}
