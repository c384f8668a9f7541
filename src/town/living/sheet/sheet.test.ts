/*
 * Tries the figures' sheets, their buttons and the day clock in a document with the map, the
 * places and the town installed. The town is started once for the whole run, while each test
 * begins at the same fixed noon and the same view. Tests run operations by name or press buttons,
 * then read the sheet's text and the shared state in S and QZV.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../../test/frame';
import { installMap } from '../../../map/install';
import { mapPressed } from '../../../map/moving/gestures';
import { llXY } from '../../../map/units';
import { mk, setBox, vb } from '../../../map/view';
import { installPlaces } from '../../../places/install';
import { townMoment } from '../../../shell/calendar/dates';
import { clock, wait } from '../../../shell/clock';
import { html } from '../../../shell/markup';
import { addOperations, call, ready, run } from '../../../shell/operations-table';
import { $ } from '../../../shell/page';
import { closeSheet, isOpen, openSheet } from '../../../shell/sheets/sheets';
import { S } from '../../../shell/state';
import { installTown } from '../../install';
import { actorById, actorsAll } from '../model/actors';
import { actorActive } from '../model/schedule';
import { startLiving } from '../start';
import { QZV } from '../state';
import type { Actor, ActorAction } from '../types';
import { poseNow } from './hold';

/**
 * Kept from before any test replaces it, so that the real clock can be put back.
 */
const { now } = clock;
/** An ordinary day, when neither the sunset dhow nor the donkeys are out, and no boat lies at its jetty. */
const NOON = townMoment('2026-12-25', '12:00');
/**
 * Time stands still at this moment until a test calls this again.
 */
function at(ms: number): void {
  clock.now = () => ms;
}

// The operations waTo and v31Biz get empty functions here, so running them does nothing.
beforeAll(() => {
  openWith(installMap, installPlaces, installTown, () =>
    addOperations({ elsewhere: ready({ waTo: () => {}, v31Biz: () => {} }) }),
  );
  startLiving();
});

beforeEach(() => {
  at(NOON);
  setBox(vb, mk(...llXY(-2.2935, 40.9165), 20));
});

// Closing the sheet releases a held figure, and pressing the map ends the following, whose timer
// would else run on into the next test.
afterEach(() => {
  closeSheet();
  mapPressed();
  clock.now = now;
});

/**
 * Tries again until the check no longer throws, for 10 seconds at most; sheets come from modules
 * that are imported when needed.
 */
const soon = (check: () => void) => vi.waitFor(check, 10_000);
/**
 * Without an open sheet this is an empty text and not an error, so a repeated check can go on
 * waiting.
 */
const sheet = (): string => document.querySelector<HTMLElement>('#sheet.on')?.innerText ?? '';

// Noon lies before 16:30, which is why the sheet has to say "Not now".
test('a tap on the sunset dhow says when it sails, and leads to its seats and to all about it', async () => {
  run(call('k30FromMap', 'actor', 'a-sunset-dhow'));
  const card = document.querySelector<HTMLElement>('#k30pk')!;
  expect(card.innerText).toContain('16:30–19:15');
  expect(card.querySelector('[aria-label="Book Sunset dhow"]')).not.toBeNull();
  card.querySelector<HTMLElement>('.k30pt')!.click();
  await soon(() => expect(sheet()).toContain('Not now — tap “Run it now” to watch'));
  await press('Book a seat on the sunset sail');
  await soon(() => expect(sheet()).toContain('Sunset dhow sail from Shela'));
});

// Opening the sheet stores the pose, so 20 seconds change nothing. Closing it clears that pose,
// and the place is worked out from the time again.
test('a figure stands still as long as its sheet is open', async () => {
  const dhow = actorById('a-water-taxi')!;
  await run(call('actorCard', dhow.id));
  const held = poseNow(dhow)!.p;
  at(NOON + 20_000);
  expect(poseNow(dhow)!.p).toEqual(held);
  closeSheet();
  expect(poseNow(dhow)!.p).not.toEqual(held);
});

