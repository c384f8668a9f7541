/*
 * Works out what a delivery costs, as a list of labelled parts that feeOf adds up. Each shop is
 * placed in a village, its way to the destination is measured, and the longest way sets the
 * carrier's part. Further shops and a boat are added on top. The moment matters because the tide
 * decides whether the shore path can be walked.
 */
import { kmApart } from '../../../src/map/units';
import type { Quote } from '../../../src/market/delivery/types';
import { own } from '../../../src/shell/own';
import { upTo50 } from '../../../src/shell/text/money';
import { SHORE_DRY } from '../../../src/town/conditions/shore';
import type { Listing } from '../../store/town';
import { seaLevel } from '../../town/conditions/tides';

/** Villages and the land they stand on: between two lands goes a boat. */
export const VILLAGES: Record<string, [land: string, lat: number, lng: number]> = {
  Shela: ['island', -2.2935, 40.9145],
  'Zandrel Town': ['island', -2.2705, 40.9025],
  Manda: ['manda', -2.262, 40.925],
  'Ras Kitau': ['manda', -2.2901, 40.9252],
  Matondoni: ['island', -2.2674, 40.8379],
  Kipungani: ['island', -2.3078, 40.8163],
  Mokowe: ['mainland', -2.2429, 40.8697],
};

const FIRST_SHOP = 100;
const NEXT_SHOP = 50;
const A_KM = 60;
const BOAT = 300;

export const nearest = (lat: number, lng: number): string =>
  Object.keys(VILLAGES).sort((one, other) => {
    const [, ...a] = VILLAGES[one]!;
    const [, ...b] = VILLAGES[other]!;
    return kmApart(a, [lat, lng]) - kmApart(b, [lat, lng]);
  })[0]!;

type Parts = NonNullable<Quote['parts']>;

export const feeOf = (parts: Parts): number => parts.reduce((sum, { kes }) => sum + kes, 0);

/** What it costs to bring things from their shops to a village: the way, and a boat where it is wet at that time. */
export function wayPrice(to: string, items: readonly Listing[], at: number): Parts {
  // One listing stands for each business, the last one given. There has to be at least one, as the
  // longest way is read without a check.
  const shops = [...new Map(items.map(item => [item.business, item])).values()];
  const ways = shops.map(shop => wayTo(to, shop, at));
  const longest = ways.sort((one, other) => other.km - one.km)[0]!;
  const parts = [{ label: `Carrier to ${to}`, kes: FIRST_SHOP + upTo50(longest.km * A_KM) }];
  // Three shops add (3 - 1) * 50 = 100.
  if (shops.length > 1) parts.push({ label: `${shops.length} shops`, kes: (shops.length - 1) * NEXT_SHOP });
  // The boat is charged once, however many shops need one; the label comes from the farthest of
  // them.
  const boat = ways.find(way => way.boat)?.boat;
  if (boat) parts.push({ label: boat, kes: BOAT });
  return parts;
}

function wayTo(to: string, { area = '', lat, lng }: Listing, at: number): { km: number; boat?: string } {
  // A listing without a known village or coordinates counts from a point beside Zandrel Town.
  const from = own(VILLAGES, area) ? area : nearest(lat ?? -2.27, lng ?? 40.9);
  if (from === to) return { km: 0 };
  const [fromLand, ...start] = VILLAGES[from]!;
  // The destination has to be a key of VILLAGES, or this throws.
  const [toLand, ...end] = VILLAGES[to]!;
  const shore = [from, to].includes('Shela') && seaLevel(at) > SHORE_DRY;
  const boat =
    fromLand !== toLand ? 'Boat across' : shore ? 'Boat: the shore path is under water' : undefined;
  // Nobody pays for the metres within a village.
  return { km: Math.round(kmApart(start, end) * 10) / 10, boat };
}
