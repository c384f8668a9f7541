import { storedJson } from '../shell/stored';
import { SV } from './state';

/** The user id last read for the held token: a start without signal knows the person by it. */
const known = storedJson<{ id: number; token: string } | null>('qz-user', null);

const tail = (token: string): string => token.slice(-12);

export const keepPerson = (id: number): boolean => known.set({ id, token: tail(SV.token) });

export const forgetKnown = (): void => known.remove();

export const NOBODY = 0;

/** Whose what is made now is: the person's id, or nobody's when signed out. Unknown until the account was read once. */
export function whose(): number | undefined {
  const { token } = SV;
  if (!token) return NOBODY;
  const last = known.get();
  return last?.token === tail(token) ? last.id : SV.user?.id;
}
