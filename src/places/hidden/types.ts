/** The answer of GET me/muted: the businesses of which the person wants to see nothing for a while. */
export interface PausedSellers {
  slugs: string[];
}
