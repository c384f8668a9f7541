import { sentenceOf, thingsIn } from '../../../src/places/search/sentence/in-english';
import { spoken } from '../../../src/places/search/sentence/match';
import { v343Parse } from '../../../src/places/search/sentence/query';
import type { SearchQuery } from '../../../src/places/search/types';
import type { SentenceRead } from '../../../src/plan/trip/types';
import { add, daysBetween, weekdayOf } from '../../../src/shell/calendar/dates';

/** Reads from one sentence when somebody comes, with whom and for what. What it does not say is left out. */

// ---- when ----

/** Something that is celebrated: one comes a day before and leaves a day after it. */
interface Feast {
  title: string;
  starts: string;
  ends?: string;
}

const later = (a: string, b: string): string => (a > b ? a : b);

function dates(
  text: string,
  said: SearchQuery,
  today: string,
  feasts: readonly Feast[],
): Partial<SentenceRead> {
  const { day, until, nights } = said;
  const named = feasts.find(({ title }) => text.toLowerCase().includes(title.toLowerCase()));
  const feast = said.feast && day ? { starts: day, ends: day } : !day && named;
  if (feast) {
    const arrive = later(today, add(feast.starts, -1));
    return { arrive, nights: nights ?? daysBetween(arrive, add(feast.ends || feast.starts, 1)) };
  }
  if (said.weekend && day) return { arrive: later(today, add(day, -1)), nights: nights ?? 2 };
  // Whoever comes next week comes on its Monday.
  const nextWeek = day === '' && /\b(?:next week|week next)\b/.test(sentenceOf(text).english);
  return { arrive: nextWeek ? add(today, 7 - weekdayOf(today)) : day || undefined, leave: until, nights };
}

// ---- where, how and what for ----

/** The parts of the town in which a visit can be planned, by the areas that lists show. */
const AREAS: Record<string, string | undefined> = {
  Shela: 'Shela',
  Manda: 'Manda',
  Mkomani: 'Zandrel Old Town',
  Langoni: 'Zandrel Old Town',
  'Zandrel Town': 'Zandrel Old Town',
};

/** What a sentence names, and the interests for which that speaks. */
const INTERESTS = {
  seafood: ['seafood', 'lobster', 'prawn', 'crab', 'oyster'],
  food: ['food', 'eat', 'cook', 'cooking', 'cooking_class'],
  snorkelling: ['snorkel', 'dive', 'coral'],
  sailing: ['sail'],
  fishing: ['fishing'],
  beach: ['beach', 'swim', 'bathe'],
  history: ['history', 'culture', 'museum', 'old_town'],
  rest: ['yoga', 'massage', 'spa', 'quiet'],
  music: ['music', 'party', 'dance', 'concert'],
  crafts: ['shop', 'handmade', 'basket', 'carving'],
};

/** Relatives who may not walk far. */
const OLDER =
  /\b(?:parents|grand ?(?:parents|mother|father|mere|pere)s?|gran(?:d[mp]a|ny)?|(?:gross)?eltern|gross(?:mutter|vater)|omas?|opas?|genitori|nonn[aio]|mamie|papi|wazazi|babu|bibi)\b/;

export function readSentence(text: string, today: string, feasts: readonly Feast[] = []): SentenceRead {
  const said = v343Parse(text, today);
  const things = thingsIn(text);
  const names = (...some: string[]): true | undefined => some.some(one => things.has(one)) || undefined;
  const interests = Object.entries(INTERESTS).flatMap(([interest, of]) => (names(...of) ? interest : []));
  const isOverMokowe = said.area === 'Mokowe' || [said.bound, said.fetched].includes('mokowe');
  const byRoad = isOverMokowe || names('automobile', 'bus');
  // Whoever lands at Manda airport does not stay there.
  const area = said.area === 'Manda' && names('airport') ? '' : said.area;
  return {
    people: said.people,
    kids: said.kids,
    older: OLDER.test(spoken(text)) || names('elderly'),
    wheelchair: names('wheelchair'),
    budget: said.max || undefined,
    area: AREAS[area] ?? (names('old_town') && 'Zandrel Old Town'),
    by: byRoad ? 'road' : names('aeroplane', 'airport') && 'fly',
    ...dates(text, said, today, feasts),
    interests: interests.length ? interests : undefined,
  };
}
