/** What the map leads to and later features bring. */
export interface Planned {
  evOpen(id: number): void;
  offSheet(text: string, percent: number, done: boolean): void;
  offProgress(text: string, percent: number): void;
}
