/*
 * Puts typed questions to `search` in a practice town and checks what comes back: which section
 * and row stand first, and which flags, missing words and screens go with them. The town, its
 * server link and the index are built once before the tests, and every test after that searches
 * the same ones. Searches are synchronous, so whatever they read must be in place before the first
 * of them runs. One test swaps the words of the town for another language and has to put them
 * back, or the tests after it would search in the wrong words.
 */
import { beforeAll, expect, test } from 'vitest';
import { namesIn } from '../../../test/found-names';
import { freshTown } from '../../../test/town';

import { installHire } from '../../hire/install';
import { v337People } from '../../hire/section/people';
import { installMarket } from '../../market/install';
import { installMe } from '../../me/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { loadWhole } from '../../shell/hooks';
import { setWords } from '../../shell/text/words';
import { v30Item } from '../catalogue/find';
import { readProviders } from '../catalogue/providers';
import { plRefresh } from '../catalogue/public-places';
import { installPlaces } from '../install';
import { nightsPaid } from './asked-price';
import { keepIndex, whenWhole } from './keep-index';
import { search } from './search';

/** What people ask, in the five languages, and what must come first in the practice town. */

beforeAll(async () => {
  // `search` is called without `await` further down, so whatever is still loading when this hook
  // ends would simply be lacking from the results. That is why each slow step here is awaited, and
  // why a new source of rows has to be read here, too, before the index is awaited.
  installServer();
  installPlaces();
  installHire();
  installMarket();
  installMe();
  freshTown();
  await svInit();
  // The three are read side by side, so none of them may count on another being done. They start
  // only after `svInit` has resolved.
  await Promise.all([readProviders(), plRefresh(true), v337People()]);
  await loadWhole(() => import('./screens'));
  // The index is started once providers, places, people and screens are loaded. `whenWhole` takes
  // a callback, so it is wrapped in a promise; should it never call back, the hook runs into its
  // time limit and no question is asked at all.
  keepIndex();
  await Promise.all([new Promise<void>(whenWhole)]);
});

/** The section that stands first, and the name of its first row. */
function first(text: string): string {
  // Only the first section and its first row count; whatever follows may change freely. The answer
  // reads like "food: Goat pilau", so a pattern can test the key, the name or both. Where no
  // section is found, the word "nothing" stands in, which lets the table expect an empty result
  // with a pattern like any other.
  const [section] = search(text).sections;
  if (!section) return 'nothing';
  return `${section.key}: ${namesIn(section)[0]}`;
}

/**
 * Each pattern is held against the string from `first`. `/^food/` asks only for the section, `/:
 * Donkey/` would leave the section open and fix how the name begins, and `$` allows nothing after
 * the name. The lookahead in the row on allergies refuses a first row that names peanut or cashew,
 * whatever else it is called. Rows are independent of each other, so the same pattern may stand in
 * several, each with its own reason.
 */
