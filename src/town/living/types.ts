import type { Box, MapPoint } from '../../map/types';

/** A place on a figure's way: a position, or "sm:" and a place of the printed map, or "item:" and a listing. */
export type Waypoint = [lat: number, lng: number] | string;

/** What the button of a figure's sheet does: a kind and a value, never code. */
export interface ActorAction {
  t: 'item' | 'sm' | 'shop' | 'wa' | 'fn';
  /** A listing, a place of the printed map, a business, a WhatsApp number, or an operation of `ACT_FN_OK`. */
  ref: string;
  label?: string;
  /** The prefilled text of a WhatsApp chat. */
  msg?: string;
}

/** What somebody carries home, and where it was bought: a place of the printed map, or a business. */
export interface ActorBag {
  label: string;
  sm?: string;
  shop?: string;
}

/** How somebody who is live looks on the map; `drawings` of the art room knows the values. */
export interface AvatarLook {
  skin?: string;
  outfit?: string;
  color?: string;
  hat?: string;
}

/** What is known of a figure wherever it comes from. */
export interface ActorFacts {
  id: string;
  /** A row of `AK`; one that is not there counts as "man". */
  kind: string;
  name: string;
  sub?: string;
  note?: string;
  /** Else that of the kind. */
  emoji?: string;
  /** "06:00-09:00,16:30-19:00", "prayer" or "daylight"; none for all day. */
  times?: string;
  /** "mon-fri", "fri" or "sat,sun"; none for every day. */
  days?: string;
  /** YYYY-MM-DD, joined by commas: out on these days only. */
  dates?: string;
  path: Waypoint[];
  /** "loop": from the end it begins again. Else it goes back and forth. */
  loop?: string;
  /** Seconds of each rest. */
  pause?: number;
  /** Metres a second; else that of the kind. */
  speed?: number;
  /** The ground on which its first point has to lie. */
  near?: 'sand' | 'lane' | 'shore';
  /** How many are drawn together. */
  group?: number;
  /** "free": straight over the beach, not along the lanes. */
  via?: string;
  act?: ActorAction;
  bag?: ActorBag;
  hidden?: boolean;
}

/** A figure of the living map. */
export interface Actor extends ActorFacts {
  /** Who made it, said by the server. */
  owner?: number;
  shop?: string;
  status?: string;
  /** Somebody who shares their position. */
  live?: boolean;
  role?: string;
  avatar?: AvatarLook;
  /** The order that this courier carries; of several the codes are joined by commas. */
  order?: string;
  /** Its way, built when it is first needed. */
  _r?: ActorRoute;
  /** Where it stands still while its sheet is open. */
  _held?: ActorPose;
  /** A live figure glides from one point to the next. */
  _from?: MapPoint;
  _to?: MapPoint;
  /** When the glide began, ms. */
  _t0?: number;
}

export interface ActorKind {
  /** Height in metres. */
  h: number;
  /** Emoji. */
  e: string;
  /** Metres a second. */
  v: number;
  /** The row of `DRAWINGS`. */
  art: string;
  group?: number;
  /** Keeps to the water. */
  water?: boolean;
  /** Never moves and is always there. */
  fixed?: boolean;
}

export interface ActorRoute {
  pts: MapPoint[];
  /** The way up to each point, in map units. */
  cum: number[];
  /** Its whole length. */
  L: number;
  bb: Box;
}

/** Where a figure is, where it looks (1 right, -1 left), and whether it walks. */
export interface ActorPose {
  p: MapPoint;
  dir: 1 | -1;
  mv: boolean;
}
