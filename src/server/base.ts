import { storedText } from '../shell/stored';
import { settings } from './settings';
import { SV } from './state';

/** The page runs inside the Android app, whose web view gives the packaged files this host. */
export const IN_APP = location.hostname === 'appassets.androidplatform.net';

const { domain, web } = settings;
const onOwnDomain = (): boolean =>
  domain !== '' && (location.hostname === domain || location.hostname.endsWith(`.${domain}`));

/** Settles where the server is, once in a run. */
export function settleBase(): void {
  const chosen = storedText('qz-server').get();
  SV.base = chosen.replace(/\/$/, '') || (onOwnDomain() && location.origin) || (IN_APP && web) || null;
}
