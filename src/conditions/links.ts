import type { Links } from '../places/sharing/link-table';
import { webBase } from '../places/sharing/links';
import { call } from '../shell/operations-table';

export const links: Links = {
  /** A story of the town, in the history book. */
  history: { needs: 'server', open: slug => call('k36Open', slug) },
  'go=sunset': { open: () => call('funSunset') },
  'go=heritage-days': { needs: 'server', account: true, open: () => call('ownHeritageDays') },
  'go=stories': { needs: 'server', open: () => call('v3Stories') },
  // Help opens without signal too.
  'go=emergency': { open: () => call('v335Health', 'sos') },
  'go=doctor': { open: () => call('v335Health', 'doc') },
  'go=pharmacy': { open: () => call('v335Health', 'rx') },
  /** The page on which a host follows a guest's way home. */
  escort: { open: token => call('openExt', `${webBase()}/trip/${encodeURIComponent(token)}/`) },
};
