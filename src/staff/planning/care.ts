/*
 * Runs a desk where staff look up a caller, turn what was asked for into priced lines, and post
 * those lines to get a private link. The lines live in one module-wide object, so they outlast the
 * sheet that shows them and are dropped at the next opening only after a link was made. Parsing
 * replaces the lines and reads their day prices before drawing, since costs are then worked out
 * without waiting. Finding a caller only fills the phone field; sending reads that field again, so
 * the two forms are joined through the page and not through a variable.
 */
import type { BasketAnswer } from '../../market/basket/types';
import './care.css';
import { itemBySrv } from '../../places/catalogue/find';
import { ORDER_TXT } from '../../places/orders/order-words';
import { costOfSold, readPrices } from '../../places/prices/day-prices';
import { api } from '../../server/requests/api';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { dayIn, nice } from '../../shell/calendar/dates';
import { dayWord } from '../../shell/calendar/day-text';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, clear, draw } from '../../shell/page';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { callButton, sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { k35Box } from '../../shell/parts/spoken-box';
import { openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { phoneNumber, stuLocal } from '../../shell/text/phone';
import { serverText } from '../../shell/text/words';
import { row, rows } from '../reports/rows';
import type { Caller, CallerBooking, CareLink, OnDuty } from './types';

/** The care desk: a caller tells what they want, and gets it as a plan behind a private link. */

interface PlanLine {
  /**
   * Serves three uses: it finds the catalogue item for the day prices, works out the cost, and
   * names the item when the plan is posted.
   */
  item_id: number;
  title: string;
  /**
   * For one piece, as the parse answer gave it. It is handed to costOfSold with the day and
   * quantity, so the cost shown may differ from price × qty.
   */
  price: number;
  qty: number;
  /**
   * May be absent. Such a line asks for no day prices and shows no day.
   */
  day?: string;
  time?: string;
}

/** The plan that is being made, and whether its link has been given out. */
const K33_CARE = { lines: [] as PlanLine[], sent: false };

/** Opens the desk; with a number it finds the caller at once. */
export function k33Care(phone = ''): void {
  // The next caller begins with nothing.
  if (K33_CARE.sent) Object.assign(K33_CARE, { lines: [], sent: false });
  // The sheet has to be drawn first: k33CareDraw fills its k33cp box, and k33CareFind reads its
  // k33cf form.
  openSheet(
    html`${sheetHead(html`Customer care`)}<form id="k33cf" class="care-f" novalidate ${on('submit', 'k33CareFind', self)}>${field(
      'text',
      'phone',
      'Caller’s phone or name',
      { value: phone, more: html`autocomplete="off" maxlength="80"` },
    )}<button class="btn" aria-label="Find the caller">Find</button></form><div id="k33cw" role="status"></div><button class="btn wide" ${tap(
      'k33CareNow',
      self,
    )}>Who is available now</button><div id="k33cn" role="status"></div><h3>Build their plan</h3><form novalidate ${on(
      'submit',
      'k33CareParse',
      self,
    )}><div class="field">${k35Box(
      html`<textarea name="text" rows="2" maxlength="1000" dir="auto" aria-label="What they asked for" placeholder="What they asked for, e.g. sunset sail for 4, lobster dinner at 8, 30 samosas"></textarea>`,
    )}</div><button class="btn wide">Find it</button></form><div id="k33cp"></div>`,
  );
  // Brings back the lines of a plan whose link was not made yet, so closing the desk by mistake or
  // choosing a caller by name does not lose them.
  k33CareDraw();
  // Not awaited: the desk is usable while the search runs. The form is fetched from the page
  // because the sheet has only just been drawn.
  if (phone) void k33CareFind($<HTMLFormElement>('k33cf')!);
}

// ---- who calls ----

const visit = ({ arrive, leave, area }: NonNullable<Caller['trip']>): Html =>
  dotted(html`trip ${`${nice(arrive)} – ${nice(leave)}`}`, area);

/**
 * With a code the title becomes a button that opens the case; without one it is plain text. The
 * amount is tested against undefined, so an amount of 0 is still written out.
 */
const booking = ({ title, status, amount, day, code }: CallerBooking): Html =>
  row(
    code ? html`<button class="link" ${tap('v3Case', code)}>${title}</button>` : title,
    amount !== undefined && money0(amount),
    dotted(day && nice(day), label(ORDER_TXT[status])),
  );

/**
 * Three answers are told apart, and the order matters: a list of names to choose from comes first,
 * then one known user, then a new caller. Tapping a name calls k33Care again with its number,
 * which reopens the desk and searches by that number.
 */
const caller = ({ user, trip, orders, named }: Caller): Html =>
  named
    ? html`<p>Which one?</p><div class="x-card">${named.map(({ name, phone }) =>
        xRow(ki('user'), html`${name}`, call('k33Care', `+${phone}`), html`${stuLocal(phone)}`),
      )}</div>`
    : user
      ? html`<p><b>${user.name || '—'}</b>${user.since && html` · ${html`since ${dayIn(user.since, 'dated')}`}`}${trip && html` · ${visit(trip)}`}</p>${rows(orders.map(booking))}`
      : html`<p>New caller. No account needed: the link you send opens for this number only.</p>`;

/**
 * Numbers in the answer come without the plus, so it is put in front here, as it is for the rows
 * of names and for the phone field. Without a user name the button shows the number in its local
 * form.
 */
const toCall = ({ phone, user }: Caller): Html =>
  html`<div class="x-buttons">${callButton(`+${phone}`, html`Call ${user?.name || stuLocal(phone)}`)}</div>`;

/**
 * Used both by the form itself and by k33Care when it is opened with a number.
 */
export const k33CareFind = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'phone', async () => {
    // The former caller goes away before the request, so a failed search does not leave somebody
    // else’s details under the new number.
    clear($('k33cw'));
    // Encoding is needed for the plus of a number: in a query a bare plus is commonly read as a
    // space, while %2B stays a plus.
    const phone = encodeURIComponent(typed(form, 'phone'));
    const found = await api<Caller>('GET', `care/find?phone=${phone}`);
    // The call button is drawn only if the answer carries a phone. A choice between names without
    // one leaves the field as it was typed.
    draw($('k33cw'), html`${caller(found)}${found.phone && toCall(found)}`);
    // The link of their plan is for this number.
    if (found.phone) input(form, 'phone').value = `+${found.phone}`;
  });

/**
 * The most names written for one group: with 11 people on duty the first 8 are shown and the other
 * 3 are left out.
 */
const MOST_NAMES = 8;

/**
 * Goes through sendOnce with its button, as there is no form here to hold on to.
 */
export const k33CareNow = (button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    // A group with nobody in it keeps its line and says “none”, so staff can tell an empty group
    // from one that is not listed.
    const { groups } = await api<OnDuty>('GET', 'care/now');
    draw(
      $('k33cn'),
      html`${groups.map(
        ({ group, who }) =>
          html`<p><b>${serverText(group)}:</b> ${
            who.length
              ? who
                  .slice(0, MOST_NAMES)
                  .map(({ name }) => name)
                  .join(', ')
              : html`none`
          }</p>`,
      )}`,
    );
  });

