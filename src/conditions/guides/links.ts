/*
 * Makes a link with `go=sea` open the snorkel and fishing page.
 */
import type { Links } from '../../places/sharing/link-table';
import { call } from '../../shell/operations-table';

export const links: Links = {
  'go=sea': { needs: 'server', open: () => call('v330Sea') },
};