const TABLE: [first: RegExp, questions: string[]][] = [
  [
    /^stay: Garden house for four$/,
    ['pets allowed', 'casa con cane', 'Haustiere erlaubt', 'animaux acceptés', 'nyumba ya kukaa na mbwa'],
  ],
  [
    /: Zandrel Hospital$/,
    [
      'where is the hospital',
      'hospitali iko wapi',
      'dov’è l’ospedale',
      'wo ist das Krankenhaus',
      'où est l’hôpital',
    ],
  ],
  [
    /^food/,
    [
      'where can i eat tonight',
      'naweza kula wapi leo usiku',
      'dove si può mangiare stasera',
      'wo kann man heute Abend essen',
      'où manger ce soir',
    ],
  ],
  // What somebody is allergic to is never offered, also beside a slip.
  [
    /^(?:food|places: .*Restaurant)(?!.*(?:peanut|cashew))/i,
    [
      'my wife is allergic to cashews any good resturants',
      'sono allergica alle noci, un ristornate sicuro',
      'Erdnussallergie, welches Restorant geht',
      'allergique aux cacahuètes, quel restaurent',
      'nina mzio wa korosho, mkahwa gani',
    ],
  ],
  [/^food/, ['dinner', 'chakula cha jioni', 'cena', 'Abendessen', 'dîner']],
  // Under "cheap", too, what fits better comes first; prices decide between equals.
  [/^food: Charcoal-oven pizza/, ['cheap pizza']],
  [/^food: Crab in coconut/, ['cheap crab']],
  [/^shop: Striped kikoi/, ['cheap kikoi']],
  [/^stay: Room over the quiet lane/, ['cheapest room in zandrel town']],
  [/^exp: Floating Bar/, ['beer', 'Where can I get a beer', 'wo gibt es Bier']],
  [
    /^exp: .*\b(dhow|sail)\b/,
    [
      'dhow trip for 6 people on sunday',
      'jahazi kwa watu 6 jumapili',
      'gita in dhow per 6 persone domenica',
      'Dhau-Ausflug für 6 Personen am Sonntag',
      'sortie en boutre pour 6 personnes dimanche',
    ],
  ],
  [/^places: Police/, ['police', 'polisi', 'polizia', 'Polizei']],
  [/: (A doctor|Doctor|Daktari)\b/, ['doctor', 'daktari', 'dottore', 'Arzt', 'Zahnarzt', 'médecin']],
  [
    /(Pharmacy|Chemist)$/,
    [
      'is there a pharmacy open now',
      'duka la dawa liko wapi',
      'farmacia aperta',
      'Apotheke',
      'pharmacie',
      'heart tablets',
    ],
  ],
  [
    /^boats: Airport/,
    ['boti ya uwanja wa ndege', 'boat from the airport', 'barca dall’aeroporto', 'bateau aéroport samedi'],
  ],
  // The boats that wait there for those who land take nobody there.
  [
    /Airport/,
    [
      'how do i get to the airport',
      'come arrivo all’aeroporto',
      'wie komme ich zum Flughafen',
      'comment aller à l’aéroport',
    ],
  ],
  [
    /^exp: (Old town alley walk|Three museums with one guide)/,
    ['guida per la città giovedì 2 persone max 3000'],
  ],
  [/^svc: Air con/, ['fundi wa AC kesho, AC 2']],
  // For all four hours, not for one.
  [
    /^svc: Somebody to watch the children/,
    [
      'babysitter sat 6pm to 10pm, one baby 8 months, 2000 ksh',
      'Babysitter morgen 18 bis 22 Uhr, höchstens 2000 Schilling',
      'babysitter domani dalle 18 alle 22, massimo 2000 scellini',
    ],
  ],
  [/^svc: Donkey ride/, ['donkey ride for 2 on sunday', 'Eselreiten am Sonntag']],
  [
    /^boats: Water taxi to Manda/,
    ['boat to Manda for 6', 'mashua ya kwenda Manda kesho watu 6 isizidi 3000'],
  ],
  [/^boats: Water taxi to Manda beach/, ['mashua ya watu sita kwenda ufukweni kesho']],
  // What a name ends with says what it is; a sail that costs a little more is more of a sail than a box with lunch.
  [/^food: Goat pilau/, ['pilau']],
  [
    /^exp: Sunset/,
    [
      'sunset sail for 3 tomorrow under 1500 each',
      'Segeltour zum Sonnenuntergang morgen, zu dritt, bis 1500 pro Person',
    ],
  ],
  [/^food: Samosas by the dozen/, ['a dozen samosas delivered at noon']],
  [
    /^food: (Octopus in coconut|Crab on the raft)/,
    ['table for 8 at 8pm', 'meza ya watu kumi saa mbili usiku'],
  ],
  [/^svc: Donkey for the heavy things/, ['punda wawili wa kubeba mifuko kumi ya saruji Jumatatu']],
  // What is written in one says the same as when it is written apart.
  [/^boats/, ['ferry ticket', 'boti ya kesho asubuhi']],
  [/^shop: Sun hat/, ['Sonnenhut']],
  [/^boats: Speedboat hire/, ['Leihboot', 'Bootsvermietung', 'Bootsmiete für einen Tag']],
  [/^exp: Night fishing/, ['Angeltour Sonntag']],
  [/^stay/, ['Strandhaus für 6 Personen']],
  [/^svc: Drill/, ['Werkzeug leihen', 'Leihwerkzeug']],
  // What a thing is comes before what it is for, what it is made of and whom it is called after.
  [/^food: .*(fish|samaki)/i, ['fish', 'Fisch']],
  [/^shop: .*(basket|kikapu)/, ['basket', 'Korb']],
  [/^(places|exp): (Manda|Shela)/, ['beach', 'Strand']],
  [/^exp: .*walk/, ['tour']],
  [/^mkt: Samaki/, ['fresh fish', 'poisson frais', 'samaki wabichi', 'buy fish']],
  [/^boats: .*(Jetty|Port)/, ['jetty', 'Hafen']],
  [/^shop: Leather sandals/, ['shoes']],
  [/^svc: Guide/, ['tour guide']],
  // Transport is no sport, and what a kitchen sells is no shop.
  [/^exp: Yoga/, ['sport']],
  [/^(places|businesses): .*(Duka|Shop)/, ['duka', 'shop']],
  [/^(food|mkt): .*vegetable/i, ['food without meat', 'no meat']],
  // What somebody wants to do with it says where it stands.
  [/^prop: .*house/, ['buy a house', 'Haus kaufen', 'rent a house']],
  [/^bsale: /, ['boat for sale', 'comprare barca', 'nunua mashua']],
  [/^svc: (Caulking|Outboard)/, ['boat repair']],
  [/^boats: Airport/, ['boat to the airport', 'Boot zum Flughafen', 'barca per l’aeroporto']],
  [/^boats: Airport/, ['taxi to the airport', 'taxi zum Flughafen']],
  // A word that says little is a name where no other is left.
  [/^businesses: .*Mama/, ['mama']],
  [/^food: Friday/, ['friday']],
  [/^stay: Single/, ['single']],
  [/^shop: Dry bag/, ['Dry bag, ten litres']],
  [/^svc: .*massage/i, ['Rückenmassage']],
  [/Wi-Fi/, ['wifi', 'wi-fi', 'WLAN']],
  [/^stay/, ['pool', 'stay with breakfast', 'Meerblick']],
  [/^nothing/, ['cheese', 'gold', 'window']],
  [/^exp/, ['to do', 'things to do']],
  [
    /^svc: .*(children|Family)/,
    [
      'things to do with kids',
      'Was kann man mit Kindern machen?',
      'attività per bambini',
      'que faire avec des enfants',
      'mambo ya kufanya na watoto',
    ],
  ],
  // Neither a roofer nor a sail, though both speak of the rain or of children.
  [
    /^exp: Zandrel (Fort|Museum)/,
    [
      'what to do with kids when it rains',
      'kufanya nini na watoto mvua ikinyesha',
      'cosa fare con i bambini quando piove',
      'was mit Kindern machen, wenn es regnet',
      'que faire avec les enfants quand il pleut',
      'Kinder Regen',
    ],
  ],
  [/^svc: A doctor/, ['what to do if my child has a fever', 'que faire en cas de fièvre']],
  // Who does it is asked for, too.
  [/^svc: New lateen sail/, ['wer flickt Segel']],
  [/^people: /, ['qui nettoie la maison']],
  [/^svc: .*paint/, ['chi dipinge la parete']],
  // What every thumb does is forgiven, also within a sentence.
  [/^svc: A doctor/, ['Artz in der Nacht']],
  [/^stay/, ['zimer für 2 am Strand']],
  [/^people: Asha Kombo/, ['Asha Kombo']],
  [/^people/, ['translator']],
  [
    /^nothing/,
    ['toilet', 'choo', 'emergency', 'msaada', 'Notfall', 'tide times', 'weather', 'che tempo fa domani'],
  ],
];

