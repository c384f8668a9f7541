/*
 * Answers practical and safety questions with lines that the team keeps in the essentials. One
 * table decides both what ASKED recognises and which line `minded` looks up, so a new row serves
 * both. `alsoTold` needs no table and compares the question's own words with the lines, while
 * `safety` picks its lines by patterns of its own. Lines are searched as they were written and
 * turned into the guest's language only when they are said. An answer of undefined means that
 * nothing here fits.
 */
import { essentials } from '../../places/essentials';
import { spoken } from '../../places/search/match';
import { v343Parse } from '../../places/search/query';
import { call } from '../../shell/operations-table';
import { k29T, serverText } from '../../shell/text/words';
import { isFiller, saysAll, saysNothing } from './asked-words';
import { way } from './getting-there';
import { type Reply, saying, type Way } from './reply';
import { beside } from './topics';

/** What every visitor should know: the lines of the essentials, as the team wrote them last. */

/**
 * What is asked, in plain letters, the words by which the lines that answer it are found, and the kind of public place
 * where one has it.
 */
const MINDED: [asked: RegExp, line: RegExp, at?: string][] = [
  [
    /tap water|drink\w* (?:the )?(?:tap )?water|water safe|leitungswasser|trinkwasser|wasser .*trinken|acqua (?:del rubinetto|potabile)|bere .*acqua|eau (?:potable|du robinet)|boire .*eau|maji ya (?:bomba|kunywa)/,
    /\bdrink\b.*\bwater\b/i,
  ],
  [
    /dollars?|euros?|usd|atms?|(?:change|exchange|withdraw|get) (?:some )?money(?! back)|cash|cash machine|geld (?:wechseln|abheben|holen)|geldautomat\w*|bargeld|(?:cambiare|prelevare) (?:i )?(?:soldi|contanti)|prelevare|bancomat|contanti|(?:changer|retirer) .*argent|distributeur|especes|(?:kubadilisha|kutoa) pesa|pesa taslimu/,
    /\bcash\b|m-pesa/i,
    'bank',
  ],
  [
    /wear|dress code|bikini|shorts|anziehen|kleiderordnung|vestir\w*|habiller|kuvaa|mavazi/,
    /\bshoulders\b|\bswimwear\b/i,
  ],
  [
    /can (?:i|we|you|one|my \w+|the \w+) swim(?! with)|kann (?:man|ich) .*(?:baden|schwimmen)|si puo (?:nuotare|fare il bagno)|peut on (?:se baigner|nager)|(?:naweza|tunaweza) kuogelea/,
    /\blifeguards?\b/i,
  ],
  [
    /(?:photograph\w*|photos?|pictures?|film\w*) .*(?:people|locals|women|persons?)|(?:leute|menschen) .*fotografieren|(?:fotografare|foto) .*(?:persone|gente)|(?:photographier|photos?) .*(?:gens|personnes)|kupiga .*picha .*watu/,
    /\bphotograph\b/i,
  ],
  [/ramadan\w*/, /\bramadan\b/i],
  [
    /power (?:cuts?|outages?|failure)|no (?:power|light|electricity)|electricity|stromausfall|(?:kein )?strom|corrente|electricite|(?<!fundi wa )umeme/,
    /\bpower\b/i,
  ],
  [
    /cars?|scooters?|motorbikes?|bicycles?|bikes?|cycling|auto|mietwagen|fahrrad\w*|macchina|bici\w*|voiture|velos?|gari|baiskeli/,
    /\bcars\b/i,
  ],
  [
    /(?:from|to|von|aus|da|de|depuis|kutoka) (?:nairobi|mombasa|malindi)|(?:we|i|have|just) (?:have |just )?(?:landed|arrived)|(?:gerade|sind) (?:gelandet|angekommen)|appena (?:atterrat\w|arrivat\w)|(?:viens|venons) d ?(?:arriver|atterrir)|(?:nimefika|tumefika)|(?:how|wie|come|comment) .*(?:come|get|arrive|komme\w*|arriv\w+|venir) (?:here|to the island|hierher|auf die insel|qui|sull isola|ici|sur l ?ile)|nitafikaje hapa|(?:off|leave) (?:the|this) island/,
    /\bairstrip\b|\bby road\b/i,
  ],
];

