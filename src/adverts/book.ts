/*
 * Shows the form for booking weeks in the banner, with a live preview, and sends the booking off
 * to be paid. Prices come first: the form's button is written from PRICE, which readPrice fills
 * and which is read again before sending. What was typed is kept in begun from the moment of
 * sending until the booking is paid or needs no payment, so a reopened form can start from it.
 */
import './book.css';
import './fields.css';
import { isMpesa, NO_MPESA, ownNumber } from '../server/account/mpesa-number';
import { ofBusiness, workedOn } from '../server/account/of-business';
import { whichBusiness } from '../server/account/own-business';
import { api } from '../server/requests/api';
import { orNewPrice, priceStands } from '../server/requests/new-price';
import { oneTap } from '../server/requests/one-tap';
import { followMoney } from '../server/requests/payment-end';
import { sendForm } from '../server/requests/send-form';
import { SV } from '../server/state';
import { townDay } from '../shell/calendar/dates';
import { dotted, type Html, html, label } from '../shell/markup';
import { on, self, value } from '../shell/operations-table';
import { $, draw } from '../shell/page';
import { field, fieldError, typed } from '../shell/parts/form';
import { sheetHead } from '../shell/parts/parts';
import { openWaiting } from '../shell/sheets/sheet-stack';
import { closeSheetOf, openSheet, stillOpen } from '../shell/sheets/sheets';
import { money0 } from '../shell/text/money';
import { k29T, serverText } from '../shell/text/words';
import { toast, xOffline } from '../shell/toast';
import type { Word } from '../words';
import { mount, SCENES, STYLES } from './banner/banner';
import type { AdvertBooked, AdvertBooking, AdvertPlan, Movement, Scene } from './types';

/** A business books weeks in the moving banner, and sees beforehand how it moves. */

const choice = (name: string, title: Word, options: [value: string, name: Html][], first = ''): Html =>
  html`<label class="field">${label(title)}<select name="${name}" ${on('change', 'v336AdPrev')}>${options.map(
    ([value, shown]) => html`<option value="${value}" ${value === first && 'selected'}>${shown}</option>`,
  )}</select></label>`;

/**
 * The keys also set the order of the options, and each must stand in the table, since a missing
 * one is not caught here.
 */
const named = (table: Record<string, Word>, ...keys: string[]): [string, Html][] =>
  keys.map(key => [key, label(table[key]!)]);

/**
 * Numbers, because the form marks the chosen week with ===; bookingIn turns the text of the select
 * back into a number for the same reason.
 */
const WEEKS = [1, 2, 3, 4];

/** What a business has typed for a booking that is not paid yet. */
let begun: Partial<AdvertBooking> & { of?: string } = {};

/** What a week costs, and how many the plan of the business includes, as far as the server has said it. */
const PRICE: { week?: number; free?: number } = {};

/**
 * Undefined means the price is not known, which is different from 0, nothing to pay. With 500 a
 * week and 1 week free, 3 weeks cost (3 - 1) * 500 = 1000 and 1 week costs 0; Math.max keeps the
 * sum from going below 0 when more weeks are free than booked.
 */
const sumOf = (weeks: number): number | undefined =>
  PRICE.week && PRICE.free !== undefined ? Math.max(0, weeks - PRICE.free) * PRICE.week : undefined;

function bookText(weeks: number): Html {
  // Three cases: an unknown sum adds nothing to the button, 0 says that the plan includes it,
  // anything else is shown as money.
  const sum = sumOf(weeks);
  return dotted(html`Book it`, sum === undefined ? '' : sum ? money0(sum) : html`Included in Premium`);
}

/** So many weeks cost so much. */
export const adSum = (weeks: string): void => draw($('adPay'), bookText(Number(weeks)));

async function readPrice(of: string): Promise<void> {
  // Each request catches its own failure, so one that fails neither rejects the pair nor loses the
  // answer of the other.
  const [tiers, plan] = await Promise.all([
    api<{ promo_week_kes?: number }>('GET', 'tiers').catch(() => undefined),
    api<AdvertPlan>('GET', ofBusiness(of, 'provider/promo')).catch(() => undefined),
  ]);
  // Undefined is written too: after a failed read the old price is gone and sumOf says unknown
  // instead of an outdated sum.
  Object.assign(PRICE, { week: tiers?.promo_week_kes, free: plan?.free });
}

/**
 * A draft is only used for the business it was typed for; with another one the form starts from
 * the defaults.
 */
