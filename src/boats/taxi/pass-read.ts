import { whose } from '../../server/account/person';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { BT } from '../../town/boats/boat-quote';
import { rideChanged } from './ride';
import type { BoatPass } from './types';

/** The Boat Pass as the phone knows it. */

async function read(): Promise<void> {
  const person = whose();
  const pass = await api<BoatPass>('GET', 'boats/pass').catch(() => undefined);
  if (!pass || person !== whose()) return;
  const news = JSON.stringify(pass) !== JSON.stringify(BT.pass);
  BT.pass = pass;
  if (news) rideChanged();
}

/** Waits for a fresh read; without one it gives the pass as last known. */
export async function btPass(): Promise<BoatPass | null> {
  if (SV.on && SV.user) await read();
  return BT.pass;
}

const FRESH = 60_000;

/** The pass as last known, at once; it is read anew at most once a minute. */
export function btPassFast(): BoatPass | null {
  if (SV.on && SV.user && now() - BT.passAt >= FRESH) {
    BT.passAt = now();
    void read();
  }
  return BT.pass;
}
