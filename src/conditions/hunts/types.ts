/** One place of a treasure hunt. */
export interface HuntStep {
  place: string;
  lat: number;
  lng: number;
  /** Leads to the place. */
  clue: string;
  /** Can only be answered by somebody who stands there; empty for none. */
  q: string;
  /** Up to three answers; one that is empty is none. */
  opts: string[];
  /** Which of them is right; only those who write hunts are told. */
  a?: number;
}

export interface TreasureHunt {
  /** 0 until it is saved for the first time. */
  id: number;
  title: string;
  intro?: string;
  /** For children. */
  kids: boolean;
  status: 'draft' | 'live';
  steps: HuntStep[];
  mark?: string;
}

/** What the town says to somebody who stands at a place. */
export interface HuntCheck {
  ok: boolean;
  why?: 'far' | 'answer';
  /** How far the place still is. */
  metres?: number;
  /** It was the last step. */
  done?: boolean;
}
