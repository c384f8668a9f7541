/*
 * Turns a question into a reply about one day in town. The day is read from the question, and
 * today stands in when it names none. Tide and weather first wait for their tables and still
 * answer when there is no data, while sun and prayer times are worked out at once. The sentence
 * about the waves is put before the weather's own sentence, so a change in the weather's wording
 * also shows there.
 */
import { v343Parse } from '../../places/search/query';
import { momentOf, nice, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { call } from '../../shell/operations-table';
import { hhmm } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { knownSea } from '../../town/boats/known-sea';
import { caution, keptIn, outing, refusal } from '../../town/boats/may-go';
import { getConditions, setOut } from '../../town/conditions/conditions';
import { funSunTimes, prayersOn } from '../../town/conditions/sun';
import { FUN, funTides } from '../../town/conditions/tides';
import { forecast } from '../../town/conditions/weather';
import { type Reply, saying, type Way } from './reply';

/** The tide, the weather, the sun and the prayers, each also of another day. */

const dayIn = (question: string): string => v343Parse(question).day || townDay();

function tideNow(): Reply {
  const { m, tideTxt, advice } = getConditions();
  // Compared as moments, so a high water earlier today is left out. Without a table this is
  // undefined, and only the advice and the outing sentence are left to say.
  const ahead = FUN.tides?.extremes.filter(({ at }) => momentOf(at) > now());
  // Takes the first of each type, which is the next one only because the extremes stand in order
  // of time.
  const [high, low] = (['high', 'low'] as const).map(type => ahead?.find(one => one.type === type));
  return {
    says: saying(
      m === null ? `${k29T(advice)}.` : k29T('Tide now: {1}. {2}.', tideTxt, k29T(advice)),
      setOut(),
      high && k29T('Next high water: {1}.', high.at.slice(11)),
      low && k29T('Next low water: {1}.', low.at.slice(11)),
    ),
    chips: ['Full tide curve', 'Book a boat'],
  };
}

/** Why all boats stay in on the day that is spoken of; empty when they sail. */
export const boatsStay = (question: string): string => keptIn(outing(dayIn(question)), knownSea);

export async function tide(question: string): Promise<Reply> {
  // Who asks right after the start has no table yet.
  if (!FUN.tides) await funTides(true);
  const day = dayIn(question);
  if (day === townDay()) return tideNow();
  const all = FUN.tides?.extremes ?? [];
  // A day can have two high waters, so the times are joined, as in "04:10, 16:35". Each stamp
  // starts with ten characters for the day and one separator, so cutting off eleven leaves the
  // time. A day without any gives an empty string, which sends the answer on to the next case.
  const [high, low] = (['high', 'low'] as const).map(type =>
    all.flatMap(one => (one.type === type && one.at.startsWith(day) ? one.at.slice(11) : [])).join(', '),
  );
  const last = all.at(-1)?.at.slice(0, 10);
  return {
    says:
      high && low
        ? k29T('{1}: high water at {2}, low water at {3}.', nice(day), high, low)
        : last
          ? k29T('I know the tides until {1}.', nice(last))
          : `${k29T('No tide data — ask at the jetty')}.`,
    ways: [['Tides', call('openTide')]],
  };
}

/** What the weather is usually like answers nobody who asks about a day that can be foretold, days ahead. */
const FORETOLD = 14;

export async function weather(question: string): Promise<Reply> {
  const ways: Way[] = [['Weather', call('v30CalOpen')]];
  // An empty day differs from a missing one here: empty leads to the calendar, missing means
  // today. The other answers treat both as today.
  const { day: asked } = v343Parse(question);
  // What a month is like stands in the calendar.
  if (asked === '') return { says: k29T('The app has that.'), ways };
  const day = asked ?? townDay();
  const told = (await forecast())?.get(day);
  // Days compare as text because year, month and day stand in that order.
  const isSoon = day <= townDay(FORETOLD);
  const { season, wind } = getConditions();
  // A forecast wins. Without one, a near day gets the caution for going out, and a later day gets
  // the season and its wind. Warmth and wind are rounded, so 30.6 is told as 31.
  return {
    says: told
      ? saying(
          k29T(
            '{1}: up to {2} °C, {3} % chance of rain, wind up to {4} km/h.',
            ...([nice(day), Math.round(told.warmest), told.rain, Math.round(told.wind)] as const),
          ),
          refusal(outing(day), knownSea),
        )
      : isSoon
        ? caution(outing(day), knownSea)
        : `${k29T(season)}. ${k29T(wind)}.`,
    ways,
  };
}

/** Whether to go out on it: nobody here sees the waves. */
export const sea = async (question: string): Promise<Reply> => ({
  says: saying(
    k29T(
      'No forecast is sure of the waves. Ask the captain whether the boat goes, and wait ashore while the sea is rough.',
    ),
    (await weather(question)).says,
  ),
  ways: [['The sea today', call('v315Sea')]],
});

export function sun(question: string): Reply {
  const day = dayIn(question);
  const { sunrise, sunset } = funSunTimes(day);
  return { says: k29T('{1}: the sun rises at {2} and sets at {3}.', nice(day), hhmm(sunrise), hhmm(sunset)) };
}

export function prayer(question: string): Reply {
  const day = dayIn(question);
  const times = prayersOn(day)
    .map(([name, at]) => `${k29T(name)} ${hhmm(at)}`)
    .join(' · ');
  return {
    says: day === townDay() ? k29T('Prayer times today: {1}.', times) : `${nice(day)}: ${times}.`,
    ways: [['Prayer times', call('openPrayer')]],
  };
}
