/*
 * Lists the app's own screens as things that search can find, so that a text such as "tides" leads
 * to a screen and not only to listings. Each row joins further search words and a shown name to
 * the action that opens the screen. The table holds no logic and is handed out through the hook
 * point searchScreens, which other folders extend. In search.ts the screens that a text finds keep
 * the order of its index, those called so first, and one that fits well enough keeps the listings
 * out of the result.
 */
import { hookPoint } from '../../shell/hooks';
import { type Action, call } from '../../shell/operations-table';
import type { Word } from '../../words';

/** A screen of the app that a text can mean: further words for it, its name, and what opens it. */
export type ScreenRow = readonly [
  words: string,
  name: Word,
  open: Action | readonly Action[],
  /** What else is said about it. */
  more?: string,
];

/**
 * The further words are in lower case and in several languages, and a word may stand in more than
 * one row: "airport" is in three. "cancel", "refund" and "postpone" have to stay with "My trips":
 * search.ts drops the other words of a text that asks for one of these, and shows no listings,
 * unless the text speaks of something free or flexible. An action is chosen by its name, with an
 * argument where it takes one.
 */
const V343_SCR: readonly ScreenRow[] = [
  ['plan my day itinerary mpango', 'Plan my day', call('v30Plan')],
  ['cart basket checkout pay', 'Your cart', call('v30Cart')],
  ['my trips bookings orders receipt cancel refund postpone safari zangu', 'My trips', call('v42Trips')],
  ['my days picked planned i miei giorni meine tage mes jours siku zangu', 'My days', call('k29Edit')],
  ['prayer times salah swala', 'Prayer times', call('openPrayer')],
  ['tide times high low water', 'Tides', call('openTide')],
  ['weather wind rain forecast', 'Weather', call('v30CalOpen')],
  ['emergency help sos danger police ambulance hospital lost', 'Emergency', call('v335Health', 'sos')],
  ['events festival calendar', 'Events', call('openEvents')],
  ['boat taxi teksi mainland', 'Boat taxi', call('openBoat')],
  ['boat next departure leaving ferry jetty mashua', 'Boats now', call('v44BoatsNow')],
  [
    'my stay hotel room host breakfast check extend il mio soggiorno mein aufenthalt mon séjour makazi yangu',
    'Your stay',
    call('v313StaySheet'),
  ],
  ['airport flight plane arriving', 'Airport boat', call('v44Flight')],
  ['airport flight plane leaving departure', 'Boat to your flight', call('airportOpen', 'depart')],
  ['airport airlines flights plane ndege', 'Flights and the airport boat', call('v9Prof', 'airport')],
  ['gift voucher present zawadi', 'Gift a trip', call('v3Gift')],
  ['shared sail join sunset seat', 'Sunset sail', call('openOpenSail')],
  ['fresh fish catch samaki', 'Fresh fish', call('fishOpen'), 'at sea tonight by the kilo'],
  ['hire help worker', 'Hire local help', call('hireOpen')],
  [
    'settings language currency lugha change switch speak english german italian french swahili',
    'Settings',
    call('openSettings'),
  ],
  ['jobs shifts work kazi', 'Jobs & shifts', call('v329Jobs')],
  ['follow instagram updates news', 'Zandrel updates', call('v37Follow')],
  ['map ramani', 'View the map', call('v343Map')],
  ['map street place business ramani', 'Search the map', call('openMapSearch')],
  ['map lanes houses close', 'Street level', call('openStreetMap')],
  ['food now kitchens chakula', 'Order food', call('openFoodNow')],
  ['open now shops businesses', 'Open now', call('openOpenNow')],
  ['all categories everything', 'Everything in Zandrel', call('v343All')],
  ['audio walks tour', 'Audio walks', call('v3Walks')],
  ['kids trail children treasures watoto', "Kids' trail", call('funKids')],
  ['riddles clues game kutafuta hazina', 'Treasure hunts', call('v349Today', 'hunt')],
  ['henna hina hand try on', 'Henna try-on', call('funHenna')],
  ['culture', 'Culture', call('funHub')],
  ['merchandise souvenir annual map jigsaw puzzle tee shirt duka', 'Our own goods', call('openDuka')],
  ['game shela printed map mchezo', 'Find it on the map', call('startFindIt')],
  ['rainy day plan regentag', 'Rainy-day plan', call('v342Ready', 'rain')],
];

/** All of them; other folders add their tools. */
export const searchScreens = hookPoint('searchScreens', (): readonly ScreenRow[] => V343_SCR, ['tools']);
