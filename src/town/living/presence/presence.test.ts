/*
 * Follows live sharing from the tap to the requests that the town receives: going live, stopping,
 * signing out, finding friends, gliding and the room for names on the map. Each test gets a fresh
 * town with the guest signed in, a clock that stands still until it is moved, and a position watch
 * whose callback is kept in `fix`. Results are read from toasts, `QZV` and the received requests,
 * and are mostly waited for because they settle later.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../../test/frame';
import { freshTown } from '../../../../test/town';
import { labelFrame, labelsDue } from '../../../map/labels/labels';
import { MC } from '../../../map/mc';
import { llXY, xyLL } from '../../../map/units';
import { mk, setBox, vb, vis } from '../../../map/view';
import { installMe } from '../../../me/install';
import { DB } from '../../../places/catalogue/db';
import { readAccount, signedIn } from '../../../server/account/account';
import { installServer } from '../../../server/install';
import { svInit } from '../../../server/link/start';
import { SV } from '../../../server/state';
import { clock } from '../../../shell/clock';
import { addOperations, call, run } from '../../../shell/operations-table';
import { $ } from '../../../shell/page';
import { isOpen } from '../../../shell/sheets/sheets';
import * as operations from '../../operations';
import { actorPos } from '../model/route';
import { QZV } from '../state';
import { liveRefresh, mergeLive, startLivePeople } from './live';
import type { LivePresence } from './types';

openWith(installServer, installMe, () => addOperations(operations));

const SECOND = 1000;
const HOUR = 3600 * SECOND;
const now = vi.spyOn(clock, 'now');

let town: ReturnType<typeof freshTown>;
let fix: PositionCallback;
let began: number;
beforeEach(async () => {
  began = Date.now();
  // The clock now stands at the start of the test; `at` and the tests count their seconds from
  // `began`.
  now.mockReturnValue(began);
  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation(ok => {
    fix = ok;
    return 1;
  });
  town = freshTown();
  await svInit();
  signedIn(await town.as('guest@zandrel.example'));
  await readAccount();
});

/**
 * Moves the clock first, so that the position arrives at that time. It needs `goLive` before it,
 * since `fix` is caught only when the app begins to watch.
 */
const at = (seconds: number, latitude = -2.2945): void => {
  now.mockReturnValue(began + seconds * SECOND);
  fix({ coords: { latitude, longitude: 40.9156, accuracy: 8.4 } } as GeolocationPosition);
};
const said = (text: string): Promise<void> =>
  vi.waitFor(() => expect($('toast')!.textContent).toContain(text));
/** What this phone has told the server of where it is. */
const sent = async () =>
  (await town.received())
    .filter(({ method, path }) => path === 'presence' && method !== 'GET')
    .map(({ method, body }) => (body ? JSON.parse(body).minutes : method));

async function goLive(): Promise<void> {
  await run(call('openLiveSheet'));
  await press('Go live for my friends & family');
  // Sharing is on from here, but nothing has been sent before the first position.
  await vi.waitFor(() => expect(QZV.me).not.toBeNull());
}

// Of the positions at 0, 5 and 1800 seconds the second comes too soon and is not sent. The first
// asks for 120 minutes; after half an hour 90 are left.
test('a position is sent every 12 seconds at most, for the minutes that are left, and the end comes by the clock', async () => {
  const timers = vi.spyOn(window, 'setTimeout');
  await goLive();
  expect(await sent()).toEqual([]);
  at(0);
  await said('your friends can see you');
  at(5);
  at(1800);
  await vi.waitFor(async () => expect(await sent()).toHaveLength(2));
  now.mockReturnValue(began + 2 * HOUR + SECOND);
  // The spy lets timers run as usual, so the one for the end is found by its length, 7,200,000 ms,
  // and called by hand. The clock has to be past the two hours by then, because the end is judged
  // by it.
  const end = timers.mock.calls.find(([, ms]) => ms === 2 * HOUR)![0] as () => void;
  end();
  await said('You are no longer visible on the map');
  await vi.waitFor(async () => expect(await sent()).toEqual([120, 90, 'DELETE']));
  timers.mockRestore();
});

test('who stops without signal is told until when they may be seen, and hears when it is over', async () => {
  await goLive();
  at(0);
  await said('your friends can see you');
  await town.fail({ path: 'presence', method: 'DELETE', drop: 'before' });
  await run(call('stopLive'));
  await said('your last position may be seen until');
  // The server has not been told yet, but the phone's own map must already be empty.
  expect(QZV.live).toEqual([]);
  await town.mend();
  dispatchEvent(new Event('online'));
  await said('You are no longer visible on the map');
  // A new reading shows that the server has let go of the position too, not just this phone.
  await liveRefresh();
  expect(QZV.live).toEqual([]);
});

test('who signed out without signal is taken off also when somebody else has signed in since', async () => {
  await goLive();
  at(0);
  await said('your friends can see you');
  await town.fail({ path: 'presence', method: 'DELETE', drop: 'before' });
  // With the logout lost as well, the server has heard of neither ending when the next person
  // signs in.
  await town.fail({ path: 'auth/logout', method: 'POST', drop: 'before' });
  await run(call('signOut'));
  await said('your last position may be seen until');
  signedIn(await town.as('captain@zandrel.example'));
  await readAccount();
  await town.mend();
  dispatchEvent(new Event('online'));
  const guest = await town.as('guest@zandrel.example');
  // Asked as the guest, because the phone itself now speaks for somebody else.
  await vi.waitFor(async () => expect(await guest.ask('GET', 'presence')).toEqual([]));
  // The late ending must not disturb who is signed in now.
  expect(SV.user?.name).toBe('Salim Bwana');
});

