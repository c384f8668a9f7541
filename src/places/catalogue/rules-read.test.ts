/*
 * Checks that an agreement holds for one listing and the wording it was given for.
 */
import { expect, test } from 'vitest';
import { k31Ack, k31Acked } from './rules-read';

test('house rules that were read count for what they said then', () => {
  const before = { attrs: { pol_cancel: 'Free until the day before', jetty: 'Shela' } };
  k31Ack(7, before);
  // jetty is neither a pol_ key nor min_nights, so changing it keeps the sum.
  expect(k31Acked(7, { attrs: { ...before.attrs, jetty: 'Fort' } })).toBe(true);
  expect(k31Acked(8, before)).toBe(false);
  const now = { attrs: { ...before.attrs, pol_cancel: 'Nothing is paid back' } };
  expect(k31Acked(7, now)).toBe(false);
  k31Ack(7, now);
  expect(k31Acked(7, now)).toBe(true);
});
