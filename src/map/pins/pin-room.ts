import { after, provider } from '../../shell/hooks';
import { nothing } from '../../shell/markup';
import { badgeBox, labelView, listingBadges } from '../labels/label-kinds';
import { badgeKept } from '../labels/labels';
import { type Room, take } from '../labels/room';
import { MC } from '../mc';
import type { Box } from '../types';
import { vb, vis } from '../view';
import type { MapLayer, Pin } from './overlay';

/** Markers don't lie on each other. All of them have their place before the first name. */

/** A piece of a pin, and what it covers in screen pixels around the pin's point. */
export type Standing = [pin: Pin, box: Readonly<Box>];

/** What takes its place before all others: where somebody is led to. */
export const standsFirst = provider((): Standing[] => []);

/** Where such a piece lies at so many pixels per map unit, counted from a point of the map. */
export function placed([{ at }, box]: Standing, k: number, x = 0, y = 0): Box {
  const [px, py] = [(at[0] - x) * k, (at[1] - y) * k];
  return [px + box[0], py + box[1], px + box[2], py + box[3]];
}

export const sized = (box: Readonly<Box>, by: number): Box => box.map(n => n * by) as Box;

/** What always shows is drawn so much smaller where it has no room. */
const SMALL = 0.6;

/** The markers that stand, by key, and for how many pixels per map unit they found their place. */
const found = { k: 0, stand: new Map<string, Standing>() };

/** All that takes room now. */
export const standing = (): Standing[] => [...standsFirst(), ...found.stand.values()];

/** Close by, the names' surface draws the listings as badges. */
const badgePins = (): Pin[] =>
  MC.ready
    ? listingBadges(labelView(1)).map(({ id, at, badge }) => ({
        kind: 'badge',
        id,
        at,
        art: nothing,
        box: badgeBox(badge!),
      }))
    : [];

/** A listing stays the same one when its pin turns into a badge. */
const keyOf = ({ kind, id }: Pin): string =>
  kind === 'item' ? `iu${id}` : kind === 'badge' ? id : `${kind} ${id}`;

/** Leaves out markers that would lie on others. What stood in a wider view keeps its place when somebody comes closer. */
function makeRoom(layers: MapLayer[]): MapLayer[] {
  const k = vis(vb)[4];
  const before = k > 0.999 * found.k ? found.stand : new Map();
  const pins = (name: string): Pin[] => layers.find(layer => layer.name === name)?.pins ?? [];
  const [listings, places] = [pins('listings'), [...pins('heritage'), ...pins('places')]];
  const needed = (pin: Pin): boolean => pin.always === true;
  const groups = [
    [...pins('open place'), ...pins('jetties'), ...listings.filter(needed)],
    pins('land labels'),
    [...listings, ...badgePins()],
    places.filter(needed),
    places,
    pins('waters'),
  ];
  const room: Room = standsFirst().map(piece => placed(piece, k));
  const stand = new Map<string, Standing>();
  for (const group of groups) {
    const stood = (pin: Pin): boolean => before.has(keyOf(pin));
    for (const pin of [...group.filter(stood), ...group.filter(pin => !stood(pin))]) {
      const key = keyOf(pin);
      if (stand.has(key)) continue;
      if (take(room, placed([pin, pin.box!], k))) stand.set(key, [pin, pin.box!]);
      else if (pin.always) {
        const small: Standing = [{ ...pin, size: SMALL, name: undefined }, sized(pin.box!, SMALL)];
        room.push(placed(small, k));
        stand.set(key, small);
      }
    }
  }
  Object.assign(found, { k, stand });
  return layers.map(layer => ({
    ...layer,
    pins: layer.pins?.flatMap(pin => (pin.box ? (stand.get(keyOf(pin))?.[0] ?? []) : pin)),
  }));
}

export function installPinRoom(): void {
  after('mapLayers', 'room', makeRoom);
  badgeKept.give(id => found.stand.has(id));
}
