import { expect, test } from 'vitest';

const sheets = import.meta.glob<string>('/src/**/*.css', { query: '?raw', import: 'default', eager: true });

/** Of such a rule one anywhere is enough: whatever is put into the page makes the browser style much else anew. */
test.each([
  ['what an element holds', /:has\(/],
  ['for anything beside anything', /[+~]\s*\*/],
])('no style sheet asks %s', (_, rule) => {
  expect(Object.keys(sheets).filter(file => rule.test(sheets[file]!))).toEqual([]);
});
