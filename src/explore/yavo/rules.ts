import { bookable } from '../../places/catalogue/buying';
import { MOSQUE_MANNERS } from '../../places/page/visitor-notes';
import { forKitchen, SHOWN_TO_KITCHEN } from '../../places/search/makes-ill';
import { v343Parse } from '../../places/search/query';
import { search } from '../../places/search/search';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { type Action, call } from '../../shell/operations-table';
import { money } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import { fliesIn } from '../../town/boats/asked-way';
import type { Word } from '../../words';
import { toTown } from '../ask-town';
import { AID, firstAid } from '../first-aid';
import { complaint } from './complained-of';
import { essential } from './essential-lines';
import { boatForFlight, boats, boatsForFlight, way } from './getting-there';
import { offersHere, onMap, onSale, sightCalled } from './listed';
import { ofThings } from './of-things';
import { itemCard, shopCard, soughtIn, wantsToKnow } from './offers';
import { aboutBooking, bookings, callsHost, cancel, cart } from './own-bookings';
import { type Reply, saying, type Way } from './reply';
import { boatsStay, prayer, sea, sun, tide, weather } from './sea-and-sky';
import { askTeam, toldOf } from './told-of';
import { belongsTo, type Topic, topicsOf } from './topics';
import { events, shopsCalled, withWifi } from './town-facts';
import { CALL, lineFor, pharmaciesNow } from './who-knows';
import { OUTSIDE } from './wishes';
import { cryFor, perhapsWorry, worryIn } from './worries';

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

/** What children like; nobody sends them out into the rain that their parents speak of, nor to sea in a storm. */
function children(question: string): Reply {
  const stays = boatsStay(question);
  const rains = stays !== '' || soughtIn(question).some(word => belongsTo('weather', word));
  const all = onSale().filter(
    item => item.cat === 'experience' && bookable(item) && !(rains && OUTSIDE.test(item.name)),
  );
  const forThem = all.filter(({ expTypes }) => FAMILY.test(expTypes));
  const liked = (forThem.length ? forThem : all).slice(0, MOST);
  const names = liked.map(({ name }) => name).join(', ');
  const hits = search(question);
  const playground = hits.near ? undefined : onMap(hits);
  return {
    says: saying(
      stays,
      playground?.says,
      !liked.length
        ? k29T('There is a trail for children through the town.')
        : forThem.length
          ? k29T('Children like this: {1}.', names)
          : k29T('These fit: {1}.', names),
    ),
    cards: liked.map(itemCard),
    ways: [...(playground?.ways ?? []), ["Kids' trail", call('funKids')]],
  };
}

const PHRASES: [phrase: string, meaning: Word][] = [
  ['Marhalo', 'welcome'],
  ['Asante', 'thank you'],
  ['Habari', 'hello'],
  ['Pole pole', 'slowly'],
  ['Maji makubwa', 'high tide'],
];

/** What a small town does not have; the search says the same. */
const notHere = (question: string): Reply => ({
  unknown: true,
  says: k29T('Nothing by that name yet.'),
  ways: [['Ask the town for it', toTown(search(question), question)], askTeam(question)],
});

export const unknown = (question: string): Reply =>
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

