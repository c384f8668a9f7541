/*
 * Drives the market's sheets the way a guest does and then asks the town what really came of it.
 * Each test gets a fresh town and a signed-in guest. It presses buttons, waits for words on the
 * screen, and reads orders or gifts back through `guest.ask`, so that the screen and the server
 * are both checked. Gifts and points are tested in the booking sheet and in the checkout, along
 * with deals, shared lists and packages. Modules stay loaded between tests, so what they hold has
 * to be reset by hand.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { openMarket, put, seen, toPay } from '../../../test/market';
import { freshTown } from '../../../test/town';
import { v30IsSaved } from '../../places/card/saved';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { V30 } from '../../places/state';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { v42CartAdd } from '../cart/cart';
import { v42Checkout } from '../checkout/checkout';
import { v3Load } from '../offers/offers';
import { listed, packDay } from '../packages/packages';
import type { Order } from '../types';
import { keptGift } from './gift-code';
import type { GiftAnswer, TripList, Voucher } from './types';

beforeAll(openMarket);

type Town = ReturnType<typeof freshTown>;
let town: Town;
let guest: Awaited<ReturnType<Town['as']>>;

// The order counts: the guest comes from the new town, and their token must be in `SV` before
// `svInit` runs, so that the app and `guest.ask` speak for the same account.
beforeEach(async () => {
  closeSheet();
  town = freshTown();
  await town.set({ playing: { beat: 0, host: 'silent' } });
  guest = await town.as('guest@zandrel.example');
  SV.token = guest.token;
  await svInit();
});

/**
 * Sets the value without firing an `input` event, which is enough for forms that are read on
 * submit. Where the app listens while somebody types, the event has to be dispatched as well.
 */
const fill = (name: string, text: string): void => {
  document.querySelector<HTMLInputElement>(`.sheet-in [name="${name}"]`)!.value = text;
};

test('a gift is sent once although its answer is lost, and its code pays a sail', async () => {
  await run(call('v3Gift'));
  await press('KES 2,000');
  await press('Pay and send the gift');
  await seen('Who is it for?');
  fill('to_name', 'Asha');
  fill('to_phone', '+44 7700 900123');
  // The town handles this request and only its answer is lost, so the second press sends a gift
  // that already exists.
  await town.fail({ path: 'vouchers', drop: 'after' });
  await press('Pay and send the gift');
  await seen('it counts only once');
  await town.mend();
  await press('Pay and send the gift');
  await seen('Gift sent!');
  const gifts = (await guest.ask('GET', 'me/vouchers')) as Voucher[];
  // `toMatchObject` also compares the length of an array, so a second gift would fail here.
  expect(gifts).toMatchObject([{ status: 'live', balance: 2000, to_name: 'Asha' }]);

  await run(call('giftOpen', gifts[0]!.code));
  await run(call('svBook', 'sail-sunset', 1, townDay(9)));
  await seen('How would you like to pay?');
  expect(document.querySelector('.sheet-in [name="voucher"]')).toHaveValue(gifts[0]!.code);
  // A refused code must leave the sheet open for another one. The right code is then typed in
  // small letters and has to work all the same.
  fill('voucher', 'GIFTNONE');
  await press('Continue');
  await seen('This gift code is not known');
  fill('voucher', gifts[0]!.code.toLowerCase());
  await press('Continue');
  await seen('KES 2,000 came from a gift');
  // One seat costs KES 2,500, of which the gift pays 2,000, so 500 is charged.
  expect(await guest.ask('GET', 'orders')).toMatchObject([{ amount: 500, gifted: 2000 }]);
});

test('a gift that was not paid is sent again without typing it anew', async () => {
  await town.set({ playing: { beat: 0, prompt: 'failed' } });
  await run(call('v3Gift'));
  fill('to_name', 'Asha');
  fill('to_phone', '0700000003');
  await press('Pay and send the gift');
  await seen('The gift is not paid');
  await press('Try again');
  await vi.waitFor(() => expect(document.querySelector('.sheet-in [name="to_name"]')).toHaveValue('Asha'));
});

/**
 * Makes a gift directly on the server, without the sheet. Its code is used at once by the tests
 * below.
 */
const given = async (amount: number): Promise<string> => {
  const gift = { amount, to_name: 'Asha', to_phone: '0700000003', phone: '0712345678' };
  return ((await guest.ask('POST', 'vouchers', gift)) as GiftAnswer).voucher.code;
};

test('what is left on a gift waits for the next payment', async () => {
  const code = await given(6000);
  await run(call('svBook', 'sail-sunset', 1, townDay(9)));
  await seen('How would you like to pay?');
  fill('voucher', code);
  await press('Continue');
  await seen('KES 2,500 came from a gift');
  // 6,000 less the 2,500 for the seat leaves 3,500, so the code is kept. It may be stored after
  // the words appear, hence the waiting.
  await vi.waitFor(() => expect(keptGift.get()).toBe(code));
});

/**
 * Types into the checkout's own form, which may take a while to appear. The event bubbles, so that
 * a listener further up hears it too and the sum on the button can follow.
 */
