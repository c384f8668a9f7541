/*
 * Emulates a system that asks for reduced motion, opens a sheet and checks its button at once,
 * without waiting. The real stylesheet is loaded because visibility depends on it.
 */
import '../shell.css';
import { expect, test } from 'vitest';
import { cdp } from 'vitest/browser';
import { html } from '../markup';
import { $, draw } from '../page';
import { openSheet } from './sheets';

const browser = cdp() as unknown as { send(method: string, given: object): Promise<void> };

test('where the system asks for no motion, the keyboard finds what a sheet holds as soon as it opens', async () => {
  const features = [{ name: 'prefers-reduced-motion', value: 'reduce' }];
  await browser.send('Emulation.setEmulatedMedia', { features });
  draw(
    document.body,
    html`<div class="sheet" id="sheet"><div class="sheet-in" id="sheetInner" tabindex="-1"></div></div>`,
  );
  openSheet(html`<button id="book">Book</button>`);
  // `visibilityProperty` makes an element that is still `visibility: hidden` count as unseen, as
  // it could not take the focus then.
  expect($('book')!.checkVisibility({ visibilityProperty: true })).toBe(true);
  await browser.send('Emulation.setEmulatedMedia', { features: [] });
});
