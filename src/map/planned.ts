/** What names on the map lead to and later features bring. */
export interface Planned {
  v9Prof(id: string): void;
  evOpen(id: number): void;
}
