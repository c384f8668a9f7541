import { joined } from '../../../src/shell/text/text';
import { isAwaited } from '../../../src/town/boats/ride-states';
import { personBy } from '../../accounts/accounts';
import type { Bookings, Concerned } from '../../concerned/people';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { sailorOf } from '../captains/sailors';
import { type KeptRide, phoneOf, rideText } from './rides';
import { type KeptSeat, runWith, wayOn } from './runs';

declare module '../../concerned/people' {
  interface Bookings {
    /** A boat across the water. */
    ride: KeptRide;
    /** A seat on a boat that leaves at fixed times. */
    seat: Omit<KeptSeat, 'code'>;
  }
}

const boatOf = ({ boats }: Town, { boat }: KeptRide) => (boat === null ? undefined : withId(boats, boat));

/** Who is concerned by a ride: its rider, the parent who follows it, and whoever sails. */
export const ridePeople = (town: Town, ride: KeptRide): Concerned[] => {
  const { person, guardian_phone: phone, token } = ride;
  const parent = phone
    ? ([
        {
          as: 'follows',
          person: personBy(town, phone)?.id,
          phone,
          through: [person],
          link: `?trip=${token}`,
        },
      ] as const)
    : [];
  return [
    { as: 'pays', person, link: `?ride=${ride.code}` },
    ...parent,
    ...sailorOf(town, boatOf(town, ride)),
  ];
};

export function rideNeeds(town: Town, ride: KeptRide, { as }: Concerned, more: string): string {
  const boat = boatOf(town, ride);
  const rider = withId(town.people, ride.person);
  if (as === 'follows') return joined(rider?.name, rideText(ride), more);
  if (as === 'does')
    return joined(rideText(ride), boat?.name, more, rider?.name, rider?.phone && `+${rider.phone}`);
  const phone = boat && isAwaited(ride) && phoneOf(town, boat);
  return joined(rideText(ride), phone && boat?.name, phone && boat?.number, more, phone && `+${phone}`);
}

/** Who is concerned by a seat: whoever has it, and the parent who follows it. Its captain sees the whole boat. */
export function seatPeople(_: Town, { person, parent, token, run }: Bookings['seat']): Concerned[] {
  const { from, to } = runWith(run);
  // Another boat may still go there.
  const others = `?boat=${from}-${to}`;
  return [
    { as: 'pays', person, link: others },
    ...(parent ? [{ as: 'follows', person: parent, link: token ? `?trip=${token}` : others } as const] : []),
  ];
}

export const seatNeeds = (
  town: Town,
  { person, run, date }: Bookings['seat'],
  { as }: Concerned,
  more: string,
) => joined(as === 'follows' && withId(town.people, person)?.name, wayOn(runWith(run), date), more);
