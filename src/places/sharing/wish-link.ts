import { type Action, call, run } from '../../shell/operations-table';
import { v30IsSaved, v30Save } from '../card/saved';
import { v30Item } from '../catalogue/find';

/** What a link asks for beside a listing or a business: to buy it, to save it, to follow it. */
export type Wish = 'buy' | 'save' | 'follow';

/** Does what the buttons do, with their words. What is saved or followed already stays so. */
export function linkWish(wishes: Wish[], listing: string, business: string): void {
  const item = v30Item(listing);
  const saves = wishes.includes('save');
  if (saves && item && !v30IsSaved('item', item.id)) v30Save('item', item.id);
  if (saves && business && !v30IsSaved('vendor', business)) v30Save('vendor', business);
  const actions: (Action | false | '')[] = [
    business && wishes.includes('follow') && call('followToo', business),
    item ? wishes.includes('buy') && call('v40Buy', item.id) : listing && call('v339Find', listing),
  ];
  for (const action of actions) if (action) void run(action);
}
