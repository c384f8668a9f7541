export interface BasketItem {
  /** The listing's server id. */
  id: number;
  title: string;
  /** Who sells it. */
  by: string;
  price: number;
  unit?: string;
  /** So many of the thing come as one piece; one when absent. */
  pack?: number;
}

/** One thing that somebody asked for, and who has it. */
export interface BasketLine {
  /** The words it was asked with. */
  want: string;
  /** The day and the hour that were named with it. */
  day?: string;
  time?: string;
  qty: number;
  item: BasketItem;
  /** The same thing from other sellers. */
  others: BasketItem[];
}

/** The answer of POST basket/parse. */
export interface BasketAnswer {
  lines: (Omit<BasketLine, 'others'> & Partial<Pick<BasketLine, 'others'>>)[];
  /** What nobody sells. */
  missing?: string[];
  /** Boats that the wind keeps in on the day that was named: why, and when they go. */
  kept_in?: string[];
  night?: boolean;
}

/** The answer of POST night/check. */
export interface NightAnswer {
  ok: boolean;
  why?: string;
}

export interface DeliverPlace {
  name: string;
  area: string;
}

/** What the care team put together for somebody. */
export interface CareLine {
  item_id: number;
  qty: number;
  date_for?: string;
  /** HH:MM */
  time?: string;
}

/** The answer of POST care/links/<id>/session: the link signs in whom it was made for. */
export interface CareSession {
  token: string;
  lines: CareLine[];
}