// The pause matters for the short sheet: the layer is shown before it opens too, so a check made
// at once would pass before the sheet could have any effect.
test.each([
  [2000, true],
  [100, false],
])('under a sheet with %d px of text figures rest: %s', async (tall, rest) => {
  const hidden = (): unknown => $('actorLayer')?.hidden;
  await soon(() => expect(hidden()).toBe(false));
  openSheet(html`<p style="height:${tall}px">Prayer times</p>`);
  await wait(300);
  await soon(() => expect(hidden()).toBe(rest));
  closeSheet();
  await soon(() => expect(hidden()).toBe(false));
});

// Touching the map ends only the following; the run itself lasts until its time is up. Its end is
// now plus 180,000 ms, and at exactly that moment the race no longer counts as out.
test('the donkey race runs on any day for three minutes, and the map follows until it is touched', async () => {
  const race = actorsAll().find(({ kind }) => kind === 'donkeyrace')!;
  await run(call('actorCard', race.id));
  expect(sheet()).not.toContain('Follow');
  await press('Run it now');
  await soon(() => expect(vb[2]).toBeLessThan(1));
  expect([isOpen('sheet'), actorActive(race), QZV.follow]).toEqual([false, true, race.id]);
  mapPressed();
  expect(QZV.follow).toBeNull();
  at(NOON + 180_000);
  expect(actorActive(race)).toBe(false);
});

/**
 * The text expected on the gold button, or false where none may appear: for a reference that leads
 * nowhere, an empty number, or a function that figures may not call.
 */
const ACTIONS: [button: string | false, act: ActorAction][] = [
  ['Book', { t: 'item', ref: 'sail-sunset' }],
  [false, { t: 'item', ref: 'gone' }],
  ['Bustani', { t: 'sm', ref: 'sh-071', label: 'Bustani' }],
  [false, { t: 'sm', ref: 'gone' }],
  ['Open the shop', { t: 'shop', ref: 'fort-house' }],
  ['WhatsApp', { t: 'wa', ref: '254700000303' }],
  [false, { t: 'wa', ref: '' }],
  ['Open', { t: 'fn', ref: 'openShelaDirectory' }],
  [false, { t: 'fn', ref: 'closeSheet' }],
];

// The name holds a tag on purpose: it must be read as text, and would vanish from innerText if it
// were taken as markup. The empty path leaves the figure without a place.
test.each(ACTIONS)('its button "%s" for %o', async (button, act) => {
  QZV.local = [{ id: 'u-1', kind: 'man', name: 'Ali <b>', path: [], act } satisfies Actor];
  await run(call('actorCard', 'u-1'));
  expect(sheet()).toContain('Ali <b>');
  const gold = document.querySelector<HTMLElement>('#actorSheet .gold');
  expect(gold?.innerText.trim() ?? false).toBe(button);
  // Friends could not open it: only this phone knows the figure.
  expect(sheet()).not.toContain('Share');
  // Nobody can watch who has no place on the map.
  expect(sheet()).not.toContain('Run it now');
});

// 1030 is 17 × 60 + 10, hence 17:10, and a multiple of the slider's step, so the browser keeps it.
// Setting a value by script fires no event, so the input event is sent by hand. The dhow, not out
// at noon, then shows that the schedule follows the chosen hour.
test('the day clock shows any hour, which stays on the map until the real clock is wanted again', async () => {
  const onMap = (): string => document.querySelector<HTMLElement>('#onMap')?.innerText.trim() ?? '';
  await run(call('openClock'));
  const slider = document.querySelector<HTMLInputElement>('#dayClock [name="at"]')!;
  slider.value = '1030';
  slider.dispatchEvent(new Event('input', { bubbles: true }));
  expect(sheet()).toContain('17:10');
  await press('Show this time');
  expect([S.clock, onMap(), isOpen('sheet')]).toEqual([1030, '17:10', false]);
  expect(actorActive(actorById('a-sunset-dhow')!)).toBe(true);
  await press('17:10');
  await press('Live');
  expect([S.clock, onMap()]).toEqual([null, '']);
});
