import { type Action, call } from '../../shell/operations-table';
import { businessTap } from '../card/card-taps';
import { v30Item } from '../catalogue/find';

const DETAIL = ['experience', 'stay', 'transport'];
const SOLD = ['shop', 'food'];

/** Areas, and figures and living things of the map, have pages of their own. */
const PAGES: Record<string, (id: string) => Action> = {
  v9: id => call('v9Prof', id),
  actor: id => call('actorCard', id),
  life: id => call('openLife', id),
};

/** Opens the full page of a thing. */
export function fullPage(kind: string, id: string): Action {
  const item = kind === 'item' ? v30Item(id) : undefined;
  if (item && DETAIL.includes(item.cat)) return call('openDetail', item.id);
  if (item?.srvId && SOLD.includes(item.cat)) return call('v337Product', item.id);
  if (kind === 'shop' || kind === 'vendor') return businessTap(id);
  return PAGES[kind]?.(id) ?? call('xPlace', kind, id);
}
