import type { Paid } from './paid';

declare module '../../store/town' {
  interface Town {
    prompts?: KeptPrompt[];
  }
}

/** What a phone can be asked to pay for, by kind. Each room names its own here, and `purposes.ts` says what its money does. */
// biome-ignore lint/suspicious/noEmptyInterface: the rooms fill it.
export interface Buys {}

export type Pays = Buys[keyof Buys];

/** Money for adverts, boats, deliveries, gifts, shares and tips that is asked for on somebody's phone; that of orders: order-payments.ts. */
export interface KeptPrompt extends Paid {
  code: string;
  pays: Pays;
  status: 'waiting' | 'paid' | 'failed';
  message: string;
  /** What will happen to it by itself. */
  steps: { at: number; money: boolean; text: string }[];
  /** When its money was used. */
  at?: number;
  /** The money could not be used: the team sends it back. */
  back?: true;
  /** What it has paid for has ended, and nothing else of it goes back: the rest was had. */
  returned?: true;
}
