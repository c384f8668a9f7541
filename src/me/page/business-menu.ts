/*
 * Builds the business side of the menu as an ordered list of groups, computed anew on each call
 * from the rights of the person and the business chosen in SV. A row is written as a condition
 * followed by the row itself, so a missing right leaves false in the array, which drawGroups and
 * everyTool filter out; a group left without rows is not drawn. The helpers livesFrom, sails,
 * sells and atTill decide which tools come up front and which group holds a tool that could stand
 * in two. The groups shared with the guest side come from both-sides, those of the team from
 * team-menu.
 */
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { k32Team, meIsTeam, modAdmin, shopMay } from '../../server/account/rights';
import { SV } from '../../server/state';
import type { OwnShop } from '../../server/types';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import type { MeGroup } from '../types';
import {
  atSea,
  captainProfile,
  counting,
  live,
  plansAndPapers,
  seatsAndRequests,
  whatsApp,
  work,
} from './both-sides';
import { row } from './row';
import { officeWork, team, teamTools } from './team-menu';

/**
 * Every tool that a business has, once, with those of the team in their places; those of `main` groups stand on the page
 * itself. Who works for a business sees what their work reaches.
 */

const captain = () =>
  row(
    'boat',
    'Captains: my boats & rides',
    call('openBoat', undefined, undefined, { tab: 'captain' }),
    'Register a boat, go online, accept rides',
  );

/**
 * Placed from two spots whose conditions exclude each other. Who may run a business with boats
 * gets it in ownBusiness; businessMenu hands it to plansAndPapers when that person's business has
 * no boats, or, for somebody without the right to run, when k32Team() holds. Change one condition
 * and the other must follow, or the row shows twice or is lost.
 */
const toTake = () =>
  row('dhow', 'Sails to take', call('k25Capt'), 'Sails guests started that still need a captain');

/** Whether the business lives from something: it offers that, or said so when it was opened. */
const livesFrom = (category: string, offers: (item: CatalogueItem) => boolean): boolean =>
  SV.shop?.category === category || DB.items.some(item => item.shop?.slug === SV.shop?.slug && offers(item));

/** Whether the business has boats. */
const sails = (): boolean => livesFrom('transport', ({ boat }) => boat !== undefined);

/**
 * Shared by ownBusiness, for who may run the business, and by the other branch of myBusiness, for
 * somebody who has businesses but none chosen. The second use requires that SV.shop is empty,
 * while ownBusiness is built only when it is set, so the two do not meet.
 */
const checks = () =>
  row(
    'check',
    'Licences & checks',
    call('qzwPapers'),
    'Your ID, how we check who you are, and licences that become badges',
  );

/**
 * Takes the shop as an argument because businessMenu calls it only once SV.shop is set. Each row
 * asks for its own right: somebody who holds nothing but 'bookings' gets one row of the ten,
 * Bookings. The boat rows need sails() on top of 'run', and myBusiness uses the opposite of
 * sails() for its own captain row.
 */
const ownBusiness = ({ name }: OwnShop): MeGroup => ({
  title: html`${name}`,
  main: true,
  rows: [
    shopMay('run') && sails() && captain(),
    shopMay('run') &&
      sails() &&
      row('dhow', 'Fleet', call('qzwFleet'), 'Each boat’s page, papers, crew and trips'),
    shopMay('run') && sails() && toTake(),
    shopMay('run') &&
      row('kikapu', 'My listings', call('v322Listings'), 'Add, edit, drafts, photos, prices, closed days'),
    shopMay('bookings') &&
      row('calendar', 'Bookings', call('studioOpen', '', 'bookings'), 'Today and coming up'),
    shopMay('own') && row('coins', 'Money|earned', call('v311Dash', 'money'), 'What you earned and payouts'),
    shopMay('run') && row('chart', 'Your week', call('v3Week'), 'How it went, days open, prices and staff'),
    shopMay('run') &&
      row(
        'user',
        'Business profile',
        call('studioOpen', '', 'profile'),
        'Name, about, hours, payments, photos',
      ),
    shopMay('run') &&
      row(
        'hands',
        'Shared trips that ask for you',
        call('v336Mine'),
        'See the partner price and say yes or no',
      ),
    shopMay('run') && checks(),
  ],
});

/** Whether the business has things to sell over a counter. */
const sells = (): boolean => livesFrom('shop', ({ cat }) => cat === 'shop');

/** Who only works at the till finds it on the page itself. */
const atTill = (): boolean => shopMay('till') && !shopMay('run');

