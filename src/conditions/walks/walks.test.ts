/*
 * Follows a walker through an audio walk without real movement or sound. `onTheWay` replaces the
 * position watch, the speech and the audio playback, opens a walk and starts it; the tests then
 * move the walker with `goTo` and look at what was said, played and reported to the server. One
 * test measures distances by themselves, and the last opens the walks again after the connection
 * is gone.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { clock } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { openSheet } from '../../shell/sheets/sheets';
import { installConditions } from '../install';
import { v3Dist } from './following';
import { V3W } from './state';

openWith(installServer, installConditions);

afterEach(async () => {
  // The watch outlives the sheet, so it would run on into the next test. It is stopped before the
  // mocks are restored, so that `clearWatch` is still the replaced one.
  await run(call('v3WalkStop'));
  vi.restoreAllMocks();
});

test('a degree along the equator is as long as one across it, and shorter further north', () => {
  expect(Math.round(v3Dist(0, 40, 0, 41))).toBe(111_195);
  expect(Math.round(v3Dist(0, 40, 1, 40))).toBe(111_195);
  // At 60° north a degree of longitude has cos 60° = 0.5 of its length at the equator: 111,195 m
  // becomes about 55,597 m.
  expect(Math.round(v3Dist(60, 40, 60, 41))).toBe(55_597);
});

/** The first walk of the town, opened, with a walker whom the test moves. */
async function onTheWay() {
  const town = freshTown();
  await svInit();
  let moved: PositionCallback = () => {};
  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation(ok => {
    // The callback is kept, so `goTo` can report a position whenever the test wants; 7 is the
    // number that `clearWatch` must get back.
    moved = ok;
    return 7;
  });
  const left = vi.spyOn(navigator.geolocation, 'clearWatch').mockImplementation(() => {});
  const said: string[] = [];
  // A stop is spoken as its name, a full stop and its text, so the part before the first full stop
  // is the name.
  vi.spyOn(speechSynthesis, 'speak').mockImplementation(({ text }) => void said.push(text.split('.')[0]!));
  const played = vi.spyOn(HTMLAudioElement.prototype, 'play').mockResolvedValue();
  await run(call('v3Walks'));
  await press('Seven hundred years');
  await press('Start walking');
  const { stops } = V3W.w!;
  // 0.0003° of latitude is about 33 m, just inside the 35 m at which a stop counts as reached.
  const goTo = (at: number): void =>
    moved({
      coords: { latitude: stops[at]!.lat + 0.0003, longitude: stops[at]!.lng },
    } as GeolocationPosition);
  const paid = async (): Promise<number> =>
    (await town.received()).filter(({ path }) => path.startsWith('walk-audio/')).length;
  return { goTo, said, played, left, paid };
}

test('each stop plays once when it is reached, also under another sheet, until the walk is stopped', async () => {
  const { goTo, said, played, left, paid } = await onTheWay();
  expect(played).toHaveBeenCalledTimes(1);
  openSheet(html`<h2>Something else</h2>`);
  // The second 2 and the 0 are silent: one was just heard, the other was played by the start. That
  // leaves stops 2 and 3, which have no recording and are read aloud.
  for (const at of [2, 2, 0, 3]) goTo(at);
  expect(said).toEqual(['Where the donkeys rest', 'A house that looks inwards']);
  expect(played).toHaveBeenCalledTimes(1);
  await vi.waitFor(async () => expect(await paid()).toBe(1));

  // Looking at the walk again neither repeats a stop nor hides how to end it.
  await run(call('v3Walk', 1));
  // Stop 3 stays among those heard, because the walk is still being followed when it is opened
  // again.
  goTo(3);
  expect(said).toHaveLength(2);
  await press('■ Stop');
  expect(left).toHaveBeenCalledWith(7);
  await vi.waitFor(() => expect($('v3wGo')!.innerText).toContain('Start walking'));
});

test('a recording that cannot play is read aloud, and not paid', async () => {
  const { said, played, paid } = await onTheWay();
  // The first stop's play has to be counted before playback is broken, or the last check could
  // pass too early.
  await vi.waitFor(async () => expect(await paid()).toBe(1));
  played.mockRejectedValue(new Error('broken'));
  await run(call('v3WalkPlay', 1));
  await vi.waitFor(() => expect(said).toEqual(['The house on the seafront']));
  expect(await paid()).toBe(1);
});

test('walks that were opened once open without signal', async () => {
  const town = freshTown();
  await svInit();
  const openWalks = async (): Promise<void> => {
    // Emptied, so a list that is there afterwards can only come from this opening.
    V3W.list = [];
    await run(call('v3Walks'));
    await vi.waitFor(() => expect(V3W.list).not.toHaveLength(0));
  };
  await openWalks();
  await town.fail({ drop: 'before' });
  const later = clock.now() + 60_000;
  vi.spyOn(clock, 'now').mockReturnValue(later);
  await openWalks();
  await press('Seven hundred years');
  await vi.waitFor(() => expect($('sheetInner')!.innerText).toContain('Start walking'));
});
