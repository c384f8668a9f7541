import type { Links } from '../../places/sharing/link-table';
import { call } from '../../shell/operations-table';

/** Links to land for sale. */
export const links: Links = {
  land: { needs: 'server', open: id => call('parcelOpen', id) },
};
