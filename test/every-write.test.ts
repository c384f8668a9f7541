import { afterEach, expect, test } from 'vitest';
import type { Town } from '../local-server/store/town';
import { PHOTO } from '../local-server/testing/photo';
import { installAdverts } from '../src/adverts/install';
import { installBoats } from '../src/boats/install';
import type { Sail, SailList } from '../src/boats/sails/types';
import type { BoatRide } from '../src/boats/taxi/types';
import { installBusiness } from '../src/business/install';
import { installCommunity } from '../src/community/install';
import { installConditions } from '../src/conditions/install';
import { installDiscover } from '../src/discover/install';
import { installExplore } from '../src/explore/install';
import { installHire } from '../src/hire/install';
import { installMap } from '../src/map/install';
import { saveCart } from '../src/market/cart/cart';
import { installMarket } from '../src/market/install';
import type { PayRequest } from '../src/market/pay-requests/types';
import type { Split } from '../src/market/split/types';
import type { Order, OrderAnswer } from '../src/market/types';
import { installMe } from '../src/me/install';
import { v34Done } from '../src/me/sign-in/signed-in';
import { installMedia } from '../src/media/install';
import { installPlaces } from '../src/places/install';
import { V30 } from '../src/places/state';
import type { ServerItem } from '../src/places/types';
import { installPlan } from '../src/plan/install';
import { sessionEnds } from '../src/server/account/person';
import { installServer } from '../src/server/install';
import { svInit } from '../src/server/link/start';
import { SV } from '../src/server/state';
import { closeOverlay, openOverlays } from '../src/shell/back/overlays';
import { townDay } from '../src/shell/calendar/dates';
import { now } from '../src/shell/clock';
import { type Action, prepare, run } from '../src/shell/operations-table';
import { closeSheet } from '../src/shell/sheets/sheets';
import { S } from '../src/shell/state';
import { installStaff } from '../src/staff/install';
import { installTown } from '../src/town/install';
import { installWizard } from '../src/wizard/install';
import { openWith } from './frame';
import { freshTown } from './town';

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
);

/** What opens a screen; for some the town has to be asked what is there to open. */
type Opening = Action | (() => Promise<Action>);

/** The first of what the town has there for whoever is signed in. */
async function first(
  path: string,
): Promise<{ id: number; code: string; token: string; item: { id: number } }> {
  const answer = (await session!.ask('GET', path)) as object;
  return [answer, ...Object.values(answer)].find(Array.isArray)![0];
}

/** What was made for the rows of whoever is signed in: once, also where a screen is opened again. */
let made: Record<string, unknown> = {};

async function make<T>(path: string, body: object, who = session!): Promise<T> {
  const what = `${path} ${JSON.stringify(body)}`;
  made[what] ??= await who.ask('POST', path, body);
  return made[what] as T;
}

/** Opens a screen that shows something which was just made. */
const shows =
  (path: string, body: object, opens: Action): Opening =>
  async () => {
    await make(path, body);
    return opens;
  };

/** What a guest asks of whoever is signed in. */
const guestAsks = async <T>(path: string, body: object): Promise<T> =>
  make(path, body, await town.as('guest@zandrel.example'));

const orders = async (item_id: number, date_for: string): Promise<Order> =>
  (await make<OrderAnswer>('orders', { item_id, qty: 2, date_for })).order;

/** An order that waits for its money. */
async function waits(): Promise<Action> {
  const order = await orders((await first('orders')).item.id, townDay(3));
  await run(['v42Trips', 0]);
  return ['orderSheet', order];
}

/** A listing that is booked for a day. */
async function dhow(): Promise<number> {
  const items = (await session!.ask('GET', 'items?limit=500')) as ServerItem[];
  return items.find(({ title }) => title === 'Sunset dhow sail from Shela')!.id;
}

/** Somebody who sails in some days, whatever hour it is. */
async function sailing(): Promise<Action> {
  const { code } = await orders(await dhow(), townDay(4));
  await run(['v42Trips', 0]);
  await soon(() => document.body.innerText).toContain(code);
  return ['v42Trips', 0];
}

/** What a deposit has left. */
async function deposit(): Promise<Action> {
  const { code } = await orders(await dhow(), townDay(6));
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
  const bill = { title: 'Dinner', amount: 900 };
  return ['v3PayReq', (await make<PayRequest>(`chats/${id}/payreq`, bill, await captain())).id, id];
}

