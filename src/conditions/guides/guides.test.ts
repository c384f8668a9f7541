/*
 * Tests the visitors' guides, partly through their pure functions and partly by running operations
 * against a fresh test town and reading the sheet or the toast. The town is made anew before each
 * test, and the clock, the sheet and the mocks are put back afterwards. Screens fill in after
 * requests, so most checks on them wait until the expected text appears.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import type { Order } from '../../market/types';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { addOperations, ready, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import type { SharedRun } from '../../town/boats/boat-runs';
import { installConditions } from '../install';
import { comingUp, steps } from './arrival';
import { LENS } from './door-lens';
import { asText, fromText } from './essentials';
import { lastBoats } from './tide-boats';

// These operations do nothing here. Saving for offline ends by running `goOffline` and a due
// reminder runs `pushAlert`, so both names must exist.
openWith(installServer, installConditions, () =>
  addOperations({ later: ready({ openBoat: () => {}, goOffline: () => {}, pushAlert: () => {} }) }),
);

/**
 * A test sets `clock.now` by plain assignment, which `restoreAllMocks` does not undo; the real
 * function is kept here to be put back.
 */
const { now } = clock;
let town: ReturnType<typeof freshTown>;
beforeEach(async () => {
  town = freshTown();
  // The link to the server starts only after the fresh town is there.
  await svInit();
});
afterEach(() => {
  clock.now = now;
  // Closing the sheet keeps one test's screen from being read by the next.
  closeSheet();
  vi.restoreAllMocks();
});

const sheet = (): string => $('sheetInner')!.innerText;
const told = (text: string): Promise<void> =>
  vi.waitFor(() => expect($('toast')!.innerText).toContain(text), 5000);

test('Of each route the last boat that still leaves today counts', () => {
  const leave = (from: string, depart: string, ahead = 0) =>
    ({ from, to: 'shela', depart, date: townDay(ahead) }) as SharedRun;
  // From town the boats at 07:30 and 17:30 leave today, so 17:30 wins; the one at 18:30 is
  // tomorrow's. Manda has a boat only tomorrow and therefore gets no row.
  expect(
    lastBoats([
      leave('town', '07:30'),
      leave('town', '17:30'),
      leave('town', '18:30', 1),
      leave('manda', '09:00', 1),
    ]),
  ).toEqual([['town → shela', '17:30']]);
});

test('Arrival day shows what is paid from today on', () => {
  const order = (code: string, status: string, day: number) =>
    ({ code, status, date_for: townDay(day) }) as Order;
  // Each order differs in one respect: OLD is paid but was for yesterday, ASKED lies ahead but is
  // only requested, and A is confirmed for today, so it alone remains.
  const orders = [order('OLD', 'paid', -1), order('ASKED', 'requested', 2), order('A', 'confirmed', 0)];
  expect(comingUp(orders).map(({ code }) => code)).toEqual(['A']);
  const offered = (flight?: string): boolean =>
    steps([{ ...order('B', 'paid', 1), flight, item: { id: 1, title: 'Airport boat' } } as Order]).some(
      ([title]) => title === 'Boat from Manda airstrip',
    );
  // The step with the boat from the airstrip is there for an order without a flight and gone once
  // the order carries one.
  expect([offered(), offered('5Y 210')]).toEqual([true, false]);
});

test('The essentials are written as plain lines; what stands over the first heading is dropped', () => {
  const sections = [
    { title: 'Money', lines: ['Bring some', 'M-Pesa works'] },
    { title: 'Sea', lines: [] },
  ];
  // Covers the loose spellings at once: several "#", indented lines, an empty line inside a
  // section and a heading with no lines under it.
  expect(fromText(`lost\n##  Money\n  Bring some\n\nM-Pesa works\n# Sea`)).toEqual(sections);
  // Writing and reading again must give the same sections, or opening and saving the form would
  // change the text by itself.
  expect(fromText(asText(sections))).toEqual(sections);
});

