/*
 * Draws the case of one booking and carries out what the team decides about it: holding the
 * payout, saying who is right, giving money back. v3Case is both the way in and the way back:
 * without a code it shows a form that asks for one, with a code it loads the case, and after a
 * decision it loads it again. The mark that came with the case travels through the buttons into
 * the request, and asItIs draws the newer case when somebody else has decided meanwhile.
 */
import './case.css';
import { ORDER_TXT } from '../../places/orders/order-words';
import type { Side } from '../../places/orders/took-place';
import { k32Team, modAdmin } from '../../server/account/rights';
import { changedMeanwhile } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { field, fieldError, refill, typed } from '../../shell/parts/form';
import { dial, sheetHead } from '../../shell/parts/parts';
import { xGroup, xRow } from '../../shell/parts/rows';
import { sure } from '../../shell/parts/sure';
import { openSheet, panelOf } from '../../shell/sheets/sheets';
import { money, money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { list, row, rows } from './rows';
import type { OrderCase, TownToday } from './types';

/** Everything about one booking: its money, and what guest and business have said to each other. */

/** Everything about one booking. */
export const v3Case = (code = ''): Promise<void> =>
  code
    ? openPage<OrderCase>(`team/orders/${encodeURIComponent(code)}/case`, page)
    : openPage(() => api<Partial<TownToday>>('GET', 'team/today').catch(() => ({})), which);

/** Asks for the booking; those whose payout is on hold stand there already. */
const which = (today: Partial<TownToday>): Html =>
  html`${sheetHead(html`🧾 Case file`, {
    sub: html`Everything about one booking: payments, chat, refunds and holds.`,
  })}<form novalidate ${on('submit', 'caseFind', self)}>${field('text', 'code', 'Booking code', {
    placeholder: html`QZ…`,
    more: html`class="cs-code" autocapitalize="characters" spellcheck="false" maxlength="20"`,
  })}<button class="btn gold wide">Open</button></form>${heldPayouts(today)}`;

/**
 * A missing `held` counts as an empty list. That is what v3Case relies on when team/today fails:
 * it passes an empty object, and the form for the code can still be used.
 */
export const heldPayouts = ({ held = [] }: Partial<TownToday>): Html =>
  html`<div id="csHeld">${xGroup(
    'Payouts on hold',
    held.map(({ code, title, reason }) =>
      xRow(ki('clock'), html`${title}`, call('v3Case', code), dotted(code, serverText(reason))),
    ),
  )}</div>`;

/**
 * Capitals make "qz12" and "QZ12" ask for the same booking. An empty field gives an empty code,
 * for which v3Case shows this form again.
 */
export const caseFind = (form: HTMLFormElement): unknown => v3Case(typed(form, 'code').toUpperCase());

/** What both sides say of it, with the time of each. */
function saidOf({ says, by, at, against }: NonNullable<OrderCase['words']>): Html | undefined {
  // Whoever spoke first stands first: for "seller" the rows are Business, then Guest, otherwise
  // the other way round. The second row appears only when `against` holds the time of an
  // objection. Times lose their year: "2031-04-09" becomes "04-09".
  const sides: Word[] = by === 'seller' ? ['Business', 'Guest'] : ['Guest', 'Business'];
  return rows([
    by === 'nobody'
      ? row(label('Nobody has said'), label(SAYS.had), at.slice(5))
      : row(label(sides[0]!), label(SAYS[says]), at.slice(5)),
    ...(against ? [row(label(sides[1]!), label('Says otherwise'), against.slice(5))] : []),
  ]);
}

/**
 * The Record type demands wording for every value of `says`, so a new value without words here
 * does not compile.
 */
const SAYS: Record<NonNullable<OrderCase['words']>['says'], Word> = {
  absent: 'The guest did not come',
  had: 'It took place',
  'not had': 'It did not take place',
};

function page({ order, words, refunds, chat, mark = '' }: OrderCase): Html {
  const { code, client, provider, status, receipt, hold, hold_reason, free } = order;
  // A dispute is open while the other side has objected and the matter is not over. During that
  // time the line and the button about the hold are left out, and k32Team gets the buttons of
  // whoIsRight instead, so the payout is settled by the decision and not beside it.
  const isDisputed = words?.against !== undefined && !words.over;
  // One of the three above 0 is enough for their line to show: with gift 0, points 50 and round-up
  // 0, the chain of `||` yields 50.
  const { voucher_amt, points_used, donation } = order;
  return html`${sheetHead(html`🧾 ${code}`)}${rows([
    row(order.item.title, money(order.amount)),
    ...(order.cash ? [row(label('Paid in cash'), money(order.cash))] : []),
    row(label('Guest'), dotted(client.name, client.phone && dial(`+${client.phone}`))),
    row(label('Business'), dotted(provider.name, provider.phone && dial(`+${provider.phone}`))),
    row(label('Status'), dotted(label(ORDER_TXT[status]), receipt)),
  ])}${words && saidOf(words)}${isDisputed && k32Team() && whoIsRight(order, mark, words.says === 'absent')}${
    !free &&
    html`${hold && !isDisputed && html`<p class="ck-e bad cs-hold">Payout on hold: ${serverText(hold_reason)}</p>`}${
      (voucher_amt || points_used || donation) > 0 &&
      html`<p class="mut">Gift ${voucher_amt} · points ${points_used} · round-up ${donation}</p>`
    }${refunds.length > 0 && list(html`Refunds`, refunds.map(back))}${
      k32Team() &&
      !isDisputed &&
      html`<button class="btn wide" ${tap('caseHold', code, !hold, self, mark)}>${
        hold ? html`Release payout` : html`Hold payout`
      }</button>`
    }`
  }${modAdmin() && order.left !== 0 && refundForm(order, mark)}${part(
    html`Chat between them`,
    chat.length ? html`<ol class="cs-chat">${chat.map(said)}</ol>` : html`<p class="mut">No chat.</p>`,
  )}`;
}

/** The money is theirs, or where none waits for it, the stars and the job. Only admins give money back. */
const whoIsRight = (
  { code, client, provider, left, free }: OrderCase['order'],
  mark: string,
  isMissed: boolean,
): Html =>
  html`<section class="ck-e"><h3>Call both, and decide: who is right?</h3>${
    !free &&
    html`<p>Whoever is right gets all of it: ${money(left ?? 0)}. To divide it, give a part back below.</p>`
  }<div class="x-two">${
    (free || modAdmin()) &&
    html`<button class="btn" ${tap('caseRight', code, 'guest', self, mark)}>${client.name || label('Guest')}</button>`
  }<button class="btn" ${tap('caseRight', code, 'seller', self, mark)}>${provider.name || label('Business')}</button></div>${
    isMissed &&
    !free &&
    html`<button class="btn wide" ${tap('caseRight', code, 'there', self, mark)}>The guest was there: the booking stands</button>`
  }</section>`;

const part = (title: Html, content: Html): Html =>
  html`<section class="x-group"><h3>${title}</h3>${content}</section>`;

const back = ({ reason, by_name, amount }: OrderCase['refunds'][number]): Html =>
  row(serverText(reason), money(amount), by_name);

/**
 * The class tells the business's messages from the guest's. The slice drops year and seconds:
 * "2031-04-09 16:30:12" becomes "04-09 16:30". With dir="auto" the browser picks the direction of
 * the text from the message itself.
 */
const said = ({ from_biz, body, created_at }: OrderCase['chat'][number]): Html =>
  html`<li class="${from_biz && 'biz'}"><p dir="auto">${body}</p><small>${created_at.slice(5, 16)}</small></li>`;

/**
 * The page leaves this form out when `left` is exactly 0. An undefined `left` means that no limit
 * is known: the form still appears, and its label names the currency instead of the most that can
 * go back.
 */
const refundForm = ({ code, left }: OrderCase['order'], mark: string): Html =>
  html`<section class="x-group"><h3>Part refund</h3><form novalidate ${on('submit', 'caseRefund', code, self, mark)}>${field(
    'price',
    'amount',
    left === undefined ? 'Amount (KES)' : html`Amount, at most ${money(left)}`,
    { placeholder: html`KES`, enter: 'next' },
  )}${field('text', 'reason', 'Reason', { more: html`maxlength="200"` })}<button class="btn gold wide">Record refund</button></form></section>`;

/** Somebody has decided about this booking since: it shows as it is now, and what was typed stands there again. */
const asItIs = (typed?: object) =>
  changedMeanwhile<OrderCase>(now => {
    openSheet(page(now));
    // Looked up after openSheet, because the form that was typed into belongs to the sheet before.
    // There may be none now, for instance when nothing is left to give back; and a hold or a
    // verdict passes nothing typed. In both cases the newer case alone is shown.
    const form = panelOf('sheet')!.querySelector('form');
    if (!form || !typed) return;
    refill(form, typed);
    fieldError(
      form,
      'amount',
      'A colleague has just decided about this booking. Look at it above: is yours still due?',
    );
  });

/**
 * `hold` is the state that is wanted, not the present one: the page passes the opposite of what it
 * shows, so the button on a held payout sends `on: false`.
 */
export const caseHold = (
  code: string,
  hold: boolean,
  button: HTMLButtonElement,
  mark?: string,
): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('POST', `team/orders/${encodeURIComponent(code)}/hold`, {
      on: hold,
      reason: 'Being checked',
      mark,
    }).catch(asItIs());
    // Also reached when asItIs has dealt with a conflict, so the sheet ends on a freshly loaded
    // case either way.
    await v3Case(code);
  });

