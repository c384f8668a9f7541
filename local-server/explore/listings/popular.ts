import type { PopularListing } from '../../../src/explore/types';
import { isBought } from '../../../src/places/orders/states';
import type { Routes } from '../../asking/ask';

const MONTH = 30 * 24 * 3_600_000;
const MOST = 40;

export const popularRoutes: Routes = {
  'GET popular': ({ town }): PopularListing[] => {
    const times = new Map<number | undefined, number>();
    for (const order of town.orders)
      if (isBought(order) && order.made > Date.now() - MONTH)
        times.set(order.item.id, (times.get(order.item.id) ?? 0) + 1);
    return town.items
      .map(({ id, cat }) => ({ id, cat, n: times.get(id) ?? 0 }))
      .filter(({ n }) => n > 0)
      .sort((a, b) => b.n - a.n)
      .slice(0, MOST);
  },
};
