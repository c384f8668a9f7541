import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(file => file.endsWith('.css'));
const sheets = Object.fromEntries(files.map(file => [file, readFileSync(`src/${file}`, 'utf8')]));

/** Of such a rule one anywhere is enough: whatever is put into the page makes the browser style much else anew. */
test.each([
  ['what an element holds', /:has\(/],
  ['for anything beside anything', /[+~]\s*\*/],
])('no style sheet asks %s', (_, rule) => {
  expect(Object.keys(sheets).filter(file => rule.test(sheets[file]!))).toEqual([]);
});

/** The map and the history book's own paper have letters and corners of their own, and so has the name over the map. */
const OWN = /^(map|conditions\/history)\/|tokens\.css$|^shell\/explore\/explore\.css$/;

test.each([
  ['letters under 24 px', /font-size: (?:\d|1\d|2[0-3])(?:\.\d+)?px/],
  ['weights', /font-weight: (?:\d|bold)/],
  ['corners, beside those that reach as far as a finger needs', /border-radius: [^;/]*\d+px[^;/]*;/],
])('%s come from the tokens', (_, rule) => {
  expect(Object.keys(sheets).filter(file => !OWN.test(file) && rule.test(sheets[file]!))).toEqual([]);
});
