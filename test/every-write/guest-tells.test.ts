/*
 * Hands `writes` the openings for `guest`, with the names of operations behind each one. An
 * opening is an action, or a function that first prepares the town or the page and then returns an
 * action, or returns nothing if it has opened the screen itself. What is posted goes through
 * `make`, which remembers answers by path and body, so an opening that runs twice does not post
 * twice under one sign-in. The helpers lean on the `session` and `town` of people.ts and on page
 * state such as `SV`, `S`, `P` and localStorage, so somebody must be signed in before any of them
 * runs.
 */
import type { Town } from '../../local-server/store/town';
import { DB } from '../../src/places/catalogue/db';
import { itemBySrv } from '../../src/places/catalogue/find';
import { readProviders } from '../../src/places/catalogue/providers';
import { v336Load } from '../../src/places/heritage/load';
import { k25MarksLoad } from '../../src/places/marks/load';
import { P } from '../../src/plan/tab/state';
import { readAccount } from '../../src/server/account/account';
import { SV } from '../../src/server/state';
import { townDay } from '../../src/shell/calendar/dates';
import { now } from '../../src/shell/clock';
import { type Action, run } from '../../src/shell/operations-table';
import { S } from '../../src/shell/state';
import { writes } from './each-bad-answer';
import {
  captain,
  dhow,
  type Found,
  first,
  known,
  make,
  mechanics,
  type Opening,
  reel,
  session,
  town,
} from './people';
import { chooseFile, says, sender, shown, soon, use } from './screen';

/** Somebody would like to be their friend. */
async function befriended(): Promise<Action> {
  const { people } = (await town.records()) as Town;
  // The captain sends this with the friend code of whoever is signed in, so the request arrives
  // from the other side and there is something to answer.
  await make('friends', { code: people.find(({ id }) => id === SV.user!.id)!.friend_code }, await captain());
  return ['openLiveSheet'];
}

/** A post of one's own. */
async function posted(): Promise<Action> {
  const post = { sec: 'moments', body: 'Moonrise', area: 'Shela', media: [], tags: [], catch: null };
  await make('community', post);
  // The id is taken from the head of the list, not from the answer to the post, so this counts on
  // the new post standing first there.
  const { id } = await first('community');
  await run(['openLinkedPost', id, 'moments']);
  // Waits until the post can be read on the page before its menu is asked for. It also stops a run
  // that opened another post, unless the same word stands elsewhere on the page.
  await soon(() => document.body.innerText).toContain(post.body);
  return ['cmMenu', id];
}

/** What somebody reads for themselves on a screen that was opened behind another one. */
const then =
  (before: Action, opens: Action): Opening =>
  async () => {
    // Only the first action runs here. The second is handed back for the caller to run, so it
    // opens on top of a screen that is already there.
    await run(before);
    return opens;
  };

/**
 * On a second opening `make` gives back the remembered answer, so the same chat id is opened and
 * no second chat is started.
 */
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
  // The list also holds posts without a poll. The filter passes over them, because there would be
  // nothing to vote on.
  return ['openLinkedPost', (await first('community', one => one.poll)).id, 'moments'];
}

async function reacts(): Promise<void> {
  await run(await asks());
  const button = await shown('k30Rx', 'openLinkedPost');
  // Tapped only while no reaction is on show, so that a choice which is open already is not tapped
  // again.
  if (!sender('k30React')) button.click();
}

/**
 * The field never joins the page and has an empty `accept`. `chooseFile` gives a film only where
 * `accept` starts with "video", so this one holds photo.png.
 */
function chosenFile(): HTMLInputElement {
  const field = document.createElement('input');
  field.type = 'file';
  chooseFile(field);
  return field;
}

/** The photo of a door, cut as it came. */
async function door(): Promise<void> {
  // Not awaited on purpose: the operation may stay pending until medDone is tapped, and that tap
  // comes in the next line.
  void run(['funDoorAdd', chosenFile()]);
  (await shown('medDone', 'funDoorAdd')).click();
}

async function hunt(): Promise<Action> {
  // The position is in place before the hunt opens, and it is stamped with the page's own clock so
  // that it counts as taken just now.
  S.gps = { lat: -2.295, lng: 40.9178, acc: 5, at: now() };
  await run(['v349Today', 'hunt']);
  return ['k21Play', (await first('hunts')).id];
}

/** What somebody has said about a sail. */
async function said(who: typeof session): Promise<Action> {
  const k = `item:${await dhow()}`;
  // The name in the body matters: `make` remembers by path and body, not by who asks. With the
  // same words for both, the captain would get the guest's remembered answer and nothing would be
  // posted for the captain.
  await make('said', { k, body: `Fine, says ${who!.user.name}`, stars: null }, who);
  return ['v336Reviews', k];
}

async function listed(): Promise<Action> {
  await make('lists', { title: 'Our week', items: [] });
  // `dhow` gives the server's number and the page puts "srv-" before it, so 42 becomes srv-42.
  // Reviews use another form for the same sail, item:42.
  return ['v344ListPick', `srv-${await dhow()}`];
}

async function saved(): Promise<Action> {
  const id = `srv-${await dhow()}`;
  // Runs only while the sail is not among the saves, so opening the screen again leaves it saved.
  if (!S.saves.has(id)) await run(['v40Save', 'item', id]);
  return ['v3Lists'];
}

/** Whoever is signed in, as the town keeps them. */
async function change(more: object): Promise<void> {
  const { people } = (await town.records()) as Town;
  // `people` is set as a whole, so everybody else has to be passed along unchanged. The page does
  // not hear of this by itself; whoever needs it there must read the account again.
  await town.set({ people: people.map(one => (one.id === SV.user!.id ? { ...one, ...more } : one)) });
}

