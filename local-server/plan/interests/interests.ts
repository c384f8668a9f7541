import { groupBy } from '../../../src/places/feed/group-by';
import type { InterestGroup, Interests } from '../../../src/plan/interests/types';
import { monthAfter, townDay } from '../../../src/shell/calendar/dates';
import { own } from '../../../src/shell/own';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { type Fields, oneOf, text, texts, whole } from '../../asking/fields';
import { except, happened } from '../../concerned/tell';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    interests?: KeptInterest[];
  }
}

/** Far voyages: who would like to go in which month, so that boats are shared. */

/** One party that would go. */
export interface KeptInterest extends Omit<InterestGroup, 'prefs'> {
  /** 0 for the guests of the sample. */
  person: number;
  topic: Topic;
  kids: number;
  /** Keys of wishes. */
  prefs: string[];
}

const TOPICS = ['zanzibar-dhow', 'kiwayu', 'pate-faza', 'whale-sharks'] as const;
type Topic = (typeof TOPICS)[number];

/** Wishes about the trip itself, and those of single voyages. */
const WISHES: Record<string, string> = {
  slow: 'Slowly, with stops on the way',
  early: 'Early starts',
  quiet: 'Quiet evenings',
  veg: 'Vegetarian food on board',
};
const OWN_WISHES: Record<Topic, Record<string, string>> = {
  'zanzibar-dhow': { long: 'Long days at sea', deck: 'Sleeping on deck' },
  kiwayu: { fish: 'Time to fish', camp: 'A night on the beach' },
  'pate-faza': { guide: 'A guide for the ruins', lunch: 'Lunch in a village' },
  'whale-sharks': { swim: 'Everybody swims', photo: 'Time for photos' },
};

const wishesOf = (topic: Topic): Record<string, string> => ({ ...OWN_WISHES[topic], ...WISHES });

/** Months from this one on. */
const SAMPLE: [
  topic: Topic,
  month: number,
  people: number,
  mode: InterestGroup['mode'],
  ...prefs: string[],
][] = [
  ['zanzibar-dhow', 1, 5, 'share', 'deck', 'slow'],
  ['zanzibar-dhow', 2, 3, 'share', 'long'],
  ['zanzibar-dhow', 4, 4, 'own', 'quiet'],
  ['kiwayu', 0, 6, 'share', 'fish', 'camp'],
  ['kiwayu', 1, 4, 'own', 'slow'],
  ['pate-faza', 0, 3, 'share', 'guide'],
  ['pate-faza', 3, 7, 'share', 'lunch', 'veg'],
  ['whale-sharks', 1, 8, 'share', 'swim', 'early'],
];

const interestsOf = ({ interests = [] }: Town, topic: Topic): KeptInterest[] => [
  ...SAMPLE.filter(([of]) => of === topic).map(([, ahead, people, mode, ...prefs]) => ({
    person: 0,
    topic,
    people,
    kids: 0,
    mode,
    prefs,
    month: monthAfter(townDay().slice(0, 7), ahead),
  })),
  ...interests.filter(one => one.topic === topic),
];

/** All who would like the same voyage in the same month. */
export const wantedWith = (
  town: Town,
  { topic, month }: Pick<KeptInterest, 'topic' | 'month'>,
): KeptInterest[] => interestsOf(town, topic).filter(one => one.month === month);

const countOf = (interests: readonly KeptInterest[]): number =>
  interests.reduce((sum, { people }) => sum + people, 0);

/** So many fill a boat. */
const A_BOAT = 6;

/** Once there are enough for a boat, the team hears of it with all of them; before that the others hear that they are more. */
function tellOthers(town: Town, wish: KeptInterest, before: number, now: number): void {
  if (now <= before) return;
  const voyage = ['voyage', wish] as const;
  const sellers = 'Enough people for a boat want the same voyage: call them';
  const enough = { guests: 'You are enough for a boat now: our team looks for one', sellers };
  if (before < A_BOAT && now >= A_BOAT) happened(town, voyage, 'confirmed', enough, () => true);
  else happened(town, voyage, 'moved', { guests: 'More people want your voyage' }, except(wish.person));
}

/** Those who would go in the same month, on a shared boat or on boats of their own. */
function groupsOf(interests: readonly KeptInterest[], topic: Topic): InterestGroup[] {
  const wishes = wishesOf(topic);
  return [...groupBy(interests, ({ month, mode }) => `${month} ${mode}`).values()]
    .map(group => ({
      month: group[0]!.month,
      mode: group[0]!.mode,
      people: group.reduce((sum, { people }) => sum + people, 0),
      prefs: [...new Set(group.flatMap(({ prefs }) => prefs))].map(key => wishes[key] ?? key),
    }))
    .filter(({ month }) => month >= townDay().slice(0, 7))
    .sort((a, b) => a.month.localeCompare(b.month));
}

const topicIn = (fields: Fields): Topic => oneOf(fields, 'topic', TOPICS);

export const interestRoutes: Routes = {
  'GET interests': ({ town, query }): Interests => {
    const topic = topicIn(query);
    return { groups: groupsOf(interestsOf(town, topic), topic), prefs: wishesOf(topic) };
  },
  'POST interests': (ask): { others: number } => {
    const wish = wished(ask);
    const { town } = ask;
    const same = ({ person, topic, month }: KeptInterest): boolean =>
      person === wish.person && topic === wish.topic && month === wish.month;
    const before = town.interests ?? [];
    const known = before.find(same);
    const others = countOf(wantedWith(town, wish).filter(one => !same(one)));
    town.interests = [...before.filter(one => one !== known), wish];
    tellOthers(town, wish, others + (known?.people ?? 0), others + wish.people);
    return { others };
  },
  /** Groups that share a boat; with children nobody spends long days at sea. */
  'GET interests/match': ({ town, query, person }): { groups: InterestGroup[] } => {
    const topic = topicIn(query);
    const others = interestsOf(town, topic).filter(
      one =>
        one.mode === 'share' &&
        !(person && one.person === person.id) &&
        !(Number(query.kids) > 0 && one.prefs.includes('long')),
    );
    return { groups: groupsOf(others, topic) };
  },
};

function wished(ask: Ask): KeptInterest {
  const { id: person } = signedIn(ask);
  const { body } = ask;
  const month = text(body, 'month');
  const now = townDay().slice(0, 7);
  if (!/^\d{4}-\d\d$/.test(month) || month < now || month > monthAfter(now, 12))
    refuse(400, 'Choose a month of the coming year');
  const topic = topicIn(body);
  const people = whole(body, 'people', 1, 40);
  return {
    person,
    topic,
    month,
    people,
    kids: whole(body, 'kids', 0, people),
    mode: oneOf(body, 'mode', ['share', 'own']),
    prefs: texts(body, 'prefs', 10).filter(key => own(wishesOf(topic), key)),
  };
}
