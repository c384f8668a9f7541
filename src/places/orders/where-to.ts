import { isLetWhole } from '../prices/price';

/** Where things go and are had; app and town tell it alike. */

/**
 * Where an order comes to its guest, or its guest to the order. What goes to a booking names it by its code: it moves with it,
 * and when that ends, its guest is asked where it goes now.
 */
export type WhereTo =
  /** The house, or the boat, that was booked. */
  | { at: 'house' | 'trip'; text: string; booking: string }
  /** As somebody has typed it, or where the phone stood. */
  | { at: 'place'; text: string }
  /** Its guest collects it, or eats it there: where its business is now. */
  | { at: 'shop' | 'table'; text: string; lat?: number | null; lng?: number | null }
  /** Nobody knows yet: its guest has to say it. */
  | { at: 'asked'; text?: string };

/** What a house is called by whoever has to find it: its host may have others, and live elsewhere. */
export const houseName = (title: string, kind?: string | null, by = ''): string =>
  title && (title.includes(by) || isLetWhole(kind)) ? title : [title, by].filter(Boolean).join(', ');

/** Said of a place that is only known by its position. */
export const MY_POSITION = 'My position';

/** The same for whoever has to find it. */
export const positionText = ({ lat, lng }: { lat: number; lng: number }): string =>
  `${MY_POSITION}: ${lat.toFixed(5)}, ${lng.toFixed(5)}`;
