/*
 * Tries the guest's screens with the bad answers of `writes`, then checks that a checkout comes
 * back after its session has ended. Helpers make what a screen needs through requests to the town,
 * or write it straight into the town's records, localStorage or the app's own state, and then
 * return the action that opens the screen or open it themselves. `writes` calls them again
 * whenever the sender is gone, so some payments are made once and remembered in `made`. What comes
 * from somebody else is sent with that person's session, passed to `make` as its third argument.
 */
import { test } from 'vitest';
import type { Town } from '../../local-server/store/town';
import type { AirportBooked } from '../../src/boats/airport/types';
import { K23 } from '../../src/boats/sails/state';
import type { Sail, SailList } from '../../src/boats/sails/types';
import { keepRide } from '../../src/boats/taxi/ride';
import type { BoatRide } from '../../src/boats/taxi/types';
import { goOnHome, HOME } from '../../src/conditions/help/walk-home';
import { saveCart } from '../../src/market/cart/cart';
import { readPoints } from '../../src/market/gifts/own-points';
import type { PayRequest } from '../../src/market/pay-requests/types';
import type { Split } from '../../src/market/split/types';
import type { Order, OrderAnswer } from '../../src/market/types';
import { v34Done } from '../../src/me/sign-in/signed-in';
import { ordersWith } from '../../src/places/orders/my-orders';
import { K26 } from '../../src/places/seat-cart';
import { V30 } from '../../src/places/state';
import { sessionEnds } from '../../src/server/account/person';
import { townDay } from '../../src/shell/calendar/dates';
import { now } from '../../src/shell/clock';
import { type Action, run } from '../../src/shell/operations-table';
import { leaveAll, townAnswers, writes } from './each-bad-answer';
import { as, captain, dhow, type Found, first, made, make, PIPE, session, town } from './people';
import { buttonOf, sender, shown, soon } from './screen';

/**
 * Each call books two places anew, so that a screen opened again gets an order that earlier tries
 * have not touched.
 */
const orders = async (item_id: number, date_for: string): Promise<Order> =>
  (await make<OrderAnswer>('orders', { item_id, qty: 2, date_for })).order;

/** An order that waits for its money. */
async function waits(): Promise<Action> {
  const order = await orders((await first('orders')).item.id, townDay(3));
  await run(['v42Trips', 0]);
  return ['orderSheet', order];
}

/** Somebody who sails in some days, whatever hour it is. */
async function sailing(): Promise<Action> {
  const { code } = await orders(await dhow(), townDay(4));
  await run(['v42Trips', 0]);
  // The list must show this booking before `writes` goes on, which then opens the same list and
  // looks for `v312Share`.
  await soon(() => document.body.innerText).toContain(code);
  return ['v42Trips', 0];
}

/** Their family follows the boat. */
async function followed(): Promise<Action> {
  const { code } = await orders(await dhow(), townDay(4));
  const { token } = await make<{ token: string }>('trips/share', { code });
  // The share is stored before the trips are opened, so that it is there when they are drawn. Its
  // `code` ties it to the booking just made.
  localStorage.setItem('qz-live-share', JSON.stringify({ token, code, begun: now() }));
  await run(['v42Trips', 0]);
  await soon(() => document.body.innerText).toContain(code);
  return ['v42Trips', 0];
}

/** Somebody on their way home, whose host follows them. */
function walksHome(): Promise<Action> {
  const walk = { token: 'seven', to: { title: 'Blue door' }, begun: now() };
  localStorage.setItem('qz-walk-home', JSON.stringify(walk));
  // Emptied first, so that a walk left in memory by an earlier opening does not stand in for the
  // one just stored.
  HOME.walk = null;
  goOnHome();
  return Promise.resolve(['v330Walk']);
}

