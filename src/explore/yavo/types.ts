/** What somebody who is shown in the chat's answer can open: a listing, a business, a boat, land, a filled-in booking. */
export interface YavoReplyCard {
  type: 'item' | 'shop' | 'boat' | 'land' | 'book';
  /** The server's id of the listing or the parcel. */
  id?: number | string;
  title: string;
  /** A media path. */
  photo?: string;
  /** Whole shillings. */
  price?: number;
  offer_pct?: number;
  unit?: string;
  /** The name of its business. */
  shop?: string;
  kind?: string;
  area?: string;
  open_now?: boolean;
  slug?: string;
  /** The jetties of a boat, by their names, and what the whole slow boat costs. */
  from?: string;
  to?: string;
  private?: number;
  area_m2?: number;
  /** YYYY-MM-DD; empty when a day was named and nobody can know which. */
  date?: string;
  /** The day of leaving, for a house. */
  until?: string;
  time?: string;
  people?: number;
  /** Those among them who are under twelve. */
  kids?: number;
}

/** One turn of a conversation, as the server gets it. */
export interface YavoTurn {
  role: 'user' | 'assistant';
  content: string;
}

/** What POST yavo gets: the last turns, the language of the app, and how it looks outside. */
export interface YavoQuestion {
  messages: YavoTurn[];
  lang: string;
  context: { tide?: string; advice?: string; sunset?: string; wind?: string; where?: string };
}

export interface YavoAnswer {
  reply: string;
  cards?: YavoReplyCard[];
  /** What may be asked next; texts that the app knows are shown in its language. */
  chips?: readonly string[];
}

/** The answer of POST search/understand: what a wish says, and the listings that fit it. */
export interface Understood {
  filters: {
    /** A category as listings name it. */
    tab?: string;
    area?: string;
    people?: number;
    max_price?: number;
    date?: string;
    /** The last day, where nights were named. */
    until?: string;
    words?: string[];
  };
  items: {
    id: number;
    title: string;
    provider: { name: string };
    area: string;
    price: number;
    unit?: string;
  }[];
}

/** The answer of POST search/photo: what to look for, and what the picture shows. */
export interface PhotoRead {
  q: string;
  what: string;
}
