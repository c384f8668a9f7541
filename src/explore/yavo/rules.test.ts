/*
 * Runs the rules and yavoBrain against a test town that is loaded once for the whole file. One
 * half presses what the app offers to tap, in five languages, and checks where each question
 * leads; the other half types texts and compares the answer with that of the rule expected.
 * Answers are flattened to one string by whole(), so text, cards and buttons are compared
 * together. Language, clock and catalogue are shared by all tests, so a test that changes one has
 * to put it back.
 */
import { afterEach, beforeAll, expect, test } from 'vitest';
import { freshTown } from '../../../test/town';
import { v337People } from '../../hire/section/people';
import { installMe } from '../../me/install';
import { DB } from '../../places/catalogue/db';
import { PV, readProviders } from '../../places/catalogue/providers';
import { plRefresh } from '../../places/catalogue/public-places';
import { installPlaces } from '../../places/install';
import { askAbout } from '../../places/page/area';
import { V9_P } from '../../places/pop/areas';
import { keepIndex, whenWhole } from '../../places/search/keep-index';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { nice, townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { loadWhole } from '../../shell/hooks';
import { call } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { k29T, setWords } from '../../shell/text/words';
import { AIRPORT } from '../../town/boats/jetty-list';
import { funTides } from '../../town/conditions/tides';
import { QUESTIONS, type QuestionKey } from '../questions';
import { found } from './found';
import { type Reply, RULES, type RuleName, yavoBrain } from './rules';

// The order counts: the town is set up before the link starts, and the index is begun after the
// catalogue, providers and places have been read.
beforeAll(async () => {
  installServer();
  installPlaces();
  installMe();
  freshTown();
  await svInit();
  await Promise.all([readProviders(), plRefresh(true), funTides(true), v337People()]);
  await loadWhole(() => import('../../places/search/screens'));
  keepIndex();
  // whenWhole is given the resolver as its callback, so no test starts before it is called; the
  // search rules need the index.
  await new Promise<void>(whenWhole);
});

// speak() ends on the last language, "sw". Without this the later tests would compare translated
// texts with English ones.
afterEach(() => {
  S.lang = 'en';
  setWords();
});

/** All that an answer says, shows and opens. */
const whole = ({ txt, cards = [], ways = [], opens }: Reply): string =>
  [txt, ...cards.map(({ title, shop }) => `${title} (${shop})`), JSON.stringify([ways, opens])].join(' | ');

// ---- what the app offers to tap ----

const FILES = import.meta.glob<Record<string, string[]>>('../../*/words.json', {
  import: 'default',
  eager: true,
});
const LANGUAGES = ['en', 'it', 'de', 'fr', 'sw'];

/**
 * English is the key of each row in words.json and has no column, hence the minus one: "it" reads
 * column 0 and "sw" column 3. For "en" the result is -1, and an empty table leaves the keys as
 * they are.
 */
function speak(lang: string): void {
  const column = LANGUAGES.indexOf(lang) - 1;
  const rows = Object.values(FILES).flatMap(file => Object.entries(file));
  S.lang = lang as typeof S.lang;
  setWords(column < 0 ? {} : Object.fromEntries(rows.map(([english, all]) => [english, all[column]!])));
}

/** Where each question leads. */
const LEADS: Record<QuestionKey, RegExp> = {
  sunsetSail: /[Ss]unset|[Ss]ail/,
  eatNow: /\((?:.*(?:Grill|Kitchen|Jiko|Kahawa|Café|Chai|Tanvari))/,
  nextBoat: /"openBoat"/,
  lowTide: /\d\d:\d\d/,
  familyDay: /"mpParty","family"\],\["doPlan"/,
  henna: /^Henna|^.*Henna[^|]*\|/,
  planDay: /"doPlan"/,
  cheaper: /"mpBound","max","3000"\],\["doPlan"/,
  wellness: /[Ss]pa|[Yy]oga|[Mm]assage/,
  forFamily: /"mpParty","family"\],\["doPlan"/,
  events: /"openEvents"/,
  bestSail: /[Ss]unset|[Ss]ail/,
  walkToShela: /\d\d:\d\d/,
  tideCurve: /"openTide"/,
  boat: /"openBoat"/,
  bookIt: /"openDetail"/,
  openSail: /"openOpenSail"/,
  halalFood: /\(.*\) \|/,
  feast: /"openDetail"/,
  allFood: /"xCat","food"/,
};

interface Offered {
  shown: string;
  rule: RuleName;
  about?: string;
  leads: RegExp;
}

/** All of them, from where they are declared. */
const OFFERED: Offered[] = [
  ...Object.entries(QUESTIONS).map(([key, [shown, rule, about]]) => ({
    ...{ shown, rule, about },
    leads: LEADS[key as QuestionKey],
  })),
  ...Object.values(V9_P).map((area): Offered => {
    // The third entry of the tuple is skipped; the rule and its subject are what the button hands
    // over.
    const [, shown, , rule, about] = askAbout(area) as unknown as [string, string, boolean, RuleName, string];
    // An area that has `asks` must lead to a boat or a plan. For the others the first word of the
    // area's name has to appear in the answer.
    const leads = area.asks ? /"openBoat"|"doPlan"/ : new RegExp(area.n.split(' ')[0]!);
    return { shown, rule, about, leads };
  }),
];

test.each(OFFERED)('“$shown” leads there in every language', async ({ rule, about = '', leads }) => {
  for (const lang of LANGUAGES) {
    speak(lang);
    // The language stands in both arrays only so that a failure shows which one went wrong.
    expect([lang, whole(await RULES[rule].answer(about))]).toEqual([lang, expect.stringMatching(leads)]);
  }
});

// ---- what is typed ----

test.each<[RuleName, string[]]>([
  ['plan', ['Plan my day', 'itinerary', 'Family day', 'siku']],
  ['cheaper', ['cheaper', 'bei', 'billiger']],
  ['fishing', ['fishing', 'samaki', 'sport fish', 'angeln']],
  ['race', ['race', 'mbio']],
  ['emergency', ['emergency', 'police', 'rescue', 'accident', 'polizia']],
  ['shop', ['shop', 'map', 'puzzle', 'souvenir', 'duka']],
  ['family', ['family', 'famille']],
  ['wellness', ['wellness', 'yoga', 'spa']],
  ['walk', ['scan', 'plaque', 'street code', 'qr', 'lost', 'we are lost']],
  ['directions', ['directions', 'how do I get to the fort', 'take me to the beach', 'wo ist das Fort']],
  ['passport', ['passport', 'stamp']],
  ['tideCurve', ['full tide curve']],
  ['tide', ['tide', 'maji', 'flood', 'path', 'When can I walk to Shela?', 'marée basse']],
  ['openSail', ['open sail', 'split']],
  ['sail', ['sunset', 'sail', 'dhow', 'tramonto']],
  ['bookIt', ['Book it']],
  ['allFood', ['Show all food']],
  ['feast', ['Book a feast']],
  ['eat', ['halal', 'chakula', 'food', 'where can I eat', 'restaurant', 'dinner', 'wo kann man essen']],
  ['events', ['events', 'festival', 'month', 'maulidi']],
  ['transport', ['transport', 'boat', 'airport', 'manda', 'bateau']],
  ['prayer', ['prayer', 'sala', 'mosque']],
  ['phrases', ['swahili', 'phrase', 'language']],
  ['mangroves', ['mangrove', 'plant', 'impact']],
  ['help', ['help', 'nini', 'what can you do']],
  [
    'found',
    [
      'beaten',
      'coffee shop',
      'massage',
      'a present',
      'weather',
      'lost phone',
      'maji ya kunywa',
      'chumba cha bei nafuu',
    ],
  ],
])('%s answers to its own words', async (rule, texts) => {
  // yavoBrain does not tell which rule answered, so the two whole answers are compared. The texts
  // of the last row contain a word of some rule but mean something else, as "beaten" holds "eat"
  // and "coffee shop" holds "shop"; they have to reach the search.
  for (const text of texts)
    expect([text, whole(await yavoBrain(text))]).toEqual([text, whole(await RULES[rule].answer(text))]);
});

test.each([
  ['Wie komme ich morgen um 6 zum Flughafen', ['openBoat', '', AIRPORT]],
  ['Comment aller à l’aéroport demain à 6h', ['openBoat', '', AIRPORT]],
  ['nitafikaje uwanja wa ndege kesho', ['openBoat', '', AIRPORT]],
  ['how do I get to Takwa', ['openBoat', '', 'takwa']],
  ['how do I get to Shela', ['xDir', 'Shela']],
  ['where is the airport', ['xDir', 'airport']],
])('“%s” is led on foot, or to the boat where nobody walks', async (text, way) => {
  const { opens = [] } = await yavoBrain(text);
  // An action is an array of its name and arguments. openBoat also gets an empty object and the
  // typed text, which are cut off here; xDir has only two entries and is compared whole.
  expect(opens.slice(0, 3)).toEqual(way);
});

// Words such as "now" or "near me" add nothing that the plain list of kitchens cannot answer, so
// they must not send the question to the search.
test('whoever types what a button asks is shown the same', async () => {
  const same = [
    ['where can I eat now', ''],
    ['wo kann ich jetzt essen?', ''],
    ['halal food near me', 'halal'],
  ] as const;
  for (const [text, about] of same)
    expect([text, whole(await yavoBrain(text))]).toEqual([text, whole(await RULES.eat.answer(about))]);
});

test('late in the evening the next low water is told with its day', async () => {
  const [{ now }, tomorrow] = [clock, townDay(1)];
  // One second before midnight no low water is left today, so an hour without its day would
  // mislead.
  clock.now = () => townMoment(tomorrow) - 1000;
  const { txt } = await RULES.tide.answer();
  // Put back before the check, so that a failed expectation does not leave the clock moved for the
  // tests that follow.
  clock.now = now;
  expect(txt).toContain(`Next low water: ${nice(tomorrow)}, `);
});

test('where the search finds nothing, that is said, with what can be asked', async () => {
  expect(await yavoBrain('submarine')).toMatchObject({
    txt: expect.stringMatching(/^I do not know that/),
    chips: ['planDay', 'walkToShela', 'halalFood'],
  });
  // No rule has this word either, which shows that the search is tried before the phone says it
  // does not know.
  expect(whole(await yavoBrain('henna'))).toMatch(/^Henna/);
});

test('whatever is named can be opened', async () => {
  // A place has no card, so it must come as a button. toMatchObject compares the length of arrays
  // too: exactly one button is allowed.
  expect(await yavoBrain('cold beer')).toMatchObject({
    txt: expect.stringContaining('Floating Bar'),
    ways: [['Floating Bar', call('v9Prof', 'floatbar')]],
  });
});

test.each([
  ['item:dhow-matondoni', /^No drawings and no hurry/, /The dhow builders/],
  ['vendor:town-museums', /^The fort, the town museum.*Open: Sat–Thu 08:00–18:00$/, /Zandrel Museums/],
  ['place:takwa', /^A walled town/, /"v9Prof","takwa"/],
])('a button asks about %s: its story is told, with what opens it', async (thing, story, way) => {
  // The rule is called directly, since it has no words and yavoBrain passes over it.
  const reply = await RULES.about.answer(thing);
  expect(reply.txt).toMatch(story);
  expect(whole(reply)).toMatch(way);
});

test('while the town is not known, nobody is told that it has no plumber', async () => {
  // The fields are copied first, because DB and PV are then changed in place: the rules hold the
  // same objects.
  const [{ items, told }, { list }] = [{ ...DB }, { ...PV }];
  Object.assign(DB, { items: [], told: false });
  Object.assign(PV, { list: null });
  SV.on = false;
  expect((await yavoBrain('submarine')).txt).toMatch(/^This needs the internet the first time/);
  SV.on = true;
  // The later tests need the catalogue and the providers again.
  Object.assign(DB, { items, told });
  Object.assign(PV, { list });
});

test('what a kitchen has not promised is offered to nobody who cannot eat it', async () => {
  // "dinner" belongs to the eat rule, but its list of kitchens looks only at tables, sale and
  // halal. The rest of the sentence has to take the question on to the search.
  const answer = whole(await yavoBrain('dinner without nuts'));
  expect(answer).toMatch(/^Ask the kitchen/);
  expect(answer).not.toMatch(/coconut|cashew/i);
});

test('each card knows the day, the people and the children that were named, and the first is a booking', () => {
  const { cards } = found('sunset sail tomorrow for 2 adults and 1 child', (text, ...values) =>
    k29T(text, ...values),
  );
  // Two adults and one child make 3 people, of whom 1 is a child: `people` includes the children.
  expect(cards.map(({ type, people, kids, date }) => [type, people, kids, date])).toEqual(
    ['book', 'item', 'item'].map(type => [type, 3, 1, townDay(1)]),
  );
});
