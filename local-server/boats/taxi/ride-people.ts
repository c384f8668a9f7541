import type { WhoComes } from '../../../src/places/orders/somebody-else';
import { joined } from '../../../src/shell/text/text';
import { isAwaited } from '../../../src/town/boats/ride-states';
import { personBy } from '../../accounts/accounts';
import type { Concerned } from '../../concerned/people';
import { whoComes } from '../../concerned/who-comes';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { sailorOf } from '../captains/sailors';
import { type KeptRide, phoneOf, rideText } from './rides';
import { type KeptSeat, runWith, wayOn } from './runs';

const boatOf = ({ boats }: Town, { boat }: KeptRide) => (boat === null ? undefined : withId(boats, boat));

/** The parent who follows a child; without an account they hear it from whoever has given their number. */
const parentOf = (town: Town, person: number, phone: string | undefined, link: string): Concerned[] =>
  phone ? [{ as: 'follows', person: personBy(town, phone)?.id, phone, through: [person], link }] : [];

/** Who sits in the boat, and is called when they are not at the jetty. Of a past ride they may have left the town. */
export function riderOf(town: Town, { comes, person }: KeptRide): WhoComes {
  const { name = '', phone = '' } = comes ?? withId(town.people, person) ?? {};
  return { name, phone };
}

/** Who is concerned by a ride: whoever has asked for it, sits in it or follows it, and whoever sails. */
export const ridePeople = (town: Town, ride: KeptRide): Concerned[] => [
  { as: 'pays', person: ride.person, link: `?ride=${ride.code}` },
  ...whoComes(town, ride.comes, ride.person, `?trip=${ride.token}`),
  ...parentOf(town, ride.person, ride.guardian_phone, `?trip=${ride.token}`),
  ...sailorOf(town, boatOf(town, ride)),
];

export function rideNeeds(town: Town, ride: KeptRide, { as }: Concerned, more: string): string {
  const boat = boatOf(town, ride);
  const rider = riderOf(town, ride);
  if (as === 'follows') return joined(rider.name, rideText(ride), more);
  if (as === 'does')
    return joined(rideText(ride), boat?.name, more, rider.name, rider.phone && `+${rider.phone}`);
  const phone = boat && isAwaited(ride) && phoneOf(town, boat);
  return joined(rideText(ride), phone && boat?.name, phone && boat?.number, more, phone && `+${phone}`);
}

/** Who is concerned by a seat: whoever has it, and the parent who follows it. */
export function seatPeople(
  town: Town,
  { person, guardian_phone, token, run }: Pick<KeptSeat, 'person' | 'guardian_phone' | 'token' | 'run'>,
  code?: string,
): Concerned[] {
  const { from, to } = runWith(run);
  // Another boat may still go there.
  const others = `?boat=${from}-${to}`;
  return [
    { as: 'pays', person, link: code ? `?seat=${code}` : others },
    ...parentOf(town, person, guardian_phone, token ? `?trip=${token}` : others),
  ];
}

export const seatNeeds = (town: Town, { person, run, date }: KeptSeat, { as }: Concerned, more: string) =>
  joined(as === 'follows' && withId(town.people, person)?.name, wayOn(runWith(run), date), more);
