import { items } from '../../data/catalogue';
import { llXY } from '../../map/units';
import { v9Team } from '../../server/account/rights';
import { img } from '../../server/requests/api';
import { hookPoint } from '../../shell/hooks';
import { smallPhoto } from '../../shell/storage/light-copies';
import { v331Fix } from '../categories/sea-trips';
import { dropFeed } from '../feed/feed-state';
import { lessOffer } from '../prices/price';
import type { CatalogueItem, ServerItem } from '../types';
import { v322Sample } from './buying';
import { DB } from './db';
import { idsChanged } from './find';
import { HUBS } from './hubs';
import { addPhoto } from './photos';
import { budgetTierJS, CAT_OK } from './tables';

/**
 * Brings the server's listings into the catalogue. Unless it is said which are gone, those that the list lacks are.
 * While more follow, the lists that show them stay as they are; whoever brings the last one drops the feed.
 */
export const mergeServerItems = hookPoint(
  'mergeServerItems',
  (sentItems: readonly ServerItem[], isGone?: (id: number) => boolean, moreFollow = false): void => {
    if (!Array.isArray(sentItems)) return;
    const list = sentItems.filter(({ demo, provider }) => v9Team() || !v322Sample({ demo, shop: provider }));
    const find = finder();
    for (const sent of list) {
      const known = find(sent);
      const item = known ?? madeFor(sent);
      const fields = allFields(sent, item);
      // A new one is written at once: one that grows field by field takes three times the memory.
      const now = known ? Object.assign(known, fields) : { ...item, ...fields };
      v331Fix(now);
      if (!known) DB.items.push(now);
    }
    idsChanged();
    if (isGone) drop(isGone);
    else if (sentItems.length !== CUT_SHORT) dropMissing(new Set(list.map(({ id }) => id)));
    if (!moreFollow) dropFeed();
  },
  [
    'server-only catalogue',
    'paused sellers',
    'boat fields',
    'counts and shore',
    'houses',
    'map pins',
    'cart',
    'care plan',
    'plan tab',
  ],
);

/** Whoever is no longer of the team sees no samples any more. */
export function dropSamples(): void {
  if (!v9Team()) DB.items = DB.items.filter(item => !v322Sample(item));
}

/** A server listing takes over the packaged one that it names, else the one it was before. */
function finder(): (sent: ServerItem) => CatalogueItem | undefined {
  const byApp = new Map(DB.items.map(item => [item.id, item]));
  const byServer = new Map(DB.items.map(item => [item.srvId, item]));
  return ({ ref, id }) => (ref && byApp.get(ref)) || byServer.get(id);
}

const listed = (id: number) =>
  ({ id: `srv-${id}`, pop: 70, littleWins: 0, expTypes: '', live: false }) as CatalogueItem;

/** A packaged listing that was dropped comes back under its old id: people have saved it. */
function madeFor({ id, ref }: ServerItem): CatalogueItem {
  const packaged = items.find(row => row.id === ref);
  const item = packaged ? { ...packaged } : listed(id);
  addPhoto(item);
  return item;
}

const allFields = (sent: ServerItem, item: CatalogueItem): Partial<CatalogueItem> => ({
  ...fieldsOf(sent, item),
  ...shopFields(sent, item),
  ...seaFields(sent),
  ...positionOf(sent, item),
});

/** A listing that stands in no list: only whoever has booked it reads it. */
export function unlistedItem(sent: ServerItem): CatalogueItem {
  const made = madeFor(sent);
  const item = { ...made, ...allFields(sent, made) };
  v331Fix(item);
  return item;
}

function fieldsOf(sent: ServerItem, item: CatalogueItem): Partial<CatalogueItem> {
  const cat = CAT_OK(sent.cat);
  const photos = sent.photos ?? [];
  return {
    srvId: sent.id,
    name: sent.title,
    cat,
    area: sent.area || item.area || 'Zandrel',
    price: lessOffer(sent.price, sent.offer_pct),
    halal: cat === 'food' && sent.halal === true,
    desc: sent.description || item.desc || '',
    bookType: sent.book_type,
    sub: sent.sub || item.sub,
    tier: item.tier ?? budgetTierJS(sent.price),
    shop: sent.provider,
    rating: sent.rating,
    nReviews: sent.reviews,
    unit: sent.unit,
    img: photos[0] ? img(smallPhoto(photos[0])) : item.img,
    imgCredit: photos[0] ? undefined : item.imgCredit,
    photos: photos.map(photo => img(photo)),
    phone: sent.provider?.whatsapp ? `+${sent.provider.whatsapp}` : item.phone,
    offer: sent.offer_pct ?? 0,
    parentId: sent.parent_id ?? undefined,
    unitTag: sent.unit_tag ?? undefined,
    ftags: sent.ftags ?? [],
    amenities: sent.amenities?.join(';') ?? item.amenities,
    guests: sent.guests ?? undefined,
    maxPeople: sent.max_people ?? undefined,
    clips: sent.clips ?? [],
    zandrel: sent.zandrel,
    demo: sent.demo,
    k6: sent.kind ?? item.k6,
    load: sent.load ?? '',
    resPrice: Number(sent.resident) || 0,
    stock: sent.stock ?? undefined,
  };
}

const shopFields = (sent: ServerItem, item: CatalogueItem): Partial<CatalogueItem> =>
  CAT_OK(sent.cat) === 'shop'
    ? {
        what: sent.what,
        madeBy: sent.made_by,
        rx: sent.rx ?? item.rx,
        ships: sent.ships === true,
        ways: sent.ways,
        mto: sent.made_to_order === true,
      }
    : {};

/** What the server knows of a sea trip. Sent as nothing, the kind is none; when it isn't sent, the words of the listing tell. */
const seaFields = (sent: ServerItem): Partial<CatalogueItem> => ({
  cat0: undefined,
  exp: 'exp' in sent ? (sent.exp ?? '') : undefined,
  boatId: sent.boat_id ?? undefined,
  boatName: sent.boat_name ?? undefined,
  boatKind: sent.boat_kind ?? undefined,
  captainId: sent.captain_id ?? undefined,
  featuredIn: sent.featured_in ?? undefined,
});

const tenth = (n: number): number => Math.round(n * 10) / 10;

/** Where the server says, else where the listing stood, else at the hub of its area. */
function positionOf({ lat, lng, area }: ServerItem, item: CatalogueItem): Partial<CatalogueItem> {
  if (lat != null && lng != null) {
    const [x, y] = llXY(lat, lng);
    return { x: tenth(x), y: tenth(y), lat, lng };
  }
  if (item.x !== undefined) return {};
  const hub = HUBS.find(([, name]) => name === (area || item.area)) ?? HUBS[1]!;
  const [x, y] = llXY(hub[2], hub[3]);
  return { x, y, lat: hub[2], lng: hub[3] };
}

/** A list of exactly this length was cut short by the server: what is missing from it may still be there. */
const CUT_SHORT = 500;

const dropMissing = (live: Set<number>): void => drop(id => !live.has(id));

/** Packaged listings without a server listing stay. */
function drop(isGone: (id: number) => boolean): void {
  if (DB.items.some(({ srvId }) => srvId != null && isGone(srvId)))
    DB.items = DB.items.filter(({ srvId }) => srvId == null || !isGone(srvId));
}
