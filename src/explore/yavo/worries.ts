import { type Danger, dangerIn } from '../../places/danger/danger';
import { hearing, reader, readSaying, rowsOf, wordsOf } from '../../places/danger/plain-words';
import { NOTIONS } from '../../places/danger/words';
import { illFrom } from '../../places/search/makes-ill';
import { v343Parse } from '../../places/search/query';
import { townDay } from '../../shell/calendar/dates';
import { NEEDS, WHO, type Who } from './asked';
import { CLEAR, isWish, PERHAPS, SURE, type Topic, topicsOf, topicsWithHow } from './topics';
import { WISHES, type Wish } from './wishes';
import { COMES, WORRIES, WORRY_NOTIONS } from './worry-words';

/**
 * Whoever names what speaks against a thing, or what worries them, is sold nothing: a donkey ride for an expecting mother,
 * a sail in a storm, other tablets than their own. The search, Yavo and the town ask here.
 */

const wordsIn = reader(NOTIONS + WORRY_NOTIONS);

const worries = rowsOf(WORRIES).map(row => {
  const [, worry, said = ''] = /^(\w+): (.*)$/.exec(row)!;
  return { worry: worry as Topic, ...readSaying(said, wordsIn) };
});

/** Who has to come to whoever's cry was only learnt. */
const comes = rowsOf(COMES).map(row => {
  const [danger = '', said = ''] = row.split(': ');
  return { danger: danger as Danger, ...readSaying(said, wordsIn) };
});

const whether = wordsIn('WHETHER');
const past = wordsIn('PAST');

const { hear } = hearing([...new Set([...wordsOf(worries), ...wordsOf(comes), ...whether, ...past])]);

/** What people arrange, whatever they fear beside it; and cries, which have an answer of their own. */
const OTHERWISE: readonly Topic[] = [
  'aboutBooking',
  'account',
  'bags',
  'bookings',
  'cancel',
  'cars',
  'cart',
  'complaint',
  'delivery',
  'donkeys',
  'flightOff',
  'giftTrip',
  'jobs',
  'lostLuggage',
  'lostMyself',
  'lostThing',
  'mpesa',
  'myHost',
  'office',
  'openSail',
  'ownShop',
  'pay',
  'pets',
  'phrases',
  'power',
  'review',
  'selling',
  'sim',
  'sun',
  'thanks',
  'toilet',
  'touts',
  'visa',
  'volunteer',
];

/** Something else is surely asked for, and can harm nobody. */
function isOther(question: string): boolean {
  const [topic] = topicsOf(question, SURE);
  return isWish(topic)
    ? (WISHES[topic] as Wish).harmless === true && !hear(question).says(whether)
    : topic !== undefined && OTHERWISE.includes(topic);
}

/** Where the app does not know, but somebody does. */
export const isWho = (topic?: Topic): topic is Who => WHO.includes(topic as Who);

/** Also asked by whoever only wants to know. */
const FEARS: readonly string[] = [
  ...NEEDS,
  'couples',
  'drone',
  'drugs',
  'photos',
  'ramadan',
  'safety',
  'sandbank',
  'seaAnimals',
  'souvenirsOut',
  'streetFood',
  'swimming',
  'tapWater',
  'touts',
];

/** What was learnt of worried people: all that may be the matter with them counts together, and a fact says most. */
function felt(question: string, least: number, topics = NEEDS): Topic | undefined {
  const all = topicsWithHow(question).near;
  const near = all.filter(([topic]) => topics.includes(topic));
  const sum = near.reduce((sum, [, how]) => sum + how, 0);
  const [, wished = 0] = all.find(([topic]) => isWish(topic)) ?? [];
  if (sum < least || sum < wished) return undefined;
  const [first] = near[0]!;
  const [known] = near.find(([topic, how]) => !isWho(topic) && how >= CLEAR) ?? [];
  return known ?? (first === 'emergency' ? first : near.map(([topic]) => topic).find(isWho));
}

/** Whoever names a price or a day to come has most likely something to arrange. */
function isPlanned(question: string): boolean {
  const { max, day = '' } = v343Parse(question);
  return max > 0 || (day > townDay() && !hear(question).says(past));
}

