/** What Discover and the reels lead to and later features bring. */
export interface Planned {
  v31Biz(slug: string): void;
}
