import type { Links } from '../places/sharing/link-table';
import { call } from '../shell/operations-table';

/** Links to plans, and to what belongs to them. */
export const links: Links = {
  ready: {
    needs: 'server',
    account: true,
    open: token => /^[a-z\d]{6,12}$/.test(token) && call('k33Ready', token),
  },
};
