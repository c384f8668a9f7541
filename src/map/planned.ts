/** What the map leads to and later features bring. */
export interface Planned {
  evOpen(id: number): void;
  // A pill for sails that others share.
  k29Days(days: string[]): void;
}
