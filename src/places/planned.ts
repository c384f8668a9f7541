/** What cards and sheets of places lead to and later features bring. */
export interface Planned {
  // Full pages of things.
  v31Biz(slug: string): void;
  // An area's page.
  chatStart(slug: string, name: string): void;
  // Tools of the team.
  v327PlEdit(id: number): void;
  // Links open them.
  chatOpen(id: number): void;
  openTreasure(): void;
  scanCode(code: string): void;
}
