import { hoursText, openingOf } from '../../places/catalogue/opening';
import { PV } from '../../places/catalogue/providers';
import { essentials } from '../../places/essentials';
import { EVENTS } from '../../places/events';
import { plain } from '../../places/search/letters';
import { meanings, spoken } from '../../places/search/match';
import { v343Parse } from '../../places/search/query';
import type { Provider } from '../../places/types';
import { nice, townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { k29T, serverText } from '../../shell/text/words';
import { isFiller, opensAt, sameWord, shopCard, wantOf } from './offers';
import { type Reply, saying } from './reply';

/** What one knows who lives here: who is open when, what is on, what to mind. */

// ---- opening hours ----

/** They ask for the hours, and name nobody. */
const ASKING =
  /^(?:long|lange|longtemps|open\w*|clos\w*|until|geoffnet|offen|offnungszeiten|offnet|schliesst|schließt|zu|hat|macht|apert\w|apre|chiud\w+|chius\w|orari\w?|ouvert\w*|ouvre|ferm\w+|horaires|wazi|hufung\w+|kufung\w+|imefungwa)$/;

/** The businesses that a question names, else those of the kind that it names. */
function shopsIn(question: string): Provider[] {
  const shops = PV.list ?? [];
  const asked = ` ${plain(question)} `;
  const called = shops.filter(({ name }) => asked.includes(` ${plain(name)} `));
  const words = v343Parse(question).words.filter(word => !isFiller(word) && !ASKING.test(word));
  if (called.length || !words.length) return called;
  // Who is hungry wants to be shown who cooks.
  if (wantOf(words)) return [];
  return shops.filter(({ kind = '' }) => {
    const said = plain(kind).split(' ');
    return words.every(word => meanings(word).some(one => said.some(own => sameWord(one, own))));
  });
}

function hoursOf(shop: Provider, day: string): string {
  const { name, hours, closes, opens } = shop;
  if (!hours) return k29T('{1} has not told its hours.', name);
  if (!opensAt(shop, undefined, day)) return k29T('{1} is closed on {2}.', name, nice(day));
  if (day !== townDay()) return k29T('{1} is open on {2}.', name, nice(day));
  const now = openingOf(shop);
  if (now === 'Open now')
    return closes ? k29T('{1} is open until {2}.', name, closes) : k29T('{1} is open now.', name);
  return opens ? k29T('{1} opens at {2}.', name, opens) : k29T('{1} is closed now.', name);
}

const SHOWN = 3;

export function hours(question: string): Reply | undefined {
  const { day = townDay() } = v343Parse(question);
  const all = shopsIn(question).sort(
    (a, b) => Number(opensAt(b, undefined, day)) - Number(opensAt(a, undefined, day)),
  );
  const [first] = all;
  if (!first) return undefined;
  return {
    says: saying(hoursOf(first, day), first.hours && `${k29T('Opening hours')}: ${hoursText(first.hours)}.`),
    cards: all.slice(0, SHOWN).map(shopCard),
  };
}

// ---- what to mind ----

/** What is asked, and the words by which the line that answers it is found. */
const MINDED: [asked: RegExp, line: RegExp][] = [
  [/\b(water|wasser\w*|leitungswasser|trinkwasser|acqua|eau|maji)\b/, /\bdrink\b.*\bwater\b/i],
  [
    /\b(atm|cash|money|dollars?|euros?|usd|geld|soldi|argent|pesa|geldautomat\w*|bargeld|bancomat|contanti|distributeur|especes|taslimu)\b/,
    /\bcash\b|m-pesa/i,
  ],
  [
    /\b(wear|dress|bikini|shorts|anziehen|kleiderordnung|vestir\w*|habiller|kuvaa|mavazi)\b/,
    /\bshoulders\b|\bswimwear\b/i,
  ],
  [/\b(swim|baden|schwimmen|nuotare|baigner|kuogelea)\b/, /\blifeguards?\b/i],
  [/\b(photograph\w*)\b/, /\bphotograph\b/i],
  [/\b(ramadan\w*)\b/, /\bramadan\b/i],
  [/\b(power|electricity|strom\w*|corrente|electricite|umeme)\b/, /\bpower\b/i],
  [/\b(cars?|scooters?|motorbikes?|auto|mietwagen|macchina|voiture|gari)\b/, /\bcars\b/i],
];
const AT_SEA =
  /\b(swim\w*|sea|beach|baden|schwimmen|meer|strand|nuotare|mare|spiaggia|nager|baigner|mer|plage|kuogelea|bahari)\b/;

async function lines(pattern: RegExp): Promise<string> {
  const all = (await essentials()).flatMap(section => section.lines);
  return saying(
    ...all
      .filter(line => pattern.test(line))
      .slice(0, 2)
      .map(serverText),
  );
}

export async function minded(question: string): Promise<Reply | undefined> {
  const text = spoken(question);
  const [, pattern] = MINDED.find(([asked]) => asked.test(text)) ?? [];
  const says = pattern && (await lines(pattern));
  return says ? { says, ways: [['Zandrel essentials', call('v3Ess')]] } : undefined;
}

export async function safety(question: string): Promise<Reply> {
  if (AT_SEA.test(spoken(question)))
    return {
      says: await lines(/\blifeguards?\b|\blife jacket\b/i),
      ways: [['The sea today', call('v315Sea')]],
    };
  return {
    says: saying(
      k29T('At night stay in the lanes where people are, and go together if you can.'),
      await lines(/\btorch\b/i),
      k29T('In danger call 999 or 112.'),
    ),
    ways: [
      ['Walk me home', call('v330Walk')],
      ['Emergency', call('openSOS')],
    ],
  };
}

// ---- what is on ----

export function events(question: string): Reply {
  const { day } = v343Parse(question);
  const from = day ?? townDay();
  const coming = EVENTS.all
    .filter(({ starts, ends }) => (day ? starts <= day && (ends || starts) >= day : (ends || starts) >= from))
    .sort((a, b) => a.starts.localeCompare(b.starts))
    .slice(0, SHOWN);
  return {
    says: coming.length
      ? k29T('Coming up: {1}.', coming.map(({ title, starts }) => `${title} (${nice(starts)})`).join(', '))
      : day
        ? k29T('Nothing is on that day.')
        : k29T('Here is what is on.'),
    ways: [['Events', call('openEvents')]],
  };
}
