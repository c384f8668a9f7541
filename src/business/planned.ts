/** What its screens lead to and later features bring. */
export interface Planned {
  /** Shows a business in the small card over the map. */
  v34OnMap(slug: string): void;
  // The team's editor of a business, and the invitation to its owner.
  v34BizEdit(slug: string): void;
  v35Invite(slug: string): void;
  v3Week(): void;
  v3Prices(): void;
  v3Staff(): void;
  v3Tiers(): void;
}
