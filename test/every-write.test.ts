/*
 * Puts screens that write to the server through six bad answers and checks that the person is
 * told, that what they typed stays, and that repeated attempts carry one key. The table WRITES
 * pairs a way of opening a screen with the names of what sends from it; the helpers before it
 * create the needed data in a local town. A row signs in, opens, fills in, and then sends under
 * each bad answer with the page's fetch replaced. The session, its town and the memory of what was
 * made are shared by successive rows of one person.
 */
import { afterEach, expect, test } from 'vitest';
import type { Town } from '../local-server/store/town';
import { PHOTO } from '../local-server/testing/photo';
import { installAdverts } from '../src/adverts/install';
import type { AirportBooked } from '../src/boats/airport/types';
import { installBoats } from '../src/boats/install';
import { K23 } from '../src/boats/sails/state';
import type { Sail, SailList } from '../src/boats/sails/types';
import type { BoatRide } from '../src/boats/taxi/types';
import { installBusiness } from '../src/business/install';
import { installCommunity } from '../src/community/install';
import { k21Hunts } from '../src/conditions/hunts/list';
import { installConditions } from '../src/conditions/install';
import { installDiscover } from '../src/discover/install';
import { V36 } from '../src/discover/state';
import { installExplore } from '../src/explore/install';
import { installHire } from '../src/hire/install';
import { installLang } from '../src/lang/install';
import { installMap } from '../src/map/install';
import { saveCart } from '../src/market/cart/cart';
import type { CarryWork } from '../src/market/delivery/types';
import { installMarket } from '../src/market/install';
import type { PayRequest } from '../src/market/pay-requests/types';
import type { Split } from '../src/market/split/types';
import type { Order, OrderAnswer } from '../src/market/types';
import { installMe } from '../src/me/install';
import { v34Done } from '../src/me/sign-in/signed-in';
import { installMedia } from '../src/media/install';
import { DB } from '../src/places/catalogue/db';
import { itemBySrv, v30Item } from '../src/places/catalogue/find';
import { readProviders } from '../src/places/catalogue/providers';
import { readEvents } from '../src/places/events';
import { installPlaces } from '../src/places/install';
import { K26 } from '../src/places/seat-cart';
import { V30 } from '../src/places/state';
import type { ServerItem } from '../src/places/types';
import { v30CalLoad } from '../src/plan/calendar/months';
import { installPlan } from '../src/plan/install';
import { readAccount } from '../src/server/account/account';
import { sessionEnds } from '../src/server/account/person';
import { leaveAll as leaveScreens } from '../src/server/account/session-over';
import { installServer } from '../src/server/install';
import { svInit } from '../src/server/link/start';
import { drop, outbox, unasked } from '../src/server/requests/outbox';
import { forgetReads } from '../src/server/requests/read-cache';
import { SV } from '../src/server/state';
import { townDay } from '../src/shell/calendar/dates';
import { now } from '../src/shell/clock';
import { type Action, prepare, run } from '../src/shell/operations-table';
import { S } from '../src/shell/state';
import { V37_LANGS } from '../src/shell/text/languages';
import { installStaff } from '../src/staff/install';
import { svyLoad } from '../src/staff/survey/queue';
import { installTown } from '../src/town/install';
import { actorsLoadServer } from '../src/town/living/editor/sources';
import { installWizard } from '../src/wizard/install';
import { openWith } from './frame';
import { freshTown } from './town';

// The rows run in this one installed app and document, so what one leaves behind is met by the
// next. That is why leaveAll closes the screens before each row and the afterEach below gives the
// page its fetch and timer back.
openWith(
  installServer,
  installMedia,
  installMap,
  installTown,
  installPlaces,
  installMarket,
  installExplore,
  installDiscover,
  installBoats,
  installMe,
  installCommunity,
  installConditions,
  installPlan,
  installBusiness,
  installHire,
  installWizard,
  installStaff,
  installAdverts,
  installLang,
);

/** What opens a screen; for some the town has to be asked what is there to open. */
type Opening = Action | (() => Promise<Action | void>);

/**
 * The named fields are those that helpers read without a cast. Anything else in a row comes out as
 * unknown, so a helper that needs another one as a string, such as the slug of a package, has to
 * cast it.
 */
interface Found extends Record<string, unknown> {
  id: number;
  code: string;
  token: string;
  item: { id: number };
}

/** The first that fits of what the town has there for whoever is signed in. */
async function first(path: string, fits: (one: Found) => unknown = () => true): Promise<Found> {
  // Needs a session, so it may run only after as() has set one, and it asks in the name of that
  // person.
  const answer = (await session!.ask('GET', path)) as object;
  // An answer may be the list itself or an object that holds it: for { total: 2, items: [a, b] }
  // the first array found is items. An answer without a list throws here. When no row fits,
  // undefined comes back despite the type, and the caller fails as soon as it reads a field.
  return [answer, ...Object.values(answer)].find(Array.isArray)!.find(fits);
}

/** What was made for the rows of whoever is signed in: once, also where a screen is opened again. */
let made: Record<string, unknown> = {};

/**
 * The key is the path with the body, without the person. Two people who are to make something on
 * the same path need bodies that differ, because equal calls give back the first answer.
 */
async function make<T>(path: string, body: object, who = session!): Promise<T> {
  const what = `${path} ${JSON.stringify(body)}`;
  // The request is sent only when the key is not there yet. One that throws leaves nothing behind,
  // so the next call sends it again.
  made[what] ??= await who.ask('POST', path, body);
  // Runs for a remembered answer too. A screen opened next could otherwise draw from reads that
  // were kept before the new data existed.
  forgetReads();
  return made[what] as T;
}

/** Opens a screen that shows something which was just made. */
const shows =
  (path: string, body: object, opens: Action): Opening =>
  async () => {
    // Runs when a row opens its screen, not when WRITES is built, because the town and the session
    // exist only by then.
    await make(path, body);
    return opens;
  };

/** What a guest asks of whoever is signed in. */
const guestAsks = async <T>(path: string, body: object): Promise<T> =>
  make(path, body, await town.as('guest@zandrel.example'));

/**
 * The day is part of the body and so of the key in make: sailing books the dhow for day 4, deposit
 * for day 6 and share for day 7, and each keeps an order of its own. The same helper called twice
 * finds its order again.
 */
const orders = async (item_id: number, date_for: string): Promise<Order> =>
  (await make<OrderAnswer>('orders', { item_id, qty: 2, date_for })).order;

/** An order that waits for its money. */
async function waits(): Promise<Action> {
  // The guest must already have an order; its item is ordered once more, for day 3. The new order
  // goes to the sheet whole, as the server has answered it.
  const order = await orders((await first('orders')).item.id, townDay(3));
  await run(['v42Trips', 0]);
  return ['orderSheet', order];
}

/** A listing that is booked for a day. */
async function dhow(): Promise<number> {
  const items = (await session!.ask('GET', 'items?limit=500')) as ServerItem[];
  // Throws when the listing is not among the items, since the result is read without a check.
  // Callers that need the page's own key put srv- before this number.
  return items.find(({ title }) => title === 'Sunset dhow sail from Shela')!.id;
}

/** Somebody who sails in some days, whatever hour it is. */
async function sailing(): Promise<Action> {
  const { code } = await orders(await dhow(), townDay(4));
  await run(['v42Trips', 0]);
  // The order was made without the page taking part, so its code has to appear among the trips
  // before the row goes on.
  await soon(() => document.body.innerText).toContain(code);
  return ['v42Trips', 0];
}

/** What a deposit has left. */
async function deposit(): Promise<Action> {
  const { code } = await orders(await dhow(), townDay(6));
  // Changes one order straight in the town's records: the list is read, mapped and handed back
  // whole, so the other orders stay in it. This one then counts as confirmed with 900 left,
  // without a payment having been made.
  const { orders: all = [] } = (await town.records()) as Town;
  await town.set({
    orders: all.map(one => (one.code === code ? { ...one, status: 'confirmed', left: 900 } : one)),
  });
  await run(['v42Trips', 0]);
  await soon(() => document.body.innerText).toContain(code);
  return ['payRest', code];
}

/** The part of a friend who has its link. */
async function share(): Promise<Action> {
  const { code } = await orders(await dhow(), townDay(7));
  const { shares } = await make<Split>(`orders/${code}/split`, { people: [{ name: 'Ali', phone: '' }] });
  return ['v3SplitOpen', shares[0]!.token];
}

const captain = () => town.as('captain@zandrel.example');

/** A business asks for money in a chat. */
async function billed(): Promise<Action> {
  const { id } = await make<{ id: number }>('chats', {
    shop: 'salim-and-brothers',
    body: 'Dinner for four?',
  });
  // The chat has to exist first, because its number is part of the path on which the captain
  // bills. In the action the request's id comes before the chat's.
  const bill = { title: 'Dinner', amount: 900 };
  return ['v3PayReq', (await make<PayRequest>(`chats/${id}/payreq`, bill, await captain())).id, id];
}

