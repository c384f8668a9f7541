/** What the explore sheet leads to and later features bring. */
export interface Planned {
  openPrayer(): void;
  // Where everything of a category is found.
  v43All(category: string, group: string): void;
  k30History(): void;
  shopZandrel(shelf?: string): void;
  v329Jobs(): void;
  k27Jamii(): void;
  // Boats and captains.
  v327Boat(id: number): void;
  v327Person(id: number): void;
}
