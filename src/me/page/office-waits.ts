import { k32Team } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { type Action, call, run } from '../../shell/operations-table';
import type { OfficeWaits, TownToday } from '../../staff/reports/types';

/** How much waits behind each tool of the office. */

const READ = { at: 0, waits: {} as OfficeWaits };
const FRESH = 10_000;

/** The tools that open what waits. */
const TOOLS: Partial<Record<Action[0], keyof OfficeWaits>> = {
  xTeam: 'approvals',
  v3PromoQ: 'adverts',
  k25Reqs: 'packages',
  k32Pkgs: 'package_asks',
  hireTeam: 'hires',
  k25LicTeam: 'licences',
  k26Refunds: 'refunds',
  k32TeamGaps: 'gaps',
  v3FieldIn: 'reports',
  v346Team: 'errands',
};

export function waitsBehind(action: Action | readonly Action[]): number {
  const name = action[0];
  const kind = typeof name === 'string' ? TOOLS[name as Action[0]] : undefined;
  return (kind && k32Team() && READ.waits[kind]) || 0;
}

/** Reads the numbers when the page is drawn, and draws it once more when they are others. */
export async function readWaits(): Promise<void> {
  if (!SV.on || !k32Team() || now() - READ.at < FRESH) return;
  READ.at = now();
  const { waits = {} } = await api<Partial<TownToday>>('GET', 'team/today').catch(() => ({
    waits: READ.waits,
  }));
  const changed = JSON.stringify(waits) !== JSON.stringify(READ.waits);
  READ.waits = waits;
  if (changed) run(call('renderMimi'));
}
