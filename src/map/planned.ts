/** What the map leads to and later features bring. */
export interface Planned {
  // A pill for sails that others share.
  k29Days(days: string[]): void;
}
