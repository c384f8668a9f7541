/*
 * Arranges a pretend town so that people with different work have something waiting for them, then
 * hands `writes` a table of the actions to try there, grouped by the person who acts. A row starts
 * with the way to its screen: an action as it stands, or a function that prepares the town first.
 * Such a function either returns the action that opens the screen or opens the screen itself and
 * returns nothing. The names behind it are the actions of that screen. The functions change the
 * town's records and the app's own S and BT, so order matters within each of them.
 */
import type { Town } from '../../local-server/store/town';
import { sosWaits } from '../../src/boats/taxi/ride';
import type { BoatRide } from '../../src/boats/taxi/types';
import type { CarryWork } from '../../src/market/delivery/types';
import type { OrderAnswer } from '../../src/market/types';
import { forgetReads } from '../../src/server/requests/layers/read-cache';
import { SV } from '../../src/server/state';
import { townDay } from '../../src/shell/calendar/dates';
import { now } from '../../src/shell/clock';
import { type Action, run } from '../../src/shell/operations-table';
import { S } from '../../src/shell/state';
import { BT } from '../../src/town/boats/boat-quote';
import { leavesOn, TIMETABLE } from '../../src/town/boats/timetable';
import { writes } from './each-bad-answer';
import { errand, first, guestAsks, make, ownShop, PIPE, session, shows, team, town } from './people';
import { says, shown, soon } from './screen';

const ACROSS = { from: 'shela', to: 'zandrel-main', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };

/** The boat that brings people home on workdays. */
const SHARED = 17;
/**
 * The times are compared as text, which works for hours of two digits: '17:00' is longer than '17'
 * and so passes, '16:45' does not. HOME and LATER are the first two that pass, in the order of the
 * timetable.
 */
const [HOME, LATER] = TIMETABLE.filter(({ depart }) => depart > '17');

/** A captain whom a guest asks for a boat. */
async function taxi(): Promise<Action> {
  // This has to stand before the guest asks, so that it already holds when the ride is made.
  await town.set({ playing: { captains: 'silent' } });
  S.gps = { lat: -2.295, lng: 40.9178, acc: 5, at: now() };
  const wish = { from: 'shela', to: 'zandrel-main', class: 'sail', kind: 'private', seats: 1, pay: 'cash' };
  await guestAsks('boats/rides', wish);
  return ['openBoat', 'shela', undefined, { tab: 'captain' }];
}

/** A shared boat and a rider who has called, both at the captain's who is online. */
async function sailsToday(): Promise<Action> {
  // The ride is made first, because the records read next must already hold it; its code is how it
  // is found among them.
  const { code } = await guestAsks<BoatRide>('boats/rides', ACROSS);
  const { rides = [], boats = [] } = (await town.records()) as Town;
  const shared = boats.find(({ id }) => id === SHARED)!;
  const coming = { status: 'accepted', boat: SHARED };
  // Both lists go back whole with one entry changed in each, so the other boats and rides stay as
  // they were. The key in `departed` joins the sailing's id and the day, so it speaks of today's
  // HOME sailing and of no other day's.
  await town.set({
    boats: boats.map(one => (one === shared ? { ...one, owner: SV.user!.id } : one)),
    rides: rides.map(one => (one.code === code ? { ...one, ...coming } : one)),
    departed: { [`${HOME!.id} ${townDay()}`]: 'onboard' },
  });
  BT.cap.boat = SHARED;
  // BT outlives this function, so the captain may be online already; the action runs only when
  // that is still to be done.
  if (!BT.cap.online) await run(['btCapOnline', true]);
  return ['openBoat', 'shela', undefined, { tab: 'captain' }];
}

