/*
 * Gives a signed-in person their own orders, without the `person` field.
 */
import { type Routes, signedIn } from './ask';

export const marketRoutes: Routes = {
  'GET orders': ask => {
    const { id } = signedIn(ask);
    return ask.town.orders.filter(({ person }) => person === id).map(({ person: _, ...order }) => order);
  },
};
