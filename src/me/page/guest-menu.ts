/*
 * Builds the guest side of the menu as a list of groups whose order is set in guestMenu. Each call
 * reads the shared state anew, from the account and settings in SV to the current stay in V313,
 * hidden items in V31 and the weekly reel in V321, so rows come and go without being updated in
 * place. Of the groups made here, only the first two are marked main. Rows that do not apply are
 * false, null or undefined, and whoever reads the list must skip them. Some rows come from
 * both-sides because the business menu shows them too.
 */
import { V31 } from '../../places/card/social';
import { meIsTeam, v9Team } from '../../server/account/rights';
import { mainHandle } from '../../server/link/social';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { V313 } from '../stay/state';
import { xMeBookings } from '../trips/bookings';
import type { MeGroup, MeRow } from '../types';
import { V321 } from '../zandrel/more';
import {
  atSea,
  captainProfile,
  counting,
  isLive,
  live,
  plansAndPapers,
  seatsAndRequests,
  whatsApp,
  work,
} from './both-sides';
import { row, webPage } from './row';

/** Every tool that a guest has, once; those of `main` groups stand on the page itself. */

const yourTrips = (): MeGroup => ({
  title: 'Your trips',
  main: true,
  rows: [
    row('calendar', 'My trips', call('v42Trips', 0), 'Bookings, tickets, tips and reviews'),
    row('bookmark', 'Saved|list', call('v30Saved'), 'Places, listings and businesses'),
    SV.user && row('chat', 'Messages', call('chatList'), 'With businesses — your number stays private'),
    isLive() && live(),
    row('bell', 'Alerts', call('openAlerts')),
    SV.user && row('dele', 'Food orders', call('v346Mine'), 'Zandrel kitchens, errands, food for your trip'),
    SV.user &&
      row(
        'dhow',
        'Shared trips',
        call('v336List'),
        "Travel together, pay less, with Zandrel's own providers",
      ),
  ],
});

/**
 * Emergency and contact rows carry no condition of their own, so they do not wait for somebody to
 * sign in; only editing the profile needs SV.user.
 */
const settingsAndHelp = (): MeGroup => ({
  title: 'Settings & help',
  main: true,
  rows: [
    row('settings', 'Settings', call('v42Settings'), 'Language, currency, text size, reminders'),
    SV.user && row('user', 'Edit profile', call('xProfileEdit')),
    row('sos', 'Emergency & SOS', call('openSOS')),
    whatsApp(),
    row('refresh', 'Is my app up to date?', call('v343About'), 'The app and the server, side by side'),
  ],
});

const myTrip = (): MeGroup => ({
  title: 'My trip',
  rows: [
    row(
      'route',
      'Your trip, step by step',
      call('v317Timeline'),
      'Flight, boats, bookings and deliveries, live',
    ),
  ],
});

/**
 * The captain profile stands in this group, which is why guestMenu calls atSea() without an
 * argument while the business menu passes captainProfile() to it. Passing it there too would list
 * the tool twice.
 */
const find = (): MeGroup => ({
  title: 'Find',
  rows: [
    row('chat', 'Ask in your own words', call('v316Ask'), 'Typed or with a photo'),
    row('door', 'Door lens', call('v316Lens'), 'Point the camera at a carved door'),
    row('signal', 'Live sales', call('v316Live'), 'Timed sales by Zandrel makers'),
    row('box', 'Have it brought to you', call('v316Bring'), 'With your boat or our delivery team'),
    row('star', 'Marhalo Zandrel picks', call('v316Picks'), 'This week, month and year — and why'),
    captainProfile(),
  ],
});

/**
 * The title of a folded group is also its key: openGroups stores the titles left open, and
 * v331MgSave finds the group by it when it is tapped. A new title therefore starts out closed for
 * everybody, two groups must not share one, and a title like "A|B" would be split at the bar and
 * never be found open.
 */
