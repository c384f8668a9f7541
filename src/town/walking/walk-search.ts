import { mcPlaceXY } from '../../map/ground/town-model';
import type { MapPoint } from '../../map/types';
import { DB } from '../../places/catalogue/db';
import { PL_CAT, PL_EMO, plAll } from '../../places/catalogue/public-places';
import { EMO, SM_EMO } from '../../places/catalogue/tables';
import { shelaPlaces } from '../../places/village/printed-map';
import { hookPoint } from '../../shell/hooks';
import { S } from '../../shell/state';
import { jetties, jettyXY } from '../boats/jetties';
import { HERITAGE, herXY } from '../heritage/heritage';
import { lookFor } from '../houses/looks';
import { ST } from '../state';
import { apart, xXY } from '../streets/distance';
import { stInit } from '../streets/model';
import { WALK } from './walk-state';

/** What somebody can ask to be led to. */
export interface WalkTarget {
  /** Its name, and a line under it. */
  n: string;
  s: string;
  x: number;
  y: number;
  e: string;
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
  return [{ n: `${house ? 'House' : 'Lane'} ${known}`, s, x: at[0], y: at[1], e: '🏠' }];
}

const target = (n: string, s: string, at: MapPoint | null, e: string): WalkTarget[] =>
  at ? [{ n, s, x: at[0], y: at[1], e }] : [];

const emojiOf = (cat: string): string => EMO[cat] ?? '📍';

function* named(q: string): Generator<WalkTarget[]> {
  const has = (text: string): boolean => text.toLowerCase().includes(q);
  for (const place of shelaPlaces())
    if (has(place.name))
      yield target(place.name, `no. ${place.no} · Shela`, mcPlaceXY(place), SM_EMO[place.industry] ?? '📍');
  for (const item of DB.items)
    if (has(`${item.name} ${item.cat} ${item.area}`))
      yield target(item.name, item.area, xXY(item), emojiOf(item.cat));
  for (const jetty of jetties())
    if (has(jetty.name) || 'jetty boat'.includes(q)) yield target(jetty.name, 'jetty', jettyXY(jetty), '⚓');
  for (const site of HERITAGE) if (has(site.n)) yield target(site.n, 'heritage', herXY(site), '🏛');
  for (const place of plAll())
    if (has(place.name) || has(PL_CAT[place.cat] ?? ''))
      yield target(
        place.name,
        [PL_CAT[place.cat], place.area].filter(Boolean).join(' · '),
        xXY(place),
        place.emoji || (PL_EMO[place.cat] ?? '📍'),
      );
}

/** The same name within this distance is the same place, metres. */
const SAME = 53;

/** Where a typed text can lead, the best first. */
export const walkCands = hookPoint('walkCands', (query: string, most = 8): WalkTarget[] => {
  const q = query.trim().toLowerCase();
  const found = numbered(q);
  if (q.length < 2) return found;
  for (const [one] of named(q)) {
    const known = found.some(
      other =>
        other.n.toLowerCase() === one?.n.toLowerCase() && apart([other.x, other.y], [one.x, one.y]) < SAME,
    );
    if (one && !known) found.push(one);
    if (found.length === most) break;
  }
  return found;
});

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

export const walkPopular = (): WalkTarget[] => POPULAR.flatMap(name => walkCands(name).slice(0, 1));

/** Where a walk will start, in words. */
export function walkFromLabel(): string {
  if (S.gps) return `📍 My location (±${Math.round(S.gps.acc)} m)`;
  if (WALK.pin) return '📌 My pin';
  return S.myPos ? `▣ Plaque ${S.myPos.anchor}` : '📍 My location';
}
