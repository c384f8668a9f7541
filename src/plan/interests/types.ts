export interface InterestGroup {
  /** YYYY-MM */
  month: string;
  people: number;
  /** They share a boat; anybody else has an own one. */
  mode: 'share' | 'own';
  prefs: string[];
}

/** The answer of GET interests: the groups of a voyage, and the wishes that one may have for it, by their keys. */
export interface Interests {
  groups: InterestGroup[];
  prefs: Record<string, string>;
}

/** The answer of GET sails/<token>/ready. */
export interface ReadyList {
  sail: { title: string; at: string; jetty: string; captain?: string };
  items: { k: string; t: string; why?: string; done: boolean }[];
}
