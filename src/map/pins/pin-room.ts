import './pins.css';
import { v30Item } from '../../places/catalogue/find';
import { smState } from '../../places/village/printed-state';
import { after, provider } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { $ } from '../../shell/page';
import { v348Keep } from '../labels/labels';
import { mcMeasure } from '../labels/measure';
import { type Room, take } from '../labels/room';
import type { Box } from '../types';
import { vb, vis } from '../view';
import type { MapLayer, Pin } from './overlay';
import { itemPin, plateHalf } from './pin-art';
import { isMajor } from './pin-rules';

/** Pins and their names never lie on each other, and the names that the map itself writes keep clear of them. */

export interface NamedPin extends Pin {
  /** What its drawing covers, in screen pixels around its point. */
  box: Box;
  /** The drawing together with its name, for where there is room, and what the name covers. */
  named?: { art: Html; box: Box };
}

const FONT = '800 10px system-ui';

/** The drawing of a pin with a name under it, whose foot is at `y`. */
export function withName(art: Html, name: string, look: string, y: number): NamedPin['named'] {
  const half = mcMeasure(name, FONT) / 2 + 3;
  return {
    art: html`${art}<text class="${look}" y="${y}">${name}</text>`,
    box: [-half, y - 9, half, y + 3],
  };
}

/** A listing's pin, with its name plate when it is a larger one. */
function listing(pin: Pin): NamedPin {
  const item = v30Item(pin.id)!;
  const half = plateHalf(item);
  return {
    ...pin,
    art: itemPin(item, false),
    box: [-16, -20, 16, 9],
    named: isMajor(item) ? { art: itemPin(item, true), box: [-half, 9, half, 25] } : undefined,
  };
}

/** Names of waters run slantwise. */
const slanted = (pin: Pin): NamedPin => ({ ...pin, box: [-34, -32, 34, 32] });

/** Which layers take their place first, and what they lack to do so. */
const LAYERS: [name: string, whole: (pin: Pin) => NamedPin][] = [
  ['open place', pin => pin as NamedPin],
  ['listings', listing],
  ['heritage', pin => pin as NamedPin],
  ['places', pin => pin as NamedPin],
  ['waters', slanted],
];

/** A pin with what a piece of it covers, in screen pixels around its point. */
export type Standing = [pin: Pin, box: Box];

/** What takes its place before all others: where somebody is led to. */
export const standsFirst = provider((): Standing[] => []);

/** The pins that stand on the map. */
let standing: Standing[] = [];

/** Where a pin's box lies at so many pixels per map unit, counted from a point of the map. */
function placed({ at, size = 1 }: Pin, box: Readonly<Box>, k: number, x = 0, y = 0): Box {
  const [px, py] = [(at[0] - x) * k, (at[1] - y) * k];
  return [px + box[0] * size, py + box[1] * size, px + box[2] * size, py + box[3] * size];
}

/** The more important of two pins stays: the one that was searched for, then the better known. */
const weight = ({ id }: Pin): number => (id === smState.hit?.id ? 1000 : (v30Item(id)?.pop ?? 0));

/** Leaves out pins that would lie on others, and names without room. */
function makeRoom(layers: MapLayer[]): MapLayer[] {
  const k = vis(vb)[4];
  const room: Room = [];
  standing = [];
  const stands = (pin: Pin, box: Box): boolean => {
    const free = take(room, placed(pin, box, k));
    if (free) standing.push([pin, box]);
    return free;
  };
  for (const [pin, box] of standsFirst()) stands(pin, box);
  const drawn = LAYERS.map(([name, whole]) =>
    (layers.find(layer => layer.name === name)?.pins ?? [])
      .toSorted((a, b) => weight(b) - weight(a))
      .map(whole)
      .filter(pin => stands(pin, pin.box))
      .map(pin => (pin.named && stands(pin, pin.named.box) ? { ...pin, art: pin.named.art } : pin)),
  );
  return layers.map(layer => {
    const at = LAYERS.findIndex(([name]) => name === layer.name);
    return at < 0 ? layer : { ...layer, pins: drawn[at] };
  });
}

/** What lies over the map and stays where it is. */
const CONTROLS = ['xTop', 'k13lay', 'k17mi', 'svyBar'];
const MEASURED_MS = 500;
let controls = { at: Number.NEGATIVE_INFINITY, boxes: [] as Box[] };

function controlBoxes(): Box[] {
  if (performance.now() - controls.at < MEASURED_MS) return controls.boxes;
  const map = $('mapwrap')!.getBoundingClientRect();
  const boxes = CONTROLS.flatMap((id): Box[] => {
    const box = $(id)?.getBoundingClientRect();
    if (!box || box.width < 4) return [];
    return [
      [box.left - map.left - 4, box.top - map.top - 4, box.right - map.left + 4, box.bottom - map.top + 4],
    ];
  });
  controls = { at: performance.now(), boxes };
  return boxes;
}

export function installPinRoom(): void {
  after('mapLayers', 'room', makeRoom);
  v348Keep.give(() => {
    const [x, y, , , k] = vis(vb);
    return [...controlBoxes(), ...standing.map(([pin, box]) => placed(pin, box, k, x, y))];
  });
}