const LIKELY = 0.5;

/** What may worry somebody. */
export const perhapsWorry = (question: string, least = PERHAPS, topics = FEARS): Topic | undefined =>
  isWish(topicsOf(question, LIKELY)[0])
    ? undefined
    : felt(question, isPlanned(question) ? SURE : least, topics);

/** Whoever may be in trouble is told whom to call, whatever was understood. */
export const mayNeedHelp = (question: string): boolean =>
  perhapsWorry(question, PERHAPS, NEEDS) !== undefined && !topicsOf(question, QUITE_SURE).length;

/** Whoever worries is shown nothing that only comes near. */
export const likelyWorry = (question: string): Topic | undefined => perhapsWorry(question, LIKELY, NEEDS);

export const QUITE_SURE = 0.85;

const isPerhaps = (question: string, ...needs: Topic[]): boolean =>
  topicsWithHow(question).near.some(([topic, how]) => needs.includes(topic) && how >= PERHAPS);

/** Whether somebody may be in danger, whatever else they ask. */
export const mayCry = (question: string): boolean =>
  dangerIn(question) === undefined &&
  !isWish(topicsOf(question, SURE)[0]) &&
  isPerhaps(question, 'emergency');

/** Whether a cry was learnt that the plain words don't tell; where they tell of something else, it has to be surer. */
export function isCry(question: string): boolean {
  const worry = worryIn(question);
  const asks = onlyAsks(question);
  if (asks && worry) return false;
  return asks || dangerIn(question) === false || (worry && worry !== 'emergency')
    ? topicsOf(question, QUITE_SURE)[0] === 'emergency'
    : perhapsWorry(question, CLEAR) === 'emergency' || topicsOf(question)[0] === 'emergency';
}

/** In which danger somebody is whose cry was only learnt: on the water others come than on land. */
export function cryFor(question: string): Danger {
  const { says } = hear(question);
  return comes.find(({ parts }) => parts.every(says))?.danger ?? 'help';
}

/** Their answers are places as well, which are looked for by name. */
const HELPERS: readonly (Topic | undefined)[] = ['emergency', 'health', 'police'];

function surelyFelt(question: string): Topic | undefined {
  const worry = felt(question, SURE);
  return HELPERS.includes(worry) ? undefined : worry;
}

/** The plain words hear that somebody worries; what was learnt may tell better about what. */
function surerThan(plain: Topic, sure: Topic | undefined, question: string): Topic | undefined {
  const [quite] = topicsOf(question, QUITE_SURE);
  // Of the sea the forecast knows more than a captain who is not asked yet.
  if (plain === 'sea' || plain === 'tide') return undefined;
  if (isWho(plain)) return quite === sure ? quite : undefined;
  const learnt = quite ?? topicsOf(question, SURE).find(topic => !isWho(topic));
  return FEARS.includes(learnt!) ? learnt : undefined;
}

const DISHES: readonly (Topic | undefined)[] = ['doctor', 'kitchen', 'others'];

/** What is known about such a question, or who knows it. */
export function worryIn(question: string): Topic | undefined {
  const { says } = hear(question);
  const sure = surelyFelt(question);
  const plain = worries.find(({ parts, unless }) => parts.every(says) && !says(unless))?.worry;
  const learnt = plain && surerThan(plain, sure, question);
  // What is known for sure says more than who would know.
  const found = learnt || (sure && !isWho(sure) ? sure : (plain ?? sure));
  // What is in a dish has an answer of its own.
  const ill = DISHES.includes(found) ? illFrom(question) : undefined;
  const isDiet = ill?.isNamed === true && ill.harms.length > 0;
  // Who sits in such a boat soon hears that, whatever else they ask.
  const isHeard = found === 'unsafeBoat' || !isOther(question);
  return found && !isDiet && isHeard ? found : undefined;
}

/** Whoever only asks what would be, and to whom nothing has happened yet. */
export const onlyAsks = (question: string): boolean => asksWhether(question) && !hear(question).says(past);

/** Whoever asks whether something is so, or may be done, is told what is known, and shown nothing that only comes near. */
export const asksWhether = (question: string): boolean =>
  hear(question).says(whether) && !isWish(topicsOf(question)[0]);
