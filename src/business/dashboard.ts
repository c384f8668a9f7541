import { webBase } from '../places/sharing/links';
import { openExt } from '../server/link/outside';
import { SV } from '../server/state';

/** Opens the web dashboard for businesses, a page of the town's server, at one of its tabs. */
export function v311Dash(tab: string, of = SV.shop?.slug): void {
  const asked = new URLSearchParams({ tab, ...(of && { shop: of }) });
  openExt(`${SV.base || webBase()}/dashboard/?${asked}`);
}
