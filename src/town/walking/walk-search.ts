import { llXY } from '../../map/units';
import { DB } from '../../places/catalogue/db';
import { PV } from '../../places/catalogue/providers';
import { EMO } from '../../places/catalogue/tables';
import { V334 } from '../../places/heritage/state';
import { V9_P } from '../../places/pop/areas';
import { fits } from '../../places/search/fits';
import { plain } from '../../places/search/sentence/letters';
import { theStay } from '../../places/the-stay';
import { type Html, html } from '../../shell/markup';
import { S } from '../../shell/state';
import { joined } from '../../shell/text/text';
import { k29T, serverText, wholeText } from '../../shell/text/words';
import { HERITAGE } from '../heritage/heritage';
import { k21Code, k21FromCode } from '../houses/door-code';
import { lookFor } from '../houses/looks';
import { ST } from '../state';
import { apart, xOrigin, xXY } from '../streets/distance';
import { eachOnce } from '../streets/each-once';
import { stInit } from '../streets/model';
import { namedSpots } from './named-spots';
import { walkStart } from './walk-start';
import { WALK } from './walk-state';

/** What somebody can ask to be led to. */
export interface WalkTarget {
  /** Its name, and a line under it. */
  n: string;
  s: string;
  x: number;
  y: number;
  e: string;
  /** The house or lane that it is, by its number. */
  bld?: string;
  /** A listing: whoever wants to the beach wants no wedding there. */
  isSold?: true;
}

const NUMBER = /^([SL])-?(\d{1,5})$/i;

/** A house or lane by its number. */
function numbered(query: string): WalkTarget[] {
  const [, letter = '', digits = ''] = NUMBER.exec(query) ?? [];
  if (!digits || !stInit()) return [];
  const id = query.toUpperCase();
  const house = ST.byId.get(id);
  const lane = house ? undefined : ST.sById.get(`${letter.toUpperCase()}-${digits}`);
  const at = house?.c ?? lane?.pts[Math.floor(lane.pts.length / 2)];
  if (!at) return [];
  const known = (house ?? lane)!.id;
  const s = lookFor(known)?.name ?? house?.sm?.name ?? '';
  const n = house ? k29T('House {1}', known) : k29T('Lane {1}', known);
  return [{ n, s, x: at[0], y: at[1], e: '🏠', bld: known }];
}

/** The house of a door code; a number without the quarter's letters is no code here. */
function byDoorCode(query: string): WalkTarget[] {
  const id = /^(sl|zn)/.test(query) && k21FromCode(query);
  const house = id && stInit() && ST.byId.get(id);
  if (!house) return [];
  const s = joined(k29T('Door code'), id.startsWith('S') ? 'Shela' : 'Zandrel Town');
  return [{ n: k21Code(id), s, x: house.c[0], y: house.c[1], e: '🚪' }];
}

const emojiOf = (cat: string): string => EMO[cat] ?? '📍';

/** What is called so, or is of that kind; `has` is asked of each with all its words. */
function* named(has: (text: string) => boolean): Generator<WalkTarget> {
  const met = new Set<string>();
  for (const { n, s, e, at, also = '' } of namedSpots()) {
    met.add(n);
    const point = has(`${n} ${also}`) ? at() : null;
    if (point) yield { n, s, x: point[0], y: point[1], e };
  }
  // "Shela" is the village, and not each plumber in it.
  for (const { n, kind, at } of Object.values(V9_P))
    if (!met.has(n) && has(`${n} ${kind}`)) {
      const [x, y] = llXY(...at);
      yield { n, s: serverText(kind), x, y, e: '🏘' };
    }
  // Without signal businesses are no places, and those that float never are.
  for (const { name: n, area: s = '', lat, lng } of PV.list ?? [])
    if (lat != null && lng != null && !met.has(n) && has(n)) {
      const [x, y] = llXY(lat, lng);
      yield { n, s, x, y, e: '🛍' };
    }
  for (const { name: n, kind, lat, lng } of V334.sites ?? [])
    if (has(`${n} ${kind}`) && !HERITAGE.some(known => known.n === n)) {
      const [x, y] = llXY(lat, lng);
      yield { n, s: k29T('Heritage'), x, y, e: '🏛' };
    }
  for (const item of DB.items) {
    const point = has(`${item.name} ${item.cat} ${item.area}`) ? xXY(item) : null;
    if (point)
      yield { n: item.name, s: item.area, x: point[0], y: point[1], e: emojiOf(item.cat), isSold: true };
  }
}

/** What has the typed text as whole words, else what holds its letters, else what answers its words, also with slips. */
function meant(q: string): WalkTarget[] {
  const asked = ` ${plain(q)} `;
  const whole = eachOnce(named(text => text.toLowerCase().includes(q) && ` ${plain(text)} `.includes(asked)));
  if (whole.length) return whole;
  const some = eachOnce(named(text => text.toLowerCase().includes(q)));
  if (some.length) return some;
  // A number means one house or lane.
  return NUMBER.test(q) ? [] : eachOnce(named(text => fits(text, q)));
}

/** Farther than everything else here, map units. */
const FAR = 1e6;

/**
 * Where a typed text can lead: the house of that code or number or the place of just that name, then places and then what is
 * sold there, the nearest first.
 */
export function walkCands(query: string, most?: number): WalkTarget[] {
  const q = query.trim().toLowerCase();
  if (q.length < 2) return numbered(q);
  const origin = xOrigin();
  const rank = ({ n, x, y, isSold }: WalkTarget): number =>
    n.toLowerCase() === q ? -1 : apart(origin, [x, y]) + (isSold ? FAR : 0);
  const near = meant(q)
    .map(one => ({ one, rank: rank(one) }))
    .sort((a, b) => a.rank - b.rank);
  return [...byDoorCode(q), ...numbered(q), ...near.map(({ one }) => one)].slice(0, most ?? 8);
}

/** Places that people ask for first. */
const POPULAR = [
  'Shela jetty',
  'Zandrel main jetty',
  'Zandrel Fort',
  'Kasa Beach Hotel',
  'Riyadha Mosque',
  'Friday Mosque',
  'Manda airport jetty',
  'Takwa ruins',
];

function ownStay(): WalkTarget[] {
  const { name: n, lat, lng } = theStay() ?? {};
  if (!n || !lat || !lng) return [];
  const [x, y] = llXY(lat, lng);
  return [{ n, s: k29T('Your stay'), x, y, e: '🏠' }];
}

/** Where the person sleeps, and what people often ask for. */
export function walkPopular(): WalkTarget[] {
  const own = ownStay();
  const popular = POPULAR.flatMap(name => walkCands(wholeText(name)).slice(0, 1));
  return [...own, ...popular.filter(({ n }) => n !== own[0]?.n)];
}

/** Where a walk will start, in words. */
export function walkFromLabel(): Html {
  if (!walkStart()) return html`Where are you?`;
  if (WALK.pin) return html`📌 My pin`;
  return S.myPos ? html`▣ Plaque ${S.myPos.anchor}` : html`📍 My location (±${Math.round(S.gps!.acc)} m)`;
}
