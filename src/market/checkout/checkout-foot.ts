import './checkout-foot.css';
import { lacksTime } from '../../places/catalogue/start-times';
import { V30 } from '../../places/state';
import { SV } from '../../server/state';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { isMeal, isShop, isTicked, leftOut, shownLines, tickedLines } from '../cart/cart';
import { comesBack } from '../cart/comes-back';
import { lineNote } from '../cart/line-row';
import { broughtNow, isOnlyAsked, paidNow } from '../cart/paid-now';
import { canPickUp, isBrought, quotedFee, timesToSettle, V337, v337Fee } from '../delivery/delivery';
import { feeBox, TELL_US } from '../delivery/delivery-view';
import { SAY_WHEN } from '../delivery/one-time';
import { mealsUntimed, notAlong, tooLittle } from '../food/cart-box';
import { lacksPlace, needsDay } from '../parts';
import { canPay, type Due, PAY_WAYS, type PayBy, wayWith, whyNot } from '../paying/ways';
import { V42 } from '../state';
import { paidBeside, sumNow, tickedSum } from './line-order';
import { lookNext } from './what-else';

/** What stands under every step of a checkout: the sum, the next step, and why it may not be taken yet. */

const { ck } = V42;
export const shopping = (): boolean => broughtNow().length > 0;

/** One thing that is bought by somebody signed in needs no steps. */
export function single(): boolean {
  const [only, ...more] = shownLines();
  return Boolean(
    only &&
      !more.length &&
      V30.cart.length === 1 &&
      isTicked(only.line) &&
      !isShop(only) &&
      SV.user &&
      !ck.multi,
  );
}

/** What is paid now. */
export const due = (): Due => ({
  things: paidNow().length,
  delivery: isBrought(),
  phone: ck.phone,
});

export const payBy = (now = due()): PayBy => wayWith(canPay(ck.pay, now) ? ck.pay : 'mpesa', ck.phone, now);

/** What the total is made of, at the end of the page: the foot leaves room for what is being paid. */
export function sums(): Html {
  const goods = sumNow();
  const later = tickedSum() - goods;
  const { points, gift } = paidBeside();
  const fee = v337Fee();
  const row = (what: Html, amount: number): Html =>
    html`<p><span>${what}</span><span>${money0(amount)}</span></p>`;
  return html`${(fee > 0 || points + gift > 0) && row(html`Shopping and bookings`, goods + points + gift)}${fee > 0 && row(html`Delivery`, fee)}${
    points > 0 && html`<p><span>⭐ ${html`Paid with your points`}</span><span>−${money0(points)}</span></p>`
  }${
    gift > 0 && html`<p><span>🎁 ${html`Paid by your gift`}</span><span>−${money0(gift)}</span></p>`
  }${later > 0 && row(html`To pay when they say yes`, later)}${
    ck.step === 0 &&
    shopping() &&
    (canPickUp()
      ? html`<p class="mut">Next you choose where your shopping goes: to you, to your sail or stay, or you pick it up.</p>`
      : html`<p class="mut">Next you say where it goes: to you, or to where you will be.</p>`)
  }`;
}

/** Its price depends on the place. */
const unknownFee = (): boolean =>
  shopping() && (V337.dl.how !== 'pickup' || !canPickUp()) && quotedFee() === null;