/** Somebody would like to be their friend. */
async function befriended(): Promise<Action> {
  const { people } = (await town.records()) as Town;
  // The captain sends the request with the friend code of whoever is signed in, so it arrives on
  // this side and can be accepted here. SV.user has to be known by now.
  await make('friends', { code: people.find(({ id }) => id === SV.user!.id)!.friend_code }, await captain());
  return ['openLiveSheet'];
}

/** A boat that has brought its guest. */
async function ridden(): Promise<Action> {
  const wish = { from: 'shela', to: 'zandrel-main', class: 'slow', kind: 'private', seats: 1, pay: 'mpesa' };
  const { code } = await make<BoatRide>('boats/rides', wish);
  const { rides = [] } = (await town.records()) as Town;
  // Brings this one ride to its end at once in the records, instead of waiting for a boat to carry
  // the guest.
  await town.set({ rides: rides.map(one => (one.code === code ? { ...one, status: 'completed' } : one)) });
  return ['btRideOpen', code];
}

/** A sail that somebody has started for their friends. */
async function ownSail(): Promise<Action> {
  const wish = { kind: 'sunset', day: townDay(5), at: '16:30', jetty: 'Shela jetty' };
  // The token stands at index 1 of the action, where hoped reads it again.
  return ['k23Open', (await make<Sail>('sails', { ...wish, mode: 'private', my_seats: 1 })).token];
}

/** A paid seat on a sail, which may be called off. */
async function seat(isOff = false): Promise<Action> {
  const { sails } = (await session!.ask('GET', `sails?day=${townDay(isOff ? 1 : 2)}`)) as SailList;
  // Takes the first sail that is no sample, has room and is not yet this guest's. After the
  // purchase a later opening may find another sail or the empty fallback; neither matters then,
  // because the flag below skips everything that uses the token.
  const { token } = sails.find(({ sample, left, mine }) => !sample && left > 0 && !mine) ?? { token: '' };
  // Kept apart as seat true and seat false, so the seat to give up and the seat on a sail called
  // off are bought separately, on days 2 and 1.
  if (!made[`seat ${isOff}`]) {
    made[`seat ${isOff}`] = true;
    await make('sails/pay', { lines: [{ token, seats: 1, care: 0 }], phone: '0712345678' });
    await town.wait(4000);
    const team = await town.as('admin@zandrel.example');
    if (isOff) await team.ask('POST', `admin/sails/${token}/off`, { why: 'weather' });
  }
  return ['k26Mine'];
}

/** A post of one's own. */
async function posted(): Promise<Action> {
  const post = { sec: 'moments', body: 'Moonrise', area: 'Shela', media: [], tags: [], catch: null };
  await make('community', post);
  // Takes the first post of the list for the new one; the wait for its words below fails if it is
  // another.
  const { id } = await first('community');
  await run(['openLinkedPost', id, 'moments']);
  await soon(() => document.body.innerText).toContain(post.body);
  return ['cmMenu', id];
}

/** A captain whom a guest asks for a boat. */
async function taxi(): Promise<Action> {
  await town.set({ playing: { captains: 'silent' } });
  S.gps = { lat: -2.295, lng: 40.9178, acc: 5, at: now() };
  const wish = { from: 'shela', to: 'zandrel-main', class: 'sail', kind: 'private', seats: 1, pay: 'cash' };
  // The guest's wish has to exist before the captain's tab is opened, so that there is something
  // to accept.
  await guestAsks('boats/rides', wish);
  return ['openBoat', 'shela', undefined, { tab: 'captain' }];
}

/** A kitchen with a new order. */
async function cooks(): Promise<Action> {
  await town.set({ playing: { stops: 'new' } });
  const { id: item_id } = await first('provider/items');
  const wish = { item_id, qty: 1, food_slot: `${townDay(1)} 12:00` };
  const { code } = (await guestAsks<OrderAnswer>('orders', wish)).order;
  const drop = { kind: 'house', text: 'Blue door', area: 'Shela', when: '' };
  // The same code stands in both lists, so the order is paid and delivered in one request. The
  // code comes from the order just made, hence the two requests cannot change places.
  await guestAsks('shop/pay', { codes: [code], deliver: [code], phone: '0700000001', drop });
  await town.wait(4000);
  return ['v346Kitchen', 'orders'];
}

/** Somebody who is asked to come and mind children. */
async function asked(): Promise<Action> {
  const { id: worker_id } = await first('hire/workers?service=babysitter');
  const wish = {
    service: 'babysitter',
    worker_id,
    date_from: townDay(2),
    days: 1,
    people: 2,
    place: 'Blue door',
  };
  await guestAsks('hire', { ...wish, rate_id: 1, hours: '', note: '', phone: '0712345678', stay_ref: null });
  return ['k26Asks'];
}

/**
 * called and comes send this same body, so in one town they share one call-out. The row for called
 * stands first in WRITES and sees it open; comes then takes it. The other way round, v329Take
 * would meet a call that is already taken.
 */
const PIPE = { role: 'plumber', place: 'Blue door', area: 'Shela', phone: '0712345678', note: '' };

/** A pipe has burst. */
async function called(): Promise<Action> {
  return ['v329CallSee', (await guestAsks<{ id: number }>('callouts', PIPE)).id];
}

// ---- what businesses, runners and people who work see ----

/** Somebody who has said that they come. */
async function comes(): Promise<Action> {
  const { id } = await guestAsks<{ id: number }>('callouts', PIPE);
  await make(`callouts/${id}/take`, {});
  return ['v329CallSee', id];
}

/** A business of somebody who had none. */
async function ownShop(): Promise<string> {
  const about = { name: 'Seven of us', category: 'shop', phone: '0712345678', area: 'Shela' };
  const { slug } = await make<{ slug: string }>('quick-business', about);
  // Starts the link again after the shop was made, so that the page can learn of it before a
  // screen is opened for its slug.
  await svInit();
  return slug;
}

const team = () => town.as('super@zandrel.example');

/** An errand that a guest has paid for. */
async function errand(): Promise<number> {
  const drop = { drop_kind: 'house', drop_text: 'Blue door', area: 'Shela', phone: '0700000001' };
  await guestAsks('errands', {
    place: 'Post office',
    pickup_at: `${townDay(1)} 12:00`,
    name_on: 'Ali',
    ...drop,
  });
  await town.wait(4000);
  // Takes the first errand on the team's list. A second call adds no further errand, because make
  // finds the same body again.
  return ((await (await team()).ask('GET', 'team/errands')) as { id: number }[])[0]!.id;
}

/** The same, when a runner has it. */
async function carries(): Promise<Action> {
  const { food_staff = [] } = (await town.records()) as Town;
  // The person must be among the town's food staff, or this throws. The errand is given to their
  // staff number, which is found by way of their user number.
  const staff_id = food_staff.find(({ user_id }) => user_id === SV.user!.id)!.id;
  await make(`team/errands/${await errand()}`, { staff_id }, await team());
  return ['v346Jobs'];
}

/** A runner at the guest's door, who names their code. */
async function brings(): Promise<void> {
  const { open, mine } = (await session!.ask('GET', 'work/deliveries')) as CarryWork;
  // Takes a delivery only when the runner has none, so opening the screen again keeps the one at
  // hand. With none of their own and none open, this throws.
  if (!mine.length) await make(`work/deliveries/${open[0]!.code}/take`, {});
  await run(['qzwCarry']);
  await shown('cyDrop', 'qzwCarry');
  // Each input on the screen gets the code. fillIn leaves text that is already there, so 1234 is
  // what the row sends.
  for (const field of document.querySelectorAll<HTMLInputElement>('#qzw input')) field.value = '1234';
}

/** A booking for which the wind is too strong. */
async function windy(): Promise<Action> {
  const { code } = await first('provider/orders', ({ wind }) => wind === 'can tell');
  await run(['studioOpen', '', 'bookings']);
  // The action concerns a booking on this screen, so its row must be drawn first.
  await soon(() => document.querySelector(`#stuBk [data-code="${code}"]`)).toBeTruthy();
  return ['stuOrd', null, code, 'cancelled', 'confirmed'];
}

/** A business has asked for money in a chat. */
async function bills(): Promise<Action> {
  // The reverse of billed: here the guest opens the chat, and the signed-in business asks for the
  // money.
  const { id } = await guestAsks<{ id: number }>('chats', { shop: 'salim-and-brothers', body: 'Dinner?' });
  const bill = { title: 'Dinner', amount: 900 };
  return ['v3PayReq', (await make<PayRequest>(`chats/${id}/payreq`, bill)).id, id];
}

