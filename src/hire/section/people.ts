import { keepPeople } from '../../places/people';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { drawAgain } from '../../shell/views/draw-again';
import { forgetServices, lcServices } from '../services';
import type { HireWorker } from '../types';

const FRESH = 5 * 60_000;

/** When people and services were read, and by whom: 0 for nobody signed in, -1 before the first time. */
const last = { at: 0, who: -1 };
let busy = false;

/** Reads them again when they are old, or somebody else is signed in. */
export async function v337People(): Promise<void> {
  const who = SV.user?.id ?? 0;
  if (!SV.on || busy || (who === last.who && now() - last.at < FRESH)) return;
  busy = true;
  try {
    if (who !== last.who) forgetServices();
    const [{ services = [] }, people] = await Promise.all([
      lcServices(),
      api<HireWorker[]>('GET', 'hire/workers'),
    ]);
    keepPeople(services, Array.isArray(people) ? people : []);
    Object.assign(last, { at: now(), who });
    void run(call('sectionsAgain'));
    drawAgain('k11h', call('v341Refresh'));
  } catch {
    // What is known stays.
  } finally {
    busy = false;
  }
}
