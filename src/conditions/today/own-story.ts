import type { Order } from '../../market/types';
import { readOrders } from '../../places/orders/my-orders';
import { qzAppUrl } from '../../places/sharing/links';
import { passOn } from '../../places/sharing/share';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { xTold } from '../../shell/parts/rows';
import { closeSheet } from '../../shell/sheets/sheets';
import { k29T } from '../../shell/text/words';
import { walkedKm } from './pages';
import { trail } from './trail';

/** What the buttons of the guest's own trail do. */

const MOST = 20;

/** An order as far as it says what was bought: its lines, or the one thing. */
interface Bought {
  item?: { title?: string };
  items?: { name?: string; title?: string }[];
  lines?: Bought['items'];
}

const names = ({ items, lines, item }: Bought): string[] =>
  (items ?? lines ?? [item ?? {}]).flatMap(
    (line: { name?: string; title?: string }) => line.name ?? line.title ?? [],
  );

/** What was bought, each thing once. */
export const boughtNames = (orders: readonly Bought[]): string[] =>
  [...new Set(orders.flatMap(names))].slice(0, MOST);

/** Crafts and goods that the guest has in their hands. A room, a boat or a sail has no maker. */
const hasIt = ({ cat, status }: Order): boolean => cat === 'shop' && status === 'completed';

const bought = (name: string): Html =>
  xTold(ki('bag'), name, false, html`<button class="btn" ${tap('findInTown', name)}>Order again</button>`);

/** Fills the list of what was bought, where it shows. */
export async function v349Orders(): Promise<void> {
  if (!$('k19o') || !SV.user || !SV.on) return;
  const list = await readOrders().then(
    orders => boughtNames(orders.filter(hasIt)).map(bought),
    () => undefined,
  );
  draw(
    $('k19o'),
    list?.length
      ? html`<div class="x-card">${list}</div>`
      : html`<p class="mut">${
          list
            ? html`Nothing bought yet. What you buy in Shop Zandrel shows here.`
            : html`Your orders could not be read just now.`
        }</p>`,
  );
}

/** Looks for something in the whole town. */
export function findInTown(name: string): void {
  closeSheet();
  void run(call('xSearchOpen', name));
}

export function v349Share(): void {
  const [stamps, tasted] = [trail.stamps, trail.taste].map(kept => Object.keys(kept.get()).length);
  passOn(
    k29T('My Zandrel story'),
    k29T(
      'My Zandrel: {1} km walked through the lanes, {2} places stamped, {3} Zandrel dishes tasted.',
      walkedKm(),
      stamps!,
      tasted!,
    ),
    qzAppUrl(),
  );
}

/** Ticks a dish, or takes the tick away. */
export function v349Taste(name: string): void {
  const { [name]: ticked, ...others } = trail.taste.get();
  trail.taste.set(ticked ? others : { ...others, [name]: now() });
  void run(call('v349Today', 'taste'));
}
