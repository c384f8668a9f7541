/*
 * Sells gifts that are paid with M-Pesa and receives those that somebody was given. To give, the
 * form is checked and sent, a second sheet shows how the gift stands, and unless it is live
 * already its payment is followed until that sheet can be redrawn as paid or failed. A failed gift
 * leads back to the form with what was typed. To receive, giftOpen asks what a code holds and
 * stores it for the next payment, whether or not its sheet is still open.
 */
import '../../shell/parts/steps.css';
import './gifts.css';
import { LEAST_KES, LETTERS } from '../../places/limits';
import { qzAppUrl } from '../../places/sharing/links';
import { isAbroad, isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { oneTap } from '../../server/requests/one-tap';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { copyLink, v3Share } from '../../shell/copy';
import { dotted, type Html, html, nothing } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, fieldError, input, refill, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { isOpen, openSheet, stillOpen } from '../../shell/sheets/sheets';
import { putIn } from '../../shell/sheets/unsent';
import { fitted } from '../../shell/storage/fitted';
import { money0 } from '../../shell/text/money';
import { sign } from '../../shell/text/sign';
import { grouped } from '../../shell/text/text';
import { k29T, serverText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import { V42 } from '../state';
import { keptGift } from './gift-code';
import type { GiftAnswer, GiftLeft, Voucher } from './types';

/** A present: somebody pays it with M-Pesa, and whoever has its code books with it. */

/** What the form holds, by the names of its fields. */
type GiftWish = Record<string, string | number>;

const AMOUNTS = [2000, 5000, 10_000, 25_000];
/**
 * Text and not a number, since it goes into a field's value as it is.
 */
const USUAL = '5000';

/**
 * The order matters: the form starts with the last of these, so the most general one stands at the
 * end.
 */
const IDEAS: Word[] = [
  'a sunset dhow sail',
  'a Swahili cooking class',
  'a night in Shela',
  'anything in Zandrel',
];

/** Each puts its value into the field that stands under it. */
const chips = (name: string, all: readonly [value: string, text: string][]): Html =>
  html`<div class="chip-row hscroll">${all.map(([value, text]) => html`<button type="button" ${tap('giftFill', name, value)}>${text}</button>`)}</div>`;

/**
 * `name` must be a field of the open gift form; the chips pass the name under which they were
 * drawn.
 */
export const giftFill = (name: string, value: string): void =>
  putIn(input($('giftF') as HTMLFormElement, name), value);

/** `before` is what was typed for a gift that was not paid. */
export function v3Gift(before: GiftWish = {}): void {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v3Gift'))) return;
  const ideas = IDEAS.map(idea => k29T(idea));
  openSheet(
    html`${sheetHead(html`🎁 Gift a Zandrel experience`, {
      sub: html`They get an SMS with a gift code to use on any booking in Marhalo Zandrel.`,
    })}<form id="giftF" novalidate ${on('submit', 'v3GiftGo', self)}>${field('whole', 'amount', 'Amount', {
      value: USUAL,
      enter: 'next',
    })}${chips(
      'amount',
      AMOUNTS.map(amount => [String(amount), money0(amount)]),
    )}${field('text', 'idea', html`For`, {
      value: ideas.at(-1),
      enter: 'next',
      more: html`maxlength="80"`,
    })}${chips(
      'idea',
      ideas.map(idea => [idea, idea]),
    )}${field('text', 'to_name', html`Their name`, {
      enter: 'next',
      more: html`maxlength="60" autocapitalize="words"`,
    })}${field('text', 'to_phone', html`Their phone`, {
      enter: 'next',
      more: html`type="tel" inputmode="tel" maxlength="20" placeholder="07… or +44…"`,
    })}<label class="field">Message<textarea name="message" rows="2" maxlength="${LETTERS.gift}" dir="auto" placeholder="Happy birthday! 🌅"></textarea></label>${field(
      'phone',
      'phone',
      html`Pay from (M-Pesa)`,
      { value: ownNumber() },
    )}<button class="btn gold wide">Pay and send the gift</button></form><button class="btn wide gf-m" ${tap('v3Gifts')}>My gifts</button>`,
  );
  // The fields exist only once the sheet is open, so what was typed before is put in afterwards,
  // over the values that the form starts with.
  refill($('giftF') as HTMLFormElement, before);
}

/** What a field still needs; nothing when the gift can be sent. */
function missing(form: HTMLFormElement): [name: string, ask: Word | Html] | undefined {
  const to = typed(form, 'to_phone');
  // Written as a negated comparison so that text which is no number is refused too: NaN >= 100 is
  // false, whereas NaN < 100 would be false as well and let it through. An empty field counts as
  // 0.
  if (!(Number(typed(form, 'amount')) >= LEAST_KES.gift))
    return ['amount', html`A gift begins at ${money0(LEAST_KES.gift)}`];
  if (!typed(form, 'to_name')) return ['to_name', html`Who is it for?`];
  // The number of whoever gets the gift may be foreign, as it only receives a message; the paying
  // number below must be one for M-Pesa.
  if (!isMpesa(to) && !isAbroad(to)) return ['to_phone', html`Write their number with its country: +44…`];
  return isMpesa(typed(form, 'phone')) ? undefined : ['phone', NO_MPESA];
}

/**
 * The fields that are sent as text. The amount is missing here because v3GiftGo adds it as a
 * number. A new text field in the form must be named here to be sent.
 */
const TOLD = ['idea', 'to_name', 'to_phone', 'message', 'phone'] as const;
type Told = (typeof TOLD)[number];

export function v3GiftGo(form: HTMLFormElement): Promise<void> | void {
  const wrong = missing(form);
  if (wrong) return fieldError(form, ...wrong);
  return sendForm(form, 'phone', async () => {
    const told = Object.fromEntries(TOLD.map(name => [name, typed(form, name)]));
    const wish = { amount: Number(typed(form, 'amount')), ...(told as Record<Told, string>) };
    const answer = await oneTap<GiftAnswer>('vouchers', wish, {
      what: html`A gift of KES ${grouped(wish.amount)}`,
      pays: null,
    });
    // Without an answer the form stays open as it is, and no gift is shown.
    if (!answer) return;
    const { amount, to_name } = wish;
    const voucher = fitted<Voucher>(answer.voucher, { amount, to_name });
    // The sheet must stand before the payment is followed, because the end is drawn into its
    // `giftS`. The wish goes along so that a failed gift can be tried again without typing it
    // anew.
    openSheet(sent(voucher, html`${serverText(answer.message)}`, wish));
    if (voucher.status !== 'live') void toItsEnd(voucher, answer.code, wish);
  });
}

/** What became of a gift; its code can be passed on as soon as it works. */
function sent({ code, status, to_name, amount }: Voucher, message: Html, wish: GiftWish): Html {
  // Only a live or a failed gift has a look of its own; every other status falls through to the
  // request to check the phone.
  const look: Partial<Record<Voucher['status'], [Html, Html]>> = {
    live: [sign('gift', 'good'), html`Gift sent!`],
    failed: [sign('warn', 'bad'), html`The gift is not paid`],
  };
  // Servers have words of their own for one that waits for its money.
  const [picture, title] = look[status] ?? [sign('phone', 'wait'), html`Check your phone`];
  // `data-code` tells whose result this is, for the check in toItsEnd. The code itself is shown
  // only once the gift is live, so nobody passes on one that does not pay yet.
  return html`<div id="giftS" data-code="${code}"><div class="dn-h" role="status">${picture}<h2>${title}</h2><p>${html`${money0(amount)} for ${to_name}`}</p><p class="mut">${message}</p></div>${
    status === 'failed'
      ? html`<button class="btn gold wide" ${tap('v3Gift', wish)}>Try again</button>`
      : status === 'live' &&
        html`<p class="gf-k">${code}</p><button class="btn gold wide" ${tap('giftShare', code)}>Send the code yourself</button>`
  }</div>`;
}

const ENDS: Partial<Record<Voucher['status'], 'paid' | 'failed'>> = { live: 'paid', failed: 'failed' };

/**
 * Gives undefined both for a gift that is not in the list and for one whose status has no end in
 * ENDS, such as one still waiting for its money.
 */
async function standsNow({ code }: Voucher): Promise<'paid' | 'failed' | undefined> {
  const gifts = await api<Voucher[]>('GET', 'me/vouchers', undefined, inTime());
  const gift = gifts.find(one => one.code === code);
  return gift && ENDS[gift.status];
}

/**
 * With a payment code, that payment is followed; without one, or with an empty one, the state is
 * read from the giver's own list of gifts.
 */
const toItsEnd = (voucher: Voucher, payment: string | undefined, wish: GiftWish): Promise<unknown> =>
  followMoney(payment || (() => standsNow(voucher)), {
    paid: html`🎁 Your gift for ${voucher.to_name} is paid`,
    unpaid: html`${html`The gift for ${voucher.to_name} is not paid`}.`,
    // Tells whether the result was drawn. It is not when there is no result yet, when the sheet is
    // closed, or when `giftS` is gone or belongs to another gift, so an old payment cannot
    // overwrite a newer gift's sheet.
    shows(status, why = nothing) {
      const place = $('giftS');
      if (!status || !isOpen('sheet') || place?.dataset.code !== voucher.code) return false;
      draw(place, sent({ ...voucher, status: status === 'paid' ? 'live' : 'failed' }, why, wish));
      return true;
    },
  });

export async function giftShare(code: string): Promise<void> {
  const text = k29T('A Zandrel gift for you — code {1}', code);
  const link = `${qzAppUrl()}?gift=${code}`;
  // Where the browser cannot share, the text and the link are copied together as one string.
  await ('share' in navigator ? v3Share(link, text, text) : copyLink(`${text} ${link}`));
}

/** The code is unknown, not paid yet, or used up. */
const PAYS_NOTHING: (number | undefined)[] = [404, 409];

const whatFor = ({ balance, from, idea, message }: GiftLeft): Html =>
  html`<p><b>${dotted(from, money0(balance), idea)}</b></p>${message && html`<blockquote class="gf-m">${message}</blockquote>`}`;

/** Somebody has been given a gift: its code waits for their next payment. What can't be asked now is asked then. */
export async function giftOpen(code: string): Promise<void> {
  // Taken before the request, so that stillOpen can tell afterwards whether the sheet was closed
  // meanwhile.
  const waiting = openWaiting();
  // Three outcomes: false when the server is off, a failure as a value, or what is left on the
  // gift.
  const gift =
    SV.on && (await api<GiftLeft>('GET', `vouchers/${code}`).catch((error: RequestFailure) => error));
  // Only a clear no from the server counts against the code. A 404 drops it; a 500, or no
  // connection at all, keeps it, since the code may well be good.
  const pays = !(gift instanceof RequestFailure && PAYS_NOTHING.includes(gift.status));
  // Also for whoever closes the sheet before it is known.
  if (pays) {
    keptGift.set(code);
    // Another one may stand in the checkout.
    V42.ck.voucher = '';
  } else if (keptGift.get() === code) keptGift.remove();
  // Whoever closed the sheet is not shown another one; the code has been stored or removed by
  // then.
  if (!stillOpen(waiting)) return;
  if (gift instanceof RequestFailure && !pays)
    return openSheet(html`${sheetHead(html`A gift for you`)}${empty(gift.message)}`);
  // When the gift could not be read, the sheet still shows the code, just without the giver, the
  // amount and the message.
  openSheet(
    html`<div class="dn-h">${sign('gift', 'good')}<h2>A gift for you</h2>${
      gift && !(gift instanceof RequestFailure) && whatFor(gift)
    }<p>Choose what you like: your code is filled in when you pay.</p></div><p class="gf-k">${code}</p><button class="btn gold wide" ${tap(
      call('closeSheet'),
      call('v341Home', 'exp'),
    )}>Find something to do</button>`,
  );
}
