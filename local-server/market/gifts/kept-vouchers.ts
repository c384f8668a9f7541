import type { Voucher } from '../../../src/market/gifts/types';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';

declare module '../../store/town' {
  interface Town {
    /** Presents that somebody has bought. */
    vouchers?: KeptVoucher[];
  }
}

export interface KeptVoucher extends Voucher {
  /** Who gave it. */
  person: number;
  idea: string;
  to_phone: string;
  message: string;
  /** The orders of which it has paid a part. */
  uses: { order: string; amount: number }[];
}

/** What a gift has paid of an order that is over can be used again, all of it or so many percent. */
export function giftBack(town: Town, { code }: KeptOrder, pct: number): void {
  for (const voucher of town.vouchers ?? [])
    for (const use of voucher.uses.filter(({ order }) => order === code)) {
      const back = Math.round((use.amount * pct) / 100);
      voucher.balance += back;
      use.amount -= back;
      voucher.uses = voucher.uses.filter(({ amount }) => amount);
    }
}
