import type { PaymentState } from '../../market/types';
import { wait } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { inTime } from './answer';
import { api } from './api';
import { forgetReads } from './layers/read-cache';
import { promptEnded } from './prompts';

/** Between two looks, and how many there are: about two minutes. */
const EVERY = 3000;
const LOOKS = 41;

/** Looks until it is paid or has failed; gives nothing when that takes too long. */
async function endOf(look: () => Promise<PaymentState>): Promise<PaymentState | undefined> {
  for (let nr = 0; nr < LOOKS; nr++) {
    if (nr) await wait(EVERY);
    const state = await look().catch(() => undefined);
    if (state?.status !== 'paid' && state?.status !== 'failed') continue;
    // What it has paid for is another one now: a pass with money on it, a booking that is safe.
    forgetReads();
    return state;
  }
  return undefined;
}

export async function paymentEnd(code: string): Promise<PaymentState | undefined> {
  const end = await endOf(() => api<PaymentState>('GET', `payments/${code}`, undefined, inTime()));
  if (end) promptEnded(code, end.status === 'paid', end.link);
  return end;
}

/** Looks at what somebody pays for: whether its money has come, or will not. */
type Look = () => Promise<'paid' | 'failed' | false | undefined>;

/** Why a payment has failed, and what is sure about its money. */
function whyUnpaid({ message, charged }: PaymentState): Html {
  const why = serverText(message) || html`M-Pesa did not go through`;
  if (charged === 'no') return html`${why}. ${html`Nothing was charged.`}`;
  return charged ? html`${why}. ${html`Payments that arrive too late are refunded.`}` : html`${why}`;
}

/** What people hear of a payment that they have started. */
interface Told {
  /** The money has come. */
  paid: Html | (() => Html | Promise<Html>);
  /** What it means that it has not; the reason follows. */
  unpaid?: Html;
  /** There is no word yet. */
  late?: Html;
  /** Draws the screen on which they paid, and tells whether they have read there how it ended. */
  shows?(status: PaymentState['status'] | undefined, why?: Html): boolean | Promise<boolean>;
}

/**
 * Waits for the money and says how that ended: on the screen where it was asked for, else to somebody who is looking at
 * something else by then. Gives "paid" or "failed"; nothing while there is no word. Not every server names its payments:
 * then what is paid for tells it.
 */
export async function followMoney(
  payment: string | Look,
  { paid, unpaid, late, shows }: Told,
): Promise<PaymentState['status'] | undefined> {
  const end = await (typeof payment === 'string'
    ? paymentEnd(payment)
    : endOf(async () => ({ status: (await payment()) || 'waiting' })));
  const why = end?.status === 'failed' ? whyUnpaid(end) : undefined;
  if (await shows?.(end?.status, why)) return end?.status;
  if (why) toast(unpaid ? html`${unpaid} ${why}` : why, 5000);
  else if (end) toast(typeof paid === 'function' ? await paid() : paid, 5000);
  else if (late) toast(late, 5000);
  return end?.status;
}
