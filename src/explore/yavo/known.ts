import { v30Item } from '../../places/catalogue/find';
import { type Danger, dangerIn } from '../../places/danger/danger';
import { illFrom } from '../../places/search/makes-ill';
import { calledIn } from '../../places/search/match';
import { isGoods } from '../../places/search/pieces';
import { v343Parse } from '../../places/search/query';
import { search } from '../../places/search/search';
import { thingMeant } from '../../places/search/things';
import { stillSays } from '../../server/link/standstill';
import type { Standstill } from '../../server/types';
import { townDay } from '../../shell/calendar/dates';
import { asList, call, run } from '../../shell/operations-table';
import { k29T } from '../../shell/text/words';
import { waysOut } from '../danger-help';
import { AID, firstAid } from '../first-aid';
import { besideHelp } from './advice';
import { complaint } from './complained-of';
import { complaintIn } from './complaints';
import { teamTells } from './essential-lines';
import { ownBoat, way } from './getting-there';
import { questionsIn } from './in-full';
import { about, offersHere, past, sight, tools } from './listed';
import { soughtIn, wantsToKnow } from './offers';
import { type Reply, saying, type Way } from './reply';
import { RULES, unknown } from './rules';
import { told } from './told';
import { askTeam, toldOf } from './told-of';
import {
  areAlike,
  belongsTo,
  CLEAR,
  isWish,
  namedIn,
  PERHAPS,
  respelt,
  SURE,
  type Topic,
  topicsOf,
} from './topics';
import { hours } from './town-facts';
import { CALL, KNOWS, lineFor, whoKnows } from './who-knows';
import { WISHES } from './wishes';
import { isCry, isWho, mayCry, mayNeedHelp, onlyAsks, perhapsWorry, worryIn } from './worries';

/** Who answers a question: help first, then what was named, then what it is about. */

/** Whoever is in danger has an answer before anything is read or learnt. */
function help(danger: Danger, question: string): Reply {
  const says = told();
  if (danger === 'lost')
    return { says: saying(k29T(says.lostMyself!.says), k29T(AID.battery)), opens: says.lostMyself!.opens };
  const ways = waysOut(danger).map(([, name, open]): Way => [name, open]);
  const more = besideHelp(question);
  const beside = more && says[more];
  const aid = firstAid(question, danger, beside?.says);
  return {
    says: saying(
      danger === 'hurt' && aid && k29T(aid),
      k29T(danger === 'hurt' ? 'Here are doctors, the hospital and the pharmacies.' : says.emergency!.says),
      ['sea', 'adrift'].includes(danger) && k29T('On the water, call the marine rescue first.'),
      k29T(CALL),
      danger !== 'hurt' && aid && k29T(aid),
      beside && beside.says !== aid && k29T(beside.says),
    ),
    ways: [
      ...lineFor(danger),
      ...ways,
      ...(beside?.ways ?? []).filter(([name]) => !ways.some(way => way[0] === name)),
    ],
    chips: beside?.chips,
    opens: beside ? undefined : ways[0]![1],
  };
}

/** Where it may be a cry, or something has happened, that stands before whatever else is said. */
function heard(reply: Reply, question: string): Reply {
  const { says, ways = [], opens } = reply;
  const wants = onlyAsks(question) || isWish(topicsOf(question)[0]);
  const aid = wants ? undefined : firstAid(question);
  if (opens || !(aid || mayNeedHelp(question) || mayCry(question))) return reply;
  const all = [aid ? k29T(aid) : '', says, k29T(CALL)];
  const lines = lineFor('help').filter(([name]) => !ways.some(way => way[0] === name));
  return {
    ...reply,
    says: saying(...all.filter(one => one === says || !says.includes(one))),
    ways: [...ways.filter(([name]) => name !== 'Emergency'), ...lines, ['Emergency', call('openSOS')]],
  };
}

/** The same as `known`, and no screen opens by itself. */
export async function replyTo(question: string): Promise<Reply | undefined> {
  const reply = await answerTo(question);
  return reply && heard(reply, question);
}

async function answerTo(question: string): Promise<Reply | undefined> {
  const danger = dangerIn(question);
  if (danger) return help(danger, question);
  const meant = respelt(question);
  if (isCry(meant)) {
    const reply = await ruled('emergency', meant);
    // What only sounds a little like a cry opens no screen by itself.
    return reply && { ...reply, opens: topicsOf(meant)[0] === 'emergency' ? reply.opens : undefined };
  }
  const worry = worryIn(question) ?? worryIn(meant);
  const wrong = complaintIn(question);
  // A policeman who asks for money is no business of the town, and nobody gets into a boat to complain of it.
  const isOther =
    worry && (isWho(worry) ? worry !== 'others' : ['health', 'police', 'unsafeBoat'].includes(worry));
  if (wrong && !isOther) return complaint(wrong, question);
  if (worry) return ruled(worry, meant);
  return (await allOf(partsOf(meant))) ?? knownAs(meant);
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
  // Whoever worries is sold nothing beside it.
  const worries = perhapsWorry(questions.join(' ')) !== undefined;
  const replies = await Promise.all(
    questions.map(async one => (await knownAs(one, true)) ?? (worries ? undefined : offersHere(one))),
  );
  const all = replies.flatMap(reply => (reply && !reply.opens && !reply.unknown ? reply : []));
  if (!all.length || (!worries && all.length < questions.length)) return undefined;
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
  if (isWho(topic)) {
    const fact = topicsOf(question, SURE).find(one => KNOWS[topic].facts?.includes(one));
    return (fact && (await ruled(fact, question))) ?? whoKnows(topic, question);
  }
  // "Fire dancers" are no fire.
  if (topic === 'emergency' && !isCry(question) && dangerIn(question) === false) return undefined;
  const more = TODAY.includes(topic) && soughtIn(question).some(word => !belongsTo(topic, word));
  if (more && topicsOf(question, SURE)[0] !== topic) return undefined;
  const reply = (await RULES[topic]?.(question)) ?? (await toldOf(topic, question));
  const still = STILL[topic] && stillSays(STILL[topic]);
  return reply && still ? { ...reply, says: saying(still, reply.says) } : reply;
}