/**
 * The group moves to the page itself in two cases: for somebody who has the till but may not run
 * the business, and for a business that sells goods. A guesthouse with no shop items keeps it
 * among the folded groups for its manager. Somebody at the till gets the stock row alone, since
 * adding many products needs 'run'.
 */
const selling = (): MeGroup => ({
  title: 'Selling',
  main: atTill() || sells(),
  rows: [
    shopMay('till') &&
      row(
        'kikapu',
        'Stock & prices',
        call('qzwStock'),
        'Sold 1, + received, prices, low-stock reminders, scan a barcode',
      ),
    shopMay('run') &&
      row(
        'camera',
        'Add many products',
        call('qzwBulk'),
        'From photos (the AI fills them) or a product sheet',
      ),
  ],
});

/**
 * No row asks for a right here, because businessMenu adds the whole group only under
 * shopMay('run'); used elsewhere it would need that check again. The three rows share one
 * operation and differ in its argument, which is enough for everyTool to keep them apart, as it
 * compares the action with its arguments.
 */
const moreForBusiness = (): MeGroup => ({
  title: 'More for your business',
  rows: [
    row(
      'kikapu',
      'Size guides',
      call('v329Shop', 'guides'),
      'Charts for clothes, shoes, rings — attach them to products',
    ),
    row(
      'camera',
      'Instagram & WhatsApp catalogue',
      call('v329Shop', 'feed'),
      'One link keeps your Instagram Shop and WhatsApp catalogue up to date',
    ),
    row(
      'people',
      'Post a shift or a job',
      call('v329Shop', 'jobs'),
      'Waiters for Saturday, a full-time cook… checked people apply',
    ),
  ],
});

/**
 * Added under shopMay('run') as a whole, so the download asks for 'own' in addition to 'run'. The
 * Ramadan row opens the same action as the one in the guest menu, so the search, which keeps one
 * row for each action, shows the title of whichever side comes first.
 */
const growAndTidy = (): MeGroup => ({
  title: 'Grow & tidy',
  rows: [
    row('globe', 'Google Business kit', call('v330GKit'), 'Everything to copy into your Google Maps profile'),
    shopMay('own') &&
      row('download', 'Download my data', call('v330Data'), 'Bookings, sales and products as CSV'),
    row('reel', 'Offers to creators', call('v330BizOffers'), 'A stay for reels — rights in writing'),
    row('minaret', 'Ramadan daytime', call('v330Ram'), 'Tell guests you serve food in the day'),
  ],
});

/**
 * For somebody who only works at the till the whole group stands on the page, like Selling, and
 * not just the row that needs 'till'. The last two rows are for modAdmin() alone. The row from
 * counting() is also in the guest menu under Manage account, and everyTool lists it once.
 */
const smartTools = (): MeGroup => ({
  title: 'Smart tools',
  main: atTill(),
  rows: [
    shopMay('till') &&
      row(
        'scroll',
        'My business today',
        call('v350Biz', 'today'),
        'Morning message, stock, sales and receipt numbers',
      ),
    counting(),
    modAdmin() &&
      row(
        'search',
        'What Zandrel wanted',
        call('v350Report'),
        'Searches that found nothing, and suggestions',
      ),
    modAdmin() &&
      row(
        'star',
        'Coming next (samples)',
        call('v350Samples'),
        'Trade between vendors, group buying, voices, captain, jet skis',
      ),
  ],
});

/**
 * The board is open to two kinds of people, who runs a business and an admin without one, while
 * the hunts are for admins only. Somebody with neither right leaves two false entries, and
 * drawGroups then drops the group with its title.
 */
const tradeAndHunts = (): MeGroup => ({
  title: 'Trade and hunts',
  rows: [
    (shopMay('run') || modAdmin()) &&
      row(
        'hands',
        'The vendor board',
        call('k21Board'),
        'I need, I can supply, joint orders. Buy from each other first',
      ),
    modAdmin() &&
      row('route', 'Treasure hunts', call('v349Today', 'hunt'), 'Write, publish and edit the hunts'),
  ],
});

/** The week, and tabs of the web dashboard. */
const dashboard = (): MeGroup['rows'] => [
  row('doc', 'Till', call('v311Dash', 'till'), 'Walk-in sales — cash, M-Pesa or card, with stock'),
  row(
    'dhow',
    'Passenger lists & safety check',
    call('v311Dash', 'trips'),
    'Who is coming, life-jackets, fuel and the wind',
  ),
  row('check', 'Tasks', call('v311Dash', 'tasks'), 'Cleaning after check-out, fixes, with photos'),
  row('tray', 'Inbox', call('v311Dash', 'inbox'), 'Messages, requests and reviews in one place'),
  row('horn', 'Advertise', call('v311Dash', 'ads'), 'A week of Sponsored placement'),
  row('tools', 'Tools', call('v311Dash', 'tools'), 'Price ideas, your website, eTIMS, statement'),
];