/** Most places serve no beer and show no match: one does. */
const atTheBar =
  (topic: Topic): Rule =>
  async question => {
    // Whoever fears trouble is sent to no bar.
    const isAsked = !perhapsWorry(question);
    const [reply, bar] = await Promise.all([toldOf(topic, question), isAsked ? way('bar') : undefined]);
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

export const RULES: Partial<Record<Topic, Rule>> = {
  seaAnimals: async question => {
    const reply = (await toldOf('seaAnimals', question))!;
    const aid = firstAid(question);
    return { ...reply, says: saying(reply.says, aid && k29T(aid)) };
  },
  emergency: async question => {
    const reply = (await toldOf('emergency', question))!;
    const danger = cryFor(question);
    const aid = firstAid(question, danger);
    return {
      ...reply,
      says: saying(
        reply.says,
        ['sea', 'adrift'].includes(danger) && k29T('On the water, call the marine rescue first.'),
        k29T(CALL),
        aid && k29T(aid),
      ),
      ways: [...lineFor(danger), ...reply.ways!],
    };
  },
  health: question => ({
    says: saying(
      k29T(firstAid(question, 'hurt')!),
      k29T('Here are doctors, the hospital and the pharmacies.'),
      pharmaciesNow()?.says,
      k29T(CALL),
    ),
    ways: [
      ...lineFor('hurt'),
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
      k29T(
        'Ask your host or the neighbours whether the whole street is dark. Who needs power to breathe or for medicine goes to the hospital now.',
      ),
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
  myHost: async question => {
    const [host, known] = await Promise.all([callsHost(), toldOf('myHost', question)]);
    return known && { ...known, ways: [...host, ...(known.ways ?? [])] };
  },
  cart,
  unpaid: question => complaint('money', question),
  complaint: question => complaint('any', question),
  boats: question => (fliesIn(question) ? flightTimes(question) : boats(question)),
  arriving: question => line(/\bairstrip\b|\bby road\b/i, boatForFlight('arrive', question))(),
  flightTimes,
  cars: line(/\bcars\b/i),
  safety: async () => ({
    says: saying(
      k29T(
        'At night stay in the lanes where people are, not on the beach, and go together if you can. When somebody frightens you, go into a shop or a hotel; indoors lock the door and call your host.',
      ),
      (await essential(/\btorch\b/i))?.says,
      k29T(CALL),
    ),
    ways: [
      ['Walk me home', call('v330Walk')],
      ['Emergency', call('openSOS')],
    ],
  }),
  swimming: async question => {
    const [warns, beach] = await Promise.all([
      line(/\blifeguards?\b/i, ['The sea today', call('v315Sea')], ['Tides', call('openTide')])(),
      // Whoever asks whether to swim at all is shown no beach.
      worryIn(question) ? undefined : way('beach'),
    ]);
    return {
      says: saying(
        boatsStay(question),
        beach?.says,
        warns?.says,
        k29T(
          'Never swim alone, in the dark, after alcohol or while the tide runs out, and stay within reach of children. Jump in nowhere without knowing how deep it is.',
        ),
        k29T('In a current do not swim against it: float, wave, and swim along the shore.'),
      ),
      ways: [...(beach?.ways ?? []), ...(warns?.ways ?? [])],
    };
  },
  sandbank: question => {
    const stays = boatsStay(question);
    return {
      says: saying(
        stays,
        k29T(
          'Nobody walks to the sandbank: the sea lies between, and the rising water cuts people off. Go by boat, with a captain who knows the tide.',
        ),
      ),
      cards: stays ? undefined : offersHere('sandbank')?.cards,
    };
  },
  lostMyself: async question => {
    const reply = (await toldOf('lostMyself', question))!;
    return { ...reply, says: saying(reply.says, k29T(AID.battery)) };
  },
  unsafeBoat: async question => {
    const reply = (await toldOf('unsafeBoat', question))!;
    return {
      ...reply,
      says: saying(reply.says, k29T(AID.aboard), k29T('In trouble on the water, call the marine rescue.')),
      ways: [...lineFor('sea'), ...reply.ways!],
    };
  },
  onBoard: line(/\blife jacket\b/i),
  tapWater: async () => {
    const reply = await line(/\bdrink\b.*\bwater\b/i)();
    return (
      reply && {
        ...reply,
        says: saying(
          reply.says,
          k29T(
            'Brush your teeth with it, too, and break the seal of a bottle yourself. Take no ice unless you know which water it is made of. Who drank from the tap is mostly fine: with diarrhoea, vomiting or a fever go to the hospital. For a baby boil it first.',
          ),
        ),
      }
    );
  },
  dress: line(/\bshoulders\b|\bswimwear\b/i),
  photos: async () => {
    const people = await essential(/\bphotograph\b/i);
    return {
      ...people,
      says: saying(
        people?.says,
        k29T(
          'Soldiers, police, navy boats and the airport may not be photographed. Ask first in a mosque, and the parents of children. Delete a picture that somebody minds.',
        ),
      ),
    };
  },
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
  diet: async question => {
    const reply = (await toldOf('diet', question))!;
    const shown = forKitchen(question);
    return shown ? { ...reply, says: k29T(SHOWN_TO_KITCHEN, shown) } : reply;
  },
  // Sun cream is among the listings; for forgotten tablets something like them is no help.
  pharmacy: async question => {
    const now = pharmaciesNow();
    const reply = (await toldOf('pharmacy', question))!;
    return {
      ...reply,
      says: saying(now?.ways ? undefined : reply.says, now?.says),
      cards: now?.cards,
      ways: now?.ways ?? reply.ways,
      isGuess: !search(question).near || undefined,
    };
  },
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
  sea,
  sun,
  sunsetSpots: question => ({ ...sun(question), ways: [['Sunset spots', call('v330Sunset')]] }),
  prayer,
  events: goingOut('events'),
  evening: goingOut('evening'),
  wheelchair: ofThings('wheelchair'),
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
