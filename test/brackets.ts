import { PACKAGES } from '../local-server/plan/packages/town-packages';
import { SAMPLE_SAILORS, sampleFleet } from '../local-server/sample/boats/sample-boats';
import { SOURCES } from '../local-server/sample/conditions/heritage/site';
import { KNOWN_SITES } from '../local-server/sample/conditions/heritage/sites';
import { TOPICS } from '../local-server/sample/conditions/heritage/topics';
import { TOURS } from '../local-server/sample/conditions/heritage/tours';
import { KNOWN } from '../local-server/sample/places/sample-places';
import { YEAR } from '../local-server/sample/plan/sample-calendar';
import { K23_J } from '../src/boats/sails/kinds';
import { items, shelaMap } from '../src/data/catalogue';
import { PLACES0 } from '../src/data/public-places';
import { shela } from '../src/data/shela';
import { V8_TOWNS } from '../src/map/overview/overview-labels';
import { QZ_AREAS, V36_AREAS } from '../src/places/catalogue/area-names';
import { V9_P } from '../src/places/pop/areas';
import { V37_LANGS } from '../src/shell/text/languages';
import { BOAT_JETTIES } from '../src/town/boats/jetty-list';
import { HERITAGE } from '../src/town/heritage/heritage';
import { type App, ask, openApp, signIn } from './journey';

/** Finds what the app says in English whatever language was chosen. */

const files = import.meta.glob<Record<string, string[]>>('../src/*/words.json', {
  eager: true,
  import: 'default',
});

/** English, and what it is called in Italian, German, French and Kiswahili. */
export const ROWS: Record<string, string[]> = Object.assign({}, ...Object.values(files));

/** A language that shows every text of the app ⟦in brackets⟧, and outside of them what is put into it. */
const BRACKETS = Object.fromEntries(
  Object.keys(ROWS).map(english => [
    english,
    `⟦${english.replace(/\|\w+$/, '').replace(/\{\d+\}/g, '⟧$&⟦')}⟧`,
  ]),
);

/** Runs in the page: what can be read or heard of it, without what stands in brackets. */
function readable(): string[] {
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

const WORD = /\p{L}{2}/u;

/** A text without the signs around it. */
export const plain = (text: string): string =>
  text.replace(/^[^\p{L}(#]+|[^\p{L}\d)%…]+$/gu, '').replace(/\s+/g, ' ');

/** What can be read on the screen as soon as it stands still, and outside of brackets. */
export async function texts(app: App): Promise<string[]> {
  let now: string[] = [];
  for (let looks = 0, before = ''; looks < 10 && (!before || before !== now.join()); looks++) {
    before = now.join();
    await app.arrived();
    now = (await app.run(`(${readable})()`)) as string[];
  }
  return now.map(plain).filter(text => WORD.test(text));
}

// ---- what is nobody's to translate ----

/** Under these names records keep what people wrote, and what people and things are called. */
const WRITTEN = new RegExp(
  `^(${[
    'name|title|area|boat_name|variants|fish|pilot|phone|login|email|code|receipt|mpesa',
    'description|desc|material|care|about|visit|body|bio|tagline|headline|text|mood|amenities|badges|photo_caps',
    'sign|access|returns|best|time|landing|place|pol_\\w+|label',
    // What a photo shows, by its path.
    '/.+',
  ].join('|')})$`,
);

function written(record: unknown, own = false, all = new Set<string>()): Set<string> {
  if (typeof record === 'string' && own) for (const line of record.split(/\n| · /)) all.add(plain(line));
  if (record && typeof record === 'object')
    for (const [key, value] of Object.entries(record))
      written(value, Array.isArray(record) ? own : WRITTEN.test(key), all);
  return all;
}

/** Every text in a record, however deep. */
const everyText = (record: unknown): string[] =>
  typeof record === 'string' ? [record] : Object.values(record ?? {}).flatMap(everyText);

/** The names that come with the app. */
const PACKAGED = [
  items,
  shela,
  shelaMap,
  PLACES0,
  V8_TOWNS,
  BOAT_JETTIES,
  sampleFleet(0),
  SAMPLE_SAILORS,
  KNOWN,
  YEAR,
  { name: [...HERITAGE, ...Object.values(V9_P)].map(({ n }) => n) },
  { name: K23_J },
  { text: everyText([KNOWN_SITES, SOURCES, TOURS, TOPICS, PACKAGES]) },
  { name: [...V36_AREAS, ...QZ_AREAS, ...V37_LANGS.map(([, name]) => name)] },
];

const DATE =
  '((mon|tue|wed|thu|fri|sat|sun) )?(\\d+ )?(jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)\\w*( \\d{4})?';

/** Other names, money, measures, hashtags; and days, which the phone writes, in English when it lacks the language. */
const FIXED = new RegExp(
  `^(${[
    'zandrel|marhalo( zandrel)?|amina|fatma|nyota|m-pesa|whatsapp|facebook|accept|qx|en|sw|it|de|fr|#\\w+',
    '\\(?\\+?(kes|usd|eur|gbp)( [\\d,.]+[km]?)?\\)?|km|m|kg|m²|mins?|hrs?|days?|wks?',
    `${DATE}( [–—] ${DATE})?`,
  ].join('|')})$`,
  'i',
);

/** The app in the language of brackets, for somebody of the sample town or for a stranger. */
export async function inBrackets(person?: string) {
  const app = await openApp();
  await ask(app, 'test/town', { words: { qx: BRACKETS } });
  await app.run(`localStorage.setItem('qz-lang', 'qx')`);
  if (person) await signIn(app, person);
  else await app.reload();
  await app.see('⟦Explore⟧');
  // The words of this language come with the server: what was drawn before is drawn again.
  await app.see('⟦See all⟧');

  const found = new Map<string, string>();
  const look = async (screen: string): Promise<void> => {
    for (const text of await texts(app)) if (!found.has(text)) found.set(text, screen);
  };
  return {
    app,
    look,
    /** Calls an operation, and looks. */
    async open(...action: unknown[]): Promise<void> {
      await app.open(...action);
      await look(action.join(' '));
    },
    /** Taps a button, and looks. */
    async tap(name: string): Promise<void> {
      await app.tap(name);
      await look(name);
    },
    /** What stood outside of the brackets and is no name and nothing that somebody wrote, each with its screen. */
    async untranslated(): Promise<string[]> {
      const data = written([PACKAGED, await ask(app, 'test/town')]);
      const names = [...data];
      const firsts = new Set(names.map(name => name.split(' ')[0]));
      const known = (text: string): boolean =>
        !WORD.test(text) ||
        data.has(text) ||
        FIXED.test(text) ||
        // A circle of stories has room for the first word of a name.
        firsts.has(text) ||
        (text.endsWith('…') && names.some(name => name.startsWith(text.slice(0, -1).trim()))) ||
        (/, | \(/.test(text) && text.split(/, | \(|\)/).every(known));
      return [...found].filter(([text]) => !known(text)).map(([text, screen]) => `${screen}: ${text}`);
    },
  };
}
