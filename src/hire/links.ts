/*
 * Maps the "go" links to the operations they open. All of them need the server and an account, and
 * each operation is built only when its link is followed.
 */
import type { Links } from '../places/sharing/link-table';
import { call } from '../shell/operations-table';

/** Links to requests and calls for help, and to the tools of people who work and of shops. */
export const links: Links = {
  'go=requests': { needs: 'server', account: true, open: () => call('k26Reqs') },
  'go=asks': { needs: 'server', account: true, open: () => call('k26Asks') },
  'go=callout': {
    needs: 'server',
    account: true,
    with: ['c'],
    // Only a whole number from 1 on, without a leading zero, opens a call for help: "12" gives 12,
    // while "0", "07" or a missing c give false and no operation.
    open: (_, asked) =>
      /^[1-9]\d*$/.test(asked.get('c') ?? '') && call('v329CallSee', Number(asked.get('c'))),
  },
  'go=office': { needs: 'server', account: true, open: () => call('hireTeam', 'people') },
  'go=work': { needs: 'server', account: true, open: () => call('v328Work') },
  'go=stock': { needs: 'server', account: true, open: () => call('qzwStock') },
  'go=bulk': { needs: 'server', account: true, open: () => call('qzwBulk') },
  'go=channels': { needs: 'server', account: true, open: () => call('qzwChannels') },
  'go=jobs': { needs: 'server', account: true, open: () => call('v329Jobs') },
  'go=earnings': { needs: 'server', account: true, open: () => call('v329Earn') },
  'go=postjobs': { needs: 'server', account: true, open: () => call('v329Shop', 'jobs') },
};
