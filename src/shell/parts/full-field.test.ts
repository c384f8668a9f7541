/*
 * Fills a textarea with a limit of 120 and checks that the toast naming the limit comes with the
 * full field and not one letter earlier.
 */
import { expect, test } from 'vitest';
import { openSamples } from '../../../test/frame';
import { html } from '../markup';
import { $, insert } from '../page';

openSamples();

test('a field that takes no more says so', () => {
  const box = insert(
    document.body,
    'append',
    html`<textarea maxlength="120"></textarea>`,
  ) as HTMLTextAreaElement;
  box.focus();
  // One letter short of the limit: 119 >= 120 fails, so nothing is said yet.
  document.execCommand('insertText', false, 'a'.repeat(119));
  expect($('toast')).not.toHaveTextContent('120');
  document.execCommand('insertText', false, 'lost words');
  expect($('toast')).toHaveTextContent('120 characters at most');
});