/** What a deposit has left. */
async function deposit(): Promise<Action> {
  const { code } = await orders(await dhow(), townDay(6));
  const { orders: all = [] } = (await town.records()) as Town;
  // No deposit is paid here: the record of this one order is changed to confirmed with 900 left,
  // and the others go back as they were.
  await town.set({
    orders: all.map(one => (one.code === code ? { ...one, status: 'confirmed', left: 900 } : one)),
  });
  await run(['v42Trips', 0]);
  // `payRest` is given only a code, so the app's own list has to hold the 900 first. Until the
  // order is there, `?.` gives undefined and the wait goes on.
  await soon(() => ordersWith([code])[0]?.left).toBe(900);
  return ['payRest', code];
}

/** The part of a friend who has its link. */
async function share(): Promise<Action> {
  const { code } = await orders(await dhow(), townDay(7));
  const { shares } = await make<Split>(`orders/${code}/split`, { people: [{ name: 'Ali', phone: '' }] });
  return ['v3SplitOpen', shares[0]!.token];
}

/** A business asks for money in a chat. */
async function billed(): Promise<Action> {
  const { id } = await make<{ id: number }>('chats', {
    shop: 'salim-and-brothers',
    body: 'Dinner for four?',
  });
  const bill = { title: 'Dinner', amount: 900 };
  return ['v3PayReq', (await make<PayRequest>(`chats/${id}/payreq`, bill, await captain())).id, id];
}

/** A boat that has brought its guest. */
async function ridden(): Promise<Action> {
  const wish = { from: 'shela', to: 'zandrel-main', class: 'slow', kind: 'private', seats: 1, pay: 'mpesa' };
  const { code } = await make<BoatRide>('boats/rides', wish);
  const { rides = [] } = (await town.records()) as Town;
  await town.set({ rides: rides.map(one => (one.code === code ? { ...one, status: 'completed' } : one)) });
  // Of another boat that is still called for, this phone knows nothing.
  keepRide(null);
  return ['btRideOpen', code];
}

/** A sail that somebody has started for their friends. */
async function ownSail(): Promise<Action> {
  const wish = { kind: 'sunset', day: townDay(5), at: '16:30', jetty: 'Shela jetty' };
  return ['k23Open', (await make<Sail>('sails', { ...wish, mode: 'private', my_seats: 1 })).token];
}

/** A paid seat on a sail, which may be called off. */
async function seat(isOff = false): Promise<Action> {
  // The two kinds of seat are on different days, so calling off tomorrow's sail leaves the seat of
  // day 2 alone. The row that passes `seat` bare gets `isOff` false, as `writes` calls it without
  // arguments.
  const { sails } = (await session!.ask('GET', `sails?day=${townDay(isOff ? 1 : 2)}`)) as SailList;
  // The fallback keeps this from throwing on a later opening, when there may be no sail left to
  // find and the token is no longer used.
  const { token } = sails.find(({ sample, left, mine }) => !sample && left > 0 && !mine) ?? { token: '' };
  // Paid once for each kind, under the keys `seat true` and `seat false`; without this every
  // opening would buy another seat.
  if (!made[`seat ${isOff}`]) {
    made[`seat ${isOff}`] = true;
    await make('sails/pay', { lines: [{ token, seats: 1, care: 0 }], phone: '0712345678' });
    // The payment gets its time before the team calls the sail off, so that what is called off is
    // a paid seat.
    await town.wait(4000);
    const team = await town.as('admin@zandrel.example');
    if (isOff) await team.ask('POST', `admin/sails/${token}/off`, { why: 'weather' });
  }
  return ['k26Mine'];
}

/** Two boats called for the same way. */
async function sameWay(): Promise<Action> {
  await town.set({ playing: { captains: 'silent' } });
  const wish = { from: 'shela', to: 'zandrel-main', class: 'sail', kind: 'private', seats: 1, pay: 'cash' };
  // The first call is the captain's, with one seat, and the second the guest's, with two, over the
  // same way and in the same class. Only the second is opened.
  await make('boats/rides', wish, await captain());
  return ['btRideOpen', (await make<BoatRide>('boats/rides', { ...wish, seats: 2 })).code];
}

/** A boat from the airport, which comes at another time. */
const LANDS = `${townDay(5)} 12:00`;