/** Somebody would like to be their friend. */
async function befriended(): Promise<Action> {
  const { people } = (await town.records()) as Town;
  await make('friends', { code: people.find(({ id }) => id === SV.user!.id)!.friend_code }, await captain());
  return ['openLiveSheet'];
}

/** A boat that has brought its guest. */
async function ridden(): Promise<Action> {
  const wish = { from: 'shela', to: 'zandrel-main', class: 'slow', kind: 'private', seats: 1, pay: 'mpesa' };
  const { code } = await make<BoatRide>('boats/rides', wish);
  const { rides = [] } = (await town.records()) as Town;
  await town.set({ rides: rides.map(one => (one.code === code ? { ...one, status: 'completed' } : one)) });
  return ['btRideOpen', code];
}

/** A sail that somebody has started for their friends. */
async function ownSail(): Promise<Action> {
  const wish = { kind: 'sunset', day: townDay(5), at: '16:30', jetty: 'Shela jetty' };
  return ['k23Open', (await make<Sail>('sails', { ...wish, mode: 'private', my_seats: 1 })).token];
}

/** A paid seat on a sail, which may be called off. */
async function seat(isOff = false): Promise<Action> {
  const { sails } = (await session!.ask('GET', `sails?day=${townDay(isOff ? 1 : 2)}`)) as SailList;
  const { token } = sails.find(({ sample, left, mine }) => !sample && left > 0 && !mine) ?? { token: '' };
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

const PIPE = { role: 'plumber', place: 'Blue door', area: 'Shela', phone: '0712345678', note: '' };

/** A pipe has burst. */
async function called(): Promise<Action> {
  return ['v329CallSee', (await guestAsks<{ id: number }>('callouts', PIPE)).id];
}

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
  ],
  kitchen: [
    [cooks, 'v346Stage', 'foodRefuse > foodRefuseGo'],
    [['v346Kitchen', 'limits'], 'v346Limits'],
    [['v346Kitchen', 'menu'], 'v346Dish'],
  ],
  runner: [[['qzwCarry'], 'cyTake']],
  nanny: [
    [asked, 'k26Answer', 'declineHireAsk'],
    [['v328Work'], 'wkNow'],
  ],
  plumber: [[called, 'v329Take']],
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
  ],
  admin: [
    [['v345Open'], 'v345Flip'],
    [async () => ['promoEdit', (await first('team/promos')).id], 'promoHide'],
    [['k26Samples'], 'k26SamplesSet'],
    [['agentSheet'], 'agentCode'],
    [['v34BizEdit', 'salim-and-brothers'], 'v34BizSave'],
    [['v31Biz', 'kikoi-kona'], 'v35Invite'],
    [['k26List'], 'k26Draft', 'k26Conf'],
    [['k26Missing'], 'k26TraTeam'],
    [['evEdit', 1], 'evSave'],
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
  ],
};

const answer = (status: number, error: string): Response =>
  new Response(JSON.stringify({ error }), { status });

/** What may come in place of an answer, and what the screen says then. The last one is an answer: the server has said no. */
const BAD: Record<string, [comes: (stop?: AbortSignal | null) => Promise<Response>, says: RegExp]> = {
  'a broken line': [() => Promise.reject(new TypeError('Failed to fetch')), /No answer/],
  'nothing for half a minute': [
    stop => new Promise((_, fail) => stop!.addEventListener('abort', () => fail(stop!.reason))),
    /No answer/,
  ],
  'the page of a Wi-Fi': [async () => new Response('<html>Sign in here'), /No answer/],
  'a server in trouble': [async () => answer(500, 'Out of order'), /Out of order|No answer/],
  'the end of the sign-in': [async () => answer(401, 'Sign in first'), /You were signed out/],
  'a refusal': [async () => answer(409, 'Somebody was faster'), /Somebody was faster/],
};

/** What the app sends by itself. */
const UNASKED =
  /^(views?|track|learn|news|search-miss|log\/err|ads\/.+|promos\/.+|i18n\/missing|presence|boats\/\d+\/live|me\/(lang|keep|trip|notes\/read)|sent\/.+|upload)$/;

const says = (): string =>
  [
    ...document.querySelectorAll<HTMLElement>(
      '#toast.on, #k26un.on, .field-e, dialog[open], .sheet.on, #qzwSt, .view.on .ck-e',
    ),
  ]
    .map(({ innerText }) => innerText)
    .join(' ');