/** What does not work in the whole town now is said first to whoever asks about it. */
const STILL: Partial<Record<Topic, keyof Standstill>> = {
  boats: 'boats',
  openSail: 'boats',
  sandbank: 'boats',
  pay: 'mpesa',
  mpesa: 'mpesa',
  sendMoney: 'mpesa',
  unpaid: 'mpesa',
};

/** Nobody is sent to a dish that may harm them: what they cannot eat, the kitchen has to know. */
async function eatenWithout(question: string): Promise<Reply | undefined> {
  const { harms, isNamed } = illFrom(question);
  if (!harms.length) return undefined;
  const asked = await RULES.diet!(question);
  // Who only tells the kitchen is shown no dish that may be taken for safe.
  if (search(question).asksKitchen && topicsOf(question)[0] !== 'diet') {
    const dishes = offersHere(question);
    return { ...dishes, ...asked!, ways: [...(dishes?.ways ?? []), ...asked!.ways!] };
  }
  const [topic = isNamed && 'diet'] = topicsOf(question);
  const isFood = topic && isWish(topic) && WISHES[topic].cats.startsWith('food');
  return isFood ? offersHere(question) : topic === 'diet' ? asked : undefined;
}

/** "Twenty litres of drinking water" asks for no advice. */
const isBought = (question: string): boolean =>
  v343Parse(question).counts.some(({ measure }) => measure) && !search(question).near;

/** Whoever says no more than "drinking water" may want to know of it, or to buy it. */
function withGoods(reply: Reply, question: string): Reply {
  const words = soughtIn(question);
  if (reply.cards || reply.opens || wantsToKnow(question) || words.length > SHORT) return reply;
  const { cards = [] } = search(question).near ? {} : (offersHere(question) ?? {});
  const item = v30Item(cards[0]?.id ?? '');
  const isIt = item && calledIn(item.name).some(one => words.some(word => areAlike(one, word)));
  return isIt && isGoods(item) ? { ...reply, cards } : reply;
}
const SHORT = 2;

/** Whoever wants a doctor now hears who is awake, and not only who is the nearest or the best. */
const HELPERS: Record<string, Topic | undefined> = {
  clinic: 'health',
  doctor: 'health',
  nurse: 'health',
  pharmacy: 'pharmacy',
};

function helperIn(question = ''): Topic | undefined {
  const [first, ...others] = soughtIn(question).map(word => HELPERS[thingMeant(word)?.name ?? '']);
  return others.every(one => one === first) ? first : undefined;
}

/** A part of a question may name a tool of the app by chance. */
async function knownAs(question: string, isPart = false): Promise<Reply | undefined> {
  const topics = topicsOf(question);
  const worry = worryIn(question);
  if (worry) return ruled(worry, question);
  const dishes = await eatenWithout(question);
  if (dishes) return dishes;
  // Where somebody's own boat is, or their food, stands with the booking.
  const where = topics[0] === 'bookings' ? undefined : namedIn('way', question);
  const { day = townDay(), time } = v343Parse(question);
  const isNow = !time && day <= townDay() && topics[0] !== 'bookings';
  const helper = helperIn(where ?? (isNow ? question : ''));
  if (helper) return ruled(helper, question);
  const named =
    hours(question) ?? (where === undefined ? undefined : await way(where, question)) ?? past(question);
  if (named) return named;
  for (const topic of topics) {
    if (isWish(topic) || isBought(question)) break;
    const reply = await ruled(topic, question);
    if (reply && !reply.isGuess) return withGoods(reply, question);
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

/** Who knows about what may be a worry. */
async function feared(question: string): Promise<Reply | undefined> {
  const worry = perhapsWorry(question);
  const reply = worry && (await ruled(worry, question));
  return reply && (isWho(worry) ? reply : unsure(reply, question, worry));
}

/** Who knows that harms nobody who only wanted something. */
const SOLD_BESIDE: readonly (Topic | undefined)[] = ['host', 'others'];

/** Whoever may worry, or may want something, hears both. */
async function fearedOrSold(question: string): Promise<Reply | undefined> {
  const known = await feared(question);
  const here = known && !SOLD_BESIDE.includes(perhapsWorry(question)) ? undefined : offersHere(question);
  if (!known || !here) return known ?? here;
  return {
    ...here,
    says: saying(known.says, here.says),
    ways: [...(known.ways ?? []), ...(here.ways ?? [])],
    isFound: undefined,
  };
}

/** The last word of the phone, when no server answers. */
export const alone = async (question: string): Promise<Reply> => heard(await guess(question), question);

const guess = async (question: string): Promise<Reply> =>
  (await fearedOrSold(question)) ??
  (await oneOf(partsOf(question))) ??
  (await perhaps(question)) ??
  unknown(question);
