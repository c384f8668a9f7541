/*
 * Asks above the feed whether people want to share a booking, and remembers on the phone which
 * ones are settled. k30AskBook offers the first booking without an answer; its buttons lead to
 * k30FromOrder, which opens the post sheet, or to k30NoThanks. A booking is settled by asked,
 * called here on a "no" and by compose.ts once the post has arrived.
 */
import './share-booking.css';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { html, nothing } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { storedJson } from '../../shell/storage/stored';
import { k29T } from '../../shell/text/words';
import type { OrdersToShare } from '../types';
import { draftFor, forgetDraft } from './draft';

/** Asks above the feed to share a moment from a booking. */

/** The bookings that people were asked about, by their ids. */
const answered = storedJson<number[]>('qz30-asked', []);
/**
 * With 50 ids kept, the next one pushes out the oldest.
 */
const MOST = 50;

const k30Asked = (): number[] => answered.get();

/** This booking is not asked about again. */
export const asked = (order: number): boolean => answered.set([...k30Asked(), order].slice(-MOST));

export async function k30AskBook(): Promise<void> {
  if (!$('k30ask') || !SV.on || !SV.user) return;
  // A failed request counts as no bookings, so the place is cleared and no error is shown.
  const { orders } = await api<OrdersToShare>('GET', 'community/mine').catch(
    (): OrdersToShare => ({ orders: [] }),
  );
  const done = k30Asked();
  const order = orders.find(({ id }) => !done.includes(id));
  draw(
    $('k30ask'),
    order
      ? html`<div class="x-aside k30ab"><b>Share a moment from ${order.title}?</b><p>Your post will carry "Booked through Marhalo Zandrel" and tag the business.</p><div><button class="btn" ${tap(
          'k30FromOrder',
          order.id,
          order.item_id,
          order.title,
        )}>Share a moment</button><button class="btn" ${tap('k30NoThanks', order.id)}>No, thanks</button></div></div>`
      : nothing,
  );
}

export const k30FromOrder = (order_id: number, item: number, title: string): void =>
  void run(
    call('k30Compose', { sec: 'moments', tags: [item], order_id, title: k29T('A moment from {1}', title) }),
  );

export function k30NoThanks(order: number): void {
  asked(order);
  // With an order id, draftFor builds its key from the person and that id alone. So this finds the
  // draft that k30FromOrder began, although that start had a section, tags and a title too.
  forgetDraft(draftFor({ order_id: order }));
  draw($('k30ask'), nothing);
}
