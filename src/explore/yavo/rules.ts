import { bookable } from '../../places/catalogue/buying';
import { MOSQUE_MANNERS } from '../../places/page/visitor-notes';
import { meanings, spoken } from '../../places/search/match';
import { v343Parse } from '../../places/search/query';
import { isSmall } from '../../places/search/small-words';
import { webBase } from '../../places/sharing/links';
import { SV } from '../../server/state';
import { type Action, asList, call, run } from '../../shell/operations-table';
import { money } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { isFiller, saysNothing } from './asked-words';
import { boats, way } from './getting-there';
import { corrected, questionsIn } from './in-full';
import { about, asOffer, hiring, isSight, offersHere, onSale, sight, tools } from './listed';
import { alsoTold, minded, safety } from './minded';
import { asksToDo, itemCard, suitsWeather, wantsToKnow } from './offers';
import { aboutBooking, bookings, cancel, cart } from './own-bookings';
import { type Reply, saying, type Way } from './reply';
import { prayer, sun, tide, weather } from './sea-and-sky';
import { beside, type Topic, topicsOf } from './topics';
import { events, hours } from './town-facts';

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

/** What children like; who asks for a babysitter or a family room has said so. */
function children(question: string): Reply | undefined {
  const words = v343Parse(question).words.filter(word => !isFiller(word));
  const others = words.filter(
    word =>
      !FOR_FUN.test(word) &&
      !isSmall(word) &&
      !meanings(word).some(one => /^(children|family|experience)$/.test(one)),
  );
  if (others.length) return undefined;
  const liked = onSale()
    .filter(
      item =>
        item.cat === 'experience' &&
        FAMILY.test(item.expTypes) &&
        bookable(item) &&
        suitsWeather(question, item.name),
    )
    .slice(0, MOST);
  return {
    says: liked.length
      ? k29T('Children like this: {1}.', liked.map(({ name }) => name).join(', '))
      : k29T('The app has that.'),
    cards: liked.map(item => itemCard(asOffer(item))),
    ways: [["Kids' trail", call('funKids')]],
  };
}
const FOR_FUN =
  /^(baby|fun|bored|boring|langweil\w*|annoia\w*|ennui\w*|play|enjoy|year|years|old|small|little|spa(ß|ss)|spielen|unternehmen|divertente|divertirsi|giocare|amusant|jouer|amuser|kucheza|wanaweza|daughter|tochter|figli\w?)$/;

const PHRASES: [phrase: string, meaning: Word][] = [
  ['Marhalo', 'welcome'],
  ['Asante', 'thank you'],
  ['Habari', 'hello'],
  ['Pole pole', 'slowly'],
  ['Maji makubwa', 'high tide'],
];

/** Somebody of the team answers in a chat. */
export const askTeam = (question: string): Way => ['Ask the team', call('waChat', question)];

const unknown = (question: string): Reply => ({
  says: k29T('I do not know that. The team can help you.'),
  ways: [askTeam(question)],
  chips: ['Plan my day', 'When can I walk to Shela?', 'Halal food near me'],
});

/** A sight whose hours nobody has written down. */
function untold(question: string): Reply | undefined {
  const sight = offersHere(question)?.cards?.find(isSight);
  return sight
    ? { says: k29T('{1} has not told its hours.', sight.title), cards: [sight], ways: [askTeam(question)] }
    : undefined;
}

