import { hookPoint } from '../../shell/hooks';
import { storedJson } from '../../shell/storage/stored';
import { SV } from '../state';
import type { User } from '../types';

/** The person last read for the held token: a start without signal knows them by it. */
const known = storedJson<{ user?: User; token: string } | null>('qz-user', null);

const tail = (token: string): string => token.slice(-12);

export function keepPerson(user: User): void {
  known.set({ user, token: tail(SV.token) });
  settlePerson();
}

export const forgetKnown = (): void => known.remove();

/** Who holds the token, as far as the phone knows. */
export function knownPerson(): User | undefined {
  const last = known.get();
  return SV.token && last?.token === tail(SV.token) ? last.user : undefined;
}

export const NOBODY = 0;

/** Whose what is made now is: the person's id, or nobody's when signed out. Unknown until the account was read once. */
export const whose = (): number | undefined => (SV.token ? (knownPerson() ?? SV.user)?.id : NOBODY);

/** Whose sign-in the server has ended on this page. */
let cutOff = NOBODY;

/** Whose is what is typed or sent now: also theirs who have to sign in again first, until somebody else does. */
export const writer = (): number | undefined => (whose() === NOBODY ? cutOff : whose());

export const goesOnWriting = (who = NOBODY): void => {
  cutOff = who;
};

export type Beginner = () => number | undefined;

/** Whose something is that begins now, whoever comes next. What nobody has begun is theirs who sign in over it. */
export function begunBy(who = writer()): Beginner {
  return () => {
    who ||= writer();
    return who;
  };
}

/** Whose things the page holds. */
let settled = whose();

/** Somebody else than before is signed in, or nobody: what the page holds of things that are `kept` is read anew. */
export const otherPerson = hookPoint('otherPerson', (): void => {});

/** Who is signed in may have changed. */
export function settlePerson(): void {
  const who = whose();
  if (who === settled) return;
  settled = who;
  if (who) cutOff = NOBODY;
  otherPerson();
}

/** The server does not know the sign-in any more. */
export const sessionEnds = hookPoint('sessionEnds', (): void => {
  SV.token = '';
  SV.user = null;
});
