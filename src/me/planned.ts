/** What the Me tab leads to and later features bring. */
export interface Planned {
  // Orders, trips and saved things.
  shareTrip(id: string): void;
  k30History(): void;
  v330Phrases(): void;
  v330Pack(): void;
  // More of the town.
  v321Card(): void;
  v321Youth(): void;
  v321Morning(): void;
  // The account.
  xProfileEdit(): void;
  // Help.
  v343About(): void;
  // Businesses and the team.
  v322Vendors(): void;
  /** A page of the server's web dashboard. */
  webDashboard(tab: string): void;
  agentNew(): void;
  meStart(): void;
  v325Clean(): void;
}
