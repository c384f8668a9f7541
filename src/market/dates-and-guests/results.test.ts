import { test } from 'vitest';
import { guestWithCart, openMarket, seen } from '../../../test/market';
import { V30 } from '../../places/state';
import { sayPeople } from '../../places/visit';
import { call, run } from '../../shell/operations-table';
import { V42 } from '../state';

test('who are more than any room takes find the house whose rooms hold them together', async () => {
  openMarket();
  await guestWithCart();
  V30.cart = [];
  sayPeople(12);
  Object.assign(V42, { tab: 'stay', rooms: 1 });
  await run(call('v42Results'));
  await seen('12 people, 2 rooms');
});
