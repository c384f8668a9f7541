import { realRole } from '../../server/account/rights';
import { noChanges } from '../../server/requests/failure';
import type { SV } from '../../server/state';
import type { UserRole } from '../../server/types';
import { guard } from '../../shell/fault';
import { $ } from '../../shell/page';

/** As whom somebody of the team looks at the app; empty for themselves. */
export type ViewAs = 'guest' | 'vendor' | '';

const KEY = 'qz9-as';

export const V9 = {
  /** What belongs to the person, while they look at the app as somebody else. */
  real: undefined as (Pick<typeof SV, 'shop' | 'shops' | 'agent'> & { role: UserRole }) | undefined,
  /** Lasts until this page of the browser is closed. */
  get as(): ViewAs {
    return (guard('view as', () => sessionStorage.getItem(KEY)) ?? '') as ViewAs;
  },
  set as(view: ViewAs) {
    guard('view as', () => sessionStorage.setItem(KEY, view));
  },
};

/** These only ask something, though they are sent like changes. */
const ASKS =
  /^(auth\/|yavo(\/|$)|search\/|basket\/parse|shop\/quote|(food\/)?translate|heritage-trip|doors\/style|night\/check|news$)/;

export function startViewAs(): void {
  realRole.give(() => V9.real?.role);
  noChanges.give(path =>
    V9.as && !ASKS.test(path)
      ? 'You are looking at the app as somebody else: nothing is booked or changed. Switch back first.'
      : '',
  );
}

/** Somebody else signs in, or nobody does. */
export function viewEnds(): void {
  if (!V9.as) return;
  V9.as = '';
  V9.real = undefined;
  $('v9As')?.remove();
  document.body.classList.remove('view-as');
}
