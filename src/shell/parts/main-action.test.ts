/*
 * Puts sheets and views in front and checks what the bar `k29fab` shows, which screen it follows,
 * and that a foot hint gives way while a place is read. The bar is updated from an animation frame
 * and an intersection observer, so it lags behind each step and the expectations poll with
 * `vi.waitFor`. `startMainAction` runs once and its state is shared by all tests.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openSamples, press } from '../../../test/frame';
import { XS } from '../explore/explore-state';
import { footHint } from '../first-use/hints';
import { html } from '../markup';
import { tap } from '../operations-table';
import { $, draw } from '../page';
import { closeSheet, openSheet, panelOf } from '../sheets/sheets';
import { go } from '../views/views';
import { startMainAction } from './main-action';

openSamples();
startMainAction();

// A sheet left open would stay the screen in front for the next test, because `k29Root` looks at
// sheets before views.
beforeEach(() => closeSheet());

const bar = (): string | undefined => $('k29fab')?.innerText.trim();
const far = html`<p style="height:1500px">Much to read</p>`;
/**
 * Filler on both sides lets the main button leave the view in either direction. The line break
 * inside its label must be folded to one space in the bar.
 */
const page = html`<h2>A sail</h2><button data-main="save" aria-pressed="false">Keep</button>${far}<button data-main>Book
  the sail</button>${far}`;

/** Counts the taps on a page's own button. */
function taps(mark: string): () => number {
  let count = 0;
  document.querySelector(`[data-main="${mark}"]`)!.addEventListener('click', () => count++);
  return () => count;
}

test('the main button stands at the foot of a sheet while it cannot be seen', async () => {
  openSheet(page);
  await vi.waitFor(() => expect(bar()).toBe('Book the sail'));
  const panel = panelOf('sheet')!;
  // Its own button can be seen, until somebody reads on.
  expect($('k29fab')!.querySelector('[aria-label="Save"]')).toBeNull();
  panel.scrollTop = 300;
  await vi.waitFor(() => expect($('k29fab')!.querySelector('[aria-label="Save"]')).not.toBeNull());
  // The bar's buttons click the page's own ones through `pressMainAction`, so the taps are counted
  // there. A bare `data-main` has the empty value, hence the empty mark.
  const [booked, saved] = [taps(''), taps('save')];
  await press('Book the sail');
  await press('Save');
  await vi.waitFor(() => expect([booked(), saved()]).toEqual([1, 1]));

  panel.querySelector('[data-main=""]')!.scrollIntoView({ block: 'center' });
  await vi.waitFor(() => expect(bar()).toBeUndefined());
  // The browser limits this to the furthest scroll position, which leaves the button above the
  // visible part.
  panel.scrollTop = 99_999;
  await vi.waitFor(() => expect(bar()).toBe('Book the sail'));
  // The page ends above the bar.
  panel.scrollTop = 99_999;
  const end = panel.querySelector('p:last-of-type')!.getBoundingClientRect().bottom;
  expect(end).toBeLessThanOrEqual($('k29fab')!.getBoundingClientRect().top);

  // `marked` drops disabled buttons, and the mutation observer notices the attribute without any
  // scrolling.
  panel.querySelector<HTMLButtonElement>('[data-main=""]')!.disabled = true;
  await vi.waitFor(() => expect(bar()).toBeUndefined());
});

test('it follows what lies in front', async () => {
  go('mimi');
  draw($('mimiBody'), html`${far}<button data-main>Pay now</button>`);
  await vi.waitFor(() => expect(bar()).toBe('Pay now'));
  // The page behind still has its button, but the sheet is now the root and has none, so the bar
  // goes.
  openSheet(html`<h2>Nothing to buy</h2>`);
  await vi.waitFor(() => expect(bar()).toBeUndefined());
  closeSheet();
  await vi.waitFor(() => expect(bar()).toBe('Pay now'));
  go('ramani');
  await vi.waitFor(() => expect(bar()).toBeUndefined());
});

test('a hint at the foot of the screen waits while a place is read', async () => {
  const hint = footHint('v34Get', 'phone', html`<div>Get the app</div>`, tap('closeSheet'));
  // `XS` is shared by the whole module graph, so its values are copied here and put back below.
  const home = { ...XS };
  Object.assign(XS, { mode: 'place', state: 'full' });
  go('ramani');
  await vi.waitFor(() => expect(hint.checkVisibility()).toBe(false));
  Object.assign(XS, home);
  go('ramani');
  await vi.waitFor(() => expect(hint.checkVisibility()).toBe(true));
  hint.remove();
});
