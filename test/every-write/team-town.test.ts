/*
 * Hands `writes` the openings for `super` that deal with what the town shows: calendar, posts,
 * hunts, places, pictures and listings. The helpers make or find an entry, bring the page to where
 * it can be seen, and return the last action for the caller to run. Where a screen fills in late
 * they poll for an element first. `made` holds what was created under this sign-in, and two
 * helpers also keep values of their own in it, so that repeated openings work on the same post and
 * the same listing.
 */
import { k21Hunts } from '../../src/conditions/hunts/list';
import { DB } from '../../src/places/catalogue/db';
import { itemBySrv } from '../../src/places/catalogue/find';
import { readEvents } from '../../src/places/events';
import { V30 } from '../../src/places/state';
import { v30CalLoad } from '../../src/plan/calendar/months';
import { townDay } from '../../src/shell/calendar/dates';
import { type Action, run } from '../../src/shell/operations-table';
import { V37_LANGS } from '../../src/shell/text/languages';
import { actorsLoadServer } from '../../src/town/living/editor/sources';
import { writes } from './each-bad-answer';
import { dhow, first, known, made, make, reel, session, shows } from './people';
import { soon } from './screen';

/** A tool of Me, by its words. */
async function onMe(words: string): Promise<Action> {
  // Both this and the mode are set before the search is handed back, so the search runs on a page
  // that is already prepared.
  localStorage.setItem('qz322-all', '1');
  await run(['xSetMode', 1]);
  return ['v331MeFind', words];
}

/** A question among the posts. */
async function question(): Promise<Action> {
  const { id } = await first('community?sec=ask');
  await run(['openLinkedPost', id, 'ask']);
  // The menu belongs to a post that is drawn: for id 12 this waits until #cmp12 is on the page.
  await soon(() => document.querySelector(`#cmp${id}`)).toBeTruthy();
  return ['k30Menu', id];
}

async function bestMonths(): Promise<Action> {
  await run(['k27BestTeam']);
  // The search needs the sheet to be there, so it is handed back only once #k27b exists.
  await soon(() => document.querySelector('#k27b')).toBeTruthy();
  return ['k27BestFind', 'sail'];
}

/** An entry of the town calendar. */
async function entry(): Promise<Action> {
  const day = townDay(1);
  const [title, month] = ['Moonrise', day.slice(0, 7)];
  await make('team/calendar', { title, starts: day, ends: day, part: 'night', kind: 'culture' });
  // Emptied so that a month which was loaded before the entry was made is not used again without
  // it.
  V30.cal = {};
  await run(['v30CalOpen']);
  // The loader counts months from 0: for a day in March the slice gives "03", and 3 - 1 passes 2.
  // The action below takes the month as text, year and month together.
  const { events } = await v30CalLoad(Number(day.slice(0, 4)), Number(day.slice(5, 7)) - 1);
  // The entry is named by its place in the month's list, so the list must be the one just loaded.
  // A title that is not found would give -1.
  return ['v30EvPop', month, events.findIndex(one => one.title === title)];
}

/** Something lies in the trash. */
async function trash(): Promise<Action> {
  // The id is kept from the first time. Asked again after the deletion, the list could begin with
  // another post, and as the id is part of the path that `make` remembers by, each opening would
  // then delete one more.
  made.trash ??= (await first('community')).id;
  await make(`team/content/post/${made.trash}`, { action: 'delete', reason: '' });
  return ['v325Clean'];
}

/** M-Pesa has not worked, and does again. */
const noMoney = shows('team/standstill', { what: 'mpesa', until: `${townDay(1)}T12:00` }, ['teamStandstill']);

/** The team lists something for a business, called like what is there already. */
async function sameName(step: number): Promise<Action> {
  const [as, title] = ['kikoi-kona', 'Sunset dhow sail from Shela'];
  const { id } = await make<{ id: number }>(`wiz/items?as=${as}`, { kind: 'boats.sunset' });
  // `make` only posts, so this change is remembered by hand and sent once. The step is in neither
  // key: steps 2 and 9 open the same listing while the sign-in lasts.
  made.named ??= await session!.ask('PATCH', `wiz/items/${id}`, { title });
  return ['qzwOpen', { id, step, as }];
}

