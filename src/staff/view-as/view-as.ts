import './view-as.css';
import { accountComes } from '../../server/account/need-account';
import { realRole, v9Team } from '../../server/account/rights';
import { noChanges } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { V9, type ViewAs } from './mode';

/** Somebody of the team sees the app as a guest does, or as the owner of their business. */

/** Lets somebody of the team look at the app as others see it. */
export function v9ViewSheet(): void {
  if (accountComes() || !v9Team()) return;
  openSheet(
    html`${sheetHead(html`👁 View the app as…`, {
      sub: html`See exactly what others see. Nothing is booked or changed while you look; your team rights come back when you switch back.`,
    })}<div class="x-card">${xRow('🧳', 'A guest', call('v9ViewAs', 'guest'))}${
      (V9.real?.shop ?? SV.shop) ? xRow('🏪', 'My business', call('v9ViewAs', 'vendor')) : html``
    }${xRow('🛡', 'Myself (team)', call('v9ViewAs', ''))}</div>`,
  );
}

const TOLD = (): Record<ViewAs, ReturnType<typeof html>> => ({
  guest: html`You now see the app as a guest`,
  vendor: html`You now see the app as a business`,
  '': html`Back to your own view`,
});

export function v9ViewAs(view: ViewAs): void {
  if (!SV.user) return;
  if (V9.real) {
    const { role, ...rest } = V9.real;
    Object.assign(SV, rest, { user: { ...SV.user, role } });
    V9.real = undefined;
  }
  V9.as = view;
  if (view) lookAs(view);
  else v9AsBar();
  closeSheet();
  void run(call('xHome'));
  drawNav();
  toast(TOLD()[view]);
}

/** These only ask something, though they are sent like changes. */
const ASKS =
  /^(auth\/|yavo(\/|$)|search\/|basket\/parse|shop\/quote|(food\/)?translate|heritage-trip|doors\/style|night\/check|news$)/;

/** What the app asks before it sends a change, and before it hides the way back. */
function onlyLook(): void {
  realRole.give(() => V9.real?.role);
  noChanges.give(path =>
    V9.as && !ASKS.test(path)
      ? 'You are looking at the app as somebody else: nothing is booked or changed. Switch back first.'
      : '',
  );
}

/** Takes from the account what others do not have. The server goes on knowing who it is. */
export function lookAs(view: ViewAs): void {
  if (!SV.user) return;
  onlyLook();
  const { shop, shops, agent } = SV;
  V9.real = { role: SV.user.role, shop, shops, agent };
  SV.user = { ...SV.user, role: 'client' };
  SV.agent = false;
  if (view === 'guest') Object.assign(SV, { shop: null, shops: [] });
  v9AsBar();
}

/** Says as whom the app is seen, and leads back. */
function v9AsBar(): void {
  const { as } = V9;
  $('v9As')?.remove();
  if (document.body.classList.toggle('view-as', as !== ''))
    insert(
      $('frame')!,
      'before',
      html`<div id="v9As" role="status"><span>👁 ${
        as === 'guest' ? html`Viewing as a guest` : html`Viewing as your business`
      }</span><button ${tap('v9ViewAs', '')}>Switch back</button></div>`,
    );
  // The map and the sheets fill the height that is left.
  dispatchEvent(new Event('resize'));
}
