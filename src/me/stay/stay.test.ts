/*
 * Runs the stay sheets, the kept cards and the elder's recording in a real page against a test
 * town. The parts are installed once; each test then gets a fresh town with a guest signed in and
 * the account read. Actions are started by name through `run(call(…))`, as the buttons do, and the
 * checks wait for what appears in the sheet, the toast or the cart.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMarket } from '../../market/install';
import { v30Item } from '../../places/catalogue/find';
import { installPlaces } from '../../places/install';
import { V30 } from '../../places/state';
import { readAccount, signedIn } from '../../server/account/account';
import { whose } from '../../server/account/person';
import { v310Put } from '../../server/copies/kept-values';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { FUN_REC } from '../../shell/speech/recorder';
import { installMe } from '../install';
import { storyPlace } from './state';
import { v313Stay } from './stay';
import type { CurrentStay } from './types';

let town: ReturnType<typeof freshTown>;
let guest: Awaited<ReturnType<typeof town.as>>;

beforeAll(() => openWith(installServer, installPlaces, installMarket, installMe));
beforeEach(async () => {
  town = freshTown('stay');
  guest = await town.as('guest@zandrel.example');
  signedIn(guest);
  await svInit();
  await readAccount();
});
// Closing the sheet also ends a recording that is still running, and restoring the mocks gives the
// real microphone call back to the next test.
afterEach(async () => {
  closeSheet();
  vi.restoreAllMocks();
});

const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;
const seen = (text: string): Promise<void> => vi.waitFor(() => expect(sheet()).toContain(text));

test('breakfast goes to the room of the stay, for today', async () => {
  const { stay, menu } = (await guest.ask('GET', 'me/stay')) as CurrentStay;
  // The catalogue has to know the item first: otherwise `v313Order` opens an outside page and the
  // cart stays empty.
  await vi.waitFor(() => expect(v30Item(menu![0]!.id)).toBeDefined());
  await v313Stay();
  await run(call('v313StaySheet'));
  await seen('Breakfast on your roof');
  await run(call('v313Order', menu![0]!.id, stay!.code));
  const line = { sid: menu![0]!.id, qty: 1, date: townDay(), note: `To my room · booking ${stay!.code}` };
  await vi.waitFor(() => expect(V30.cart).toMatchObject([line]));
});

test('with two houses on one day each booking opens its own', async () => {
  const { stay } = (await guest.ask('GET', 'me/stay')) as CurrentStay;
  const { orders } = (await town.records()) as { orders: { code: string }[] };
  const first = orders.find(({ code }) => code === stay!.code);
  // Copies the guest's own booking under a second code, dated today, so that two stays fall on one
  // day.
  await town.set({ orders: [...orders, { ...first, code: 'QZNEXT1', date_for: townDay() }] });
  await v313Stay();
  // Only one of the two can be the stay kept in `V313`, so the loop covers both ways to open: from
  // memory and by asking the server for that code.
  for (const code of ['QZNEXT1', stay!.code]) {
    await run(call('v313StaySheet', code));
    await seen(`booking ${code}`);
  }
});

test.each([
  ['v314Wallet', 'Roof Room'],
  ['v321Card', 'MC7K2PWXAH'],
  ['v330Pack', 'Something warm'],
] as const)('%s shows without signal what was seen, and no empty list to somebody else', async (...row) => {
  const [name, text] = row;
  // Fetched before the connection is made to fail; only the switch to this person happens without
  // signal.
  const other = await town.as('captain@zandrel.example');
  await run(call(name));
  await seen(text);
  closeSheet();
  await town.fail({ drop: 'before' });
  await run(call(name));
  await seen(text);
  closeSheet();
  signedIn(other);
  await run(call(name));
  // Waiting for the toast comes first: the check below it looks for missing text and would pass
  // too early on a sheet that has not been dealt with yet.
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('No connection'));
  expect(sheet()).not.toMatch(/Paid bookings show here|Coming soon|Book something/);
});

test('what an elder tells outlasts its sheet, until it is thrown away', async () => {
  // A stream from an audio context has a genuine track, so the recorder can run without a
  // microphone or a permission question.
  const sound = new AudioContext().createMediaStreamDestination().stream;
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockResolvedValue(sound);
  // What a run that was broken off has recorded is still on the phone.
  await v310Put(storyPlace(whose()), undefined);
  await run(call('v313Oral'));
  await press('● Record');
  await vi.waitFor(() => expect(FUN_REC.now?.state).toBe('recording'));
  closeSheet();
  await vi.waitFor(() => expect(FUN_REC.now).toBeNull());
  // An ended track means the microphone was let go, not merely that the recorder stopped.
  expect(sound.getTracks()[0]!.readyState).toBe('ended');

  // The closed sheet's form may still be in the page, so the test waits for a different element
  // before it presses anything.
  const left = document.querySelector('#v313f');
  await run(call('v313Oral'));
  await vi.waitFor(() => expect(document.querySelector('#v313f')).not.toBe(left));
  await press('Send to the team');
  // This message also proves that the recording came back: `v313Send` checks for a missing sound
  // before it checks the consent.
  expect(document.querySelector('#toast')).toHaveTextContent('The speaker must agree first');
  await press('Throw it away');
  await press('Throw it away for good?');
  await seen('● Record');
});
