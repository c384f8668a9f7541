import type { PassKind } from '../../../src/boats/types';
import type { Payment, PaymentState } from '../../../src/market/types';
import { money0 } from '../../../src/shell/text/text';
import type { Ask } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { type SeatLine, seatsPaid } from '../../boats/sails/sail-seats';
import { fillPass } from '../../boats/taxi/pass';
import { rideWith } from '../../boats/taxi/rides';
import { noteTo } from '../../me/notes/notes';
import { type KeptPlaces, placesPaid } from '../../plan/group-trips/places';
import type { Town } from '../../store/town';
import { deliveryPaid, deliveryUnpaid } from '../delivery/under-way';
import { type Gift, giftCame } from '../errands/runners';
import { voucherPaid, voucherUnpaid } from '../gifts/vouchers';
import { shareCame } from '../split/splits';
import { type KeptTip, tipCame } from '../tips/tips';
import { PROMPTS, playing } from './playing';

/** Money for boats, deliveries, gifts, shares and tips that is asked for on somebody's phone. */
export interface KeptPrompt {
  code: string;
  /** Whose account asks; 0 for somebody without one. */
  person: number;
  /** International digits. */
  phone: string;
  total: number;
  pays:
    | { ride: string }
    | { pass: PassKind }
    | { seats: SeatLine[] }
    | { delivery: string }
    | { gift: Gift }
    | { voucher: string }
    // The phone with it: two who pay the same share are asked both, and one gets it back.
    | { share: string; phone: string }
    | { tip: KeptTip }
    | { places: KeptPlaces };
  status: 'waiting' | 'paid' | 'failed';
  message: string;
  /** What will happen to it by itself. */
  steps: { at: number; money: boolean; text: string }[];
  /** The money could not be used: the team sends it back. */
  back?: true;
}

/** So long a phone can answer; the app asks a little longer. */
const LASTS = 100_000;

const same = (a: object, b: object): boolean => JSON.stringify(a) === JSON.stringify(b);

/** Asks for money on a phone, or answers with the request that is open for the same thing. */
export function askForMoney(
  town: Town,
  wish: Pick<KeptPrompt, 'person' | 'phone' | 'total' | 'pays'>,
): KeptPrompt {
  const open = town.prompts?.find(
    ({ status, person, pays }) => status === 'waiting' && person === wish.person && same(pays, wish.pays),
  );
  if (open) return open;
  const { mode, prompt: turn, beat } = playing(town);
  const at = Date.now();
  const prompt: KeptPrompt = {
    ...wish,
    code: reference('PB', 8),
    status: 'waiting',
    message: `Practice prompt for ${money0(wish.total)} on 0${wish.phone.slice(3)}: it answers by itself, and no money moves`,
    steps: [
      ...PROMPTS[turn].map(([beats, money, text = '']) => ({ at: at + beats * beat, money, text })),
      { at: at + LASTS, money: false, text: 'Nobody answered the prompt in time' },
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
  ...{ message, total, code },
});

/** How a request for money stands, for whoever started it; without an account its code is enough. */
export function promptState({ town, person, params }: Ask): PaymentState | undefined {
  const prompt = town.prompts?.find(one => one.code === params.code && [0, person?.id].includes(one.person));
  return prompt && { status: prompt.status, message: prompt.message };
}

/** Lets the next thing happen to a request for money. */
export function promptHappens(town: Town, prompt: KeptPrompt): void {
  const { at, money, text } = prompt.steps.shift()!;
  if (money) moneyCame(town, prompt, at);
  else if (prompt.status === 'waiting') {
    Object.assign(prompt, { status: 'failed', message: text });
    if ('delivery' in prompt.pays) deliveryUnpaid(town, prompt.pays.delivery, text);
    if ('voucher' in prompt.pays) voucherUnpaid(town, prompt.pays.voucher);
  }
}

/** Money counts once, and only for what still waits for it. */
function moneyCame(town: Town, prompt: KeptPrompt, at: number): void {
  const { person, phone, total, pays } = prompt;
  const first = prompt.status !== 'paid';
  if (first) prompt.status = 'paid';
  if (first && 'pass' in pays) return fillPass(town, person, pays.pass, total, at);
  if ('seats' in pays) return seatsPaid(town, { person, phone, pays }, first);
  if (first && 'delivery' in pays && deliveryPaid(town, pays.delivery, at)) return;
  if (first && 'gift' in pays && giftCame(town, pays.gift)) return;
  if (first && 'voucher' in pays) return voucherPaid(town, pays.voucher);
  if (first && 'tip' in pays) return tipCame(town, pays.tip);
  if (first && ('share' in pays || 'places' in pays)) {
    const why =
      'share' in pays
        ? shareCame(town, { token: pays.share, by: person }, at)
        : placesPaid(town, pays.places);
    if (!why) return;
    Object.assign(prompt, { status: 'failed', message: `${why} · ${money0(total)} went back to you` });
  }
  const ride = 'ride' in pays && rideWith(town, pays.ride);
  if (first && ride && !ride.paid && ride.status !== 'cancelled' && ride.status !== 'expired') {
    Object.assign(ride, { paid: true, paid_by: 'mpesa' });
    return;
  }
  prompt.back = true;
  noteTo(
    town,
    { id: person },
    {
      grp: 'bookings',
      title: 'Money sent back',
      body: `${money0(total)} · ${prompt.code}`,
    },
  );
}
