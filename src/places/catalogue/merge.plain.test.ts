/*
 * Checks how the kind of sea trip is settled for a listing: a null from the server ends as an
 * empty string, while an absent field lets the title decide.
 */
import { expect, test } from 'vitest';
import { withoutNulls } from '../../server/requests/layers/in-form';
import type { ServerItem } from '../types';
import { unlistedItem } from './merge';

test.each([
  ['sent as nothing', { exp: null }, ''],
  ['not sent', {}, 'sunset'],
  ['of another kind', { exp: 'fishing' }, 'fishing'],
])('what is no sea trip is not sold as one by the words of its title: the kind is %s', (_, more, kind) => {
  const sent = { id: 7, title: 'Sunset yoga on the roof', cat: 'experience', price: 900, ...more };
  expect(unlistedItem(withoutNulls(sent) as unknown as ServerItem).exp).toBe(kind);
});
