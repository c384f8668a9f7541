/*
 * Shows the card of one event over the calendar, found by its month and its place in that month's
 * list. Which buttons it offers depends on the source of the event, on the rights of the user and
 * on whether the calendar was opened to choose trip days.
 */
import { v9Team } from '../../server/account/rights';
import { ki } from '../../shell/icons/icons';
import { html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { mixedText, wholeText } from '../../shell/text/words';
import { thePlan } from '../trip-plan/plan';
import { hideLayer, showLayer } from './layers';
import { PARTS, span } from './month-page';
import { knownMonth } from './months';
import { CO } from './state';

/** One thing that happens in the town. */

export const closeEventCard = (): void => hideLayer('v30Pop');

export function v30EvPop(month: string, index: number): void {
  // The place counts in the whole list that `knownMonth` gives; where it holds nothing, no card
  // opens.
  const event = knownMonth(month)?.events[index];
  if (!event) return;
  const { id, src, title, img, part, time, venue, approx, body, link } = event;
  // Missing facts are dropped first, so that the dots stand only between facts that exist.
  const facts = [span(event), part && label(PARTS[part]), mixedText(time), wholeText(venue)].filter(
    fact => fact,
  );
  // Only entries with the source `cal` can be edited here, since the form in `team.ts` finds no
  // others.
  const own = v9Team() && src === 'cal';
  showLayer(
    'v30Pop',
    'What’s on',
    html`<header class="cl-h"><h2>${title}</h2><button class="x-ib" aria-label="Close" ${tap('closeEventCard')}>${ki(
      'close',
    )}</button></header>${img && html`<img class="cl-p" src="${img}" alt="" data-lost="remove">`}<p class="mut">${facts.map(
      (fact, at) => html`${at > 0 && ' · '}${fact}`,
    )}${approx && html` · ${html`<b>dates to confirm</b>`}`}</p>${body && html`<p>${body}</p>`}<div class="x-stack">${
      thePlan() &&
      CO.pick &&
      html`<button class="btn gold wide" ${tap('v30PlanEvent', month, index)}>＋ Plan around it</button>`
    }${
      src === 'event' &&
      html`<button class="btn gold wide" ${tap(call('v30CalClose'), call('evOpen', id))}>Tickets & details</button>`
    }${link && html`<button class="btn wide" ${tap('openExt', link)}>Website</button>`}${
      own &&
      html`<button class="btn wide" ${tap('v30CalEdit', id)}>✎ Edit</button><button class="btn wide" ${tap('v30CalDel', id)}>🗑 Delete</button>`
    }</div>`,
    closeEventCard,
  );
}
