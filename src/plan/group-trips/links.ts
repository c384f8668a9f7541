import type { Links } from '../../places/sharing/link-table';
import { call } from '../../shell/operations-table';

/** Links to trips that people take together, or that a friend is on. */
export const links: Links = {
  trip: {
    needs: 'server',
    with: ['g'],
    open: (name, asked) => call('openAnyTrip', name, asked.get('g') ?? ''),
  },
  'go=shared': { needs: 'server', open: () => call('v336List') },
  'go=asked': { needs: 'server', account: true, open: () => call('v336Mine') },
  'go=giving': { needs: 'server', open: () => call('v336Giving') },
};