// ---- their plan ----

export const k33CareParse = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'text', async () => {
    // Read before the request and sent as it stands; the server does the matching and answers with
    // lines, with what it did not find, and with reasons to show.
    const text = typed(form, 'text');
    const asked = { text, planned: true };
    const { lines, missing, kept_in } = await api<BasketAnswer>('POST', 'basket/parse', asked);
    // The new lines take the place of the old ones; nothing is added to them. Only the fields that
    // the plan needs are taken from each item.
    K33_CARE.lines = lines.map(({ item: { id, title, price }, qty, day, time }) => ({
      item_id: id,
      title,
      price,
      qty,
      day,
      time,
    }));
    // New lines have no link yet. With true left over from an earlier plan, the next opening of
    // the desk would throw them away.
    K33_CARE.sent = false;
    // Must finish before the draw below, because costs asks costOfSold directly and cannot wait
    // for prices to arrive.
    await readPrices(
      K33_CARE.lines.flatMap(({ item_id, day }) => {
        // A line whose item is not in the catalogue, or that has no day, is left out of the
        // reading. It stays in the plan all the same.
        const item = itemBySrv(item_id);
        return item && day ? { item, days: [day] } : [];
      }),
    );
    // What was not found is passed on and not stored, so these messages vanish at the next redraw,
    // for example when a line is removed.
    k33CareDraw(missing, kept_in);
  });

/**
 * The one place where a line’s cost is worked out. The rows and the sum both use it, so they
 * cannot disagree.
 */
const costs = ({ item_id, price, qty, day }: PlanLine): number =>
  costOfSold(item_id, { qty, date: day }, price);

/** The price of the day, or the least that a trip costs, may come to something else. */
function line(planned: PlanLine, at: number): Html {
  // The index goes into the remove button. It stays right because dropCareLine redraws the whole
  // list after each removal.
  const { title, price, qty, day, time } = planned;
  const cost = costs(planned);
  // With a price of 500 and a quantity of 4 the plain product is 2000. If costOfSold gives 2400,
  // the row shows “500 × 4” and then 2400 in bold; if it gives 2000, nothing is added.
  const other = cost !== price * qty;
  return html`<li><span><b>${title}</b><small>${dotted(day && dayWord(day), time, html`${money0(price)} × ${qty}`, other && html`<b>${money0(cost)}</b>`)}</small></span><button class="x-ib" aria-label="Remove ${title}" ${tap(
    'dropCareLine',
    at,
  )}>×</button></li>`;
}

