import type { Links } from '../places/sharing/link-table';
import { call } from '../shell/operations-table';

/** A link to a story of the town opens the history book there. */
export const links: Links = {
  history: { needs: 'server', open: slug => call('k36Open', slug) },
};
