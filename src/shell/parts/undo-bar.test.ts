/*
 * Checks how long the bar stands and that an undo runs once. The tests run on fake timers, so the
 * frame that adds the class "on" and the timer that takes it off both wait until a test advances
 * the clock. The bar is made by the first snack and then stays in the page from test to test.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { installShell } from '../install';
import { html } from '../markup';
import { toast } from '../toast';
import { k26UndoGo, k37Snack } from './undo-bar';

beforeAll(() => {
  readPage();
  installShell();
});
beforeEach(() => void vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const bar = (): HTMLElement => document.querySelector('#k26un')!;
const shows = (): boolean => bar().classList.contains('on');

test.each([
  ['a word alone', undefined, 2600, 0],
  ['what can be taken back', () => {}, 4500, 1],
])('the bar stays long enough to be read, also after another one: %s', (_, action, ms, buttons) => {
  k37Snack(html`Removed`);
  vi.advanceTimersByTime(2000);
  // The first bar would go 600 ms from here. show() has to clear that timer, or this bar would
  // vanish with it.
  k37Snack(html`Removed`, action);
  expect(bar().querySelectorAll('button')).toHaveLength(buttons);
  vi.advanceTimersByTime(ms - 1);
  expect(shows()).toBe(true);
  vi.advanceTimersByTime(1);
  expect(shows()).toBe(false);
});

test('a long text stays until somebody who reads slowly has read it', () => {
  const text = html`The payment did not go through. Try again: if you are charged twice, the second payment is refunded.`;
  toast(text);
  k37Snack(text);
  const shown = (): number => document.querySelectorAll(':is(#toast, #k26un).on').length;
  vi.advanceTimersByTime(7500);
  expect(shown()).toBe(2);
  vi.advanceTimersByTime(7500);
  expect(shown()).toBe(0);
});

test('something is taken back once, however often it is tapped', () => {
  const undo = vi.fn<() => void>();
  k37Snack(html`Removed`, undo);
  // Lets the frame pass that adds "on"; otherwise the bar would count as hidden without ever
  // having shown.
  vi.advanceTimersByTime(100);
  k26UndoGo();
  k26UndoGo();
  expect(undo).toHaveBeenCalledOnce();
  expect(shows()).toBe(false);
});
