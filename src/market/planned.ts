/** What the screens of buying lead to and later features bring. */
export interface Planned {
  v336Live(item: number): void;
  v350Log(kind: string, value: string): void;
  // What the team reads about the money of the town.
  v5Money(): void;
  v5Agents(): void;
  v5Lost(): void;
}
