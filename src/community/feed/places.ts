import { v30Item } from '../../places/catalogue/find';
import { k30Pop } from '../../places/pop/pop-card';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { K30 } from '../state';

/** What posts lead to: listings and their businesses, by the server's ids. */

function card(id: number): boolean {
  const item = v30Item(id);
  return item !== undefined && k30Pop('item', item.id);
}

const notOpen = (): void => toast(html`This one is not open right now`);

/** A place that a post names: its card, else the page of its business. */
export function k30Tag(id: number): void {
  if (card(id)) return;
  const slug = K30.list.flatMap(({ tags }) => tags).find(tag => tag.id === id)?.slug;
  if (slug) void run(call('openShop', slug));
  else notOpen();
}

/** Some of the day's catch. */
export function k30Reserve(id: number): void {
  if (!card(id)) notOpen();
}
