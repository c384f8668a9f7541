import { bookable } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { type Danger, dangerIn } from '../../places/danger/danger';
import { MOSQUE_MANNERS } from '../../places/page/visitor-notes';
import { spoken } from '../../places/search/match';
import { v343Parse } from '../../places/search/query';
import { search } from '../../places/search/search';
import type { CatalogueItem } from '../../places/types';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { type Action, asList, call, run } from '../../shell/operations-table';
import { money } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import { fliesIn } from '../../town/boats/flight-boat';
import type { Word } from '../../words';
import { toTown } from '../ask-town';
import { waysOut } from '../danger-help';
import { complaint } from './complained-of';
import { complaintIn } from './complaints';
import { essential, teamTells } from './essential-lines';
import { boatForFlight, boats, boatsForFlight, ownBoat, way } from './getting-there';
import { questionsIn } from './in-full';
import { about, offersHere, onSale, past, sight, sightCalled, tools } from './listed';
import { cardsOf, itemCard, shopCard, soughtIn, wantsToKnow } from './offers';
import { aboutBooking, bookings, cancel, cart } from './own-bookings';
import { type Reply, saying, type Way } from './reply';
import { prayer, sun, tide, weather } from './sea-and-sky';
import { told } from './told';
import {
  areAlike,
  belongsTo,
  CLEAR,
  isWish,
  namedIn,
  PERHAPS,
  SURE,
  saysNothing,
  type Topic,
  topicsOf,
} from './topics';
import { events, hours, shopsCalled, withWifi } from './town-facts';
import type { YavoReplyCard } from './types';
import { OUTSIDE, WISHES } from './wishes';

/** What the phone answers by itself, with or without signal. */

// ---- plans ----

const onPlanTab = (...actions: Action[]): Action[] => [
  call('yavoLeave'),
  call('go', 'mpango'),
  ...actions,
  call('doPlan'),
];

const PLANNED: Word = 'Your day is on the Plan tab, planned around today’s tide. Tap any step to book it.';

// ---- people ----

const FAMILY = /\bfamily\b/;
const MOST = 3;

/** What children like; nobody sends them out into the rain that their parents speak of. */
function children(question: string): Reply {
  const rains = soughtIn(question).some(word => belongsTo('weather', word));
  const all = onSale().filter(
    item => item.cat === 'experience' && bookable(item) && !(rains && OUTSIDE.test(item.name)),
  );
  const forThem = all.filter(({ expTypes }) => FAMILY.test(expTypes));
  const liked = (forThem.length ? forThem : all).slice(0, MOST);
  const names = liked.map(({ name }) => name).join(', ');
  return {
    says: !liked.length
      ? k29T('There is a trail for children through the town.')
      : forThem.length
        ? k29T('Children like this: {1}.', names)
        : k29T('These fit: {1}.', names),
    cards: liked.map(itemCard),
    ways: [["Kids' trail", call('funKids')]],
  };
}

const PHRASES: [phrase: string, meaning: Word][] = [
  ['Marhalo', 'welcome'],
  ['Asante', 'thank you'],
  ['Habari', 'hello'],
  ['Pole pole', 'slowly'],
  ['Maji makubwa', 'high tide'],
];

/** Somebody of the team answers in a chat. */
export const askTeam = (question: string): Way => ['Ask the team', call('waChat', question)];

/** What a small town does not have; the search says the same. */
const notHere = (question: string): Reply => ({
  unknown: true,
  says: k29T('Nothing by that name yet.'),
  ways: [['Ask the town for it', toTown(search(question), question)], askTeam(question)],
});

const unknown = (question: string): Reply =>
  topicsOf(question)[0] === 'elsewhere'
    ? notHere(question)
    : {
        unknown: true,
        says: k29T(
          soughtIn(question).length || wantsToKnow(question)
            ? 'I do not know that. The team can help you.'
            : 'Tell me a little more: what are you looking for?',
        ),
        ways: [askTeam(question)],
        chips: ['Plan my day', 'When can I walk to Shela?', 'Halal food near me'],
      };

/** A place of the town, where the map knows one. */
const place = (kind: string) => async (): Promise<Reply | undefined> => way(kind);

