/** A kind of thing that goes with a listing, and who offers it. */
export interface Extra {
  /** "lunch", "cook", … */
  key: string;
  label: string;
  /** The lowest price, shillings. */
  from?: number;
  n: number;
  items: { id: number; title: string; photo?: string; by: string; price?: number; unit?: string }[];
}

export interface Extras {
  extras: Extra[];
  /** What the listing has already. */
  included: string[];
  /** A caregiver rides free. */
  care_seat: boolean;
  /** "house" can be compared with one that has staff. */
  ctx?: 'house';
}

/** What a house costs a night with a cook and help of one's own, and a similar one that has both. */
export interface BuiltPrice {
  ok: boolean;
  house: number;
  cook?: { by: string; per_day: number };
  help?: { by: string; per_day: number };
  total: number;
  staffed?: { id: number; title: string; price: number };
}
