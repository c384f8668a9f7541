/** What the screens of tides, culture and heritage lead to and later features bring. */
export interface Planned {
  k34Add(site: string, quiet?: boolean): void;
  k32Trip(): void;
  qzLight(pictures: readonly string[], at?: number): void;
}
