/** What cards and sheets of places lead to and later features bring. */
export interface Planned {
  // Tools of the team.
  v327PlEdit(id: number): void;
  // Links open them.
  openTreasure(): void;
  scanCode(code: string): void;
}
