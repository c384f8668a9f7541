/*
 * Checks that web makes full addresses from names and from addresses typed with or without their
 * beginning.
 */
import { expect, test } from 'vitest';
import { web } from './contacts';

// A dot alone makes no address: zq.sails is still a name.
test.each([
  ['@zqsails', 'instagram', 'https://www.instagram.com/zqsails'],
  ['zq.sails', 'tiktok', 'https://www.tiktok.com/@zq.sails'],
  ['facebook.com/zqsails', 'facebook', 'https://facebook.com/zqsails'],
  ['http://zqsails.example', 'website', 'http://zqsails.example'],
  ['zqsails.example', 'website', 'https://zqsails.example'],
])('%s on %s leads to its page', (typed, network, page) => expect(web(typed, network)).toBe(page));
