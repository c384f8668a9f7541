import { expect, test } from 'vitest';

const sheets = import.meta.glob<string>('/src/**/*.css', { query: '?raw', import: 'default', eager: true });

/** One rule with `:has()` anywhere makes each change of the page up to fifty times as dear for the browser. */
test('no style sheet asks what an element holds', () => {
  const asking = Object.keys(sheets).filter(file => sheets[file]!.includes(':has('));
  expect(asking).toEqual([]);
});
