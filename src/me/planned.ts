/** What the Me tab leads to and later features bring. */
export interface Planned {
  /** What the person's business offers to creators. */
  v330BizOffers(): void;
  v343About(): void;
  // Businesses and the team.
  v322Vendors(): void;
  /** A page of the server's web dashboard. */
  webDashboard(tab: string): void;
  v325Clean(): void;
  // What the menus lead to.
  v330Ram(): void;
  v330Trip(): void;
  v330Catch(): void;
  v330GKit(): void;
  v330Data(): void;
  v330Meeter(order: string): void;
  qzwPapers(as: string): void;
}
