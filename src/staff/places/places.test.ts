/*
 * Drives the team's place tools through their sheets and the map, against a test town, and checks
 * what ends up in the lists. Every test begins with a fresh town, a signed-in agent and newly read
 * public places. Operations are called by name or by pressing buttons. Results are awaited,
 * because saving and refreshing can go on after a press.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { PHOTO } from '../../../local-server/testing/photo';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { shelaMap } from '../../data/shela-map';
import { installMap } from '../../map/install';
import { mapTap } from '../../map/moving/map-taps';
import { llXY } from '../../map/units';
import { DB } from '../../places/catalogue/db';
import { PL, plRefresh } from '../../places/catalogue/public-places';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { go } from '../../shell/views/views';
import { installStaff } from '../install';
import { reachIn } from './editing';
import { v327PlPh } from './editor';
import { PLS } from './kept-list';

openWith(installServer, installMap, installPlaces, installStaff);

beforeEach(async () => {
  // Module state outlives a test. With null here, lookups fall back to the public places until a
  // test opens the team's list.
  PLS.list = null;
  // The entries are copied so that renaming one cannot reach the imported data and the tests that
  // follow.
  DB.shelaMap = shelaMap.slice(0, 30).map(place => ({ ...place }));
  const town = freshTown();
  // The token has to be there before svInit and the refresh, which run as this agent.
  SV.token = (await town.as('agent@zandrel.example')).token;
  await svInit();
  await plRefresh(true);
});

const sheet = (): HTMLElement => document.querySelector('#sheetInner')!;
const reads = (text: string) => vi.waitFor(() => expect(sheet().innerText).toContain(text), 10_000);
const at = (name: string) => sheet().querySelector<HTMLInputElement>(`[name="${name}"]`)!;
const known = (name: string) => PL.list!.find(place => place.name === name);

/**
 * The spot comes from `at`, so the pixel position can stay the same for all taps.
 */
const tapMap = (lat: number, lng: number): boolean =>
  mapTap({ px: 1, py: 1, at: llXY(lat, lng), on: document.querySelector('#mapwrap')! });

test('a tap while the map is edited lists what lies there, and leads to its editor', async () => {
  await run(call('meStart'));
  // Numbers on the printed map begin at 1, so index 21 is No. 22, as the sheet has to say further
  // down.
  const { lat, lng, name } = shelaMap[21]!;
  tapMap(lat, lng);
  await reads('What’s here?');
  expect(sheet().innerText).toContain(`${lat.toFixed(6)}, ${lng.toFixed(6)}`);
  await press(name);
  await reads('No. 22 on the Shela map');
  at('name').value = 'Zafarani Rooms';
  await press('Save');
  await vi.waitFor(() => expect(DB.shelaMap[21]!.name).toBe('Zafarani Rooms'), 10_000);

  tapMap(lat, lng);
  await press('Add a new place here');
  await reads('Add a place to the map');
  at('name').value = 'Kisima cha Mji';
  await press('Put it on the map');
  // The new place must lie exactly where the map was tapped, with no pin set in the form.
  await vi.waitFor(() => expect(known('Kisima cha Mji')).toMatchObject({ lat, lng }), 10_000);
  await run(call('meStop'));
  expect(document.querySelector('#meBar')).toBeNull();
});

test('whoever moves a place from another tab sees where it went', async () => {
  // Starting on another tab makes the switch to the map visible in S.tab.
  go('mimi');
  await run(call('xTeamPlaces'));
  await reads('Town Market');
  await run(call('xTeamPlaceMove', known('Town Market')!.id!));
  // This tap answers the picker. The tab has changed by the next line, while the new position has
  // to be awaited.
  tapMap(-2.27, 40.9);
  expect(S.tab).toBe('ramani');
  await vi.waitFor(() => expect(known('Town Market')).toMatchObject({ lat: -2.27, lng: 40.9 }), 10_000);
});

test('“Save changes” saves the profile too, and a number from abroad keeps its country', async () => {
  const { id } = known('Town Market')!;
  await run(call('v327PlEdit', id!));
  // The spaces and the plus sign are gone in the stored number; the form opened again shows the
  // plus but no spaces.
  at('phone').value = '+39 041 123456';
  at('visit').value = 'Fish before seven';
  await press('Save changes');
  await vi.waitFor(
    () => expect(known('Town Market')).toMatchObject({ visit: 'Fish before seven', phone: '39041123456' }),
    10_000,
  );
  await run(call('v327PlEdit', id!));
  const picker = document.createElement('input');
  // The files of an input accept no plain array, so the property is defined on the element itself.
  Object.defineProperty(picker, 'files', { value: [new File([PHOTO], 'a.png', { type: 'image/png' })] });
  void v327PlPh(picker);
  await vi.waitFor(() => expect(sheet().querySelectorAll('#plPh img')).toHaveLength(1));
  await press('Save changes');
  // The main button alone has to save the photo; “Save the profile” is not pressed.
  await vi.waitFor(() => expect(known('Town Market')!.photos).toHaveLength(1));
  await run(call('v327PlEdit', id!));
  expect([at('phone').value, at('visit').value]).toEqual(['+39041123456', 'Fish before seven']);
});

test('after a place was picked on the map, its editing goes on', async () => {
  await run(call('meStart'));
  await run(call('v327PlEdit', known('Town Market')!.id!));
  await press('Pick on the map');
  await press('Set here');
  // Setting the spot ends the pick, but the map is still being edited, so the class has to stay
  // until meStop.
  expect(document.querySelector('#frame')).toHaveClass('picking');
  await run(call('meStop'));
  await vi.waitFor(() => expect(document.querySelector('#frame')).not.toHaveClass('picking'));
});

// The reach does not grow in step with the view: from 4.5 to 18 units it gains just 1.9 m.
test.each([
  [18, 19.9],
  [4.5, 18],
  [300, 60],
])('in a view %i map units wide a finger reaches %f m', (width, reach) => {
  // One decimal means a difference below 0.05.
  expect(reachIn(width)).toBeCloseTo(reach, 1);
});

test('the inbox says how many still wait', async () => {
  await run(call('meReview'));
  await reads('From the community');
  const waits = (): number => Number(document.querySelector('#meWaits')!.textContent);
  // Reading the count first keeps the test independent of how many entries the town begins with.
  const before = waits();
  await press('Approve ');
  await vi.waitFor(() => expect(waits()).toBe(before - 1), 10_000);
});
