/*
 * Opens a refusal as if by a link, which gives a sheet, then repeats it after one key or one bare
 * click, which must give a toast instead. Both cases share one page, and `openByLink` sets the
 * link state anew in each.
 */
import { expect, test } from 'vitest';
import { openWith } from '../../../test/frame';
import { html } from '../markup';
import { notOpened, openByLink } from './not-opened';
import { closeSheet, isOpen } from './sheets';

openWith();

test.each([
  ['a key', () => document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab', bubbles: true }))],
  ['a click without a finger', () => document.body.click()],
])('after %s, a refusal is not taken for a broken link', (_, touch) => {
  const refused = (): void => notOpened(html`Type your name`);
  openByLink(refused);
  expect(document.querySelector('#sheet')!.textContent).toContain('This link does not open');
  closeSheet();
  touch();
  refused();
  expect(isOpen('sheet')).toBe(false);
  expect(document.querySelector('#toast')!.textContent).toBe('Type your name');
});
