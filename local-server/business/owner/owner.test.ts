import { expect, test } from 'vitest';
import type { OwnItem } from '../../../src/business/types';
import type { Order } from '../../../src/market/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';
import { csvOf } from './csv';

test('a booking keeps the rule that its guest has read, and its day cannot be closed', async () => {
  const { ask, signIn } = freshTown();
  const [owner, guest] = [await signIn('captain@zandrel.example'), await signIn('guest@zandrel.example')];
  const { body: items } = await ask<OwnItem[]>('GET api/provider/items', undefined, owner);
  const { id } = items.find(({ title }) => title === 'Sunset dhow sail from Shela')!;
  const date = townDay(20);
  const { body } = await ask<{ order: Order }>(
    'POST api/orders',
    { item_id: id, qty: 2, date_for: date },
    guest,
  );
  await ask('POST api/provider/cancel-policy', { policy: 'none' }, owner);
  const kept = await ask<Order>(`GET api/orders/${body.order.code}`, undefined, guest);
  expect(kept.body.cancel_rule).toBe('free24');
  const shut = await ask(`POST api/provider/items/${id}/days`, { date, closed: true }, owner);
  expect(shut.status).toBe(409);
});

test.each([
  ['=1+1', `'=1+1`],
  ['+254 700', `'+254 700`],
  ['@home', `'@home`],
  ['-5 each', `'-5 each`],
  ['two, "large"', '"two, ""large"""'],
])('in a table %s stands as %s', (text, cell) =>
  expect(csvOf(['What', 'KES'], [[text, -5]])).toBe(`\uFEFFWhat,KES\r\n${cell},-5\r\n`),
);
