import { expect, test } from 'vitest';
import { BOATS, CAPTAINS } from '../local-server/sample/sample-boats';
import { items, shela, shelaMap } from '../src/data/catalogue';
import { PLACES0 } from '../src/data/public-places';
import { V8_TOWNS } from '../src/map/overview/overview-labels';
import { QZ_AREAS, V36_AREAS } from '../src/places/catalogue/area-names';
import { V9_P } from '../src/places/pop/areas';
import { add, nice, townDay } from '../src/shell/calendar/dates';
import { QZ_LANGS } from '../src/shell/languages';
import { BOAT_JETTIES } from '../src/town/boats/jetty-list';
import { HERITAGE } from '../src/town/heritage/heritage';
import { type App, ask, openApp, signIn } from './journey';

// ---- every text is translated ----

const rows = Object.keys(
  Object.assign(
    {},
    ...Object.values(import.meta.glob('../src/*/words.json', { eager: true, import: 'default' })),
  ),
);

/** A language that shows every text of the app ⟦in brackets⟧, and what is put into it outside of them. */
const BRACKETS = Object.fromEntries(
  rows.map(english => [english, `⟦${english.replace(/\|\w+$/, '').replace(/\{\d+\}/g, '⟧$&⟦')}⟧`]),
);

/** Under these names records keep what people wrote, and what things and people are called. */
const WRITTEN =
  /^(n|d|name|title|area|description|desc|about|visit|note|body|message|sign|access|returns|photo_caps|pol_\w+|fish|pilot|variants|boat_name|bio|tagline|headline|text|mood|amenities|badges|phone|login|email|code|receipt|mpesa)$/;

function written(record: unknown, own = false, all = new Set<string>()): Set<string> {
  if (typeof record === 'string' && own) for (const line of record.split(/\n| · /)) all.add(plain(line));
  if (record && typeof record === 'object')
    for (const [key, value] of Object.entries(record))
      written(value, Array.isArray(record) ? own : WRITTEN.test(key), all);
  return all;
}

const WORD = /\p{L}{2}/u;

