import { beforeAll, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import town from '../../data/town.json';
import '../../map/map.css';
import { mcInit } from '../../map/engine';
import { installGestures } from '../../map/moving/gestures';
import { xyLL } from '../../map/units';
import { mk, setBox, vb, vis } from '../../map/view';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { clock } from '../../shell/clock';
import { addOperations, call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import * as operations from '../operations';
import { FILES } from '../state';
import { stInit, stReset } from '../streets/model';
import type { StreetFile } from '../types';
import { installWalking } from './install-walk';
import { panelOpen } from './panel-state';
import { endWalk, fromPhone, walkGo, walkPinAt } from './walk';
import { v344W } from './walk-panel';
import { WALK } from './walk-state';

let found: PositionCallback;

beforeAll(() => {
  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation(ok => {
    found = ok;
    return 1;
  });
  openWith(() => addOperations(operations), installWalking);
  mcInit();
  installGestures();
  FILES.QZ_STREET = town.street as StreetFile;
  stReset();
  stInit();
});

const soon = (check: () => void) => vi.waitFor(check, 5000);
const minutes = (): number =>
  Number($('k15Res')!.innerText.match(/Friday Mosque[\s\S]*On foot · (\d+) min/)?.[1]);

test('The panel asks where somebody is, and tells the way anew whenever that is better known', async () => {
  setBox(vb, mk(908, 979, 16));
  v344W('');
  expect($('k15w')!.innerText).toContain('Where are you?');
  expect($('k15w')!.innerText).not.toMatch(/\d min/);

  v344W('', { n: 'Friday Mosque', s: '', x: 915, y: 987, e: '🕌' });
  // A screen reader reads the panel only when the keyboard is in it.
  expect($('k15w')!.contains(document.activeElement)).toBe(true);
  expect($('k15w')!.innerText).not.toMatch(/\d min/);
  await press('Tap the map where I am');
  await soon(() => expect($('walkBar')!.innerText).toContain('Tap the map where you are'));
  // The panel has gone, and the keyboard goes on where the walk is told.
  expect(document.activeElement).toBe($('walkBar'));
  walkPinAt([908, 979]);
  await soon(() => expect(minutes()).toBeGreaterThan(0));
  const fromPin = minutes();

  const [latitude, longitude] = xyLL([914.6, 986.6]);
  found({ coords: { latitude, longitude, accuracy: 9 } } as GeolocationPosition);
  await soon(() => expect(minutes()).toBeLessThan(fromPin));

  // Who has stood still and thought for long is found anew, and not asked where they are.
  const real = clock.now;
  clock.now = () => real() + 180_000;
  const asked = vi
    .spyOn(navigator.geolocation, 'getCurrentPosition')
    .mockImplementation(ok => ok({ coords: { latitude, longitude, accuracy: 9 } } as GeolocationPosition));
  await press('Start walking');
  await soon(() => expect(WALK.on).toBe(true));
  endWalk();
  asked.mockRestore();
  clock.now = real;
});

test('The map shows the whole way that begins', async () => {
  setBox(vb, mk(900, 940, 3));
  walkGo(911, 982, 'Pharmacy');
  await soon(() => {
    const [left, top, w, h] = vis(vb);
    for (const [x, y] of WALK.pts) expect(x > left && x < left + w && y > top && y < top + h).toBe(true);
  });
  endWalk();
});

test('A press on the map beside the panel closes it and does nothing else', async () => {
  const clicked = vi.fn();
  document.body.addEventListener('click', clicked);
  const press = () => userEvent.click(document.body, { position: { x: 200, y: 700 } });
  v344W('mosque');
  await press();
  expect(panelOpen()).toBe(false);
  expect(clicked).not.toHaveBeenCalled();
  await press();
  expect(clicked).toHaveBeenCalled();
});

test('Nobody is led on foot to a restaurant on the water', async () => {
  DB.items = [{ id: 'crab', name: 'Crab on the raft', lat: -2.2788, lng: 40.9092 } as CatalogueItem];
  await run(call('k29Walk', 'crab'));
  await soon(() => expect($('sheetInner')!.innerText).toContain('A boat from the town jetty or from Shela'));
  expect($('sheetInner')!.innerText).toContain('Walk to the jetty');
});

test('Who is not found yet sees on the map where the place is', async () => {
  fromPhone();
  S.gps = null;
  setBox(vb, mk(400, 400, 3));
  walkGo(911, 982, 'Pharmacy');
  await soon(() => {
    const [left, top, w, h] = vis(vb);
    expect(911 > left && 911 < left + w && 982 > top && 982 < top + h).toBe(true);
    expect(document.querySelector('.wk-name')?.textContent).toBe('Pharmacy');
  });
  endWalk();
});

test('Who asks for a donkey is offered rides, and nothing that a donkey wears', async () => {
  const sold = (id: string, name: string, cat: string) =>
    ({ id, name, cat, sub: '', price: 400 }) as CatalogueItem;
  DB.items = [sold('ride', 'Donkey ride', 'exp'), sold('halter', 'Donkey halter', 'shop')];
  walkPinAt([908, 979]);
  v344W('', { n: 'Friday Mosque', s: '', x: 915, y: 987, e: '🕌' });
  await press('Go by donkey');
  await soon(() => expect($('k15Res')!.innerText).toContain('Donkey ride'));
  expect($('k15Res')!.innerText).not.toContain('halter');
});
