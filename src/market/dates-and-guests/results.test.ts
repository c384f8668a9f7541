/*
 * Runs searches through the operations table and checks the text that the results then show.
 */
import { test } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, seen } from '../../../test/market';
import { V30 } from '../../places/state';
import { sayPeople } from '../../places/visit';
import { call, run } from '../../shell/operations-table';
import { V42 } from '../state';

// One room is asked for, yet the 12 people need two, which the basis line of the card must say.
test('who are more than any room takes find the house whose rooms hold them together', async () => {
  openMarket();
  await guestWithCart();
  V30.cart = [];
  sayPeople(12);
  Object.assign(V42, { tab: 'stay', rooms: 1 });
  await run(call('v42Results'));
  await seen('12 people, 2 rooms');
});

// The group has to pass from the list into the search sheet and back.
test('whoever changes the search over a list of food goes on among food', async () => {
  await run(call('v43All', 'exp', 'food'));
  await press('All of Zandrel');
  await press('Search Food & cooking');
  await seen('All of Zandrel · Food & cooking');
});
