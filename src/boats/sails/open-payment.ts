import { whose } from '../../server/account/person';
import { now } from '../../shell/clock';
import { storedJson } from '../../shell/storage/stored';
import type { SailPayment } from '../types';

/** A payment for seats whose end is not known: written down before it leaves the phone, for whoever made it. */
export interface OpenPayment {
  body: SailPayment;
  key: string;
  at: number;
}

const place = () => storedJson<OpenPayment | null>(`qz26-pay:${whose() ?? ''}`, null);

/** Holds it when the phone refuses to keep it. */
const unkept = new Map<string, OpenPayment>();

export const openPayment = (): OpenPayment | undefined =>
  unkept.get(place().key) ?? place().get() ?? undefined;

export function keepPayment(payment: OpenPayment): void {
  const at = place();
  if (at.set(payment)) unkept.delete(at.key);
  else unkept.set(at.key, payment);
}

export function forgetPayment(): void {
  unkept.delete(place().key);
  place().remove();
}

export const tokensOf = ({ body }: OpenPayment): string[] => body.lines.map(({ token }) => token);

/** After so long nobody can answer the request for the money any more, ms. */
const LASTS = 150_000;

/** The money may still be asked for. */
export const maybeAsked = ({ at }: OpenPayment): boolean => now() - at < LASTS;

export function beingPaid(token: string): boolean {
  const payment = openPayment();
  return payment !== undefined && maybeAsked(payment) && tokensOf(payment).includes(token);
}
