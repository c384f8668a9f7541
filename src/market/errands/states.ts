import type { Word } from '../../words';
import type { Errand } from './types';

/** How far an errand is. */
export const ERRAND_STATUS: Record<Errand['status'], Word> = {
  awaiting_payment: 'Waiting for payment',
  booked: 'Booked',
  assigned: 'Runner chosen',
  picked: 'Collected',
  delivered: 'Delivered',
};
