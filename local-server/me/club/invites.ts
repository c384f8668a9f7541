import { behindBusiness, isOnePerson, isSame } from '../../accounts/one-person';
import { reference } from '../../asking/codes';
import { hasBrought } from '../../market/orders/brought';
import type { KeptOrder } from '../../market/orders/kept-order';
import { leftOf } from '../../market/orders/money-back';
import { addPoints } from '../../market/orders/points';
import type { Happening } from '../../store/happenings';
import { withId } from '../../store/lists';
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
    /** The trip for which it was: when its money goes back, the points do, too. */
    thanked_for?: string;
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
  if (!friend || person.invited_by || isOnePerson(town, friend.id, person.id)) return;
  if (!town.orders.some(order => order.person === person.id)) person.invited_by = friend.id;
}

/** It cost enough, and went to somebody else than whoever has invited them, who has not paid it either. */
function isThanked(town: Town, order: KeptOrder, by: number): boolean {
  const seller = withId(town.businesses, order.business);
  return (
    leftOf(order) >= INVITE_LEAST &&
    !isOnePerson(town, by, order.person) &&
    !(seller && isSame(town, { people: [by] }, behindBusiness(seller)))
  );
}

/** The trip that has brought it has gone back, and no other one has taken its place. */
function takeThanksBack(town: Town, person: Person): void {
  const order = town.orders.find(({ code }) => code === person.thanked_for);
  if (!order || hasBrought(town, order)) return;
  Object.assign(person, { invite_thanked: undefined, thanked_for: undefined });
  for (const id of [person.id, person.invited_by!])
    addPoints(town, id, -INVITE_POINTS, 'Cancelled', order.code, Date.now());
}

export const inviteTimes: Happening = {
  tend(town) {
    for (const person of town.people) {
      if (!person.invited_by) continue;
      if (person.thanked_for) takeThanksBack(town, person);
      if (person.invite_thanked) continue;
      const trip = tripsOf(town, person.id).find(order => isThanked(town, order, person.invited_by!));
      if (!trip) continue;
      Object.assign(person, { invite_thanked: true, thanked_for: trip.code });
      for (const id of [person.id, person.invited_by]) {
        addPoints(town, id, INVITE_POINTS, 'Invite', '', Date.now());
        const title = `${INVITE_POINTS} points for your invite`;
        noteTo(town, { id }, { grp: 'zandrel', title, body: '', link: '?go=club' });
      }
    }
  },
};
