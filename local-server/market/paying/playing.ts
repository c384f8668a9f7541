import type { FoodStage } from '../../../src/market/food/types';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** How payments and businesses behave in this town, where it differs from the usual. */
    playing: Partial<Playing>;
  }
}

/** What comes of a request to pay: after how many beats, whether the money comes, and what the person reads. */
type Turn = [beats: number, money: boolean, text?: string, anyway?: 'anyway'];

/** After this, money may still come. */
export const NO_ANSWER = 'Nobody answered the prompt in time';

/** What the person with the phone and the money service do. "anyway" is money that nobody waits for any more. */
export const PROMPTS = {
  paid: [[1, true]],
  failed: [[1, false, 'There was not enough money in the account']],
  cancelled: [[1, false, 'The request was cancelled on the phone']],
  silent: [[3, false, NO_ANSWER]],
  late: [
    [2, false, NO_ANSWER],
    [4, true, '', 'anyway'],
  ],
  /** The service tells of the same money two times. */
  twice: [
    [1, true],
    [2, true],
  ],
} satisfies Record<string, Turn[]>;

/** How the people outside the app behave in this practice town. */
interface Playing {
  /** "mock" pays in the same answer, without a prompt. */
  mode: 'prompt' | 'mock';
  prompt: keyof typeof PROMPTS;
  /** What businesses do with requests and paid bookings. */
  host: 'accepts' | 'declines' | 'silent';
  /** What captains do who are no people of their own: "busy" turns every ride down. */
  captains: 'accept' | 'busy' | 'silent';
  /** What kitchens do with their orders, and the stage at which those wait for people. */
  kitchen: 'cooks' | 'declines';
  stops?: FoodStage;
  /** What the town's office does with papers and identity checks: "refuses" sends them back with a note. */
  office: 'checks' | 'refuses' | 'silent';
  /** Milliseconds of a beat: a prompt is answered after one, a business answers after two. */
  beat: number;
  /** Milliseconds for which an unpaid order keeps its place. */
  hold: number;
  /** Milliseconds until the team has read a first post. */
  reading: number;
}

const USUAL: Playing = {
  mode: 'prompt',
  prompt: 'paid',
  host: 'accepts',
  captains: 'accept',
  kitchen: 'cooks',
  office: 'checks',
  beat: 4000,
  hold: 30 * 60_000,
  reading: 60_000,
};

export const playing = (town: Town): Playing => ({ ...USUAL, ...town.playing });
