import type { Order } from '../../market/types';
import { itemBySrv } from '../catalogue/find';
import { unlistedItem } from '../catalogue/merge';
import type { CatalogueItem } from '../types';

/** What somebody has booked: where it lies and how long it takes, also when nobody else can book it any more. */
export const bookedItem = ({ item, off_sale }: Pick<Order, 'item' | 'off_sale'>): CatalogueItem | undefined =>
  itemBySrv(item.id) ?? (off_sale && unlistedItem(off_sale));
