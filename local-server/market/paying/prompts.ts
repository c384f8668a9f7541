import type { Payment, PaymentState } from '../../../src/market/types';
import { goesBack } from '../../../src/places/orders/gives-back';
import { money0 } from '../../../src/shell/text/money';
import { stuLocal } from '../../../src/shell/text/phone';
import type { Ask } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { noteTo } from '../../me/notes/notes';
import { type Happening, waits } from '../../store/happenings';
import type { Town } from '../../store/town';
import { asksPhone, phoneHasPaid } from './asked-phones';
import type { KeptPrompt, Pays } from './kept-prompts';
import { leftOn } from './paid';
import { NO_ANSWER, PROMPTS, playing } from './playing';
import { LATE, purposeOf } from './purposes';
import { GOES_BACK, hasLeft, sendBack } from './sent-back';
import type { AgreedSum } from './shown-sum';

/** Refuses to ask one person for other places on the same trip before the first request has ended. */
export const STILL_ASKED =
  'Your phone is still being asked to pay for this trip. Answer it, or wait a moment.';

/** So long a phone can answer; the app asks a little longer. */
const LASTS = 100_000;

const same = (a: object, b: object): boolean => JSON.stringify(a) === JSON.stringify(b);

/** The same wish, maybe with another sum. */
const wanted = (pays: Pays): object => purposeOf(pays).wish?.(pays) ?? pays;

const OTHER_SUM = 'You have chosen another sum since';
const OTHER_PHONE = 'Another phone is asked now';

/** Asks for money on a phone, or answers with the request that is open for the same thing. */
export function askForMoney(
  town: Town,
  wish: Pick<KeptPrompt, 'person' | 'phone' | 'pays'> & { total: AgreedSum },
): KeptPrompt {
  const open = town.prompts?.find(
    ({ status, person, pays }) =>
      status === 'waiting' && person === wish.person && same(wanted(pays), wanted(wish.pays)),
  );
  const isSame = open?.total === wish.total && same(open.pays, wish.pays);
  if (isSame && open.phone === wish.phone) return open;
  const { mode, prompt: turn, beat } = playing(town);
  if (wish.total && mode !== 'mock') asksPhone(town, wish);
  // Its phone still asks: money counts once, and any other goes back.
  if (open) Object.assign(open, { status: 'failed', message: isSame ? OTHER_PHONE : OTHER_SUM });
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
  if (mode === 'mock' || !prompt.total) {
    prompt.steps = [];
    moneyCame(town, prompt, at);
    prompt.message = prompt.total
      ? `Practice payment of ${money0(wish.total)}: nothing was charged`
      : 'Your points have paid for it';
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
  const { status, message, back, pays } = prompt;
  const charged = [NO_ANSWER, OTHER_SUM, OTHER_PHONE].includes(message) ? 'maybe' : 'no';
  const link = purposeOf(pays).opens(pays) || undefined;
  return { status, message, link, charged: status === 'failed' && !back ? charged : undefined };
}

/** Lets the next thing happen to a request for money. */
function promptHappens(town: Town, prompt: KeptPrompt): void {
  const { at, money, text } = prompt.steps.shift()!;
  if (money) moneyCame(town, prompt, at);
  else if (prompt.status === 'waiting') {
    Object.assign(prompt, { status: 'failed', message: text });
    purposeOf(prompt.pays).unpaid?.(town, prompt.pays, text);
  }
}

/** Money counts once, and only for what still waits for it; any other goes back, and its note says so. */
function moneyCame(town: Town, prompt: KeptPrompt, at: number): void {
  // The money service may tell of the same money again.
  if (prompt.status === 'paid' || prompt.back) return;
  prompt.receipt = reference('Z', 9);
  const why = hasLeft(town, prompt.person) || whyBack(town, prompt, at);
  if (why) return allBack(town, prompt, prompt.receipt, why);
  Object.assign(prompt, { status: 'paid', at });
  phoneHasPaid(town, prompt, prompt.total);
}

/** Gives what was paid for, or says why that cannot be had any more. */
function whyBack(town: Town, { person, phone, total, pays, status }: KeptPrompt, at: number): string {
  const purpose = purposeOf(pays);
  if (status === 'failed' && !purpose.waits) return LATE;
  return purpose.gives(town, pays, { person, phone, total, at });
}

function allBack(town: Town, prompt: KeptPrompt, receipt: string, why: string): void {
  const { person, phone, total, pays } = prompt;
  const message = `${why} · ${goesBack(total)}`;
  Object.assign(prompt, { status: 'failed', message, back: true });
  const link = purposeOf(pays).opens(pays);
  sendBack(town, { person, phone, receipt, amount: total, what: why, link });
  noteTo(town, { id: person }, { grp: 'bookings', title: GOES_BACK, body: message, link });
}

/** What it has paid for is still to come, and others may call it off when whoever has paid is gone. */
export function isAhead(town: Town, prompt: KeptPrompt): boolean {
  const { pays, status, returned } = prompt;
  const isPaid = status === 'paid' && !returned && leftOn(town, prompt) > 0;
  return isPaid && (purposeOf(pays).isAhead?.(town, pays) ?? false);
}

export const promptTimes: Happening = waits(
  town => town.prompts,
  ({ steps }) => steps[0]?.at,
  promptHappens,
);
