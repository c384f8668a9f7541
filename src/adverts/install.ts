/*
 * Ties adverts into the app in two steps: operations and the plan hook at installation, then the
 * Explore banner and the promotions after the first screen.
 */
import { after, late } from '../shell/hooks';
import { operationsFollow } from '../shell/operations-table';

export function installAdverts(): void {
  operationsFollow(() => import('./operations'));
  after(
    'underReadyDays',
    'advert',
    late(() => import('./plan-space'), 'planAdvert'),
  );
}

/** After the first screen. */
export function startAdverts(): void {
  void import('./explore-place').then(({ placeBanner }) => placeBanner());
  void import('./promos').then(({ promoLoad }) => promoLoad());
}
