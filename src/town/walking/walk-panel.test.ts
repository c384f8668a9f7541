import { beforeAll, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import town from '../../data/town.json';
import '../../map/map.css';
import { mcInit } from '../../map/engine';
import { installGestures } from '../../map/moving/gestures';
import { mapTap, markTaps } from '../../map/moving/map-taps';
import { drawOverlay } from '../../map/pins/overlay';
import { llXY, xyLL } from '../../map/units';
import { mk, setBox, vb, vis } from '../../map/view';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { clock } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { addOperations, call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import * as operations from '../operations';
import { FILES } from '../state';
import { stInit, stReset } from '../streets/model';
import type { StreetFile } from '../types';
import { installWalking } from './install-walk';
import { panelOpen } from './panel-state';
import { endWalk, fromPhone, walkGo, walkPickPin, walkPinAt } from './walk';
import { v344W } from './walk-panel';
import { WALK } from './walk-state';

/**
 * Kept from the mocked watch below; calling it is how a test lets the phone report a position.
 */
let found: PositionCallback;

beforeAll(() => {
  // Stands before the page opens, so that a watch begun during the setup already lands here. It
  // answers nothing by itself.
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
/**
 * Gives NaN while the panel shows no time for the mosque. NaN fails both greater-than and
 * less-than, so polling goes on until a real number is there.
 */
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

  // The pin stood at 908, 979, about 10.6 map units from the mosque at 915, 987; this point is
  // about 0.6 away, so the minutes must fall. The phone speaks in degrees, hence the conversion.
  const [latitude, longitude] = xyLL([914.6, 986.6]);
  found({ coords: { latitude, longitude, accuracy: 9 } } as GeolocationPosition);
  await soon(() => expect(minutes()).toBeLessThan(fromPin));

  // Who has stood still and thought for long is found anew, and not asked where they are.
  const real = clock.now;
  // Three minutes pass at once, which makes the last position old without any waiting.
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
  // The box begins at 940 while the destination lies at 982, far outside a view this small, so the
  // map has to move to pass.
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
  // The second press shows that the listener does hear clicks; without it, the silence after the
  // first would prove nothing.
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
  // Far from the destination, so its flag can only come into view if the map goes there without
  // knowing a start.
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
  // Both names hold the word donkey, so a search for that word alone would let the halter through.
  DB.items = [sold('ride', 'Donkey ride', 'exp'), sold('halter', 'Donkey halter', 'shop')];
  walkPinAt([908, 979]);
  v344W('', { n: 'Friday Mosque', s: '', x: 915, y: 987, e: '🕌' });
  await press('Go by donkey');
  await soon(() => expect($('k15Res')!.innerText).toContain('Donkey ride'));
  expect($('k15Res')!.innerText).not.toContain('halter');
});

test('Whoever taps the pin of a place stands there, also over the sea on the wide map; the name of a village brings it nearer', async () => {
  const airport: [number, number] = [910.25, 886.1];
  const pin = (id: string, at: [number, number]) => ({
    kind: 'ov',
    id: `profile:${id}`,
    at,
    art: html`<text>${id}</text>`,
  });
  after('mapLayers', 'names', layers => [
    ...layers,
    { name: 'names', pins: [pin('airport', airport), pin('shela', llXY(-2.2893, 40.911))] },
  ]);
  markTaps.ov = () => undefined;
  setBox(vb, mk(900, 940, 300));
  const tapOn = (id: string): void => {
    // Draws at once for the present box, so that the pin's element exists before it is looked up.
    drawOverlay(vis(vb));
    const on = document.querySelector(`[data-ov="profile:${id}"] text`)!;
    // The finger's point is deliberately not the pin's: 920, 900 lies about 17 units from the
    // airport. As the start must end within 3 units of it, the place of the pin has to count.
    mapTap({ px: 10, py: 10, at: [920, 900], on });
  };
  fromPhone();
  walkPickPin();
  tapOn('shela');
  await soon(() => expect(vb[2]).toBeLessThan(20));
  expect(WALK.picking).toBe(true);
  // The tap on the village brought the map close, so the wide view is set again for the airport.
  setBox(vb, mk(900, 940, 300));
  tapOn('airport');
  await soon(() => expect(WALK.pin).not.toBeNull());
  expect(Math.hypot(WALK.pin![0] - airport[0], WALK.pin![1] - airport[1])).toBeLessThan(3);
  fromPhone();
});
