import { worksFor } from '../accounts/rights';
import { type Ask, signedIn } from '../asking/ask';
import type { Business } from '../store/town';

declare module '../store/town' {
  interface Business {
    /** Its owner answers its bookings: somebody opened the business in the app, or has read what waits there. */
    bookings_opened?: true;
  }
}

/** What its own people have seen waiting, the practice town leaves to them from then on. */
export function readsWork(ask: Ask, business: Business): void {
  if (worksFor(business, signedIn(ask).id, 'bookings')) business.bookings_opened = true;
}
