/*
 * Measures with the real stylesheets whether a map animation runs or pauses. Two causes are
 * checked: the `unused` class that `watchUse` sets after a minute without input, and an `inert`
 * parent.
 */
import { afterEach, expect, test, vi } from 'vitest';
import '../map/map.css';
import '../map/overview/overview.css';
import { watchUse } from './hands-off';

afterEach(() => {
  vi.useRealTimers();
  // The class sits on the root element, which emptying the body leaves alone.
  document.documentElement.classList.remove('unused');
  document.body.replaceChildren();
});

/** A ring on the map that swells while somebody looks. */
function ring(): Element {
  const map = document.createElement('div');
  const swells = document.createElement('i');
  swells.className = 'swells';
  map.append(swells);
  document.body.append(map);
  return swells;
}
const moves = (element: Element): boolean => getComputedStyle(element).animationPlayState === 'running';

test('The map rests once nobody has touched the phone for a minute, and lives again with the next touch', () => {
  vi.useFakeTimers();
  const swells = ring();
  watchUse();
  // The touch at 59 s starts the minute again: at 118 s the ring still runs, and one second later
  // it rests.
  vi.advanceTimersByTime(59_000);
  dispatchEvent(new Event('pointerdown'));
  vi.advanceTimersByTime(59_000);
  expect(moves(swells)).toBe(true);
  vi.advanceTimersByTime(1000);
  expect(moves(swells)).toBe(false);
  dispatchEvent(new Event('pointerdown'));
  expect(moves(swells)).toBe(true);
});

test('The map rests under an open card', () => {
  const swells = ring();
  swells.parentElement!.inert = true;
  expect(moves(swells)).toBe(false);
});
