import { api } from '../../server/requests/api';
import { wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import type { PaymentState } from '../types';
import { keepTry, readTry } from './try';

/** Between two looks, and how many there are: about two minutes. */
const EVERY = 3000;
const LOOKS = 41;

/** Looks how a payment stands until it is paid or has failed; gives nothing when that takes too long. */
export async function followed(code: string): Promise<PaymentState | undefined> {
  for (let look = 0; look < LOOKS; look++) {
    if (look) await wait(EVERY);
    const state = await api<PaymentState>('GET', `payments/${code}`).catch(() => undefined);
    if (state?.status === 'paid' || state?.status === 'failed') {
      settled(code);
      return state;
    }
  }
  return undefined;
}

/** The payment is over: nothing of it has to be followed after a reload. */
export function settled(code: string): void {
  const kept = readTry();
  if (kept.payment?.answer?.code !== code) return;
  kept.payment = undefined;
  keepTry(kept);
}

/** Follows a payment of several orders and says how it ended. */
export async function v30Poll(code: string): Promise<void> {
  const status = (await followed(code))?.status;
  if (status === 'paid') toast(html`✅ Paid — your bookings are confirmed`);
  if (status === 'failed') toast(html`M-Pesa did not go through — try again from My bookings`);
}