/**
 * Besides the two sides there is "there", which the page offers only when the first word was that
 * the guest did not come and the booking is not free. On a booking that is not free, the guest's
 * button is drawn for admins alone, as that verdict gives money back.
 */
export const caseRight = (
  code: string,
  right: Side | 'there',
  button: HTMLButtonElement,
  mark?: string,
): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('POST', `team/orders/${encodeURIComponent(code)}/right`, { right, mark }).catch(asItIs());
    await v3Case(code);
  });

/** Money goes back once, however often its answer is lost. */
export async function caseRefund(code: string, form: HTMLFormElement, mark?: string): Promise<void> {
  // Empty text becomes 0 and "12a" becomes NaN. The negated comparison below stops both, and
  // negative amounts too; `amount <= 0` would let NaN through. The question to confirm comes after
  // both fields are checked, so it names a usable amount.
  const amount = Number(typed(form, 'amount'));
  if (!(amount > 0)) return fieldError(form, 'amount', 'Type the amount');
  if (!typed(form, 'reason')) return fieldError(form, 'reason', 'Say why');
  if (!sure(form.querySelector('button')!, html`${money0(amount)} back to the guest?`)) return;
  await sendForm(form, 'amount', async () => {
    const path = `team/orders/${encodeURIComponent(code)}/refund`;
    const reason = typed(form, 'reason');
    // The typed values go to asItIs as well, since it replaces the sheet and has to put them into
    // the new form.
    const answer = await oneTap<{ note: string }>(path, { amount, reason, mark }).catch(
      asItIs({ amount, reason }),
    );
    // No answer means that asItIs has already drawn the newer case with the typed values in it.
    // Loading the case here would wipe them and the message at the amount.
    if (!answer) return;
    await v3Case(code);
    toast(html`${serverText(answer.note)}`, 6000);
  });
}
