import { modAdmin } from '../../../server/account/rights';
import { SV } from '../../../server/state';
import { QZV } from '../state';
import type { Actor } from '../types';

/** Whether what this person saves is for everyone: admins and live businesses publish. */
export const canPublish = (): boolean =>
  SV.on && SV.user !== null && (modAdmin() || SV.shop?.status === 'live');

const among = (actors: Actor[], { id }: Pick<Actor, 'id'>): boolean => actors.some(actor => actor.id === id);

/** Whether this person may change a figure: one of this phone, or a published one that is theirs; admins change all. */
export const canEdit = (actor: Actor): boolean =>
  among(QZV.local, actor) ||
  (among(QZV.server, actor) && SV.user !== null && (modAdmin() || actor.owner === SV.user.id));
