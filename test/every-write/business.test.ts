/*
 * Tries the screens of a host and a captain with each bad answer that `writes` knows. Each row
 * gives a way to open a screen, then the names of what sends from it. A helper first makes or
 * finds in the town what its screen needs and returns the action for `writes` to run, whereas one
 * made by `chosen` runs its action itself and returns nothing. `writes` calls a helper again
 * whenever the sender has gone from the screen, so a helper must work more than once in the same
 * test.
 */
import type { CrewBoats } from '../../src/boats/captains/types';
import type { PayRequest } from '../../src/market/pay-requests/types';
import { townDay } from '../../src/shell/calendar/dates';
import { type Action, run } from '../../src/shell/operations-table';
import { writes } from './each-bad-answer';
import { dhow, type Found, first, guestAsks, make, type Opening, session, shows, town } from './people';
import { shown, soon } from './screen';

/** A booking for which the wind is too strong. */
async function windy(): Promise<Action> {
  const { code } = await first('provider/orders', ({ wind }) => wind === 'can tell');
  await run(['studioOpen', '', 'bookings']);
  // `writes` runs the returned action as soon as this resolves, so the row of this very order has
  // to be on the screen before.
  await soon(() => document.querySelector(`#stuBk [data-code="${code}"]`)).toBeTruthy();
  return ['stuOrd', null, code, 'cancelled', 'confirmed'];
}

/** A business has asked for money in a chat. */
async function bills(): Promise<Action> {
  const { id } = await guestAsks<{ id: number }>('chats', { shop: 'salim-and-brothers', body: 'Dinner?' });
  const bill = { title: 'Dinner', amount: 900 };
  // The chat's id serves twice: in the path that makes the request, and as the last argument of
  // the screen that shows it.
  return ['v3PayReq', (await make<PayRequest>(`chats/${id}/payreq`, bill)).id, id];
}

/** A screen on which something is chosen before anything else. */
const chosen =
  (opens: Action, ...names: string[]): Opening =>
  async () => {
    await run(opens);
    // For `chosen(['qzwFleet'], 'qzwFNew', 'qzwFChip')` this waits for `qzwFNew` and taps it, then
    // does the same with `qzwFChip`, and leaves `qzwFNext` to `writes`.
    for (const name of names) {
      await shown(name, opens[0]);
      // The closing quote is part of the match, so `qzwFNe` would not hit `qzwFNew`. Of several
      // elements the first is tapped.
      document.querySelector<HTMLElement>(`[data-tap*='["${name}"']`)!.click();
    }
  };

async function newBoat(): Promise<Action> {
  const about = { kind: 'Mashua', name: 'Upepo', number: 'ZNU 7', comfort: [], rules: {} };
  // The new boat's id stands where other rows have 11. Each opening makes another boat.
  return ['qzwFleet', '', (await make<{ id: number }>('fleet/boats', about)).id, 6];
}

/** A listing without photos. */
async function newListing(): Promise<Action> {
  const { id } = await make<{ id: number }>('wiz/items', { kind: 'boats.sunset' });
  return ['qzwOpen', { id, step: 5 }];
}

/** Somebody who could sail a boat. */
async function sailor(): Promise<Action> {
  await run(['qzwFleet', '', 11, 4]);
  await soon(() => document.querySelector('#fS')).toBeTruthy();
  // A value set from code fires no input event, so the returned action has to start the search,
  // with the same word.
  document.querySelector<HTMLInputElement>('#fS')!.value = 'Shali';
  return ['qzwFSearch', 'Shali'];
}

/** A product that waits in the table. */
async function waiting(): Promise<Action> {
  await make('wiz/bulk', { groups: [[]], attrs: {}, kind: 'store.groceries' });
  await run(['qzwBulk']);
  await soon(() => document.querySelector('#bkTable')).toBeTruthy();
  return ['bkTab', 'table'];
}

/**
 * Picks the listing for `qzwPublish` and `qzwDel`; the row with `qzwHide` and `qzwDelLive` takes
 * the first listing whatever its status.
 */
const isDraft = ({ status }: Found): boolean => status === 'draft';

/**
 * Both are counted from the town's today, so the season, from day 40 to day 50, lies ahead
 * whenever the tests run.
 */
const [SOON, LATER] = [townDay(40), townDay(50)];

/** A boat that its owner follows. */
async function sails(): Promise<Action> {
  const { boats } = (await session!.ask('GET', 'me/boats')) as CrewBoats;
  // `v330TripEnd` needs a trip under way, which the plain `v330Trip` row for `v330TripGo` does not
  // make first. The captain must have at least one boat, or `boats[0]!` fails.
  await make(`boats/${boats[0]!.id}/trip`, { what: 'Sunset' });
  return ['v330Trip'];
}

/** A listing that is let on another site, too: one that answers at once, whatever the network does. */
async function letElsewhere(): Promise<Action> {
  await town.set({ calendars: { 'https://one.example/a': 'BEGIN:VCALENDAR\nEND:VCALENDAR\n' } });
  return ['qzwOpen', { id: (await first('provider/items')).id, step: 7 }];
}

