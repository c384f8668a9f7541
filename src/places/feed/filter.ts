import { townDay, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { storedJson } from '../../shell/storage/stored';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { v36Area } from '../catalogue/area-names';
import { forSale } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { providerOf } from '../catalogue/providers';
import { V341_N } from '../categories/category-names';
import { qzSec } from '../categories/sections';
import { vendorIs } from '../categories/vendor-sections';
import { myOrders } from '../orders/my-orders';
import { isOff, lastDay } from '../orders/states';
import { costsBetween } from '../prices/day-prices';
import type { CatalogueItem, FeedEntry } from '../types';

/** The one filter that narrows map, explore sheet, category pages and feed together, for as long as was chosen. */
export interface Filter {
  area: string;
  cat: string;
  /** Whole shillings; 0 is open. */
  min: number;
  max: number;
  rate: number;
  /** Only what can be booked and paid in the app. */
  book: boolean;
  keep: Keep;
  /** When it ends, ms; 0 never. */
  until: number;
}

/** How long a filter holds. */
export const V331_KEEP = {
  auto: 'For a while (2 hours)',
  today: 'For today',
  '3d': 'For 3 days',
  stay: 'For my whole stay',
  ever: 'Until I reset it',
} satisfies Record<string, Word>;
export type Keep = keyof typeof V331_KEEP;

/** The areas that a filter offers. */
export const V331_AREAS = [
  'Shela',
  'Zandrel Town',
  'Langoni',
  'Mkomani',
  'Mararani',
  'Manda',
  'Ras Kitau',
  'Kipungani',
  'Matondoni',
  'Mokowe',
  'Pate',
  'Kiwayu',
];

export const filterStore = storedJson<Partial<Filter> | null>('qz331f', null);

/** The filter that is set. */
export const QZF = {
  /** The filter; none when nothing was set. */
  now: filterStore.get(),
  /** Its results chose the category tab of the feed, which goes back with it. */
  tabSet: false,
};

const CONDITIONS = ['area', 'cat', 'min', 'max', 'rate', 'book'] as const;

export function dropFilter(): void {
  QZF.now = null;
  filterStore.remove();
}

/** Its time is over. */
export const filterEnded = (): boolean => Boolean(QZF.now?.until && now() > QZF.now.until);

/** Whether the filter narrows anything now. */
export const qzfOn = (): boolean => !filterEnded() && CONDITIONS.some(condition => QZF.now?.[condition]);

const TOWN = /langoni|mkomani|zandrel/;

/** Whether something that stands in one area is found when another is asked for: the town has quarters. */
export function inArea(area: string | undefined, asked = QZF.now?.area): boolean {
  if (!asked) return true;
  const wanted = v36Area(asked).toLowerCase();
  const here = v36Area(area).toLowerCase();
  return here === wanted || (wanted === 'zandrel town' && TOWN.test(here));
}

function priceFits(item: CatalogueItem): boolean {
  const { min, max } = QZF.now ?? {};
  return !(min || max) || costsBetween(item, min, max);
}

function itemPasses(item: CatalogueItem): boolean {
  const { cat, book, rate } = QZF.now ?? {};
  return (
    (!cat || qzSec(item) === cat) &&
    priceFits(item) &&
    !(book && !(item.srvId && forSale(item))) &&
    (item.rating ?? 0) >= (rate || 0)
  );
}

/** Whether an entry may be shown. */
export function v331Pass(
  entry: FeedEntry,
  item = entry.t === 'item' ? v30Item(entry.id) : undefined,
): boolean {
  if (!qzfOn()) return true;
  const shop = entry.t === 'vendor' ? providerOf(entry.id) : undefined;
  if (!inArea(item?.area ?? shop?.area ?? entry.ar ?? entry.title)) return false;
  if (item) return itemPasses(item);
  const { cat, min, max, book } = QZF.now!;
  return !(min || max || book) && (!cat || vendorIs(entry, cat));
}

/** Whether the map may show a listing: its area, section and price. */
export const qzfPin = (item: CatalogueItem): boolean =>
  !qzfOn() || (inArea(item.area) && (!QZF.now?.cat || qzSec(item) === QZF.now.cat) && priceFits(item));

/** Whether it asks for such places of the map as well; they have neither price, rating nor booking. */
export function qzfPlace(section: string | undefined, area?: string): boolean {
  const { cat, min, max, book, rate } = QZF.now ?? {};
  if (!qzfOn() || min || max || book || rate) return false;
  return (!cat || section === cat) && (!area || inArea(area));
}

function priceText({ min, max }: Partial<Filter>): string {
  if (min && max) return k29T('{1} to {2}', money0(min), money0(max));
  return max ? k29T('up to {1}', money0(max)) : min ? k29T('from {1}', money0(min)) : '';
}

/** What the filter asks for, in words. */
export function qzfLabel(): string {
  if (!qzfOn()) return '';
  const { area, cat, book, rate } = QZF.now!;
  const section = cat && V341_N[cat];
  return joined(
    area,
    section && k29T(section),
    priceText(QZF.now!),
    book && k29T('book online'),
    rate && `★ ${rate}+`,
  );
}

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

const endOfDay = (day: string): number => townMoment(day, '23:59');

function endOfStay(): number {
  const held = (myOrders() ?? []).filter(order => !isOff(order));
  const last = held.map(lastDay).sort().at(-1);
  const end = last ? endOfDay(last) : 0;
  return end > now() ? end : now() + 7 * DAY;
}

const UNTIL: Record<Keep, () => number> = {
  auto: () => now() + 2 * HOUR,
  today: () => endOfDay(townDay()),
  '3d': () => now() + 3 * DAY,
  stay: endOfStay,
  ever: () => 0,
};
export const qzfUntil = (keep: Keep): number => (UNTIL[keep] ?? UNTIL.auto)();

/** How long the filter still holds. */
export function v331When(): string {
  if (!QZF.now?.until) return k29T('until you reset it');
  const left = Math.max(0, QZF.now.until - now());
  if (left < HOUR) return k29T('for {1} min', Math.max(1, Math.round(left / 60_000)));
  if (left < 6 * HOUR) return k29T('for {1} h', Math.round(left / HOUR));
  return left <= DAY ? k29T('today') : k29T('for {1} days', Math.ceil(left / DAY));
}
