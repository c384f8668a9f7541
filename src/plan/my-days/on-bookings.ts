/*
 * Puts one block over those of a tab: the coming picks on `upcoming`, the saved events on `saved`.
 * The picks are drawn at once from what is stored while a read goes on behind them, and the
 * section is drawn again only if that brings news.
 */
import { eventsAhead, savedLine } from '../../places/card/saved-events';
import { type Html, html, isEmpty, nothing } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { xGroup, xRow } from '../../shell/parts/rows';
import { v341H } from '../../shell/parts/section-head';
import { stillPicked } from '../booked-days';
import { pickDays, pickLine } from './lines';
import { ahead, daysOf, readPicks } from './picks';

/** What was picked and saved, over the bookings. What is booked stands among those. */

const MOST_DAYS = 7;

export function k29PlanHTML(): Html | false {
  const list = stillPicked(ahead());
  const days = daysOf(list);
  // With picks on ten days this is the seventh; with none it is undefined, and the section is left
  // out.
  const last = days.slice(0, MOST_DAYS).at(-1);
  void readPicks(list).then(isNew => {
    // Drawing again also reads again, which ends once a read brings nothing new. `nothing` clears
    // the section when no pick is left.
    if (isNew) redraw($('myDays'), k29PlanHTML() || nothing);
  });
  return (
    last !== undefined &&
    html`<section id="myDays" class="md-k">${v341H('My days', html`<button class="link" ${tap('k29Edit')}>Edit</button>`)}${pickDays(
      list.filter(({ d }) => d <= last),
      pick => pickLine(pick),
    )}<div class="md-b"><button class="btn" ${tap('k29Days', days)}>See the days</button><button class="btn gold" ${tap('k29Cart')}>Add to cart</button></div></section>`
  );
}

const savedEvents = (): Html =>
  xGroup(
    'Saved events',
    eventsAhead().map(event =>
      xRow('🎉', html`${event.title}`, call('evOpen', event.id), html`${savedLine(event)}`),
    ),
  );

const ON_TAB: Partial<Record<string, () => Html | false>> = { upcoming: k29PlanHTML, saved: savedEvents };

export const withMyDays = (blocks: Html[], tab: string): Html[] => {
  // A tab without an entry, or with an empty block, keeps its blocks as they were.
  const own = ON_TAB[tab]?.();
  return own && !isEmpty(own) ? [own, ...blocks] : blocks;
};
