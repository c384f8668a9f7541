import { forSale, v344IsShop } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { v42Dated } from '../../places/categories/sections';
import type { CatalogueItem } from '../../places/types';
import { call, run } from '../../shell/operations-table';
import { v346IsKitchen } from '../food/kitchens';
import { goOutOn } from './day-out';

/** Which screen sells a listing. */

const inApp = (item: CatalogueItem): boolean => item.srvId !== undefined && forSale(item);

/** Opens a listing by what it is: the page of a product, the booking sheet, else its place. `day` is the one it is for. */
export function v42Open(id: string, day = ''): void {
  const item = v30Item(id);
  if (!item) return;
  // A house is booked for the whole visit.
  const on = item.cat === 'stay' ? '' : day;
  goOutOn(on);
  if (v344IsShop(item) && item.srvId) return void run(call('v337Product', item.id));
  if (inApp(item)) return void run(call('v42Book', id, on));
  run(call('xPlace', 'item', item.id));
}

/** The buy button of a card. */
export function v40Buy(id: string): void {
  const item = v30Item(id);
  if (!item) return;
  const atOnce = v346IsKitchen(item) || (!v42Dated(item) && !v344IsShop(item));
  if (atOnce && inApp(item)) return void run(call('v30Add', item.id));
  v42Open(id);
}
