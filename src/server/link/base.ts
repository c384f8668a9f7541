import { html } from '../../shell/markup';
import { storedText } from '../../shell/storage/stored';
import { toast } from '../../shell/toast';
import { SV } from '../state';
import { settings } from './settings';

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

/** Whether a server is known at all; if not, the person is told. */
export function v3Need(): boolean {
  if (!SV.base) toast(html`Connect to the internet first`);
  return SV.base !== null;
}