const type = async (code: string): Promise<void> => {
  await vi.waitFor(() => expect(document.querySelector('#ckForm [name="voucher"]')).toBeVisible(), 10_000);
  const field = document.querySelector<HTMLInputElement>('#ckForm [name="voucher"]')!;
  field.value = code;
  field.dispatchEvent(new Event('input', { bubbles: true }));
};

test('a gift pays a part of a single thing in the checkout, and the button shows the rest', async () => {
  const code = await given(2000);
  // The cart outlives a test, and what an earlier one left there would change the sums.
  V30.cart = [];
  put('sail-sunset', 2);
  v42Checkout();
  await type('GIFTNONE');
  await press('Pay with M-Pesa');
  await seen('This gift code is not known');
  await type(code);
  // Two seats are 5,000, less the gift of 2,000. The refused code before it must not have made an
  // order: the list below holds just one.
  await seen('Pay with M-Pesa KES 3,000');
  await press('Pay with M-Pesa');
  await seen('booked');
  expect(await guest.ask('GET', 'orders')).toMatchObject([{ status: 'paid', amount: 3000, gifted: 2000 }]);
});

test('whoever signs in on the way to paying finds their points there', async () => {
  const { user } = SV;
  const earned = { person: user!.id, delta: 90, reason: 'Booking', ref: '', created_at: '2026-01-01 10:00' };
  await town.set({ points: [earned] });
  V30.cart = [];
  put('sail-sunset', 2);
  // The checkout is drawn while nobody is signed in, when `readPoints` asks the server nothing.
  // The tick has to appear after `ckSignIn`, with all 90 points, as the price of 5,000 is higher.
  SV.user = null;
  v42Checkout();
  SV.user = user;
  await run(call('ckSignIn'));
  await seen('Use my points — up to KES 90 off');
});

test('points pay a part of what the cart holds, also when the first tap finds no signal', async () => {
  const person = SV.user!.id;
  const earned = { person, delta: 640, reason: 'Booking', ref: '', created_at: '2026-01-01 10:00' };
  await town.set({ points: [earned] });
  V30.cart = [];
  put('sail-sunset', 2);
  put('stay-fort-house', 2);
  await toPay();
  await seen('Use my points — up to KES 640 off');
  document.querySelector<HTMLInputElement>('#ckForm [name="points"]')!.click();
  // The sail is 5,000 and the stay 19,000, so 24,000 less 640 points leaves 23,360.
  await seen('Pay KES 23,360');
  await town.fail({ path: 'cart/pay', drop: 'before' });
  await press('Pay KES 23,360');
  await seen('nothing is ordered or charged twice');
  await town.mend();
  // The tick is not clicked again: the points chosen before the lost request must still count.
  await toPay();
  await press('Pay KES 23,360');
  await seen('KES 640 came from your points');
  const amounts = ((await guest.ask('GET', 'orders')) as Order[]).map(({ amount, points }) => [
    amount,
    points,
  ]);
  // The points come whole off the stay, 19,000 − 640 = 18,360, and the sail keeps its full price.
  expect(amounts).toEqual([
    [18_360, 640],
    [5000, undefined],
  ]);
});

test('points and a gift that a refused try has not used pay the next one, which costs no more', async () => {
  const earned = {
    person: SV.user!.id,
    delta: 640,
    reason: 'Booking',
    ref: '',
    created_at: '2026-01-01 10:00',
  };
  const code = await given(2000);
  await town.set({ points: [earned] });
  V30.cart = [];
  put('sail-sunset', 2);
  put('stay-fort-house', 2);
  await toPay();
  await seen('Use my points');
  document.querySelector<HTMLInputElement>('#ckForm [name="points"]')!.click();
  await type(code);
  await seen('Pay KES 21,360');
  // Two refusals, one for the order of each thing in the cart, so that nothing at all is booked on
  // this try.
  await town.fail({ path: 'orders', method: 'POST', status: 409, error: 'Somebody was faster', times: 2 });
  await press('Pay KES 21,360');
  await seen('Not booked');
  put('sail-sunset', 2);
  put('stay-fort-house', 2);
  await toPay();
  // Still 24,000 − 640 − 2,000 = 21,360, with neither the tick nor the code entered anew.
  await press('Pay KES 21,360');
  await seen('Your Zandrel trip is booked');
  put('sail-sunset', 2);
  v42Checkout();
  // Once a booking has gone through, points and gift are spent, so the next sail costs its full
  // 5,000.
  await seen('Pay with M-Pesa KES 5,000');
});

