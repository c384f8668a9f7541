import { playing } from '../market/paying/playing';
import { type Happening, waits } from '../store/happenings';
import type { Business, Town } from '../store/town';

/**
 * Businesses that nobody runs answer by themselves after some seconds, and say what they are. Whatever a person has
 * answered once waits for people from then on.
 *
 *     waitForAnswer(town, business, request);                     // when something reaches a business
 *     happenings: [practiceAnswers(town => town.requests, (town, request) => … practiceSays('We have it') …)]
 *     answeredByHand(request);                                    // when a person of the business answers
 *
 * A test keeps them silent: ask('POST test/town', { playing: { host: 'silent' } }).
 */
export interface Answerable {
  /** When the business answers by itself. */
  due?: number;
  by_hand?: true;
}

export const isPractice = ({ owners }: Business): boolean => owners.length === 0;

/** Nobody has to read it. */
export const answersItself = (town: Town, business: Business, { by_hand }: Answerable): boolean =>
  isPractice(business) && !by_hand && playing(town).host !== 'silent';

export function waitForAnswer(town: Town, business: Business, record: Answerable, beats = 2): void {
  if (isPractice(business) && !record.by_hand) record.due = Date.now() + beats * playing(town).beat;
}

export function answeredByHand(record: Answerable): void {
  delete record.due;
  record.by_hand = true;
}

export const practiceSays = (text: string): string =>
  `${text}\n\nThis is a practice business: it answers by itself.`;

/** Lets these records be answered at their time. */
export const practiceAnswers = <T extends Answerable>(
  of: (town: Town) => readonly T[] | undefined,
  answer: (town: Town, record: T) => void,
): Happening => ({
  ...waits(
    of,
    ({ due }) => due,
    (town, record) => {
      delete record.due;
      if (playing(town).host !== 'silent') answer(town, record);
    },
  ),
});
