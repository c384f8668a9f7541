/*
 * Prices a parcel, shows the team which old pieces wait for its word and which parcels are still
 * open, and takes that word. The price comes from parcelOf, where a fee of null stands for
 * freight. The list and the decision both go by `waits`, so a piece can be decided on for just as
 * long as it is listed.
 */
import type { TeamShop } from '../../../src/market/shipping/types';
import { MOST_PIECES } from '../../../src/places/limits';
import { isOpen } from '../../../src/places/orders/states';
import { behindBusiness } from '../../accounts/one-person';
import { allowed, team } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { flag, text, typedWhole } from '../../asking/fields';
import { tellOwners, toListing } from '../../me/notes/notes';
import { liveItem } from '../../places/places';
import { notOwnWord } from '../../staff/own-word';
import type { Listing, Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { waitsForCheck } from '../shop/goods';
import { parcelOf } from './parcels';

/** Parcels that leave the island, and old things that need a word of the team before they may. */
export const shippingRoutes: Routes = {
  'GET shop/quote': ({ town, query }) =>
    parcelOf(
      liveItem(town, query.item_id),
      typedWhole(query, 'qty', 1, MOST_PIECES),
      typedWhole(query, 'zone', 1, 100),
    ),
  'GET team/shop': (ask): TeamShop => {
    allowed(ask, team);
    const { town } = ask;
    return {
      antiques: town.items.filter(waits).map(item => ({
        id: item.id,
        title: item.title,
        photos: item.photos ?? [],
        price: item.price,
        provider: { name: sellerOf(town, item).name },
      })),
      shipping: town.orders.filter(isParcel).map(({ code, status, item, ship_to, kg, ...order }) => ({
        code,
        status,
        item: { title: item.title },
        ship_to: { name: ship_to!.name, country: ship_to!.country, kg },
        ship_fee: order.ship_fee,
        carrier: order.carrier,
        tracking: order.tracking,
      })),
    };
  },
  'POST team/shop/:id/heritage': ask => {
    allowed(ask, team);
    const { town, params, body } = ask;
    // Asking `waits` again lets one answer count: a colleague who comes later finds no such piece
    // and gets the 404.
    const item = town.items.find(one => waits(one) && one.id === Number(params.id));
    if (!item) return refuse(404, 'Somebody has looked at this already');
    const ok = flag(body, 'ok');
    // Only a yes is held against the person behind the shop. It comes before anything is written,
    // so a refusal leaves the listing as it was.
    if (ok) notOwnWord(ask, behindBusiness(sellerOf(town, item)));
    const note = text(body, 'note');
    // The note stays with the goods after a yes; after a no it goes to the owners alone.
    const goods = ok ? { antique: true, heritage_note: note || undefined } : { stays: true };
    // The inner spread keeps the other fields of the goods, such as the weight.
    item.more = { ...item.more, goods: { ...item.more!.goods, ...goods } };
    item.changed = Date.now();
    tellOwners(
      town,
      sellerOf(town, item),
      item.title,
      [ok ? 'The team has checked it: it may leave the country' : 'It may not leave the country', note]
        .filter(Boolean)
        .join(' — '),
      toListing(item),
    );
  },
};

const waits = ({ more }: Listing): boolean => waitsForCheck(more?.goods ?? {});

const sellerOf = (town: Town, { business }: Listing) => town.businesses.find(({ id }) => id === business)!;

/**
 * Orders without an address, null or undefined, drop out here, which is why the list can read
 * `ship_to!`.
 */
const isParcel = (order: KeptOrder): boolean => order.ship_to != null && isOpen(order);
