/*
 * Switches the browser to print media over the DevTools protocol and checks whether ordinary sheet
 * content stays visible after `markPaper`, with and without a `.paper` element in the open sheet.
 */
import './print.css';
import { expect, test } from 'vitest';
import { cdp } from 'vitest/browser';
import { html } from '../markup';
import { draw } from '../page';
import { markPaper } from './on-paper';

const browser = cdp() as unknown as { send(method: string, given: object): Promise<void> };

test.each([
  ['a screen is printed as it is', html`<p>Tide</p>`, true],
  ['beside what is meant for paper nothing is printed', html`<p>Tide</p><b class="paper">Report</b>`, false],
])('%s', async (_, sheet, whole) => {
  draw(document.body, html`<div class="sheet on">${sheet}</div>`);
  await browser.send('Emulation.setEmulatedMedia', { media: 'print' });
  markPaper();
  // Without `visibilityProperty` an element with `visibility: hidden` would still count as
  // visible.
  expect(document.querySelector('p')!.checkVisibility({ visibilityProperty: true })).toBe(whole);
  await browser.send('Emulation.setEmulatedMedia', { media: '' });
});