/** Food for the guests of a trip. */
async function meal(): Promise<void> {
  await run(['v346Captain']);
  const form = await shown('v346CaptainGo', 'v346Captain');
  form.querySelector<HTMLInputElement>('input')!.value = '2';
}

/** A screen on which something is chosen before anything else. */
const chosen =
  (opens: Action, ...names: string[]): Opening =>
  async () => {
    await run(opens);
    for (const name of names) {
      // Waits for each button before tapping it, because a tap may be what brings up the next
      // choices. Nothing is returned: the screen reached this way is the one under test, and open
      // has no further action to run.
      await shown(name, opens[0]);
      document.querySelector<HTMLElement>(`[data-tap*='["${name}"']`)!.click();
    }
  };

async function newBoat(): Promise<Action> {
  const about = { kind: 'Mashua', name: 'Upepo', number: 'ZNU 7', comfort: [], rules: {} };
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
  document.querySelector<HTMLInputElement>('#fS')!.value = 'Shali';
  return ['qzwFSearch', 'Shali'];
}

// ---- what the team sees ----

/** A tool of Me, by its words. */
async function onMe(words: string): Promise<Action> {
  localStorage.setItem('qz322-all', '1');
  await run(['xSetMode', 1]);
  return ['v331MeFind', words];
}

/** Money that has to be sent back. */
async function owed(): Promise<Action> {
  const { sent_back = [] } = (await town.records()) as Town;
  // Leaves exactly the first refund open: with three entries, sent becomes false, true, true.
  await town.set({ sent_back: sent_back.map((one, at) => ({ ...one, sent: at > 0 })) });
  return ['k26Refunds'];
}

/** A question among the posts. */
async function question(): Promise<Action> {
  const { id } = await first('community?sec=ask');
  await run(['openLinkedPost', id, 'ask']);
  await soon(() => document.querySelector(`#cmp${id}`)).toBeTruthy();
  return ['k30Menu', id];
}

async function bestMonths(): Promise<Action> {
  await run(['k27BestTeam']);
  await soon(() => document.querySelector('#k27b')).toBeTruthy();
  return ['k27BestFind', 'sail'];
}

/** An entry of the town calendar. */
async function entry(): Promise<Action> {
  const day = townDay(1);
  const [title, month] = ['Moonrise', day.slice(0, 7)];
  await make('team/calendar', { title, starts: day, ends: day, part: 'night', kind: 'culture' });
  // Forgets the months already loaded, so that the calendar reads this one again with the new
  // entry in it.
  V30.cal = {};
  await run(['v30CalOpen']);
  // The month in the day counts from 1 and the one asked for here from 0: 2031-05-09 is loaded as
  // (2031, 4). The entry is named by its place in that month's list, so the list has to be loaded
  // before the place can be looked up.
  const { events } = await v30CalLoad(Number(day.slice(0, 4)), Number(day.slice(5, 7)) - 1);
  return ['v30EvPop', month, events.findIndex(one => one.title === title)];
}

/** A guest has asked for a package. */
async function packageAsked(): Promise<Action> {
  const wish = { time: '16:45', jetty: 'Shela jetty', people: 2, servings: 2, menu: 'fish', extras: [] };
  await guestAsks('packages/sunset-sail-with-dinner/request', { ...wish, day: townDay(3) });
  return ['k25Reqs'];
}

/** A plan for somebody who has called. */
async function plan(): Promise<void> {
  await run(['k33Care', '0712345678']);
  const form = await shown('k33CareParse', 'k33Care');
  form.querySelector('textarea')!.value = 'sunset sail for 4';
  // Sends the form as a person would. The button under test, k33CareSend, is waited for only after
  // this tap.
  buttonOf(form).click();
}

/** Something lies in the trash. */
async function trash(): Promise<Action> {
  // The id is remembered before the post goes to the trash. Read again afterwards, the first post
  // would be another one, its path a new key for make, and each opening would throw one more away.
  made.trash ??= (await first('community')).id;
  await make(`team/content/post/${made.trash}`, { action: 'delete', reason: '' });
  return ['v325Clean'];
}

async function recorded(): Promise<Action> {
  await svyLoad();
  return ['svyEdit', String((await first('survey')).id)];
}

async function tray(): Promise<Action> {
  await readProviders();
  // The tray has to be in storage before its screen is opened in the next step.
  localStorage.setItem('qz36-tray', JSON.stringify([{ kind: 'image', url: '/uploads/sail-loft.webp' }]));
  await run(['v36Tray']);
  return ['v36TrayFind', 'salim'];
}

/** A guest on a boat calls for help. */
async function inNeed(): Promise<Action> {
  const wish = { from: 'shela', to: 'zandrel-main', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  const { code } = await guestAsks<BoatRide>('boats/rides', wish);
  await guestAsks(`boats/rides/${code}/sos`, {});
  return ['v38Load', true];
}

/** The reel of a listing. */
async function reel(): Promise<Action> {
  await run(['v36Reels', 0]);
  // Looks for the first reel that shows a listing with a number on the server. Where there is
  // none, the index is -1.
  return ['v336More', V36.flat.findIndex(({ t, id }) => t === 'item' && v30Item(id)?.srvId)];
}

/** Opens something once the page knows what there is. */
const known =
  (read: () => unknown, action: Action): Opening =>
  async () => {
    // Awaited first, because the action names its subject by number or key, and the page can find
    // that only in what it has read.
    await read();
    return action;
  };

/** What somebody reads for themselves on a screen that was opened behind another one. */
const then =
  (before: Action, opens: Action): Opening =>
  async () => {
    await run(before);
    return opens;
  };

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
  // Here the landing time lies in the words of the note, whereas lands sends it in a field of its
  // own.
  const wish = { item_id, qty: 1, date_for: townDay(5), note: 'Time 12:00 · Flight 5Y 210 lands 12:00' };
  return ['boatTime', (await make<OrderAnswer>('orders', wish)).order.code];
}

/** Whom somebody hopes to see on their sail. */
async function hoped(): Promise<Action> {
  const sail = await ownSail();
  // sail[1] is the token from the action of ownSail. A second opening sends the same bodies, so it
  // finds the same sail and does not add the name twice.
  await make(`sails/${sail[1]}/hoped`, { names: ['Ali'] });
  // As it is by now, and not as a list has shown it.
  Object.assign(K23, { list: undefined, td: undefined, one: undefined });
  return sail;
}

/** Seats that lie in the cart. */
async function seats(): Promise<Action> {
  // Unlike seat, this asks for a shared sail, and left !== 0 also lets through one that names no
  // number of seats.
  const fits = ({ sample, left, mode, mine }: Found): unknown =>
    !sample && left !== 0 && mode === 'shared' && !mine;
  await run(['k23Open', (await first(`sails?day=${townDay(2)}`, fits)).token]);
  // Goes through the sail's own button instead of filling the list by hand, and waits until a seat
  // is in it, so that the cart has something to show.
  (await shown('k26Book', 'k23Open')).click();
  await soon(() => K26.seats.length).toBeGreaterThan(0);
  return ['v30Cart'];
}

/** A ride whose captain comes, and the call for help on it. */
async function alarmed(): Promise<void> {
  await town.set({ playing: { captains: 'silent' } });
  const wish = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1, pay: 'mpesa' };
  const { code } = await make<BoatRide>('boats/rides', wish);
  const { rides = [], boats = [] } = (await town.records()) as Town;
  const coming = { status: 'accepted', boat: boats[0]!.id };
  // Gives the ride a captain straight in the records: accepted, with the town's first boat. Only
  // the ride with this code gets the new fields.
  await town.set({ rides: rides.map(one => (one.code === code ? { ...one, ...coming } : one)) });
  await run(['btRideOpen', code]);
  (await shown('btSOS', 'btRideOpen')).click();
  // The call for help must be over before the row replaces fetch. Otherwise this request could
  // meet the first bad answer in place of the one under test.
  await soon(says).toContain('is alerted');
}

async function chat(): Promise<Action> {
  return [
    'chatOpen',
    (await make<Found>('chats', { shop: 'salim-and-brothers', body: 'Dinner for two?' })).id,
  ];
}

/** A post that asks something. */
async function asks(): Promise<Action> {
  const poll = { q: 'Where?', opts: ['Here', 'There'] };
  await make('community', {
    sec: 'moments',
    body: 'Where?',
    area: 'Shela',
    media: [],
    tags: [],
    catch: null,
    poll,
  });
  // Looks for a post with a poll instead of taking the first, since posts without one may stand
  // before it.
  return ['openLinkedPost', (await first('community', one => one.poll)).id, 'moments'];
}

async function reacts(): Promise<void> {
  await run(await asks());
  const button = await shown('k30Rx', 'openLinkedPost');
  // Tapped only while no reaction can be seen; where the choice is already open, the tap is left
  // out.
  if (!sender('k30React')) button.click();
}

