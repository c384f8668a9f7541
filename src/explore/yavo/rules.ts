/*
 * Turns a typed question into a Reply: text, and where it fits cards, buttons, further questions
 * or a screen to open. yavoBrain tries RULES in the order they are written and passes the typed
 * text to the first that matches; the last one matches anything and runs the search. Rules that
 * need listings wait for the town first, and several fall back on looksFor when they have nothing
 * of their own. One thing is remembered between questions: sail() sets `proposed`, and "Book it"
 * opens it.
 */
import { atTable, forSale, soldOut } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { isTownKnown, v30Item } from '../../places/catalogue/find';
import { openFirst } from '../../places/catalogue/opening';
import { hoursText } from '../../places/catalogue/opening-shown';
import { providerOf } from '../../places/catalogue/providers';
import { dangerIn } from '../../places/danger/danger';
import { oneOf } from '../../places/danger/said';
import { EVENTS } from '../../places/events';
import { V9_P } from '../../places/pop/areas';
import { spoken } from '../../places/search/sentence/match';
import { v343Parse } from '../../places/search/sentence/query';
import { isAside } from '../../places/search/sentence/small-words';
import type { SearchSection } from '../../places/search/types';
import type { CatalogueItem, Provider } from '../../places/types';
import { hourOf, momentOf, nice, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Action, call } from '../../shell/operations-table';
import { money } from '../../shell/text/money';
import { hhmm, joined } from '../../shell/text/text';
import { k29T, serverText } from '../../shell/text/words';
import { leadsOver, wayIn } from '../../town/boats/asked-way';
import { knownSea } from '../../town/boats/known-sea';
import { keptIn, outing, type Passage } from '../../town/boats/may-go';
import { boatFor } from '../../town/boats/which-boat';
import { getConditions, setOut } from '../../town/conditions/conditions';
import { turnsOf } from '../../town/conditions/shore';
import { funSunTimes, prayersOn } from '../../town/conditions/sun';
import { FUN, funTides } from '../../town/conditions/tides';
import type { Word } from '../../words';
import type { QuestionKey } from '../questions';
import { asAsked, FEW, found, itemCard, shopCard, storyOf } from './found';
import { townCame, townIndexed } from './town-came';
import type { YavoReplyCard } from './types';

/** What the phone answers where the town has no assistant: the first rule whose words are said, else what the search finds. */

export interface Reply {
  txt: string;
  /** What may be asked next. */
  chips?: readonly QuestionKey[];
  cards?: readonly YavoReplyCard[];
  /** Buttons that go on from there. */
  ways?: readonly Way[];
  /** A screen that says it better opens at once. */
  opens?: Action | readonly Action[];
}

export type Way = readonly [name: string, open: Action | readonly Action[]];

/**
 * Empty texts are dropped as well as false and undefined, so boatsStay may return '' without
 * leaving a double space: ('', 'A.', false, 'B.') gives "A. B."
 */
const saying = (...parts: (string | false | undefined)[]): string => parts.filter(Boolean).join(' ');

// ---- what the app knows ----

/** What the town lists, once it has come. */
async function catalogue(): Promise<readonly CatalogueItem[]> {
  // DB.items is read only after the wait, so a list that was replaced meanwhile is the one
  // returned.
  await townCame();
  return DB.items;
}

/** What can be had and says one of these words, the most popular first. */
const listed = async (words: RegExp): Promise<CatalogueItem[]> =>
  (await catalogue())
    .filter(item => forSale(item) && words.test(`${item.name} ${item.k6} ${item.desc}`.toLowerCase()))
    .sort((a, b) => b.pop - a.pop);

/** Why no dhow, or no boat of another kind, goes on the day of which somebody speaks; empty when it does. */
const boatsStay = (typed: string, by: Partial<Passage> = {}): string =>
  keptIn({ ...outing(v343Parse(typed).day || townDay()), ...by }, knownSea);

const areaWay = (id: string, name: string): Way => [name, call('v9Prof', id)];

