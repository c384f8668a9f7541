import { reference } from '../../asking/codes';
import type { KeptOrder } from '../../market/orders/kept-order';
import { leftOf } from '../../market/orders/money-back';
import { addPoints } from '../../market/orders/points';
import type { Happening } from '../../store/happenings';
import type { Person, Town } from '../../store/town';
import { noteTo } from '../notes/notes';
import { tripsOf } from './tiers';

declare module '../../store/town' {
  interface Person {
    /** Their own invite code. */
    invite?: string;
    /** Who has brought them here, and whether that was thanked for. */
    invited_by?: number;
    invite_thanked?: true;
  }
}

/** Points for each side, once the friend has had a first trip. */
export const INVITE_POINTS = 200;
/** That trip costs at least what both get for it. */
export const INVITE_LEAST = 2 * INVITE_POINTS;

export function inviteOf(person: Person): string {
  person.invite ??= reference('MZ', 6);
  return person.invite;
}

/** A booking came by somebody's invite. It counts for whoever is new, once, and never for oneself. */
export function cameBy(town: Town, person: Person, invite: string): void {
  const friend = invite && town.people.find(one => one.invite === invite);
  if (!friend || friend === person || person.invited_by) return;
  if (!town.orders.some(order => order.person === person.id)) person.invited_by = friend.id;
}

/** It cost enough, and went to somebody else than whoever has invited them. */
const isThanked = (town: Town, order: KeptOrder, by: number): boolean =>
  leftOf(order) >= INVITE_LEAST &&
  !town.businesses.find(({ id }) => id === order.business)?.owners.includes(by);

export const inviteTimes: Happening = {
  tend(town) {
    for (const person of town.people) {
      if (!person.invited_by || person.invite_thanked) continue;
      if (!tripsOf(town, person.id).some(order => isThanked(town, order, person.invited_by!))) continue;
      person.invite_thanked = true;
      for (const id of [person.id, person.invited_by]) {
        addPoints(town, id, INVITE_POINTS, 'Invite', '', Date.now());
        const title = `${INVITE_POINTS} points for your invite`;
        noteTo(town, { id }, { grp: 'zandrel', title, body: '', link: '?go=club' });
      }
    }
  },
};