/** Somebody offers what was asked for. */
async function offered(): Promise<Action> {
  const { id } = await first('requests?mine=1');
  await make(`requests/${id}/offers`, { price: '500', note: 'I can' }, await captain());
  return ['reqView', id];
}

/**
 * The field is never put into the document: the actions that receive it are handed the element
 * itself, with a file already chosen.
 */
function chosenFile(): HTMLInputElement {
  const field = document.createElement('input');
  field.type = 'file';
  chooseFile(field);
  return field;
}

/** The photo of a door, cut as it came. */
async function door(): Promise<void> {
  // Not awaited, because the photo has to be confirmed while this action may still be under way.
  // Waiting here could keep the tap on medDone from ever coming.
  void run(['funDoorAdd', chosenFile()]);
  (await shown('medDone', 'funDoorAdd')).click();
}

async function hunt(): Promise<Action> {
  S.gps = { lat: -2.295, lng: 40.9178, acc: 5, at: now() };
  await run(['v349Today', 'hunt']);
  return ['k21Play', (await first('hunts')).id];
}

/** What somebody has said about a sail. */
async function said(who: typeof session): Promise<Action> {
  const k = `item:${await dhow()}`;
  // The name in the body keeps two remarks apart in the memory of make: the guest's own, to be
  // deleted, and the captain's, to be reported. The row for the own remark passes session inside a
  // function, because it is still undefined while WRITES is built.
  await make('said', { k, body: `Fine, says ${who!.user.name}`, stars: null }, who);
  return ['v336Reviews', k];
}

async function listed(): Promise<Action> {
  await make('lists', { title: 'Our week', items: [] });
  return ['v344ListPick', `srv-${await dhow()}`];
}

async function saved(): Promise<Action> {
  const id = `srv-${await dhow()}`;
  // Run only when the listing is not saved yet, so a second opening leaves it as it is.
  if (!S.saves.has(id)) await run(['v40Save', 'item', id]);
  return ['v3Lists'];
}

const fromShop = ({ cat }: Found): boolean => cat === 'shop';

/** Something from a shop that is paid. */
async function bought(): Promise<Action> {
  const { id: item_id } = await first('items?limit=500', fromShop);
  const { code } = (await make<OrderAnswer>('orders', { item_id, qty: 1 })).order;
  // make would remember the payment by itself; the flag also spares a second opening the wait.
  if (!made.bought) {
    made.bought = await make(`orders/${code}/pay`, { phone: '0700000001' });
    await town.wait(4000);
  }
  return ['v316Bring'];
}

/** The same in the cart. */
async function shopping(): Promise<Action> {
  const { id: sid } = await first('items?limit=500', fromShop);
  // Replaces the whole cart, so lines that earlier rows have left do not count.
  V30.cart = [{ id: `srv-${sid}`, sid, key: 'bag', qty: 1, date: '', note: '' }];
  saveCart();
  return ['v30Cart'];
}

/** A meal on its way, to which its kitchen would like to add something. */
async function eats(): Promise<Action> {
  await town.set({ playing: { stops: 'new' } });
  const kitchen = await town.as('kitchen@zandrel.example');
  // The kitchen's first dish serves twice: the guest orders it, and the kitchen then asks to add
  // one more of it. That last request goes out in the kitchen's name, the order and its payment in
  // the guest's.
  const [{ id: item_id }] = (await kitchen.ask('GET', 'provider/items')) as [Found];
  const wish = { item_id, qty: 1, food_slot: `${townDay(1)} 12:00` };
  const { code } = (await make<OrderAnswer>('orders', wish)).order;
  const drop = { kind: 'house', text: 'Blue door', area: 'Shela', when: '' };
  await make('shop/pay', { codes: [code], deliver: [code], phone: '0700000001', drop });
  await town.wait(4000);
  await make(`food/${code}/asks`, { item_id, qty: 1 }, kitchen);
  return ['v346Track', code];
}

async function unpaid(): Promise<Action> {
  // Only the order is wanted here; the action that comes back is left aside, and the list of
  // bookings is opened instead.
  await waits();
  return ['openBookings'];
}

/** Whoever is signed in, as the town keeps them. */
async function change(more: object): Promise<void> {
  const { people } = (await town.records()) as Town;
  await town.set({ people: people.map(one => (one.id === SV.user!.id ? { ...one, ...more } : one)) });
}

/** A business says that they work there. */
async function worksThere(): Promise<Action> {
  // The same number in two forms: 254 and 712345678 here, 0 and 712345678 in what the business
  // enters. The account is read again afterwards, since the page has taken no part in either
  // change.
  await change({ phone: '254712345678' });
  await make('provider/staff', { name: 'Amina', phone: '0712345678', role: 'captain' }, await captain());
  await readAccount();
  return ['go', 'mimi'];
}

async function withPasskey(): Promise<Action> {
  await change({ passkeys: [{ id: 7, name: 'Phone', created_at: `${townDay()} 10:00`, credential: '' }] });
  return ['v42Settings'];
}

/** The code for the team has come. */
async function coded(): Promise<void> {
  await run(['careTwoStep']);
  // Either outcome will do: the code was sent, or the message says that it was not. It only has to
  // be over before the row begins to count what is sent.
  await soon(says).toMatch(/Code sent|not/);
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
  // The place is joined and paid for once in a town. A second opening, for another answer or
  // another row, goes straight to the trip without the wait.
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
  // Marks all places in the records as asked, not only this one. The place on the trip has to
  // exist before, which is why travels runs first.
  await town.set({ places: places.map(one => ({ ...one, asked: true })) });
  return trip;
}

async function packed(): Promise<Action> {
  await run(['k25Load']);
  return ['k25Open', (await first('packages')).slug as string];
}

const isDraft = ({ status }: Found): boolean => status === 'draft';

const [SOON, LATER] = [townDay(40), townDay(50)];

/**
 * Screens from which something is written, by whoever has them: what opens each, and what sends from there, behind the
 * buttons that lead to it ("openOrder > cancelOrder").
 */
