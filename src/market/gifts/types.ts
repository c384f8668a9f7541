/** A present with which somebody books. */
export interface Voucher {
  /** "GIFT" and eight letters or digits. */
  code: string;
  /** Its code works once it is "live". */
  status: 'awaiting_payment' | 'live' | 'failed';
  /** Whole shillings: what was given, and what is left of it. */
  amount: number;
  balance: number;
  to_name: string;
  /** Where its code went. */
  to_phone?: string;
}

/** What somebody who has its code may know of a gift. One that pays nothing, yet or any more, is refused. */
export interface GiftLeft extends Pick<Voucher, 'code' | 'balance'> {
  /** Who gave it, for what, and their greeting; each may be missing. */
  from?: string;
  idea?: string;
  message?: string;
}

/** The answer of POST vouchers. */
export interface GiftAnswer {
  /** Not every server says more than its code and how it stands. */
  voucher: Pick<Voucher, 'code' | 'status'> & Partial<Voucher>;
  message: string;
  /** Followed at payments/<code>; without one the gift itself says when it is paid. */
  code?: string;
}

/** The answer of GET me/points: a point is a shilling off. */
export interface PointsAnswer {
  balance: number;
  /** So many percent of a booking come back, once it was had. */
  pct: number;
  log: { delta: number; reason: string; ref?: string; created_at: string }[];
}

/** A named list of places that people pass on. */
export interface TripList {
  id: number;
  /** Opens it for anybody. */
  token: string;
  title: string;
  /** Listings by their app id or server id, and other saved things. */
  items: string[];
  link: string;
}

/** The same, as those see it who got its link. */
export interface SharedList extends Pick<TripList, 'title' | 'items' | 'link'> {
  by?: string;
}
