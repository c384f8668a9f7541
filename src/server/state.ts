import type { Action } from '../shell/operations-table';
import { storedText } from '../shell/storage/stored';
import type { Health, OwnShop, User, WorkAsked } from './types';

const storedToken = storedText('qz-token');

/** Holds the token when the phone refuses to keep it. */
let unkept: string | undefined;

/** The server link and who is signed in. */
export const SV = {
  /** The server's address without a trailing "/"; none means that the app runs on its packaged data. */
  base: null as string | null,
  /** The server has answered in this run. */
  on: false,
  user: null as User | null,
  /** At the start: whether the server answers and who is signed in is not known yet. */
  reading: null as Promise<unknown> | null,
  /** The person's own business. */
  shop: null as OwnShop | null,
  shops: [] as OwnShop[],
  /** Businesses that ask whether the person works there. */
  asked: [] as WorkAsked[],
  /** Slugs of the businesses that the person follows. */
  following: [] as string[],
  /** What to do once the next sign-in succeeds. */
  after: null as Action | null,
  /** The business that a team member acts for; empty for none. */
  as: '',
  agent: false,
  /** They record the stops of audio walks. */
  guide: false,
  social: {} as NonNullable<Health['social']>,
  yavo: false,
  /** The server's public settings. */
  cfg: null as Health | null,

  /** The sign-in token, the same in all open pages of the app; empty when signed out. */
  get token(): string {
    return unkept ?? storedToken.get();
  },
  set token(token: string) {
    if (!token) storedToken.remove();
    unkept = !token || storedToken.set(token) ? undefined : token;
  },
};
