import { hookPoint } from '../../shell/hooks';
import { emblem, type Html, html, type Part } from '../../shell/markup';
import { type Action, tap } from '../../shell/operations-table';

/** What was booked without an order and stands among the orders all the same. */
export interface OtherTrip {
  /** Upcoming, past or cancelled. */
  tab: 0 | 1 | 2;
  icon: string;
  title: Html;
  /** How it stands. */
  status: Html;
  lines: Part[];
  /** What opens it. */
  action: Action;
}

export const otherTrips = hookPoint('otherTrips', (): OtherTrip[] => [], ['boat taxi', 'group trips']);

export const otherRow = ({ icon, title, status, lines, action }: OtherTrip): Html =>
  html`<li class="ord"><button class="ct-p" aria-label="${title}" ${tap(action)}>${emblem(icon)}</button><div><small class="ord-s">${status}</small><button class="ord-t" ${tap(action)}>${title}</button>${lines
    .filter(Boolean)
    .map(line => html`<small>${line}</small>`)}</div></li>`;
