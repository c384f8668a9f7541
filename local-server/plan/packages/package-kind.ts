/*
 * Describes a package request to the code that handles all kinds of things people are concerned
 * with. The request speaks for itself only while it has no order: `owed`, `steps` and `told` fall
 * silent once `order` is set, so that nothing is listed twice. Titles come from `known`, since a
 * request stores only the slug.
 */
import type { OrderStatus } from '../../../src/market/types';
import { seaKindIn } from '../../../src/places/categories/sea-trips';
import { peopleNote } from '../../../src/places/orders/booking-note';
import type { PackageStatus } from '../../../src/plan/packages/types';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { guest, type KindOf } from '../../concerned/kind';
import { teamFor } from '../../concerned/people';
import { toDesk } from '../../me/notes/notes';
import { stepOn } from '../../me/trips/steps';
import { type KeptPackageRequest, known, packageOff, packageWaits, requestsOf } from './packages';

/** How it stands, in the words of orders. */
const AS_ORDER: Record<PackageStatus, OrderStatus> = {
  new: 'requested',
  confirmed: 'confirmed',
  declined: 'cancelled',
  done: 'completed',
  off: 'cancelled',
};

export const packageKind: KindOf<KeptPackageRequest> = {
  proof: 'What the team has ordered for it answers for itself',
  boats: 'What the team has ordered for it answers for itself',
  all: requestsOf,
  people: (town, { person, id: code }) => [
    { as: 'pays', person, link: '?go=packages' },
    ...teamFor(town, toDesk('packages', code)),
  ],
  // Only whoever pays reads the total; the team gets the same words without it.
  needs: (_, { slug, choices, total }, { as }, more) =>
    joined(known(slug).title, nice(choices.day), choices.time, as === 'pays' && money0(total), more),
  // The team has ordered what is in it.
  owed: (town, one) =>
    one.status === 'confirmed' && !one.order && one.choices.day >= townDay()
      ? [{ needs: [guest(one.person)], off: () => packageOff(town, one) }]
      : [],
  // `packageWaits` answers only for a request that is still 'new', so for others this list holds
  // `undefined`.
  waits: (_, one) => [packageWaits(one)],
  // A step is given only to the guest who asked, and only while the request is confirmed without
  // an order. This happens for a package whose total is 0, as `answered` makes no order for it.
  // Its code for request 12 is `package-12`.
  steps(_, { person, status, order, slug, choices: { day, time, people: qty, jetty: where }, id }, of) {
    const { title } = known(slug);
    // Once it has an order, that stands there.
    if (person !== of || status !== 'confirmed' || order) return [];
    const says = joined(title, nice(day), time, peopleNote(qty));
    const about = { kind: 'booking', title, status: 'Confirmed', opens: '?go=packages' } as const;
    return [stepOn(day, time, { ...about, qty, sea: seaKindIn(title), says, where, code: `package-${id}` })];
  },
  // Declined and called-off requests both read as 'cancelled' here, because the words of orders
  // have one state for the two.
  told: (_, { person, order, slug, status, total: amount, choices: { day } }, caller) =>
    // Once it has an order, that stands there.
    person === caller && !order ? [{ title: known(slug).title, status: AS_ORDER[status], amount, day }] : [],
  earns: 'It is paid as an order',
  day: 'Whoever has a part in it has an order for that',
};