async function lands(): Promise<Action> {
  const flight = { direction: 'arrive', flight: '5Y 210', at: LANDS, jetty: 'shela', sign: 'Anna' };
  const wish = { ...flight, people: 2, bags: 1, kind: 'private', class: 'slow', pay: 'cash', phone: '' };
  return ['rideTime', (await make<AirportBooked>('airport', wish)).ride.code];
}

/** The same, bought like any other listing. */
async function landsLater(): Promise<Action> {
  const { id: item_id } = await first('items?limit=500', ({ title }) => title === 'Airport speedboat');
  const wish = { item_id, qty: 1, date_for: townDay(5), note: 'Time 12:00 · Flight 5Y 210 lands 12:00' };
  return ['boatTime', (await make<OrderAnswer>('orders', wish)).order.code];
}

/** Whom somebody hopes to see on their sail. */
async function hoped(): Promise<Action> {
  const sail = await ownSail();
  // `sail` is the action `['k23Open', token]`, so `sail[1]` is the token. Ali is put on the list
  // so that `k23HopeDel` has somebody to take off.
  await make(`sails/${sail[1]}/hoped`, { names: ['Ali'] });
  // As it is by now, and not as a list has shown it.
  Object.assign(K23, { list: undefined, td: undefined, one: undefined });
  return sail;
}

/** Seats that lie in the cart. */
async function seats(): Promise<Action> {
  // The seats stay in the app's state from one opening to the next, so only an empty cart is
  // filled.
  if (!K26.seats.length) {
    const fits = ({ sample, left, mode, mine }: Found): unknown =>
      !sample && left !== 0 && mode === 'shared' && !mine;
    await run(['k23Open', (await first(`sails?day=${townDay(2)}`, fits)).token]);
    (await shown('k26Book', 'k23Open')).click();
    // The list that follows would else come over the cart.
    await shown('k26Cart', 'k26Book');
  }
  return ['v30Cart'];
}

/** Somebody offers what was asked for. */
async function offered(): Promise<Action> {
  const { id } = await make<{ id: number }>('requests', { cat: 'experience', body: 'A sail for six' });
  // Request and offer are both made anew at each opening, so `reqAccept` finds an offer that has
  // not been taken yet.
  await make(`requests/${id}/offers`, { price: '500', note: 'I can' }, await captain());
  return ['reqView', id];
}

const fromShop = ({ cat }: Found): boolean => cat === 'shop';

/** Something from a shop that is paid. */
async function bought(): Promise<Action> {
  const { id: item_id } = await first('items?limit=500', fromShop);
  const { code } = (await make<OrderAnswer>('orders', { item_id, qty: 1 })).order;
  // An order is made at each opening, but only the first is paid. `v316Bring` takes no code, so
  // one paid order serves them all.
  if (!made.bought) {
    made.bought = await make(`orders/${code}/pay`, { phone: '0700000001' });
    await town.wait(4000);
  }
  return ['v316Bring'];
}

/** The same in the cart. */
async function shopping(): Promise<Action> {
  const { id: sid } = await first('items?limit=500', fromShop);
  // The whole cart is replaced, so it holds one line however often this is opened.
  V30.cart = [{ id: `srv-${sid}`, sid, key: 'bag', qty: 1, date: '', note: '' }];
  saveCart();
  return ['v30Cart'];
}

/** The last step of a checkout, when it knows at which times the boat sails and what points the guest has. */
async function toPay(): Promise<void> {
  const earned = { delta: 640, reason: 'Booking', ref: '', created_at: '2026-01-01 10:00' };
  // The points must be in the town before `readPoints` asks for them, and read before the checkout
  // opens. They are booked on the signed-in guest's own id.
  await town.set({ points: [{ ...earned, person: session!.user.id }] });
  await readPoints();
  const sid = await dhow();
  V30.cart = [{ id: `srv-${sid}`, sid, key: 'dhow', qty: 1, date: townDay(5), note: '' }];
  saveCart();
  await run(['v42Checkout', 2]);
  // `writes` notes what stands in the form and compares it after each answer; a select that came
  // later would change it and fail the test.
  await soon(() => document.querySelector('#ckForm select')).toBeTruthy();
}