/** A stop that a guide is about to speak. */
async function speaks(): Promise<Action> {
  // Nothing is connected to this destination, so the stream has a sound track that carries
  // silence, and no microphone is needed.
  const { stream } = new AudioContext().createMediaStreamDestination();
  // Each request gets a clone: when a recording stops its tracks, the source stays alive for the
  // next one. The replacement stays in place for whatever runs later on this page.
  navigator.mediaDevices.getUserMedia = async () => stream.clone();
  return ['v321Record'];
}

// Helpers that take an argument are wrapped, as in `() => sameName(2)`. Called outright they would
// ask the town while this table is built, when there is no session yet. `shows` may be called
// outright, as it only returns a function that posts later.
writes({
  super: [
    [['k26Samples'], 'k26SamplesSet'],
    [['k26Missing'], 'k26TraTeam'],
    [known(readEvents, ['evEdit', 1]), 'evSave', 'evHide'],
    [['k21Edit', 0], 'k21Save'],
    [['k27ColTeam'], 'k27ColNew'],
    [async () => ['mediaManage', (await first('items')).id], 'mmSave'],
    [['xTeamPlace', { id: 7, name: 'The old well', lat: -2.27, lng: 40.9 }], 'xTeamPlaceSave'],
    [['k33Catch'], 'addCatch'],
    [noMoney, 'standstillGo'],
    [['heritagePrice', 1, 'The fort', 4000], 'heritagePriceGo'],
    [['lookEdit', 'the-fort'], 'lookSave'],
    [['v3EssEdit'], 'v3EssSave'],
    [['k25LicEdit'], 'k25LicSave'],
    [['funDonkeyAdd'], 'funDonkeySave'],
    [['v3YardAdd'], 'v3YardGo'],
    [['k30TilesTeam'], 'k30TilesSave'],
    [['k32TeamFlight'], 'saveFlightNote'],
    [['k30AirTeam'], 'k30AirSave'],
    [['funTeamFun'], 'funTeamSet'],
    [['meReview'], 'meApprove', 'meSugg'],
    [['xTeamPlaces'], 'xTeamPlaceHide'],
    [['v3Samples'], 'v3SamplesGo'],
    [['k32TeamTurns'], 'markTurnDone'],
    [['v9Yavo'], 'v9YavoSave', 'v30Contacts'],
    [['v334History'], 'k36ApproveAll'],
    [['k29Send'], 'k29Go'],
    [['k32EvEdit', 0], 'k32EvSave'],
    [speaks, 'v321Rec'],
    [['k27ColTeam'], 'k27ColLive', 'k27ColDel'],
    [async () => ['k27ColTeam', (await first('collections')).id], 'k27ColItem'],
    [['svyList'], 'svyExport'],
    [['k36Photo', 'the-fort'], 'k36PhotoGo'],
    [() => onMe('sample'), 'k23Samples', 'k25Samples'],
    [async () => ['openLinkedPost', (await first('community')).id, ''], 'k30Samples'],
    [question, 'k30State', 'movePost', 'k30Hide', 'k30Edit > k30EditGo'],
    [['k36Open', 'fort'], 'k36Set', 'k36Edit > k36Save'],
    [known(k21Hunts, ['k21Edit', 1]), 'k21Del'],
    [bestMonths, 'k27BestSave'],
    [async () => ['xPlace', 'item', itemBySrv(await dhow())!.id], 'v323Pick'],
    [
      shows('i18n/missing', { lang: V37_LANGS.at(-1)![0], words: ['Moonrise'] }, ['v35Problems']),
      'v37Miss > v37MissSave',
    ],
    [['qzLight', ['/uploads/sail-loft.webp']], 'v331LbAI', 'v331LbEdit > v331LbSave'],
    [['v30CalEdit', 0], 'v30CalSave'],
    [entry, 'v30CalDel', 'v30CalEdit > v30CalSave'],
    [['v30Trip', 'festival-from-nairobi'], 'v30TripEdit > v30TripSave'],
    [async () => ['meSm', DB.shelaMap[0]!.id], 'meSmSave'],
    [trash, 'v325Do'],
    [['v9Yavo'], 'v9YavoTry'],
    [known(actorsLoadServer, ['actorEdit', 'u-nets']), 'actorSave', 'actorDelete'],
    [reel, 'v30TagEdit'],
    [() => sameName(2), 'qzwPage'],
    [() => sameName(9), 'qzwMove'],
    [async () => ['k30Pop', 'item', `srv-${await dhow()}`], 'k37CapEdit > k37CapSave'],
  ],
});