/** What people type into a field that is empty. */
function typedInto({ type, name, inputMode, dataset: { kind = '' } }: HTMLInputElement): string {
  const is = (words: RegExp): boolean => words.test(`${name} ${kind} ${type} ${inputMode}`);
  if (is(/code/)) return '123456';
  if (is(/phone|tel|login/)) return '0712345678';
  if (is(/mail/)) return 'some@one.example';
  if (is(/link|url/)) return 'https://one.example/a';
  if (type === 'date') return townDay(5);
  if (type === 'time') return '10:00';
  if (type === 'datetime-local') return `${townDay(5)}T10:00`;
  return is(/number|numeric|decimal|pct|_id/) ? '7' : 'Seven of us';
}

type Field = HTMLInputElement;
const standsIn = (form?: HTMLFormElement): unknown[] =>
  [...((form?.elements ?? []) as Iterable<Field>)].map(({ checked, value }) => [checked, value]);

/** What is to be filled in before this sends: some write without a form. */
const fieldsOf = (from: HTMLElement): Iterable<Element> =>
  from instanceof HTMLFormElement
    ? from.elements
    : (from.closest('.sheet')?.querySelectorAll('textarea:not(form *)') ?? []);

function fillIn(from: HTMLElement): void {
  for (const field of fieldsOf(from) as Iterable<Field | HTMLSelectElement>) {
    if (/hidden|fieldset|button|submit/.test(field.type)) continue;
    if (field.type === 'file') {
      // What is sent as soon as it is chosen is no part of the form.
      if (field.required || !field.dataset.onChange) chooseFile(field as Field);
    } else if (field.type === 'checkbox') (field as Field).checked = true;
    else if (field.type === 'radio')
      (field as Field).checked ||= !from.querySelector(`[name="${field.name}"]:checked`);
    else if (field instanceof HTMLSelectElement) field.value ||= field.options[1]?.value ?? '';
    else field.value ||= typedInto(field);
    for (const event of ['input', 'change']) field.dispatchEvent(new Event(event, { bubbles: true }));
  }
}

function leaveAll(): void {
  // Nobody has to say that they leave what they have typed.
  for (const one of document.querySelectorAll('[data-unsent]')) one.removeAttribute('data-unsent');
  for (const id of openOverlays()) closeOverlay(id);
  for (const layer of ['sheet2', 'sheet'] as const) closeSheet(layer);
  run(['go', 'ramani']);
}

/** A form may have no box of its own. */
const isShown = (one: HTMLElement | null): boolean =>
  Boolean(one?.checkVisibility({ visibilityProperty: true }) && !one.closest('[inert]'));

/** The button or form that sends, as it stands there now. */
const sender = (name: string): HTMLElement | undefined =>
  [
    ...document.querySelectorAll<HTMLElement>(`[data-on-submit*='["${name}"'], [data-tap*='["${name}"']`),
  ].findLast(one => isShown(one) || isShown(buttonOf(one)));

/** Looks often: most of what is waited for here comes within some milliseconds. */
const soon = <T>(what: () => T, message = '') => expect.poll(what, { message, interval: 5 });

async function shown(name: string, opened: string, before?: string): Promise<HTMLElement> {
  const isThere = (): boolean => sender(name) !== undefined && sender(name)!.innerText !== before;
  await soon(() => (isThere() ? 'is there' : `${opened} shows: ${says()}`)).toBe('is there');
  return sender(name)!;
}

const buttonOf = (from: HTMLElement): HTMLElement =>
  from instanceof HTMLFormElement
    ? from.querySelector<HTMLElement>('[type="submit"], button:not([type])')!
    : from;

const rest = (ms: number): Promise<unknown> => new Promise(done => setTimeout(done, ms));

/** Files go out by another way, on which they meet the same answers here. */
class FilesOut {
  readonly upload = {};
  readonly #headers: Record<string, string> = {};
  readonly #stop = new AbortController();
  #road = ['', ''];
  status = 0;
  responseText = '';
  onload?(): void;
  onerror?(): void;
  onloadend?(): void;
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
      const answer = await window.fetch(url!, sent);
      Object.assign(this, { status: answer.status, responseText: await answer.text() });
      this.onload?.();
    } catch {
      this.onerror?.();
    }
    this.onloadend?.();
  }
}
Object.assign(window, { XMLHttpRequest: FilesOut });

/** A file that somebody chooses. */
function chooseFile(field: HTMLInputElement): void {
  const chosen = new DataTransfer();
  chosen.items.add(new File([PHOTO], 'photo.png', { type: 'image/png' }));
  field.files = chosen.files;
}

