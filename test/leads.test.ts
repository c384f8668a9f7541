/*
 * Follows the links that notes carry and checks what the app shows for them. The table LEADS says
 * for each kind who follows it, which text proves that it opened, and what is read when the thing
 * is gone, the reader is signed out or the signal is away. beforeAll sets up one town with a
 * record behind each link and keeps the ids and codes in has; filled puts them in place of the
 * words in capitals, and follow opens the link and waits for the text. The tests share that town
 * and the user in SV, so order matters: the one that cuts the line stands last, because it leaves
 * the town failing.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { installAdverts } from '../src/adverts/install';
import { installBoats } from '../src/boats/install';
import { installBusiness } from '../src/business/install';
import { installCommunity } from '../src/community/install';
import { installConditions } from '../src/conditions/install';
import { installDiscover } from '../src/discover/install';
import { installExplore } from '../src/explore/install';
import { installHire } from '../src/hire/install';
import { installMap } from '../src/map/install';
import { installMarket } from '../src/market/install';
import { installMe } from '../src/me/install';
import { installPlaces } from '../src/places/install';
import { readOrders } from '../src/places/orders/my-orders';
import { openStartLink, v38Go } from '../src/places/sharing/start-links';
import type { ServerItem } from '../src/places/types';
import { installPlan } from '../src/plan/install';
import { enter } from '../src/server/account/account';
import { installServer } from '../src/server/install';
import { svInit } from '../src/server/link/start';
import { SV } from '../src/server/state';
import { townDay } from '../src/shell/calendar/dates';
import { call, run } from '../src/shell/operations-table';
import { closeSheet } from '../src/shell/sheets/sheets';
import { go } from '../src/shell/views/views';
import { installStaff } from '../src/staff/install';
import { installTown } from '../src/town/install';
import { installWizard } from '../src/wizard/install';
import { openWith } from './frame';
import { freshTown } from './town';

/** Where the notes lead that people get: every kind of link that the practice town writes into them. */

openWith(
  ...[installServer, installMap, installTown, installPlaces, installMarket, installExplore, installDiscover],
  ...[installBoats, installMe, installCommunity, installConditions, installPlan, installBusiness],
  ...[installHire, installWizard, installStaff, installAdverts],
);

/**
 * Each name is also the part before the @ in an address of the sample town, so a new one needs an
 * account there.
 */
type Who = 'guest' | 'captain' | 'agent';

/**
 * One row of the table. What is left out has a meaning too: without open, whoever is signed out
 * must be led to the sign-in; without offline, the app must say that it needs the internet;
 * without gone, no missing thing is tried.
 */
interface Lead {
  /** What comes behind the kind. Words in capitals, here and in `shows`, are filled in with what the town has. */
  to?: string;
  /** Read there. */
  shows: string;
  /**
   * The guest, if nothing is said.
   */
  who?: Who;
  /** The same for a thing that is not there, and what is said then. */
  gone?: [to: string, says: string];
  /** Whoever is signed out sees it too, or reads this. */
  open?: true | string;
  /** It opens without signal. */
  offline?: true;
}

/**
 * Begins with & because it is put behind a kind that already has its value: go=week becomes
 * ?go=week&of=salim-and-brothers.
 */
const OWN = '&of=salim-and-brothers';
/**
 * A row that the captain follows. It names their business unless another ending is given.
 */
const owner = (shows: string, to = OWN): Lead => ({ shows, to, who: 'captain' });
const NOT_YOURS = 'You don’t work for this business any more';

/**
 * The key is the beginning of the link and to is the rest: item= with ROOM becomes ?item=12 when
 * the room has the id 12, and its gone case becomes ?item=999999. Kinds under go= and dash=
 * include their value, since each value opens a screen of its own. A link that the practice town
 * starts to write needs a row here, or an entry in WITHOUT_TEXT.
 */
