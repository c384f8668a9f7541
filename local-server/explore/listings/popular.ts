import type { PopularListing } from '../../../src/explore/types';
import { isBought } from '../../../src/places/orders/states';
import type { Routes } from '../../asking/ask';

const MONTH = 30 * 24 * 3_600_000;
const MOST = 40;

export const popularRoutes: Routes = {
  'GET popular': ({ town }): PopularListing[] => {
    const booked = town.orders.filter(order => isBought(order) && order.made > Date.now() - MONTH);
    return town.items
      .map(({ id, cat }) => ({ id, cat, n: booked.filter(({ item }) => item.id === id).length }))
      .filter(({ n }) => n > 0)
      .sort((a, b) => b.n - a.n)
      .slice(0, MOST);
  },
};