/** A line of the essentials, and where to go with it. */
const line =
  (says: RegExp, ...ways: Way[]) =>
  async (): Promise<Reply | undefined> => {
    const found = await essential(says);
    return found && { ...found, ways: [...ways, ...(found.ways ?? [])] };
  };

/** It speaks of more than one day in town. */
function isLong(question: string): boolean {
  const { nights, until } = v343Parse(question);
  return Boolean(nights || until);
}

/** One day is planned on its tab, more than one by the trip planner. */
const planned = (question: string, ...changes: Action[]): Reply =>
  isLong(question)
    ? {
        says: k29T('The trip planner takes what you said. Check each step.'),
        opens: [call('yavoLeave'), call('planTrip', question)],
      }
    : {
        says: k29T(PLANNED),
        chips: changes.length ? undefined : ['Make it cheaper', 'Family-friendly version'],
        opens: onPlanTab(...changes),
      };

/** Only the airlines know that; a boat leads to every flight. */
async function flightTimes(question: string): Promise<Reply | undefined> {
  const reply = await toldOf('flightTimes', question);
  return reply && { ...reply, ways: boatsForFlight(question) };
}

/** They say how things are: whoever names a thing, too, is shown it. */
const OF_THINGS: readonly Topic[] = ['wifi', 'plugs', 'power', 'wheelchair', 'pets', 'noise', 'shipping'];

/** What is told of such a topic, and things that were named beside it: "a room without stairs". */
const ofThings =
  (topic: Topic, there = (): YavoReplyCard[] => [], fits = (_item: CatalogueItem): boolean => true): Rule =>
  async question => {
    const reply = (await toldOf(topic, question))!;
    const others = spoken(question)
      .split(' ')
      .filter(word => !OF_THINGS.some(one => belongsTo(one, word)));
    const isThing = (word: string): boolean => !saysNothing(word) && isWish(topicsOf(word)[0]);
    if (!others.some(isThing)) return { ...reply, cards: there() };
    const cards = cardsOf(search(others.join(' ')), k29T, LOOKED_THROUGH).filter(({ id = '' }) => {
      const item = v30Item(id);
      return !item || fits(item);
    });
    return { ...reply, cards: cards.slice(0, MOST) };
  };
const LOOKED_THROUGH = 20;
/** Nobody who walks badly is sent up to the roof. */
const isLow = ({ name, desc }: CatalogueItem): boolean =>
  !/\b(?:roof|over|upper|tower|balcony|steps|stairs)\b/i.test(`${name} ${desc}`);

/** Most places serve no beer and show no match: one does. */
const atTheBar =
  (topic: Topic): Rule =>
  async question => {
    const [reply, bar] = await Promise.all([toldOf(topic, question), way('bar')]);
    return { ...reply!, says: saying(reply!.says, bar?.says), ways: [...(bar?.ways ?? []), ...reply!.ways!] };
  };

/** Nobody goes out at night to what begins in the morning; where nothing is on tonight, it is said what else there is. */
const goingOut =
  (topic: 'events' | 'evening'): Rule =>
  question => {
    const { day = '', tonight } = v343Parse(question);
    const isTonight = tonight || (topic === 'evening' && day <= townDay());
    const from = isTonight || topic === 'evening' ? EVENING : undefined;
    return events(question, topic, from) ?? (isTonight ? toldOf('evening', question) : undefined);
  };
const EVENING = '15:00';

type Rule = (question: string) => Reply | undefined | Promise<Reply | undefined>;

