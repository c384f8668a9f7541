import type { MapPoint } from '../../map/types';
import { img } from '../../server/requests/api';
import type { Html } from '../../shell/markup';
import { type Action, call } from '../../shell/operations-table';
import type { Word } from '../../words';
import { type Buying, buying, soldOut } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { providerOf } from '../catalogue/providers';
import { type PlaceData, xPlaceData } from '../page/place-data';
import { sumLine } from '../prices/first-sum';
import type { CatalogueItem, Clip } from '../types';

/** The areas by which cards lead to more. */
export type PopArea = 'Shela' | 'Zandrel Town' | 'Manda' | '';

interface PopButton {
  label: Word;
  action: Action;
}

/** What the small card of a thing on the map is drawn from. */
export interface PopCardData {
  name: string;
  /** The listing, when it is one. */
  it?: CatalogueItem;
  sub?: Html | string;
  /** What others say; none as long as nobody has said anything. */
  rate?: Html;
  price?: Html;
  /** What else one has to know of the price, and the boats there. */
  beside?: Html;
  /** Shown when there is no price. */
  line?: Html | false;
  pics: string[];
  art?: Html;
  clip?: Clip;
  emo?: string;
  xy: MapPoint | null;
  /** To dial, with "+". */
  phone?: string;
  area: PopArea;
  cat?: string;
  main?: PopButton;
  share?: Action;
  save?: string;
  book?: Action;
  photos?: PlaceData['photos'];
  _pl?: PlaceData['_pl'];
}

const BUTTON: Record<Buying, Word> = { no: 'See it', ask: 'Ask for a price', cart: 'Book', book: 'Book' };

/** The one wide button of a listing's card. */
function k30Main(item: CatalogueItem): PopButton {
  const open = call('k30Open', 'item', item.id);
  const how = soldOut(item) ? 'no' : buying(item);
  if (how === 'cart') return { label: 'Add to cart', action: call('k30Cart', item.id) };
  return { label: BUTTON[how], action: open };
}

const TOWN = /Zandrel Old Town|UNESCO|Zandrel town|Langoni|Mkomani/i;
const areaOf = (text: string): PopArea =>
  TOWN.test(text) ? 'Zandrel Town' : /Manda/i.test(text) ? 'Manda' : 'Shela';

const SHOP_CATS = ['food', 'stay', 'experience', 'service', 'shop', 'transport'];

function businessPart(slug: string): Pick<PopCardData, 'cat' | 'area' | 'pics'> {
  const { category = '', kind = '', area = '', cover, gallery = [] } = providerOf(slug) ?? {};
  const guess = /restaurant|caf|food|bar/i.test(kind) ? 'food' : 'shop';
  return {
    pics: [...new Set([cover, ...gallery])].flatMap(path => (path ? img(path) : [])),
    cat: SHOP_CATS.includes(category) ? category : guess,
    area: /zandrel/i.test(area) ? 'Zandrel Town' : /Manda/i.test(area) ? 'Manda' : 'Shela',
  };
}

function listingPart(item: CatalogueItem): Partial<PopCardData> {
  return {
    name: item.name,
    it: item,
    price: item.price > 0 ? sumLine(item) : undefined,
    area: item.area ? areaOf(item.area) : '',
    cat: item.cat,
    main: k30Main(item),
  };
}

/** Cards of things that are no places, by kind; whoever knows the things adds theirs. */
export const popKinds: Record<string, (id: string) => PopCardData | null> = {};

/** What the card over the map tells of a thing; nothing for what nobody knows. */
export function k30Data(kind: string, id: string): PopCardData | null {
  const own = popKinds[kind];
  if (own) return own(id);
  const item = kind === 'item' ? v30Item(id) : undefined;
  const place = xPlaceData(kind, item?.id ?? id);
  if (!place) return null;
  const base: PopCardData = {
    ...place,
    pics: place.photos.map(photo => photo.f).filter(Boolean),
    area: areaOf(place.area ?? ''),
    main: place.book && { label: 'See it', action: place.book },
  };
  if (kind === 'shop') return { ...base, ...businessPart(id) };
  return item ? { ...base, ...listingPart(item) } : base;
}
