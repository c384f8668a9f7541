/*
 * Mixes two lists and checks that `roads` puts each exact path before the open one that fits it
 * too.
 */
import { expect, test } from 'vitest';
import { roads } from './folder';

test('the more exact road is tried first, whatever list it stands in; none stands twice', () => {
  const lists: Record<string, number>[] = [
    { 'GET /:page': 1, 'GET boats/:id': 2, 'GET boats/:id/page': 3 },
    { 'GET /:id{\\d+}': 4, 'GET boats/my': 5, 'GET boats/my/page': 6, 'POST boats/:id': 7 },
  ];
  const order = roads(lists).map(([, , answer]) => answer);
  for (const [exact, open] of [
    [4, 1],
    [5, 2],
    [6, 3],
  ] as const)
    expect(order.indexOf(exact)).toBeLessThan(order.indexOf(open));
  // The parameter's name does not count: `boats/:number` fits the same paths as `boats/:id`.
  expect(() => roads([...lists, { 'GET boats/:number': 8 }])).toThrow('GET boats/:number stands twice');
});
