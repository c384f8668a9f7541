/** A prepaid card as GET me/qcards tells it. */
export interface PrepaidCard {
  /** What the business takes. */
  code: string;
  status: string;
  /** Whole shillings. */
  balance: number;
  /** The newest first. */
  tx: CardMove[];
}

export interface CardMove {
  /** YYYY-MM-DD HH:MM in town time. */
  created_at: string;
  /** More than nothing for a top-up, less for a payment. */
  amount: number;
  note?: string;
}
