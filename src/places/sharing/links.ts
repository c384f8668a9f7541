import { IN_APP } from '../../server/link/base';
import { settings } from '../../server/link/settings';
import { SV } from '../../server/state';
import { v30Item } from '../catalogue/find';

/** Web addresses that anybody can open. */

const noEnd = (address: string): string => address.replace(/\/+$/, '');

/** The operator's public address. */
export const webBase = (): string => noEnd(settings.web || SV.base || location.origin);

/** The address that the app is served from, so that a copy of it shares links to itself. */
export function qzWebBase(): string {
  if (/^https?:$/.test(location.protocol) && location.hostname && !IN_APP) return location.origin;
  return /^https?:\/\//.test(SV.base ?? '') ? noEnd(SV.base!) : webBase();
}

/** The web address of the app. */
export const qzAppUrl = (): string => `${qzWebBase()}/app/`;

/** The public page of a listing, given by app id or server id. */
export function qzItemUrl(id: string | number): string {
  const key = String(v30Item(id)?.srvId ?? id);
  return /^\d+$/.test(key) ? `${qzWebBase()}/i/${key}` : `${qzAppUrl()}?item=${encodeURIComponent(key)}`;
}

/** The link that goes out when a thing is shared. */
export function shareLink(kind: string, id: string): string {
  const item = kind === 'place' ? v30Item(id) : undefined;
  if (item?.id === id && item.srvId) return `${webBase()}/i/${item.srvId}`;
  if (kind === 'shop') return `${webBase()}/${id}`;
  return `${webBase()}/app/?${kind}=${encodeURIComponent(id)}`;
}