test('Late in the evening the next tides are those of tomorrow, and a reminder for today is refused', async () => {
  // The offset +03:00 fixes the moment on the town's clock, whatever time zone the tests run in.
  const late = Date.parse(`${townDay()}T23:30:00+03:00`);
  clock.now = () => late;
  await run(['v3Tide']);
  await vi.waitFor(() => expect(sheet()).toContain('(tomorrow)'), 5000);
  expect(document.querySelector('.gd-hours')!.textContent).toMatch(/^23/);
  await press('Remind me');
  await press('Set reminder');
  // The form offers 17:30, which at 23:30 is six hours past, so the reminder is refused without
  // any typing.
  await vi.waitFor(() => expect(sheet()).toContain('Pick a time later today'));
});

test('Nobody is told that no boat leaves today when that could not be read', async () => {
  await town.fail({ path: 'boats/runs', status: 500 });
  await run(['v3Tide']);
  await vi.waitFor(() => expect(sheet()).toContain('could not be read'), 5000);
  // Having no runs and failing to read them must look different: the first is a statement a
  // visitor would act on.
  expect(sheet()).not.toContain('No scheduled runs');
  await town.mend();
});

test('A report whose photo cannot be sent goes without it, and says so', async () => {
  // Answers at once with a fixed place, so the report needs neither a permission nor a real
  // position.
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((found, _none) =>
    found({ coords: { latitude: -2.27, longitude: 40.9, accuracy: 9 } } as GeolocationPosition),
  );
  await run(['v3Report']);
  $<HTMLElement>('sheetInner')!.querySelector('textarea')!.value = 'Nets on the beach';
  await press('Dumped rubbish');
  // A file input takes only a FileList, and a DataTransfer is the way to make one in code.
  const photo = new DataTransfer();
  photo.items.add(new File(['no picture'], 'net.jpg', { type: 'image/jpeg' }));
  $('sheetInner')!.querySelector<HTMLInputElement>('[type="file"]')!.files = photo.files;
  await press('Send report');
  await told('it went without it');
  const sent = (await town.received()).find(({ path }) => path === 'reports/field');
  // The body has no `photo` key at all: the failed upload leaves it undefined, and JSON drops such
  // keys.
  expect(JSON.parse(sent!.body!)).toEqual({
    kind: 'rubbish',
    note: 'Nets on the beach',
    lat: -2.27,
    lng: 40.9,
    acc: 9,
  });
});

test('Saved guides open without signal', async () => {
  await run(['v3Offline']);
  await told('guides saved');
  // The signal goes only after the guides were read, so what the next sheet shows has to come from
  // the copies.
  await town.fail({ drop: 'before' });
  await run(['v3Yard']);
  await vi.waitFor(() => expect(sheet()).toContain('Subira II'), 9000);
  await town.mend();
});

test('The camera of the door lens goes with its sheet, however that goes', async () => {
  const cameras: MediaStream[] = [];
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async () => {
    // A canvas stream has a real video track that can be stopped, so no camera is needed.
    const camera = document.createElement('canvas').captureStream();
    cameras.push(camera);
    return camera;
  });
  // The first way closes the sheet, the second puts the reminder form in its place.
  const leave = [() => closeSheet(), () => run(['v3Remind'])];
  for (const gone of leave) {
    await run(['v316Lens']);
    // The sheet may only go once the lens holds this camera; otherwise the check for undefined
    // below could pass before the camera was open.
    await vi.waitFor(() => expect(LENS.st).toBe(cameras.at(-1)));
    await gone();
    await vi.waitFor(() => expect(LENS.st).toBeUndefined());
  }
  // An empty `LENS.st` alone would not prove that the cameras are off. Two rounds open two cameras
  // with one track each, and both tracks must have ended.
  expect(cameras.flatMap(one => one.getTracks()).map(({ readyState }) => readyState)).toEqual([
    'ended',
    'ended',
  ]);
});