/** A kitchen with a new order. */
async function cooks(): Promise<Action> {
  await town.set({ playing: { stops: 'new' } });
  const { id: item_id } = await first('provider/items');
  // The slot is noon tomorrow, so it lies ahead at whatever hour the test runs.
  const wish = { item_id, qty: 1, food_slot: `${townDay(1)} 12:00` };
  const { code } = (await guestAsks<OrderAnswer>('orders', wish)).order;
  const drop = { kind: 'house', text: 'Blue door', area: 'Shela', when: '' };
  // The same code stands in both lists: the order is paid for, and it is also the one to be
  // brought to the house.
  await guestAsks('shop/pay', { codes: [code], deliver: [code], phone: '0700000001', drop });
  // The town gets time to work through the payment before the kitchen is opened.
  await town.wait(4000);
  return ['v346Kitchen', 'orders'];
}

/** Somebody who is asked to come and mind children. */
async function asked(): Promise<Action> {
  // The worker is looked up under the same service that the request names below, so the two fit
  // together.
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

/** A pipe has burst. */
async function called(): Promise<Action> {
  return ['v329CallSee', (await guestAsks<{ id: number }>('callouts', PIPE)).id];
}

/** Somebody who has said that they come. */
async function comes(): Promise<Action> {
  const { id } = await guestAsks<{ id: number }>('callouts', PIPE);
  // The guest's call must exist before it can be taken, since its id is part of the path. The same
  // id then opens it.
  await make(`callouts/${id}/take`, {});
  return ['v329CallSee', id];
}

/** The same, when a runner has it. */
async function carries(): Promise<Action> {
  const { food_staff = [] } = (await town.records()) as Town;
  // An errand is given to a member of the staff by the id of their staff record, which is not
  // their user id. Somebody who is signed in but not on the staff makes this line throw.
  const staff_id = food_staff.find(({ user_id }) => user_id === SV.user!.id)!.id;
  await make(`team/errands/${await errand()}`, { staff_id }, await team());
  return ['v346Jobs'];
}

/** A runner at the guest's door, who names their code. */
async function brings(): Promise<void> {
  const { open, mine } = (await session!.ask('GET', 'work/deliveries')) as CarryWork;
  // A delivery already in hand is used again, and only without one is the first open one taken.
  // When both lists are empty, `open[0]` is undefined and the row fails here.
  if (!mine.length) await make(`work/deliveries/${open[0]!.code}/take`, {});
  await run(['qzwCarry']);
  // The fields can be filled only once the sheet with its button is drawn, hence the wait. As the
  // sheet stays open with the code in it, nothing is returned for opening it.
  await shown('cyDrop', 'qzwCarry');
  for (const field of document.querySelectorAll<HTMLInputElement>('#qzw input')) field.value = '1234';
}

/** Food for the guests of a trip. */
async function meal(): Promise<void> {
  await run(['v346Captain']);
  // The number goes into the form that is open now. Opening the screen once more could draw the
  // form anew and lose it, so no action is returned.
  const form = await shown('v346CaptainGo', 'v346Captain');
  form.querySelector<HTMLInputElement>('input')!.value = '2';
}

/** A ride whose captain comes. */
async function fetched(): Promise<Action> {
  await town.set({ playing: { captains: 'silent' } });
  const wish = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1, pay: 'mpesa' };
  // Here the signed-in person asks for the ride, not the guest as in `taxi`, because the call for
  // help belongs to the one who rides.
  const { code } = await make<BoatRide>('boats/rides', wish);
  const { rides = [], boats = [] } = (await town.records()) as Town;
  // Which boat comes does not matter, so the first one in the town serves.
  const coming = { status: 'accepted', boat: boats[0]!.id };
  await town.set({ rides: rides.map(one => (one.code === code ? { ...one, ...coming } : one)) });
  // An earlier call for help would go out by itself.
  sosWaits.remove();
  return ['btRideOpen', code];
}

/** The call for help on it. */
async function alarmed(): Promise<void> {
  // `fetched` only returns its action, so it is run here to open the ride before the button is
  // looked for.
  await run(await fetched());
  (await shown('btSOS', 'btRideOpen')).click();
  // Calling the alarm off needs one that has gone out, so this waits until the app has said so.
  await soon(says).toContain('is alerted');
}

