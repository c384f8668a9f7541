import { itemBySrv } from '../../places/catalogue/find';
import { after } from '../../shell/hooks';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { drawHelp } from './help-now';
import { HELP } from './state';

/** What one does at the shelves of the pharmacies. */

const PAUSE = 350;
let typing: ReturnType<typeof setTimeout> | undefined;

export function searchHelp(typed: string): void {
  HELP.search = typed;
  clearTimeout(typing);
  typing = setTimeout(drawHelp, PAUSE);
}

export const v335Shelf = (at: number): void =>
  $(`k335g${at}`)?.scrollIntoView({ behavior: 'smooth', block: 'start' });

/** Puts a product into the cart; one that this phone does not know yet has its page. */
export function v335Cart(id: number): void {
  const item = itemBySrv(id);
  if (!item) return void run(call('v334Book', id));
  // Its button says so as soon as it lies there.
  after('saveCart', 'help now', drawHelp);
  void run(call('v30Add', item.id));
}
