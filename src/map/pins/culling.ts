import { plAll, plKey } from '../../places/catalogue/public-places';
import { qzSec, type Section } from '../../places/categories/sections';
import { qzfOn, qzfPlace } from '../../places/feed/filter';
import type { CatalogueItem, PublicPlace, ShelaPlace } from '../../places/types';
import { smState } from '../../places/village/printed-state';
import { now } from '../../shell/clock';
import { after, around } from '../../shell/hooks';
import { S } from '../../shell/state';
import { bbOver } from '../geometry';
import { v348ItemOk as itemOk, v348Want as placeWanted } from '../labels/label-kinds';
import { mcMeasure } from '../labels/measure';
import { MC } from '../mc';
import type { Box, PlaceLabel } from '../types';
import { llXY, metres } from '../units';
import { vb, vis } from '../view';
import type { Pin } from './overlay';
import { isFine } from './pin-rules';

/** Which listings, places and names a view has room for: the important ones from afar, all of them from close by. */

export type Interest = Section | 'food';

/** For when somebody plans. */
export type Moment = 'now' | 'tonight' | 'tomorrow';

/** Which things, and of when, the person wants on the map. */
export const V348 = {
  /** What the person wants to see on the map; none shows the most important of everything. */
  int: null as Interest | null,
  when: 'now' as Moment,
};

/** Widths of the view in metres from which on everything shows: businesses, and other public places. */
const CLOSE_M = 150;
const PLACES_M = 220;

const viewMetres = (): number => metres(vb[2]);

/** Somebody looks for a place like this one: in the game for any, with the filter for what it asks for. */
const searched = (section: Interest | undefined, area?: string): boolean =>
  S.findIt !== null || qzfPlace(section === 'food' ? 'exp' : section, area);

export const v348ItemSec = (item: CatalogueItem): Interest | '' =>
  item.cat === 'food' ? 'food' : qzSec(item);

/** Whether a listing may show as a pin or a badge. */
export function v348ItemOk(item: CatalogueItem | undefined): boolean {
  if (!item || S.findIt || qzfOn()) return true;
  const { hit } = smState;
  if (hit?.kind === 'item' && hit.id === item.id && hit.until > now()) return true;
  if (V348.int) return v348ItemSec(item) === V348.int;
  return isFine(item) || item.cat === 'history' || viewMetres() <= CLOSE_M;
}

const INDUSTRY: Record<string, Interest> = {
  Accommodation: 'stay',
  'Food & Drink': 'food',
  Shop: 'shop',
  Wellness: 'svc',
  Service: 'svc',
};

export const interestOfPlace = ({ industry }: ShelaPlace): Interest | undefined => INDUSTRY[industry];

const PUBLIC = ['landmark', 'civic', 'community'];

/** Whether the name of a printed-map place is wanted. */
function v348Want({ p, it }: PlaceLabel, width: number): boolean {
  if (PUBLIC.includes(p.cat)) return true;
  if (V348.int) return interestOfPlace(p) === V348.int;
  return (it !== undefined && isFine(it)) || searched(interestOfPlace(p)) || width <= CLOSE_M;
}

const LANDMARKS = ['mosque', 'sight', 'transport', 'beach', 'health', 'safety', 'market'];
const BUSINESS: Record<string, Interest> = { stay: 'stay', food: 'food', shop: 'shop' };
const SECTION: Record<string, Interest> = { ...BUSINESS, service: 'svc', money: 'svc' };

/** Clinics, police, jetties, mosques: people look for them from afar, and always find them. */
export const isLandmark = ({ cat }: PublicPlace): boolean => LANDMARKS.includes(cat);

/** A name without what spellings differ in. */
const v348N = (name: string): string => name.toLowerCase().replace(/[^a-z0-9]/g, '');

/** Whether a public place may show. */
export function v348PlaceOk(place: PublicPlace): boolean {
  const { cat, name } = place;
  if (cat === 'view') return V348.int === 'exp' && !v348N(name).endsWith('jetty');
  if (isLandmark(place)) return true;
  if (V348.int) return SECTION[cat] === V348.int;
  return searched(SECTION[cat], place.area) || viewMetres() <= (BUSINESS[cat] ? CLOSE_M : PLACES_M);
}

/** Names of the printed map that are public places too: these know better where they are, and a mosque's pin names it. */
function v348LabelData(): void {
  const known = new Map<string, PublicPlace>();
  for (const place of plAll()) {
    const name = v348N(place.name);
    if (name && (!known.has(name) || place.cat === 'mosque')) known.set(name, place);
  }
  for (const label of MC.pl) {
    const place = known.get(v348N(label.p.name));
    label.dupe = place?.cat === 'mosque';
    if (!place || !label.ap) continue;
    [label.x, label.y] = llXY(place.lat, place.lng);
    label.ap = false;
  }
}

const NAME_FONT = '800 14px system-ui';

/** The marked place keeps its badge and name: what other places would lay over them steps back. */
function makeWay(pins: Pin[]): Pin[] {
  const marked = MC.pl.find(({ p }) => p.id === smState.sel);
  if (!marked) return pins;
  const k = vis(vb)[4];
  const half = Math.max(18, mcMeasure(marked.nm, NAME_FONT) / 2 + 4);
  const covers = ({ at }: Pin, [x0, y0, x1, y1]: Readonly<Box>): boolean => {
    const [x, y] = [(at[0] - marked.x) * k, (at[1] - marked.y) * k];
    return bbOver([x + x0, y + y0, x + x1, y + y1], [-half, -18, half, 38]);
  };
  return pins
    .filter(pin => !covers(pin, pin.box!))
    .map(pin => (pin.name && covers(pin, pin.name.box) ? { ...pin, name: undefined } : pin));
}

/** Pins this close together whose names hold each other are two records of one place, px. */
const TWICE = 26;

/** The first record of a place stands for it. */
function once(pins: Pin[], places: Map<string, PublicPlace>): Pin[] {
  const k = vis(vb)[4];
  const kept: [at: Pin['at'], name: string][] = [];
  return pins.filter(({ id, at: [x, y] }) => {
    const name = v348N(places.get(id)!.name);
    if (!name) return true;
    const known = kept.some(
      ([[kx, ky], other]) =>
        Math.hypot(kx - x, ky - y) * k < TWICE && (name.includes(other) || other.includes(name)),
    );
    if (!known) kept.push([[x, y], name]);
    return !known;
  });
}

export function installCulling(): void {
  itemOk.give(v348ItemOk);
  placeWanted.give(v348Want);
  around('tierVisible', 'interests', (next, item) => {
    if (S.tab === 'ramani' && !v348ItemOk(item)) return false;
    return next(item);
  });
  after('placesSVG', 'interests', pins => {
    const places = new Map(plAll().map(place => [plKey(place), place]));
    const wanted = pins.filter(({ id }) => v348PlaceOk(places.get(id)!));
    return makeWay(once(wanted, places));
  });
  after('mcLabelData', 'thinning', v348LabelData);
}
