import { api } from '../requests/api';

/** What the operator of the town has set for everybody. */
export interface TownConfig {
  ask_local?: { whatsapp?: string };
  /** Units of other currencies for a shilling, and the day on which they were looked up, YYYY-MM-DD. */
  rates?: { day: string; USD: number; EUR: number; GBP: number };
}

let config: Promise<TownConfig> | undefined;

/** Read once in a run; what did not come is asked for again. */
export async function townConfig(): Promise<TownConfig> {
  config ??= api<TownConfig>('GET', 'config/public');
  try {
    return await config;
  } catch {
    config = undefined;
    return {};
  }
}
