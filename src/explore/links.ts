import type { Links } from '../places/sharing/link-table';
import { type Action, call } from '../shell/operations-table';

/** What a link to a category may open over its page; any other word is a service that people can be hired for. */
const V39_DO: Record<string, Action> = {
  openBoat: call('openBoat'),
  sail: call('openOpenSail'),
  sunset: call('k23Sail', 'sunset'),
  fish: call('openOpenFish'),
  hire: call('xBoatHire'),
  airport: call('airportOpen'),
};

function over(name: string): Action[] {
  if (Object.hasOwn(V39_DO, name)) return [V39_DO[name]!];
  return /^[a-z]+$/.test(name) ? [call('hireService', name)] : [];
}

const category = (key: string): Links[string] => ({
  needs: 'catalogue',
  with: ['do'],
  open: (_, asked) => [call('v341Home', key), ...over(asked.get('do') ?? '')],
});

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
