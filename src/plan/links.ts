import type { Links } from '../places/sharing/link-table';
import { call } from '../shell/operations-table';

/** Links to plans, and to what belongs to them. */
export const links: Links = {
  ready: {
    needs: 'server',
    account: true,
    open: token => /^[a-z\d]{6,12}$/.test(token) && call('k33Ready', token),
  },
  /** A friend's ride, a group trip by its name and the group of an invitation, or a shared trip. */
  trip: {
    needs: 'server',
    with: ['g'],
    open: (name, asked) => call('openAnyTrip', name, asked.get('g') ?? ''),
  },
  voyages: { needs: 'server', open: topic => call('k33Plans', topic) },
  'go=shared': { needs: 'server', open: () => call('v336List') },
  'go=asked': { needs: 'server', account: true, open: () => call('v336Mine') },
  'go=giving': { needs: 'server', open: () => call('v336Giving') },
  'go=packages': { needs: 'server', account: true, open: () => call('k25Mine') },
};
