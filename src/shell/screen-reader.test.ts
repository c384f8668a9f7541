/*
 * Records each line added to `#said` while a sheet opens, is drawn again and changes, and then
 * while the frame is inert. The list is never emptied, so each wait also fails on a repeat of
 * something said earlier.
 */
import { expect, test, vi } from 'vitest';
import { openWith } from '../../test/frame';
import { type Html, html } from './markup';
import { $, draw, redraw } from './page';
import { openSheet } from './sheets/sheets';
import { toast } from './toast';

const stands = (how: string, more = ''): Html =>
  html`<div id="order"><div role="status"><h2>${how}</h2> <b aria-hidden="true">✓</b></div><p>${more}</p></div>`;

test('whatever tells a result is heard once, in its order, also under a panel that covers the frame', async () => {
  openWith();
  const heard: string[] = [];
  new MutationObserver(changes => {
    for (const { addedNodes } of changes) for (const line of addedNodes) heard.push(line.textContent!);
  }).observe($('said')!, { childList: true });
  const hears = (...said: string[]) => vi.waitFor(() => expect(heard).toEqual(said), 3000);

  openSheet(stands('Check your phone'));
  // It is drawn anew before it was said.
  draw($('order')!.parentElement, stands('Check your phone'));
  await hears('Check your phone');
  // Only the paragraph beside the status line changes here, so the words of the status stay the
  // same and are not said again.
  redraw($('order'), stands('Check your phone', 'Ref QZ1'));
  draw($('order')!.querySelector('h2'), html`Paid`);
  await hears('Check your phone', 'Paid');
  $('frame')!.inert = true;
  toast(html`Saved`);
  await hears('Check your phone', 'Paid', 'Saved');
  expect($('said')!.closest('[inert]')).toBeNull();
});
