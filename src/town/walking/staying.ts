import { storedJson } from '../../shell/storage/stored';

/** The house where the person sleeps, in map units. */
export interface Home {
  x: number;
  y: number;
  n: string;
  /** The stays in whose place it was chosen, by the codes of their orders: any other takes its place once it begins. */
  over?: string[];
}

/** Chosen by the person, and kept on the phone until they forget it. */
export const home = storedJson<Home | null>('qz-home', null);
