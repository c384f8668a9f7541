import { accountComes } from '../../server/account/need-account';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { type Action, call, run } from '../../shell/operations-table';
import { toast, xOffline } from '../../shell/toast';

/** Whether somebody may post: signed in, with signal. `then` goes on once they have signed in. */
export function funNeed(then: Action | null = null): boolean {
  if (!SV.on) return xOffline();
  if (SV.user) return true;
  if (accountComes(then ?? undefined)) return false;
  SV.after = then;
  run(call('openAccount', 'in'));
  toast(html`Sign in first — it is free`);
  return false;
}