test('signing out ends the share first, and the next person sees nobody', async () => {
  await goLive();
  at(0);
  await said('your friends can see you');
  // This hooks the forgetting of people onto `clearAccount`; without it the friend merged below
  // would stay in `QZV.live`.
  startLivePeople();
  mergeLive([{ id: 7, lat: -2.294, lng: 40.9156, name: 'Asha', role: 'friend' }]);
  await run(call('signOut'));
  await said('Signed out');
  expect([QZV.me, QZV.live]).toEqual([null, []]);
  // Only the two endings are kept, in the order in which they were received, so that other
  // requests cannot blur the comparison.
  const ends = async () =>
    (await town.received())
      .map(({ method, path }) => `${method} ${path}`)
      .filter(end => ['DELETE presence', 'POST auth/logout'].includes(end));
  await vi.waitFor(async () => expect(await ends()).toEqual(['DELETE presence', 'POST auth/logout']));
});

/** The sheet opens before what it holds has come. */
async function fieldThere(selector: string): Promise<HTMLInputElement> {
  await vi.waitFor(() => expect(document.querySelector(selector)).not.toBeNull());
  return document.querySelector<HTMLInputElement>(selector)!;
}

test('who has no name yet tells it where friends would read a code', async () => {
  const asha = await town.as('asha@zandrel.example');
  signedIn(asha);
  await readAccount();
  await run(call('openLiveSheet'));
  const field = await fieldThere('#sheet [name=name]');
  field.value = 'Asha Mbarak';
  // `requestSubmit` fires the submit event that the form listens to; `submit` would pass it by.
  field.form!.requestSubmit();
  await said('Your friends see you as Asha Mbarak');
  const { friend_code: code } = (await asha.ask('GET', 'me/live')) as { friend_code: string };
  const guest = await town.as('guest@zandrel.example');
  // Somebody else's answer shows that the name has reached the server and not only this phone.
  expect(await guest.ask('POST', 'friends', { code })).toMatchObject({ name: 'Asha Mbarak' });
  await run(call('closeSheet'));
  // The next test looks for its field in the whole document and could otherwise find the one of
  // this sheet.
  await vi.waitFor(() => expect(isOpen('sheet')).toBe(false));
});

test('friends find each other by their codes', async () => {
  const asha = await town.as('asha@zandrel.example');
  const { friend_code } = (await asha.ask('GET', 'me/live')) as { friend_code: string };
  await run(call('openLiveSheet'));
  const field = await fieldThere('[name=code]');
  field.value = 'NOBODY';
  field.form!.requestSubmit();
  await vi.waitFor(() =>
    expect(document.querySelector('.field-e')?.textContent).toContain('Nobody has this code'),
  );
  // The same field is used again, so the form must have survived the refusal.
  field.value = friend_code;
  field.form!.requestSubmit();
  await vi.waitFor(() => expect($('liveFriends')!.textContent).toContain('Waiting'));
});

// A glide takes 8 seconds. The second row sets off from y0 to y1 at 0; at 4 seconds the figure is
// half way, and the third row sends it from there to y2. At 8 seconds it has done half of that
// stretch, and at 12 it has arrived.
test('who moves glides on from where they are seen, and who is missing is gone', () => {
  const row = (lat: number): LivePresence => ({ id: 7, lat, lng: 40.9156, name: 'Asha', role: 'friend' });
  const seen = (seconds: number): number => {
    const [figure] = QZV.live;
    return actorPos(figure!, began + seconds * SECOND)!.p[1];
  };
  const [y0, y1, y2] = [-2.294, -2.295, -2.296].map(lat => llXY(lat, 40.9156)[1]) as [number, number, number];
  now.mockReturnValue(began);
  mergeLive([row(-2.294)]);
  expect(seen(0)).toBeCloseTo(y0);
  mergeLive([row(-2.295)]);
  // `mergeLive` takes the start of a glide from the clock, so this must come before the next row;
  // `seen` passes its own moment.
  now.mockReturnValue(began + 4 * SECOND);
  mergeLive([row(-2.296)]);
  const half = (y0 + y1) / 2;
  expect([seen(4), seen(8), seen(12)]).toEqual([half, (half + y2) / 2, y2].map(y => expect.closeTo(y)));
  mergeLive([]);
  expect(QZV.live).toEqual([]);
});

test('the map’s own names keep clear of a live person’s name', async () => {
  startLivePeople();
  MC.ready = true;
  setBox(vb, mk(880, 922, 5));
  const [, , , , k] = vis(vb);
  // A single listing, so no other listing's name can compete for the room.
  DB.items = [{ ...DB.items[0]!, id: 'here', x: 880, y: 922 }];
  const named = (): boolean => {
    labelsDue();
    labelFrame();
    labelFrame();
    return MC.hits.some(([, hit]) => 'item' in hit && hit.item === 'here');
  };
  // The name must show while nobody is near; otherwise its absence below would prove nothing.
  expect(named()).toBe(true);
  // Their name stands over their head, and that is where the listing is.
  const [lat, lng] = xyLL([880, 922 + 34 / k]);
  mergeLive([{ id: 9, name: 'Asha Kombo', lat, lng, role: 'friend' }]);
  expect(named()).toBe(false);
  mergeLive([]);
  MC.ready = false;
});
