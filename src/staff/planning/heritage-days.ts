/*
 * Lists the heritage days that guests asked for and lets the team put a price on each. The price
 * has three meanings: undefined is not answered yet, 0 is a refusal shown as “no price this time”,
 * and anything above 0 is an offer. A card counts as done once the price is 0 or the guest has
 * answered; until then an offer can still be changed. Giving and changing use the same sheet,
 * which starts from the usual price or from the former offer, and a successful post loads the list
 * again.
 */
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { dial, empty, peopleText, sheetHead } from '../../shell/parts/parts';
import { workCard } from '../../shell/parts/work-card';
import { closeSheetOf, isOpen, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import type { HeritageDay } from './types';

/** Guests ask for a day among the heritage sites; the team puts it together and says what it costs. */

const row = ({
  id,
  sites,
  date,
  people,
  kind,
  note,
  hours,
  price,
  agreed,
  usual,
  who,
  phone,
}: HeritageDay): Html =>
  workCard(
    '🕌',
    html`${sites}`,
    dotted(
      who,
      phone && dial(`+${phone}`),
      nice(date),
      peopleText(people),
      label(kind === 'private' ? 'Private' : 'Shared'),
      html`about ${hours} hours`,
      note && html`“${note}”`,
      price === undefined
        ? html`usually about ${money0(usual)}`
        : price
          ? money0(price)
          : html`no price this time`,
      agreed !== undefined && html`<b>${agreed ? html`The guest comes` : html`The guest does not come`}</b>`,
    ),
    html`${price === undefined && html`<button class="btn" aria-label="Give a price: ${sites}" ${tap('heritagePrice', id, sites, usual)}>Give a price</button>`}${
      Boolean(price) &&
      agreed === undefined &&
      html`<button class="btn" aria-label="Change the price: ${sites}" ${tap('heritagePrice', id, sites, price!, price!)}>Change the price</button>`
    }`,
    { done: price !== undefined && (price === 0 || agreed !== undefined), code: id },
  );

/** The days that somebody has asked for. */
export const heritageDays = (): Promise<void> =>
  openPage<{ days: HeritageDay[] }>(
    'team/heritage-days',
    ({ days }) =>
      html`${sheetHead(html`Heritage days`)}${days.length ? html`${days.map(row)}` : empty(html`None yet.`, false)}`,
  );

/** Asks for the price; `was` is a wrong one that its guest has not answered. */
export const heritagePrice = (id: number, sites: string, usual: number, was?: number): void =>
  openSheet(
    html`${sheetHead(html`Give a price`, { sub: sites })}<form novalidate ${on('submit', 'heritagePriceGo', id, self, was)}>${field(
      'price',
      'price',
      'Price of the whole day in KES',
      { value: String(usual), more: html`min="1" required` },
    )}<button class="btn gold wide">Send</button></form>`,
    'sheet2',
  );

/**
 * The id and the former price come from the operation on the form, around the form element itself.
 * Without a former price this is a first answer.
 */
export async function heritagePriceGo(id: number, form: HTMLFormElement, was?: number): Promise<void> {
  await sendForm(form, 'price', async () => {
    // The field gives text, so it is made a number. The former price goes along as “was”: changing
    // 9000 to 8000 posts price 8000 and was 9000, while a first answer leaves “was” undefined and
    // JSON drops it.
    await api('POST', `team/heritage-days/${id}`, { price: Number(typed(form, 'price')), was });
    toast(html`Sent: the guest reads the price now`);
    // Comes after the post, so a failure leaves the sheet open with the price still in it. The
    // list is loaded again only while its own sheet is open beneath.
    if (closeSheetOf(form) && isOpen('sheet')) await heritageDays();
  });
}
