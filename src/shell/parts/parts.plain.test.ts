/*
 * Checks that `sheetHead` strips leading emoji from a title given as `Html`, while a plain string
 * keeps its own.
 */
import { expect, test } from 'vitest';
import { html } from '../markup';
import { sheetHead } from './parts';

test.each([
  ['an icon of the app', html`🎁 Gift an experience`, 'Gift an experience'],
  ['two of them', html`🧹🔊 Clean-ups`, 'Clean-ups'],
  ['what somebody has named so', '🌴 Palm House', '🌴 Palm House'],
])('the title of a sheet is words alone: %s', (_, title, words) =>
  expect(sheetHead(title).text).toContain(`<h2>${words}</h2>`),
);
