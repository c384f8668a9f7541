import { modAdmin } from '../../../server/account/rights';
import { SV } from '../../../server/state';
import { QZV } from '../state';
import type { Actor } from '../types';

/** Whether what this person saves is for everyone: admins and live businesses publish. */
export const canPublish = (): boolean =>
  SV.on && SV.user !== null && (modAdmin() || SV.shop?.status === 'live');

/** Whether a published figure is theirs to change; admins change all. */
export function ownsPublished(id: string): boolean {
  const actor = QZV.server.find(published => published.id === id);
  return actor !== undefined && SV.user !== null && (modAdmin() || actor.owner === SV.user.id);
}

/** Whether this person may change a figure: one that this phone keeps, or a published one that is theirs. */
export const canEdit = ({ id }: Pick<Actor, 'id'>): boolean =>
  QZV.local.some(actor => actor.id === id) || ownsPublished(id);