const LEADS: Record<string, Lead> = {
  'dash=ads': owner('Book an advert on Explore'),
  'dash=money': owner('Earned (after commission)'),
  'dash=till': owner('What happened'),
  'go=asked': owner('Shared trips that ask for you'),
  'go=board': owner('The vendor board'),
  'go=checks': owner('Licences & checks · Salim & Brothers'),
  'go=grow': owner('Grow with Marhalo Zandrel'),
  'go=landed': owner('Your catches'),
  'go=offers': owner('Offers to creators'),
  'go=postjobs': owner('Shifts & jobs — post'),
  'go=stock': owner('Stock & prices'),
  'go=topack': owner('Orders to pack'),
  'go=week': { ...owner('Your week'), gone: ['&of=gone-away', NOT_YOURS] },
  'go=meeter': {
    ...owner('Who meets the guest', '&o=SAILED'),
    gone: ['&o=QZNOPE12', 'There is no such order'],
  },
  'studio=': { ...owner('Verified', `salim-and-brothers&tab=bookings`), gone: ['gone-away', NOT_YOURS] },
  'fleet=': {
    ...owner('Insurance (passengers)', 'salim-and-brothers&boat=BOAT&tab=papers'),
    gone: ['gone-away', NOT_YOURS],
  },
  'listing=': {
    ...owner('Closed days, seats and the tide', 'SAIL&step=7'),
    gone: ['999999', 'not here any more'],
  },
  'take=': owner('Waiting for a captain', `TOKEN${OWN}`),
  'go=asks': { shows: 'Requests to answer' },
  'go=bring': { shows: 'Have it brought to you' },
  'go=captain': { shows: 'I run boats' },
  'go=card': { shows: 'The Marhalo card' },
  'go=carry': { shows: 'Deliveries to carry' },
  'go=club': { shows: 'Zandrel Club' },
  'go=creators': { shows: 'Creators’ corner' },
  'go=friends': { shows: 'Live on the map' },
  'go=gifts': { shows: 'Gifts I sent' },
  'go=jobs': { shows: 'Shifts and jobs in Zandrel' },
  'go=kitchen': { to: '&o=ORDER', shows: 'My kitchen' },
  'go=licence': { shows: 'Licence help' },
  'go=me': { shows: 'Settings' },
  'go=office': { shows: 'Local hire — HQ', who: 'agent' },
  'go=promised': { to: '&on=2027-02-01', shows: 'Nothing is promised for Mon 1 Feb.' },
  'go=packages': { shows: 'My package requests' },
  'go=pass': { shows: 'Boat Pass' },
  'go=prices': { shows: 'Package price asks', who: 'agent' },
  'go=reports': { shows: 'Reports from people', who: 'agent' },
  'go=requests': { shows: 'My service requests' },
  'go=runs': { shows: 'My deliveries' },
  'go=said': { to: '&k=item:SAIL', shows: 'What was it like?', open: true },
  'go=waits': { shows: 'Begin at the top.', who: 'agent' },
  'go=waits&desk=cases': { to: '&which=ORDER', shows: 'ORDER', who: 'agent' },
  'go=waits&desk=calls': { to: '&which=1&call=%2B254700000001', shows: 'Call Amina Yusuf', who: 'agent' },
  'go=work': { shows: 'My work profile' },
  'go=arrive': { shows: 'Arriving by plane?', open: true },
  'go=checkout': { shows: 'Your cart is empty', open: true },
  'go=emergency': { shows: 'Help now', open: true, offline: true },
  'go=fish': { shows: 'Straight from Zandrel fishermen', open: true },
  'go=food': { shows: 'My food orders', open: true },
  'go=heritage': { shows: 'The old town, the forts', open: true },
  'go=stories': { shows: 'Zandrel stories', open: true },
  'go=callout': {
    to: '&c=CALL',
    shows: 'Waiting for someone to accept',
    gone: ['&c=999999', 'no such call-out'],
  },
  'go=meet': { to: '&o=ORDER', shows: 'Who meets you', gone: ['&o=QZNOPE12', 'There is no such order'] },
  'booked=': {
    to: 'KEYS',
    shows: 'Booked by Amina Yusuf',
    open: true,
    gone: ['nope', 'This booking is not known here'],
  },
  // Who has a boat on its way sees that one.
  'boat=': { to: 'shela-takwa', shows: 'Takwa ruins', open: true, offline: true },
  'chat=': { to: 'CHAT', shows: 'PARTNER', gone: ['999999', 'There is no such conversation'] },
  'event=': { to: 'EVENT', shows: 'FEAST', open: true, gone: ['999999', 'This event is not here any more'] },
  'food=': { to: 'QZNOPE12', shows: 'Your food order', gone: ['QZNOPE12', 'There is no such order'] },
  'gift=': {
    to: 'GIFT',
    shows: 'Karibu, Asha!',
    open: true,
    gone: ['GIFTNONE', 'This gift code is not known'],
  },
  'item=': {
    to: 'ROOM',
    shows: 'One bed, one window',
    open: true,
    offline: true,
    gone: ['999999', 'That listing is not on Marhalo Zandrel right now'],
  },
  'land=': { to: 'LAND', shows: 'Plot behind the dunes', open: true, gone: ['999999', 'not here any more'] },
  'order=': {
    to: 'ORDER',
    shows: 'Request sent',
    offline: true,
    gone: ['QZNOPE12', 'There is no such order'],
  },
  'weather=': {
    to: 'ORDER',
    shows: 'Too windy for your trip',
    gone: ['QZNOPE12', 'There is no such order'],
  },
  'post=': {
    to: 'POST',
    shows: 'SAID',
    open: 'Zandrel’s own page',
    gone: ['999999', 'This is not here any more'],
  },
  'req=': { to: 'WISH', shows: 'WANTED', open: true, gone: ['999999', 'This request is not here'] },
  'ride=': { to: 'RIDE', shows: 'Matondoni', gone: ['NOPE12', 'There is no such ride'] },
  'seat=': { to: 'SEAT', shows: '1 seat · KES 100 · cash' },
  'sail=': {
    to: 'TOKEN',
    shows: 'A seat is one person',
    open: true,
    gone: ['abcdef12', 'This sail is no longer listed'],
  },
  'shop=': {
    to: 'salim-and-brothers',
    shows: 'followers',
    open: true,
    gone: ['gone-away', 'not here any more'],
  },
  'split=': { to: 'SHARE', shows: 'Your share', open: true, gone: ['nope', 'This share is not known here'] },
  'voyages=': { to: 'kiwayu', shows: 'Trips people are planning', open: true },
  'trip=': {
    to: 'festival-from-nairobi',
    shows: 'Nairobi to the Zandrel',
    open: true,
    gone: ['gone-away', 'not listed any more'],
  },
};

