/*
 * Tests the culture and sky features against a town server of the test kit: moon phases,
 * festivals, the sunset alarm, distances, doors, sounds and stories. The pure functions are
 * checked with tables of values, the rest by pressing buttons in the real page and reading the
 * sheet or the toast. The tests share `FUN`, `SV`, the clock and the document, so each sets the
 * state it depends on, and the clock, timers and mocks are put back after each one.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { plPinAt } from '../../map/picker/picker';
import { installMedia } from '../../media/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { clock } from '../../shell/clock';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { FUN_REC } from '../../shell/speech/recorder';
import { installConditions } from '../install';
import { funMoon } from '../sea-and-sky/moon';
import { awayIn } from '../sea-and-sky/spots';
import { funSunsetArm } from '../sea-and-sky/sunset';
import { funDoorAdd, funDoors } from './doors';
import { festivalOn, funFestCheck } from './festival';
import { funSoundPicked, funSounds, soundName } from './sounds';
import { FUN } from './state';

openWith(installServer, installMedia, installConditions);

/**
 * Kept by hand because the tests assign to `clock.now` directly; `restoreAllMocks` puts back
 * spies, not plain assignments.
 */
const { now } = clock;
afterEach(() => {
  clock.now = now;
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;

/**
 * Starts with a new town and a signed-in guest. The token is in `SV` before `svInit` runs, so the
 * start already finds it.
 */
async function guest() {
  const town = freshTown();
  SV.token = (await town.as('guest@zandrel.example')).token;
  await svInit();
  return town;
}

const DAY = 86_400_000;
/**
 * Months count from 0 in `Date.UTC`, so this is 6 January 2000, 18:14 UTC, a known new moon to
 * count days from.
 */
const NEW_MOON = Date.UTC(2000, 0, 6, 18, 14);

// A lunar month lasts about 29.53 days: 14.77 is half of it and 7.4 about a quarter. The last row
// is one day before the next new moon, which already has that name although 1% is still lit.
test.each([
  [0, 'New moon', 0],
  [14.77, 'Full moon', 100],
  [7.4, 'First quarter', 50],
  [28.53, 'New moon', 1],
])('%s days after a new moon: %s, %s % lit', (days, name, lit) => {
  const moon = funMoon(NEW_MOON + days * DAY);
  expect([moon.name, Math.round(moon.ill * 100)]).toEqual([name, lit]);
});

const SEA = { fish: [], seasons: '' };
const fest = (name: string, theme?: string) => ({ from: '2027-02-20', to: '2027-02-21', name, theme });

// Both town festivals run on 20 and 21 February, so the 19th falls through to the Islamic year. On
// the 21st both match and the later one in the list wins, with its theme as the key. On 19 March
// there is neither.
test.each([
  ['2027-02-19', 'ramadan'],
  ['2027-03-10', 'eid'],
  // The town's own festivals come before those of the Islamic year, the last one first.
  ['2027-02-21', 'yoga'],
  ['2027-03-19', undefined],
])('on %s the app looks like %s', (day, key) => {
  FUN.sea = { ...SEA, festivals: [fest('Races'), fest('Yoga', 'yoga')] };
  expect(festivalOn(day)?.key).toBe(key);
});

test('the page takes the colours of a festival, and its own again when that is over', () => {
  // With `FUN.sea` filled, `funFestCheck` returns before it would load anything, so its effect can
  // be checked right after the call.
  FUN.sea = { ...SEA, festivals: [] };
  const colours = (): string[] => [...document.documentElement.classList].filter(one => /^fest-/.test(one));
  clock.now = () => Date.parse('2027-02-19T12:00:00+03:00');
  funFestCheck();
  expect(colours()).toEqual(['fest-ramadan']);
  clock.now = () => Date.parse('2027-03-19T12:00:00+03:00');
  funFestCheck();
  expect(colours()).toEqual([]);
});

test('the sunset alarm rings once a day, also when it comes a moment early', () => {
  // Just these two timer functions are faked. The time of day comes from `clock.now`, which the
  // test moves by itself.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const timer = vi.spyOn(globalThis, 'setTimeout');
  localStorage.setItem('qz-sunset', '1');
  let at = Date.parse('2026-12-20T12:00:00+03:00');
  clock.now = () => at;
  funSunsetArm();
  const wait = timer.mock.lastCall![1]!;
  // 14:5x UTC is 17:5x in the town, half an hour before sunset.
  expect(new Date(at + wait).toISOString()).toMatch(/^2026-12-20T14:5\d/);
  // The timer fires while the clock still stands 40 ms before the planned moment, as a timer that
  // comes too early would.
  at += wait - 40;
  vi.advanceTimersByTime(wait);
  expect(document.getElementById('toast')!.textContent).toContain('Sunset in 30 minutes');
  // The next wait must be a day to within 0.05 of one, about 72 minutes. An alarm that armed
  // itself for the same sunset again would wait just 40 ms and ring twice.
  expect(timer.mock.lastCall![1]! / DAY).toBeCloseTo(1, 1);
  // Compared with the count before, since other timers may be pending too. With the setting gone,
  // arming again has to clear the old alarm and set none.
  const armed = vi.getTimerCount();
  localStorage.removeItem('qz-sunset');
  funSunsetArm();
  expect(vi.getTimerCount()).toBe(armed - 1);
});

test.each([
  [999.4, '999 m'],
  [999.6, '1.0 km'],
  [3140, '3.1 km'],
])('%s m are %s', (metres, text) => expect(awayIn(metres)).toBe(text));

test.each([
  ['audio/mp4', 'sound.m4a'],
  ['audio/ogg;codecs=opus', 'sound.ogg'],
  ['audio/x-other', 'sound.webm'],
])('a recording of type %s is sent as %s', (type, name) => expect(soundName(type)).toBe(name));

/**
 * Builds a file field as if somebody had picked a photo. The picture is a real JPEG, so it can be
 * decoded, and it goes through a `DataTransfer` because a `FileList` has no constructor.
 */
async function photoField(): Promise<HTMLInputElement> {
  const canvas = new OffscreenCanvas(8, 10);
  canvas.getContext('2d')!.fillRect(0, 0, 8, 10);
  const files = new DataTransfer();
  files.items.add(
    new File([await canvas.convertToBlob({ type: 'image/jpeg' })], 'door.jpg', { type: 'image/jpeg' }),
  );
  return Object.assign(document.createElement('input'), { type: 'file', files: files.files });
}

test('a door found without a position is placed by hand; when sending fails, nothing of it is lost', async () => {
  const town = await guest();
  // Code 1 is the refusal of permission, so the place has to come from a pin on the map.
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((_, failed) =>
    failed!({ code: 1 } as GeolocationPositionError),
  );
  await funDoors();
  // Not awaited yet: the promise waits for the photo to be confirmed, so awaiting it before the
  // press would hang the test.
  const added = funDoorAdd(await photoField());
  await press('Use ✓');
  await added;
  await press('Omani');
  document.querySelector<HTMLInputElement>('[name="note"]')!.value = 'Brass studs';
  await town.fail({ path: 'doors', method: 'POST', status: 500, error: 'Out of order' });
  await press('Save it where I am');
  // The sheet makes way for the map, and the pin then sets off the sending. As that fails, the
  // form comes back with the note still in it.
  await vi.waitFor(() => expect(isOpen('sheet')).toBe(false));
  plPinAt([500, 500]);
  await vi.waitFor(() => expect(isOpen('sheet')).toBe(true));
  expect(document.querySelector<HTMLInputElement>('[name="note"]')!.value).toBe('Brass studs');
  await town.mend();
  await press('Save it where I am');
  await vi.waitFor(() => expect(isOpen('sheet')).toBe(false));
  plPinAt([500, 500]);
  await vi.waitFor(() => expect(sheet()).toContain('1 door · Omani 1'));
});

test('the microphone goes when the sheet goes, and nothing is kept', async () => {
  await guest();
  // A real stream with one audio track and no microphone behind it, so the test can see whether
  // the track is ended.
  const sound = new AudioContext().createMediaStreamDestination().stream;
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockResolvedValue(sound);
  await funSounds();
  await press('Record');
  await vi.waitFor(() => expect(FUN_REC.now?.state).toBe('recording'));
  closeSheet();
  await vi.waitFor(() => expect(FUN_REC.now).toBeNull());
  expect(sound.getTracks().map(({ readyState }) => readyState)).toEqual(['ended']);
  expect(isOpen('sheet')).toBe(false);
});

test('a sound whose answer was lost is sent once, also when the phone has moved on', async () => {
  const town = await guest();
  // Moves with each reading, so the second attempt comes from another position than the first.
  let longitude = 40.9;
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(found => {
    longitude += 0.001;
    found({ coords: { latitude: -2.27, longitude } } as GeolocationPosition);
  });
  const files = new DataTransfer();
  files.items.add(new File([new Uint8Array([0x1a, 0x45, 0xdf, 0xa3])], 'dawn.webm', { type: 'audio/webm' }));
  funSoundPicked({ files: files.files } as HTMLInputElement);
  document.querySelector<HTMLInputElement>('[name="title"]')!.value = 'Adhan at dusk';
  await town.fail({ path: 'sounds', method: 'POST', drop: 'after', times: 1 });
  // The first press loses its answer and gets the warning, the second gets the thanks.
  for (const said of ['counts only once', 'Asante']) {
    await press('Save it where I recorded');
    await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent(said));
  }
  const sent = (await town.received()).filter(({ method, path }) => method === 'POST' && path === 'sounds');
  // Two presses leave a single POST in the list, marked as a repeat: the new position must not
  // turn the sound into a second one.
  expect(sent.map(({ again }) => again)).toEqual([true]);
});

test('back closes a story, and the sheet under it stays', async () => {
  await guest();
  FUN.stories = [];
  const { funHub } = await import('./hub');
  funHub();
  await press('From local businesses');
  await vi.waitFor(() => expect(document.querySelector('#v31St .st-p')).not.toBeNull());
  // One step back empties the story layer alone; the sheet below must still show the hub.
  expect(qzBack()).toBe(1);
  expect(document.getElementById('v31St')!.innerHTML).toBe('');
  expect(sheet()).toContain('Zandrel culture');
});
