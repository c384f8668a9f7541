import { html } from '../../shell/markup';
import { type Action, againAfter, call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { SV } from '../state';

/** Right after the start it is not known yet who is signed in: the action waits for it. */
export const accountComes = (action?: Action): boolean =>
  SV.reading !== null && againAfter(SV.reading, action);

/**
 * Whether an action may go on: somebody is signed in, or there is no server to ask. Otherwise the sign-in opens, and
 * `action` runs once it is done.
 */
export function needAccount(action: Action): boolean {
  if (!SV.on || SV.user) return true;
  if (accountComes(action)) return false;
  SV.after = action;
  run(call('openAccount', 'in'));
  toast(html`Sign in first — it takes a moment`);
  return false;
}

/** The same for what others see under the person's name: who has none yet is asked for it before. */
export function needName(action: Action): boolean {
  if (!needAccount(action)) return false;
  if (!SV.user || SV.user.name) return true;
  run(call('askOwnName', action));
  return false;
}
