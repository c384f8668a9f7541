import type { Meeting, Order } from '../../market/types';

/** What whoever has only the link of a booking reads of it: what it is, when, how it stands and whom they call. No money. */
export const BY_LINK = [
  ...([
    'item',
    'cat',
    'status',
    'qty',
    'counts',
    'people',
    'kids',
    'date_for',
    'time',
    'minutes',
    'seats',
  ] as const),
  ...(['option', 'flight', 'to', 'fish', 'provider', 'leaves_from', 'unsure', 'making', 'ready'] as const),
  ...(['delivers', 'stage', 'where', 'brought', 'off_sale'] as const),
] satisfies (keyof Order)[];

export interface LinkedOrder extends Pick<Order, (typeof BY_LINK)[number]>, Pick<Meeting, 'meeter' | 'at'> {
  /** Who has booked it, and answers for it. */
  by: string;
  /** Whom it is for, where that is somebody else. */
  whom?: string;
  /** For whoever takes it at the door: the code that they say, and the cash that its carrier gets. */
  handover?: Order['handover'];
  cash?: number;
}
