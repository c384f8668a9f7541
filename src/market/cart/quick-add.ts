import type { CardButton } from '../../places/card/card-actions';
import { forSale, soldOut, v346IsRest } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { knownRecord, readRecords } from '../../places/catalogue/item-record';
import { comesBy } from '../../places/catalogue/ways-to-get';
import { V30 } from '../../places/state';
import type { CatalogueItem, FeedEntry } from '../../places/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { dotted, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { optionFor } from '../booking/asked-of';
import { v344Next } from '../delivery/rounds';
import { v346IsKitchen } from '../food/kitchens';
import { whenThere } from '../food/when-there';
import type { Variant } from '../state';
import { buyCounted, isCounted } from './card-stepper';
import { comesOn, redrawCart, setOption, shownLines, tickedLines, v30Add } from './cart';

/** One tap on a card puts a thing into the cart. */

/** The buy button of a card adds at once, and gives way to the stepper; over it stands when deliveries leave. */
export function quickAdd(buttons: CardButton[], { t, id }: FeedEntry): CardButton[] | undefined {
  const item = t === 'item' ? v30Item(id) : undefined;
  if (!item?.srvId || !forSale(item) || soldOut(item)) return undefined;
  if (v346IsRest(item)) return buttons.map(button => (button.name === 'buy' ? askFor(item) : button));
  if (!isCounted(item)) return undefined;
  const markup = buyCounted(item);
  // A kitchen delivers when the food is ready.
  const round = v346IsKitchen(item)
    ? whenThere(item)
    : comesBy(item, 'carried')
      ? v344Next(item)
      : html`You collect it at the shop`;
  return [
    ...(round ? [{ name: 'round', markup: html`<small class="v40-n">${round}</small>` }] : []),
    ...buttons.map(button => (button.name === 'buy' ? { ...button, markup } : button)),
  ];
}

/** Somebody collects what a restaurant cooks. */
const askFor = ({ id, name, shop }: CatalogueItem): CardButton => ({
  name: 'buy',
  markup: html`<button class="v40-b" aria-label="Ask about ${name}" ${tap('v40Buy', id)}>Ask</button><button class="v40-b" ${tap(
    'v346Errand',
    shop?.name || name,
  )}>Send a runner</button>`,
});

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
