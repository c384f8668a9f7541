import { svyCan } from '../../server/account/rights';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { keepSending } from './queue';

/** Admins find the survey on the map; what they recorded on an earlier day goes out meanwhile. */
export function svyButton(): void {
  const there = $('svyGo');
  if (svyCan() === (there !== null)) return;
  if (there) return there.remove();
  insert(
    document.querySelector('#xs .xs-fabs')!,
    'prepend',
    html`<button id="svyGo" class="wk-fab" ${tap('svyStart')}>✏️ Map it</button>`,
  );
  void keepSending();
}