const WRITES: Record<string, [opens: Opening, ...sends: string[]][]> = {
  guest: [
    [async () => ['svBook', `srv-${await dhow()}`, 1, townDay(5)], 'svGo'],
    [deposit, 'payRestGo'],
    [share, 'v3SplitPay'],
    [billed, 'v3PayReqGo'],
    [['openBoat', undefined, undefined, { tab: 'pass' }], 'btPayBoat'],
    [['openBoat', 'shela', 'zandrel-main', { tab: 'runs' }], 'btBookRun'],
    [ownSail, 'k23Flip', 'k23Leave'],
    [seat, 'k26GiveUp'],
    [() => seat(true), 'k26Back'],
    [befriended, 'friendAccept', 'friendRemove'],
    [posted, 'cmDel'],
    [sailing, 'v312Share'],
    [waits, 'v7Check', 'payOrder > payByPhone > payOrderGo', 'v42TCancel'],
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
    [['k30Compose'], 'k30Post'],
    [async () => ['k30Replies', (await first('community')).id], 'k30Send'],
    [['funRaces'], 'racePick'],
    [['v335Trip', ['zandrel-old-town']], 'v335TripGo'],
    [['v334Suggest', 'zandrel-old-town'], 'v334SuggestGo'],
    [['k33Give', 1, 'Hamisi'], 'giveGo'],
    [['k33Mute', 1, 'Salim & Brothers'], 'pauseSeller'],
    [async () => ['k32Pkg', (await first('items')).id], 'k32PkgGo'],
    [['v321Top', 'QC1'], 'topUpCard'],
    [['v330Creators'], 'v330CrAsk', 'v330Deal'],
    [['meAdd', { name: 'The old well', lat: -2.27, lng: 40.9 }], 'meAddSave'],
    [['v30Trip', 'festival-from-nairobi'], 'v30TJoin'],
    [['v336Open', 'islands-together'], 'v336Join'],
    [['askOwnName', ['go', 'ramani']], 'ownNameGo'],
    [['openBoat', 'shela', undefined, { tab: 'captain' }], 'btRegister'],
    [lands, 'rideTimeGo'],
    [landsLater, 'boatTimeGo'],
    [hoped, 'k23Invite > k23HopeAdd', 'k23Invite > k23HopeDel'],
    [seats, 'k26Pay'],
    [ridden, 'btRate'],
    [['chatStart', 'salim-and-brothers', 'Salim & Brothers'], 'chatFirst'],
    [chat, 'chatSend'],
    [asks, 'k27Vote'],
    [reacts, 'k30React'],
    [posted, 'cmEdit > cmEditSave'],
    [offered, 'reqAccept'],
    [['funCleanAdd'], 'funCleanSave'],
    [door, 'funDoorSave'],
    [async () => ['funSoundPicked', chosenFile()], 'funSoundSave'],
    [['funDoors'], 'funDoorView > funReport'],
    [hunt, 'k21Pick > k21Check'],
    [() => said(session), 'v336RPost', 'v336RDel'],
    [async () => said(await captain()), 'saidReport'],
    [listed, 'v344ListAdd'],
    [saved, 'v3ListNew'],
    [async () => ['v42Book', `srv-${await dhow()}`], 'v317Ask'],
    [bought, 'v316BringGo'],
    [shopping, 'v343Subst'],
    [eats, 'v346AddExtra > v346Ask', 'v346Approve', 'v346Decline', 'v346Send'],
    [unpaid, 'v3Hold'],
    [worksThere, 'workAnswer'],
    [['qzwChannels'], 'channelsSave'],
    [withPasskey, 'v42Alert', 'pkAdd', 'pkDel'],
    [['carePrivacy'], 'careExport'],
    [['openAccount'], 'v310PkIn'],
    [['openAccount', 'pw'], 'doAccount'],
    [coded, 'careTsSend', 'careTsGo'],
    [async () => ['meFix', 'sm', DB.shelaMap[0]!.id], 'meFixSend'],
    [async () => ['openShelaPlace', DB.shelaMap.find(({ phone }) => !phone)!.id], 'smInvite'],
    [['v334Site', 'zandrel-old-town'], 'v334Plan'],
    [['v35Feedback'], 'feedbackSend'],
    [['openSOS'], 'sendAnom'],
    [['svReport', 'post', 1], 'reportSend'],
    [travels, 'payTripRest'],
    [stillComes, 'tripAlong'],
    [reel, 'reportReel'],
    [packed, 'k25Send'],
    [['openShop', 'salim-and-brothers'], 'toggleFollow'],
    [['v31Biz', 'salim-and-brothers'], 'v31Follow'],
    [['go', 'mimi'], 'k29Ideas'],
    [then(['v328Work'], ['wkGo', 7]), 'wkGo'],
  ],
  kitchen: [
    [cooks, 'v346Stage', 'foodRefuse > foodRefuseGo'],
    [['v346Kitchen', 'limits'], 'v346Limits'],
    [['v346Kitchen', 'menu'], 'v346Dish'],
  ],
  runner: [
    [['qzwCarry'], 'cyTake'],
    [brings, 'cyDrop'],
    [['v322Add'], 'v322QuickGo'],
    [carries, 'v346ErrandRun'],
    [async () => ['qzwPapers', await ownShop()], 'p3Verify', 'p3MakeH > p3Health'],
    [async () => ['studioOpen', await ownShop(), 'settings'], 'stuDelete'],
  ],
  nanny: [
    [alarmed, 'btSosOff'],
    [asked, 'k26Answer', 'declineHireAsk'],
    [['v328Work'], 'wkNow'],
    [['v328Work'], 'wkDays', 'wkPref'],
    [
      shows('me/work/earnings', { day: townDay(), what: 'Two children', amount: '900' }, ['v329Earn']),
      'eaDel',
    ],
  ],
  plumber: [
    [called, 'v329Take'],
    [comes, 'giveCallOutBack'],
  ],
  captain: [
    [async () => ['v330Meeter', (await first('provider/orders')).code], 'v330MeeterGo'],
    [async () => ['stuShip', (await first('provider/orders')).code], 'stuShipGo'],
    [['v350Biz', 'rec'], 'v350Rec'],
    [['v7Days'], 'v7Day'],
    [['studioOpen', '', 'bookings'], 'stuOrd'],
    [['studioOpen', '', 'profile'], 'stuSaveAll'],
    [['studioOpen', '', 'photos'], 'stuVidDel'],
    [['reqOffer', 1], 'reqOfferGo'],
    [['v343GroupSet'], 'v343GroupSave'],
    [['v3AskPay', 1], 'v3AskGo'],
    [['k25Capt'], 'k25Take > k26TakeGo'],
    [['airportOpen'], 'airportBook'],
    [['v316CaptEdit'], 'v316CaptSave'],
    [['v330Trip'], 'v330TripGo'],
    [['v3Promo'], 'adBook'],
    [['v3Prices'], 'v3PriceGo'],
    [['v3Staff'], 'addStaff'],
    [['v330Catch'], 'v330CatchGo'],
    [['openBoat', 'shela', undefined, { tab: 'now' }], 'btRequest'],
    [['k25Capt'], 'giveSailBack'],
    [['k21Board'], 'k21Post', 'k21Reply'],
    [['v3MyJobs'], 'postJob'],
    [['k26Tra'], 'k26TraSave'],
    [['v3Tiers'], 'buyPlan'],
    [['v3Landed'], 'catchLanded', 'catchLater'],
    [['v5Pol'], 'saveCancelPolicy'],
    [['studioNewShop'], 'stuShopOpen'],
    [['v5Ask'], 'sendLocalQuestion'],
    [['reqForm'], 'postReq'],
    [['v3Report'], 'v3ReportGo'],
    [['funGreet'], 'funGreetGo'],
    [['v3Jobs'], 'v3Apply'],
    [['funRecipeAdd'], 'funRecipeSave'],
    [['v3StoryAdd'], 'v3StoryGo'],
    [['v330Walk'], 'v330WalkGo'],
    [['v344ListNew'], 'v344ListMake'],
    [['v329Earn'], 'eaAdd'],
    [['k26Reqs'], 'k26ReqNo'],
    [['v329Jobs'], 'jbApply'],
    [['qzwJobs'], 'jbPost'],
    [['v346Errand'], 'v346ErrandGo'],
    [['fishOpen'], 'fishClose'],
    [['v3Gift'], 'v3GiftGo'],
    [['v5Packs'], 'v5Pack'],
    [['v343Pack'], 'v343Packed'],
    [['fishPost'], 'fishPostGo'],
    [['v3Fish'], 'v3Pre'],
    [['v42Settings'], 'v321Mem', 'pkAdd'],
    [['v330BizOffers'], 'v330OfferGo'],
    [['v321Card'], 'v321CardNew'],
    [['carePhone'], 'carePhoneGo', 'carePhoneGo > carePhoneGo'],
    [['careDelete'], 'careDeleteGo'],
    [['v314Club'], 'v314Sw'],
    [['v330Creators'], 'v330CrApply'],
    [['v321Morning'], 'v321MorningSet'],
    [['xProfileEdit'], 'xProfileGo'],
    [['v37Weekly'], 'saveWeekly'],
    [['xShopAlert'], 'xShopAlertGo'],
    [['v317Timeline'], 'v317Share'],
    [['v34Email'], 'signInByEmail', 'signInByEmail > signInByEmail'],
    [['xOtp', 'sms'], 'xOtpGo', 'xOtpGo > xOtpGo'],
    [['openAccount', 'up'], 'doAccount'],
    [['claimSheet'], 'claimGo'],
    [['meMine'], 'meDel'],
    [['k33Plans'], 'k33Join'],
    [['v336Mine'], 'v336Agree'],
    [['k33Care'], 'k33CareParse'],
    [['openLiveSheet'], 'addFriend'],
    [['openAvatar'], 'saveAvatar'],
    [['qzwGuides'], 'sgSave'],
    [['qzwStock'], 'skSave', 'skSet'],
    [['k23Start', 'shared'], 'k23Make'],
    [taxi, 'btCapOnline > btCapAccept'],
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
    [meal, 'v346CaptainGo'],
    [['qzwFeed'], 'fdSet'],
    [['qzwOpen'], 'qzwPick'],
    [
      async () => ['qzwOpen', { id: (await first('provider/items', isDraft)).id, step: 9 }],
      'qzwNext',
      'qzwDel',
    ],
    [newListing, 'qzwShareReels'],
    [async () => ['qzwOpen', { id: await dhow(), step: 2 }], 'qzwAi', 'qzwAiAll'],
    [async () => ['qzwOpen', { id: await dhow(), units: true }], 'unAdd'],
    [async () => ['qzwOpen', { id: (await first('wiz/stock')).id, step: 7 }], 'varAdd > varSave'],
    [['qzwStock'], 'skMany > skAdd'],
    [['qzwBulk'], 'bkTab > bkCsv > bkSheet'],
  ],
  super: [
    [['v345Open'], 'v345Flip'],
    [async () => ['promoEdit', (await first('team/promos')).id], 'promoHide'],
    [['k26Samples'], 'k26SamplesSet'],
    [['agentSheet'], 'agentCode'],
    [['v34BizEdit', 'salim-and-brothers'], 'v34BizSave'],
    [['v31Biz', 'kikoi-kona'], 'v35Invite'],
    [['k26List'], 'k26Draft', 'k26Conf'],
    [['k26Missing'], 'k26TraTeam'],
    [known(readEvents, ['evEdit', 1]), 'evSave', 'evHide'],
    [['k21Edit', 0], 'k21Save'],
    [['k27ColTeam'], 'k27ColNew'],
    [['hireTeam', 'rates'], 'hireRatesSave'],
    [['hireTeam', 'people'], 'hireLive'],
    [['hireReg'], 'hireRegSave'],
    [['v346Team', 'phones'], 'v346PhoneAdd'],
    [['v346StaffEdit', 0], 'v346StaffSave'],
    [['v5PackNew'], 'v5PackSave'],
    [['modOpen'], 'modAsk > modGo'],
    [async () => ['mediaManage', (await first('items')).id], 'mmSave'],
    [['xTeamPlace', { id: 7, name: 'The old well', lat: -2.27, lng: 40.9 }], 'xTeamPlaceSave'],
    [['k33Catch'], 'addCatch'],
    [['heritagePrice', 1, 'The fort', 4000], 'heritagePriceGo'],
    [['v3FieldIn'], 'fieldDone'],
    [['v7Pay'], 'payoutsGo'],
    [['v3PromoQ'], 'promoDecide'],
    [['promoNo', 1, 'Sunset sails'], 'promoNoGo'],
    [['lookEdit', 'the-fort'], 'lookSave'],
    [['v3EssEdit'], 'v3EssSave'],
    [['k25LicEdit'], 'k25LicSave'],
    [['funDonkeyAdd'], 'funDonkeySave'],
    [['v3YardAdd'], 'v3YardGo'],
    [['k30TilesTeam'], 'k30TilesSave'],
    [['k32TeamFlight'], 'saveFlightNote'],
    [['xTeamRole'], 'xTeamRoleGo'],
    [['xTeamAlert'], 'xTeamAlertGo'],
    [['k30AirTeam'], 'k30AirSave'],
    [['k25LicTeam'], 'k25LicStep', 'takeLicenceBack'],
    [['k30Held'], 'k30HeldGo'],
    [['k27Held'], 'k27HeldGo'],
    [['funTeamFun'], 'funTeamSet'],
    [['hireTeam'], 'hireTeamSet'],
    [['xTeam'], 'xTeamSet', 'xTeamNo', 'k31Few'],
    [['v7Pay'], 'payoutConfirm'],
    [['meReview'], 'meApprove', 'meSugg'],
    [['xTeamPlaces'], 'xTeamPlaceHide'],
    [['v3Samples'], 'v3SamplesGo'],
    [['k32TeamTurns'], 'markTurnDone'],
    [['v9Yavo'], 'v9YavoSave', 'v30Contacts'],
    [['v322Call'], 'v322CallGo'],
    [['v334History'], 'k36ApproveAll'],
    [['shopTeam'], 'shopHeritage'],
    [['k29Send'], 'k29Go'],
    [['promoEdit'], 'promoSave'],
    [['agentNew'], 'agentGo'],
    [['v34BizNew'], 'addBusiness'],
    [['k33Skills'], 'saveSkill'],
    [['k32EvEdit', 0], 'k32EvSave'],
    [['k27ColTeam'], 'k27ColLive', 'k27ColDel'],
    [['k32PkgAns', 1, 'Lunch'], 'pricePackage'],
    [['svyList'], 'svyExport'],
    [['k36Photo', 'the-fort'], 'k36PhotoGo'],
    [['v346Team', 'phones'], 'v346PhoneDo'],
    [['v34Levels'], 'levelsSave'],
    [['xAdmins'], 'xAdminSet'],
    [
      async () => ['k23Open', (await first(`sails?day=${townDay(2)}`, ({ sample }) => !sample)).token],
      'k26Off',
    ],
    [owed, 'k26Sent', 'sendsMoney'],
    [() => onMe('sample'), 'k23Samples', 'k25Samples'],
    [async () => ['openLinkedPost', (await first('community')).id, ''], 'k30Samples'],
    [question, 'k30State', 'movePost', 'k30Hide', 'k30Edit > k30EditGo'],
    [['k36Open', 'fort'], 'k36Set', 'k36Edit > k36Save'],
    [known(k21Hunts, ['k21Edit', 1]), 'k21Del'],
    [bestMonths, 'k27BestSave'],
    [async () => ['xPlace', 'item', itemBySrv(await dhow())!.id], 'v323Pick'],
    [known(readProviders, ['xPlace', 'shop', 'salim-and-brothers']), 'shopChecked', 'shopOwners'],
    [async () => ['hireWorker', (await first('hire/workers', ({ demo }) => demo)).id], 'v337WLive'],
    [
      shows('i18n/missing', { lang: V37_LANGS.at(-1)![0], words: ['Moonrise'] }, ['v35Problems']),
      'v37Miss > v37MissSave',
    ],
    [['qzLight', ['/uploads/sail-loft.webp']], 'v331LbAI', 'v331LbEdit > v331LbSave'],
    [['v30CalEdit', 0], 'v30CalSave'],
    [entry, 'v30CalDel', 'v30CalEdit > v30CalSave'],
    [['v30Trip', 'festival-from-nairobi'], 'v30TripEdit > v30TripSave'],
    [packageAsked, 'k25ReqSet'],
    [
      shows(
        'team/ideas',
        { title: 'Fish', body: 'It is in', audience: 'all', send_at: `${townDay(3)} 10:00:00` },
        ['k29Send'],
      ),
      'k29Stop',
    ],
    [async () => ['meSm', DB.shelaMap[0]!.id], 'meSmSave'],
    [plan, 'k33CareSend'],
    [known(() => guestAsks('feedback', { kind: 'idea', text: 'A bench' }), ['v35Problems']), 'problemDone'],
    [async () => ['v3Case', (await first('team/today')).code], 'caseHold', 'caseRefund'],
    [recorded, 'svyDelete'],
    [trash, 'v325Do'],
    [tray, 'v36TraySel > v36TrayGive'],
    [['v9Yavo'], 'v9YavoTry'],
    [known(actorsLoadServer, ['actorEdit', 'u-nets']), 'actorSave', 'actorDelete'],
    [known(errand, ['v346Team', 'errands']), 'v346ErrandDo'],
    [inNeed, 'urgentAnswer'],
    [reel, 'v30TagEdit'],
    [async () => ['k30Pop', 'item', `srv-${await dhow()}`], 'k37CapEdit > k37CapSave'],
  ],
};