const points = (): MeGroup => ({
  title: 'Marhalo points',
  rows: [
    row('star', 'Zandrel Club', call('v314Club'), 'Your points, invite a friend, a Swahili word a day'),
    row('ticket', 'Trip wallet', call('v314Wallet'), 'Your bookings as codes to show on arrival'),
    row('moon', 'Tonight in Zandrel', call('v314Tonight'), 'Last-minute deals for today and tomorrow'),
  ],
});

const helpNow = (): MeGroup => ({
  title: 'Help now',
  rows: [
    row('zap', 'Help now', call('v329Callout'), 'A plumber, electrician, babysitter… someone free right now'),
  ],
});

/**
 * Some rows open an operation, others a page through webPage, and both kinds take the place of the
 * action in row(). The Ramadan row has the same action as Ramadan daytime on the business side;
 * everyTool keeps the first it meets, so a guest finds this wording, and who runs a business, on
 * that side, the other.
 */
const doneRight = (): MeGroup => ({
  title: 'Zandrel, done right',
  rows: [
    row('kikapu', 'Packing list', call('v330Pack'), 'Made from your bookings, with the low tides'),
    row('walk', 'Walk me home', call('v330Walk'), 'Your host follows you home at night'),
    row('chat', 'Kiswahili phrases', call('v330Phrases'), 'Tap to hear them'),
    row('kofia', 'Tipping guide', call('v330Tips'), 'What is usual — never required'),
    row('sunset', 'Sunset spots', call('v330Sunset'), 'Where to be, and when'),
    row('fish', 'Snorkel & fishing', call('v330Sea'), 'Clear days ahead and what was caught'),
    row('plaque', 'House stories', webPage('story'), 'The stories behind Zandrel’s old houses'),
    row('scroll', 'Swahili poetry', webPage('poems'), 'Utenzi and taarab, shared with consent'),
    row('dhow', 'Dhow regatta', webPage('regatta'), 'Boats, crews and results'),
    row('rosette', 'Best of Zandrel awards', webPage('awards'), 'Vote for your favourites'),
    row('minaret', 'Ramadan in Zandrel', call('v330Ram'), 'Iftar times, what’s open, being a good guest'),
    row('people', 'Retreats & groups', webPage('retreat'), 'Yoga, company, family or diaspora trips'),
    row('camera', 'Creators’ corner', call('v330Creators'), 'Reels for stays — rights agreed in writing'),
  ],
});

/**
 * The live row sits here only while the person is not live; yourTrips has it under the opposite
 * condition, so turning it on moves the row up to the page itself. Two more rows depend on the
 * state: places added need somebody signed in, and the hidden items appear from one upwards, with
 * 3 hidden giving "3 hidden".
 */
const yourZandrel = (): MeGroup => ({
  title: 'Your Zandrel',
  rows: [
    !isLive() && live(),
    row(
      'shopzandrel',
      'Shop Zandrel crafts',
      call('shopZandrel'),
      'Doors, vikapu, kofia, art — shipped worldwide',
    ),
    row(
      'kofia',
      'Hire local help',
      call('hireOpen'),
      'Babysitters, cooks, helpers, guides — registered at HQ',
    ),
    row('door', 'Zandrel culture', call('funHub'), 'Doors, recipes, sounds, henna, festivals'),
    row('fish', 'Fresh fish', call('fishOpen'), 'Today’s catch — pre-order by the kilo'),
    row('plane', 'Airport boat', call('airportOpen'), 'Manda airport ⇄ Zandrel, Shela — with your flight'),
    row('siwa', 'Events', call('openEvents'), 'Festivals, dhow races, Maulidi'),
    row('plaque', 'Zandrel passport', call('openPassport'), 'Stamps from places you visit'),
    row('phone', 'SMS alerts', call('xAlerts'), 'Fish landed, community boats, tides — to your phone'),
    row('hand', 'Requests', call('openRequests'), 'Ask — local businesses offer'),
    row('walk', 'Our runners', call('k33Runners'), 'Who carries it, and what they save for'),
    row('pin', 'Add a free public place', call('meAdd'), 'Football ground, public pool, beach, water point…'),
    SV.user && row('map', 'Places I added', call('meMine')),
    row('people', 'Street contacts', call('xContacts'), 'Scan a vendor plaque to link up'),
    V31.hide.size > 0 && row('hide', 'Not interested', call('k31Hidden'), html`${V31.hide.size} hidden`),
  ],
});

