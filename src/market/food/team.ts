/*
 * Draws a page of tabs and fills it with the content of the present one. V346.team holds the key
 * of that tab: opening a tab stores the key and draws the row of buttons, then teamLoad looks up
 * the tab's loader and draws what it brings into `foodB`. The board lists orders as cards and lets
 * a runner be chosen until an order is on its way. A choice is sent to the server, and the tab is
 * then read afresh.
 */
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { errandsTab } from '../errands/team';
import { drawRead, followFood, isNew } from './follow';
import { v346Acts } from './moves';
import { openButton, stageText, when, workCard } from './order-parts';
import { phonesTab } from './phones';
import { AGE, staffTab, tellByHand } from './staff';
import { V346 } from './state';
import type { FoodOrder, FoodStaff } from './types';

/** The console of the food and runner team. */

const VIEW = 'foodTeam';

/**
 * V346.team must hold one of these keys, because teamLoad takes the loader from the row it finds
 * without checking that there is one.
 */
const TABS: [key: string, name: Word, load: () => Promise<Html>][] = [
  ['board', 'Food board', board],
  ['staff', 'Staff', staffTab],
  ['phones', 'Work phones', phonesTab],
  ['errands', 'Errands', errandsTab],
];

/** The team's page of kitchens and runners. */
export function v346Team(tab = V346.team): void {
  V346.team = tab;
  const body = v30View(VIEW, 'Food & runners');
  if (isNew(body, tab))
    draw(
      body,
      html`<div class="seg">${TABS.map(
        ([key, name]) =>
          html`<button aria-pressed="${String(key === tab)}" ${tap('v346Team', key)}>${label(name)}</button>`,
      )}</div><div id="foodB"><p class="mut" role="status">…</p></div>`,
    );
  void teamLoad();
  followFood();
}

/** Reads the present tab again. */
export async function teamLoad(): Promise<void> {
  const { team } = V346;
  const [, , load] = TABS.find(([key]) => key === team)!;
  // A failure becomes a value here, so drawRead gets either the content or the Error, and callers
  // need not catch what a loader throws.
  const content = await load().catch((error: Error) => error);
  // If staff was asked for and phones has been opened meanwhile, the late answer about staff is
  // dropped instead of landing under the wrong tab.
  if (V346.team === team) drawRead($('foodB'), content);
}

/** While somebody chooses a runner, the board waits. */
export const boardAgain = (): unknown =>
  V346.team === 'board' && !$('foodB')?.querySelector('select:focus') && teamLoad();

// ---- the board ----

async function board(): Promise<Html> {
  const { orders, staff } = await api<{ orders: FoodOrder[]; staff: FoodStaff[] }>('GET', 'team/food');
  if (!orders.length) return empty(html`No food orders today.`, false);
  return html`<ul class="fo-l">${orders.map(order => card(order, staff))}</ul>`;
}

const CHOOSING = ['new', 'accepted', 'cooking', 'ready', 'checked', 'packed'];

const card = (order: FoodOrder, staff: FoodStaff[]): Html => {
  const { code, kitchen_name, trip, to, stage, refund_due } = order;
  return workCard(order, {
    bad: refund_due,
    lines: [
      html`${kitchen_name} · ${code}`,
      html`<b>${stageText(order)}</b> · ${when(order)}${trip && html` · ${html`sail ${trip}`}`}`,
      to,
      refund_due && html`<b class="bad">Declined: refund the guest in full</b>`,
    ],
    more: html`${CHOOSING.includes(stage) && runnerChoice(order, staff)}${v346Acts(order)}${openButton(code)}`,
  });
};

/**
 * The first option has an empty value and bears the present runner's name, so picking it sends
 * nothing. A reason in `cannot` for this order goes before the general `now`, even when it is
 * empty: '' there hides what `now` says. Members with a reason can still be picked.
 */
const runnerChoice = ({ code, runner, runner_id, cannot = {}, mark }: FoodOrder, staff: FoodStaff[]): Html =>
  html`<label class="field">Runner<select ${on('change', 'v346Runner', code, self, mark)}><option value="">${
    runner?.name ?? html`Choose a runner`
  }</option>${staff.map(
    ({ id, name, age_band, now }) =>
      html`<option value="${id}">${name} · ${label(AGE[age_band])}${(cannot[id] ?? now) && ` — ${serverText(cannot[id] ?? now)}`}</option>`,
  )}</select></label>${tellByHand(staff, runner_id)}`;

/** Whom a colleague has come before reads on the board who goes. */
export async function v346Runner(code: string, choice: HTMLSelectElement, mark?: string): Promise<void> {
  // The empty option gives Number(''), which is 0, and ends here.
  const staff_id = Number(choice.value);
  if (!staff_id) return;
  const chosen = await sendOnce(choice, () => api('POST', `team/food/${code}/runner`, { staff_id, mark }));
  if (chosen) toast(html`Runner chosen`);
  else choice.value = '';
  // Read again after a failure too, so the card shows who is really chosen. This calls teamLoad
  // directly, since boardAgain would wait while the select has the focus.
  await teamLoad();
}
