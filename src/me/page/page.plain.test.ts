/*
 * Follows imports through the sources without running the page. Files that main.ts already brings
 * are left out, since their hook points cost no further wait.
 */
import { expect, test } from 'vitest';
import { readModules, withImports } from '../../../tools/modules';

test('the page brings no hook point of screens that lie behind it: a first tap would wait for all that others add there', () => {
  const modules = readModules('.');
  const start = withImports(modules, ['main.ts']);
  // What stands at its end comes with it.
  const brought = [...withImports(modules, ['me/page/page.ts', 'plan/trip/on-me.ts'])];
  const points = brought.flatMap(file => (start.has(file) ? [] : (modules.get(file)?.points ?? [])));
  // Proves that points are found, so their absence below means something.
  expect(points).toContain('mimiBlocks');
  for (const behind of ['quickSections', 'searchScreens', 'otherTrips']) expect(points).not.toContain(behind);
});