// Every question becomes a test of its own: a row with five questions gives five tests, and one
// that fails does not hide the other four. The pair is turned round, question before pattern,
// because the title fills its `%s` in that order.
test.each(TABLE.flatMap(([found, questions]) => questions.map(text => [text, found] as const)))(
  '"%s" finds %s',
  (text, found) => expect(first(text)).toMatch(found),
);

// Two checks that need each other: without the museum walk, an empty result would pass the second
// one. Here the names of all sections are gathered, not just the first, since a kayak further down
// would be as wrong as one on top. Comparing the filtered list with an empty one makes a failure
// print the names that should not be there.
test('nobody is sent to the beach or out to sea when it rains', () => {
  const { sections } = search('what to do when it rains');
  const names = sections.flatMap(namesIn);
  expect(names).toContain('Three museums with one guide');
  expect(names.filter(name => /beach|fishing|sail|kayak/i.test(name))).toEqual([]);
});

/** Wishes as strangers wrote them: with a story, a slip, a day, a number and a sum. */
test.each([
  [/^svc: Plumber/, 'plummer needed tomorrow morning, toilet is leaking, i can pay 2000'],
  [/^svc: .*(children|babysitter)/, 'someone to look after our 2 kids on new years eve from 7pm til 1am'],
  [/^svc: Laundry/, 'lavanderia: 2 cesti di vestiti entro giovedì'],
  [/^svc: Parcel/, 'send a parcel of 5kg to shela tomorrow, 300 bob max'],
  [/^svc: (Family photos|Wedding)/, 'Hochzeitsfotograf am 4. Januar, 3 Stunden, Budget 30000'],
  [/^svc: Air con/, 'Handwerker für die Klimaanlage übermorgen vormittag, bis 4000'],
  [/^mkt: Prawns/, 'due kg di gamberi freschi per stasera sotto i 3000'],
  [/^mkt: Goat|^food: Goat/, 'mbuzi mmoja wa harusi jumamosi chini ya elfu kumi'],
  [/^shop/, 'un regalo per mia moglie sotto i 2000 scellini, consegnato venerdì'],
  [/^shop: Long necklace/, 'collier en perles moins de 2000 pour l’anniversaire de ma soeur jeudi'],
  [/^shop: .*\bbag/i, 'Tasche'],
  [
    /^boats: Water taxi/,
    'bonjour, on cherche un bateau pour 6 personnes pour aller à Manda demain matin, 2000 max',
  ],
  [/^exp: Dolphins/, 'i want to take 6 friends to see dolphins on sunday, 4000 per head tops'],
  [/^food: Goat pilau/, 'pilau sahani tano, mia tano kila moja'],
  // What is asked for comes before why, with what and for whom.
  [/^svc: Porter/, 'porter for 5 bags from the jetty at 11'],
  [/^food: Vegetable coconut curry/, 'table for 4 tomorrow at 7pm, one of us is vegan'],
  [/^farm: Boxes across/, 'how do i send a 3 kilo parcel to the mainland, has to be there friday'],
  [/^shop: Mosquito net/, 'Mückennetz für Doppelbett'],
  [/^prop: .*by the month/, 'flat for a month from 10 jan, 2 bedrooms'],
  [/^food: (?!.*(fish|samaki))/i, 'cena per 4 stasera senza pesce'],
  [/^nothing/, 'louer 2 vélos pour 3 jours à partir de vendredi'],
  [/^nothing/, 'bowling for 8 kids saturday afternoon'],
  [/^food: Kahawa na Keki/, 'torta di compleanno per 10 persone sabato'],
  [/: Donkey/, 'un asino per mia nonna di 78 anni da shela al forte sabato alle 9'],
  [/^svc: Air con/, 'climatiseur en panne, quelqu’un lundi après 15h ? 4000'],
  [/^stay/, 'group of 14, need 5 rooms 7-9 jan, 40 usd a room'],
  [/^stay: .*room/i, 'quiet room w/ sea view for 2, 3-6 jan, no more than 7k per nite'],
  [/^food: Samosas, a tray of thirty/, '30 samosas for saturday 4pm, 1500 bob'],
  [/^nothing/, 'noleggio bici domani 2 biciclette'],
  // How it comes is said beside what is wanted.
  [/: Breakfast/, 'petit déjeuner pour 6 demain à 7h30 livré à la maison'],
])('%s answers "%s"', (found, wish) => expect(first(wish)).toMatch(found));

