/*
 * Follows one description from the town to the page and back: a team member signs in, a sheet
 * shows a row of two photos, and the lightbox over it changes what the first one says. The row and
 * the foot of the lightbox are both checked after saving, since each is redrawn by a different
 * path. A suggestion for the second photo then has to stay unsaved.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { addOperations } from '../../shell/operations-table';
import { openSheet } from '../../shell/sheets/sheets';
import * as operations from '../operations';
import { photoRow } from './photo-row';

openWith(installServer, () => addOperations(operations));

const text = (selector: string): string | undefined =>
  document.querySelector(selector)?.textContent ?? undefined;
/**
 * A missing element gives undefined, which fails the expectation too, so this also waits for
 * elements that are yet to be drawn.
 */
const says = (selector: string, words: string): Promise<void> =>
  vi.waitFor(() => expect(text(selector)).toContain(words), 5000);

test('the team writes what a photo shows, or takes a suggestion; every row that shows the photo says it', async () => {
  const town = freshTown();
  SV.token = (await town.as('agent@zandrel.example')).token;
  await svInit();
  const photos = ['/img/p/item-sail-sunset.webp', '/img/p/item-exp-0002.webp'];
  openSheet(html`${photoRow(photos)}`);
  const written = '#sheet figure small';
  await says(written, 'Past the dunes at six');

  document.querySelector<HTMLElement>('#sheet .lb-open')!.click();
  await says('#v331lb footer', 'Past the dunes at six');
  await press('Change the description');
  // Looked up anew at each use, because the foot is redrawn between reading, writing and saving.
  const field = (): HTMLInputElement => document.querySelector('#v331lb footer input')!;
  await vi.waitFor(() => expect(field()).toBeTruthy());
  field().value = 'The last light';
  // In the text the arrow keys do not leaf.
  field().dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowRight', bubbles: true }));
  await press('Save');
  await says(written, 'The last light');
  await says('#v331lb footer', 'The last light');

  const light = document.getElementById('v331lb')!;
  light.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowRight' }));
  await press('Suggest');
  await vi.waitFor(() => expect(field()?.value).toBeTruthy(), 5000);
  // The suggestion stands only in the field; the row would show it if it had been saved.
  expect(text('#sheet figure:last-child small')).toBe('');
});