/**
 * The two undefined arguments hold their places so that the tab arrives as the last one. The
 * captain row on the business side calls the same operation with another tab, and so counts as a
 * different tool. Until SV.cfg is there, or when it has no card, only M-Pesa is named.
 */
const payments = (): MeGroup => ({
  title: 'Payments',
  rows: [
    row(
      'boat',
      'Boat Pass',
      call('openBoat', undefined, undefined, { tab: 'pass' }),
      'Top up once, ride any boat',
    ),
    row('phone', 'Paying', call('howToPay'), SV.cfg?.card ? 'M-Pesa or card' : 'M-Pesa'),
  ],
});

/**
 * Two rows are for v9Team(), two for somebody signed in. Privacy has no condition, so a guest
 * without an account can still open it.
 */
const manageAccount = (): MeGroup => ({
  title: 'Manage account',
  rows: [
    v9Team() && row('person', 'View as', call('v9ViewSheet'), 'The app as a guest or a business sees it'),
    v9Team() && row('spark', 'Yavo settings', call('v9Yavo'), 'How it talks, and what it knows'),
    SV.user &&
      row(
        'phone',
        'Phone number',
        call('carePhone'),
        SV.user.phone ? html`+${SV.user.phone}` : 'Add yours — checked by SMS',
      ),
    row('lock', 'Privacy & your data', call('carePrivacy'), 'Policy, terms, download or delete'),
    counting(),
    SV.user && row('shield', 'Sign-in & security', call('v311Dash', ''), 'Password, Google, Facebook'),
  ],
});

/**
 * Nothing here depends on the account. The row for any phone shares its action with one in the
 * Help group of the business menu, so a change to its arguments on one side alone would make the
 * search list both.
 */
const helpAndSafety = (): MeGroup => ({
  title: 'Help & safety',
  rows: [
    row('tide', 'Tides & weather', call('openTide')),
    row('minaret', 'Prayer times', call('openPrayer')),
    row('scroll', 'Swahili phrasebook', call('openPhrasebook')),
    row('phone', 'Marhalo Zandrel on any phone', call('xUssdInfo'), 'USSD & SMS — no internet needed'),
    row('download', 'Offline map', call('goOffline')),
  ],
});

/**
 * Neither row has a sub, so withTools passes an empty text for them and the search over the app
 * has only their titles to go by.
 */
const giveBack = (): MeGroup => ({
  title: 'Give back',
  rows: [
    row('mangrove', 'Plant mangroves', call('openMangrove')),
    row('hands', 'Pay it forward', call('openSadaka')),
  ],
});

/**
 * Without a handle the sub is undefined rather than empty markup, so the row is made like any
 * other that has no second line.
 */
const followUs = (): MeGroup => ({
  title: 'Follow us',
  rows: [
    row(
      'heart',
      'Instagram, Facebook, TikTok',
      call('openFollow'),
      mainHandle() ? html`${mainHandle()}` : undefined,
    ),
    row('camera', 'Map & photo credits', call('xCredits'), 'Map data and open-licence photos'),
  ],
});

/**
 * Gives a row only during a known stay. The undefined it returns otherwise is dropped by the same
 * filters that drop false.
 */
function stayRow(): MeRow | undefined {
  // With no V313.now the empty object leaves stay undefined and the function ends on the next
  // line. The default for the menu covers a missing value but not null, which would fail at
  // menu.length.
  const { stay, menu = [], checked_in } = V313.now ?? {};
  if (!stay) return;
  const state = checked_in ? html`checked in` : html`check in online`;
  // What can be ordered is named only if the menu has entries. With three entries and a guest who
  // has arrived the sub ends in "checked in"; with an empty menu before arrival it is just "check
  // in online".
  return row(
    'bed',
    html`Your stay at ${stay.place}`,
    call('v313StaySheet'),
    menu.length ? html`Order breakfast, laundry, a boat — to your room · ${state}` : state,
  );
}

