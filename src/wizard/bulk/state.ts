import type { Html } from '../../shell/markup';
import { $ } from '../../shell/page';
import type { Chosen, ChosenPhotos } from '../media/chosen';
import type { BulkRow } from './types';

/** Those with the same number show the same thing. */
export type BulkPhoto = Chosen & { g: number };

/** The open tool. */
export interface Bulk {
  /** The business acted for; empty for one's own. */
  as: string;
  tab: BulkTab;
  /** Photos that are no products yet. */
  photos: ChosenPhotos<BulkPhoto>;
  rows: BulkRow[];
  /** The products that are not to be published now. */
  unticked: Set<number>;
  /** What is said under a product. */
  says: Map<number, Html>;
  /** Photos for a sheet, by their names on the phone. */
  map: Record<string, string>;
}

export type BulkTab = 'photos' | 'sheet' | 'table';

let open: Bulk | undefined;

/** Its buttons are only there while it is open. */
export const BK = (): Bulk => open!;

export const setBulk = (at?: Bulk): void => {
  open = at;
};

/** The tool that shows, when it works for the same business as this one did. */
export const shown = ({ as }: Pick<Bulk, 'as'>): Bulk | undefined =>
  open?.as === as && $('bkTable') ? open : undefined;

/** The photos of each product, once all of them have arrived. */
export const productsOf = ({ photos: { list } }: Bulk): string[][] =>
  [...new Set(list.map(({ g }) => g))]
    .map(product => list.filter(({ g }) => g === product).map(({ url }) => url))
    .filter((urls): urls is string[] => urls.every(Boolean));
