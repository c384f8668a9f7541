/** What the map leads to and later features bring. */
export interface Planned {
  evOpen(id: number): void;
}
