import { whose } from '../../server/account/person';
import { SENT_AGAIN } from '../../server/requests/write-life';
import { now } from '../../shell/clock';
import { heldJson } from '../../shell/storage/stored';
import type { SailPayment } from './types';

/** A payment for seats whose end is not known: written down before it leaves the phone, for whoever made it. */
export interface OpenPayment {
  body: SailPayment;
  key: string;
  at: number;
}

const LIKE = { body: { lines: [{ token: '' }], phone: '' }, key: '', at: 0 };

const place = (who = whose()) => heldJson<OpenPayment | null>(`qz26-pay:${who ?? ''}`, null, LIKE);

/** No server knows older ones any more. */
export function openPayment(): OpenPayment | undefined {
  const kept = place().get();
  return kept && now() - kept.at < SENT_AGAIN ? kept : undefined;
}

export const keepPayment = (payment: OpenPayment): void => void place().set(payment);

export const forgetPayment = (who = whose()): void => place(who).remove();

export const tokensOf = ({ body }: OpenPayment): string[] => body.lines.map(({ token }) => token);

/** After so long nobody can answer the request for the money any more, ms. */
const LASTS = 150_000;

/** The money may still be asked for. */
export const maybeAsked = ({ at }: OpenPayment): boolean => now() - at < LASTS;

export function beingPaid(token: string): boolean {
  const payment = openPayment();
  return payment !== undefined && maybeAsked(payment) && tokensOf(payment).includes(token);
}