/** A business says that they work there. */
async function worksThere(): Promise<Action> {
  await change({ phone: '254712345678' });
  // This is the number set above, once with the country code 254 and once with a leading 0. The
  // two spellings have to be taken for one number if the entry is to find this account.
  await make('provider/staff', { name: 'Amina', phone: '0712345678', role: 'captain' }, await captain());
  await readAccount();
  return ['go', 'mimi'];
}

async function withPasskey(): Promise<Action> {
  // The whole list is replaced, so each opening starts with exactly this one passkey, even after
  // it was deleted.
  await change({ passkeys: [{ id: 7, name: 'Phone', created_at: `${townDay()} 10:00`, credential: '' }] });
  return ['v42Settings'];
}

/** The code for the team has come. */
async function coded(): Promise<void> {
  await run(['careTwoStep']);
  // Either outcome ends the wait, a code that was sent or a refusal, so the helper itself does not
  // fail on a refusal.
  await soon(says).toMatch(/Code sent|not/);
}

/** What guests say about a sail in a word. */
async function marked(): Promise<Action> {
  await k25MarksLoad();
  return ['openDetail', itemBySrv(await dhow())!.id];
}

/** A day in the Plan tab. */
async function dayPlanned(): Promise<Action> {
  // Written anew at each opening, so whatever an earlier run did to the plan is gone.
  P.plan = { date: townDay(5), steps: [{ t: '09:00', what: 'work', swaps: 0 }] };
  await run(['go', 'mpango']);
  return ['renderMpango'];
}

/** A boat has broken down, and a mechanic was called. */
async function adrift(): Promise<Action> {
  await mechanics();
  const wish = { phone: '0712345678', engine: '', problem: 'Smoke', share: 1, lat: null, lng: null };
  const call = await make<object>('sos/mechanic', wish);
  // A repeated opening gets the remembered call but a new time, so the call looks fresh again.
  // `breaksDown` clears the same key, and so neither depends on which ran first.
  localStorage.setItem('qz-mechanic', JSON.stringify({ ...call, at: now() }));
  return ['v315Mech'];
}

/** A boat has broken down, and nobody was called yet. */
async function breaksDown(): Promise<Action> {
  localStorage.removeItem('qz-mechanic');
  return ['v315Mech'];
}

/** What an elder has told lies on the phone. */
async function toldByElder(): Promise<void> {
  await run(['v313Oral']);
  // The screen offers one of two things: to pick a recording, or to drop the one that is kept. A
  // file is chosen only in the first case, and both end with a recording in place.
  const chosen = (): unknown => sender('pickElderRecording') ?? sender('dropElderRecording');
  await soon(chosen).toBeTruthy();
  if (sender('pickElderRecording')) use(sender('pickElderRecording')!);
  await shown('dropElderRecording', 'v313Oral');
}

// Rows that need an id or the session are functions, because `session` is still undefined while
// this table is built. `() => said(session)` reads it when the screen is opened; a plain
// `said(session)` would pass on undefined.
writes({
  guest: [
    [befriended, 'friendAccept', 'friendRemove'],
    [posted, 'cmDel'],
    [['k30Compose'], 'k30Post'],
    [async () => ['k30Replies', (await first('community')).id], 'k30Send'],
    [['funRaces'], 'racePick'],
    [['v335Trip', ['zandrel-old-town']], 'v335TripGo'],
    [['v334Suggest', 'zandrel-old-town'], 'v334SuggestGo'],
    [['k33Give', 1, 'Hamisi'], 'giveGo'],
    [['k33Mute', 1, 'Salim & Brothers'], 'pauseSeller'],
    [['v330Creators'], 'v330CrAsk', 'v330Deal'],
    [['meAdd', { name: 'The old well', lat: -2.27, lng: 40.9 }], 'meAddSave'],
    [['askOwnName', ['go', 'ramani']], 'ownNameGo'],
    [['openBoat', 'shela', undefined, { tab: 'captain' }], 'btRegister'],
    [['chatStart', 'salim-and-brothers', 'Salim & Brothers'], 'chatFirst'],
    [chat, 'chatSend'],
    [asks, 'k27Vote'],
    [reacts, 'k30React'],
    [posted, 'cmEdit > cmEditSave'],
    [['funCleanAdd'], 'funCleanSave'],
    [door, 'funDoorSave'],
    [async () => ['funSoundPicked', chosenFile()], 'funSoundSave'],
    [['funDoors'], 'funDoorView > funReport'],
    [hunt, 'k21Pick > k21Check'],
    [() => said(session), 'v336RPost', 'v336RDel'],
    [async () => said(await captain()), 'saidReport'],
    [listed, 'v344ListAdd'],
    [saved, 'v3ListNew'],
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
    [reel, 'reportReel'],
    [['openShop', 'salim-and-brothers'], 'toggleFollow'],
    [['v31Biz', 'salim-and-brothers'], 'v31Follow'],
    [['go', 'mimi'], 'k29Ideas'],
    [then(['v328Work'], ['wkGo', 7]), 'wkGo'],
    [dayPlanned, 'saveTripPlan'],
    [known(v336Load, ['playLinked', 'place', 'h-zandrel-old-town']), 'v336Plan'],
    [known(readProviders, ['v34OnMap', 'salim-and-brothers']), 'v37Report > sendPinReport'],
    [marked, 'k25Mark'],
    [toldByElder, 'v313Send'],
    [breaksDown, 'v315MGo'],
    [adrift, 'mechanicOff'],
  ],
});
