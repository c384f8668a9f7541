import { bookable } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { spoken, telling } from '../../places/search/match';
import type { CatalogueItem } from '../../places/types';
import { townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Action, asList, call, run } from '../../shell/operations-table';
import { hhmm, money } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { btPrice } from '../../town/boats/fares';
import { btJ } from '../../town/boats/jetties';
import { funWalk, getConditions } from '../../town/conditions/conditions';
import { prayersOn } from '../../town/conditions/sun';
import { FUN } from '../../town/conditions/tides';
import type { Word } from '../../words';
import { type Topic, topicOf } from './topics';

/** What the phone answers by itself: without signal, and where a screen says it better than words. */

interface Reply {
  says: string;
  chips?: readonly Word[];
  opens?: Action | readonly Action[];
}

/** The most popular listing that speaks of one of the words. */
const best = (...words: string[]): CatalogueItem | undefined =>
  DB.items
    .filter(bookable)
    .filter(({ name, cat, desc }) => {
      const text = `${name} ${cat} ${desc}`.toLowerCase();
      return words.some(word => text.includes(word));
    })
    .sort((a, b) => b.pop - a.pop)[0];

const onPlanTab = (...actions: Action[]): Action[] => [
  call('xYavoClose'),
  call('go', 'mpango'),
  ...actions,
  call('doPlan'),
];

/** Opens a listing, where there is one. */
const opening = (item: CatalogueItem | undefined): Reply =>
  item
    ? { says: k29T('{1} is open. Book it from there.', item.name), opens: call('openDetail', item.id) }
    : { says: k29T('There is nothing of that kind right now.') };

/** The listing that "Add to my plan" means. */
let named: CatalogueItem | undefined;

const PLANNED: Word = 'Your day is on the Plan tab, planned around today’s tide. Tap any step to book it.';

function tide(): Reply {
  const { tideTxt, advice } = getConditions();
  const walk = funWalk();
  const change = walk?.change && townClock(walk.change.getTime());
  const ahead = FUN.tides?.extremes.filter(
    ({ at }) => Date.parse(`${at.replace(' ', 'T')}:00+03:00`) > now(),
  );
  const [high, low] = (['high', 'low'] as const).map(type => ahead?.find(one => one.type === type));
  const [town, shela] = [btJ('zandrel-main'), btJ('shela')];
  const says = [
    walk ? k29T('Tide now: {1}. {2}.', tideTxt, k29T(advice)) : `${k29T(advice)}.`,
    change && (walk.now ? k29T('You can walk until {1}.', change) : k29T('You can walk from {1}.', change)),
    high && k29T('Next high water: {1}.', high.at.slice(11)),
    low && k29T('Next low water: {1}.', low.at.slice(11)),
    town && shela && k29T('A seat in a boat to Shela costs {1}.', money(btPrice(town, shela, 'slow').seat)),
  ];
  return { says: says.filter(Boolean).join(' '), chips: ['Full tide curve', 'Book a boat'] };
}

function sunset(): Reply {
  const { sunset: at, wind } = getConditions();
  const sail = best('sail', 'dhow');
  const sky = k29T('The sun sets at {1} today. Wind: {2}.', at, k29T(wind));
  if (!sail) return { says: sky, chips: ['Join an open sail (split cost)'] };
  return {
    says: `${sky} ${k29T('Many choose {1}, {2}.', sail.name, money(sail.price))}`,
    chips: ['Book it', 'Join an open sail (split cost)'],
  };
}

function wellness(): Reply {
  named = best('spa', 'yoga', 'wellness', 'massage');
  if (!named) return { says: k29T('There is nothing of that kind right now.') };
  return {
    says: k29T('Try {1} in {2}, {3}.', named.name, named.area, money(named.price)),
    chips: ['Add to my plan'],
  };
}

function food(): Reply {
  const table = DB.items.filter(({ halal, cat }) => halal && cat === 'food').sort((a, b) => b.pop - a.pop)[0];
  return {
    says: table
      ? k29T('Many eat at {1}, {2}. It is halal.', table.shop?.name ?? table.name, table.area)
      : k29T('The kitchens of the town are on the map.'),
    chips: ['Book a feast', 'Show all food'],
  };
}

const PHRASES: [phrase: string, meaning: Word][] = [
  ['Marhalo', 'welcome'],
  ['Asante', 'thank you'],
  ['Habari', 'hello'],
  ['Pole pole', 'slowly'],
  ['Maji makubwa', 'high tide'],
];

