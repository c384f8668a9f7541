import { after, before } from '../../shell/hooks';
import { k22Tick } from '../../shell/motion';
import { SV } from '../state';
import { startErrors } from './errors';
import { sendOnTheWay } from './send';
import { tellsWho, v350Flush, v350Log } from './wanted';

/** How the app is used, without saying by whom: only names of events, a few at a time. */

type UsageEvent =
  | 'open'
  | 'view_item'
  | 'view_biz'
  | 'book_start'
  | 'cart_add'
  | 'share'
  | 'contact'
  | 'search'
  | 'map_card'
  | 'signin_open'
  | 'signin_done'
  | 'reel';

export const V35 = {
  /** What has not been sent yet. */
  ev: [] as UsageEvent[],
  evT: undefined as ReturnType<typeof setTimeout> | undefined,
};

const MANY = 12;
const SOON = 6000;
const KEEP = 30;

/** Counts an event. */
export function v35Ev(event: UsageEvent): void {
  V35.ev.push(event);
  if (V35.ev.length >= MANY) v35Flush();
  else V35.evT ??= setTimeout(v35Flush, SOON);
}

/** Sends what was counted, also while the app is being left. */
export function v35Flush(): void {
  clearTimeout(V35.evT);
  V35.evT = undefined;
  if (!V35.ev.length || !SV.on) {
    V35.ev = V35.ev.slice(-KEEP);
    return;
  }
  sendOnTheWay('ev', { k: V35.ev.splice(0) });
}

const COUNTED = {
  openDetail: 'view_item',
  bookFlow: 'book_start',
  requestFlow: 'book_start',
  v30Add: 'cart_add',
  shareThing: 'share',
  v31Share: 'share',
  waTo: 'contact',
  xSearchOpen: 'search',
  openAccount: 'signin_open',
  v34Done: 'signin_done',
  reelSeen: 'reel',
} as const;

/** The name under which a point lists the step. */
const stepOf = (point: string): string => (point === 'waTo' ? 'counted' : 'usage count');

const OPENED = 4000;

/** Counts from now on. */
export function startUsage(): void {
  for (const [point, event] of Object.entries(COUNTED) as [keyof typeof COUNTED, UsageEvent][])
    before(point, stepOf(point), () => v35Ev(event));
  before('xPlace', 'usage count', kind => {
    if (kind === 'item') v35Ev('view_item');
  });
  after('k30Pop', 'usage count', shown => {
    if (shown) v35Ev('map_card');
  });
  before('v30Save', 'tick', () => k22Tick());
  setTimeout(() => v35Ev('open'), Math.max(0, OPENED - performance.now()));
  after('searched', 'search log', (_, text, count) => {
    if (!tellsWho(text)) v350Log(count ? 'search' : 'search0', text.toLowerCase());
  });
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) return;
    v35Flush();
    v350Flush();
  });
  addEventListener('online', v35Flush);
  startErrors();
}