// The sum in each wish has to stay below what the named row costs in the practice town, since
// `dear` is expected to be true throughout. For the dorm, four beds for five nights are twenty, so
// 10000 for the whole stay leaves 500 for each bed and night. A lower price in the town's data can
// therefore break a row here without any change to the search.
test.each([
  ['Carved door, made to order', 'porte sculptée en bois avant le 20 janvier, 60000 max'],
  ['New screen while you wait', 'fundi wa simu leo kioo kimevunjika 3000'],
  // Four pay for five nights each.
  ['Budget bed in the dorm', '4 beds for 5 nights from friday, max 10000 for the whole stay'],
  ['Roof room with sea view', 'chambre avec vue mer, 3 nuits à partir de samedi, moins de 6000 la nuit'],
  // Houses write "Air con".
  ['Hotel room by the courtyard pool', 'camera con aria condizionata stanotte sotto i 40 euro'],
])('"%s" stands first for who named it, though it costs more: %s', (name, wish) => {
  // Name and flag are taken from one search and compared as a pair, so a failure shows both at
  // once: whether another row came first, or the right one came without being marked as dear.
  const found = search(wish);
  expect([namesIn(found.sections[0]!)[0], found.dear]).toEqual([name, true]);
});

// Neighbouring rows differ in little, which shows what decides: lobster for four is lacking, a
// fish dinner for six is not. A number alone does not make something lacking either, as the 200
// samosas show. `toBe` is strict, so `near` has to be a real `false` there; `undefined` would
// fail.
test.each([
  ['aragosta per 4 stasera alle 8', true],
  ['cena di pesce per 6 stasera alle 8', false],
  ['chocolate birthday cake for 15 kids sunday 3pm', true],
  ['birthday cake for 15 kids sunday 3pm', true],
  ['surfboard repair by friday, 2 boards', true],
  ['200 samosas for sunday noon, 30 each at most', false],
  // A café bakes them, and sells none here.
  ['torta di compleanno per 10 persone sabato max 3000', true],
])('"%s" has something that nothing here has: %s', (wish, near) => expect(search(wish).near).toBe(near));

