import type { SV } from '../../server/state';
import type { UserRole } from '../../server/types';
import { guard } from '../../shell/fault';
import { $ } from '../../shell/page';

/** As whom somebody of the team looks at the app; empty for themselves. */
export type ViewAs = 'guest' | 'vendor' | '';

const KEY = 'qz9-as';
let now: ViewAs | undefined;

/** As whom somebody of the team looks at the app. */
export const V9 = {
  /** What belongs to the person, while they look at the app as somebody else. */
  real: undefined as (Pick<typeof SV, 'shop' | 'shops' | 'agent'> & { role: UserRole }) | undefined,
  /** Lasts until this page of the browser is closed. */
  get as(): ViewAs {
    now ??= (guard('view as', () => sessionStorage.getItem(KEY)) ?? '') as ViewAs;
    return now;
  },
  set as(view: ViewAs) {
    now = view;
    guard('view as', () => sessionStorage.setItem(KEY, view));
  },
};

/** Somebody else signs in, or nobody does. */
export function viewEnds(): void {
  if (!V9.as) return;
  V9.as = '';
  V9.real = undefined;
  $('v9As')?.remove();
  document.body.classList.remove('view-as');
  dispatchEvent(new Event('resize'));
}
