/*
 * Answers what the club page asks: somebody's tier and points, their invite code, the word of the
 * day with its streak, and tonight's deals. Tier, points and deals are worked out anew for each
 * request; what gets stored here is the streak on the person, and inviteOf keeps a code once it
 * has made one. The streak is checked against the calendar on reading, so nothing has to reset it
 * at midnight.
 */
import type { ClubStatus, InviteCode, TonightDeal, WordOfTheDay } from '../../../src/me/club/types';
import { daysBetween, townDay } from '../../../src/shell/calendar/dates';
import { type Routes, signedIn } from '../../asking/ask';
import { text } from '../../asking/fields';
import { oneOn } from '../../market/booking/day-price';
import { leastNights, whyNot } from '../../market/booking/rooms';
import { offersOf } from '../../market/offers/deals';
import { POINTS_PCT, pointsOf } from '../../market/orders/points';
import { onSale } from '../../places/on-sale';
import { WORDS_OF_THE_DAY } from '../../sample/me/words-of-the-day';
import type { Person, Town } from '../../store/town';
import { INVITE_LEAST, INVITE_POINTS, inviteOf } from './invites';
import { standing } from './tiers';

declare module '../../store/town' {
  interface Person {
    /** The last day on which they knew the word of the day, and how many in a row that were. */
    swahili?: { day: string; streak: number };
  }
}

export const clubRoutes: Routes = {
  'GET me/club': (ask): ClubStatus => {
    const person = signedIn(ask);
    const { trips, tier, next } = standing(ask.town, person.id);
    return {
      tier: tier.name,
      trips_12m: trips,
      next: next ? { name: next.name, trips_to_go: next.trips - trips } : null,
      points_pct: POINTS_PCT,
      bonus_pct: tier.bonus_pct,
      points: pointsOf(ask.town, person.id),
      streak: streakOf(person),
    };
  },
  'GET me/invite': (ask): InviteCode => {
    const code = inviteOf(signedIn(ask));
    return { code, url: `${ask.base}/app/?ref=${code}`, points: INVITE_POINTS, least: INVITE_LEAST };
  },
  'GET swahili/today': ({ person }): WordOfTheDay => {
    const [word, sentence, means] = wordOfToday();
    // Visitors who are not signed in, and languages without a translation, get the English one.
    const [meaning, says] = means[person?.lang as keyof typeof means] ?? means.en;
    return { word, meaning, example: `${sentence} — ${says}` };
  },
  'POST me/swahili': (ask): { message: string } => {
    const person = signedIn(ask);
    const today = townDay();
    // A wrong answer changes nothing, so they can try again on the same day.
    if (!isRight(text(ask.body, 'answer'))) return { message: 'Not quite' };
    // A second right answer on one day does not count again. With a streak of 4 up to yesterday it
    // becomes 5; after a day left out streakOf gives 0, and it starts again at 1.
    if (person.swahili?.day !== today) person.swahili = { day: today, streak: streakOf(person) + 1 };
    return { message: 'Sawa! That is right' };
  },
  'GET tonight': ({ town }): TonightDeal[] => tonight(town),
};

/**
 * Everybody gets the same word on the same day, and the list starts over at its end: with 10
 * words, day 10 is word 0 again.
 */
const wordOfToday = () => WORDS_OF_THE_DAY[daysBetween('2026-01-01', townDay()) % WORDS_OF_THE_DAY.length]!;

/** A day that was left out ends it. */
const streakOf = ({ swahili }: Person): number =>
  swahili && swahili.day >= townDay(-1) ? swahili.streak : 0;

/** Articles, accents and capitals make no difference. */
const bare = (words: string): string =>
  words
    .normalize('NFD')
    .toLowerCase()
    .replace(/\b(an?|the|to|il|la|lo|un|una|der|die|das|eine?|les?|une)\b|[^a-zß\s]/g, '')
    .trim();

/** One of its meanings is enough, in any language that the app speaks with guests. */
const isRight = (answer: string): boolean =>
  bare(answer) !== '' &&
  Object.values(wordOfToday()[2]).some(([meaning]) =>
    meaning.split(',').some(one => bare(one) === bare(answer)),
  );

/** Last-minute deals that can still be had today or tomorrow. */
function tonight(town: Town): TonightDeal[] {
  const at = Date.now();
  return offersOf(town).deals.flatMap(({ kind, item_id, pct }) => {
    const item = kind === 'lastminute' && town.items.find(({ id }) => id === item_id);
    // A deal is kept as a negative percentage, -30 for 30 percent off; zero or more is no
    // reduction.
    if (!item || pct >= 0 || !onSale(town, item)) return [];
    // Today is tried before tomorrow, each with the fewest nights the item takes, since a shorter
    // stay would be turned down whatever the day.
    const day = [townDay(), townDay(1)].find(
      one => !whyNot(town, item, { qty: leastNights(item), day: one }, at),
    );
    if (!day) return [];
    const now = oneOn(town, item, day);
    // A shallow copy of the town without its offers gives the price before the deal, with
    // everything else that shapes the day's price still in it. The town itself keeps its offers.
    const was = oneOn({ ...town, offers: undefined }, item, day);
    const business = town.businesses.find(({ id }) => id === item.business)?.name ?? '';
    return { item_id: item.id, title: item.title, business, was, now, pct: -pct };
  });
}