/** Without the signs around it. */
const plain = (text: string): string =>
  text.replace(/^[^\p{L}(#]+|[^\p{L}\d)%…]+$/gu, '').replace(/\s+/g, ' ');

/** The names that come with the app. */
const PACKAGED = [
  items,
  shela,
  shelaMap,
  PLACES0,
  V8_TOWNS,
  V9_P,
  BOAT_JETTIES,
  HERITAGE,
  BOATS,
  CAPTAINS,
].concat(
  [...V36_AREAS, ...QZ_AREAS].map(name => ({ name })),
  QZ_LANGS.map(([, name]) => ({ name })),
);

const DATE =
  '((mon|tue|wed|thu|fri|sat|sun) )?(\\d+ )?(jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)\\w*( \\d{4})?';

/** Names of other makers, money, measures and days are the same in a language that the phone does not know. */
const FIXED = new RegExp(
  `^(${[
    'zandrel|marhalo( zandrel)?|amina|#ZovarezAdadova|m-pesa|whatsapp|facebook|accept|qx|en|sw|it|de|fr',
    '(kes|usd|eur|gbp)( [\\d,.]+)?|km|m|kg|m²|min|hrs?|days?|wks?',
    `${DATE}( – ${DATE})?`,
  ].join('|')})$`,
  'i',
);

/** Runs in the page: what can be read or heard of it, without what stands in brackets. */
function outside(): string[] {
  const seen = (element: Element) => element.checkVisibility({ visibilityProperty: true });
  const texts: string[] = [];
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const { parentElement, data } = walker.currentNode as Text;
    if (seen(parentElement!)) texts.push(data);
  }
  const read = ['aria-label', 'title', 'placeholder', 'alt'].flatMap(name =>
    [...document.querySelectorAll(`[${name}]`)].filter(seen).map(element => element.getAttribute(name)!),
  );
  return [...texts, '⟧', ...read]
    .join('\n')
    .replace(/⟦[^⟦⟧]*(⟧|(?=⟦))/g, '\n')
    .split(/\n| · /);
}

/** The app in that language; `done` says what could be read outside of the brackets and is nobody's name or text. */
async function inBrackets(account?: string) {
  const app = await openApp();
  await ask(app, 'test/town', { words: { qx: BRACKETS } });
  await app.run(`localStorage.setItem('qz-lang', 'qx')`);
  if (account) await signIn(app, account);
  else await app.reload();
  await app.see('⟦Explore⟧');

  const found = new Map<string, string>();
  /** Reads the screen as soon as it stands still. */
  const look = async (screen: string): Promise<void> => {
    let texts: string[] = [];
    for (let before = ''; before !== texts.join() || !before; ) {
      before = texts.join();
      await app.wait(300);
      texts = (await app.run(`(${outside})()`)) as string[];
    }
    for (const text of texts.map(plain)) if (WORD.test(text) && !found.has(text)) found.set(text, screen);
  };
  const open = async (...action: unknown[]): Promise<void> => {
    await app.open(...action);
    await look(action.join(' '));
  };
  const tap = async (name: string): Promise<void> => {
    await app.tap(name);
    await look(name);
  };
  const strangers = async (): Promise<string[]> => {
    const data = written([PACKAGED, await ask(app, 'test/town')]);
    const known = (text: string): boolean =>
      !WORD.test(text) ||
      data.has(text) ||
      FIXED.test(text) ||
      (text.endsWith('…') && [...data].some(one => one.startsWith(text.slice(0, -1).trim()))) ||
      (/, | \(/.test(text) && text.split(/, | \(|\)/).every(known));
    return [...found].filter(([text]) => !known(text)).map(([text, screen]) => `${screen}: ${text}`);
  };
  return { app, look, open, tap, strangers };
}

test('a stranger reads the words of the chosen language and no others', async () => {
  const { app, look, open, strangers } = await inBrackets();
  await look('start');
  for (const category of ['food', 'open', 'event']) await open('xCat', category);
  await open('xExplore');
  await open('v331Exp', 'sunset');
  await open('xPlace', 'item', 'hist-fort');
  await open('xPlace', 'item', 'stay-zandrel-house');
  await open('xPlace', 'sm', 'sh-014');
  await open('openDetail', 'sail-manda');
  await open('openGallery', 'stay-zandrel-house');
  await open('galClose');
  await open('openShop', 'salim-and-brothers');
  await open('openShelaPlace', 'sh-009');
  await open('openShelaDirectory');
  await open('closeSheet');
  await open('k30Pop', 'item', 'stay-fort-house');
  await open('k36More');
  await open('v30RClose');
  await open('k30V9Pop', 'zandrel');
  await open('k30PopClose');
  await open('buildingCard', 'S506');
  await open('streetCard', 'S-1');
  await open('openMapSearch');
  await open('closeSheet');
  await open('xDir');
  await open('closeSheet');
  await open('v344W');
  await app.fill('Where to?', 'siwa');
  await app.tap('Siwa Guesthouse');
  await look('walk to');
  await open('v344WClose');
  await open('planTrail');
  await open('endTrail');
  await open('startFindIt');
  await open('findItEnd');
  await open('v331Filter');
  await app.run(`document.querySelector('[name="area"][value="Shela"], [value="Shela"]').click()`);
  await app.tap('Show results');
  await look('filtered');
  await open('qzfReset');
  await open('v30Discover');
  await open('v40DTab', 'stay');
  await open('v36Reels');
  await open('v339Open');
  await open('v30RClose');
  await open('shareThing', 'place', 'sail-sunset', 'x');
  await open('closeSheet');
  await open('v30Saved');
  await open('v30Cart');
  await open('go', 'jamii');
  await open('go', 'mimi');
  await open('v322MoreOpen');
  await open('allQuickLinks');
  for (const sheet of [
    'xContacts',
    'openSadaka',
    'xUssdInfo',
    'xCredits',
    'openSettings',
    'v37Settings',
    'langPick',
    'goOffline',
  ])
    await open(sheet);
  await open('v42Settings');
  await open('openAccount', 'in');
  await app.tap('Use my password');
  await look('password');
  await open('openAccount', 'new');
  await open('claimSheet');
  await open('openAccount', 'in');
  await app.tap('Continue with email');
  await app.fill('Your email', 'nobody');
  await app.tap('Email me a code');
  await look('refused code');
  await app.fill('Your email', 'guest@zandrel.example');
  await app.tap('Email me a code');
  await app.see('Code sent to');
  await look('code');

  expect(await strangers()).toEqual([]);
  await app.close();
}, 300_000);

const day = add(townDay(), 5);

const idOf = async (app: App, name: string): Promise<string> => {
  const { items } = await ask<{ items: { id: number; title: string }[] }>(app, 'test/town');
  return `srv-${items.find(({ title }) => title === name)!.id}`;
};

test('so does a guest who books, pays, writes and loses the signal', async () => {
  const { app, look, open, tap, strangers } = await inBrackets('guest@zandrel.example');
  await look('start');

  // A house, and money that does not come at first.
  await open('v42Book', 'stay-fort-house');
  await tap(nice(day));
  await tap(nice(add(day, 2)));
  await tap('Book');
  await app.fill('Phone for M-Pesa and WhatsApp', '0712 345 678');
  await ask(app, 'test/town', { playing: { prompt: 'failed', beat: 1000 } });
  await tap('Pay with M-Pesa');
  await app.see('The payment did not go through');
  await look('refused payment');
  await ask(app, 'test/town', { playing: { beat: 1000 } });
  await tap('Pay again');
  await app.see('Your Zandrel trip is booked');
  await look('paid');

  // A sail and a kikoi in one cart, brought to a door.
  await open('v42Book', 'sail-sunset');
  await app.see('16:30');
  await tap('Book');
  await tap('No thanks');
  await open('xPlace', 'item', await idOf(app, 'Striped kikoi'));
  await tap('Add to cart');
  await open('v30Cart');
  await open('v30Cart');
  await tap('Check out: dates, where it goes, pay');
  await tap('Next: where it goes');
  await app.fill('The place', 'The blue door');
  await tap('Zandrel Town');
  await tap('Next: pay');
  await tap('Pay');
  await app.see('Your shopping is paid for');
  await look('paid');

  // What came of it.
  await open('v42Trips');
  await open('k27Orders');
  await tap('Open order');
  await tap('Receipt');
  await open('closeSheet');
  await open('openBookings');
  await open('go', 'mimi');
  await open('carePrivacy');
  await open('v37Weekly');
  await open('v37Follow');

  // The town's page.
  await open('go', 'jamii');
  await open('k30Compose');
  await tap('Post');
  await app.fill('Your words', 'From the roof of the fort');
  await tap('Post');
  await app.see('Posted');
  const { posts } = await ask<{ posts: { id: number; mine: boolean }[] }>(app, 'api/community');
  await open('cmMenu', posts.find(({ mine }) => mine)!.id);
  await tap('Edit');
  await tap('Save');
  await open('k30Replies', posts.at(-1)!.id);
  await app.fill('Write a reply', 'Karibu');
  await tap('Send');
  await open('closeSheet');

  // Without signal.
  await app.offline(true);
  for (const tab of ['mimi', 'jamii']) await open('go', tab);
  await open('v42Trips');
  await open('v30Discover');
  await open('v42Book', 'sail-manda');
  await open('k30Replies', posts[0]!.id);
  await app.offline(false);
  await app.wait(1000);

  expect(await strangers()).toEqual([]);
  await app.close();
}, 300_000);
