import { itemBySrv } from '../../../places/catalogue/find';
import { now } from '../../../shell/clock';
import { after } from '../../../shell/hooks';
import { html } from '../../../shell/markup';
import { call, run } from '../../../shell/operations-table';
import { S } from '../../../shell/state';
import { storedJson } from '../../../shell/storage/stored';
import { k29T } from '../../../shell/text/words';
import { toast } from '../../../shell/toast';
import { go } from '../../../shell/views/views';
import { actRefresh } from '../layer/layer';
import { liveRefresh } from '../presence/live';
import { QZV } from '../state';
import type { Actor, Waypoint } from '../types';

/** Who brings an order, on the map. */

/** An order on its way for which no money moved: nobody carries it, so a figure walks in their place. */
interface PracticeOrder {
  code: string;
  /** The listing, by its server id. */
  item: number;
  label: string;
}

/** Where the figure goes when the phone does not know where it is. */
const SHELA: Waypoint = [-2.29468, 40.916];

const RUN_MS = 40 * 60_000;
/** It stays at the door, seconds. */
const AT_DOOR = 3600;

/** The orders on their way of which the guest has had a note: the figure sets out anew with the app, the note comes once. */
const noted = storedJson<string[]>('qz-courier-noted', []);

const isFor =
  (code: string) =>
  ({ order = '' }: Actor) =>
    order.split(',').includes(code);

/** Sends a figure from the listing to the guest; gives its id, or none when nobody knows where the listing is. */
function spawnDelivery({ code, item, label }: PracticeOrder): string | undefined {
  const { lat, lng } = itemBySrv(item) ?? {};
  if (lat == null || lng == null) return undefined;
  const id = `dlv-${code}`;
  const door: Waypoint = S.gps ? [S.gps.lat, S.gps.lng] : SHELA;
  QZV.temp = [
    ...QZV.temp,
    {
      id,
      kind: 'delivery',
      order: code,
      path: [[lat, lng], door],
      bag: { label },
      loop: 'loop',
      pause: AT_DOOR,
      speed: 1.6,
      name: k29T('Your order'),
      sub: k29T('{1} — on the way', label),
      note: k29T('Walking the lanes to you now. Tap Follow to watch it come.'),
    },
  ];
  QZV.sim.set(id, now() + RUN_MS);
  QZV.simStart.set(id, now());
  if (!noted.get().includes(code))
    run(call('pushAlert', k29T('🛵 {1} is on the way', label), `/app/?order=${code}`));
  return id;
}

/** These practice orders are on their way now, and no others. */
export function practiceOrders(orders: PracticeOrder[]): void {
  after('signingOut', 'practice orders', () => practiceOrders([]));
  QZV.temp = QZV.temp.filter(({ order }) => orders.some(({ code }) => code === order));
  for (const order of orders) if (!QZV.temp.some(isFor(order.code))) spawnDelivery(order);
  noted.set(orders.map(({ code }) => code));
  actRefresh();
}

/** Follows whoever brings an order. */
export async function followCourier(code: string): Promise<void> {
  if (S.tab !== 'ramani') go('ramani');
  await liveRefresh();
  const courier = [...QZV.live, ...QZV.temp].find(isFor(code));
  if (courier) return void run(call('actorFollow', courier.id));
  toast(html`Your courier is not sharing their location yet`);
}
