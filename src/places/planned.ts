/** What cards and sheets of places lead to and later features bring. */
export interface Planned {
  // Full pages of things.
  v31Biz(slug: string): void;
  // An area's page.
  xYavo(text: string): void;
  chatStart(slug: string, name: string): void;
  // Plans and shared trips.
  k30AddPlan(): void;
  // Tools of the team.
  mediaManage(id: number): void;
  k37CapEdit(): void;
  v327PlEdit(id: number): void;
  // The quick tiles of the categories.
  v3Walks(): void;
  // What the search also finds.
  // Links open them.
  v334History(): void;
  chatOpen(id: number): void;
  openTreasure(): void;
  scanCode(code: string): void;
}