/**
 * The right to run chooses between two lists: the full set of tools, or a short one with at most
 * the messages, the checks and opening a shop. The dashboard tabs come first and need a chosen
 * business as well as that right. The captain row appears only while sails() is false, the reverse
 * of the condition in ownBusiness, so it cannot stand in both groups. The land row closes the
 * group for everybody.
 */
const myBusiness = (): MeGroup => ({
  title: 'My business',
  rows: [
    ...(SV.shop && shopMay('run') ? dashboard() : []),
    ...(shopMay('run')
      ? [
          row('box', 'Orders to pack', call('v343Pack'), 'What leaves on which delivery round'),
          row(
            'people',
            'Are you a group?',
            call('v343GroupSet'),
            'A women’s group, a youth group or a co-operative',
          ),
          row(
            'horn',
            'SMS my subscribers',
            call('xShopAlert'),
            'Fish landed, today’s special — up to 3 a day',
          ),
          row(
            'fish',
            'Post today’s catch',
            call('fishPost'),
            'Fishermen: buyers pre-order and pay by M-Pesa',
          ),
          row(
            'book',
            'Post a story',
            call('funStoryPost'),
            'A photo for 24 hours — today’s catch, a free table',
          ),
          row(
            'dele',
            'Recipes & cooking class',
            call('funRecipes', SV.shop!.slug),
            'Share a dish from your kitchen',
          ),
          row('hands', 'A guest greeted me', call('funGreet'), 'Shikamoo challenge — type their code'),
          row('chat', 'Messages from guests', call('chatList')),
          live(),
          row(
            'plus',
            'Add another business',
            call('studioNewShop'),
            'Run several businesses from one account',
          ),
          row('shop', 'Claim my shop', call('claimSheet'), 'Have a claim code for your business?'),
        ]
      : [
          shopMay('bookings') && row('chat', 'Messages from guests', call('chatList')),
          // Of several businesses none may be chosen.
          !SV.shop && SV.shops.length > 0 && checks(),
          row('shop', 'Open a shop', call('studioNewShop'), 'Captains, rooms, kitchens, crafts, guides'),
        ]),
    !sails() && captain(),
    row('palm', 'List land for sale', call('landList')),
  ],
});

/**
 * Neither row depends on a right. The USSD row shares its action with the one under Help & safety
 * in the guest menu, so a search over both sides shows it once, with the wording of the side in
 * use.
 */
const help = (): MeGroup => ({
  title: 'Help',
  rows: [
    whatsApp(),
    row('phone', 'SMS & USSD for your customers', call('xUssdInfo'), 'They can book you from any phone'),
  ],
});

/**
 * Three rows open the same dashboard page with the same argument. They survive as three tools in
 * the search because toolOf adds the title to the key for 'v311Dash'; two of them with one title
 * would collapse into the first. The group is added only for who may run the business.
 */
const extras = (): MeGroup => ({
  title: 'Extras',
  rows: [
    row('sunset', 'Morning summary', call('v321Morning'), 'Today’s bookings by WhatsApp at 6 am'),
    row('people', 'Your crew', call('v311Dash', 'extras'), 'So guests can tip them by name'),
    row('globe', 'Refer guests', call('v311Dash', 'extras'), 'Earn a share when guests you send book'),
    row('card', 'Take a Marhalo card payment', call('v311Dash', 'extras'), 'For guests without M-Pesa'),
  ],
});

/** For whoever is signed in, with signal. */
export const businessMenu = (): MeGroup[] => [
  ...(SV.shop ? [ownBusiness(SV.shop)] : []),
  ...(meIsTeam() ? [team()] : []),
  work(),
  selling(),
  atSea(captainProfile()),
  ...(shopMay('run') ? [moreForBusiness(), growAndTidy()] : []),
  ...(meIsTeam() ? [teamTools()] : []),
  smartTools(),
  tradeAndHunts(),
  ...officeWork(),
  seatsAndRequests(),
  plansAndPapers((shopMay('run') ? !sails() : k32Team()) && toTake()),
  myBusiness(),
  help(),
  ...(shopMay('run') ? [extras()] : []),
];
