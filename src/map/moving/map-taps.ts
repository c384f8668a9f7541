import { smById } from '../../places/village/printed-map';
import { hookPoint } from '../../shell/hooks';
import { type Action, call, runTapped } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { MC } from '../mc';
import { namesVillage } from '../overview/overview-labels';
import { drawn } from '../pins/overlay';
import type { MapHit, MapPoint } from '../types';
import { figureAt } from './figures';
import { labelAt, labelledAt, mcHit } from './hit-test';

/** A tap on the map: where, in screen pixels from the map's corner and as a map point, and on which element. */
export interface MapTap {
  px: number;
  py: number;
  at: MapPoint;
  on: Element;
}

/** What a tap on a marker opens, by the mark that it carries; features add theirs. */
export const markTaps: Record<string, (id: string) => Action | undefined> = {
  item: id => call('k30FromMap', 'item', id),
  plc: id => call('k30FromMap', 'plc', id),
  her: id => call('k30FromMap', 'her', id),
};

/** The marker that an element belongs to. */
export function markOf(on: Element): { kind: string; id: string } | undefined {
  const pin = on.closest<SVGElement>('#mapsvg .pin');
  const kind = Object.keys(markTaps).find(name => pin?.dataset[name] !== undefined);
  return kind ? { kind, id: pin!.dataset[kind]! } : undefined;
}

/** A finger that falls between a pin and its name means the pin. */
const BETWEEN = 6;

function pinAround({ px, py }: MapTap): ReturnType<typeof markOf> {
  const { left, top } = $('mapwrap')!.getBoundingClientRect();
  const marks = [-BETWEEN, BETWEEN].map(dy => {
    const on = document.elementFromPoint(left + px, top + py + dy);
    return on ? markOf(on) : undefined;
  });
  return marks.find(Boolean);
}

/** Where the place is whose pin or name was tapped; the name of a village may lie over it. */
export function placeTapped({ px, py, on }: MapTap): Readonly<MapPoint> | undefined {
  const { left, top } = $('mapwrap')!.getBoundingClientRect();
  const all = [on, ...document.elementsFromPoint(left + px, top + py)].filter(markOf);
  const places = [...drawn].flatMap(([{ at }, shape]) => (all.some(one => shape.contains(one)) ? [at] : []));
  return places.find(at => !namesVillage(at)) ?? places[0] ?? labelledAt(px, py);
}

/** A marker that opens nothing lets the tap through to the one beneath. */
function beneath({ px, py }: MapTap): Action | undefined {
  const { left, top } = $('mapwrap')!.getBoundingClientRect();
  const marks = document.elementsFromPoint(left + px, top + py).map(markOf);
  return marks.map(mark => mark && markTaps[mark.kind]!(mark.id)).find(Boolean);
}

/** What a tap on a name or a badge of the map opens. */
export function hitAction(hit: MapHit): Action {
  if ('sm' in hit)
    return smById(hit.sm)
      ? call('k30FromMap', 'sm', hit.sm)
      : call('buildingCard', MC.byPlace.get(hit.sm)?.id ?? hit.sm);
  if ('item' in hit) return call('k30FromMap', 'item', hit.item);
  if ('shop' in hit) return call('k30FromMap', 'shop', hit.shop);
  return 'bld' in hit ? call('buildingCard', hit.bld) : call('streetCard', hit.st);
}

/** Beneath the markers lie the names, then who walks about, then houses and lanes. */
function onMap(name: MapHit | undefined, px: number, py: number): Action | undefined {
  const figure = name ? undefined : figureAt(px, py);
  const hit = name ?? (figure ? undefined : mcHit(px, py));
  return figure ?? (hit && hitAction(hit));
}

/** Opens what was tapped. Whoever waits for a point on the map takes the tap before. True when somebody had use for it. */
export const mapTap = hookPoint(
  'mapTap',
  (tap: MapTap): boolean => {
    const { px, py, on } = tap;
    const name = labelAt(px, py);
    const mark = markOf(on) ?? (name ? undefined : pinAround(tap));
    const action = mark ? (markTaps[mark.kind]!(mark.id) ?? beneath(tap)) : onMap(name, px, py);
    if (!action) return false;
    const ring = document.querySelector<HTMLElement>('.map-waits');
    if (ring) Object.assign(ring.style, { left: `${px}px`, top: `${py}px` });
    runTapped(action, $('mapwrap')!);
    return true;
  },
  ['walking start', 'map editing', 'place pin', 'survey point', 'actor path'],
);