function form(of: string): Html {
  const {
    title = '',
    line = '',
    anim = 'scene',
    scene = 'dhow',
    starts = '',
    weeks = 1,
  } = begun.of === of ? begun : {};
  // Text fields redraw the preview with every input, while the selects built by choice do it on
  // change.
  const preview = on('input', 'v336AdPrev');
  return html`${sheetHead(html`📣 Book an advert on Explore`, {
    sub: dotted(
      whichBusiness(of),
      PRICE.week
        ? html`Your advert in the moving banner at the end of Explore, for ${money0(PRICE.week)} a week (one week a month is included in Premium). The team checks it before it goes live.`
        : html`Your advert in the moving banner at the end of Explore. The team checks it before it goes live.`,
    ),
  })}<section class="ad-p"><h3>This is how guests will see it</h3><div id="adPrev"></div></section><form id="adBook" novalidate ${on(
    'submit',
    'adBook',
    of,
    self,
  )}>${field('text', 'title', 'Headline', {
    value: title,
    placeholder: 'Sunset dinner on our rooftop',
    enter: 'next',
    more: html`maxlength="80" ${preview}`,
  })}${field('text', 'line', 'Line', {
    value: line,
    placeholder: 'Every Friday · book in the app',
    enter: 'next',
    more: html`maxlength="140" ${preview}`,
  })}<div class="ad-two long">${choice('anim', 'How it moves', named(STYLES, 'scene', 'offer'), anim)}${choice(
    'scene',
    'Scene',
    named(SCENES, ...Object.keys(SCENES)),
    scene,
  )}</div><p class="mut">Want your own photo or a short video in the advert? Say so in your line or message the team: we add it for you.</p><div class="ad-two"><label class="field">${label(
    'Start|day',
  )}<input type="date" name="starts" value="${starts}" min="${townDay()}"></label><label class="field">${label('Weeks')}<select name="weeks" ${on('change', 'adSum', value)}>${WEEKS.map(
    one => html`<option ${one === weeks && 'selected'}>${one}</option>`,
  )}</select></label></div>${field('phone', 'phone', 'M-Pesa number', { value: ownNumber() })}<button class="btn gold wide" id="adPay" data-main>${bookText(weeks)}</button></form>`;
}

/** The form in which a business books weeks in the moving banner. */
export async function v3Promo(of = workedOn()): Promise<void> {
  // Without the server there is neither a price nor a way to book, so no sheet is opened.
  if (!SV.on) return void xOffline();
  const loading = openWaiting();
  await readPrice(of);
  // Whoever closed the waiting sheet during the read does not get the form pushed on them
  // afterwards.
  if (!stillOpen(loading)) return;
  openSheet(form(of));
  // Must come after openSheet: the preview looks for the form and its place in the page and does
  // nothing while they are missing.
  v336AdPrev();
}

/**
 * The preview and the sending both read the form through here. The casts check nothing; they rely
 * on the selects offering only known keys.
 */
function bookingIn(sent: HTMLFormElement): AdvertBooking {
  const one = (name: string): string => typed(sent, name);
  return {
    title: one('title'),
    line: one('line'),
    starts: one('starts'),
    weeks: Number(one('weeks')),
    anim: one('anim') as Movement,
    scene: one('scene') as Scene,
    phone: one('phone'),
  };
}

/** Shows the advert as it is typed. */
export function v336AdPrev(): void {
  const sent = $<HTMLFormElement>('adBook');
  const place = $('adPrev');
  if (!sent || !place) return;
  const { title, line, anim, scene } = bookingIn(sent);
  const t = title || k29T('Your headline here');
  mount(place, { t, s: line || k29T('Your line here'), anim, scene, paid: true });
}

export function adBook(of: string, sent: HTMLFormElement): Promise<void> | void {
  const booking = bookingIn(sent);
  if (!booking.title) return fieldError(sent, 'title', 'Give it a headline');
  const sum = sumOf(booking.weeks);
  // A number is needed unless the sum is exactly 0. An unknown sum asks for one as well, because
  // there may be something to pay.
  if (sum !== 0 && !isMpesa(booking.phone)) return fieldError(sent, 'phone', NO_MPESA);
  // Kept before anything is sent, so that a failed or unpaid try does not cost the person their
  // typing.
  begun = { ...booking, of };
  return sendForm(sent, 'title', async () => {
    const read = async () => {
      await readPrice(of);
      // The sheet may have been closed during the read. The weeks are taken from the form as it is
      // now, not from the booking, so the button matches what is selected.
      if (stillOpen(sent)) adSum(typed(sent, 'weeks'));
    };
    // The sum is handed over as a function because read changes PRICE; a plain number would still
    // be the old one.
    if (!(await priceStands(() => sumOf(booking.weeks), read))) return false;
    const pays = sum === undefined ? null : { what: booking.title, sum };
    const called = { what: html`${booking.title}`, pays };
    const answer = await orNewPrice(
      oneTap<AdvertBooked>(ofBusiness(of, 'provider/promo'), booking, called),
      read,
    );
    // Without an answer the sheet stays open and the draft is kept.
    if (!answer) return;
    closeSheetOf(sent);
    toast(html`${serverText(answer.message)}`, 5000);
    // A code means a payment is still under way; it is followed without waiting, so the sending
    // ends here. Without a code the draft is dropped at once.
    if (answer.code) void toItsEnd(answer.code);
    else begun = {};
  });
}

/** The money comes, or does not, while the person looks at something else. What was typed is there for another try. */
async function toItsEnd(payment: string): Promise<void> {
  const end = await followMoney(payment, {
    paid: html`✅ Your advert is paid. The team checks it and puts it live.`,
    unpaid: html`Your advert is not booked.`,
  });
  // Any other end leaves the draft for the next time the form opens.
  if (end === 'paid') begun = {};
}
