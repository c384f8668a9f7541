/*
 * Checks which texts make withBoat put a boat in front, by reading the jetty out of its first row.
 */
import { expect, test } from 'vitest';
import { html } from '../shell/markup';
import { withBoat } from './by-boat';

const screen = { ways: [], rows: [html`others`].values(), count: 1, named: false, near: true };

test.each([
  ['ferry to the mainland', 'Mokowe'],
  ['Boot zum Flughafen', 'airport'],
  ['boat', undefined],
  ['house in Shela', undefined],
])('"%s" leads over the water to: %s', (text, jetty) => {
  // Without a boat the template gives the text "undefined", which the pattern does not match, so
  // led is undefined as expected. A match also needs minutes and a price in the row.
  const row = withBoat(screen, text)?.rows.next().value;
  const led = /→ [^<]*?(\w+) jetty<.*\d+ min<.*KES\s[\d,]+</s.exec(`${row}`)?.[1];
  expect(led).toBe(jetty);
});
