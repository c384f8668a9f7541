/** Somebody says what they need, and businesses answer with offers. */
export interface HelpRequest {
  id: number;
  /** A business category. */
  cat: string;
  cat_name: string;
  emoji: string;
  /** One of the category's types; empty for any. */
  sub: string;
  /** What is needed; empty for whoever may only know that something of this kind is looked for. */
  body: string;
  /** Empty for anywhere. */
  area: string;
  /** In the asker's own words. */
  when: string;
  /** Whole shillings. */
  budget?: number;
  /** Who asks, for those who read what is needed. */
  who: string;
  /** YYYY-MM-DD HH:MM in town time. */
  created_at: string;
  /** How many offers there are. */
  offers: number;
  mine: boolean;
  /** The viewer's own business that got it, and can make an offer. */
  to?: string;
  status: 'open' | 'closed';
  /** What the viewer's own business has offered. */
  my_offer?: Pick<RequestOffer, 'note' | 'price' | 'status'>;
  /** Only in the answer about one request, for who asked; with how many businesses were told of it. */
  offer_list?: RequestOffer[];
  told?: number;
}

export interface RequestOffer {
  id: number;
  /** The numbers come with the choice; international digits. */
  shop: { name: string; slug: string; verified: boolean; phone?: string; whatsapp?: string };
  note: string;
  price?: number;
  status: 'sent' | 'accepted';
}

/** What the form begins with. */
export type RequestStart = Partial<Pick<HelpRequest, 'cat' | 'sub' | 'body' | 'area' | 'when'>> & {
  /** As it is typed. */
  budget?: string;
};

/** The answer of POST requests. */
export interface RequestSent {
  id: number;
  /** How many businesses were told. */
  notified: number;
}
