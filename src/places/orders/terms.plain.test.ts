/*
 * Checks what a payer is told when the terms they read differ from those of now. Most cases change
 * one field of `read` and compare it with the original; both keep the same `of`, by which
 * `changedSince` pairs them.
 */
import { expect, test } from 'vitest';
import type { Order } from '../../market/types';
import { townDay } from '../../shell/calendar/dates';
import { changedSince, sumOf, type Terms, termsOf } from './terms';

const [day, later] = [townDay(9), townDay(10)];
const read: Terms = {
  ...{ of: 'A1', what: 'Sunset sail', sum: 3000, day, time: '16:30', many: 2 },
  ...{ rule: 'free48', by: 'Nyota', where: 'Shela jetty' },
};

test('whoever pays the rest pays what friends have left of it', () => {
  const order = { code: 'A1', item: { title: 'House' }, amount: 9000, shared: 2500 } as Order;
  // 9000 less the 2500 of friends is 6500, and the same order without a share adds 9000.
  expect(sumOf([termsOf(order), termsOf({ ...order, shared: undefined })])).toBe(15_500);
});

test.each<[changed: Partial<Terms>, says: string]>([
  [{ what: 'Morning sail' }, 'not “Sunset sail”'],
  [{ day: later }, 'It is on'],
  [{ ends: later }, 'It is on'],
  [{ time: '17:00' }, 'at 17:00 now, not at 16:30'],
  [{ many: 3 }, 'for 3 now, not for 2'],
  [{ by: 'Upepo' }, 'with Upepo now, not with Nyota'],
  [{ where: 'Main jetty' }, 'Main jetty now, not Shela jetty'],
  [{ rule: 'half7' }, 'The rule for cancelling has changed'],
])('whoever pays reads that %o is new', (changed, says) => {
  expect(changedSince([read], [{ ...read, ...changed }])).toContain(says);
});

test('what is as it was, or was not named before, is no news', () => {
  const { by: _, ...less } = read;
  expect(changedSince([read], [read])).toBe('');
  // `less` has no `by`, and a term that is empty on either side is passed over.
  expect(changedSince([less], [read])).toBe('');
  // The sum is said once for all.
  expect(changedSince([read], [{ ...read, sum: 9 }])).toBe('');
});
