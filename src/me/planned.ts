/** What the Me tab leads to and later features bring. */
export interface Planned {
  v343About(): void;
  /** What people searched for and did not find. */
  v350Report(): void;
  // Businesses and the team.
  v322Vendors(): void;
  /** A page of the server's web dashboard. */
  webDashboard(tab: string): void;
  v325Clean(): void;
  // What the menus lead to.
  v330Trip(): void;
  v330Catch(): void;
}
