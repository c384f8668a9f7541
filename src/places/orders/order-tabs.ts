import { isHad, isOff } from './states';

/** The tab of an order: 0 upcoming, 1 past, 2 cancelled. What can still be paid is ahead. */
export function tabOf(order: Parameters<typeof isHad>[0]): 0 | 1 | 2 {
  if (isOff(order)) return 2;
  return isHad(order) ? 1 : 0;
}
