import { after, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export function installAdverts(): void {
  addOperations(operations);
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