const RULES: Partial<Record<Topic, Rule>> = {
  health: () => ({
    says: saying(
      k29T('Here are doctors, the hospital and the pharmacies.'),
      k29T('In danger call 999 or 112.'),
    ),
    ways: [
      ['Doctor & hospital', call('v335Health', 'doc')],
      ['Pharmacy', call('v335Health', 'rx')],
    ],
  }),
  donkeys: () => {
    const home = sightCalled('donkey sanctuary');
    return {
      says: saying(home?.desc, k29T('Report a hurt or missing animal with a photo and the place.')),
      cards: home && [itemCard(home)],
      ways: [['Report', call('v3Report', 'donkey')]],
    };
  },
  power: async () => ({
    says: saying(
      (await essential(/\bpower\b/i))?.says,
      k29T('Ask your host or the neighbours whether the whole street is dark.'),
    ),
    ways: [['Zandrel essentials', call('v3Ess')]],
  }),
  cash: async () => {
    const [money, bank] = await Promise.all([essential(/\bcash\b|m-pesa/i), way('bank')]);
    return (
      money && { says: saying(money.says, bank?.says), ways: [...(bank?.ways ?? []), ...(money.ways ?? [])] }
    );
  },
  pay: () => ({
    says: `${k29T(
      SV.cfg?.card
        ? 'Pay by M-Pesa or by card — the host is paid when your booking is done'
        : 'You pay Marhalo Zandrel by M-Pesa — the host is paid when your booking is done',
    )}.`,
    ways: [['Your cart', call('v30Cart')]],
  }),
  cancel,
  bookings,
  aboutBooking: question => aboutBooking(askTeam(question)),
  cart,
  unpaid: question => complaint('money', question),
  complaint: question => complaint('any', question),
  boats: question => (fliesIn(question) ? flightTimes(question) : boats(question)),
  arriving: question => line(/\bairstrip\b|\bby road\b/i, boatForFlight('arrive', question))(),
  flightTimes,
  cars: line(/\bcars\b/i),
  safety: async () => ({
    says: saying(
      k29T('At night stay in the lanes where people are, and go together if you can.'),
      (await essential(/\btorch\b/i))?.says,
      k29T('In danger call 999 or 112.'),
    ),
    ways: [
      ['Walk me home', call('v330Walk')],
      ['Emergency', call('openSOS')],
    ],
  }),
  swimming: async () => {
    const [warns, beach] = await Promise.all([
      line(/\blifeguards?\b/i, ['The sea today', call('v315Sea')])(),
      way('beach'),
    ]);
    return warns && { says: saying(beach?.says, warns.says), ways: [...(beach?.ways ?? []), ...warns.ways!] };
  },
  onBoard: line(/\blife jacket\b/i),
  tapWater: line(/\bdrink\b.*\bwater\b/i),
  dress: line(/\bshoulders\b|\bswimwear\b/i),
  photos: line(/\bphotograph\b/i),
  ramadan: line(/\bramadan\b/i, ['Ramadan in Zandrel', call('v330Ram')]),
  essentials: line(/\btown\b/i),
  mosque: async () => {
    const mosque = await way('mosque');
    return {
      says: saying(`${k29T(MOSQUE_MANNERS)} ${k29T('Closed to visitors during prayer')}.`, mosque?.says),
      ways: [['Prayer times', call('openPrayer')], ...(mosque?.ways ?? [])],
    };
  },
  church: place('church'),
  toilet: async question =>
    (await way('toilet')) ?? {
      says: k29T('The map knows no public toilet. Ask in a café or a hotel.'),
      ways: [askTeam(question)],
    },
  fuel: place('fuel'),
  // Sun cream is among the listings.
  pharmacy: async question => ({ ...(await toldOf('pharmacy', question))!, isGuess: true }),
  sim: async question => ({
    ...(await toldOf('sim', question))!,
    cards: shopsCalled('phone').slice(0, MOST).map(shopCard),
  }),
  phrases: () => ({
    says: PHRASES.map(([phrase, meaning]) => `${phrase} — ${k29T(meaning)}`).join(' · '),
    ways: [['Kiswahili phrases', call('v330Phrases')]],
  }),
  tide,
  weather,
  sea: async question => ({ ...(await weather(question)), ways: [['The sea today', call('v315Sea')]] }),
  sun,
  sunsetSpots: question => ({ ...sun(question), ways: [['Sunset spots', call('v330Sunset')]] }),
  prayer,
  events: goingOut('events'),
  evening: goingOut('evening'),
  wheelchair: ofThings('wheelchair', undefined, isLow),
  pets: ofThings('pets'),
  noise: ofThings('noise'),
  shipping: ofThings('shipping'),
  wifi: ofThings('wifi', () => withWifi().slice(0, MOST).map(shopCard)),
  alcohol: atTheBar('alcohol'),
  match: atTheBar('match'),
  children,
  beyond: unknown,
  jobs: async question => {
    const reply = (await toldOf('jobs', question))!;
    const post: Way = ['Post a shift or a job', call('v329Shop', 'jobs')];
    return SV.shop ? { ...reply, ways: [post, ...reply.ways!] } : reply;
  },
  hunts: () => ({ says: k29T('The app has that.'), ways: [['Treasure hunts', call('v349Today', 'hunt')]] }),
  ownShop: question =>
    SV.shop
      ? {
          says: k29T('You change what you offer, its prices, pictures and hours in your business.'),
          ways: [['Your business', call('studioOpen')], askTeam(question)],
        }
      : unknown(question),
  guests: question =>
    SV.shop
      ? {
          says: k29T('What your guests have booked and paid stands under Bookings.'),
          ways: [['Bookings', call('studioOpen', '', 'bookings')], askTeam(question)],
        }
      : unknown(question),
  plan: question => planned(question),
  cheaper: () => ({
    says: k29T('Your day now costs at most {1} for each thing.', money(3000)),
    opens: onPlanTab(call('mpBound', 'max', '3000')),
  }),
  familyPlan: question => planned(question, call('mpParty', 'family')),
  allFood: () => ({
    says: k29T('The kitchens of the town are on the map.'),
    opens: [call('yavoLeave'), call('go', 'ramani'), call('xCat', 'food')],
  }),
};

