import { v30Item } from '../places/catalogue/find';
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

/** The page of a category, or of one of its listings when the catalogue holds it. */
const category = (key: string): Links[string] => ({
  needs: 'catalogue',
  with: ['do', 'i'],
  open(_, asked) {
    const listing = v30Item(asked.get('i') ?? '');
    if (listing) return call('xPlace', 'item', listing.id);
    return [call('v341Home', key), ...over(asked.get('do') ?? '')];
  },
});

/** Links to a search, the filter, the page of a category, and a kind of sea trip to compare. */
export const links: Links = {
  q: { open: text => call('xSearchOpen', text) },
  'go=filter': { open: () => call('v331Filter') },
  'go=exp': {
    needs: 'catalogue',
    with: ['k', 'a', 'do', 'i'],
    open: (value, asked) => {
      const [kind, area] = [asked.get('k'), asked.get('a')];
      return kind || area
        ? call('v331Exp', kind || 'sunset', area ?? '')
        : category('exp').open(value, asked);
    },
  },
  ...Object.fromEntries(['boats', 'stay', 'shop', 'her', 'svc'].map(key => [`go=${key}`, category(key)])),
};
