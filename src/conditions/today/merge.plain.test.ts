/*
 * Runs k21Merge over pairs of trails, with and without the state that both last shared, and
 * compares the whole result. The rows spell out only the fields they are about: the rest is filled
 * from NOTHING and must come out just as empty. Where the third entry is undefined the trails have
 * no shared past, so nothing counts as taken away.
 */
import { expect, test } from 'vitest';
import { k21Merge, NOTHING } from './merge';
import type { GuestProgress } from './types';

const home = { x: 1, y: 2, n: 'Palm House' };
/**
 * The same spot under another name: homes are compared as whole objects, so the name alone makes
 * this a different home.
 */
const other = { ...home, n: 'Fort House' };

// In the hunt that was begun again, 1 stands at 0 here and at 3 both there and in the shared
// state. Only this side has moved, so 0 wins, where a plain maximum would bring the 3 back.
test.each<
  [
    string,
    Partial<GuestProgress>,
    Partial<GuestProgress>,
    Partial<GuestProgress> | undefined,
    Partial<GuestProgress>,
  ]
>([
  [
    'the earlier stamp counts',
    { stamps: { a: 100 } },
    { stamps: { a: 50, b: 7 } },
    undefined,
    { stamps: { a: 50, b: 7 } },
  ],
  [
    'the furthest way counts',
    { walked: 9, hunts: { 1: 2 } },
    { walked: 12, hunts: { 1: 3 } },
    undefined,
    { walked: 12, hunts: { 1: 3 } },
  ],
  [
    'a hunt that was begun again stays begun again',
    { hunts: { 1: 0, 2: 3 } },
    { hunts: { 1: 3, 2: 0 } },
    { hunts: { 1: 3, 2: 3 } },
    { hunts: { 1: 0, 2: 0 } },
  ],
  [
    'a tick that was taken away stays away',
    {},
    { taste: { a: 1, b: 2 } },
    { taste: { a: 1 } },
    { taste: { b: 2 } },
  ],
  [
    'also when another phone took it away',
    { taste: { a: 1, b: 2 } },
    {},
    { taste: { a: 1 } },
    { taste: { b: 2 } },
  ],
  ['the home of the account comes along', {}, { home }, undefined, { home }],
  ['a forgotten home is forgotten', {}, { home }, { home }, { home: null }],
  [
    'a home that was chosen on another phone comes here',
    { home },
    { home: other },
    { home },
    { home: other },
  ],
  [
    'a phone without a home takes over the one that was chosen since, however a server has said “none”',
    {},
    { home },
    { home: undefined },
    { home },
  ],
  ['a home that was chosen here goes there', { home: other }, { home }, { home }, { home: other }],
])('%s', (_rule, here, there, had, merged) =>
  expect(k21Merge({ ...NOTHING, ...here }, { ...NOTHING, ...there }, had && { ...NOTHING, ...had })).toEqual({
    ...NOTHING,
    ...merged,
  }),
);