/** A meal on its way, to which its kitchen would like to add something. */
async function eats(): Promise<Action> {
  await town.set({ playing: { stops: 'new' } });
  const kitchen = await town.as('kitchen@zandrel.example');
  const [{ id: item_id }] = (await kitchen.ask('GET', 'provider/items')) as [Found];
  const wish = { item_id, qty: 1, food_slot: `${townDay(1)} 12:00` };
  const { code } = (await make<OrderAnswer>('orders', wish)).order;
  const drop = { kind: 'house', text: 'Blue door', area: 'Shela', when: '' };
  await make('shop/pay', { codes: [code], deliver: [code], phone: '0700000001', drop });
  await town.wait(4000);
  // Asked with the kitchen's session, and after the payment has had its time, so the order is
  // already paid when something is to be added.
  await make(`food/${code}/asks`, { item_id, qty: 1 }, kitchen);
  return ['v346Track', code];
}

async function unpaid(): Promise<Action> {
  await waits();
  return ['openBookings'];
}

/** A place on a trip, with a deposit. */
async function travels(): Promise<Action> {
  const slug = 'festival-from-nairobi';
  const wish = {
    party: 1,
    kind: 'solo',
    private: [],
    needs: '',
    phone: '0712345678',
    pay: 'deposit',
    group: '',
  };
  // Joined and paid once; later openings go back to the same place. `pay: 'deposit'` leaves the
  // rest that `payTripRest` sends.
  if (!made.travels) {
    made.travels = await make(`trips/${slug}/join`, wish);
    await town.wait(4000);
  }
  return ['v30Trip', slug];
}

/** The team has changed that trip since. */
async function stillComes(): Promise<Action> {
  const trip = await travels();
  const { places = [] } = (await town.records()) as Town;
  await town.set({ places: places.map(one => ({ ...one, asked: true })) });
  return trip;
}

async function packed(): Promise<Action> {
  await run(['k25Load']);
  return ['k25Open', (await first('packages')).slug as string];
}

/** A room that somebody else has that day. */
async function full(): Promise<void> {
  // Only the town can say that it is taken.
  townAnswers();
  const { id: item_id } = await first('items?limit=500', ({ title }) => title === 'Hammock on the roof');
  const wish = { item_id, qty: 1, date_for: townDay(9), phone: '0700000001', pay_now: true };
  // The captain takes and pays for the listing on day 9 first, so the guest's own try on that day,
  // sent below, is turned down and leads to `svWait`.
  await make('orders', wish, await captain());
  await run(['svBook', `srv-${item_id}`, 1, townDay(9)]);
  buttonOf(await shown('svGo', 'svBook')).click();
}

/** Friends share a booking, and the town takes no time that is over. */
async function timeless(): Promise<Action> {
  townAnswers();
  const order = await orders(await dhow(), townDay(8));
  const split = await make<Split>(`orders/${order.code}/split`, { people: [{ name: 'Ali', phone: '' }] });
  await run(['v3Split', { ...order, split }]);
  // This action sends by itself: it asks for ten o'clock yesterday, which the town refuses. That
  // is why `townAnswers` comes first, as a bad answer may still be in place.
  return ['splitUntil', order.code, `${townDay(-1)}T10:00`];
}

/** A friend has sent the link of their own sail. */
async function invited(): Promise<Action> {
  const wish = { kind: 'sunset', day: townDay(6), at: '16:30', jetty: 'Shela jetty' };
  const sail = await make<Sail>('sails', { ...wish, mode: 'private', my_seats: 1 }, await captain());
  return ['k23Open', sail.token];
}

