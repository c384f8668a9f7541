/*
 * Fills a small town whose shop, listings, looks and public places carry the same markup-like
 * string, then opens one screen after another and expects that string to be readable there while
 * no image element has come of it. The town is set up once and shared by all cases, so a case
 * closes the layers it may have opened before the next one starts.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { openWith } from '../../test/frame';
import { freshTown } from '../../test/town';
import { items } from '../data/catalogue';
import { installDiscover } from '../discover/install';
import { installExplore } from '../explore/install';
import * as map from '../map/operations';
import { installMarket } from '../market/install';
import { readItems } from '../server/copies/catalogue-copy';
import { installServer } from '../server/install';
import { svInit } from '../server/link/start';
import { now } from '../shell/clock';
import { type Action, addOperations, call, run } from '../shell/operations-table';
import { closeSheet } from '../shell/sheets/sheets';
import { looksLoad } from '../town/houses/look-table';
import * as houses from '../town/operations';
import { useTown } from '../town/streets/fixture';
import { provNow } from './catalogue/providers';
import { PL, smOverrides } from './catalogue/public-places';
import { installPlaces, startPlacesLater } from './install';

/**
 * Parsed as markup this becomes an image whose src is "x", the very element the test looks for;
 * kept as text it appears letter by letter in what the screen shows.
 */
const TEXT = '<img src=x onerror="document.title=1">';

/** A town in which every text that people write would be an element if a screen took it for markup. */
const shop = {
  id: 1,
  slug: 'hostile',
  status: 'live',
  owners: [1],
  category: 'food',
  whatsapp: '254700000100',
  lat: -2.29,
  lng: 40.91,
  hours: '24 hours',
  checked: true,
  verified: true,
  name: TEXT,
  kind: `Kitchen ${TEXT}`,
  area: TEXT,
  bio: TEXT,
  tagline: TEXT,
  building: TEXT,
  special: { text: TEXT, photo: TEXT },
  amenities: [TEXT],
  languages: [TEXT],
  photo_credit: TEXT,
  cover: TEXT,
  logo: TEXT,
  gallery: [TEXT, `2${TEXT}`],
  closed: [{ from: TEXT, to: TEXT, note: TEXT }],
};
/**
 * `more` is spread last, so it adds to these defaults or replaces them: listing 8 gets `parent_id:
 * 7` and so lies within listing 7. `business: 1` ties both to the shop above.
 */
const listing = (id: number, more: object) => ({
  id,
  business: 1,
  status: 'live',
  changed: 0,
  cat: 'stay',
  price: 100,
  book_type: 'instant',
  lat: -2.29,
  lng: 40.91,
  title: TEXT,
  description: TEXT,
  sub: TEXT,
  area: TEXT,
  unit: TEXT,
  photos: [TEXT, `2${TEXT}`],
  ...more,
});
const known = items[0]!.id;

beforeAll(async () => {
  const town = freshTown();
  // The rows have to be there before `svInit` and `readItems` run. The keys of `looks` come back
  // as `sid` and `bid` of the town below and in the calls for the cards; change them together.
  await town.set({
    businesses: [shop],
    items: [listing(7, { ref: known }), listing(8, { parent_id: 7 })],
    looks: { S7: { name: TEXT, desc: TEXT, mood: TEXT, photos: [TEXT] }, 'S-95': { name: TEXT, desc: TEXT } },
  });
  openWith(
    installServer,
    installPlaces,
    installMarket,
    installExplore,
    installDiscover,
    () => addOperations(map),
    () => addOperations(houses),
  );
  await startPlacesLater();
  await svInit();
  // On a busy machine the first read may have broken off.
  await readItems();
  await looksLoad();
  provNow();
  PL.list = [
    {
      id: 1,
      name: TEXT,
      kind: TEXT,
      cat: 'view',
      area: TEXT,
      hours: TEXT,
      about: TEXT,
      visit: TEXT,
      lat: -2.29,
      lng: 40.91,
    },
    { ref: 'sm:sh-001', name: TEXT, cat: 'stay', lat: 0, lng: 0 },
  ];
  // An answer that is still on its way belongs to a list that nobody waits for any more.
  PL.at = now() + 1;
  smOverrides();
  useTown({
    paths: [[1, 1000, 1000, 1000, 1000]],
    sid: ['S-95'],
    b: [[0, 0, 1000, 1000, 20, 0, 0, 10]],
    bid: ['S7'],
  });
});

/**
 * Four kinds with two calls each make 8 cases, and the 11 single calls bring them to 19.
 */
const SCREENS: Action[] = [
  ...['item', 'shop', 'sm', 'plc'].flatMap(kind => {
    const id = { item: known, shop: 'hostile', sm: 'sh-001', plc: 'p1' }[kind]!;
    return [call('k30Pop', kind, id), call('xPlace', kind, id)];
  }),
  call('openDetail', known),
  call('openGallery', known),
  call('openShop', 'hostile'),
  call('openFoodNow'),
  call('openOpenNow'),
  call('openShelaPlace', 'sh-001'),
  call('openShelaDirectory'),
  call('shareThing', 'place', known, TEXT),
  call('buildingCard', 'S7'),
  call('streetCard', 'S-95'),
  call('lookEdit', 'S7'),
];

// `test.each` spreads an array into arguments, so the rest parameter gathers the action again;
// `%s` prints its first element.
test.each(SCREENS)('%s shows what people wrote as text', async (...action) => {
  await run(action as unknown as Action);
  // A function, because each new try of `waitFor` has to look up the front layer afresh. Values of
  // inputs are added since `innerText` leaves them out.
  const screen = (): string => {
    const front = document.querySelector<HTMLElement>('#k30pk, #gal.on, #sheet2.on, #sheet.on');
    const at = front ?? document.getElementById('xsBody')!;
    return `${at.innerText} ${[...at.querySelectorAll('input')].map(field => field.value)}`;
  };
  // This wait comes before the check for the image: on a screen still empty, that check would pass
  // without proving anything.
  await vi.waitFor(() => expect(screen()).toContain(TEXT), 5000);
  expect(document.querySelector('img[src="x"]')).toBeNull();
  // A layer left open would be found by `screen()` in the next case and read in place of its own
  // screen.
  run([call('k30PopClose'), call('galClose')]);
  closeSheet('sheet2');
  closeSheet();
});
