import { expect, test } from 'vitest';

/**
 * Where a rule asks what lies anywhere inside a high element, or inside any element at all, or means everything within
 * one, each change of the page has half of it styled anew: a key in the search took twice as long.
 */
const COSTLY = [
  /(?:^|[\s,])(?:(?:html|body|#frame|#views|#v-\w+)[^\s,]*?)?(?::not\()?:has\((?!\s*[>+~])/,
  /:has\(.*\*/,
];

const sheets = import.meta.glob<string>('/src/**/*.css', { query: '?raw', import: 'default', eager: true });

test('no rule has the page styled anew at each change', () => {
  const rules = Object.entries(sheets).flatMap(([file, text]) =>
    text.split('\n').flatMap(line => (COSTLY.some(rule => rule.test(line)) ? `${file}: ${line}` : [])),
  );
  expect(rules).toEqual([]);
});