/**
 * Adds up the costs and not price × qty: rows that cost 2400 and 900 make 3300. An empty plan
 * gives 0, but the sum is not drawn then.
 */
const total = (): number => K33_CARE.lines.reduce((sum, one) => sum + costs(one), 0);

/**
 * Holds the box where the link appears, and starts it empty. Any redraw of the plan therefore
 * takes an earlier link off the screen, which no longer matches the changed lines.
 */
const send = (name: string, note: string): Html =>
  html`<p class="care-t"><span>${label('Together|sum')}</span><b>${money0(total())}</b></p><form id="k33cs" novalidate ${on(
    'submit',
    'k33CareSend',
    self,
  )}>${field('text', 'name', 'Their name', { value: name, enter: 'next', more: html`maxlength="80"` })}<label class="check"><input type="checkbox" name="lent">The number is somebody else’s: their host’s, for example</label><label class="field">Note<textarea name="note" rows="2" maxlength="300" dir="auto">${note}</textarea></label><button class="btn gold wide">Send the private link</button></form><div id="k33cl" role="status"></div>`;

/**
 * Draws the whole plan again from K33_CARE. The form for sending is there only while the plan has
 * lines.
 */
function k33CareDraw(missing: readonly string[] = [], keptIn: readonly string[] = []): void {
  const { lines } = K33_CARE;
  // The old form has to be read before draw replaces it: the name and note already typed are
  // carried into the new one. On the first draw there is no form, and both start empty.
  const before = $<HTMLFormElement>('k33cs');
  const kept = (name: string): string => (before ? typed(before, name) : '');
  draw(
    $('k33cp'),
    html`${lines.length > 0 && html`<ul class="care-l">${lines.map(line)}</ul>`}${
      missing.length > 0 && html`<p class="ck-e">Not found: ${missing.join(', ')}</p>`
    }${keptIn.map(why => html`<p class="ck-e">${why}</p>`)}${lines.length > 0 && send(kept('name'), kept('note'))}`,
  );
}

/**
 * Takes out one line by its place in the list, then redraws so that the rows, their indexes and
 * the sum all follow.
 */
export function dropCareLine(at: number): void {
  K33_CARE.lines.splice(at, 1);
  k33CareDraw();
}

/** The link is for the number that stands in the field now, whoever was found before. */
export async function k33CareSend(form: HTMLFormElement): Promise<void> {
  // The number is in the search form and not in the one being submitted, so it is fetched from the
  // page and its error is shown there.
  const desk = $<HTMLFormElement>('k33cf')!;
  const written = typed(desk, 'phone');
  // Stops before anything is sent. The plan and the typed name stay as they are.
  if (!written) return fieldError(desk, 'phone', 'Type the caller’s number first');
  // The same number is the same wish, however it is written.
  const number = phoneNumber(written);
  // Text that phoneNumber cannot read as a number is sent as written, and the server decides about
  // it.
  const phone = number ? `+${number}` : written;
  await sendForm(form, 'name', async () => {
    // Titles and prices stay behind; the server gets only what is wanted, how many and when. The
    // day goes under the name date_for.
    const lines = K33_CARE.lines.map(({ item_id, qty, day, time }) => ({
      item_id,
      qty,
      date_for: day,
      time,
    }));
    const plan = {
      phone,
      name: typed(form, 'name'),
      note: typed(form, 'note'),
      lent: input(form, 'lent').checked,
      lines,
    };
    const { sent, url } = await api<CareLink>('POST', 'care/links', plan);
    // Set only after the post has succeeded. If it fails, the lines survive the next opening and
    // can be sent again.
    K33_CARE.sent = true;
    // Here “sent” is the server’s word on whether a message went out, not the flag of the plan.
    // The link is shown in both cases, only with another label.
    draw(
      $('k33cl'),
      html`<p class="mut">${html`It works once, within an hour, for ${phone}.`}</p><label class="field">${
        sent ? html`Sent by message.` : html`Copy and send this link:`
      }<input readonly value="${url}"></label><button class="btn gold wide" ${tap(
        'copyLink',
        url,
      )}>Copy link</button>`,
    );
    // The link is drawn below the button that was pressed, so it may be out of sight. With
    // “nearest” the page does not move if the link can already be seen.
    $('k33cl')!.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
  });
}
