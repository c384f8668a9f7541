/** A paper that was sent for checking, as its owner sees it. */
export interface SentPaper {
  /** "rejected" is to be mended, "expired" has run out. */
  status: 'ok' | 'waiting' | 'rejected' | 'expired';
  /** Of an ID its last four characters. */
  number: string;
  /** YYYY-MM-DD; empty for none. */
  expires: string;
  /** From the team. */
  note: string;
}