// The row with `qzwPreview`, `qzwDup`, `qzwHide` and `qzwDelLive` becomes four tests, each of
// which opens the screen for itself. `bkTab > bkCsv > bkSheet` is one test: the first two are
// filled in and tapped in turn, and the third is what sends.
writes({
  host: [[letElsewhere, 'qzwIcSave']],
  captain: [
    [async () => ['v330Meeter', (await first('provider/orders')).code], 'v330MeeterGo'],
    [async () => ['stuShip', (await first('provider/orders')).code], 'stuShipGo'],
    [['v350Biz', 'rec'], 'v350Rec'],
    [['v7Days'], 'v7Day'],
    [['studioOpen', '', 'bookings'], 'stuOrd'],
    [['studioOpen', '', 'profile'], 'stuSaveAll'],
    [['studioOpen', '', 'photos'], 'stuVidDel'],
    [['v343GroupSet'], 'v343GroupSave'],
    [['v3AskPay', 1], 'v3AskGo'],
    [['k25Capt'], 'k25Take > k26TakeGo'],
    [['v316CaptEdit'], 'v316CaptSave'],
    [['v330Trip'], 'v330TripGo'],
    [sails, 'v330TripEnd'],
    [['v3Promo'], 'adBook'],
    [['v3Prices'], 'v3PriceGo'],
    [['v3Staff'], 'addStaff'],
    [['k25Capt'], 'giveSailBack'],
    [['v3MyJobs'], 'postJob'],
    [['k26Tra'], 'k26TraSave'],
    [['v3Tiers'], 'buyPlan'],
    [['v5Pol'], 'saveCancelPolicy'],
    [['studioNewShop'], 'stuShopOpen'],
    [['qzwJobs'], 'jbPost'],
    [['fishOpen'], 'fishClose'],
    [['v5Packs'], 'v5Pack'],
    [['v343Pack'], 'v343Packed'],
    [['fishPost'], 'fishPostGo'],
    [['v330BizOffers'], 'v330OfferGo'],
    [['v37Weekly'], 'saveWeekly'],
    [['qzwGuides'], 'sgSave'],
    [['qzwStock'], 'skSave', 'skSet'],
    [
      shows('provider/prices', { kind: 'season', label: 'High', pct: 10, starts: SOON, ends: LATER }, [
        'v3Prices',
      ]),
      'removePriceRule',
    ],
    [
      shows('provider/staff', { name: 'Ali', phone: '0712000111', role: 'captain' }, ['v3Staff']),
      'removeStaff',
    ],
    [shows('board', { slug: 'salim-and-brothers', kind: 'need', body: 'Rope' }, ['k21Board']), 'k21Close'],
    [['qzwFleet'], 'qzwFOpen > qzwFDel'],
    [['qzwFleet', '', 11, 3], 'qzwFDoc'],
    [
      async () => ['qzwOpen', { id: (await first('provider/items')).id, step: 9 }],
      'qzwPreview',
      'qzwDup',
      'qzwHide',
      'qzwDelLive',
    ],
    [chosen(['qzwFleet'], 'qzwFNew', 'qzwFChip'), 'qzwFNext'],
    [['qzwFleet', '', 11, 1], 'qzwFNext'],
    [['qzwFleet', '', 11, 2], 'qzwFPhDel'],
    [['qzwFleet', '', 11, 4], 'qzwFCrewDel'],
    [sailor, 'qzwFCrew'],
    [chosen(['qzwFleet', '', 11, 5], 'qzwFActPick'), 'qzwFActAdd'],
    [newBoat, 'qzwFNext'],
    [['k25Lic'], 'k25LicAsk'],
    [shows('provider/jobs', { title: 'Cook', kind: 'cook' }, ['v3MyJobs']), 'closeJob'],
    [
      shows(
        'provider/work-jobs',
        { kind: 'job', title: 'Cook', role: 'cook', people: 1, pay: 800, pay_unit: 'day' },
        ['qzwJobs'],
      ),
      'jbAct',
    ],
    [['v330Ram'], 'saveRamadan'],
    [windy, 'stuWindy', 'stuCancel'],
    [['studioOpen', '', 'photos'], 'stuVidAdd'],
    [['studioOpen', '', 'profile'], 'stuAiProfile'],
    [bills, 'withdrawPayRequest'],
    [['qzwFeed'], 'fdSet'],
    [['qzwOpen'], 'qzwPick'],
    [
      async () => ['qzwOpen', { id: (await first('provider/items', isDraft)).id, step: 9 }],
      'qzwPublish',
      'qzwDel',
    ],
    [newListing, 'qzwShareReels'],
    [async () => ['qzwOpen', { id: await dhow(), step: 2 }], 'qzwAi', 'qzwAiAll'],
    [async () => ['qzwOpen', { id: await dhow(), units: true }], 'unAdd'],
    [async () => ['qzwOpen', { id: (await first('wiz/stock')).id, step: 7 }], 'varAdd > varSave'],
    [['qzwStock'], 'skMany > skAdd'],
    [['qzwBulk'], 'bkTab > bkCsv > bkSheet'],
    [waiting, 'bkPub'],
    [['qzwFleet', '', 11, 4], 'qzwFPerson > qzwFPersonDoc'],
    [['funStoryPost'], 'funStorySave'],
  ],
});
