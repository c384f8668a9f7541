import { needAccount } from '../../server/account/need-account';
import { SV } from '../../server/state';
import type { Action } from '../../shell/operations-table';
import { xOffline } from '../../shell/toast';

/** Whoever adds or reports something is signed in; `action` goes on once they are. */
export const meNeedUser = (action: Action): boolean => (SV.on ? needAccount(action) : xOffline());
