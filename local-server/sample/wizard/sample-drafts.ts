import { type Listing, nextId, type Town } from '../../store/town';

/** What the sample captain's listings are in the wizard, by the packaged listing or the title. */
const KINDS: Record<string, string> = {
  'sail-sunset': 'boats.sunset',
  'sail-manda': 'boats.dhow_day',
  'exp-0001': 'boats.sunset',
  'Lantern dinner on deck': 'boats.sunset',
  'Snorkel the coral garden': 'boats.snorkel',
};

/** The captain has begun a listing and was called to the boat. */
const begun = (business: number, id: number): Listing => ({
  id,
  business,
  kind: 'boats.overnight',
  cat: 'transport',
  title: 'Two nights to Kiwayu',
  description: 'We leave Shela with the morning tide and sleep on the sand at Kiwayu.',
  area: 'Shela',
  price: 0,
  unit: 'boat',
  book_type: 'request',
  sub: 'Overnight sail',
  exp: 'overnight',
  photos: ['/img/p/item-sail-manda.webp'],
  status: 'draft',
  changed: 0,
  more: { draft_step: 3, attrs: { capacity: 6, jetty: 'Shela' } },
});

export function beginDrafts(town: Town): void {
  for (const item of town.items) item.kind ??= KINDS[item.ref ?? item.title];
  town.items.push(begun(town.businesses[0]!.id, nextId(town)));
}
