/** A plot of land for sale. */
export interface Parcel {
  id: number | string;
  title: string;
  /** Where it lies, in words. */
  location?: string;
  /** What people call it when they write about it. */
  code?: string;
  /** The corners of its boundary in order. */
  poly: [lat: number, lng: number][];
  /** Square metres; without them the boundary tells. */
  area_m2?: number;
  /** Whole shillings; none or 0: on request. */
  asking_price?: number | string;
  status: 'live' | 'under_offer' | 'sold' | 'withdrawn';
  /** An example, no real listing. */
  sample?: boolean;
  /** "leasehold"; anything else is freehold. */
  tenure?: string;
  lease_years?: number;
  land_use?: string;
  features?: string[];
  description?: string;
  photos?: string[];
  verified?: ParcelChecks;
  seller?: ParcelSeller;
  more?: SellersOthers;
}

/** What was checked before the parcel was shown. */
export interface ParcelChecks {
  /** The day of the official search. */
  search_date?: string;
  advocate?: string;
  advocate_firm?: string;
  /** What the law society knows the advocate by. */
  lsk?: string;
  surveyor?: string;
  verified_at?: string;
}

export interface ParcelSeller {
  name?: string;
  /** The business's name in addresses. */
  shop?: string;
  /** International digits. */
  whatsapp?: string;
  phone?: string;
}

/** What else the seller offers: land, and listings by their server id. */
export interface SellersOthers {
  parcels?: Pick<Parcel, 'id' | 'title' | 'area_m2' | 'poly' | 'asking_price'>[];
  items?: { id: number; title: string; cat: string; price: number; url?: string }[];
}
