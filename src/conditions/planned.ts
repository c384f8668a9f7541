/** What the screens of tides, culture and heritage lead to and later features bring. */
export interface Planned {
  v334History(): void;
  qzLight(pictures: readonly string[], at?: number): void;
}
