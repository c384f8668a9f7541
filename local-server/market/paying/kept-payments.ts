import type { PaymentState } from '../../../src/market/types';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    payments: KeptPayment[];
  }
}

/** Who pays: a phone that is asked for the money, or somebody on a page, such as that for cards. Pages tell nobody apart. */
export type PaidBy = { phone: string } | { page: 'card' };

/** The number that pays; empty for a page. */
export const numberOf = (by: PaidBy | undefined): string => (by && 'phone' in by ? by.phone : '');

/** Where its money goes back to: that number, or "card". */
export const wayOf = (by: PaidBy): string => ('page' in by ? by.page : by.phone);

/** Files of older versions have both in one text. */
export function renewPayments({ payments }: Town): void {
  for (const one of payments as { by: PaidBy | string }[])
    if (typeof one.by === 'string') one.by = one.by === 'card' ? { page: 'card' } : { phone: one.by };
}

/** One try to pay one or several orders, on a phone or by card; whatever else a phone is asked for: prompts.ts. */
export interface KeptPayment {
  code: string;
  /** When the money was asked for. */
  at: number;
  person: number;
  /** The codes of its orders. */
  orders: string[];
  by: PaidBy;
  /** Whole shillings, the delivery with them. */
  total: number;
  /** What is asked for each order. */
  rest?: Record<string, number>;
  status: PaymentState['status'];
  message: string;
  /** What the money service will call the money. */
  receipt: string;
  /** The money has come; it cannot come again. */
  came?: boolean;
  /** Shillings of it that no order could take. */
  back?: number;
  /** So much of the fee for its delivery went back: all of it where nothing was left to bring. */
  fee_back?: number;
  /** What will happen to it by itself. */
  steps: Step[];
  /** Opens its card page. */
  secret?: string;
}

export interface Step {
  at: number;
  money: boolean;
  text?: string;
  /** Happens also when the request was closed. */
  anyway?: boolean;
}

export const openPayment = (town: Town, code: string): KeptPayment | undefined =>
  town.payments.find(({ status, orders }) => status === 'waiting' && orders.includes(code));

/** What has paid an order. */
export const paidBy = (town: Town, code: string): PaidBy | undefined =>
  town.payments.findLast(({ status, orders }) => status === 'paid' && orders.includes(code))?.by;

/** Closes what is open for an order: its prompt can no longer be answered. */
export function closePayment(town: Town, code: string, why: string): void {
  const payment = openPayment(town, code);
  if (!payment) return;
  payment.steps = payment.steps.filter(({ anyway }) => anyway);
  Object.assign(payment, { status: 'failed', message: why });
}
