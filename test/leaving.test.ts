import { expect, test } from 'vitest';
import { CHAT, calledAway, KITCHEN, type Opening, ORDER, POST } from './leaving-steps';

/** The rooms of a listing of the captain's. */
const LISTING = { id: 1048, units: true };

/** Screens with a form to write in, for who works here and who visits, by the operation that opens each. */
const FORMS: Opening[] = [
  ['v316CaptEdit'],
  ['v330Catch'],
  ['v3Promo'],
  ['k21Board'],
  ['v3Prices'],
  ['v3Staff'],
  ['v3MyJobs'],
  ['qzwJobs', 'salim-and-brothers'],
  ['v329Earn'],
  ['xShopAlert'],
  ['v330BizOffers'],
  ['xProfileEdit'],
  ['reqForm'],
  ['v3Gift'],
  ['v3Report'],
  ['meAdd'],
  // About what others have booked or asked for.
  ['v330Meeter', ORDER],
  ['stuShip', 'QZ1'],
  ['chatOpen', CHAT],
  ['v3AskPay', 1],
  ['reqOffer', 1],
  ['qzwStock', 'salim-and-brothers'],
  ['v350Biz', 'rec'],
  ['v346StaffEdit', 0],
  ['fishPost'],
  ['openBoat', 'shela', 'zandrel-main', { tab: 'captain' }],
  ['v346Captain'],
  ['foodRefuse', 'QZ1', 'Biryani'],
  ['v346Fail', 'QZ1'],
  // As a guest.
  ['v42Review', 1],
  ['v311Tip', 'QZ1', 'Makaa Seafood Grill'],
  ['v3Split', { code: 'QZ1', amount: 4000, item: { id: 1, title: 'Sunset sail' }, date_for: null }],
  ['v346Errand'],
  ['chatStart', 'zandrel-house', 'Zandrel House'],
  ['k30Replies', 1],
  ['svReport', 'post', 1],
  ['v334Suggest', 'zandrel-old-town'],
  ['k33Plans'],
  ['k32Pkg', 1],
  ['airportOpen'],
  ['v335Trip'],
  ['v313Oral'],
  ['v321Top', 'ZNU 101'],
  ['v330Creators'],
  ['openSOS'],
  ['qzwOpen', LISTING],
  [['qzwGuides'], ['sgAdd', 0]],
  [['v328Work'], ['wkGo', 2]],
  [['qzwPapers'], ['p3MakeH']],
  ['v343GroupSet'],
  ['k30Compose'],
  ['meFix', 'sm', 'sh-002'],
  ['studioNewShop'],
  // What guests see of a boat and of a business.
  ['qzwFleet', 'salim-and-brothers', 11],
  // For the kitchen in which they help out.
  ['v346Kitchen', 'limits'],
  ['studioOpen', KITCHEN, 'profile'],
  ['v346Kitchen', 'menu'],
  ['studioOpen', 'salim-and-brothers', 'profile'],
  // As a guest.
  ['hireForm', 'babysitter'],
  ['v329Rate', 'HX1', 'Ali'],
  ['openOpenFish'],
  ['btStanding', 1],
  ['funCleanAdd'],
  ['funSurprise'],
  ['k33Mute', 1, 'Salim & Brothers'],
  ['k33Basket'],
  ['v329Callout'],
  ['openAccount', 'up'],
  ['btBuy', 'day'],
  ['openBoat', 'shela', 'zandrel-main', { tab: 'pass' }],
  ['v336Open', 'islands-together'],
  ['v336Reviews', 'item:1', 'Sunset sail'],
  ['k32Trip'],
  ['fishBuy', 1, 'Changu', 600, 5],
  ['v346Trip'],
  ['v42Book', 'srv-1049'],
  [
    ['v337Ship', 1077],
    ['shopBuy', 1077],
  ],
  [
    ['go', 'jamii'],
    ['cmEdit', POST],
  ],
  [['v34OnMap', 'zandrel-house'], ['v37Report']],
  // What guests pay.
  ['qzwOpen', { id: 1049, step: 7 }],
];

test('whoever is called away in the middle of a form loses no word', async () => {
  expect(await calledAway('captain@zandrel.example', FORMS)).toEqual([]);
});
