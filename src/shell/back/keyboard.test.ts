import { beforeAll, expect, test } from 'vitest';
import { openWith } from '../../../test/frame';
import { type Html, html } from '../markup';
import { tap } from '../operations-table';
import { $, draw } from '../page';
import { openSheet } from '../sheets/sheets';

beforeAll(() => openWith());

const here = (): string | null => (document.activeElement as HTMLElement).ariaLabel;
const row = (id: string): Html =>
  html`<p>${id}<button aria-label="Remove ${id}" ${tap('closeSheet')}>✕</button></p>`;
const like = (on: boolean): Html =>
  html`<button aria-label="${on ? html`Liked` : html`Like`}" aria-pressed="${String(on)}" ${tap('leaveSheet', on ? 'sheet' : 'sheet2')}>♥</button>`;

test.each<[what: string, before: Html, pressed: string, after: Html, then: string]>([
  ['says something else now', html`${like(false)}`, 'Like', html`${like(true)}`, 'Liked'],
  ['is gone', html`${['a', 'b', 'c'].map(row)}`, 'Remove b', html`${['a', 'c'].map(row)}`, 'Remove c'],
  ['was the last', html`${['a', 'b'].map(row)}`, 'Remove b', html`<p>Empty</p>`, 'Cart'],
])('the keyboard stays where a control %s', async (_, before, pressed, after, then) => {
  openSheet(html`<h2>Cart</h2><div id="list">${before}</div>`);
  document.querySelector<HTMLElement>(`[aria-label="${pressed}"]`)!.focus();
  draw($('list'), after);
  await Promise.resolve();
  expect(here()).toBe(then);
});

test('a button that was switched off for its work has the keyboard again after it', async () => {
  openSheet(html`<h2>Pay</h2><div id="pay"><button aria-label="Pay">Pay</button></div>`);
  const button = document.querySelector<HTMLButtonElement>('#pay button')!;
  button.focus();
  button.disabled = true;
  await expect.poll(() => document.activeElement).toBe(document.body);
  button.disabled = false;
  await expect.poll(here).toBe('Pay');
});

test('a sheet is called by what it shows now', async () => {
  openSheet(html`<div id="ride"><h2>Finding your boat…</h2></div>`);
  draw($('ride'), html`<h2>Your boat is coming</h2>`);
  await expect.poll(() => $('sheetInner')!.ariaLabel).toBe('Your boat is coming');
});
