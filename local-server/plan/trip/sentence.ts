import { v343Parse } from '../../../src/places/search/query';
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
  const nextWeek = day === '' && /\bnext week\b/i.test(text);
  return { arrive: nextWeek ? add(today, 7 - weekdayOf(today)) : day || undefined, leave: until, nights };
}

// ---- where, how and what for ----

const first = <T>(text: string, table: readonly (readonly [RegExp, T])[]): T | undefined =>
  table.find(([words]) => words.test(text))?.[1];

const AREAS = [
  [/\bshela\b/i, 'Shela'],
  [/\bold town\b|\bzandrel town\b/i, 'Zandrel Old Town'],
  [/\bmanda\b(?! airport)/i, 'Manda'],
] as const;

const WAYS = [
  [/\b(mokowe|by road|by car|by bus|driving|drive)\b/i, 'road'],
  [/\b(fly|flying|flight|plane|airport)\b/i, 'fly'],
] as const;

const INTERESTS = [
  [/seafood|lobster|prawn/i, 'seafood'],
  [/\b(food|eat|cook|cooking)\b/i, 'food'],
  [/snorkel|diving|\breef/i, 'snorkelling'],
  [/\bsail|dhow/i, 'sailing'],
  [/\bfishing\b/i, 'fishing'],
  [/beach|swim/i, 'beach'],
  [/histor|cultur|museum|old town|heritage/i, 'history'],
  [/yoga|massage|\bspa\b|quiet/i, 'rest'],
  [/music|taarab|party|dancing/i, 'music'],
  [/\bshop|craft|basket/i, 'crafts'],
] as const;

export function readSentence(text: string, today: string, feasts: readonly Feast[] = []): SentenceRead {
  const interests = INTERESTS.filter(([words]) => words.test(text)).map(([, interest]) => interest);
  const said = v343Parse(text, today);
  return {
    people: said.people,
    kids: said.kids,
    older:
      /\b((grand)?parents|grand(mother|father|ma|pa)|elderly|older people|seniors)\b/i.test(text) ||
      undefined,
    wheelchair: /wheelchair/i.test(text) || undefined,
    budget: said.max || undefined,
    area: first(text, AREAS),
    by: first(text, WAYS),
    ...dates(text, said, today, feasts),
    interests: interests.length ? interests : undefined,
  };
}
