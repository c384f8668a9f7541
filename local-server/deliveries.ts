import type { DeliveryRounds } from '../src/market/types';
import type { Routes } from './asking/ask';

/** Shopping for several houses goes out together. */
const ROUNDS: DeliveryRounds = { rounds: ['09:00', '13:00', '17:30'], cutoff_min: 60 };

export const deliveryRoutes: Routes = {
  'GET deliveries/rounds': () => ROUNDS,
};
