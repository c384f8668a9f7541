/** What the town's page leads to and later features bring. */
export interface Planned {
  /** The menu with the tools of the team, and their bar above the feed. */
  k30Menu(id: number): void;
  k30TeamBar(): void;
  /** The editor of an event; 0 for a new one. */
  evEdit(id: number): void;
}
