import type { PaymentState } from '../../market/types';
import { wait } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { serverText } from '../../shell/text/words';
import { inTime } from './answer';
import { api } from './api';
import { promptEnded } from './prompts';
import { forgetReads } from './read-cache';

/** Between two looks, and how many there are: about two minutes. */
const EVERY = 3000;
const LOOKS = 41;

/** Looks how a payment stands until it is paid or has failed; gives nothing when that takes too long. */
export async function paymentEnd(code: string): Promise<PaymentState | undefined> {
  for (let look = 0; look < LOOKS; look++) {
    if (look) await wait(EVERY);
    const state = await api<PaymentState>('GET', `payments/${code}`, undefined, inTime()).catch(
      () => undefined,
    );
    if (state?.status !== 'paid' && state?.status !== 'failed') continue;
    // What it has paid for is another one now: a pass with money on it, a booking that is safe.
    forgetReads();
    promptEnded(code, state.status === 'paid');
    return state;
  }
  return undefined;
}

/** Why a payment has failed, and what is sure about its money. */
export function whyUnpaid({ message, charged }: PaymentState): Html {
  const why = serverText(message) || html`M-Pesa did not go through`;
  if (charged === 'no') return html`${why}. ${html`Nothing was charged.`}`;
  return charged ? html`${why}. ${html`Payments that arrive too late are refunded.`}` : html`${why}`;
}