/**
 * The status decides how the app takes the answer, and the error is what the screen may repeat:
 * with 409 the row waits for the words Somebody was faster.
 */
const answer = (status: number, error: string): Response =>
  new Response(JSON.stringify({ error }), { status });

/** What nobody has answered is to be sent again, or waits on the phone for a signal. */
const UNSENT = /No answer|No signal|Saved on your phone/;

/** What may come in place of an answer, and what the screen says then. The last one is an answer: the server has said no. */
const BAD: Record<string, [comes: (stop?: AbortSignal | null) => Promise<Response>, says: RegExp]> = {
  'a broken line': [() => Promise.reject(new TypeError('Failed to fetch')), UNSENT],
  'nothing for half a minute': [
    stop => new Promise((_, fail) => stop!.addEventListener('abort', () => fail(stop!.reason))),
    UNSENT,
  ],
  'the page of a Wi-Fi': [async () => new Response('<html>Sign in here'), UNSENT],
  'a server in trouble': [async () => answer(500, 'Out of order'), /Out of order|No answer/],
  'the end of the sign-in': [async () => answer(401, 'Sign in first'), /You were signed out/],
  'a refusal': [async () => answer(409, 'Somebody was faster'), /Somebody was faster/],
};

/** What the app sends by itself. */
const UNASKED =
  /^(views?|track|learn|news|search-miss|log\/err|ads\/.+|promos\/.+|i18n\/missing|presence|boats\/\d+\/live|me\/(lang|keep|trip|notes\/read)|sent\/.+|upload)$/;

/**
 * Gathers the words from the places where the app may speak: messages that are on, open dialogs
 * and sheets, notes beside fields and status lines. Notes and status lines are read whether they
 * are new or old, so the row has to empty them before each answer.
 */
const says = (): string =>
  [
    ...document.querySelectorAll<HTMLElement>(
      '#toast.on, #k26un.on, .field-e, dialog[open], .sheet.on, #qzw [role="status"], .view.on .ck-e',
    ),
  ]
    .map(({ innerText }) => innerText)
    .join(' ');

/** What people type into a field that is empty. */
function typedInto({ type, name, inputMode, dataset: { kind = '' } }: HTMLInputElement): string {
  // The words are looked for in the name, the kind, the type and the inputMode together, so a
  // field whose name tells nothing can still be known by its type.
  const is = (words: RegExp): boolean => words.test(`${name} ${kind} ${type} ${inputMode}`);
  // The order of these tests decides where several fit: a field named code with the inputMode
  // numeric gets 123456 here, and would get 7 from the last line.
  if (is(/code/)) return '123456';
  if (is(/phone|tel|login/)) return '0712345678';
  if (is(/mail/)) return 'some@one.example';
  if (is(/link|url/)) return 'https://one.example/a';
  // Date and time fields take only text in these forms; the browser turns anything else into an
  // empty value.
  if (type === 'date') return townDay(5);
  if (type === 'time') return '10:00';
  if (type === 'datetime-local') return `${townDay(5)}T10:00`;
  return is(/number|numeric|decimal|pct|_id/) ? '7' : 'Seven of us';
}