// The `waits` row stands for four tests. In `payOrder > payByPhone > payOrderGo` the first two are
// tapped and the third sends, while `payCard` is looked for as soon as the sheet opens.
writes({
  guest: [
    [async () => ['svBook', `srv-${await dhow()}`, 1, townDay(5)], 'svGo'],
    [deposit, 'payRestGo'],
    [share, 'v3SplitPay'],
    [billed, 'v3PayReqGo'],
    [['openBoat', undefined, undefined, { tab: 'pass' }], 'btPayBoat'],
    [['openBoat', 'shela', 'zandrel-main', { tab: 'runs' }], 'btBookRun'],
    [ownSail, 'k23Flip', 'k23Leave'],
    [() => seat(true), 'k26Others > k26Move', 'k26Back'],
    [seat, 'k26GiveUp'],
    [sameWay, 'v343ShareAsk'],
    [sailing, 'v312Share'],
    [followed, 'endLiveShare'],
    [waits, 'v7Check', 'payOrder > payByPhone > payOrderGo', 'payCard', 'v42TCancel'],
    [['v311Tip', 'QZ1', 'Makaa Seafood Grill'], 'v311TipGo'],
    [async () => ['v312Weather', (await first('orders')).code], 'v312WGo'],
    [['v3Split', { code: 'QZ1', amount: 4000, item: { id: 1, title: 'Sail' }, date_for: null }], 'v3SplitGo'],
    [['v42Review', 1], 'sendReview'],
    [async () => ['btRideOpen', (await first('boats/my')).code], 'btCancel'],
    [ridden, 'btPay'],
    [['btBuy', 'day'], 'btBuyGo'],
    [['btStanding', 1], 'btStandingGo'],
    [async () => ['reqView', (await first('requests?mine=1')).id], 'reqClose'],
    [['hireForm', 'babysitter'], 'hireSend'],
    [['k26Reqs'], 'k26ReqCancel', 'k26ReqBook'],
    [['v329Rate', 'HX1', 'Ali'], 'v329RateGo'],
    [['v329Callout'], 'v329CalloutGo'],
    [async () => ['v329CallSee', (await make<{ id: number }>('callouts', PIPE)).id], 'callOff'],
    [async () => ['k32Pkg', (await first('items')).id], 'k32PkgGo'],
    [['v321Top', 'QC1'], 'topUpCard'],
    [['v30Trip', 'festival-from-nairobi'], 'v30TJoin'],
    [['v336Open', 'islands-together'], 'v336Join'],
    [lands, 'rideTimeGo'],
    [landsLater, 'boatTimeGo'],
    [hoped, 'k23Invite > k23HopeAdd', 'k23Invite > k23HopeDel'],
    [seats, 'k26Pay'],
    [ridden, 'btRate'],
    [offered, 'reqAccept'],
    [async () => ['v42Book', `srv-${await dhow()}`], 'v317Ask'],
    [bought, 'v316BringGo'],
    [shopping, 'v343Subst'],
    [eats, 'v346AddExtra > v346Ask', 'v346Approve', 'v346Decline', 'v346Send'],
    [unpaid, 'v3Hold'],
    [travels, 'payTripRest'],
    [stillComes, 'tripAlong'],
    [packed, 'k25Send'],
    [invited, 'k23Hold'],
    [toPay, 'v42CkNext'],
    [full, 'svWait'],
    [timeless, 'splitUntil'],
    [walksHome, 'v330WalkEnd'],
  ],
});

test('a checkout whose sign-in has ended goes on after the next one', async () => {
  await as('guest');
  leaveAll();
  const sid = await dhow();
  V30.cart = [{ id: `srv-${sid}`, sid, key: 'dhow', qty: 1, date: townDay(5), note: '' }];
  saveCart();
  await run(['v42Checkout', 2]);
  await shown('v42CkNext', 'v42Checkout');
  // Ended only once the last step is shown, so the session is lost in the middle of the checkout.
  sessionEnds();
  // The step must be seen to go, or the last check could find the old one still standing and pass
  // without a sign-in.
  await soon(() => sender('v42CkNext')).toBeUndefined();
  await v34Done(session!);
  // The test does not open the checkout again: finding it here means that `v34Done` led back to
  // it.
  await shown('v42CkNext', 'v34Done');
});
