/** What the map leads to and later features bring. */
export interface Planned {
  evOpen(id: number): void;
  // Pills for a catch that has landed, and for sails that others share.
  k29Days(days: string[]): void;
}
