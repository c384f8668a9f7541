/*
 * Draws buttons, moves a hand-set clock on and touches them, to check which touches the guard
 * takes and which it holds off because nobody can have meant them. The tests share one `place`
 * that lies over the page, and read the outcome from what `touch` returns or from the handlers
 * that ran. The clock and the last tap kept by the guard outlive a test, so time only goes forward
 * and a long pause parts the tests.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { openSamples } from '../../../test/frame';
import { type Html, html, join } from '../markup';
import { type Action, addOperations, heardByOthers, tap } from '../operations-table';
import { draw, insert, redraw } from '../page';
import { k36Tap } from './tap-guard';

openSamples();
for (const folder of Object.values(import.meta.glob<object>('../../*/operations.ts', { eager: true })))
  addOperations(folder);

/**
 * It covers the window above the page, because justCame asks elementFromPoint which button lies
 * where the last tap was.
 */
const place = insert(document.body, 'append', html`<div style="position:fixed;inset:0;z-index:999"></div>`);
const done = vi.fn<(which: number) => void>();

/** Time goes as the tests say: what is drawn and what is touched go by the same clock. */
let time = 10_000;
const clock = vi.spyOn(performance, 'now').mockImplementation(() => time);
afterAll(() => clock.mockRestore());

/** What was drawn is known once the page has said so. */
const drawn = (): Promise<void> => Promise.resolve();

async function touch(button: Element | null): Promise<boolean> {
  const { x, y } = button!.getBoundingClientRect();
  for (const type of ['pointerdown', 'pointerup']) {
    const event = new PointerEvent(type, {
      pointerType: 'touch',
      bubbles: true,
      clientX: x + 5,
      clientY: y + 5,
    });
    Object.defineProperty(event, 'timeStamp', { value: time });
    button!.dispatchEvent(event);
  }
  // An event that a script dispatches has isTrusted false, so the guard gets a plain object with
  // the fields of a finger's click.
  const click = { isTrusted: true, detail: 1, target: button, timeStamp: time };
  const taken = k36Tap(click as unknown as MouseEvent);
  if (taken) (button as HTMLElement).click();
  // A MutationObserver reports in a microtask, and watchDrawn stamps the changes with the time of
  // that moment. Without this wait a caller could move the clock first and make them look younger.
  await drawn();
  return taken;
}

const button = (name: string): Element | null =>
  [...place.querySelectorAll('button')].find(({ textContent }) => textContent === name) ?? null;
const does = (name: string, ...args: unknown[]): Html => tap([name, ...args] as Action);

beforeEach(async () => {
  place.replaceChildren();
  done.mockClear();
  // Longer than the 900 ms of HABIT, so that the last tap of one test holds off nothing in the
  // next.
  time += 5000;
  await drawn();
});

test('of what others hear, two taps within 300 to 800 ms do no more than one', async () => {
  const all = [...heardByOthers()];
  // An empty list would let the loop below pass without checking anything.
  expect(all.length).toBeGreaterThan(100);
  for (const [name, slip] of all) {
    const next = (which: number): void => {
      done(which);
      // The next booking, or the next step, lies where this one was.
      draw(place, html`<button ${does(name, which + 1)}>${which + 1}</button>`);
    };
    addOperations({ one: { names: [name], here: { [name]: next }, load: async () => ({}) } });
    // Even at 800 ms the second touch falls within HABIT; the third comes 1800 ms after the first
    // and counts.
    for (const gap of [300, 500, 800]) {
      draw(place, html`<button ${does(name, 1)}>1</button>`);
      done.mockClear();
      time += 5000;
      await touch(place.firstElementChild);
      const once = done.mock.calls.length;
      expect(once, name).toBe(typeof slip === 'object' ? 0 : 1);
      time += gap;
      await touch(place.firstElementChild);
      expect(done, `${name} after ${gap} ms`).toHaveBeenCalledTimes(once);
      // Whoever means it then is heard.
      time += 1000;
      await touch(place.firstElementChild);
      expect(done, name).toHaveBeenCalledTimes(once + 1);
    }
  }
});

/**
 * The rows share one operation and differ in its argument, so justCame lists them as one kind and
 * compares them by their position.
 */