/** A captain who has found somebody for their boat. */
async function withCrew(): Promise<Action> {
  await make('me/work', { roles: ['babysitter', 'captain'] });
  // The search runs first and gives the id; the list of the crew then holds this one person.
  await make('me/work/crew', { crew: [(await first('work/find?q=an')).id] });
  await run(['v328Work']);
  // `wkGo` moves between the tabs, so they have to be drawn before it is returned.
  await soon(() => document.querySelector('#qzwTabs button')).toBeTruthy();
  return ['wkGo', 3];
}

/** Papers of somebody who works, one of them not checked yet. */
async function papers(): Promise<Action> {
  const { work_files = [] } = (await town.records()) as Town;
  const paper = { id: 7, kind: 'id_front', status: 'waiting', number: '', expires: '', note: '' };
  // Each work file gets the same single paper in place of those it had, so it does not matter
  // which of them belongs to the person signed in.
  await town.set({ work_files: work_files.map(one => ({ ...one, docs: [paper] })) });
  // The records were changed past the app, so an answer it kept from an earlier read would still
  // lack the paper.
  forgetReads();
  await run(['v328Work']);
  await soon(() => document.querySelector('#qzwTabs button')).toBeTruthy();
  return ['wkGo', 6];
}

// Names joined by '>' are one chain: 'foodRefuse > foodRefuseGo' needs the first action to reach
// the second, and a name may follow itself. The table is built when the file loads, and with it
// the choice in its last row: on a day when LATER does not sail, `sailsToday` is followed by
// btCapSt and btCapBack alone, since the other two need that sailing.
writes({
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
    [async () => ['qzwPapers', await ownShop()], 'p3Doc', 'p3Verify', 'p3MakeH > p3Health'],
    [async () => ['studioOpen', await ownShop(), 'settings'], 'stuDelete'],
  ],
  nanny: [
    [fetched, 'btSOS'],
    [alarmed, 'btSosOff'],
    [asked, 'k26Answer', 'declineHireAsk'],
    [['v328Work'], 'wkNow'],
    [['v328Work'], 'wkDays', 'wkPref', 'wkEvening'],
    [papers, 'wkDoc', 'wkDocDel', 'wkVideoCall'],
    [
      shows('me/work/earnings', { day: townDay(), what: 'Two children', amount: '900' }, ['v329Earn']),
      'eaDel',
    ],
    [withCrew, 'wkCrew'],
  ],
  plumber: [
    [called, 'v329Take'],
    [comes, 'giveCallOutBack'],
  ],
  captain: [
    [['reqOffer', 1], 'reqOfferGo'],
    [['airportOpen'], 'airportBook'],
    [['v330Catch'], 'v330CatchGo'],
    [['openBoat', 'shela', undefined, { tab: 'now' }], 'btRequest'],
    [['k21Board'], 'k21Post', 'k21Reply'],
    [['v3Landed'], 'catchLanded', 'catchLater'],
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
    [['v346Errand'], 'v346ErrandGo'],
    [['v3Gift'], 'v3GiftGo'],
    [['v3Fish'], 'v3Pre'],
    [['v42Settings'], 'v321Mem', 'pkAdd'],
    [['v321Card'], 'v321CardNew'],
    [['carePhone'], 'carePhoneGo', 'carePhoneGo > carePhoneGo'],
    [['careDelete'], 'careDeleteGo'],
    [['v314Club'], 'v314Sw'],
    [['v330Creators'], 'v330CrApply'],
    [['v321Morning'], 'v321MorningSet'],
    [['xProfileEdit'], 'xProfileGo'],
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
    [['k23Start', 'shared'], 'k23Make'],
    [taxi, 'btCapAccept'],
    [meal, 'v346CaptainGo'],
    [sailsToday, 'btCapSt', 'btCapBack', ...(leavesOn(LATER!, townDay()) ? ['btCapRun', 'btCapOff'] : [])],
  ],
});
