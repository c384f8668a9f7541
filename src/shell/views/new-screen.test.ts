/*
 * Follows the keyboard focus through screens and sheets that open and close. The focus moves after
 * the next paint when a screen changes, so those checks wait, while the checks right after
 * closeSheet expect it at once.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { openSamples } from '../../../test/frame';
import { html } from '../markup';
import { call, run, tap } from '../operations-table';
import { $, draw } from '../page';
import { closeSheet, isOpen, openSheet } from '../sheets/sheets';

beforeAll(openSamples);
afterAll(() => closeSheet());

const here = (): Element | null => document.activeElement;
/**
 * Looked up at each call, because the row may be a new element after its screen was drawn again.
 */
const button = (): HTMLElement => document.querySelector<HTMLElement>('#mimiBody .x-row:nth-child(2)')!;

test('a new screen takes the keyboard, and who closes it stands where they were, also when that was drawn anew', async () => {
  await run(call('go', 'mimi'));
  await vi.waitFor(() => expect(here()).toBe($('v-mimi')));
  button().focus();
  await run(call('go', 'trips'));
  await vi.waitFor(() => expect(here()).toBe($('v-trips')));
  await run(call('qzBack'));
  await vi.waitFor(() => expect(here()).toBe(button()));
  const old = button();
  openSheet(html`<h2>Tides</h2>`);
  // The element that had the focus is gone when the sheet closes; its copy in the same place must
  // get it instead.
  old.replaceWith(old.cloneNode(true));
  closeSheet();
  expect([here(), here() === old]).toEqual([button(), false]);
});

test('a sheet that nobody has tapped for leaves the keyboard on its screen, or on the sheet below', async () => {
  await run(call('go', 'mimi'));
  // With the focus on nothing, the sheet has no button to give it back to.
  (here() as HTMLElement).blur();
  openSheet(html`<h2>What is your name?</h2>`);
  (here() as HTMLElement).blur();
  openSheet(html`<h2>Tides</h2>`, 'sheet2');
  closeSheet('sheet2');
  expect(here()).toBe($('sheetInner'));
  closeSheet();
  await vi.waitFor(() => expect(here()).toBe($('v-mimi')));
});

test('every sheet has a button that closes it, the upper one first', () => {
  openSheet(html`<h2>Tides</h2>`);
  openSheet(html`<button ${tap('qzBack')}>Back</button>`, 'sheet2');
  const close = (layer: string): void =>
    $(layer)!.querySelector<HTMLElement>('[aria-label="Close"]')!.click();
  close('sheet2');
  expect([isOpen('sheet2'), isOpen('sheet')]).toEqual([false, true]);
  close('sheet');
  expect(isOpen('sheet')).toBe(false);
  draw($('mimiBody'), html``);
});
