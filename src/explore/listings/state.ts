/** How the Listings tab puts its list in order: the best of today, by stars, by distance, by price, by popularity. */
export type Sort = 'best' | 'rate' | 'dist' | 'price' | 'pop';

/** What the Listings tab is narrowed by when nothing was chosen. */
export const NO_FILTERS = {
  sort: 'best' as Sort,
  /** Prices rising (1) or falling (-1). */
  dir: 1 as 1 | -1,
  halal: false,
  /** A part of an area's name; empty for anywhere. */
  area: '',
  /** Whole shillings; 0 for none. */
  min: 0,
  max: 0,
  /** The lowest rating; 0 for any. */
  rate: 0,
};

/** What the Listings tab shows, as long as the page lives. */
export const G = { ...NO_FILTERS, cat: 'all', q: '' };
