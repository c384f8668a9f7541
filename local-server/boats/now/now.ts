import type { BoatNow, BoatsNow } from '../../../src/boats/now/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Routes } from '../../asking/ask';
import { oneOn } from '../../market/booking/day-price';
import { whyNot } from '../../market/booking/rooms';
import { onSale } from '../../places/on-sale';
import { itemIn } from '../../places/places';
import type { Listing, Town } from '../../store/town';
import { goesNow } from '../kept-in';

/** What leaves today at a set time, and which boats go when they are called. */

function told(town: Town, listing: Listing): BoatNow {
  const { id, title, provider, area, lat, lng, unit, photos } = itemIn(town)(listing);
  const price = oneOn(town, listing, townDay());
  return { id, title, provider: { name: provider!.name }, area, lat, lng, price, unit, photo: photos?.[0] };
}

/** A trip leaves today when it has a time that is still to come and a free seat. */
function leaving(town: Town, listing: Listing): BoatNow[] {
  const day = townDay();
  if (!listing.boat_id || !listing.shared) return [];
  const times = (listing.more?.times ?? []).filter(
    time => !whyNot(town, listing, { qty: 1, day, time }, Date.now()),
  );
  return times.map(next => ({ ...told(town, listing), next, at: `${day}T${next}:00+03:00` }));
}

/** A boat that carries people, whenever they want. */
const onCall = ({ cat, price, load, book_type, more }: Listing): boolean =>
  cat === 'transport' && price > 0 && !load && book_type === 'instant' && !more?.times;

export const nowRoutes: Routes = {
  'GET boats/now': ({ town }): BoatsNow => {
    const boats = town.items.filter(item => onSale(town, item));
    return {
      departures: boats.flatMap(item => leaving(town, item)),
      on_call: boats.filter(item => onCall(item) && goesNow(town, item)).map(item => told(town, item)),
    };
  },
};
