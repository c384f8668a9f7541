/** What its screens lead to and later features bring. */
export interface Planned {
  // The tools of people who work, and of shops.
  v328Bulk(): void;
}
