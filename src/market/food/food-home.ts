import './food.css';
import { V341 } from '../../explore/category/state';
import { townDay, v346Hm } from '../../shell/calendar/dates';
import { putAfter } from '../../shell/explore/explore-sheet';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import type { Word } from '../../words';
import { kitchensDue, v346Kitchens, v346Lt } from './kitchens';
import { V346 } from './state';
import type { KitchenInfo } from './types';

/** What stands on top of the page of all food: what people do there most, and who is cooking. */

const V346_ACTS = (): [name: Word, sub: Word | undefined, ...actions: Action[]][] => [
  ['Zandrel kitchens', 'order, we deliver', call('chooseGroup', 'kitchen', '')],
  [
    'Breakfast tomorrow',
    'order tonight, from 8 am',
    // The area that is chosen makes way for the group.
    call('goOutOn', townDay(1), 0, Number(V341.area !== '')),
    call('chooseGroup', 'bkf', ''),
  ],
  ['Food for your sail', 'add to a trip', call('v346Trip')],
  ['Send a runner', 'collect from a restaurant', call('v346Errand', '')],
  ['My food orders', undefined, call('v346Mine')],
];

const acts = (): Html =>
  html`<div class="fh-a hscroll">${V346_ACTS().map(
    ([name, sub, ...actions]) =>
      html`<button ${tap(...actions)}><b>${label(name)}</b>${sub && html`<small>${label(sub)}</small>`}</button>`,
  )}</div>`;

/** Before the first of them opens it is still today that somebody orders for. */
function opensToday(kitchens: readonly KitchenInfo[]): boolean {
  const { date, minutes } = v346Lt();
  return kitchens.some(
    ({ paused, off, open_time }) => !paused && !off?.includes(date) && v346Hm(open_time) > minutes,
  );
}

/** How many kitchens are cooking. */
function v346FoodNote(): Html | false {
  const all = V346.k ?? [];
  const open = all.filter(kitchen => kitchen.open).length;
  // What stands below keeps its place when they come.
  if (!all.length) return !V346.k && html`<p class="k11lead fh-w"></p>`;
  return html`<p class="k11lead">${
    open
      ? html`${open} of ${all.length} Zandrel kitchens are cooking now. Orders come in paper or a kiondo, checked by our team.`
      : opensToday(all)
        ? html`The kitchens are closed now — your order is cooked for the time you choose.`
        : html`The kitchens are closed now. Order tonight for tomorrow from 8:00 am.`
  }</p>`;
}

interface Block {
  name: string;
  markup: Html;
}

/** The step on the category pages. */
export function foodHome<B extends Block>(blocks: B[], category: string): (B | Block)[] | undefined {
  if (category !== 'food' || V341.sub) return undefined;
  if (kitchensDue()) void v346Kitchens().then(() => V346.k && run(call('v341Refresh')));
  return putAfter(blocks, 'lead line', { name: 'food', markup: html`${acts()}${v346FoodNote()}` });
}