/**
 * The elements of a form include selects, text areas, buttons and fieldsets as well. They are
 * typed as inputs for short, so checked, for one, is undefined on a select.
 */
type Field = HTMLInputElement;

/** What is to be filled in before this sends. Some write without a form; what is sent as soon as it is chosen is no part of that. */
const fieldsOf = (from: HTMLElement): Field[] =>
  from.closest('form')
    ? ([...from.closest('form')!.elements] as Field[])
    : [
        ...(from
          .closest('.sheet, #qzw')
          ?.querySelectorAll<Field>(
            ':is(input, select, textarea):not(form *, [data-on-change], [type="search"])',
          ) ?? []),
      ];

/**
 * Keeps one pair for each field, in the order of the page, so two snapshots are equal only if no
 * field has come, gone or changed. For a select the pair is [undefined, value].
 */
const standsIn = (from: HTMLElement): unknown[] =>
  fieldsOf(from).map(({ checked, value }) => [checked, value]);

/**
 * Adds what is missing: text that the screen or a helper has put in stays, like the 1234 from
 * brings. Checkboxes are different and are ticked whatever they were before.
 */
function fillIn(from: HTMLElement): void {
  for (const field of fieldsOf(from) as (Field | HTMLSelectElement)[]) {
    // Has to come before the next line, which passes over hidden fields.
    if (field.name === 'photo' && field.type === 'hidden') field.value ||= 'photo.jpg';
    if (/hidden|fieldset|button|submit/.test(field.type)) continue;
    if (field.type === 'file') {
      // What is sent as soon as it is chosen is no part of the form.
      if (field.required || !field.dataset.onChange) chooseFile(field as Field);
    } else if (field.type === 'checkbox') (field as Field).checked = true;
    else if (field.type === 'radio')
      (field as Field).checked ||= !from.querySelector(`[name="${field.name}"]:checked`);
    else if (field instanceof HTMLSelectElement) field.value ||= field.options[1]?.value ?? '';
    else field.value ||= typedInto(field);
    // A value set by script fires no event, so handlers that react to typing or choosing would
    // miss it. The events bubble, so handlers further up the document hear them too.
    for (const event of ['input', 'change']) field.dispatchEvent(new Event(event, { bubbles: true }));
  }
}

/**
 * Runs at the start of a row and after a write that was kept on the phone, so that the next
 * opening begins from one known screen and not from a form with old text in it.
 */
function leaveAll(): void {
  // Nobody has to say that they leave what they have typed.
  for (const one of document.querySelectorAll('[data-unsent]')) one.removeAttribute('data-unsent');
  leaveScreens();
  run(['go', 'ramani']);
}

/** A form may have no box of its own. */
const isShown = (one: HTMLElement | null): boolean =>
  Boolean(one?.checkVisibility({ visibilityProperty: true }) && !one.closest('[inert]'));

/** The button or form that sends, as it stands there now. */
const sender = (name: string): HTMLElement | undefined =>
  [
    ...document.querySelectorAll<HTMLElement>(
      `:is([data-on-submit*='["${name}"'], [data-tap*='["${name}"'], [data-on-change*='["${name}"'])`,
    ),
  ].findLast(one => isShown(one) || isShown(buttonOf(one)));

/** Looks often: most of what is waited for here comes within some milliseconds. */
const soon = <T>(what: () => T, message = '') => expect.poll(what, { message, interval: 5 });

/**
 * The last parameter is the text of the button used before. A step may lead to a sender of the
 * same name, as in carePhoneGo > carePhoneGo; without the comparison the old button would be found
 * at once and used twice.
 */
async function shown(name: string, opened: string, before?: string): Promise<HTMLElement> {
  const isThere = (): boolean => {
    // What lies in closed details is not visible, so sender would not find it. They are opened at
    // each look, because the screen may be drawn anew in between.
    for (const closed of document.querySelectorAll('details')) closed.open = true;
    return sender(name) !== undefined && sender(name)!.innerText !== before;
  };
  // The poll yields words instead of a yes or no, so a failure tells which screen was opened and
  // what it said.
  await soon(() => (isThere() ? 'is there' : `${opened} shows: ${says()}`)).toBe('is there');
  return sender(name)!;
}

/**
 * In a form, a button without a type submits just as one with the type submit does, so both are
 * looked for. Anything but a form is its own button.
 */
const buttonOf = (from: HTMLElement): HTMLElement =>
  from instanceof HTMLFormElement
    ? from.querySelector<HTMLElement>('[type="submit"], button:not([type])')!
    : from;

/** Somebody taps it or, where a choice sends, chooses the same again. */
function use(one: HTMLElement): void {
  const { type } = one as Field;
  // A form is sent through its button, so the browser's checks of the fields and a disabled button
  // count as they do for a person.
  if (one instanceof HTMLFormElement || !one.dataset.onChange) return buttonOf(one).click();
  if (type === 'checkbox' || type === 'radio') {
    // A click on a ticked radio fires no change, and on a ticked checkbox it would choose the
    // opposite. The tick is therefore taken off silently, and the click sets it again and fires
    // the event.
    (one as Field).checked = false;
    return one.click();
  }
  if (type === 'file') chooseFile(one as Field);
  else if (one instanceof HTMLSelectElement) one.selectedIndex = one.options.length - 1;
  else (one as Field).value = typedInto(one as Field);
  // Setting a file, an index or a value fires nothing by itself; this event brings the choice to
  // its handler.
  one.dispatchEvent(new Event('change', { bubbles: true }));
}

const rest = (ms: number): Promise<unknown> => new Promise(done => setTimeout(done, ms));

