import { canPay } from '../../market/paying/ways';
import { accountNumber } from '../../server/account/mpesa-number';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { type Action, call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';

/**
 * Whether M-Pesa can ask on the number of the account. Somebody who has none gives it first, and `next` runs once it is
 * saved.
 */
export function hasNumber(...next: Action[]): boolean {
  if (!SV.user || canPay('mpesa', { phone: accountNumber() })) return true;
  if (SV.user.phone) {
    toast(html`M-Pesa needs a Kenyan number. You can pay the captain in cash.`, 4000);
    return false;
  }
  toast(html`Add your phone number first: M-Pesa asks there`, 4000);
  run(call('carePhone', next));
  return false;
}

/** Who shares a boat can call each other, whatever they signed up with: who has no number gives it first. */
export function isReached(...next: Action[]): boolean {
  if (!SV.user || SV.user.phone) return true;
  toast(html`Add your phone number first: captain and rider call each other`, 4000);
  run(call('carePhone', next));
  return false;
}
