/*
 * Lets the link `go=packages` lead to the guest's own package requests.
 */
import type { Links } from '../../places/sharing/link-table';
import { call } from '../../shell/operations-table';

export const links: Links = {
  'go=packages': { needs: 'server', account: true, open: () => call('k25Mine') },
};