/** Those that show a place of the map, or a page of the web, have no text of their own. */
const WITHOUT_TEXT = ['ll=', 'escort=', 'go=sunset'];

// Reads the source of the practice town as plain text, so a new link is noticed even if no test
// ever makes the town send it.
test('every kind of link in a note stands in the table', () => {
  const sources = import.meta.glob<string>(
    ['../local-server/**/*.ts', '!**/*.test.ts', '!../local-server/me/stay/check-in.ts'],
    { query: '?raw', import: 'default', eager: true },
  );
  // Finds a question mark right after a quote, or after a quote and /app/. '/app/?go=week&of='
  // gives go=week and '?item=' gives item=. A go= whose value is filled in by code gives the bare
  // go=, which is not in the table and so fails the test.
  const written = Object.values(sources).flatMap(source =>
    [...source.matchAll(/['"`](?:\/app\/)?\?((?:go|dash)=[a-z]+|[a-z]+=)/g)].map(([, kind]) => kind!),
  );
  // If the folder or the pattern stopped matching, the check below would compare an empty list and
  // pass. Repeats count here; they are dropped only afterwards.
  expect(written.length).toBeGreaterThan(50);
  const known = [...Object.keys(LEADS), ...WITHOUT_TEXT];
  expect([...new Set(written)].filter(kind => !known.includes(kind))).toEqual([]);
});

/**
 * Set once in beforeAll and shared by the tests below, so what one of them changes in the town
 * stays for the next.
 */
let town: ReturnType<typeof freshTown>;
const people = {} as Record<Who, Awaited<ReturnType<typeof town.as>>>;
let has: Record<string, string | number>;

/**
 * Takes the longest run of four or more capitals, so SAILED is not read as SAIL with two letters
 * behind it. Names that has does not know stay as they are, which keeps GIFTNONE and QZNOPE12
 * intact, and shorter runs such as KES are not touched.
 */
const filled = (text: string): string =>
  text.replace(/[A-Z]{4,}(?![a-z\d])/g, name => String(has[name] ?? name));

// Makes or finds a record for every word in capitals, mostly through the guest's own requests. A
// road such as "GET items?limit=500" is split at the space into method and path, so a path may not
// contain a space itself.
beforeAll(async () => {
  town = freshTown();
  await town.set({ playing: { beat: 1000, host: 'silent' } });
  for (const who of ['guest', 'captain', 'agent'] as const)
    people[who] = await town.as(`${who}@zandrel.example`);
  await svInit();
  // biome-ignore lint/suspicious/noExplicitAny: each road answers with records of its own.
  const ask = (road: string, body?: object): Promise<any> =>
    people.guest.ask(...(road.split(' ') as [string, string]), body);
  const phone = '0700000001';
  const items: ServerItem[] = await ask('GET items?limit=500');
  // Looked up by title because the ids belong to the town. A renamed title stops the whole file
  // here.
  const [ROOM, SAIL] = ['Room with a shared courtyard', 'Sunset dhow sail from Shela'].map(
    title => items.find(item => item.title === title)!.id,
  ) as [number, number];
  const book = async (item_id: number) =>
    (await ask('POST orders', { item_id, qty: 1, date_for: townDay(9) })).order.code;
  const [ORDER, SAILED] = [await book(ROOM), await book(SAIL)];
  // Has to come after the bookings: KEYS is the key of the order just made for the room, and it is
  // taken from the town's records, as is the captain's boat.
  const { orders, boats } = (await town.records()) as {
    orders: { code: string; key: string }[];
    boats: { id: number; owner: number }[];
  };
  const split = await ask(`POST orders/${SAILED}/split`, { people: [{ name: 'Asha', phone: '' }] });
  const trip = { from: 'shela', to: 'matondoni', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  const gift = { amount: 6000, to_name: 'Asha', to_phone: '0700000003', message: 'Karibu, Asha!', phone };
  const help = { role: 'plumber', place: 'The blue door', area: 'Shela', note: '', phone };
  // The first chat, request, event and post that the guest gets will do, since the rows compare
  // with whatever these contain. The town must have at least one of each.
  const [chat] = await ask('GET chats');
  const [wish] = await ask('GET requests');
  const [feast] = await ask('GET events');
  const {
    posts: [post],
  } = await ask('GET community');
  const sail = (await ask(`GET sails?day=${townDay(1)}`)).sails.at(-1);
  // A name needs at least four capitals, or filled passes it by. The awaits in here run one after
  // another, in the order they are written.
  has = {
    ROOM,
    SAIL,
    ORDER,
    SAILED,
    BOAT: boats.find(({ owner }) => owner === people.captain.user.id)!.id,
    SHARE: split.shares[1].token,
    KEYS: orders.find(({ code }) => code === ORDER)!.key,
    RIDE: (await ask('POST boats/rides', trip)).code,
    SEAT: (await ask('POST boats/runs/5/book', { date: townDay(1), seats: 1, pay: 'cash' })).code,
    GIFT: (await ask('POST vouchers', gift)).voucher.code,
    CALL: (await ask('POST callouts', help)).id,
    LAND: (await ask('GET parcels'))[0].id,
    CHAT: chat.id,
    PARTNER: chat.with,
    WISH: wish.id,
    WANTED: wish.body,
    EVENT: feast.id,
    FEAST: feast.title,
    POST: post.id,
    SAID: post.body,
    TOKEN: sail.token,
  };
  await town.wait(10_000);
});

const toast = (): HTMLElement => document.querySelector('#toast')!;

/** Follows a link from the map, with nothing open. */
async function follow(link: string, says: string): Promise<void> {
  // Everything is closed first, because the check below reads the whole page: a sheet left open by
  // the last link could hold the expected text and hide that this link opened nothing.
  run(call('qzwClose'));
  run(call('k30PopClose'));
  go('ramani');
  closeSheet('sheet2');
  closeSheet();
  // The words of an earlier toast could be taken for the answer to this link.
  toast().textContent = '';
  // Not awaited, because what counts is what appears on the page; the check is repeated until the
  // text is there or time runs out.
  void v38Go(`?${filled(link)}`);
  // Text from neighbouring elements is separated by line breaks in innerText. With these made into
  // single spaces, "Offers to creators Kikoi Kona" can match a heading and the name under it.
  const plain = (text: string): string => text.replace(/\s+/g, ' ');
  await vi.waitFor(() => expect(plain(document.body.innerText)).toContain(plain(filled(says))));
}

const rows = Object.entries(LEADS);

test.each(rows)('?%s opens what the note is about, and says so when that is gone', async (kind, lead) => {
  const { to = '', shows, who = 'guest', gone } = lead;
  // Neighbouring rows are often for the same person, so the account is entered only when it
  // changes.
  if (SV.user?.id !== people[who].user.id) await enter(people[who]);
  await follow(`${kind}${to}`, shows);
  // The same kind with another ending: go=week is followed a second time as go=week&of=gone-away.
  if (gone) await follow(`${kind}${gone[0]}`, gone[1]);
});

test('a note about another of their businesses changes to that one everywhere; one about a lost one changes nothing', async () => {
  const { captain } = people;
  const { businesses } = (await town.records()) as { businesses: { slug: string; owners: number[] }[] };
  // The captain becomes an owner of a second business before entering, so that the account they
  // enter with can already include it.
  businesses.find(({ slug }) => slug === 'kikoi-kona')!.owners.push(captain.user.id);
  await town.set({ businesses });
  await enter(captain);
  const worksOn = (): unknown => [SV.shop?.slug, SV.as];
  await follow('go=offers&of=kikoi-kona', 'Offers to creators Kikoi Kona');
  expect(worksOn()).toEqual(['kikoi-kona', '']);
  // This business is not the captain's. The refusal must leave the one they were working on in
  // place.
  await follow('go=week&of=fort-lane-house', NOT_YOURS);
  expect(worksOn()).toEqual(['kikoi-kona', '']);
  // Opened without a link, to show that another screen has also changed to the business from the
  // last note.
  await run(call('v5Pol'));
  await vi.waitFor(() =>
    expect(document.body.innerText).toMatch(/Your cancellation rule\s+‹ Back\s+Kikoi Kona/),
  );
  // The way back: a link of a different kind changes the business as well.
  await follow('studio=salim-and-brothers&tab=bookings', 'Salim & Brothers Live');
  expect(worksOn()).toEqual(['salim-and-brothers', '']);
});

test.each(rows)('?%s leads whoever is signed out to the sign-in, or to the thing', async (kind, lead) => {
  // The first row signs out whoever the test before left in; the later ones find nobody and go
  // straight on.
  if (SV.user) await run(call('signOut'));
  await vi.waitFor(() => expect(SV.user).toBeNull());
  const { to = '', shows, open } = lead;
  // Three cases: true expects the same text as for the signed-in reader, a text of its own is
  // expected as it stands (post= has one), and nothing at all expects the sign-in.
  await follow(`${kind}${to}`, open === true ? shows : (open ?? 'Continue with email'));
});

test('whoever comes by a link that was cut off reads it until they have; who taps one in the app is told', async () => {
  const before = location.href;
  for (const cut of ['sail=8bb6', 'split=nope', 'share=eyJh']) {
    closeSheet();
    // Changes the address without loading the page, so that openStartLink finds the cut link as if
    // the app had been started with it.
    history.replaceState(null, '', `?${cut}`);
    await openStartLink();
    await vi.waitFor(() =>
      expect(document.querySelector('#sheet.on')).toHaveTextContent('This link does not open'),
    );
  }
  // The address goes back to what it was, so that the last broken link does not linger for what
  // follows.
  history.replaceState(null, '', before);
  document.body.click();
  await follow('split=nope', 'This share is not known here');
  // follow is content with the words anywhere on the page; this asks that they stand in the toast.
  expect(toast()).toHaveTextContent('This share is not known here');
});

test('without signal each opens what the phone has, or says that it needs the internet', async () => {
  // Must happen while the line still works: the rows marked offline, such as order=, can only show
  // what has been read before.
  await enter(await town.as('guest@zandrel.example'));
  await readOrders();
  await town.fail({ drop: 'before', times: 99_999 });
  // Who waits for a line that does not come waits a moment here.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  // Only setTimeout is faked, so this interval runs in real time and moves the faked clock on by
  // 250 ms about every 10 ms. A wait of five seconds in the app is over after roughly 0.2 seconds.
  const hurry = setInterval(() => vi.advanceTimersByTime(250), 10);
  for (const [kind, { to = '', shows, offline }] of rows) {
    // Their own boat may be on its way by then, and shows instead.
    if (kind === 'boat=') continue;
    // Set again for each link, so that a row does not depend on what the one before did to it.
    SV.on = false;
    await follow(`${kind}${to}`, offline ? shows : 'internet');
  }
  // The interval must stop before the real timers return, since moving a clock that is no longer
  // faked is an error.
  clearInterval(hurry);
  vi.useRealTimers();
});