/** What leads to those that have no card. */
function waysTo(section: SearchSection): Way[] {
  // The kind of a section is told by the list it holds. What is left after the three checks has
  // `entries`.
  if ('places' in section)
    return section.places.map(place => [place.n, [call('yavoLeave'), call('xqPick', place)]]);
  if ('people' in section)
    return section.people.map(({ name, service }) => [name, call('hireService', service)]);
  if ('events' in section) return [['Events', call('openEvents')]];
  // The cut comes before the places are picked out, so a place further down than FEW gets no
  // button here.
  const named = section.entries.slice(0, FEW);
  return named.flatMap(({ t, id, title }) => (t === 'place' ? [areaWay(id, title)] : []));
}

/** What the search finds, and where it leads; nothing where it finds nothing. */
async function looked(typed: string): Promise<Reply | undefined> {
  // The search reads an index, which has to be there before found() is called.
  await townIndexed();
  const { says, cards, sections, screens } = found(typed, k29T);
  const ways = [...sections.flatMap(waysTo), ...screens];
  // Several sections may name the same thing; the first button of a name stays. The cut to FEW
  // follows, so that doubles do not use up the room.
  const once = ways.filter(([name], at) => ways.findIndex(([other]) => other === name) === at);
  // Where only screens were found there is no section to speak of, and a general sentence is said.
  // With neither sections nor buttons `says` stands as it is, and undefined then means that
  // nothing was found.
  const txt = sections.length || !ways.length ? says : k29T('The app has that.');
  return txt === undefined ? undefined : { txt, cards, ways: once.slice(0, FEW) };
}

/**
 * Needs at least one item, and callers check that. The first is named as the best, so the list
 * must come in order.
 */
const shown = (items: readonly CatalogueItem[], typed: string): Reply => ({
  txt: k29T('{1} fits best.', items[0]!.name),
  cards: asAsked(items.slice(0, FEW).map(itemCard), v343Parse(typed)),
});

const unknown = (): Reply =>
  isTownKnown()
    ? {
        txt: k29T(
          'I do not know that. Try one of these, or ask about tides, sails, fishing, food, festivals or transport.',
        ),
        chips: ['planDay', 'walkToShela', 'halalFood'],
      }
    : {
        txt: k29T('This needs the internet the first time. Please try again when you are online.'),
        chips: [],
      };

/** Whoever is ill is not told that there is no fever here, and nobody that there is no plumber while the town is not known. */
async function looksFor(typed: string): Promise<Reply> {
  // Something to tap is an answer in any case, even in danger or before the town is known.
  const reply = await looked(typed);
  if (reply?.cards?.length || reply?.ways?.length) return reply;
  if (dangerIn(typed)) return { txt: k29T('Here are the emergency contacts.') };
  // What is left is a reply of text alone, which can only say that something is missing. That
  // holds only once the town is known; otherwise unknown() tells that the internet is needed.
  return (isTownKnown() && reply) || unknown();
}

/** Opens the best of some listings. */
const openBest = ([item]: readonly CatalogueItem[], typed: string): Reply | Promise<Reply> =>
  item ? { txt: `${item.name}.`, opens: call('openDetail', item.id) } : looksFor(typed);

/** Guests sleep, sail and walk at other hours than the office of such a business keeps. */
const OWN_HOURS = ['stay', 'experience', 'transport'];

/** What the app knows of one thing, which "item:", "vendor:" or "place:" and its id name. */
async function about(thing: string): Promise<Reply> {
  await townCame();
  // The group keeps all that follows the first colon: "place:takwa" gives "place" and "takwa", and
  // "item:a:b" gives "item" and "a:b". Without a colon the id is empty.
  const [kind, id = ''] = thing.split(/:(.*)/);
  const area = kind === 'place' ? V9_P[id] : undefined;
  if (area) return { txt: serverText(area.about), ways: [areaWay(id, area.n)] };
  const item = kind === 'item' ? v30Item(id) : undefined;
  const shop = providerOf(item?.shop?.slug ?? id);
  // The item's story goes before that of its shop. Where there is no item, `told` is the shop
  // itself, which is why `shop!` holds below the check.
  const told = item ?? shop;
  if (!told) return unknown();
  // A business asked about by itself has no category here, so its hours are told; those of a stay,
  // a trip or a transport are left out.
  const hours = OWN_HOURS.includes(item?.cat ?? '') ? '' : hoursText(shop?.hours);
  return {
    txt: saying(
      storyOf(told),
      item && soldOut(item) && `${k29T('Sold out')}.`,
      hours && k29T('Open: {1}', hours),
    ),
    cards: [item ? itemCard(item) : shopCard(shop!)],
  };
}

