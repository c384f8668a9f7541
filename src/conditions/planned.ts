/** What the screens of tides, culture and heritage lead to and later features bring. */
export interface Planned {
  // The culture hub and its boards.
  funHenna(): void;
  funKids(): void;
}
