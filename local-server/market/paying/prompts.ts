import type { Payment, PaymentState } from '../../../src/market/types';
import { isOpen } from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import { stuLocal } from '../../../src/shell/text/phone';
import { advertPaid, isOwed, promosIn } from '../../adverts/kept';
import type { Ask } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { seatsPaid } from '../../boats/sails/sail-seats';
import { fillPass } from '../../boats/taxi/pass';
import { ridePaid } from '../../boats/taxi/rides';
import { planPaid } from '../../business/owner/plans';
import { cardFilled } from '../../me/cards/card-money';
import { noteTo } from '../../me/notes/notes';
import { isOver, placesPaid, tripWithId } from '../../plan/group-trips/places';
import { ages, type Happening, waits } from '../../store/happenings';
import type { Town } from '../../store/town';
import { deliveryPaid, deliveryUnpaid } from '../delivery/under-way';
import { giftCame } from '../errands/runners';
import { voucherPaid, voucherUnpaid } from '../gifts/kept-vouchers';
import { restCame } from '../shipping/rest';
import { linkTo as toShare } from '../split/kept-splits';
import { shareCame, shareWith } from '../split/splits';
import { tipCame } from '../tips/tips';
import type { KeptPrompt } from './kept-prompts';
import { NO_ANSWER, PROMPTS, playing } from './playing';
import { hasLeft, sendBack } from './sent-back';
import type { AgreedSum } from './shown-sum';

/** Refuses to ask one person for other places on the same trip before the first request has ended. */
export const STILL_ASKED =
  'Your phone is still being asked to pay for this trip. Answer it, or wait a moment.';

/** So long a phone can answer; the app asks a little longer. */
const LASTS = 100_000;

const same = (a: object, b: object): boolean => JSON.stringify(a) === JSON.stringify(b);

/** What somebody pays for. Whoever gives decides how much: another sum is the same wish. */
function wanted(pays: KeptPrompt['pays']): object {
  if ('tip' in pays) return { order: pays.tip.order, to: pays.tip.to };
  if ('advert' in pays) return { advert: pays.advert };
  if ('plan' in pays) return { plan: pays.business };
  return 'gift' in pays ? { runner: pays.gift.runner } : pays;
}

const OTHER_SUM = 'You have chosen another sum since';

/** Asks for money on a phone, or answers with the request that is open for the same thing. */
export function askForMoney(
  town: Town,
  wish: Pick<KeptPrompt, 'person' | 'phone' | 'pays'> & { total: AgreedSum },
): KeptPrompt {
  const open = town.prompts?.find(
    ({ status, person, pays }) =>
      status === 'waiting' && person === wish.person && same(wanted(pays), wanted(wish.pays)),
  );
  if (open?.total === wish.total && same(open.pays, wish.pays)) return open;
  // Its phone still asks: money that comes goes back.
  if (open) Object.assign(open, { status: 'failed', message: OTHER_SUM });
  const { mode, prompt: turn, beat } = playing(town);
  const at = Date.now();
  const prompt: KeptPrompt = {
    ...wish,
    code: reference('PB', 8),
    status: 'waiting',
    message: `Practice prompt for ${money0(wish.total)} on ${stuLocal(wish.phone)}: it answers by itself, and no money moves`,
    steps: [
      ...PROMPTS[turn].map(([beats, money, text = '']) => ({ at: at + beats * beat, money, text })),
      { at: at + LASTS, money: false, text: NO_ANSWER },
    ].sort((one, other) => one.at - other.at),
  };
  town.prompts = [...(town.prompts ?? []), prompt];
  if (mode === 'mock') {
    prompt.steps = [];
    moneyCame(town, prompt, at);
    prompt.message = `Practice payment of ${money0(wish.total)}: nothing was charged`;
  }
  return prompt;
}

/** What the app hears when the money is asked for. */
export const promptAnswer = ({ status, message, total, code }: KeptPrompt): Payment => ({
  mode: status === 'paid' ? 'mock' : 'mpesa',
  message,
  total,
  code,
});

/** How a request for money stands, for whoever started it; without an account its code is enough. */
export function promptState({ town, person, params }: Ask): PaymentState | undefined {
  const prompt = town.prompts?.find(one => one.code === params.code && [0, person?.id].includes(one.person));
  if (!prompt) return undefined;
  const { status, message, back } = prompt;
  const charged = [NO_ANSWER, OTHER_SUM].includes(message) ? 'maybe' : 'no';
  return { status, message, charged: status === 'failed' && !back ? charged : undefined };
}

