import type { Concerned } from '../concerned/people';
import type { Town } from '../store/town';
import { type KeptHire, workerWith } from './records';
import { whichHire } from './states';

declare module '../concerned/people' {
  interface Bookings {
    /** Somebody who is hired for hours or days. */
    hire: KeptHire;
  }
}

/** Who is concerned by a hire: its guest, and whoever was asked. For those without an account the office has it in its list. */
export function hirePeople(town: Town, { person, worker }: KeptHire): Concerned[] {
  const account = workerWith(town, worker)?.account;
  return [
    { as: 'pays', person, link: '?go=requests' },
    ...(account ? [{ as: 'does', person: account, link: '?go=asks' } as const] : []),
  ];
}

export const hireNeeds = (town: Town, hire: KeptHire, _: Concerned, more: string): string =>
  whichHire(town, hire, more);
