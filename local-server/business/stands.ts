import type { Business, Listing, Town } from '../store/town';

/** Where a business is: its own pin, else the one that its products have, or all its listings. */
export function standsAt({ items }: Town, { id, lat, lng }: Business): Pick<Listing, 'lat' | 'lng'> {
  if (lat != null) return { lat, lng };
  const pinned = items.filter(item => item.business === id && item.lat != null);
  const products = pinned.filter(({ cat }) => cat === 'shop');
  const [first, ...others] = products.length ? products : pinned;
  const agree = others.every(one => one.lat === first?.lat && one.lng === first?.lng);
  return first && agree ? { lat: first.lat, lng: first.lng } : {};
}
