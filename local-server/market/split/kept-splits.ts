import { money0 } from '../../../src/shell/text/money';
import { noteTo } from '../../me/notes/notes';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';

declare module '../../store/town' {
  interface Town {
    /** Bookings that friends pay together. */
    splits?: KeptSplit[];
  }
}

/** Who pays which part of a booking. */

export interface KeptSplit {
  /** The code of its order. */
  order: string;
  until: number;
  /** The first one is the guest's own. */
  shares: KeptShare[];
  /** Its time has run out. */
  missed?: true;
}

export interface KeptShare {
  token: string;
  name: string;
  share: number;
  /** Whose account has paid it, 0 for nobody's; absent while it is unpaid. */
  by?: number;
  /** The money went back. */
  back?: true;
}

export const splitOf = (town: Town, { code }: Pick<KeptOrder, 'code'>): KeptSplit | undefined =>
  town.splits?.find(({ order }) => order === code);

/** Opens a friend's share. */
export const linkTo = (token: string): string => `?split=${token}`;

/** The booking is over: whoever has paid a share gets it back. */
export function sharesBack(town: Town, order: KeptOrder): void {
  for (const share of splitOf(town, order)?.shares ?? []) {
    if (share.by === undefined) continue;
    share.back = true;
    // The guest who booked hears of it with the order.
    if (share.by !== order.person)
      noteTo(
        town,
        { id: share.by },
        {
          grp: 'bookings',
          title: 'Money sent back',
          body: `${order.item.title} · ${money0(share.share)}`,
          link: linkTo(share.token),
        },
      );
  }
}
