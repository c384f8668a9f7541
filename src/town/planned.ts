/** What walking leads to and later features bring. */
export interface Planned {
  openTide(): void;
}
