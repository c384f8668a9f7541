/** The link under which other shops on the web read what this one sells. */
export interface CatalogueFeed {
  on: boolean;
  /** Only while it is on. */
  url?: string;
  /** So many products stand in it. */
  count: number;
}
