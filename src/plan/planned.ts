/** What the planners lead to and later features bring. */
export interface Planned {
  // The papers that work needs, and the check of listings.
  k25Lic(): void;
  k25LicTeam(): void;
  k25LicEdit(): void;
  k25Check(): void;
}