/** What is always true; a line that the team has written about it comes first. */
async function toldOf(topic: Topic, question: string): Promise<Reply | undefined> {
  const { says, ways = [], team, chips, opens } = told()[topic] ?? {};
  if (!says) return undefined;
  return {
    says: (await teamTells(question))?.says ?? k29T(says),
    chips,
    opens,
    ways: [...ways, ...(team ? [askTeam(question)] : [])],
  };
}

/** What was learnt to be asked beside a cry, and may stand with its answer. */
const BESIDE_HELP: readonly Topic[] = ['help', 'lostThing', 'lostCard', 'seaAnimals'];

/** Whoever is in danger has an answer before anything is read or learnt. */
function help(danger: Danger, question: string): Reply {
  const says = told();
  if (danger === 'lost') return { says: k29T(says.lostMyself!.says), opens: says.lostMyself!.opens };
  const ways = waysOut(danger).map(([, name, open]): Way => [name, open]);
  const more = topicsOf(question).find(topic => BESIDE_HELP.includes(topic));
  const beside = more && says[more];
  return {
    says: saying(
      k29T(danger === 'hurt' ? 'Here are doctors, the hospital and the pharmacies.' : says.emergency!.says),
      k29T('In danger call 999 or 112.'),
      beside && k29T(beside.says),
    ),
    ways: [...ways, ...(beside?.ways ?? []).filter(([name]) => !ways.some(way => way[0] === name))],
    chips: beside?.chips,
    opens: beside ? undefined : ways[0]![1],
  };
}

/** The same as `known`, and no screen opens by itself. */
export async function replyTo(question: string): Promise<Reply | undefined> {
  const danger = dangerIn(question);
  if (danger) return help(danger, question);
  const wrong = complaintIn(question);
  if (wrong) return complaint(wrong, question);
  return (await allOf(partsOf(question))) ?? knownAs(question);
}

/** What the phone knows itself; nothing when the question is about what can be had, or about something else. */
export async function known(question: string): Promise<Reply | undefined> {
  const reply = await replyTo(question);
  if (reply?.opens) run(asList(reply.opens));
  return reply;
}

/** A greeting or a thank-you is no question of its own. */
const asksMore = (question: string): boolean => !['help', 'thanks'].includes(topicsOf(question)[0] ?? '');

/** What stands side by side in a question that is not plain as a whole. */
const partsOf = (question: string): string[] =>
  topicsOf(question, SURE).length ? [] : questionsIn(question).filter(asksMore);

/** Several questions at once have one answer, when each of them has one. */
async function allOf(questions: readonly string[]): Promise<Reply | undefined> {
  if (questions.length < 2) return undefined;
  const replies = await Promise.all(
    questions.map(async one => (await knownAs(one, true)) ?? offersHere(one)),
  );
  const all = replies.flatMap(reply => (reply && !reply.opens && !reply.unknown ? reply : []));
  if (all.length < questions.length) return undefined;
  const ways = all.flatMap(reply => reply.ways ?? []);
  return {
    says: [...new Set(all.map(({ says }) => says))].join(' '),
    cards: all.flatMap(({ cards = [] }) => cards),
    ways: ways.filter(([name], at) => ways.findIndex(way => way[0] === name) === at),
  };
}

