import type { Links } from '../places/sharing/link-table';
import { call } from '../shell/operations-table';

const category = (key: string): Links[string] => ({ needs: 'catalogue', open: () => call('v341Home', key) });

/** Links to a search, the filter, the page of a category, and a kind of sea trip to compare. */
export const links: Links = {
  q: { open: text => call('xSearchOpen', text) },
  'go=filter': { open: () => call('v331Filter') },
  'go=exp': {
    needs: 'catalogue',
    with: ['k', 'a'],
    open: (_, asked) => {
      const [kind, area] = [asked.get('k'), asked.get('a')];
      return kind || area ? call('v331Exp', kind || 'sunset', area ?? '') : call('v341Home', 'exp');
    },
  },
  ...Object.fromEntries(['boats', 'stay', 'shop', 'her', 'svc'].map(key => [`go=${key}`, category(key)])),
};
