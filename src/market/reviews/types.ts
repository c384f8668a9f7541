/** What a guest says of something they booked or bought. */
export interface Review {
  user: { name: string };
  /** 1 to 5 stars. */
  rating: number;
  body: string;
  /** The media path of their own photo. */
  photo?: string | null;
  /** They had booked it. */
  verified?: boolean;
  /** What the business answered. */
  reply?: string | null;
}

/** The body of POST reviews. */
export interface NewReview {
  item_id: number;
  rating: number;
  body: string;
  photo?: string;
}
