/*
 * Checks both prices of a last-minute deal on an item that is in high season.
 */
import { expect, test } from 'vitest';
import type { TonightDeal } from '../../../src/me/club/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

test('a deal of tonight is compared with what the day costs without it', async () => {
  const { ask } = freshTown('club');
  // The season covers today and tomorrow, the two days that a deal can fall on, so the result is
  // the same for either.
  const seasons = { high: { from: townDay(), to: townDay(1), pct: 50 } };
  const change = { title: 'Hammock on the roof', price: 1000, offer_pct: null, more: { seasons } };
  const { id: item_id } = (await ask<{ id: number }>('POST test/item', change)).body;
  const deal = { id: 1, item_id, kind: 'lastminute', label: '', pct: -30, starts: '', ends: '' };
  const offers = { deals: [deal], tiers: {}, rules: {}, replies: {}, bundles: [] };
  await ask('POST test/town', { offers });
  // 1000 plus 50 percent is 1500, and 30 percent off that is 1050. Compared with the bare price of
  // 1000, the deal would look like a rise.
  expect((await ask<TonightDeal[]>('GET api/tonight')).body).toMatchObject([
    { was: 1500, now: 1050, pct: 30 },
  ]);
});
