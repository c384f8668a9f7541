/*
 * Plays a newcomer's first visits on the sample page, under several browsers. Each test first
 * poses as a device, which refills V34, and the invitation decides from that whether to show.
 * Storage is emptied before each test and hints still standing are removed after it, since a hint
 * left in the page would hold back the next invitation.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { openSamples, press } from '../../../test/frame';
import { xsSnap } from '../explore/explore-sheet';
import { html } from '../markup';
import { $ } from '../page';
import { closeSheet, openSheet } from '../sheets/sheets';
import { V34 } from '../views/view-stack';
import { go } from '../views/views';
import { readEnvironment } from './environment';
import { offerApp } from './get-app';
import { k26TourMaybe } from './tour';

beforeAll(() => {
  // A link that leads somewhere never starts the tour, and the tests' own address looks like one.
  history.replaceState(null, '', location.pathname);
  openSamples();
});
beforeEach(() => localStorage.clear());
afterEach(() => {
  vi.restoreAllMocks();
  for (const id of ['v34Get', 'k26tr0']) $(id)?.remove();
});

const ANDROID = 'Mozilla/5.0 (Linux; Android 14) Chrome/130 Mobile Safari/537.36';
const IPHONE = 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X) Version/18.0 Mobile Safari/604.1';
const DESK = 'Mozilla/5.0 (X11; Linux x86_64) Chrome/130 Safari/537.36';

/**
 * Must run before offerApp, which reads V34 and not the browser. Restoring the mocks brings back
 * the real user agent but not `standalone`, so it is set on each call.
 */
function device(agent: string, installed = false): void {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
  Object.assign(navigator, { standalone: installed });
  readEnvironment();
}

// The last column is text the invitation must contain; undefined means that none may appear. With
// "; wv)" added, the same Android agent counts as "app", and offerApp stops there.
test.each([
  ['a browser on a phone', ANDROID, false, ['web', true], 'Install'],
  ['an iPhone', IPHONE, false, ['web', true], 'Home Screen'],
  ['a page on the home screen', IPHONE, true, ['pwa', true], undefined],
  ['the Android app', `${ANDROID}; wv)`, false, ['app', true], undefined],
  ['a browser on a desk', DESK, false, ['web', false], undefined],
])('%s is told apart and asked to install the app only where it can be', (_, agent, installed, env, says) => {
  device(agent, installed);
  expect([V34.env, V34.phone]).toEqual(env);
  offerApp();
  if (says) expect($('v34Get')!.innerText).toContain(says);
  else expect($('v34Get')).toBeNull();
});

test('a newcomer is shown around once, and then invited to install the app, once as well', async () => {
  device(ANDROID);
  k26TourMaybe();
  expect($('k26tr0')).toBeNull();
  // Without this entry the tour stays away, as the check above shows. From here on only the open
  // sheet holds it back.
  localStorage.setItem('qz26-tour-test', '1');
  openSheet(html`<h2>Notes</h2>`);
  k26TourMaybe();
  expect($('k26tr0')).toBeNull();
  closeSheet();

  k26TourMaybe();
  expect($('k26tr0')!.innerText).toMatch(/^1 of 3\s+Swipe sideways/);
  // The tour's own element counts as a hint, so the invitation gives way to it.
  offerApp();
  expect($('v34Get')).toBeNull();
  await press('Next');
  await press('Next');
  await press('Got it');
  // Nothing here calls offerApp again: the end of the tour brings the invitation, perhaps only
  // after a moment.
  await vi.waitFor(() => expect([$('k26tr0'), $('v34Get')]).toEqual([null, expect.anything()]));
  // It never lies over the button that a page ends with.
  go('mimi');
  // Hidden, not removed: the element has to stay in the page to show again on the map.
  expect($('v34Get')!.checkVisibility()).toBe(false);
  go('ramani');
  expect($('v34Get')!.checkVisibility()).toBe(true);
  // Nor over the question where to, which stands on the map.
  $('views')!.toggleAttribute('data-asks', true);
  expect($('v34Get')!.checkVisibility()).toBe(false);
  $('views')!.toggleAttribute('data-asks', false);
  // Nor over the way back from the map that has the screen to itself.
  xsSnap('low');
  expect($('v34Get')!.checkVisibility()).toBe(false);
  xsSnap('peek');
  expect($('v34Get')!.checkVisibility()).toBe(true);
  await press('Close');
  await vi.waitFor(() => expect($('v34Get')).toBeNull());
  // Closing it stored a mark that offerApp checks first, so asking again must bring nothing.
  offerApp();
  k26TourMaybe();
  expect([$('k26tr0'), $('v34Get')]).toEqual([null, null]);
});
