import type { Links } from '../../../places/sharing/link-table';
import { call } from '../../../shell/operations-table';

/** The people of the town, its trees and its feasts; others are known to the server. */
const PACKAGED = /^(a|f|v8|ev)-/;

/** A link to a figure of the living map. */
export const links: Links = {
  actor: { needs: 'catalogue', known: id => PACKAGED.test(id), open: id => call('actorLinked', id) },
};