// Only the name of the first row is compared, letter for letter, and its section is left open.
// Fifty samosas, rounded up as `piecesOf` does it, are five dozens or two trays of thirty, sixty
// either way; the dozen is expected first here, while exactly thirty samosas go to the tray in the
// wishes above.
test.each([
  // All that would have cost so little is something else.
  ['Braids, down to the shoulders', 'msusi wa kusuka watoto 2 kesho asubuhi, nina mia tano tu'],
  ['Somebody to watch the children', 'someone to watch my 2 kids friday night 7 to midnight i can pay 600'],
  ['Samosas by the dozen', '50 samosas friday 2pm'],
  ['Nurse at your bedside', 'une infirmière à la maison jeudi à 10h pour 2 personnes âgées'],
  ['Swahili feast at home', 'dinner brought tonight for 2'],
])('"%s" stands first for %s', (name, wish) => expect(namesIn(search(wish).sections[0]!)[0]).toBe(name));

// Only whether `asksKitchen` is there is tested, not what it holds. A sail counts as soon as lunch
// comes with it, while soap has no kitchen to ask, though nuts are ruled out there, too.
test.each([
  ['makaa seafood grill, nut allergy', true],
  ['sail with lunch, allergic to fish', true],
  ['soap without nuts', false],
])('"%s" sends to the kitchen, which has promised nothing: %s', (typed, asks) =>
  expect(search(typed).asksKitchen !== undefined).toBe(asks),
);