/** Why the primary button cannot be used yet; a text is shown under it. */
function barred(): Html | boolean {
  const lines = tickedLines();
  if (ck.busy) return true;
  if (!lines.length) return leftOut()[0] ? html`${leftOut()[0]![1]}` : html`Tick what you want to buy`;
  if (ck.step !== 1 && lines.some(({ line, item }) => needsDay(item) && !line.date))
    return single() ? html`Pick the date first` : html`Pick a date for each booking`;
  if (ck.step !== 1 && lines.some(({ line, item }) => lacksTime(line, item)))
    return single() ? html`Pick the time first` : html`Pick a time for each booking`;
  const homeless = ck.step !== 1 && lines.find(({ line, item }) => lacksPlace(line, item));
  if (homeless) return html`Say where to come: ${homeless.item.name}`;
  const little = tooLittle();
  if (little) return html`${serverText(little)}`;
  const now = due();
  const cannot = ck.step === 2 && !single() && whyNot(payBy(now), now);
  if (cannot) return cannot;
  if (ck.step === 0) return false;
  if (mealsUntimed()) return html`Choose when your food is to come`;
  if (timesToSettle().length) return label(SAY_WHEN);
  const [late] = notAlong();
  if (late) return html`${late.why}`;
  if (!unknownFee()) return false;
  if (!V337.quote) return html`Working out the delivery price…`;
  return V337.quote.note ? html`${serverText(V337.quote.note)}` : label(TELL_US);
}

/** One booking can be shared with friends, before anybody is asked for all of its money. */
export function withFriends(): Html | false {
  const lines = tickedLines();
  const shares =
    paidNow().length > 0 &&
    lines.some(one => !isShop(one) && one.line.date && canPay('friends', { day: one.line.date }));
  if (!shares || barred()) return false;
  if (lines.length > 1)
    return html`<p class="mut">Friends share one booking at a time: tick only the one that you want to split.</p>`;
  return html`<button type="button" class="btn wide" ${tap('v42CkNext', true)}>👥 ${html`Split with friends`}</button>`;
}

/** The sum that is paid with the next tap, wherever it stands. */
export const toPayNow = (): string => money0(sumNow() + v337Fee());

function primary(): Html {
  if (ck.busy) return html`Booking…`;
  if (ck.step === 0) return shopping() ? html`Next: where it goes` : html`Next: details`;
  if (ck.step === 1) return html`Next: pay`;
  if (isOnlyAsked()) return html`Send request — no payment yet`;
  const total = toPayNow();
  if (!single()) return html`Pay ${total}`;
  return html`<span><span>${label(PAY_WAYS[payBy()].pay)}</span> <span>${total}</span></span>`;
}

const before = (): Html =>
  single()
    ? html`<button type="button" class="btn" ${tap('ckSteps')}>Change</button>`
    : ck.step
      ? html`<button type="button" class="btn" ${tap('ckBack')}>‹ Back</button>`
      : shopping()
        ? html`<button type="button" class="btn" ${tap('shopZandrel')}>Keep shopping</button>`
        : html`<button type="button" class="btn" ${tap('v42Search', lookNext())}>Keep shopping</button>`;

/** Leads on. Nobody comes to paying who is not signed in. */
const onward = (why: Html | boolean): Html =>
  ck.step === 1 && !SV.user
    ? html`<button type="button" class="btn gold" ${tap('ckSignIn')}>Sign in</button>`
    : html`<button class="btn gold" ${Boolean(why) && 'disabled'}>${primary()}</button>`;

/** When the meals come, once more beside the button that pays them. */
function mealsCome(): Html | false {
  const meal = tickedLines().find(isMeal);
  return (
    ck.step === 2 &&
    meal !== undefined &&
    html`<p class="mut">Your food comes: ${html`<b>${lineNote(meal)}</b>`}</p>`
  );
}

export function foot(): Html {
  const why = barred();
  return html`<p class="sum"><span>${unknownFee() ? html`Total without delivery` : html`Total · fees included`}</span><b>${toPayNow()}</b></p>${mealsCome()}${ck.step === 2 && comesBack()}<div class="ck-go">${before()}${onward(why)}</div>${
    typeof why === 'object' && html`<p class="ck-why">${why}</p>`
  }`;
}

/** Draws only what a price changes, so that typing goes on undisturbed. */
export function ckSums(): void {
  draw($('ckFee'), html`${feeBox()}`);
  draw($('ckSums'), sums());
  draw($('ckRest'), html`${toPayNow()}`);
  draw($('ckFoot'), foot());
}
