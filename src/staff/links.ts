/*
 * Turns link addresses into team screens: the matching entry opens its operation, and each entry
 * is marked as needing the server and an account.
 */
import type { Links } from '../places/sharing/link-table';
import type { Desk } from '../server/account/desks';
import { deskOf } from '../server/account/team-waits';
import { call } from '../shell/operations-table';

export const links: Links = {
  'go=reports': { needs: 'server', account: true, open: () => call('v3FieldIn') },
  /** All that waits for the team, or one thing on its desk. */
  'go=waits': {
    needs: 'server',
    account: true,
    with: ['desk', 'which', 'call'],
    // Absent parameters become ''. With a desk, the third thing deskOf returns is called with code
    // and phone.
    open(_, asked) {
      const [desk = '', code = '', phone = ''] = ['desk', 'which', 'call'].map(name => asked.get(name) ?? '');
      return desk ? deskOf({ desk: desk as Desk })[2]({ code, phone }) : call('teamWaits');
    },
  },
  'go=prices': { needs: 'server', account: true, open: () => call('k32Pkgs') },
};
