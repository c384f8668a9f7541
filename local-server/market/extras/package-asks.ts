import { townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/text';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { text, texts, whole } from '../../asking/fields';
import { noteTo } from '../../me/notes/notes';
import { liveItem, onSale } from '../../places/places';
import { ages, type Happening, waits } from '../../store/happenings';
import { type Listing, nextId, type Town } from '../../store/town';
import { oneOn } from '../booking/day-price';
import { playing } from '../paying/playing';
import { extrasOf } from './extras';

declare module '../../store/town' {
  interface Town {
    package_asks?: KeptPackageAsk[];
  }
}

/** Guests ask for one price for a house and what goes with it; the answer is a listing for everybody. */

export interface KeptPackageAsk {
  id: number;
  person: number;
  item: number;
  nights: number;
  /** Keys of the extras. */
  extras: string[];
  note: string;
  /** When the business answers by itself. */
  due?: number;
}

export const packageAskRoutes: Routes = {
  'POST package-requests': ask => {
    const { town, body } = ask;
    const { id: person } = signedIn(ask);
    const item = liveItem(town, body.item_id);
    const known = extrasOf(town, item).map(({ key }) => key);
    const extras = [...new Set(texts(body, 'extras', 20))];
    if (!extras.length) refuse(400, 'Pick what you want in the package');
    if (!extras.every(key => known.includes(key))) refuse(409, 'Not all of this is offered any more');
    town.package_asks ??= [];
    town.package_asks.push({
      ...{ id: nextId(town), person, item: item.id, extras, due: Date.now() + 2 * playing(town).beat },
      nights: whole(body, 'nights', 1, 60),
      note: text(body, 'note', 200),
    });
  },
};

/** What a package costs less than its parts. */
const LESS = 0.9;

/** The business answers by itself. */
export function packageAnswered(town: Town, ask: KeptPackageAsk): void {
  delete ask.due;
  const { host } = playing(town);
  const item = town.items.find(({ id }) => id === ask.item);
  if (host === 'silent') return;
  if (host === 'declines' || !item || !onSale(town, item))
    return noteTo(
      town,
      { id: ask.person },
      {
        ...{ grp: 'bookings', title: 'No package price this time' },
        body: `${item?.title ?? 'The house'} can be booked as it is.`,
      },
    );
  const { id, title, price } = offered(town, item, ask);
  noteTo(
    town,
    { id: ask.person },
    {
      ...{ grp: 'bookings', title: 'Your package price is here', body: `${title} · ${money0(price)}` },
      link: `?item=${id}`,
    },
  );
}

/** Puts the package on sale, at the same price for everybody. */
function offered(town: Town, item: Listing, { nights, extras }: KeptPackageAsk): Listing {
  const parts = extrasOf(town, item).filter(({ key }) => extras.includes(key));
  const night = parts.reduce((sum, { from = 0 }) => sum + from, oneOn(town, item, townDay()));
  const names = parts.map(({ label }) => label.toLowerCase()).join(', ');
  const { more: _, ref: __, offer_pct: ___, ...house } = item;
  const listing: Listing = {
    ...house,
    id: nextId(town),
    ref: null,
    title: `${item.title}, ${nights === 1 ? '1 night' : `${nights} nights`} with ${names}`,
    description: `One price for all of it: the house, ${names}. The date is the day you arrive.`,
    ...{ cat: 'experience', unit: 'package', book_type: 'request', changed: Date.now() },
    price: Math.round((night * nights * LESS) / 100) * 100,
  };
  town.items.push(listing);
  return listing;
}

export const packageAskTimes: Happening = {
  ...waits(
    town => town.package_asks,
    ({ due }) => due,
    packageAnswered,
  ),
  ...ages(town => town.package_asks, 'due'),
};