/**
 * The stay comes first so that it heads the group while it lasts; at other times the group simply
 * begins with the memories.
 */
const withCare = (): MeGroup => ({
  title: 'Zandrel with care',
  rows: [
    stayRow(),
    row('camera', 'My Zandrel memories', webPage('memories'), 'Your days in Zandrel, to keep or share'),
    row('fort', 'Heritage passport', webPage('passport'), 'A stamp at each site — a gift when it is full'),
    row('mic', 'Record an elder’s story', call('v313Oral'), 'With their consent — kept for Zandrel'),
    row('compass', 'Lost and found', webPage('lost')),
    row('hands', 'Visiting Zandrel respectfully', webPage('etiquette'), 'Dress, photos, Ramadan, greetings'),
    row('globe', 'Where the money goes', webPage('impact'), 'How much stays with Zandrel businesses'),
    row('buoy', 'Emergency numbers', call('v313Sos'), 'Works offline once opened'),
  ],
});

/**
 * All rows are fixed and reach nothing of the account. Those made with webPage are told apart by
 * the page they name, so each name should be used for one row only.
 */
const life = (): MeGroup => ({
  title: 'Zandrel life',
  rows: [
    row('tide', 'The sea today', call('v315Sea'), 'Wind and waves for boats and fishing'),
    row('tools', 'Boat breakdown', call('v315Mech'), 'Call an outboard mechanic'),
    row('palm', 'Island hopping', webPage('island-hopping'), 'Shared boats to Pate, Siyu, Faza'),
    row('box', 'Cargo by dhow', webPage('cargo'), 'Send goods between the islands'),
    row('cup', 'Water and gas', webPage('deliveries'), 'To your door, every week if you like'),
    row('hands', 'Harambee', webPage('harambee'), 'Collections checked by the team'),
    row('people', 'Chama', webPage('chama'), 'Your savings group’s records'),
    row('house', 'Long stays', webPage('long-stays'), 'Monthly prices, Wi-Fi speed'),
    row('leaf', 'Low season', webPage('low-season'), 'Quiet months, lower prices'),
    row('compass', 'Certified guides', webPage('guides')),
    row('suitcase', 'Groups, schools and film', webPage('groups'), 'One plan, one quote'),
    row('brief', 'Company account', webPage('company'), 'Book now, one invoice a month'),
  ],
});

/**
 * The reel shows only once V321.reel is filled. Recording stops is for the team or for an account
 * with SV.guide; with neither and no reel, two rows remain.
 */
const moreInZandrel = (): MeGroup => ({
  title: 'More in Zandrel',
  rows: [
    V321.reel && row('reel', 'The reel of the week', call('v321Reel'), 'The best of Zandrel this week'),
    row('card', 'Marhalo card', call('v321Card'), 'Pay without M-Pesa'),
    row('people', 'Youth corner', call('v321Youth'), 'Tutors, translators, photographers'),
    (meIsTeam() || SV.guide) && row('walk', 'Record walk stops', call('v321Record'), 'For registered guides'),
  ],
});

/**
 * The order counts beyond the look of the page: everyTool walks the groups in turn and keeps the
 * first row for each action, so an earlier group wins over a later one with the same tool.
 * plansAndPapers() gets no extra row here, while the business menu may hand it the sails that need
 * a captain.
 */
export const guestMenu = (): MeGroup[] => [
  yourTrips(),
  settingsAndHelp(),
  myTrip(),
  find(),
  xMeBookings(),
  points(),
  work(),
  seatsAndRequests(),
  atSea(),
  helpNow(),
  doneRight(),
  yourZandrel(),
  payments(),
  manageAccount(),
  helpAndSafety(),
  giveBack(),
  followUs(),
  withCare(),
  life(),
  moreInZandrel(),
  plansAndPapers(),
];