test.each([
  ['is known', true, 'Pay KES 5,000'],
  ['is not known before', false, 'Pay with M-Pesa KES 5,000'],
])(
  'a gift that covers one thing of two, when what is left on it %s: both are booked',
  async (_, known, last) => {
    const code = await given(19_000);
    // Without an answer to this lookup the checkout can't tell what the gift is worth, so its
    // button keeps showing the full 24,000 until the payment itself tells.
    if (!known) await town.fail({ path: `vouchers/${code}`, status: 404 });
    V30.cart = [];
    put('sail-sunset', 2);
    put('stay-fort-house', 2);
    await toPay();
    await type(code);
    if (!known) {
      // The lookup must have reached the town before the press, or the test would not show what
      // happens after it fails.
      await vi.waitFor(async () => expect(await town.hasHeard(`vouchers/${code}`)).toBe(true));
      await press('Pay KES 24,000');
      await seen('Fort Lane House is booked: the gift has paid for it.');
      await seen('Left to pay: KES 5,000');
      expect(document.querySelector('#ckForm [name="voucher"]')).toHaveValue('');
    }
    // Both cases meet here with 24,000 − 19,000 = 5,000 to pay: the known gift at once, the other
    // after its first press has booked the stay.
    await seen(last);
    await press(last);
    await seen('Your Zandrel trip is booked');
    expect(await guest.ask('GET', 'orders')).toMatchObject([
      { status: 'paid', amount: 0, gifted: 19_000 },
      { status: 'paid', amount: 5000 },
    ]);
  },
);

test('a gift that covers the shopping leaves its delivery to be paid, and it is brought', async () => {
  const code = await given(5000);
  V30.cart = [];
  v42CartAdd(DB.items.find(({ name }) => name === 'Striped kikoi')!, 1);
  v42Checkout();
  await press('Next: where it goes');
  await run(call('v337DL', 'area', 'Shela'));
  await run(call('dropText', 'The blue door'));
  await seen('Total · fees included');
  await press('Next: pay');
  await type(code);
  // The gift covers the goods but not the delivery, so 60 remains to be paid while the order's own
  // amount is 0.
  await seen('Pay KES 60');
  await press('Pay KES 60');
  await seen('Your hand-over code');
  expect(await guest.ask('GET', 'orders')).toMatchObject([{ status: 'paid', amount: 0, delivers: true }]);
});

test('a last-minute deal is told, and charged as it was shown', async () => {
  const { srvId, shop } = v30Item('sail-sunset')!;
  const deal = {
    item_id: srvId,
    kind: 'lastminute',
    pct: -20,
    label: 'Two seats left',
    starts: '',
    ends: '',
  };
  await town.set({ offers: { deals: [deal], tiers: {}, rules: { [shop!.slug]: 'none' }, replies: {} } });
  // The deal was set after `svInit` had run, so the offers have to be read again. Two seats at
  // 5,000 less 20% are then 4,000.
  await v3Load();
  await run(call('svBook', 'sail-sunset', 2, townDay(1)));
  for (const text of ['Two seats left: −20% on the right dates', 'KES 4,000', 'No refund after payment'])
    await seen(text);
  await press('Continue');
  // While there is no order yet, reading its amount throws, and `waitFor` simply tries again.
  await vi.waitFor(
    async () => expect(((await guest.ask('GET', 'orders')) as Order[])[0]!.amount).toBe(4000),
    10_000,
  );
});

test('a shared list shows the places that are known, and keeps them all', async () => {
  // An app id, a server id, a shop and an id that nobody knows: only the first two lead to
  // listings, hence two places. The stay is saved under its app id although the list names it by
  // its server id.
  const items = ['sail-sunset', String(v30Item('stay-fort-house')!.srvId), 'shop:silver-lane', 'gone'];
  const { token } = (await guest.ask('POST', 'lists', { title: 'Our week', items })) as TripList;
  await run(call('v3ListOpen', token));
  await seen('2 places');
  await press('Save all');
  await seen('Saved to your places');
  expect(['sail-sunset', 'stay-fort-house'].every(id => v30IsSaved('item', id))).toBe(true);
  const { token: empty } = (await guest.ask('POST', 'lists', { title: 'Old', items: ['gone'] })) as TripList;
  await run(call('v3ListOpen', empty));
  // Waiting for the new heading comes first, as the sheet before it did have the button that must
  // be absent here.
  await seen('0 places');
  expect(document.querySelector('.sheet-in')).not.toHaveTextContent('Save all');
});

test('a package is booked with one payment, and can be booked again thing by thing', async () => {
  await run(call('v5Packs'));
  await press('Book');
  await seen('Pick a day first');
  fill('day', townDay(9));
  fill('place', 'The blue door');
  // `fill` fires no event, so the app is told of the typed place here, before the prices arrive
  // and may redraw the form.
  document.querySelector('.pkg-f [name="place"]')!.dispatchEvent(new Event('input', { bubbles: true }));
  // A price that comes meanwhile takes no word away.
  for (const { id } of listed) await packDay(id, townDay(9));
  await seen('Cancel until');
  document.querySelector<HTMLInputElement>('.pkg-f [type="time"]')!.value = '15:00';
  document.querySelector<HTMLButtonElement>('.pkg-f button')!.click();
  await vi.waitFor(
    async () =>
      expect(((await guest.ask('GET', 'orders')) as Order[]).map(({ status }) => status)).toEqual(
        Array(3).fill('paid'),
      ),
    10_000,
  );
  // The package made three orders with one payment. Here each thing is offered singly, and
  // pressing one opens a booking that charges nothing yet.
  await run(call('v5Again'));
  await seen('Last time 1×');
  await press('Sunset dhow sail from Shela');
  await seen('nothing is charged until you pay');
});
