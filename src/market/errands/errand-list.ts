import { moment } from '../../shell/calendar/dates';
import type { Errand } from './types';
import '../food/food.css';
import { ifTold } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { dotted, type Html, html, label, nothing } from '../../shell/markup';
import { ERRAND_STATUS } from './states';

/** The errands that a guest has booked. */

const mine = ({ place, pickup_at, status, runner }: Errand): Html =>
  html`<li class="x-box"><div><b>${place}</b><small>${dotted(moment(pickup_at), label(ERRAND_STATUS[status] ?? status), runner)}</small></div></li>`;

/** The guest's own; nothing without any. Fails when they could not be read. */
export async function myErrands(): Promise<Html> {
  const errands = (await ifTold(api<Errand[]>('GET', 'errands/mine'))) ?? [];
  return errands.length ? html`<h3>Errands</h3><ul class="ft-x">${errands.map(mine)}</ul>` : nothing;
}
