/** What the town's page leads to and later features bring. */
export interface Planned {
  /** The team's words for airlines and for the quick tiles of Explore. */
  k30AirTeam(): void;
  k30TilesTeam(): void;
}