const RULES: Record<Topic, (question: string) => Reply | undefined | Promise<Reply | undefined>> = {
  emergency: () => ({
    says: k29T('Here are the emergency contacts. On the water, call the marine rescue first.'),
    opens: call('openSOS'),
  }),
  lostMyself: () => ({
    says: k29T('Say where you want to go, and I lead you there along the lanes.'),
    opens: call('imLost'),
  }),
  lostThing: () => ({
    says: k29T('Look in lost and found first. When it was stolen, or it is your passport, tell the police.'),
    ways: [
      ['Lost and found', call('openExt', `${webBase()}/lost/`)],
      ['Emergency', call('openSOS')],
    ],
  }),
  aboutBooking: question => aboutBooking(askTeam(question)),
  selling: () => ({
    says: k29T('You can sell here: open a shop, then add what you offer.'),
    ways: [['Open a shop', call('studioNewShop')]],
  }),
  guests: question =>
    SV.shop
      ? {
          says: k29T('What your guests have booked and paid stands under Bookings.'),
          ways: [['Bookings', call('studioOpen', '', 'bookings')], askTeam(question)],
        }
      : unknown(question),
  stamps: () => ({ says: k29T('Here is your Zandrel passport.'), opens: call('openPassport') }),
  cancel,
  bookings,
  cart,
  jobs: () => ({ says: k29T('The app has that.'), ways: [['Jobs & shifts', call('v329Jobs')]] }),
  packing: () => ({ says: k29T('The app has that.'), ways: [['Packing list', call('v330Pack')]] }),
  tips: () => ({
    says: k29T('A tip is never required. The guide says what is usual.'),
    ways: [['Tipping guide', call('v330Tips')]],
  }),
  unpaid: question => ({
    says: k29T('The team answers you on WhatsApp.'),
    ways: [askTeam(question), ['Your cart', call('v30Cart')]],
  }),
  pay: () => ({
    says: `${k29T(
      SV.cfg?.card
        ? 'Pay by M-Pesa or by card — the host is paid when your booking is done'
        : 'You pay Marhalo Zandrel by M-Pesa — the host is paid when your booking is done',
    )}.`,
    ways: [['Your cart', call('v30Cart')]],
  }),
  currency: () => ({ says: k29T('The app has that.'), ways: [['Currency', call('v5Cur')]] }),
  essentials: minded,
  safety,
  mosque: () => ({
    says: `${k29T(MOSQUE_MANNERS)} ${k29T('Closed to visitors during prayer')}.`,
    ways: [['Prayer times', call('openPrayer')]],
  }),
  host: question => aboutBooking(askTeam(question)),
  review: () => ({
    says: k29T('When a booking is done, you can say under My trips how it was.'),
    ways: [['My trips', call('v42Trips', 0)]],
  }),
  hours: question => hours(question) ?? untold(question),
  way,
  // Whether boats go in the wind is a question about the wind.
  boats: question => (topicsOf(question).includes('weather') ? undefined : boats(question)),
  tideCurve: () => ({ says: k29T('Here is the tide of the whole day.'), opens: call('openTide') }),
  tide,
  // Who asks what to do in the rain does not want to hear that it rains.
  weather: question => (asksToDo(question) ? undefined : weather(question)),
  sea: async question => ({ ...(await weather(question)), ways: [['The sea today', call('v315Sea')]] }),
  sun,
  sunsetSpots: question => ({ ...sun(question), ways: [['Sunset spots', call('v330Sunset')]] }),
  prayer,
  phrases: () => ({
    says: PHRASES.map(([phrase, meaning]) => `${phrase} — ${k29T(meaning)}`).join(' · '),
    ways: [['Kiswahili phrases', call('v330Phrases')]],
  }),
  cheaper: () => ({
    says: k29T('Your day now costs at most {1} for each thing.', money(3000)),
    opens: onPlanTab(call('mpBound', 'max', '3000')),
  }),
  familyPlan: () => ({ says: k29T(PLANNED), opens: onPlanTab(call('mpParty', 'family')) }),
  // A surprise is made of what can be booked.
  plan: question =>
    /surprise/i.test(question)
      ? undefined
      : {
          says: k29T(PLANNED),
          chips: ['Make it cheaper', 'Family-friendly version'],
          opens: onPlanTab(),
        },
  alcohol: unknown,
  allFood: () => ({
    says: k29T('The kitchens of the town are on the map.'),
    opens: [call('yavoLeave'), call('go', 'ramani'), call('xCat', 'food')],
  }),
  openSail: () => ({
    says: k29T('In an open sail travellers share a dhow and its price.'),
    opens: call('openOpenSail'),
  }),
  freshFish: () => ({
    says: k29T('Today’s catch — pre-order by the kilo'),
    ways: [['Fresh fish', call('fishOpen')]],
  }),
  gifts: () => ({
    says: k29T('Here is what is made in Zandrel. Much of it can be sent home.'),
    ways: [['Shop Zandrel', call('shopZandrel')]],
  }),
  // Whoever asks who is open at Christmas goes to no feast.
  events: question => (topicsOf(question).includes('hours') ? undefined : events(question)),
  festival: events,
  children,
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
  person: question => ({ says: k29T('The team answers you on WhatsApp.'), ways: [askTeam(question)] }),
  help: () => ({
    says: k29T(
      'I plan your day around the tide, find sails, stays and food, share boats, and know the festivals and prayer times.',
    ),
    chips: ['Plan my day', 'What’s on this month?', 'Best sunset sail'],
  }),
  thanks: () => ({ says: k29T('You are welcome.') }),
};

/** What the phone knows itself; nothing when the question is about what can be had, or about something else. */
export async function known(question: string): Promise<Reply | undefined> {
  const reply = (await allOf(questionsIn(question))) ?? (await knownOrMeant(question));
  if (reply?.opens) run(asList(reply.opens));
  return reply;
}

/** Several questions at once have one answer, when each of them has one. */
async function allOf(questions: readonly string[]): Promise<Reply | undefined> {
  if (questions.length < 2) return undefined;
  const replies = await Promise.all(questions.map(async one => (await knownOrMeant(one)) ?? offersHere(one)));
  const all = replies.flatMap(reply => (reply && !reply.opens ? reply : []));
  if (all.length < questions.length) return undefined;
  const ways = all.flatMap(reply => reply.ways ?? []);
  return {
    says: [...new Set(all.map(({ says }) => says))].join(' '),
    cards: all.flatMap(({ cards = [] }) => cards),
    ways: ways.filter(([name], at) => ways.findIndex(way => way[0] === name) === at),
  };
}

async function knownOrMeant(question: string): Promise<Reply | undefined> {
  const own = await knownAs(question);
  if (own || offersHere(question)) return own;
  const meant = corrected(question);
  return meant === spoken(question) ? undefined : ((await knownAs(meant)) ?? offersHere(meant));
}

/** They tell what is so today; whoever asks more than that is not answered by it. */
const TELLS: readonly Topic[] = ['pay', 'tide', 'weather', 'sea', 'sun', 'prayer', 'plan', 'cheaper'];

const asksMore = (question: string, topic: Topic): boolean =>
  TELLS.includes(topic) && !v343Parse(beside(topic, question)).words.every(saysNothing);

async function knownAs(question: string): Promise<Reply | undefined> {
  for (const topic of topicsOf(question)) {
    if (asksMore(question, topic)) continue;
    const reply = await RULES[topic](question);
    if (reply) return reply;
  }
  const own = about(question);
  const here = offersHere(question);
  // The server sells no sights.
  if (own || here) return own ?? sight(here);
  const ways = wantsToKnow(question) ? [] : [...tools(question), ...hiring(question, true)];
  if (ways.length) return { says: k29T('The app has that.'), ways };
  // What a topic has declined is not answered by a line that only mentions it.
  return topicsOf(question).length ? undefined : alsoTold(question);
}

/** The last word of the phone, when no server answers. */
export const alone = (question: string): Reply => offersHere(question) ?? unknown(question);