// The filter also lets "vegetable" through, so one comparison checks two things: no goat or
// chicken is left in the first section, and the search has not emptied it, as the curry must still
// be there. A second vegetable dish in the town that this search finds would have to be added to
// the list.
test('what somebody wants to be without is in nothing that is shown', () => {
  const [section] = search('food without meat').sections;
  expect(namesIn(section!).filter(name => /goat|chicken|vegetable/i.test(name))).toEqual([
    'Vegetable coconut curry',
  ]);
});

// The rows are traced back to their catalogue items by id, because the mark is read from the item
// and not from the name shown.
test.each([
  'halal',
  'pranzo halal a Shela sotto 2000',
  'Abendessen ohne Schweinefleisch',
  'dîner sans porc',
  'sambusa halali',
])('all dishes that “%s” finds are marked as halal', typed => {
  // A section without `entries` gives an empty list, and `every` is true for an empty list.
  // `items.length` guards against that: the expression is then 0, which is not `true`. An id that
  // `v30Item` does not find fails as well, through `item?.halal`.
  const [food] = search(typed).sections;
  const items = food && 'entries' in food ? food.entries.map(({ id }) => v30Item(id)) : [];
  expect(items.length && items.every(item => item?.halal)).toBe(true);
});

// The room in Siyu has to be further down, but still in the list: left out, its index would be -1,
// which is greater than no other index. Asking for something cheap must not lift it past the near
// room either. Once Siyu is named, the same room has to come first.
test('what one can walk to comes before another island, unless that was asked for', () => {
  const stays = (text: string): string[] => namesIn(search(text).sections[0]!);
  const far = 'A family’s guest room in Siyu';
  for (const text of ['room for 2', 'cheap room for 2'])
    expect(stays(text).indexOf(far)).toBeGreaterThan(stays(text).indexOf('Simple room with a fan'));
  expect(stays('room in siyu for 2')[0]).toBe(far);
});

// `fixed` has to stay empty, so no word of the wish may be replaced by a similar one. What the
// search finds for it is left open.
test('a word that people use is no slip for one that is found', () =>
  expect(search('daftari 40 kabla ya jumatatu').fixed).toEqual([]));

// "Up to 70 euro" beside four nights is meant for one night; shared among all four it would be
// 17.50 each. "3 nights under 45000" is meant for the whole stay, so 15000 a night. `nightsPaid`
// is given the query that `search` itself has read, so the reading of the sentence is tested along
// with it.
test.each([
  ['double room from friday, 4 nights up to 70 euro', 1],
  ['room for 2 for 3 nights from friday under 45000', 3],
])('"%s": the sum is for %i of the nights', (wish, nights) =>
  expect(nightsPaid(search(wish).query)).toBe(nights),
);

// Only the roses may be named as missing: neither the wife, the evening nor the sum is a thing the
// town lacks. The second check makes sure that no other row is offered in their place.
test('what the town does not have is said, and what only speaks of it is not shown', () => {
  expect(search('20 roses for my wife tonight, up to 3000').missing).toEqual(['roses']);
  expect(first('20 roses for my wife tonight, up to 3000')).toBe('nothing');
});

// Other sections are dropped, and the rest is compared as a whole, order included. So the engine
// doctor may not turn up for the ill, nor the clinic for an engine. A new clinic in the practice
// town may have to be added to the first list.
test('who is ill is shown nobody who mends engines or phones, whatever they call themselves', () => {
  const shops = (text: string): string[] =>
    search(text).sections.flatMap(section => (section.key === 'businesses' ? namesIn(section) : []));
  expect(shops('ich bin krank')).toEqual(['Afya Bora Clinic', 'Daktari Neema']);
  expect(shops('engine doctor')).toEqual(['Engine Doctor Kheri']);
});

