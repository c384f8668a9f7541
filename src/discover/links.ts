/*
 * Turns the addresses of shared links into calls of operations; a key that does not fit REEL opens
 * nothing and gives false.
 */
import type { Links } from '../places/sharing/link-table';
import type { FeedEntry } from '../places/types';
import { call } from '../shell/operations-table';

/**
 * "item:42" gives t "item" and id "42"; "item:" fails, since the id needs 1 to 60 characters.
 */
const REEL = /^(item|vendor|place):(.{1,60})$/;

/** Links to a reel, and to the feed. */
export const links: Links = {
  reel: {
    needs: 'catalogue',
    open(key) {
      const [, t, id] = REEL.exec(key) ?? [];
      return t !== undefined && call('playLinked', t as FeedEntry['t'], id!);
    },
  },
  'go=said': {
    needs: 'catalogue',
    with: ['k'],
    open: (_, asked) => {
      const key = asked.get('k') ?? '';
      return REEL.test(key) && call('v336Reviews', key);
    },
  },
  discover: { bare: true, open: tag => call('v30Discover', tag || 'all') },
};
