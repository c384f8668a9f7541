import { hookPoint } from '../../shell/hooks';
import type { Html } from '../../shell/markup';

export type TripsTab = 'upcoming' | 'saved' | 'past';

/** What other features put over the bookings, in My trips and in the Bookings view. */
export const tripsTop = hookPoint('tripsTop', (_tab: TripsTab): Html[] => [], ['my days']);
