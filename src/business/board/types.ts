/** What a business puts on the vendor board: it needs something, has something, or orders together with others. */
export type BoardKind = 'need' | 'supply' | 'group';

export interface BoardPost {
  id: number;
  kind: BoardKind;
  body: string;
  /** How much, in their own words. */
  qty?: string;
  business: string;
  slug: string;
  phone?: string;
  /** YYYY-MM-DD HH:MM in town time. */
  created_at: string;
  status: 'open' | 'closed';
  replies: BoardReply[];
}

export interface BoardReply {
  business: string;
  slug: string;
  note: string;
  /** Only for whoever has posted. */
  phone?: string;
}
