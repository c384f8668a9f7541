/** What walking leads to and later features bring. */
export interface Planned {
  openTide(): void;
  openBoat(from?: string, to?: string, choice?: { cls: string; kind: string }): void;
}
