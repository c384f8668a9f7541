import type { Action } from '../shell/operations-table';
import type { Health, ProviderSummary, User } from './types';

/** The server link and who is signed in. */
export const SV = {
  /** The server's address without a trailing "/"; none means that the app runs on its packaged data. */
  base: null as string | null,
  /** The server has answered in this run. */
  on: false,
  user: null as User | null,
  /** The person's own business. */
  shop: null as ProviderSummary | null,
  shops: [] as ProviderSummary[],
  /** Slugs of the businesses that the person follows. */
  following: [] as string[],
  /** What to do once the next sign-in succeeds. */
  after: null as Action | null,
  /** The business that a team member acts for; empty for none. */
  as: '',
  agent: false,
  social: {} as NonNullable<Health['social']>,
  yavo: false,
  /** The server's public settings. */
  cfg: null as Health | null,
  token: '',
};
