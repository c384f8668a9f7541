/** What its screens lead to and later features bring. */
export interface Planned {
  v3Week(): void;
  v3Prices(): void;
  v3Staff(): void;
  v3Tiers(): void;
}