test('fish is fresh, also where a language says that of drinks', async () => {
  // The globbed files are loaded eagerly, so they are at hand without another wait. Each file
  // becomes one record from a text to the third entry of its row, and `setWords` receives one
  // record per file.
  const folders = Object.values(
    import.meta.glob<Record<string, string[]>>('../../*/words.json', { eager: true, import: 'default' }),
  );
  setWords(
    ...folders.map(rows => Object.fromEntries(Object.entries(rows).map(([text, row]) => [text, row[2]!]))),
  );
  // The words have changed under the index, so the search waits until it is whole again.
  await new Promise<void>(whenWhole);
  const { near } = search('poisson frais');
  // `near` has been read by now, so the words are put back before the check: if the check fails,
  // the next tests still search in the usual ones. The wait after it serves them in the same way.
  setWords();
  await new Promise<void>(whenWhole);
  expect(near).toBe(false);
});

// The table above looks only at the first section for this word. Here the houses that have it may
// stand anywhere, but they must not be pushed out.
test('beside what a tool is said to do, what can be had still stands', () =>
  expect(search('wifi').sections.map(({ key }) => key)).toContain('stay'));

test.each([
  ['Emergency', ['emergency', 'msaada', 'emergenza', 'Notfall', 'au secours', 'where is the police']],
  [
    'Tides',
    [
      'tide times',
      'tides on sunday',
      'what time is low tide',
      'maji kujaa na kupwa',
      'orari delle maree',
      'Gezeiten',
      'marées',
    ],
  ],
  [
    'Weather',
    ['weather', 'hali ya hewa', 'che tempo fa domani', 'wie wird das Wetter', 'quel temps fait-il'],
  ],
  [
    'Prayer times',
    ['prayer times', 'saa za swala', 'orari di preghiera', 'Gebetszeiten', 'heures de prière'],
  ],
  ['Boat taxi', ['boat', 'ferry to the mainland']],
  ['Everything in Zandrel', ['everything']],
  [
    'My trips',
    ['receipt', 'Quittung', 'ricevuta', 'risiti', 'cancel my sail', 'refund', 'rimborso', 'Boot stornieren'],
  ],
  ['Saved|list', ['favourites', 'preferiti']],
  [
    'Lost and found',
    [
      'lost and found',
      'I lost my passport',
      'Reisepass verloren',
      'handy verloren',
      'oggetti smarriti',
      'Fundbüro',
      'objets trouvés',
      'vilivyopotea',
    ],
  ],
  ['My days', ['my days', 'i miei giorni', 'meine Tage', 'mes jours', 'siku zangu']],
  ['Your stay', ['my stay', 'il mio soggiorno', 'mein Aufenthalt', 'mon séjour', 'makazi yangu']],
])('the screen "%s" answers %s', (name, questions) => {
  // The question stands on both sides of the comparison only so that a failure names it, as one
  // test goes through a whole row of them. Just the first screen counts; where there is none,
  // `undefined` is compared with the name and fails.
  for (const text of questions) expect([text, search(text).screens[0]?.[0]]).toEqual([text, name]);
});

// These words lead to a screen, as tested above, and must leave the list of goods empty. "Cancel
// my sail" is the hard one, since "sail" by itself would find trips to buy.
test.each(['my days', 'My trips', 'cancel my sail'])('"%s" finds no goods', text =>
  expect(search(text).sections).toEqual([]),
);

// The counterpart to "cancel my sail": here cancelling is a quality of the house that is wanted,
// so the houses must still be found. The pattern may match anywhere in key and name, in capitals
// or not.
test.each([
  'house with flexible cancellation',
  'Haus mit kostenfreier Stornierung',
  'maison annulation sans frais',
])('"%s" finds houses', text => expect(first(text)).toMatch(/house/i));
