import type { FoodOrder } from './types';
import './food.css';
import { onHold, saidOf } from '../../places/orders/promised';
import { img } from '../../server/requests/api';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { V346_STAGE } from './stages';

/** Pieces that all screens of food orders share. */

type Stands = Pick<FoodOrder, 'stage' | 'refund_due' | 'on_hold'>;

/** How far an order is, in words. */
export function stageText({ stage, refund_due, on_hold }: Stands): Html {
  if (stage === 'declined')
    return refund_due ? html`Declined — the money is on its way back` : html`Declined — refunded`;
  const [, name] = V346_STAGE.find(([key]) => key === stage) ?? [];
  return dotted(name ? label(name) : html`${stage}`, onHold({ on_hold }));
}

/** For what hour it was ordered, and until when its guest was promised what comes as soon as it is ready. */
export const when = ({ slot, there_by }: Pick<FoodOrder, 'slot' | 'there_by'>): Html =>
  slot
    ? html`for ${moment(slot)}`
    : dotted(html`as soon as ready`, there_by !== undefined && html`By ${moment(there_by)}`);

export const dishName = ({ qty, item }: Pick<FoodOrder, 'qty' | 'item'>): string => `${qty} × ${item.title}`;

export const dishPhoto = ({ item }: Pick<FoodOrder, 'item'>): Html | false =>
  Boolean(item.photo) &&
  html`<img src="${img(item.photo)}" alt="" width="64" height="64" loading="lazy" data-lost="remove">`;

/** An order in the lists of those who work on it. */
export const workCard = (
  order: FoodOrder,
  { lines, more, bad }: { lines: Part[]; more?: Part; bad?: boolean },
): Html =>
  html`<li class="x-box x-lines fo ${bad && 'late'}" data-code="${order.code}"><header>${dishPhoto(order)}<div><h3>${dishName(order)}</h3>${lines
    .filter(Boolean)
    .map(line => html`<p>${line}</p>`)}${saidOf(order)}</div></header>${more}</li>`;

export const openButton = (code: string): Html =>
  html`<button class="link" ${tap('v346Track', code)}>Open</button>`;
