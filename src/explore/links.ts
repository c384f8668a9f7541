import type { Links } from '../places/sharing/link-table';
import { call } from '../shell/operations-table';

/** Links to a search, the filter, and a kind of sea trip to compare. */
export const links: Links = {
  q: { open: text => call('xSearchOpen', text) },
  'go=filter': { open: () => call('v331Filter') },
  'go=exp': {
    needs: 'catalogue',
    with: ['k', 'a'],
    open: (_, asked) => {
      const [kind, area] = [asked.get('k'), asked.get('a')];
      return (kind || area) !== null && call('v331Exp', kind || 'sunset', area ?? '');
    },
  },
};