/** Files go out by another way, on which they meet the same answers here. */
class FilesOut {
  /**
   * Empty, so that handlers for progress can be hung on it; this class calls none of them.
   */
  readonly upload = {};
  readonly #headers: Record<string, string> = {};
  /**
   * Its signal goes to fetch with the upload. The case in which nothing comes ends only by an
   * abort, so without the signal an upload would wait for ever there.
   */
  readonly #stop = new AbortController();
  #road = ['', ''];
  status = 0;
  responseText = '';
  onload?(): void;
  onerror?(): void;
  onloadend?(): void;
  /**
   * Sends nothing yet: the method and the address wait here for send.
   */
  open(...road: [method: string, url: string]): void {
    this.#road = road;
  }
  setRequestHeader(name: string, value: string): void {
    this.#headers[name] = value;
  }
  abort(): void {
    this.#stop.abort();
  }
  async send(body: FormData): Promise<void> {
    const [method, url] = this.#road;
    const sent = { method, body, headers: this.#headers, signal: this.#stop.signal };
    try {
      // Looks fetch up on window at the moment of sending, so the upload passes through whatever
      // the row has put there, as other requests do.
      const answer = await window.fetch(url!, sent);
      // Both fields have to be set before onload is called, since that is when a handler may read
      // them.
      Object.assign(this, { status: answer.status, responseText: await answer.text() });
      this.onload?.();
    } catch {
      // Comes for a broken line and for an abort alike. An answer with a bad status is no failure
      // here: it goes to onload with its status.
      this.onerror?.();
    }
    this.onloadend?.();
  }
}
// Holds for the whole file: unlike fetch and the timer, it is not put back after a test.
Object.assign(window, { XMLHttpRequest: FilesOut });

/** A file that somebody chooses. */
function chooseFile(field: HTMLInputElement): void {
  // A file field takes only a FileList, which cannot be built directly; a DataTransfer is the way
  // to get one.
  const chosen = new DataTransfer();
  chosen.items.add(new File([PHOTO], 'photo.png', { type: 'image/png' }));
  field.files = chosen.files;
}

// Whoever is asked says yes, or some words.
window.confirm = () => true;
window.prompt = () => 'boat, sea';
// Whoever is asked where they are is on the dunes of Shela.
navigator.geolocation.getCurrentPosition = found =>
  found({ coords: { latitude: -2.2717, longitude: 40.902, accuracy: 5 } } as GeolocationPosition);
/**
 * The page's own functions, taken before a row replaces them. The replacement fetch hands on to
 * this one what it lets through, and the shortened timer uses later; going through window there
 * would only call the replacement again.
 */
const { fetch, setTimeout: later } = window;
// The replaced fetch is still in place when a row ends, and the timer too if it fails midway. The
// next row signs in and makes its data before it replaces anything, and for that it needs the real
// ones.
afterEach(() => {
  window.fetch = fetch;
  window.setTimeout = later;
});

/**
 * Set by as() and read by the helpers when they run, never while the table is built. It changes
 * together with the session, which belongs to this one town.
 */
let town: ReturnType<typeof freshTown>;
let session: Awaited<ReturnType<typeof town.as>> | undefined;

async function as(person: string): Promise<void> {
  const email = `${person}@zandrel.example`;
  // The rows of one person follow each other, so they find the session and go on in the same town.
  // A new town comes with another person, or when a row has left the page without a token.
  if (session?.user.email === email && SV.token) return;
  // What was made belongs to the old town. If it were kept, its ids and codes would name data that
  // the new one does not have.
  made = {};
  town = freshTown('whole');
  session = await town.as(email);
  // The token has to be in place before svInit, so that the link starts in this person's name.
  SV.token = session.token;
  await svInit();
  // Loaded late, it would lie over the next screen.
  await prepare(['openAccount']);
}

/**
 * One test for each thing that sends: ownSail with k23Flip and k23Leave gives two rows with the
 * same opening. The order of the table is kept, so the rows of a person stay together and a change
 * of person comes as rarely as it can.
 */
const rows = Object.entries(WRITES).flatMap(([person, screens]) =>
  screens.flatMap(([opens, ...sends]) => sends.map(name => [name, person, opens] as const)),
);

test.each(rows)(
  '%s, as %s: every bad answer is told, and nothing is lost or sent twice',
  async (way, person, opens) => {
    // From payOrder > payByPhone > payOrderGo come the steps payOrder and payByPhone, and the last
    // name is the one under test. A name without an arrow has no steps.
    const steps = way.split(' > ');
    const name = steps.pop()!;
    const open = async (): Promise<void> => {
      const action = typeof opens === 'function' ? await opens() : opens;
      // Some openings return nothing, because they have already brought up the screen themselves.
      if (action) await run(action);
      // Serves only the message when something does not show. After each step, that step becomes
      // the place from which the next one is expected.
      let [from]: readonly [string, ...unknown[]] = action ?? [name];
      let before: string | undefined;
      for (const step of steps) {
        const one = await shown(step, from, before);
        fillIn(one);
        // Read before the tap, since the button may be changed or gone afterwards.
        before = one.innerText;
        use(one);
        from = step;
      }
      await shown(name, from, before);
    };
    await as(person);
    leaveAll();
    // Opened while the real fetch is still in place, because the data that the screen needs must
    // truly be made in the town.
    await open();
    // Looked up at each use and not kept, since the screen may draw its button or form anew after
    // an answer.
    const here = (): HTMLElement => sender(name)!;
    fillIn(here());
    // Taken after filling in and before the first sending, as the measure for the comparison at
    // the end of each case.
    const typed = standsIn(here());
    // Holds the method, path and Idempotency-Key of what was sent. Six attempts at one wish with
    // an unchanged key leave one entry; a new key makes a second.
    const keys = new Set<string>();
    // Turns true once the app has kept a write on the phone instead of leaving it to the person to
    // send again. For such a write each attempt is a wish of its own.
    let isSmall = false;

    for (const [what, [comes, told]] of Object.entries(BAD)) {
      // A message left from the case before could satisfy the next check before the new answer has
      // come.
      for (const said of document.querySelectorAll('#toast, #k26un')) said.classList.remove('on');
      // Status lines that hold a button or a field are spared, because emptying them would remove
      // these controls, too.
      for (const said of document.querySelectorAll(
        '.field-e, .sheet [role="status"]:not(:has(button, input, select)), #qzw [role="status"]:not(:has(button, input, select))',
      ))
        said.textContent = '';
      let came = false;
      window.fetch = (input, init = {}) => {
        // Keeps what stands between /api/ and the question mark: an address ending in
        // /api/orders/7/pay?x=1 gives orders/7/pay. An address outside the API gives an empty
        // path.
        const path = String(input).split('/api/')[1]?.split('?')[0] ?? '';
        // Reads, requests outside the API and what the app sends by itself go on to the real
        // fetch. Their signal is taken off, so a timer shortened below cannot break them off.
        if (!path || (init.method ?? 'GET') === 'GET' || UNASKED.test(path))
          return fetch(input, { ...init, signal: null });
        // What was refused may rightly be asked for in another way.
        if (!came || what !== 'a refusal')
          keys.add(`${init.method} ${path} ${new Headers(init.headers).get('Idempotency-Key')}`);
        // Ends the tapping below. Under a refusal it also ends the noting of keys, so there only
        // the first request counts.
        came = true;
        // The app's own signal is passed on, because the case in which nothing comes ends only
        // when the app gives up.
        return comes(init.signal);
      };
      // Only waits of exactly 30,000 or 120,000 ms are cut, to 10 ms; other timers keep their
      // length. If the app waited for any other time, it would run in full here.
      if (what === 'nothing for half a minute')
        window.setTimeout = ((work: () => void, ms = 0) =>
          later(work, ms === 30_000 || ms === 120_000 ? 10 : ms)) as typeof setTimeout;
      // Some read a price first, and some ask whether it is meant.
      for (let taps = 0; !came && taps < 20; taps++) {
        use(here());
        // Up to 40 pauses of 5 ms, so about 200 ms for each of at most 20 taps. The waiting ends
        // early once something was sent, or when the button carries data-sure: it asks whether it
        // is meant, and the next tap follows at once as the yes.
        for (let i = 0; !came && i < 40 && !buttonOf(here())?.dataset.sure; i++) await rest(5);
      }
      // Without this check a screen that sends nothing would only fail later, on a message that
      // never comes. Here the failure names the case and repeats what the screen says, such as a
      // field that it still wants.
      expect(came, `${what}: nothing was sent. ${says()}`).toBe(true);
      await soon(says, what).toMatch(told);
      // What the app has put aside to send later, without what it sends by itself. It is taken out
      // at once, so that it cannot reach the town when the real fetch is back.
      const kept = outbox().filter(entry => !unasked(entry));
      for (const entry of kept) drop(entry);
      // Back to full length before the waits that follow, since only the case in which nothing
      // comes needs short timers.
      window.setTimeout = later;
      // The answer 401 has ended the session here. Signing in again may need true answers from the
      // town, so the real fetch is put back first; the next case replaces it again.
      if (!SV.token) {
        window.fetch = fetch;
        await soon(says, 'the way to the sign-in').toContain('Continue with email');
        // Goes on with the session that as() was given, so the person and the town stay the same.
        // The screen is expected to be there again after this, and is opened anew only if its
        // sender is gone.
        await v34Done(session!);
        if (!sender(name)) await open();
        // A switch stands as the town knows it.
        if (isSmall) keys.clear();
      }
      // For the person a kept write is done, so there is no form left to compare. The screen is
      // opened and filled in afresh, and the loop goes on with the next answer.
      if (kept.length) {
        // It goes out with the signal: whoever wants the same again says so anew.
        isSmall = true;
        // Three kept writes in a row are three wishes, each of which may have a key of its own.
        // Clearing the set lets the last wish stand alone at the final count.
        keys.clear();
        leaveAll();
        await open();
        fillIn(here());
        continue;
      }
      if (!sender(name)) await open();
      // A button that stayed disabled or busy after a bad answer would leave no way to try again.
      const isHeld = (): boolean => buttonOf(here()).matches(':disabled, [aria-busy="true"]');
      await soon(isHeld, what).toBe(false);
      // The sender may be away for a moment while the screen is drawn anew; the poll then gets
      // undefined and looks again. In the end each field must stand as it did before the first
      // attempt.
      await soon(() => sender(name) && standsIn(here()), what).toEqual(typed);
    }
    // Exactly one: an empty set would mean that no attempt was noted since the last clearing, and
    // two entries that a repeated attempt went out as a new wish.
    expect([...keys], 'one wish is one request').toHaveLength(1);
  },
);

// Unlike the rows above, this opens the checkout only once. After the sign-in its button has to
// come back without the test asking for the screen again.
test('a checkout whose sign-in has ended goes on after the next one', async () => {
  await as('guest');
  leaveAll();
  const sid = await dhow();
  // The cart gets this one line in place of whatever the guest's rows have left in it, so the
  // checkout has something to go on with.
  V30.cart = [{ id: `srv-${sid}`, sid, key: 'dhow', qty: 1, date: townDay(5), note: '' }];
  saveCart();
  await run(['v42Checkout', 2]);
  await shown('v42CkNext', 'v42Checkout');
  sessionEnds();
  // The button has to be gone before the sign-in. Otherwise the last check could find the old one
  // and would prove nothing.
  await soon(() => sender('v42CkNext')).toBeUndefined();
  await v34Done(session!);
  await shown('v42CkNext', 'v34Done');
});