/** Lets the next thing happen to a request for money. */
function promptHappens(town: Town, prompt: KeptPrompt): void {
  const { at, money, text } = prompt.steps.shift()!;
  if (money) moneyCame(town, prompt, at);
  else if (prompt.status === 'waiting') {
    Object.assign(prompt, { status: 'failed', message: text });
    if ('delivery' in prompt.pays) deliveryUnpaid(town, prompt.pays.delivery, text);
    if ('voucher' in prompt.pays) voucherUnpaid(town, prompt.pays.voucher);
  }
}

/** Money counts once, and only for what still waits for it; any other goes back, and its note says so. */
function moneyCame(town: Town, prompt: KeptPrompt, at: number): void {
  const { person, phone, total, pays, status } = prompt;
  // The money service may tell of the same money again.
  if (status === 'paid' || prompt.back) return;
  const left = hasLeft(town, person);
  if ('seats' in pays && !left) {
    prompt.status = 'paid';
    return seatsPaid(town, { person, phone, pays });
  }
  const why = left || whyBack(town, prompt, at);
  if (!why) {
    Object.assign(prompt, { status: 'paid', at });
    return;
  }
  const message = `${why} · ${money0(total)} was refunded`;
  Object.assign(prompt, { status: 'failed', message, back: true });
  sendBack(town, { person, phone, amount: total, what: why });
  noteTo(
    town,
    { id: person },
    { grp: 'bookings', title: 'Money sent back', body: message, link: linkTo(pays) },
  );
}

/** Where somebody sees what they wanted to pay for; some things have no page of their own. */
function linkTo(pays: KeptPrompt['pays']): string {
  if ('ride' in pays) return `?ride=${pays.ride}`;
  if ('places' in pays) return pays.places.link;
  if ('share' in pays) return toShare(pays.share);
  if ('rest' in pays) return `?order=${pays.rest}`;
  if ('tip' in pays) return `?order=${pays.tip.order}`;
  if ('delivery' in pays) return '?go=bring';
  if ('voucher' in pays) return '?go=gifts';
  if ('card' in pays) return '?go=card';
  return '';
}

const LATE = 'Your payment came too late';

/** Uses the money for what it was asked for, or gives the reason why nobody waits for it any more. */
function whyBack(town: Town, { person, total, pays, status }: KeptPrompt, at: number): string {
  if ('share' in pays) return shareCame(town, { token: pays.share, by: person }, at);
  if ('places' in pays) return placesPaid(town, pays.places);
  if ('ride' in pays) return ridePaid(town, pays.ride) ? '' : LATE;
  if ('rest' in pays) return restCame(town, pays.rest, total) ? '' : LATE;
  if ('delivery' in pays) return deliveryPaid(town, pays.delivery, at) ? '' : LATE;
  // These wait only as long as their prompt: whoever reads that it failed asks for another one.
  if (status === 'failed') return LATE;
  if ('gift' in pays) return giftCame(town, pays.gift) ? '' : LATE;
  if ('advert' in pays) return advertPaid(town, pays) ? '' : LATE;
  if ('plan' in pays) return planPaid(town, pays) ? '' : LATE;
  if ('card' in pays) return cardFilled(town, pays.card, total, at) ? '' : LATE;
  if ('pass' in pays) fillPass(town, person, pays.pass, total, at);
  else if ('voucher' in pays) voucherPaid(town, pays.voucher);
  else if ('tip' in pays) tipCame(town, pays.tip, at);
  return '';
}

/** What it has paid for is still to come, and others may call it off when whoever has paid is gone. */
export function isAhead(town: Town, { pays, status, returned }: KeptPrompt): boolean {
  if (status !== 'paid' || returned) return false;
  if ('share' in pays) return isOpen(shareWith(town, pays.share).order);
  if ('advert' in pays) return promosIn(town).some(promo => promo.id === pays.advert && isOwed(promo));
  return 'places' in pays && !isOver(tripWithId(town, pays.places.trip));
}

export const promptTimes: Happening = {
  ...waits(
    town => town.prompts,
    ({ steps }) => steps[0]?.at,
    promptHappens,
  ),
  ...ages(town => town.prompts?.flatMap(({ steps }) => steps), 'at'),
};
