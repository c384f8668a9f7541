import { storedJson } from '../../shell/storage/stored';

/** The house where the person sleeps, in map units. */
export interface Home {
  x: number;
  y: number;
  n: string;
  /** The stays that were booked when it was chosen, by the codes of their orders: what is booked later takes its place. */
  over?: string[];
}

/** Chosen by the person, and kept on the phone until they forget it. */
export const home = storedJson<Home | null>('qz-home', null);
