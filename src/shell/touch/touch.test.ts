/*
 * Plays fingers on a running page, with drag and swing or with pointer events sent by hand, and
 * looks at what comes of them: a click on a tab, a read, a sheet or a row that moved. The page and
 * its gestures are started once and shared, so what one test leaves behind would reach the next.
 * That is why afterEach goes back to the ramani tab and waits until no sheet can be seen.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { drag, type Point, swing } from '../../../test/fingers';
import { openSamples } from '../../../test/frame';
import { xsSnap } from '../explore/explore-sheet';
import { html } from '../markup';
import { draw, insert } from '../page';
import { closeSheet, openSheet } from '../sheets/sheets';
import { go } from '../views/views';
import { startGestures } from './gestures';
import { refreshes } from './refreshes';
import { K22 } from './swipe';
import { k36Tap } from './tap-guard';

openSamples();
startGestures();

/**
 * The middle of the bar, measured at each call, so it also holds after the bar has moved or been
 * drawn anew.
 */
const bar = (): Point => {
  const { left, top, width, height } = document.querySelector('#nav')!.getBoundingClientRect();
  return [left + width / 2, top + height / 2];
};
const by = ([x, y]: Point, dx: number, dy = 0): Point => [x + dx, y + dy];

afterEach(async () => {
  K22.fin?.();
  closeSheet();
  go('ramani');
  // A sheet that is on its way out still takes the touches.
  const sheet = document.querySelector('#sheet')!;
  await vi.waitFor(() => expect(sheet.checkVisibility({ visibilityProperty: true })).toBe(false));
});

// Length and speed decide together. A quarter of the screen's width is enough in 400 ms, a tenth
// only when it takes 100 ms, and a drag that also goes 300 px down changes no tab.
test.each([
  ['a slow drag that is long enough', 0.25, 0, 400, 'next'],
  ['a short quick flick', 0.1, 0, 100, 'next'],
  ['a short slow drag', 0.1, 0, 400, 'ramani'],
  ['a drag that goes down', 0.25, 300, 300, 'ramani'],
])('%s', async (_, part, down, ms, shown) => {
  const next = document.querySelector('#nav .on + button') as HTMLElement;
  const shows = vi.fn();
  next.addEventListener('click', shows, { once: true });
  await drag(bar(), by(bar(), -part * innerWidth, down), ms);
  expect(shows).toHaveBeenCalledTimes(shown === 'next' ? 1 : 0);
});

// The row is 900 px of content laid over the shown tab's button, so the same drag to the left
// could mean the row or the next tab.
test('a row scrolls while it has more to show, and an open sheet keeps the screen', async () => {
  const row = insert(
    document.querySelector('#nav .on')!,
    'append',
    html`<span style="position:absolute;inset:0;overflow-x:auto"><i style="display:block;width:900px;height:40px"></i></span>`,
  );
  const shows = vi.fn();
  (document.querySelector('#nav .on + button') as HTMLElement).addEventListener('click', shows);
  const { left, top } = row.getBoundingClientRect();
  await drag([left + 20, top + 20], [left - 150, top + 20]);
  expect(shows).not.toHaveBeenCalled();
  // The browser cuts this to the furthest the row can go. With nothing more to show, the drag that
  // moved the row before now reaches the next tab.
  row.scrollLeft = 900;
  await drag([left + 20, top + 20], [left - 150, top + 20]);
  expect(shows).toHaveBeenCalledTimes(1);
  row.remove();
  openSheet(html`<h2>Tides</h2>`);
  await drag(bar(), by(bar(), -200));
  // Still the one call from before: the drag under the open sheet has added none.
  expect(shows).toHaveBeenCalledTimes(1);
});

// The last two numbers are pulls in px on either side of the length that counts: 80 does nothing
// on Me and 110 reads it, while the explore sheet needs more than 110.
test.each([
  ['Me', 'mimi', '#v-mimi', 80, 110],
  ['the open explore sheet', 'ramani', '#xsBody', 110, 140],
])('%s is read anew by a long pull from its top', async (_, tab, screen, short, long) => {
  const read = vi.fn(async () => {});
  // Takes the place of the tab's own reading, so the test counts calls and needs no data.
  refreshes.set(tab, read);
  go(tab);
  if (tab === 'ramani') xsSnap('full', true);
  const { left, top, height } = document.querySelector(screen)!.getBoundingClientRect();
  const from: Point = [left + 60, top + height / 3];
  await drag(from, by(from, 0, short));
  expect(read).not.toHaveBeenCalled();
  await drag(from, by(from, 0, long));
  expect(read).toHaveBeenCalledTimes(1);
  await vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toBe('Up to date'));
});