// ---- the answers ----

const onPlanTab = (...actions: Action[]): Action[] => [
  call('yavoLeave'),
  call('go', 'mpango'),
  ...actions,
  call('doPlan'),
];

/** Today is planned on its tab, other days by the trip planner. */
function plan(typed: string, ...changes: Action[]): Reply {
  const { day = '', nights, until } = v343Parse(typed);
  // Days are texts that sort by date. An unnamed day is '' and sorts before today, so it counts as
  // today; nights or an end day mean more than one day and go to the trip planner.
  return nights || until || day > townDay()
    ? {
        txt: k29T('The trip planner takes what you said. Check each step.'),
        opens: [call('yavoLeave'), call('planTrip', typed)],
      }
    : {
        txt: k29T('Your day is on the Plan tab, planned around today’s tide. Tap any step to book it.'),
        chips: ['cheaper', 'wellness', 'forFamily'],
        opens: onPlanTab(...changes),
      };
}

function events(): Reply {
  // An event with an end stays until that day: one from the 1st to the 5th is still listed on the
  // 3rd. One without an end counts by its start. The filter makes a new array, so the sort leaves
  // EVENTS.all in its order.
  const ahead = EVENTS.all
    .filter(({ starts, ends }) => (ends || starts) >= townDay())
    .sort((a, b) => a.starts.localeCompare(b.starts))
    .slice(0, FEW);
  const names = ahead.map(({ title, starts }) => `${title} (${nice(starts)})`).join(', ');
  return {
    txt: names ? k29T('Coming up: {1}.', names) : k29T('The app has that.'),
    opens: call('openEvents'),
  };
}

const SPAS = oneOf('spa yoga wellness massage');

async function wellness(typed: string): Promise<Reply> {
  const spas = await listed(SPAS);
  const [first] = spas;
  if (!first) return looksFor(typed);
  // `spas` is not empty here, as shown() requires, and its first item is also the one the button
  // adds.
  return { ...shown(spas, typed), ways: [['Add to my plan', call('askDay', 'it', first.id, first.name)]] };
}

async function tide(): Promise<Reply> {
  // Who asks right after the start has no table yet.
  if (!FUN.tides) await funTides(true);
  const { m, tideTxt, advice } = getConditions();
  // Only turns still ahead are kept, so the first of each type found below is the next one.
  const ahead = turnsOf(FUN.tides).filter(({ at }) => momentOf(at) > now());
  // Either may be undefined when the table holds no such turn any more; its sentence is then left
  // out.
  const [high, low] = (['high', 'low'] as const).map(type => ahead.find(one => one.type === type));
  return {
    txt: saying(
      m === null ? `${k29T(advice)}.` : k29T('Tide now: {1}. {2}.', tideTxt, k29T(advice)),
      setOut(),
      high && k29T('Next high water: {1}.', hourOf(momentOf(high.at))),
      low && k29T('Next low water: {1}.', hourOf(momentOf(low.at))),
    ),
    chips: ['tideCurve', 'boat'],
  };
}

const SAILS = oneOf('sail sunset dhow');
/**
 * The words of a sail also turn up in other descriptions, such as a room with a sunset view, so
 * the category has to decide.
 */
const isTrip = ({ cat }: CatalogueItem): boolean => cat === 'experience' || cat === 'transport';
/** The sail that was named last: "Book it". */
let proposed: CatalogueItem | undefined;

const trips = async (): Promise<CatalogueItem[]> => (await listed(SAILS)).filter(isTrip);

/**
 * Works in three steps: the search is asked, the sail to propose is chosen, and the reply is built
 * so that its first card is that sail. The sun times and a warning of the wind are put before it.
 */
