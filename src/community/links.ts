import type { Links } from '../places/sharing/link-table';
import { call } from '../shell/operations-table';

/** A link to a post opens the page of the members with it. */
export const links: Links = {
  req: { needs: 'server', open: id => /^\d+$/.test(id) && call('reqView', Number(id)) },
  post: { needs: 'server', open: id => Number(id) > 0 && call('openLinkedPost', Number(id)) },
};
