import { soldOut } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { knownRecord, readRecords } from '../../places/catalogue/item-record';
import { V30 } from '../../places/state';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { dotted, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { optionFor } from '../booking/asked-of';
import type { Variant } from '../state';
import { v344Line } from './card-stepper';
import { comesOn, k26RmItem, redrawCart, setOption, setQty, shownLines, tickedLines, v30Add } from './cart';

/** What is bought on a card: one tap puts a thing into the cart, others say how many. */

/** One more or one fewer; the last one taken out can be put back. */
export function v344Q(id: string, by: number): void {
  const line = v344Line(id);
  if (!line) return;
  const at = V30.cart.indexOf(line);
  if (line.qty + by < 1) k26RmItem(at);
  else setQty(at, by);
}

/** Things whose options are being asked for: a second tap adds nothing. */
const asking = new Set<string>();

/** Puts a thing into the cart from its card, and asks for its option where it has several. */
export async function v344Add(id: string): Promise<void> {
  const item = v30Item(id);
  if (!item || asking.has(id)) return;
  if (soldOut(item)) return toast(html`Sold out for now`);
  asking.add(id);
  const still = staying();
  const options = await optionsOf(item.srvId);
  asking.delete(id);
  // Who has gone on is not asked now: the checkout names the option, to be changed.
  if (options?.length && still()) return void run(call('v40Buy', id));
  if (await v30Add(id, undefined, true)) toast(dotted(html`${item.name}: in your cart`, comesOn(id)));
}

/** The options of a thing; undefined when they cannot be read now. */
async function optionsOf(id?: number): Promise<Variant[] | undefined> {
  if (!SV.on || !id) return undefined;
  const answer = await api<{ variants?: Variant[] }>('GET', `items/${id}/product`).catch(() => undefined);
  return answer && (answer.variants ?? []);
}

/** Things that are known to have no options. */
const plain = new Set<string>();

/** What came into the cart before its options were known gets the first that is left; its row names it, to be changed. */
export async function learnOptions(): Promise<void> {
  await readRecords(shownLines().map(({ item }) => item));
  let learned = false;
  for (const { line, item } of tickedLines()) {
    if (item.cat !== 'shop' || line.variant !== undefined || plain.has(item.id)) continue;
    const options = knownRecord(item).variants ?? (await optionsOf(item.srvId));
    if (options?.length === 0) plain.add(item.id);
    const first = options && optionFor(options, line.asked ?? '');
    const at = V30.cart.indexOf(line);
    if (!first || at < 0 || line.variant !== undefined) continue;
    setOption(at, first);
    learned = true;
  }
  if (learned) redrawCart();
}