const row = (name: string): Html =>
  html`<li data-code="${name}"><button ${does('others', name)}>${name}</button></li>`;
const list = (...names: string[]): Html => html`<ul>${join(names.map(row))}</ul>`;
const comes = (markup: Html) => (): void => void insert(place, 'append', markup);
const becomes =
  (...names: string[]) =>
  (): void =>
    redraw(place.firstElementChild, list(...names));

// With A and B drawn before, New puts A second, where B was, so A has to wait. With A gone, B
// stands first in A's old place and waits too. New between them leaves A first, and it is taken.
test.each<[what: string, happens: () => void, touched: string, waits: boolean]>([
  ['a call that comes up', comes(html`<aside><button ${does('others')}>Call</button></aside>`), 'Call', true],
  ['the same where nobody else hears of it', comes(html`<button>Settings</button>`), 'Settings', false],
  ['a row that another one has moved', becomes('New', 'A', 'B'), 'A', true],
  ['a row above which one has gone', becomes('B'), 'B', true],
  ['a row above the one that came', becomes('A', 'New', 'B'), 'A', false],
  ['the same button drawn anew', () => draw(place, list('A', 'B')), 'B', false],
])('%s takes a touch at once only if that can be meant', async (_, happens, touched, waits) => {
  const others = { names: ['others'], sends: { others: 'taken back' }, load: async () => ({}) };
  addOperations({ one: { ...others, here: { others: done } } });
  draw(place, list('A', 'B'));
  await drawn();
  time += 2000;
  happens();
  await drawn();
  time += 300;
  expect(await touch(button(touched))).toBe(!waits);
  time += 1000;
  expect(await touch(button(touched))).toBe(true);
});

test.each([
  ['under a button that was tapped', 300, true],
  ['there, once somebody can mean it', 1000, false],
])('a tab that comes %s', async (_, pause, waits) => {
  draw(place, html`<button>Book</button>`);
  time += 2000;
  await touch(button('Book'));
  draw(place, html`<nav id="nav" style="all:unset"><button>Me</button></nav>`);
  time += pause;
  expect(await touch(button('Me'))).toBe(!waits);
  // Twice on the tab itself is meant.
  time += 1000;
  // The tap before the second one was on a tab itself, so underFinger lets it through after only
  // 200 ms.
  for (const _ of [1, 2]) {
    expect(await touch(button('Me'))).toBe(true);
    time += 200;
  }
});

test('a second tap out of habit does not take back what the first one has done', async () => {
  // It draws into the same paragraph, which the guard remembers as the row of the tapped button;
  // the "−" is held off because no "add" is left in there.
  const add = (): void =>
    draw(place.firstElementChild, html`<button ${does('less')}>−</button><button ${does('more')}>+</button>`);
  addOperations({ one: { names: ['add', 'less'], here: { add, less: done }, load: async () => ({}) } });
  draw(place, html`<p><button ${does('add')}>Add to cart</button></p>`);
  time += 2000;
  await touch(button('Add to cart'));
  time += 400;
  expect(await touch(button('−'))).toBe(false);
  time += 1000;
  expect(await touch(button('−'))).toBe(true);
});

test('two small buttons beside each other take a tap each, however quickly', async () => {
  draw(place, list('A', 'B'));
  time += 2000;
  // B follows A after 200 ms, but another button lies at the last point and A's row does not hold
  // B, so neither rule for habit applies.
  for (const name of ['A', 'B']) {
    expect(await touch(button(name))).toBe(true);
    time += 200;
  }
});

test('quick taps on a counter all count, and what a tap has opened is taken at once elsewhere', async () => {
  let many = 0;
  const count = (to: number): void => {
    many = to;
    // The argument changes with each tap but the name stays, so the row still holds a button of
    // the tapped kind and nothing counts as having taken its place.
    draw(place, html`<button ${does('countTo', to + 1)}>+</button><button>Book ${to}</button>`);
  };
  addOperations({ one: { names: ['countTo'], here: { countTo: count }, load: async () => ({}) } });
  count(0);
  await drawn();
  time += 2000;
  for (let taps = 0; taps < 5; taps++) {
    await touch(button('+'));
    time += 120;
  }
  expect(many).toBe(5);
  expect(await touch(button('Book 5'))).toBe(true);
});
