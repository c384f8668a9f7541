/*
 * Checks the comparison of saved stays on a drawn page, and the order of the walk on bare points.
 * The first test saves listings, runs k31Cmp and clicks the checkboxes it drew, so each step
 * builds on the choice left by the one before. The second calls nearestNext directly.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { guestWithCart, openMarket } from '../../../test/market';
import { savedMarks, V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { call, run } from '../../shell/operations-table';
import { nearestNext } from './walk-past';

beforeAll(async () => {
  openMarket();
  await guestWithCart();
});

/**
 * The memory state and the saved marks get the same list, so the two cannot differ during a test.
 */
const save = (...ids: string[]): void => {
  V30.saved = ids.map(id => ({ t: 'item', id }));
  savedMarks.set(V30.saved);
};
const boxes = (): HTMLInputElement[] => [...document.querySelectorAll<HTMLInputElement>('.cmp-b input')];
/**
 * Reads the names from the first row group of the visible view. It gives an empty list until the
 * table is drawn, hence the waiting in the test.
 */
const heads = (): string[] =>
  [...document.querySelectorAll<HTMLElement>('.view.on .cmp tbody:first-child td')].map(cell =>
    cell.innerText.trim(),
  );

test('saved stays stand side by side, three at a time', async () => {
  save('stay-velora', 'acc-0001', 'stay-fort-house', 'stay-zandrel-house', 'sail-sunset');
  await run(call('k31Cmp'));
  await vi.waitFor(() => expect(heads()).toEqual(['Velora Sands', 'Kasa Beach Hotel', 'Fort Lane House']));
  const [first, , , fourth] = boxes();
  fourth!.click();
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('Three at a time'));
  expect(fourth!.checked).toBe(false);
  first!.click();
  await vi.waitFor(() => expect(heads()).toEqual(['Kasa Beach Hotel', 'Fort Lane House']));
  fourth!.click();
  await vi.waitFor(() => expect(heads()).toContain('Zandrel House: Harbour Suite'));
});

const at = (id: string, x: number): CatalogueItem => ({ id, x, y: 0 }) as CatalogueItem;

test.each([
  ['from where somebody is', [0, 0], 'a c b'],
  ['from the first one saved', undefined, 'b c a'],
  ['on equal ways the earlier saved goes first', [6, 0], 'c b a'],
] as const)('the walk leads always to the nearest that is left: %s', (_, start, way) => {
  // From 0 the nearest is a at 1, then c at 6, then b at 9. Without a start the walk begins at b,
  // the first in the list.
  const items = [at('b', 9), at('a', 1), at('c', 6)];
  expect(
    nearestNext(items, start && [...start])
      .map(({ id }) => id)
      .join(' '),
  ).toBe(way);
});
