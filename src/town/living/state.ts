import type { Parcel } from '../parcels/types';
import type { LiveMe, LiveShare } from './presence/types';
import type { Actor, AvatarLook } from './types';

/** The town on the map, as long as the app runs. */
export const QZV = {
  /** The building and the lane that the map marks; at most one of them is set. */
  selB: null as string | null,
  selSt: null as string | null,

  /** Land for sale, as the server last listed it, and the parcel that the map marks. */
  parcels: [] as Parcel[],
  selP: null as string | number | null,

  /** Figures that were published for everyone, that somebody made on this phone, and that a practice order sends. */
  server: [] as Actor[],
  local: [] as Actor[],
  temp: [] as Actor[],
  /** People who share their position. */
  live: [] as Actor[],
  /** This phone shares its person's position. */
  me: null as LiveShare | null,
  /** What belongs to the person's being live, as last read, and the look that they are choosing. */
  liveMe: null as LiveMe | null,
  av: {} as AvatarLook,

  /** Who was set going by hand: until when, and since when, ms. A run that is over keeps its beginning. */
  sim: new Map<string, number>(),
  simStart: new Map<string, number>(),
  /** Whose sheet is open. */
  hold: null as string | null,
  /** Whom the map follows. */
  follow: null as string | null,
  followT: undefined as ReturnType<typeof setInterval> | undefined,
  /** The next taps on the map are points of a figure's way. */
  picking: false,
};
