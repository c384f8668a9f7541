import { accountComes } from '../../server/account/need-account';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { v322QuickBiz } from './quick-business';

/** "Add a listing": through the account and the business that it needs, into the wizard. */
export function v322Add(): void {
  if (accountComes()) return;
  if (!SV.on) return toast(html`Adding a listing needs the internet — try again when you have signal`, 3500);
  if (!SV.user) {
    SV.after = call('v322Add');
    void run(call('openAccount', 'up'));
    return toast(html`Sign in first — it takes a minute`);
  }
  if (!SV.shop) return v322QuickBiz();
  // The team's own listing does not belong to the business that it acted for last.
  SV.as = '';
  void run(call('qzwOpen', { onDone: call('showMyListingsAgain') }));
}