const RULES: Partial<Record<Topic, (question: string) => Reply>> = {
  emergency: () => ({
    says: k29T('Here are the emergency contacts. On the water, call the marine rescue first.'),
    opens: call('openSOS'),
  }),
  plan: () => ({
    says: k29T(PLANNED),
    chips: ['Make it cheaper', 'Add wellness', 'Family-friendly version'],
    opens: onPlanTab(),
  }),
  cheaper: () => ({
    says: k29T('Your day now costs at most {1} for each thing.', money(3000)),
    opens: onPlanTab(call('mpBound', 'max', '3000')),
  }),
  familyPlan: () => ({ says: k29T(PLANNED), opens: onPlanTab(call('mpParty', 'family')) }),
  add: () => ({ says: k29T(PLANNED), opens: onPlanTab(...(named ? [call('addToPlan', named.id)] : [])) }),
  wellness,
  fishing: () => ({
    says: k29T('Join an open fishing boat and share what it costs, or take a boat for yourselves.'),
    opens: call('openOpenFish'),
  }),
  race: () => ({ says: k29T('The races stand among the events.'), opens: call('openEvents') }),
  way: question => ({
    says: k29T('Say where you want to go, and I lead you there along the lanes.'),
    opens: [call('xYavoClose'), call('xDir', telling(spoken(question)).join(' '))],
  }),
  shop: () => ({
    says: k29T('Here is what is made in Zandrel. Much of it can be sent home.'),
    opens: call('shopZandrel'),
  }),
  passport: () => ({ says: k29T('Here is your day in Zandrel.'), opens: call('v349Today') }),
  tideCurve: () => ({ says: k29T('Here is the tide of the whole day.'), opens: call('openTide') }),
  tide,
  weather: () => {
    const { season, wind, sunset: at } = getConditions();
    return { says: `${k29T(season)}. ${k29T('The sun sets at {1} today. Wind: {2}.', at, k29T(wind))}` };
  },
  openSail: () => ({
    says: k29T('In an open sail travellers share a dhow and its price.'),
    opens: call('openOpenSail'),
  }),
  sunset,
  bookSail: () => opening(best('sail', 'dhow')),
  feast: () => opening(best('feast', 'food')),
  allFood: () => ({
    says: k29T('The kitchens of the town are on the map.'),
    opens: [call('xYavoClose'), call('go', 'ramani'), call('xCat', 'food')],
  }),
  food,
  events: () => ({ says: k29T('Here is what is on.'), opens: call('openEvents') }),
  transport: () => ({
    says: k29T('Choose where you start and where you go. A shared boat costs less.'),
    opens: call('openBoat'),
  }),
  prayer: () => ({
    says: k29T(
      'Prayer times today: {1}.',
      prayersOn(townDay())
        .map(([name, at]) => `${k29T(name)} ${hhmm(at)}`)
        .join(' · '),
    ),
  }),
  phrases: () => ({ says: PHRASES.map(([phrase, meaning]) => `${phrase} — ${k29T(meaning)}`).join(' · ') }),
  mangrove: () => opening(best('plant a mangrove') ?? best('mangrove')),
  help: () => ({
    says: k29T(
      'I plan your day around the tide, find sails, stays and food, share boats, and know the festivals and prayer times.',
    ),
    chips: ['Plan my day', 'What’s on this month?', 'Best sunset sail'],
  }),
};

const nothingFits = (): Reply => ({
  says: k29T('I do not know that. Ask me about tides, boats, sails, food or festivals.'),
  chips: ['Plan my day', 'When can I walk to Shela?', 'Halal food near me'],
});

/** Answers from what the phone knows, and opens the screen that goes with it. */
export function yavoBrain(question: string): Reply {
  const topic = topicOf(question);
  const reply = ((topic && RULES[topic]) || nothingFits)(question);
  if (reply.opens) run(asList(reply.opens));
  return reply;
}

/** Chips that the phone itself fulfils, also when the server answers. */
const DONE_HERE: ReadonlySet<string> = new Set<Word>([
  'Full tide curve',
  'Book a boat',
  'Join an open sail (split cost)',
  'Book it',
  'Book a feast',
  'Show all food',
  'Add to my plan',
  'Add wellness',
  'Make it cheaper',
  'Family-friendly version',
]);

/** An emergency waits for no server, and no server knows the way from here. */
export const answersHere = (question: string): boolean =>
  DONE_HERE.has(question) || ['emergency', 'way'].includes(topicOf(question) ?? '');
