import type { Concerned } from '../concerned/people';
import type { Town } from '../store/town';
import { type KeptHire, workerWith } from './records';
import { whichHire } from './states';

/** Who is concerned by a hire: its guest, and whoever was asked. The office calls those who have no account. */
export const hirePeople = (town: Town, { person, worker }: KeptHire): Concerned[] => [
  { as: 'pays', person, link: '?go=requests' },
  ...workerAs(town, worker, '?go=asks'),
];

/** Somebody of the register, who does it. */
export function workerAs(town: Town, worker: number | null | undefined, link: string): Concerned[] {
  const { account, name, phone } = workerWith(town, worker ?? null) ?? {};
  return name ? [{ as: 'does', person: account, name, phone, link }] : [];
}

export const hireNeeds = (town: Town, hire: KeptHire, _: Concerned, more: string): string =>
  whichHire(town, hire, more);
