import { whose } from '../../server/account/person';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { BT } from '../../town/boats/boat-quote';
import { rideChanged } from './ride';
import type { BoatPass } from './types';

/** The Boat Pass as the phone knows it. */

/** Reads it; fails when that cannot be done. */
export async function readPass(): Promise<BoatPass> {
  const person = whose();
  const pass = await api<BoatPass>('GET', 'boats/pass');
  if (person === whose() && JSON.stringify(pass) !== JSON.stringify(BT.pass)) {
    BT.pass = pass;
    rideChanged();
  }
  return pass;
}

/** As it was just read, else as last known; fails when nobody knows whether the person has one. */
export async function btPass(): Promise<BoatPass | null> {
  return SV.user ? readPass().catch(error => BT.pass ?? Promise.reject(error)) : null;
}

const FRESH = 60_000;

/** The pass as last known, at once; it is read anew at most once a minute. */
export function btPassFast(): BoatPass | null {
  if (SV.on && SV.user && now() - BT.passAt >= FRESH) {
    BT.passAt = now();
    readPass().catch(() => {});
  }
  return BT.pass;
}
