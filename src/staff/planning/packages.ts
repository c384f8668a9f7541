/*
 * Lists requests for a package price and lets those who may answer give one. The server decides
 * through can_answer which cards get a button, and the status, not the price, decides what a card
 * says: an answered one shows its price, an open one has none yet, and any other reads as no price
 * this time. The button opens a second sheet over the list. Once the price is posted that sheet
 * closes and the list is loaded again, so the card shows its new state.
 */
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { dotted, type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { empty, nightsText, sheetHead } from '../../shell/parts/parts';
import { workCard } from '../../shell/parts/work-card';
import { closeSheetOf, isOpen, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { PackageAsk } from './types';

/** Guests ask for one price for a house and what goes with it. */

const row = ({
  id,
  title,
  nights,
  extras,
  note,
  status,
  price = 0,
  can_answer,
  who,
  usual,
}: PackageAsk): Html =>
  workCard(
    '🛏',
    html`${title}`,
    dotted(
      who,
      nightsText(nights),
      extras.map(serverText).join(', '),
      note && html`“${note}”`,
      usual && html`${money0(usual)} one by one`,
      status === 'answered'
        ? money0(price)
        : status === 'open'
          ? html`no price yet`
          : html`no price this time`,
    ),
    html`${can_answer && html`<button class="btn" aria-label="Give a price: ${title}" ${tap('k32PkgAns', id, title)}>Give a price</button>`}`,
    { code: id },
  );

/** Packages whose price somebody has asked for. */
export const k32Pkgs = (): Promise<void> =>
  openPage<{ requests: PackageAsk[] }>(
    'package-requests',
    ({ requests }) =>
      html`${sheetHead(html`Package price asks`)}${
        requests.length ? html`${requests.map(row)}` : empty(html`None yet.`, false)
      }`,
  );

/**
 * The title serves only as the line under the heading; the id alone goes on to pricePackage. The
 * field starts empty, as no price is suggested here.
 */
export const k32PkgAns = (id: number, title: string): void =>
  openSheet(
    html`${sheetHead(html`Give a price`, { sub: title })}<form novalidate ${on('submit', 'pricePackage', id, self)}>${field(
      'price',
      'price',
      'Package price in KES (the same for everyone)',
      { more: html`min="1" required` },
    )}<button class="btn gold wide">Send</button></form>`,
    'sheet2',
  );

/**
 * Gets the id from the operation on the form and the form itself through self, in that order.
 */
export async function pricePackage(id: number, form: HTMLFormElement): Promise<void> {
  await sendForm(form, 'price', async () => {
    // The typed text becomes a number before it is posted, so the server receives 12000 and not
    // “12000”.
    await api('POST', `package-requests/${id}/answer`, { price: Number(typed(form, 'price')) });
    toast(html`Sent. It goes live once the team checks it.`);
    // Reached only after a successful post. The list is loaded anew if it is still open beneath,
    // since the cards are drawn from the server’s answer and do not change by themselves.
    if (closeSheetOf(form) && isOpen('sheet')) await k32Pkgs();
  });
}
