/** What its screens lead to and later features bring. */
export interface Planned {
  // The tools of people who work, and of shops.
  v328Work(): void;
  v328Stock(): void;
  v328Bulk(): void;
  v329Earn(): void;
  v329Courses(): void;
  v329Shop(tool: 'guides' | 'feed' | 'jobs'): void;
}
