import type { Links } from '../../../places/sharing/link-table';
import { call } from '../../../shell/operations-table';

/** The people of the town, its animals, trees and feasts; others are known to the server. */
const PACKAGED = /^(a|f|v8|ev|lf)-/;

/** Links to a figure of the living map, and to a friend's code. */
export const links: Links = {
  actor: { needs: 'catalogue', known: id => PACKAGED.test(id), open: id => call('actorLinked', id) },
  friend: { needs: 'server', account: true, open: code => call('openLiveSheet', code) },
};