/** Of what stands side by side one may be the question; what was told beside it needs no answer. */
async function oneOf(parts: readonly string[]): Promise<Reply | undefined> {
  if (parts.length < 2) return undefined;
  for (const part of parts) {
    const reply = await knownAs(part, true);
    if (reply && !reply.unknown) return unsure(reply, parts.join(' '), topicsOf(part)[0]);
  }
  return undefined;
}

/** No screen opens by itself, and the team is there for what was meant. */
function unsure({ says, cards, ways = [] }: Reply, question: string, topic?: Topic): Reply {
  // Whoever may be in danger needs no doubts.
  const doubt = topic !== 'emergency' && k29T('I am not sure what you mean. Perhaps this helps:');
  return {
    says: saying(doubt, says),
    cards,
    ways: [...ways.filter(([name]) => name !== 'Ask the team'), askTeam(question)],
  };
}

/** They tell what is so here and today; whoever asks more than that is not answered by it. */
const TODAY: readonly Topic[] = ['weather', 'sun', 'prayer', 'plan'];

async function ruled(topic: Topic, question: string): Promise<Reply | undefined> {
  // "Fire dancers" are no fire.
  if (topic === 'emergency' && dangerIn(question) === false) return undefined;
  const more = TODAY.includes(topic) && soughtIn(question).some(word => !belongsTo(topic, word));
  if (more && topicsOf(question, SURE)[0] !== topic) return undefined;
  return (await RULES[topic]?.(question)) ?? toldOf(topic, question);
}

/** Nobody is sent to a dish that may harm them: what they cannot eat, the kitchen has to know. */
function cannotEat(question: string): boolean {
  const [topic] = topicsOf(question, 0);
  return (
    isWish(topic) &&
    WISHES[topic].cats === 'food' &&
    soughtIn(question).some(word => areAlike(word, 'allergy') || areAlike(word, 'intolerance'))
  );
}

/** "Twenty litres of drinking water" asks for no advice. */
const isBought = (question: string): boolean =>
  v343Parse(question).counts.some(({ measure }) => measure) && !search(question).near;

/** A part of a question may name a tool of the app by chance. */
async function knownAs(question: string, isPart = false): Promise<Reply | undefined> {
  const topics = topicsOf(question);
  // Where somebody's own boat is, or their food, stands with the booking.
  const where = topics[0] === 'bookings' ? undefined : namedIn('way', question);
  const named =
    hours(question) ?? (where === undefined ? undefined : await way(where, question)) ?? past(question);
  if (named) return named;
  if (cannotEat(question)) return toldOf('diet', question);
  for (const topic of topics) {
    if (isWish(topic) || isBought(question)) break;
    const reply = await ruled(topic, question);
    if (reply && !reply.isGuess) return reply;
  }
  const own = about(question) ?? (topics.length || isPart ? undefined : await ownBoat(question));
  const ways = isPart || wantsToKnow(question) ? [] : tools(question);
  // Who names a day or a sum wants the thing itself.
  const isPlain = !v343Parse(question).beside.length;
  if (!own && !topics.length && ways.length && isPlain)
    return { says: k29T('The app has that.'), ways, isFound: true };
  const here = offersHere(question);
  // The server sells no sights.
  if (own || here) return own ?? sight(here);
  return topicsOf(question, PERHAPS).length ? undefined : teamTells(question);
}

/** What comes nearest, when nothing is near enough to be sure; no screen opens by itself. */
async function perhaps(question: string): Promise<Reply | undefined> {
  const [topic] = topicsOf(question, PERHAPS);
  const reply = !topic || isWish(topic) ? undefined : await ruled(topic, question);
  const isPlain = reply?.unknown || reply?.isGuess || topicsOf(question, CLEAR)[0] === topic;
  return reply && (isPlain ? reply : unsure(reply, question, topic));
}

/** The last word of the phone, when no server answers. */
export const alone = async (question: string): Promise<Reply> =>
  offersHere(question) ?? (await oneOf(partsOf(question))) ?? (await perhaps(question)) ?? unknown(question);
