import { moment } from '../../shell/calendar/dates';
import '../food/food.css';
import { dotted } from '../../places/page/place-data';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { type Html, html, label, nothing } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { empty } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { readStaff } from '../food/staff';
import type { Errand, FoodStaff } from '../types';

/** Errands in the lists of the guest and of the team. */

const STATUS: Record<Errand['status'], Word> = {
  awaiting_payment: 'Waiting for payment',
  booked: 'Booked',
  assigned: 'Runner chosen',
  picked: 'Collected',
  delivered: 'Delivered',
};

const mine = ({ place, pickup_at, status, runner }: Errand): Html =>
  html`<li><div><b>${place}</b><small>${dotted(moment(pickup_at), label(STATUS[status] ?? status), runner)}</small></div></li>`;

/** The guest's own; nothing without any. */
export async function myErrands(): Promise<Html> {
  const errands = await api<Errand[]>('GET', 'errands/mine').catch((): Errand[] => []);
  return errands.length ? html`<h3>Errands</h3><ul class="ft-x">${errands.map(mine)}</ul>` : nothing;
}

// ---- for the team ----

const OPEN: Errand['status'][] = ['booked', 'assigned'];

const choice = ({ id, runner }: Errand, staff: FoodStaff[]): Html =>
  html`<label class="field">Runner<select ${on('change', 'v346ErrandDo', id, self)}><option value="">${
    runner ?? html`Choose a runner`
  }</option>${staff.map(
    ({ id, name, now }) => html`<option value="${id}">${name}${now && ` — ${serverText(now)}`}</option>`,
  )}</select></label>`;

const card = (errand: Errand, staff: FoodStaff[]): Html => {
  const { code, place, pickup_at, drop, status } = errand;
  return html`<li class="fo"><h3>${place}</h3><p>${dotted(code, moment(pickup_at), html`to ${drop}`, label(STATUS[status] ?? status))}</p>${
    OPEN.includes(status) && choice(errand, staff)
  }</li>`;
};

export async function errandsTab(): Promise<Html> {
  const [errands, staff] = await Promise.all([api<Errand[]>('GET', 'team/errands'), readStaff()]);
  if (!errands.length) return empty(html`No errands booked.`, false);
  const active = staff.filter(({ status }) => status === 'active');
  return html`<ul class="fo-l">${errands.map(errand => card(errand, active))}</ul>`;
}

export async function v346ErrandDo(id: number, choice: HTMLSelectElement): Promise<void> {
  const staff_id = Number(choice.value);
  if (!staff_id) return;
  if (await sendOnce(choice, () => api('POST', `team/errands/${id}`, { staff_id }))) toast(html`Saved`);
  else choice.value = '';
  void run(call('teamLoad'));
}