async function sail(typed: string): Promise<Reply> {
  const day = v343Parse(typed).day || townDay();
  const { sunrise, sunset } = funSunTimes(day);
  const reply = await looked(typed);
  const first = v30Item(reply?.cards?.[0]?.id ?? '');
  const sails = await trips();
  // The first hit of the search is proposed if it is a trip, else the most popular sail. Each
  // question about sails sets this anew, also to undefined when there is none.
  proposed = first && isTrip(first) ? first : sails[0];
  // The reply of the search stays only if the proposed sail leads it or there is none. Otherwise
  // "Book it" would open something other than the card on top. In the last case `sails` cannot be
  // empty, as shown() needs.
  const best = !proposed || first === proposed ? reply : shown(sails, typed);
  // The spread comes first, so that the text and the chips below replace those of the search.
  // Spreading an undefined reply adds nothing.
  return {
    ...best,
    txt: saying(
      k29T('{1}: the sun rises at {2} and sets at {3}.', nice(day), hhmm(sunrise), hhmm(sunset)),
      boatsStay(typed),
      best?.txt,
    ),
    chips: proposed ? ['bookIt', 'openSail'] : ['openSail'],
  };
}

/** Where one can sit down and eat, those first that are open. */
async function tables(isHalal: boolean): Promise<Provider[]> {
  const all = await catalogue();
  // Without the wish for halal the last condition is true for each item.
  const items = all.filter(item => atTable(item) && forSale(item) && (item.halal || !isHalal));
  // Many dishes lead to one kitchen, and the Set keeps it once. An item whose shop is not known
  // adds nothing.
  const kitchens = new Set(items.flatMap(({ shop }) => providerOf(shop?.slug ?? '') ?? []));
  return openFirst([...kitchens].filter(({ category }) => category === 'food'));
}

/** Whoever says more than that is shown what answers it: what they cannot eat, only the search knows. */
async function eat(typed: string): Promise<Reply> {
  const chips = ['feast', 'allFood'] as const;
  const { words, area, day = townDay() } = v343Parse(typed);
  // Plain means today, no area, and no word beyond those of this rule; an empty question is plain
  // too. RULES is declared further down, which works because it is read only when somebody asks.
  const isPlain = !area && day === townDay() && words.every(word => oneOf(RULES.eat.words).test(word));
  const places = isPlain ? (await tables(words.includes('halal'))).slice(0, FEW) : [];
  const [first] = places;
  // Where no kitchen fits, or more was said, the search answers. Its own chips replace these if it
  // brings some, and an empty question is searched as "food".
  return first
    ? { txt: k29T('{1} fits best.', first.name), cards: places.map(shopCard), chips }
    : { chips, ...(await looksFor(typed || 'food')) };
}

function transport(typed: string): Reply {
  const { bound, fetched, day } = v343Parse(typed);
  const way = wayIn(typed, day);
  // boatsStay lays this over the outing of the day, so the wind is judged for this passage and
  // boat. On one windy day a boat to the airport may go while one to Kiwayu is warned of.
  const by = { ...way, boat: boatFor(1, way?.from, way?.to) };
  return {
    txt: saying(
      boatsStay(typed, by),
      k29T('Choose where you start and where you go. A shared boat costs less.'),
    ),
    opens: call('openBoat', fetched ?? '', bound, {}, typed),
  };
}

const WALK: Word = 'Say where you want to go, and I lead you there along the lanes.';
/**
 * These are also among the words of the directions rule, so such questions reach directions(),
 * where they keep the answer on foot.
 */
const WHERE = 'where_is iko_wapi dove_e dove_si_trova wo_ist ou_est';

/** Whoever asks for the way is led along the lanes, or to the boat where nobody walks. */
function directions(typed: string): Reply {
  const { words, area } = v343Parse(typed);
  if (!oneOf(WHERE).test(spoken(typed)) && leadsOver(typed)) return transport(typed);
  const asks = oneOf(RULES.directions.words);
  const named = words.filter(word => !isAside(word) && !asks.test(word));
  return { txt: k29T(WALK), opens: call('xDir', named.join(' ') || area) };
}

/**
 * The phrase stays Swahili in each language; only the meaning is translated, and has to be a known
 * Word for that.
 */
const PHRASES: [phrase: string, meaning: Word][] = [
  ['Marhalo', 'welcome'],
  ['Asante', 'thank you'],
  ['Habari', 'hello'],
  ['Pole pole', 'slowly'],
  ['Maji makubwa', 'high tide'],
];

