import type { Html } from '../../shell/markup';

/** A named piece of a category page. */
export interface PageBlock {
  name: string;
  markup: Html;
  /** Fills what the server knows, after the page was written; the block keeps its place and its height. */
  fill?: () => void;
}

/** Draws a block for the page of a category; without content there is none. */
type Draw = (category: string) => Html | PageBlock | false;

interface Row {
  name: string;
  /** Only while no sub-group is chosen. */
  whole?: true;
  /** Missing where the block comes later. */
  draw?: Draw;
}

/** Everything on a category page, from top to bottom. */
export const PAGE: Row[] = [
  { name: 'lead line' },
  { name: 'tiles', whole: true },
  { name: 'sailing today', whole: true },
  { name: 'search form' },
  { name: 'groups' },
  { name: 'jump chips', whole: true },
  { name: 'by maker', whole: true },
  { name: 'by village', whole: true },
  { name: 'for you', whole: true },
  { name: 'open to join' },
  { name: 'on the water', whole: true },
  { name: 'people', whole: true },
  { name: 'through time', whole: true },
  { name: 'lists' },
  { name: 'coming up' },
  { name: 'tips' },
  { name: 'goes well with' },
  { name: 'shared boat' },
  { name: 'keep exploring' },
];
