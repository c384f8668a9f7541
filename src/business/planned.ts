/** What its screens lead to and later features bring. */
export interface Planned {
  v3Week(): void;
  v3Prices(): void;
  v3Staff(): void;
  v3Tiers(): void;
  // People for hire.
  v328WorkPage(profile: number): void;
  v329Rate(request: string, name: string): void;
}
