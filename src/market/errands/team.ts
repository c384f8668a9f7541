/*
 * Draws the team's list of errands and sends the chosen runner to the server. errandsTab reads
 * errands and staff side by side and makes a card of each errand; one that is booked or assigned
 * carries a select. A change there reaches v346ErrandDo through the operations table, with the
 * errand's id, the select itself and the mark, and once the post has ended teamLoad is run.
 */
import { moment } from '../../shell/calendar/dates';
import type { FoodStaff } from '../food/types';
import type { Errand } from './types';
import '../food/food.css';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { empty } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { readStaff, tellByHand } from '../food/staff';
import { ERRAND_STATUS } from './states';

/** The team finds a runner for each errand. */

const OPEN: Errand['status'][] = ['booked', 'assigned'];

/**
 * The first option has an empty value and shows the present runner, so resting on it chooses
 * nobody.
 */
const choice = ({ id, runner, runner_id, mark }: Errand, staff: FoodStaff[]): Html =>
  html`<label class="field">Runner<select ${on('change', 'v346ErrandDo', id, self, mark)}><option value="">${
    runner ?? html`Choose a runner`
  }</option>${staff.map(
    ({ id, name, now }) => html`<option value="${id}">${name}${now && ` — ${serverText(now)}`}</option>`,
  )}</select></label>${tellByHand(staff, runner_id)}`;

const card = (errand: Errand, staff: FoodStaff[]): Html => {
  const { id, code, place, pickup_at, drop, status } = errand;
  // A status that the table lacks is shown as the server wrote it.
  return html`<li class="x-box x-lines fo" data-code="${id}"><h3>${place}</h3><p>${dotted(code, moment(pickup_at), html`to ${drop}`, label(ERRAND_STATUS[status] ?? status))}</p>${
    OPEN.includes(status) && choice(errand, staff)
  }</li>`;
};

export async function errandsTab(): Promise<Html> {
  const [errands, staff] = await Promise.all([api<Errand[]>('GET', 'team/errands'), readStaff()]);
  if (!errands.length) return empty(html`No errands booked.`, false);
  const active = staff.filter(({ status }) => status === 'active');
  return html`<ul class="fo-l">${errands.map(errand => card(errand, active))}</ul>`;
}

/** Whom a colleague has come before reads in the list who goes. */
export async function v346ErrandDo(id: number, choice: HTMLSelectElement, mark?: string): Promise<void> {
  // The empty option becomes 0 and ends here without a request.
  const staff_id = Number(choice.value);
  if (!staff_id) return;
  // After a refusal the select falls back to the first option, the present runner.
  if (await sendOnce(choice, () => api('POST', `team/errands/${id}`, { staff_id, mark }))) toast(html`Saved`);
  else choice.value = '';
  void run(call('teamLoad'));
}