// Whoever is asked says yes.
window.confirm = () => true;
const { fetch, setTimeout: later } = window;
afterEach(() => {
  window.fetch = fetch;
  window.setTimeout = later;
});

let town: ReturnType<typeof freshTown>;
let session: Awaited<ReturnType<typeof town.as>> | undefined;

async function as(person: string): Promise<void> {
  const email = `${person}@zandrel.example`;
  if (session?.user.email === email && SV.token) return;
  made = {};
  town = freshTown('whole');
  session = await town.as(email);
  SV.token = session.token;
  await svInit();
  // Loaded late, it would lie over the next screen.
  await prepare(['openAccount']);
}

const rows = Object.entries(WRITES).flatMap(([person, screens]) =>
  screens.flatMap(([opens, ...sends]) => sends.map(name => [name, person, opens] as const)),
);

test.each(rows)(
  '%s, as %s: every bad answer is told, and nothing is lost or sent twice',
  async (way, person, opens) => {
    const steps = way.split(' > ');
    const name = steps.pop()!;
    const open = async (): Promise<void> => {
      const action = typeof opens === 'function' ? await opens() : opens;
      await run(action);
      let [from]: readonly [string, ...unknown[]] = action;
      let before: string | undefined;
      for (const step of steps) {
        const one = await shown(step, from, before);
        fillIn(one);
        before = one.innerText;
        buttonOf(one).click();
        from = step;
      }
      await shown(name, from, before);
    };
    await as(person);
    leaveAll();
    await open();
    const here = (): HTMLElement => sender(name)!;
    const form = here() instanceof HTMLFormElement ? (here() as HTMLFormElement) : undefined;
    fillIn(here());
    const typed = standsIn(form);
    const keys = new Set<string>();

    for (const [what, [comes, told]] of Object.entries(BAD)) {
      for (const said of document.querySelectorAll('#toast, #k26un')) said.classList.remove('on');
      document.querySelector('#qzwSt')?.replaceChildren();
      for (const said of document.querySelectorAll('.field-e')) said.remove();
      let came = false;
      window.fetch = (input, init = {}) => {
        const path = String(input).split('/api/')[1]?.split('?')[0] ?? '';
        if (!path || (init.method ?? 'GET') === 'GET' || UNASKED.test(path)) return fetch(input, init);
        // What was refused may rightly be asked for in another way.
        if (!came || what !== 'a refusal')
          keys.add(`${init.method} ${path} ${new Headers(init.headers).get('Idempotency-Key')}`);
        came = true;
        return comes(init.signal);
      };
      if (what === 'nothing for half a minute')
        window.setTimeout = ((work: () => void, ms = 0) =>
          later(work, ms === 30_000 || ms === 120_000 ? 10 : ms)) as typeof setTimeout;
      // Some read a price first, and some ask whether it is meant.
      for (let taps = 0; !came && taps < 20; taps++) {
        buttonOf(here()).click();
        for (let i = 0; !came && i < 40 && !buttonOf(here())?.dataset.sure; i++) await rest(5);
      }
      expect(came, `${what}: nothing was sent. ${says()}`).toBe(true);
      await soon(says, what).toMatch(told);
      window.setTimeout = later;
      if (!SV.token) {
        window.fetch = fetch;
        // Most screens lead to the sign-in by themselves.
        for (let i = 0; i < 100 && !says().includes('Continue with email'); i++) await rest(20);
        await v34Done(session!);
        if (!form) await open();
      }
      const isHeld = (): boolean => buttonOf(here()).matches(':disabled, [aria-busy="true"]');
      await soon(isHeld, what).toBe(false);
      if (form) expect(standsIn(here() as HTMLFormElement), what).toEqual(typed);
    }
    expect([...keys], 'one wish is one request').toHaveLength(1);
  },
);

test('a checkout whose sign-in has ended goes on after the next one', async () => {
  await as('guest');
  leaveAll();
  const sid = await dhow();
  V30.cart = [{ id: `srv-${sid}`, sid, key: 'dhow', qty: 1, date: townDay(5), note: '' }];
  saveCart();
  await run(['v42Checkout', 2]);
  await shown('v42CkNext', 'v42Checkout');
  sessionEnds();
  await soon(() => sender('v42CkNext')).toBeUndefined();
  await v34Done(session!);
  await shown('v42CkNext', 'v34Done');
});
