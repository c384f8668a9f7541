/*
 * Follows the keyboard focus through redrawn content, switched-off buttons, overlays and
 * questions. Each test focuses a control, changes what is around it, and reads the label of
 * whatever has the focus then. The page is opened once for all tests, and the focus often returns
 * a little later than the change, so many checks poll.
 */
import { beforeAll, expect, test } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { footHint } from '../first-use/hints';
import { type Html, html } from '../markup';
import { tap } from '../operations-table';
import { $, draw, insert } from '../page';
import { isSure } from '../parts/ask';
import { closeSheet, openSheet } from '../sheets/sheets';
import { coverLower, hideOverlay, showOverlay } from './overlays';

beforeAll(() => openWith());

const here = (): string | null => (document.activeElement as HTMLElement).ariaLabel;
const row = (id: string): Html =>
  html`<p>${id}<button aria-label="Remove ${id}" ${tap('closeSheet')}>✕</button></p>`;
/**
 * Label, state and operation argument all differ between the two forms, so none of them alone can
 * identify the button after a redraw.
 */
const like = (on: boolean): Html =>
  html`<button aria-label="${on ? html`Liked` : html`Like`}" aria-pressed="${String(on)}" ${tap('leaveSheet', on ? 'sheet' : 'sheet2')}>♥</button>`;

// After b is removed from a, b, c the focus goes to the control that took its place, c. With no
// control left it goes to the sheet, which is named after its heading, Cart.
test.each<[what: string, before: Html, pressed: string, after: Html, then: string]>([
  ['says something else now', html`${like(false)}`, 'Like', html`${like(true)}`, 'Liked'],
  ['is gone', html`${['a', 'b', 'c'].map(row)}`, 'Remove b', html`${['a', 'c'].map(row)}`, 'Remove c'],
  ['was the last', html`${['a', 'b'].map(row)}`, 'Remove b', html`<p>Empty</p>`, 'Cart'],
])('the keyboard stays where a control %s', async (_, before, pressed, after, then) => {
  openSheet(html`<h2>Cart</h2><div id="list">${before}</div>`);
  document.querySelector<HTMLElement>(`[aria-label="${pressed}"]`)!.focus();
  draw($('list'), after);
  // Drawing throws the focused element away; one microtask later, before the browser can paint,
  // the focus must be back.
  await Promise.resolve();
  expect(here()).toBe(then);
});

test('a button that was switched off for its work has the keyboard again after it', async () => {
  openSheet(html`<h2>Pay</h2><div id="pay"><button aria-label="Pay">Pay</button></div>`);
  const button = document.querySelector<HTMLButtonElement>('#pay button')!;
  button.focus();
  button.disabled = true;
  // The browser takes the focus from a disabled button on its own, somewhat later. Switching it on
  // before that would test nothing.
  await expect.poll(() => document.activeElement).toBe(document.body);
  button.disabled = false;
  await expect.poll(here).toBe('Pay');
});

test('what Tab reaches does not stay under the bar at the foot', async () => {
  openSheet(
    html`<h2>Book</h2><div style="height:2000px"></div><button aria-label="One more">+</button><div style="height:900px"></div><footer style="position:sticky;bottom:0;height:200px">Pay</footer>`,
  );
  const button = document.querySelector<HTMLElement>('[aria-label="One more"]')!;
  // Aligned with the lower end, the button lies behind the sticky footer, which is 200 px high.
  button.scrollIntoView({ block: 'end' });
  const seen = (): boolean => {
    const { left, top, width, height } = button.getBoundingClientRect();
    return document.elementFromPoint(left + width / 2, top + height / 2) === button;
  };
  await expect.poll(seen).toBe(false);
  // `focusVisible` makes the scripted focus count as one from the keyboard; the cast is there for
  // the type.
  button.focus({ focusVisible: true } as FocusOptions);
  await expect.poll(seen).toBe(true);
});

test('a layer that closes gives the keyboard back, and what it covered', () => {
  closeSheet();
  const from = insert($('views')!, 'append', html`<button aria-label="From here">From here</button>`);
  const hint = footHint('hint', 'phone', html`<b>Get the app</b>`, tap('closeSheet'));
  const layers = (['xsrch', 'v30R'] as const).map(id =>
    insert($('frame')!, 'append', html`<div id="${id}"><button aria-label="In ${id}">In it</button></div>`),
  );
  const [search, reels] = layers as [HTMLElement, HTMLElement];
  from.focus();
  showOverlay('xsrch');
  coverLower();
  search.querySelector('button')!.focus();
  showOverlay('v30R');
  coverLower();
  // The upper overlay makes the lower one inert too, along with what that had covered already.
  expect([search, hint, $('views')!].map(({ inert }) => inert)).toEqual([true, true, true]);
  reels.querySelector('button')!.focus();
  hideOverlay('v30R');
  // Only the lower overlay is released here. `cover` skips what is inert already, so the hint and
  // the views wait for the overlay that covered them first.
  expect([search.inert, here()]).toEqual([false, 'In xsrch']);
  hideOverlay('xsrch');
  expect([hint.inert, here()]).toEqual([false, 'From here']);
  // Opened by a finger, it has no keyboard to give back.
  from.blur();
  showOverlay('xsrch');
  hideOverlay('xsrch');
  expect(document.activeElement).toBe(document.body);
  for (const one of [...layers, hint, from]) one.remove();
});

test('a sheet is called by what it shows now', async () => {
  openSheet(html`<div id="ride"><h2>Finding your boat…</h2></div>`);
  draw($('ride'), html`<h2>Your boat is coming</h2>`);
  // Only the inner part was redrawn, without a new `openSheet`, so the label has to follow the
  // heading by itself.
  await expect.poll(() => $('sheetInner')!.ariaLabel).toBe('Your boat is coming');
});

test('a question gives the keyboard back once it is answered, and gives way to a later one', async () => {
  openSheet(html`<h2>Trips</h2><button aria-label="Cancel">Cancel</button>`);
  document.querySelector<HTMLElement>('[aria-label="Cancel"]')!.focus();
  const first = isSure(html`Cancel the sail?`, { yes: html`Cancel it` });
  const second = isSure(html`Cancel the house?`, { yes: html`Cancel it` });
  // A question that is replaced answers undefined, which callers can tell from the false of "Keep
  // it".
  expect(await first).toBeUndefined();
  await press('Keep it');
  expect(await second).toBe(false);
  // The second question began while the first was open, yet the focus returns to the button from
  // before both.
  expect(here()).toBe('Cancel');
});
