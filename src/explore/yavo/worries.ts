import { hearing, reader, rowsOf } from '../../places/danger/plain-words';
import { NOTIONS } from '../../places/danger/words';
import { illFrom } from '../../places/search/makes-ill';
import { v343Parse } from '../../places/search/query';
import { townDay } from '../../shell/calendar/dates';
import { isWish, SURE, type Topic, topicsOf } from './topics';
import type { Who } from './who-knows';
import { WISHES, type Wish } from './wishes';
import { SOMEBODY, WORRIES, WORRY_NOTIONS } from './worry-words';

/**
 * Whoever names what speaks against a thing, or what worries them, is sold nothing: a donkey ride for an expecting mother,
 * a sail in a storm, other tablets than their own. The search, Yavo and the town ask here.
 */

const wordsIn = reader(NOTIONS + WORRY_NOTIONS);

const worries = rowsOf(WORRIES).map(row => {
  const [, worry, said = ''] = /^(\w+): (.*)$/.exec(row)!;
  const [parts = '', unless] = said.split(' / ');
  return { worry: worry as Topic | Who, parts: parts.split(' + ').map(wordsIn), unless: wordsIn(unless) };
});

const somebody = wordsIn(SOMEBODY);
const wanted = wordsIn('WANTED');
const whether = wordsIn('WHETHER');

const { hear } = hearing([
  ...new Set([
    ...worries.flatMap(({ parts, unless }) => [...parts.flat(), ...unless]),
    ...somebody,
    ...wanted,
    ...whether,
  ]),
]);

/** What people arrange, whatever they fear beside it; and cries, which have an answer of their own. */
const OTHERWISE: readonly Topic[] = [
  'aboutBooking',
  'account',
  'bags',
  'bookings',
  'cancel',
  'cars',
  'cart',
  'complaint',
  'delivery',
  'donkeys',
  'flightOff',
  'giftTrip',
  'jobs',
  'lostLuggage',
  'lostMyself',
  'lostThing',
  'mpesa',
  'myHost',
  'office',
  'openSail',
  'ownShop',
  'pay',
  'pets',
  'phrases',
  'power',
  'review',
  'selling',
  'sim',
  'sun',
  'thanks',
  'toilet',
  'touts',
  'visa',
  'volunteer',
];

/** Something else is surely asked for, and can harm nobody. */
function isOther(question: string): boolean {
  const [topic] = topicsOf(question, SURE);
  return isWish(topic)
    ? (WISHES[topic] as Wish).harmless === true && !hear(question).says(whether)
    : topic !== undefined && OTHERWISE.includes(topic);
}

const DISHES = ['doctor', 'kitchen', 'others'];

/** What is known about such a question, or who knows it. */
export function worryIn(question: string): Topic | Who | undefined {
  const { says } = hear(question);
  const found = worries.find(({ parts, unless }) => parts.every(says) && !says(unless))?.worry;
  // What is in a dish has an answer of its own.
  const isDiet =
    DISHES.includes(found ?? '') && illFrom(question).harms.length > 0 && illFrom(question).isNamed;
  // Who sits in such a boat soon hears that, whatever else they ask.
  const isHeard = found === 'unsafeBoat' || !isOther(question);
  return found && !isDiet && isHeard ? found : undefined;
}

/** Whoever asks whether something is so, or may be done, is told what is known, and shown nothing that only comes near. */
export const asksWhether = (question: string): boolean =>
  hear(question).says(whether) && !isWish(topicsOf(question)[0]);

/** It tells of somebody, and of nothing that can be had: perhaps they need help. */
export function isOfSomebody(question: string): boolean {
  const { says } = hear(question);
  const { max, time, nights, day = '' } = v343Parse(question);
  const isPlanned = max || time || nights || day > townDay();
  return says(somebody) && !says(wanted) && !isPlanned && !topicsOf(question).length;
}
