import { SV } from '../../server/state';
import { storedJson } from '../../shell/storage/stored';
import type { CareLine } from './types';

/** The plan of a care link, until it lies in the cart of the account that the link signed in. */
export const careLines = storedJson<{ of: string; lines: CareLine[] } | null>('qz33-care-lines', null, {
  of: '',
  lines: [{}],
});

/** Tells sign-ins apart without keeping one. */
export const tail = (token: string): string => token.slice(-12);

/** What waits for the person who is signed in now. */
export function waiting(): { of: string; lines: CareLine[] } | undefined {
  const plan = careLines.get();
  return plan?.lines.length && plan.of === tail(SV.token) ? plan : undefined;
}
