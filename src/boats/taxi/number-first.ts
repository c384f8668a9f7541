import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { type Action, call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';

/**
 * Whether M-Pesa can ask on the number of the account. Somebody who has none gives it first, and `next` runs once it is
 * saved.
 */
export function hasNumber(...next: Action[]): boolean {
  if (!SV.user || SV.user.phone) return true;
  toast(html`Add your phone number first: M-Pesa asks there`, 4000);
  run(call('carePhone', next));
  return false;
}
