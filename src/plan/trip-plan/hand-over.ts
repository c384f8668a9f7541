import { api } from '../../server/requests/api';
import { v30PlanStore } from './stored';

/** The plan is handed over to the team: a link for the desk, and who of them answers. Without signal there is none. */
export async function handOver(): Promise<{ link?: string; wa?: string | null }> {
  const token = await v30PlanStore();
  return token
    ? api<{ link?: string; wa?: string | null }>('POST', `plans/${token}/agent`).catch(() => ({}))
    : {};
}