// The two paths differ only in slope: 13 up for 16 aside still moves the sheet, 9 up for 16 aside
// goes to the row.
test.each([
  ['goes up moves the sheet', [-16, -13], true],
  ['goes aside moves the row', [-16, -9], false],
] as const)('on a row of cards, a thumb that sets out aslant and %s', async (_, [x, y], moves) => {
  const body = document.querySelector<HTMLElement>('#xsBody')!;
  const row = insert(
    body,
    'prepend',
    html`<div class="hscroll" style="height:3000px"><i style="flex:none;width:900px"></i></div>`,
  );
  xsSnap('peek', true);
  const from: Point = [300, row.getBoundingClientRect().top + 40];
  const place = (): number => row.getBoundingClientRect().top;
  const before = place();
  // What is drawn anew under the finger doesn't stop it.
  const drawAnew = (card: Element): void => card.replaceWith(card.cloneNode());
  // For the first case this gives points 16, 64 and 240 px to the left and 13, 52 and 195 px up.
  // The first small step already has the slope of the whole way.
  const path = [1, 4, 15].map(times => by(from, times * x, times * y));
  expect(await swing([from, ...path], drawAnew)).toBe(!moves);
  // The row lies in the sheet's body, so its top tells how far the sheet has come. The limit of
  // 100 px is well below the 195 px that the finger goes up.
  await vi.waitFor(() => expect(before - place() > 100).toBe(moves));
  row.remove();
  xsSnap('peek', true);
});

test('a tap on the tab that shows brings its screen back to the top', async () => {
  go('mimi');
  const view = document.querySelector('#v-mimi')!;
  insert(view, 'append', html`<i style="display:block;height:3000px"></i>`);
  view.scrollTop = 900;
  document.querySelector<HTMLElement>('#nav .kn-me')!.click();
  await vi.waitFor(() => expect(view.scrollTop).toBe(0));
});

// Both cases send the same events but for how the first finger leaves. After pointercancel the
// five scrolls count as a fling and the next tap is refused; after pointerup they are taken for
// the app's own scrolling.
test.each([
  ['counts while the app scrolls to something', 'pointerup', true],
  ['only stops a page that a finger has flung', 'pointercancel', false],
])('a tap %s', (_, left, counts) => {
  const target = document.querySelector('#nav')!;
  const send = (type: string) =>
    target.dispatchEvent(new PointerEvent(type, { pointerType: 'touch', bubbles: true }));
  send('pointerdown');
  send(left);
  // Five at once are enough for a fling, which needs three within 260 ms and the last of them less
  // than 140 ms ago.
  for (let scrolls = 0; scrolls < 5; scrolls++) target.dispatchEvent(new Event('scroll'));
  send('pointerdown');
  send('pointerup');
  // A plain object, because an event made by script is never trusted and k36Tap lets untrusted
  // clicks through without looking at the press.
  const click = { isTrusted: true, detail: 1, target } as unknown as MouseEvent;
  expect(k36Tap(click)).toBe(counts);
});

// The button is replaced between pointerdown and pointerup. The guard then clicks what lies at
// that point, if it equals the old button and no click has come by itself.
test.each([
  ['has the same button again takes it', 'Book', 'Book', false, 1],
  ['has another one there does not', 'Book', 'Pay', false, 0],
  ['has given the click all the same takes no second one', 'Book', 'Book', true, 1],
])('a screen that is drawn anew under a tap and %s', async (_, before, after, clicks, taps) => {
  const book = vi.fn();
  const screen = insert(
    document.body,
    'append',
    html`<div style="position:fixed;inset:0;z-index:999"></div>`,
  );
  // Listens on the screen, which stays, so a click on the old or the new button is heard as it
  // bubbles up.
  screen.addEventListener('click', book);
  const send = (type: string): void => {
    const button = screen.firstElementChild!;
    const { x, y } = button.getBoundingClientRect();
    button.dispatchEvent(new PointerEvent(type, { clientX: x + 5, clientY: y + 5, bubbles: true }));
  };
  draw(screen, html`<button>${before}</button>`);
  send('pointerdown');
  draw(screen, html`<button>${after}</button>`);
  send('pointerup');
  if (clicks) send('click');
  // The guard waits 60 ms for the browser's own click. After 200 ms a second click would have come
  // too, so a count of 0 or 1 is final.
  await new Promise(done => setTimeout(done, 200));
  await vi.waitFor(() => expect(book).toHaveBeenCalledTimes(taps));
  screen.remove();
});
