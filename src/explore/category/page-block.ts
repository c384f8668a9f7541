import type { Html } from '../../shell/markup';

/** A named piece of a category page. */
export interface PageBlock {
  name: string;
  markup: Html;
  /** How many things it shows. */
  count?: number;
  /** Fills what the server knows, after the page was written; the block keeps its place and its height. */
  fill?: () => void;
  /** Nothing has come to fill it with: it is written and filled again each time. */
  waits?: boolean;
}
