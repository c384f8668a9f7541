import { isDoneSo } from './manner';
import { countedBy, isPersonal } from './prices/price';
import type { CatalogueItem } from './types';

const TAKES: Record<string, 'visit' | 'days'> = {
  '': 'visit',
  hour: 'visit',
  visit: 'visit',
  trip: 'visit',
  job: 'visit',
  day: 'days',
  night: 'days',
};

/**
 * Who comes in person is at one place at a time: whoever books them has them from an hour on, or for whole days. Nothing for
 * what several can have at once, as a class that each pays for, or is measured by something else.
 */
export const takesThem = (item: Pick<CatalogueItem, 'k6' | 'unit'>): 'visit' | 'days' | undefined =>
  isDoneSo(item, 'in person')
    ? (TAKES[countedBy(item)] ?? (isPersonal(item) ? 'visit' : undefined))
    : undefined;
