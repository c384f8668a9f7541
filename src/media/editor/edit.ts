import type { Word } from '../../words';

/** What is done to a photo or a film in the editor. */
export interface Edit {
  ratio: Ratio;
  /** 1 to 5. */
  zoom: number;
  /** Where the picture's centre lies, in widths and heights of the frame from the frame's own. */
  px: number;
  py: number;
  /** Quarter turns, in degrees. */
  rot: number;
  /** Straightened by so many degrees. */
  str: number;
  flip: boolean;
  filter: Filter;
  /** Brightness, contrast and colour, 1 as they were. */
  b: number;
  c: number;
  s: number;
  /** Warmth, -1 to 1. */
  warm: number;
  /** The part of a film that is kept, in seconds. */
  start: number;
  len: number;
  mute: boolean;
  /** A photo becomes a film of three seconds that moves this way. */
  loop: boolean;
  motion: Motion;
}

export const PLACED = { zoom: 1, px: 0, py: 0, rot: 0, str: 0, flip: false };
export const PLAIN = { b: 1, c: 1, s: 1, warm: 0 };

export const newEdit = (ratio: Ratio = '4:5'): Edit => ({
  ratio,
  ...PLACED,
  ...PLAIN,
  filter: 'Original',
  start: 0,
  len: 3,
  mute: true,
  loop: false,
  motion: 'in',
});

export interface Size {
  w: number;
  h: number;
}

// ---- shapes ----

/** The name of each shape, and its width by its height; none has the shape of the picture itself. */
export const MED_RATIOS = {
  '4:5': ['Card|shape', 0.8],
  '1:1': ['Square', 1],
  '16:9': ['Wide', 16 / 9],
  '9:16': ['Story|size', 0.5625],
  orig: ['As taken', 0],
} satisfies Record<string, [Word, number]>;
export type Ratio = keyof typeof MED_RATIOS;

const onItsSide = ({ rot }: Edit): boolean => rot % 180 !== 0;

export function ratioOf(edit: Edit, { w, h }: Size): number {
  const [, ratio] = MED_RATIOS[edit.ratio];
  return ratio || (onItsSide(edit) ? h / w : w / h) || 1;
}

/** The size of a result whose longer side has so many pixels. */
export function medOutSize(edit: Edit, size: Size, long: number): [width: number, height: number] {
  const ratio = ratioOf(edit, size);
  return ratio >= 1 ? [long, Math.round(long / ratio)] : [Math.round(long * ratio), long];
}

// ---- colours ----

export const MED_FILTERS = {
  Original: '',
  'Zandrel warm': 'sepia(.18) saturate(1.25) contrast(1.05) brightness(1.03)',
  Sea: 'saturate(1.3) hue-rotate(-8deg) contrast(1.06)',
  'Golden hour': 'sepia(.35) saturate(1.35) brightness(1.05) contrast(1.05)',
  Vivid: 'saturate(1.6) contrast(1.12)',
  Soft: 'contrast(.92) brightness(1.06) saturate(.9)',
  'Old door': 'sepia(.6) contrast(1.05) brightness(.97)',
  'B&W': 'grayscale(1) contrast(1.1)',
} satisfies Record<string, string>;
export type Filter = keyof typeof MED_FILTERS;

export function medFilterCss({ filter, b, c, s, warm }: Edit): string {
  const warmth =
    warm > 0 ? `sepia(${(warm * 0.35).toFixed(2)})` : warm < 0 && `hue-rotate(${Math.round(warm * 14)}deg)`;
  return [MED_FILTERS[filter], `brightness(${b}) contrast(${c}) saturate(${s})`, warmth]
    .filter(Boolean)
    .join(' ');
}

// ---- movement ----

/** How far the picture has moved in its frame. */
export interface Move {
  zoom: number;
  x: number;
  y: number;
}

export type Motion = 'in' | 'out' | 'pan' | 'up';
export const LOOP_SECONDS = 3;

const MOTIONS: Record<Motion, (eased: number) => Move> = {
  in: e => ({ zoom: 1 + 0.14 * e, x: -0.015 * e, y: -0.01 * e }),
  out: e => ({ zoom: 1.14 - 0.14 * e, x: 0, y: 0 }),
  pan: e => ({ zoom: 1.12, x: -0.05 + 0.1 * e, y: 0 }),
  up: e => ({ zoom: 1.1, x: 0, y: 0.04 - 0.08 * e }),
};

/** Where a loop stands at a share of it, 0 to 1. */
export const medMotion = (motion: Motion, share: number): Move =>
  MOTIONS[motion](share < 0.5 ? 2 * share ** 2 : 1 - (2 - 2 * share) ** 2 / 2);

const STILL: Move = { zoom: 1, x: 0, y: 0 };

// ---- where the picture lies ----

interface Placed {
  /** Pixels of the frame for one of the picture. */
  scale: number;
  /** Radians. */
  angle: number;
  /** Its centre, in pixels from the frame's. */
  x: number;
  y: number;
}

const within = (value: number, most: number): number => Math.min(Math.max(value, -most), most);

/** However it is turned, moved and zoomed, the picture covers the whole frame. */
export function medPlace(edit: Edit, { w, h }: Size, width: number, height: number, move = STILL): Placed {
  const radians = (degrees: number): number => (degrees * Math.PI) / 180;
  /** The frame's size as the turned picture sees it. */
  const seen = (angle: number): [number, number] => {
    const [cos, sin] = [Math.abs(Math.cos(angle)), Math.abs(Math.sin(angle))];
    return [width * cos + height * sin, width * sin + height * cos];
  };
  const covering = ([across, down]: [number, number]): number => Math.max(across / w, down / h);
  const angle = radians(edit.rot + edit.str);
  const frame = seen(angle);
  const room = 1 + Math.abs(Math.sin(radians(edit.str))) * 1.1;
  const least = Math.max(covering(seen(radians(edit.rot))) * room, covering(frame));
  const scale = least * edit.zoom * move.zoom;

  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const [x, y] = [(edit.px + move.x) * width, (edit.py + move.y) * height];
  const along = within(x * cos + y * sin, (w * scale - frame[0]) / 2);
  const across = within(y * cos - x * sin, (h * scale - frame[1]) / 2);
  return { scale, angle, x: along * cos - across * sin, y: along * sin + across * cos };
}

/** The picture can be moved as far as it still covers the frame. */
export function medClamp(edit: Edit, size: Size): void {
  const ratio = ratioOf(edit, size);
  const { x, y } = medPlace(edit, size, ratio, 1);
  Object.assign(edit, { px: x / ratio, py: y });
}
