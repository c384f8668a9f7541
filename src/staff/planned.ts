/** What its screens lead to and later features bring. */
export interface Planned {
  v3Funder(): void;
  v3FieldIn(): void;
  v3PromoQ(): void;
  v3Case(): void;
  v3Samples(): void;
}
