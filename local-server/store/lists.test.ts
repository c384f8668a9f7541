import { expect, test } from 'vitest';
import { sharing, withId } from './lists';

test('records are found after others have come, gone or moved', () => {
  const list = [1, 2, 3, 4].map(id => ({ id, of: id % 2 ? 'odd' : 'even' }));
  const sorted = sharing(({ of }: (typeof list)[number]) => of);
  const found = () => [withId(list, 3)?.id, withId(list, 2)?.id, sorted(list, 'odd').map(({ id }) => id)];
  expect(found()).toEqual([3, 2, [1, 3]]);
  list.push({ id: 5, of: 'odd' });
  expect(found()).toEqual([3, 2, [1, 3, 5]]);
  list.unshift({ id: 7, of: 'odd' });
  expect(found()).toEqual([3, 2, [7, 1, 3, 5]]);
  list.splice(2, 1);
  expect(found()).toEqual([3, undefined, [7, 1, 3, 5]]);
});
