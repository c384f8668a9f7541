/*
 * Shows a runner the food orders and errands they have to carry, and takes their word on how these
 * go. Opening the view draws an empty box once, and jobsAgain fills it; a successful step ends by
 * reading the jobs again, so the list follows the server and not a guess made here. Collecting an
 * errand is a single tap, while handing it over first asks for the guest's code in a second sheet.
 */
import type { FoodOrder } from '../food/types';
import type { Errand, RunnerJobs } from './types';
import '../food/food.css';
import { api } from '../../server/requests/api';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { takeStep } from '../../server/requests/steps';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, join } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { v30View } from '../../shell/views/view-head';
import { callTo } from '../delivery/call-to';
import { endWithLast, shownComing } from '../food/coming';
import { drawRead, followFood, isNew } from '../food/follow';
import { v346Acts } from '../food/moves';
import { openButton, stageText, when, workCard } from '../food/order-parts';

/** What a runner has to carry now. */

const food = (order: FoodOrder): Html =>
  workCard(order, {
    lines: [
      html`${order.kitchen_name} · ${when(order)}`,
      html`<b>${stageText(order)}</b>`,
      order.to && html`to ${order.to}`,
    ],
    more: html`${v346Acts(order)}${openButton(order.code)}`,
  });

/**
 * Draws the card of one errand, whose buttons depend on its status. An assigned one offers
 * Collected, which is sent straight away; any other status offers Delivered, which opens the code
 * sheet. That nobody is there can be said only once it is picked.
 */
function errand({ id, place, pickup_at, name_on, drop, status, client, has }: Errand): Html {
  const [name, to] =
    status === 'assigned' ? [html`Collected`, 'picked' as const] : [html`Delivered`, 'delivered' as const];
  return html`<li class="x-box x-lines fo"><h3>Errand: ${place}</h3><p>${dotted(moment(pickup_at), html`name ${name_on}`, html`to ${drop}`)}</p>${has && html`<p>${html`Take it from ${html`<b>${has.name}</b>`}`}</p>`}${client && html`<p>For <b>${client.name}</b></p>`}<div class="x-buttons fo-b">${callTo(has)}${callTo(client)}<button class="btn" ${
    to === 'picked' ? tap('v346ErrandRun', id, to) : tap('errandCode', id)
  }>${name}</button>${status === 'picked' && html`<button class="btn" ${tap('errandSay', id, 'nobody there', self)}>Nobody is there</button>`}<button class="btn" ${tap('errandSay', id, 'cannot', self)}>I can’t</button></div>${status === 'picked' && shownComing()}</li>`;
}

const notOnTeam = (): Html =>
  empty(
    html`You are not on the delivery team. Ask Marhalo Zandrel how to join.`,
    html`<button class="btn" ${tap('waChat')}>WhatsApp Marhalo Zandrel</button>`,
  );

/**
 * Without a profile in the answer the runner is told how to join, and nothing else is shown. A
 * text in me.now takes the place of the line that says they can work, but jobs already given are
 * listed all the same.
 */
const list = ({ me, orders, errands }: RunnerJobs): Html => {
  if (!me) return notOnTeam();
  return join([
    me.now
      ? html`<p class="bad"><b>${serverText(me.now)}</b></p>`
      : html`<p class="good"><b>You can work now.</b></p>`,
    orders.length + errands.length
      ? html`<ul class="fo-l">${orders.map(food)}${errands.map(errand)}</ul>`
      : empty(html`Nothing for you now.`, false),
  ]);
};

/** What a runner has to bring. */
export function v346Jobs(): Promise<void> {
  const body = v30View('foodJobs', 'My deliveries');
  // The box is drawn only when the view is new, so a list already on the screen stays there while
  // it is read again. It must exist before jobsAgain, which draws into it.
  if (isNew(body, 'jobs')) draw(body, html`<div id="foodJ"><p class="mut" role="status">…</p></div>`);
  followFood();
  return jobsAgain();
}

/** Reads them again, wherever the runner is by now. */
export async function jobsAgain(): Promise<void> {
  // A failure is turned into a value, so that it reaches the same drawing step as an answer.
  const jobs = await api<RunnerJobs>('GET', 'runner/jobs').catch((error: Error) => error);
  // The team may have handed it over on a phone of its own.
  if (!(jobs instanceof Error)) endWithLast(jobs);
  // An error goes on as it is and jobs as finished markup. The step before runs for a real answer
  // only, since a failed reading does not tell which deliveries have ended.
  drawRead($('foodJ'), jobs instanceof Error ? jobs : list(jobs));
}

/**
 * The cards shown here use this for picked; their delivered goes through errandDone, which sends
 * the code as well.
 */
export const v346ErrandRun = (id: number, status: 'picked' | 'delivered'): Promise<boolean> =>
  takeStep(() => api('POST', `runner/errands/${id}`, { status }), jobsAgain);

/** It is with its guest when they give their code. */
export const errandCode = (id: number): void =>
  openSheet(
    html`${sheetHead(html`Ask for the guest’s code`)}<form novalidate ${on('submit', 'errandDone', id, self)}>${field(
      'spoken',
      'code',
      html`4 numbers, which they say once they have it`,
    )}<button class="btn gold wide">Delivered</button></form>`,
    'sheet2',
  );

export const errandDone = (id: number, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'code', async () => {
    // If the server refuses, the two steps below do not run: the sheet stays open and the code can
    // be typed again.
    await api('POST', `runner/errands/${id}`, { status: 'delivered', code: typed(form, 'code') });
    closeSheetOf(form);
    await jobsAgain();
  });

/** Nobody takes it, or the runner cannot go on. */
export async function errandSay(
  id: number,
  said: 'nobody there' | 'cannot',
  button: HTMLButtonElement,
): Promise<void> {
  // The list is read again only if the message went out. The button is passed along so that it
  // belongs to this one sending.
  if (await sendOnce(button, () => api('POST', `runner/errands/${id}/say`, { said }))) await jobsAgain();
}