/** Whether a question in plain letters is about any of it. */
export const ASKED = new RegExp(`\\b(?:${MINDED.map(([asked]) => asked.source).join('|')})\\b`);

const ESSENTIALS: Way = ['Zandrel essentials', call('v3Ess')];

/**
 * At most two lines make an answer, the first ones in the order of the essentials.
 */
const MOST = 2;

/**
 * `fits` sees the line before `serverText` translates it, which is why the line patterns can be in
 * English whatever language the question is in.
 */
async function lines(fits: (line: string) => boolean): Promise<string> {
  const all = (await essentials()).flatMap(section => section.lines);
  return saying(...all.filter(fits).slice(0, MOST).map(serverText));
}

/**
 * Without a fitting line there is no reply at all, not one with a button alone.
 */
const told = (says: string): Reply | undefined => (says ? { says, ways: [ESSENTIALS] } : undefined);

export async function minded(question: string): Promise<Reply | undefined> {
  const text = spoken(question);
  const [, line, at] = MINDED.find(([asked]) => new RegExp(`\\b(?:${asked.source})\\b`).test(text)) ?? [];
  // One pattern object tests line after line. With the g flag it would remember its last position
  // and miss lines, so rows must do without it.
  const own = line && told(await lines(one => line.test(one)));
  // The place only adds to a line that was found: without one, `way` is not even asked. For cash,
  // the bank's words and buttons join those of the essentials.
  const place = own && at && (await way(at));
  return place
    ? { says: saying(own.says, place.says), ways: [...(place.ways ?? []), ...(own.ways ?? [])] }
    : own;
}

/** Whatever else the team has written there: a line that says all that the question names. */
export async function alsoTold(question: string): Promise<Reply | undefined> {
  const words = v343Parse(question).words.filter(word => !isFiller(word));
  // Nothing but filler leaves nothing to compare, and no line should be picked by that.
  if (!words.length) return undefined;
  // Both the written line and its translation count, so the words may come from either language.
  return told(await lines(line => saysAll(`${line} ${serverText(line)}`, words)));
}

const AT_SEA =
  /\b(swim\w*|sea|beach|baden|schwimmen|meer|strand|nuotare|mare|spiaggia|nager|baigner|mer|plage|kuogelea|bahari)\b/;
/**
 * On foot, alone or at night: these words outweigh those of the sea in `safety`.
 */
const AFOOT =
  /\b(?:wom[ae]n|frau(?:en)?|donn[ae]|femmes?|wanawake|walk\w*|alone|night|laufen|allein\w*|nachts?|piedi|sol[ao]|notte|pied|seule?|nuit|usiku|peke yangu)\b/;
const EATEN =
  /\b(?:eat|eating|food|drink|ice|essen|trinken|mangiare|cibo|bere|manger|nourriture|boire|kula|chakula|kunywa)\b/;
const ON_BOARD = /\b(boats?|dhows?|boot\w*|barca|barche|bateaux?|boti|mashua)\b/;

export async function safety(question: string): Promise<Reply | undefined> {
  const text = spoken(question);
  // Whether food or drink is safe is answered neither by the lanes nor by the sea.
  if (EATEN.test(text)) return undefined;
  // Boats come first, whatever else is named: "is the boat safe at night" gets the life jacket.
  // "Walk on the beach at night" has a word of the sea but also words of AFOOT, so it goes on to
  // the advice for the lanes.
  const afloat = ON_BOARD.test(text)
    ? /\blife jacket\b/i
    : AT_SEA.test(text) && !AFOOT.test(text) && /\blifeguards?\b/i;
  if (afloat)
    return { says: await lines(line => afloat.test(line)), ways: [['The sea today', call('v315Sea')]] };
  // Whether a thing is safe, or a room, nobody has written down.
  if (!AFOOT.test(text) && !v343Parse(beside('safety', question)).words.every(saysNothing)) return undefined;
  // The two fixed sentences do not depend on the essentials; only the torch line between them
  // does.
  return {
    says: saying(
      k29T('At night stay in the lanes where people are, and go together if you can.'),
      await lines(line => /\btorch\b/i.test(line)),
      k29T('In danger call 999 or 112.'),
    ),
    ways: [
      ['Walk me home', call('v330Walk')],
      ['Emergency', call('openSOS')],
    ],
  };
}