/**
 * Without the g flag, test() keeps no position from one name to the next.
 */
const MANGROVE = /mangrove/i;

// ---- the rules ----

interface Rule {
  /** What is said, in the five languages; `places/danger/said.ts` tells how it is written. */
  words?: string;
  /**
   * May answer at once or with a promise, so whoever calls it through this type has to await.
   */
  answer(typed: string): Reply | Promise<Reply>;
}

/**
 * Gives a function and not a reply: RULES is built once at loading, but the text must be in the
 * language that is set when somebody asks.
 */
const leads =
  (txt: Word, opens: Action): (() => Reply) =>
  () => ({ txt: k29T(txt), opens });

/** The first that is meant answers. A word that also names things, such as "map", is meant when it is all that is said. */
export const RULES = {
  plan: {
    words: `plan plans planning itinerary =day my_day our_day family_day perfect_day =siku siku_yangu mpango programma
      giornata planen tagesplan planifier journee`,
    answer: plan,
  },
  cheaper: {
    words: '=cheaper it_cheaper =bei =bei_nafuu =piu_economic- =billiger =gunstiger =moins_cher',
    // The amount in the text and the bound set on the plan have to stay the same. onPlanTab puts
    // the bound before doPlan, so the day is planned with it.
    answer: () => ({
      txt: k29T('Your day now costs at most {1} for each thing.', money(3000)),
      opens: onPlanTab(call('mpBound', 'max', '3000')),
    }),
  },
  fishing: {
    words: 'fishing =samaki kuvua sport_fish- pesca angeln hochseefischen peche',
    // The passage is given here because a fishing trip goes by other limits than a crossing. The
    // warning stands before the invitation, and the screen opens all the same.
    answer: typed => ({
      txt: saying(
        boatsStay(typed, { boat: 'slow', pleasure: true }),
        `${k29T('Share the boat, split the cost')}.`,
      ),
      opens: call('openOpenFish'),
    }),
  },
  race: { words: 'race races mbio regatta- regata gara rennen regate-', answer: events },
  emergency: {
    words: `emergency emergencies police help_me rescue accident dharura polisi ajali emergenza polizia incidente notfall
      polizei unfall urgence-`,
    answer: leads('Here are the emergency contacts.', call('openSOS')),
  },
  shop: {
    words: '=shop =duka =map puzzle- souvenir- ricordi andenken',
    answer: leads(
      "Hand-painted map merchandise, shipped worldwide. Each annual edition is a collector's piece.",
      call('openDuka'),
    ),
  },
  family: {
    words: '=family family_friendly =familia per_famiglie =famiglia =familie familienfreundlich =famille',
    // The party is set only when today is planned; for other days the trip planner gets the typed
    // text alone.
    answer: typed => plan(typed, call('mpParty', 'family')),
  },
  wellness: { words: 'wellness yoga spa', answer: wellness },
  walk: {
    words: `=scan scan_a scan_the plaque- street_code- qr lost(?!_(?:and|my|phone|passport|bag|luggage|wallet|card))
      ~potea_njia nimepotea tumepotea mi_sono_pers- ci_siamo_pers- verlaufen verirrt suis_perdu- sommes_perdu-`,
    answer: leads(WALK, call('imLost')),
  },
  directions: {
    words: `direction- how_do_i_get how_do_we_get take_me nipeleke nitafikaje indicazioni come_arrivo wegbeschreibung
      wie_komme comment_aller itineraire ${WHERE}`,
    answer: directions,
  },
  passport: {
    words:
      '=passport zandrel_passport stamp stamps =pasipoti =passaporto timbri =reisepass stempel =passeport tampons',
    answer: leads('Here is your Zandrel passport.', call('openPassport')),
  },
  tideCurve: {
    words: 'full_tide curva_di_marea gezeitenkurve courbe_des_marees',
    answer: leads('Here is the tide of the whole day.', call('openTide')),
  },
  tide: {
    words: `tide- maji(?!_(?:ya|lita)) walk =flood flooded floods =path shore_path low_water high_water kutembea marea maree-
      a_piedi gezeiten ebbe flut hochwasser zu_fuss a_pied`,
    answer: tide,
  },
  openSail: {
    words: 'open_sail- split shared_sail-',
    // With no passage given, the outing of the day is judged as boatsStay builds it.
    answer: typed => ({
      txt: saying(boatsStay(typed), k29T('In an open sail travellers share a dhow and its price.')),
      opens: call('openOpenSail'),
    }),
  },
  sail: {
    words: `sunset- sail sails sailing dhow- machweo jahazi tramonto vela sonnenuntergang segeln segeltour
      coucher_de_soleil voile`,
    answer: sail,
  },
  bookIt: {
    words: 'book_it',
    // Before any sail has been proposed, the most popular trip is opened. If there is none,
    // openBest hands the text to the search.
    answer: async typed => openBest(proposed ? [proposed] : await trips(), typed),
  },
  allFood: {
    words: 'show_all_food',
    // The actions run in this order: the chat is left, the map opens, and then its category is
    // set.
    answer: () => ({
      txt: k29T('The kitchens of the town are on the map.'),
      opens: [call('yavoLeave'), call('go', 'ramani'), call('xCat', 'food')],
    }),
  },
  feast: { words: 'book_a_feast', answer: async typed => openBest(await listed(oneOf('feast')), typed) },
  eat: {
    words: `halal chakula kula food eat eating restaurant- dinner mangiare cibo ristorant- cena essen abendessen manger
      nourriture diner`,
    answer: eat,
  },
  events: {
    words: `event events festival- =month this_month maulidi tamasha sikukuu mwezi_huu evento eventi questo_mese
      veranstaltung- diesen_monat evenement- ce_mois`,
    answer: events,
  },
  transport: {
    words: `transport- boat boats get_to airport =manda usafiri boti mashua barca traghetto aeroporto boot boote fahre
      flughafen bateau- aeroport`,
    answer: transport,
  },
  prayer: {
    words: 'prayer- =sala saa_za_sala swala mosque- msikiti preghier- moschea gebet- moschee priere- mosquee',
    answer: () => {
      const times = prayersOn().map(([name, at]) => `${k29T(name)} ${hhmm(at)}`);
      return { txt: k29T('Prayer times today: {1}.', joined(...times)) };
    },
  },
  phrases: {
    words: '=swahili in_swahili speak_swahili kiswahili phrase- language- lugha frasi lingua sprache langue',
    answer: () => ({ txt: joined(...PHRASES.map(([phrase, meaning]) => `${phrase} — ${k29T(meaning)}`)) }),
  },
  mangroves: {
    words: 'mangrove- mikoko =plant plant_a =impact mangrovi- mangroven',
    // Goes by the name alone and takes the first in the order of the catalogue; a listing that
    // only mentions mangroves in its description does not count.
    answer: async typed =>
      openBest(
        (await catalogue()).filter(({ name }) => MANGROVE.test(name)),
        typed,
      ),
  },
  help: {
    words: '=help =nini what_can_you =what_can =msaada =aiuto cosa_puoi =hilfe was_kannst =aide que_peux',
    answer: () => ({
      txt: k29T(
        'I plan your day around the tide, find sails, stays and food, share boats, and know the festivals and prayer times.',
      ),
      chips: ['planDay', 'events', 'bestSail'],
    }),
  },
  /** Only buttons ask it. */
  about: { answer: about },
  found: { words: '.*', answer: looksFor },
} satisfies Record<string, Rule>;

/**
 * `satisfies` checks each entry as a Rule but keeps the exact keys, so this is the union of the
 * rule names and not just string.
 */
export type RuleName = keyof typeof RULES;

/** Answers a question by the first rule whose words it says. */
export function yavoBrain(typed: string): Reply | Promise<Reply> {
  // The words are matched against the spoken form, but the rule gets the text as it was typed,
  // since it parses it itself.
  const text = spoken(typed);
  // Object.values keeps the written order, so a narrow rule must stand before a wide one: "full
  // tide curve" also says "tide", and "open sail" also says "sail". A rule without words is passed
  // over, and the last one matches what is left, which is why the result is taken as present.
  return Object.values<Rule>(RULES)
    .find(({ words }) => words && oneOf(words).test(text))!
    .answer(typed);
}
