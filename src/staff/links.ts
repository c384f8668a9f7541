import type { Links } from '../places/sharing/link-table';
import { call } from '../shell/operations-table';

export const links: Links = {
  'go=reports': { needs: 'server', account: true, open: () => call('v3FieldIn') },
  'go=waits': { needs: 'server', account: true, open: () => call('teamWaits') },
  'go=prices': { needs: 'server', account: true, open: () => call('k32Pkgs') },
};
