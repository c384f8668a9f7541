/*
 * Shows one food order to its guest, its kitchen and whoever else works on it, and reads it again
 * when something may have changed. V346.cur names the open order and V346.o keeps its last answer.
 * Opening an order sets V346.cur, draws a frame and calls `read`, which fetches the order, draws
 * it into `foodT` and then has the talk read. The parts of the page are plain functions of the
 * order, which return false where they have nothing to show.
 */
import { moment } from '../../shell/calendar/dates';
import type { FoodAsk, FoodOrder, FoodStage } from './types';
import './tracker.css';
import { onHold, saidOf } from '../../places/orders/promised';
import { words } from '../../places/orders/took-place-shown';
import { isNo } from '../../server/requests/answer';
import { api, img } from '../../server/requests/api';
import { type Html, html, join, label } from '../../shell/markup';
import { call, prepare, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { callButton, notLoaded, tag } from '../../shell/parts/parts';
import { money0 } from '../../shell/text/money';
import { mixedText } from '../../shell/text/words';
import { v30View } from '../../shell/views/view-head';
import { watchIt } from '../orders/order-row';
import { drawRead, followFood, isNew } from './follow';
import { v346Acts } from './moves';
import { dishName, dishPhoto } from './order-parts';
import { V346_STAGE } from './stages';
import { V346 } from './state';
import { holdToSpeak, leaveTalk, ROLE, readTalk, talkBox } from './talk';

/** One order on its way, for everybody who has to do with it. */

const VIEW = 'foodOrder';
/**
 * Once an order has reached one of these, nothing more can be added to it.
 */
const OVER: FoodStage[] = ['delivered', 'declined'];

const head = (order: FoodOrder): Html => {
  const { kitchen, amount, slot, trip, to, role } = order;
  return html`<header class="ft-h">${dishPhoto(order)}<div><h2>${dishName(order)}</h2><p>${kitchen.name} · ${money0(amount)}${
    slot && html` · ${html`for ${moment(slot)}`}`
  }${trip && html` · ${html`trip ${trip}`}`}</p>${to && html`<p>${role === 'guest' ? html`Brought to ${to}` : html`Bring it to: ${html`<b>${to}</b>`}`}</p>`}${saidOf(order)}</div></header>`;
};

/**
 * The section appears only when the answer carries a code, so the role need not be checked here.
 */
const codeBox = ({ drop_code, there_by }: FoodOrder): Html | false =>
  Boolean(drop_code) &&
  html`<section class="ft-code">${there_by && html`<p>By ${moment(there_by)}</p>`}<p>Hand-over code — give it to the runner at the door</p><b>${drop_code}</b></section>`;

/**
 * Once the food has left the kitchen, the guest can only call; before that, the button to cancel
 * stands beside the call. The plus is put before the number here, so `late.phone` must come
 * without one.
 */
const overdue = ({ late, code }: FoodOrder): Html | false =>
  late !== undefined &&
  html`<section class="ck-e bad ft-no" role="status"><h3>This should have been with you by now.</h3><p>${
    late.left
      ? html`Call the kitchen: it has left there.`
      : html`Call the kitchen, or take it back: then all your money goes back to you.`
  }</p><div class="x-two">${late.phone && callButton(`+${late.phone}`)}${
    !late.left && html`<button class="btn" ${tap('openOrder', code)}>${label('Cancel|booking')}</button>`
  }</div></section>`;

/** Whether it has come, once somebody doubts it. */
const tookPlace = ({ code, took, late, role }: FoodOrder): Html | false =>
  (took?.says !== undefined || late?.left === true) &&
  words({
    code,
    took,
    about: 'things',
    side: role === 'guest' ? 'guest' : 'seller',
    again: call('trackAgain'),
  });

const photo = (path: string | undefined, alt: Html): Html | false =>
  Boolean(path) && html`<img src="${img(path)}" alt="${alt}" loading="lazy" data-lost="remove">`;

/** What is told under a stage: photos once it is reached, the runner while it is the present one. */
function under(order: FoodOrder, stage: FoodStage): Html | false {
  const { code, role, ready_photo, packed_photo, runner, eta_min, watched, check_ok, check_note } = order;
  if (stage === 'ready') return photo(ready_photo, html`The food, ready`);
  if (stage === 'packed') return photo(packed_photo, html`The sealed package`);
  // Tied to the present stage, unlike the photos: once the order is delivered, the runner and the
  // minutes disappear from this step.
  if (stage === 'onway' && order.stage === stage && runner)
    return html`<p>${runner.name} · ${html`about ${eta_min} min`}</p>${role === 'guest' && watched && watchIt(code)}`;
  // An order that was sent back stands at 'ready' again, so its note belongs to a step that is not
  // reached yet. That is why `steps` asks for what is under 'checked' even when it lies ahead.
  if (stage === 'checked' && order.stage === 'ready' && !check_ok)
    return html`<p class="bad">Sent back to the kitchen: ${check_note}</p>`;
  return false;
}

function steps(order: FoodOrder): Html {
  const now = V346_STAGE.findIndex(([key]) => key === order.stage);
  // With the present stage at index 2, steps 0 and 1 are done and step 2 is on. A delivered order
  // has no step after it, so its last one counts as done too, not as on.
  const step = ([key, name]: (typeof V346_STAGE)[number], at: number): Html =>
    html`<li class="${at < now || order.stage === 'delivered' ? 'done' : at === now && 'on'}" ${
      at === now && html`aria-current="step"`
    }><b>${label(name)}</b>${at <= now || key === 'checked' ? under(order, key) : false}</li>`;
  return html`<ol class="ft-s">${V346_STAGE.map(step)}</ol>`;
}

/**
 * `refund` falls back to the full price when the server leaves it out. For the heading, the
 * server's own words in `ended` go first; without them, a photo of the package shows that the food
 * was already packed, so it was the delivery that failed and not the kitchen.
 */
const declined = ({ why, ended, refund_due, amount, refund = amount, role, packed_photo }: FoodOrder): Html =>
  html`<section class="ck-e bad ft-no" role="status"><h3>${
    ended
      ? mixedText(ended)
      : packed_photo
        ? html`This order could not be delivered.`
        : html`The kitchen could not take this order.`
  }</h3>${why && html`<p>“${mixedText(why)}”</p>`}<p>${
    role === 'guest'
      ? refund_due
        ? html`${money0(refund)} is on its way back to you in full.`
        : html`${money0(refund)} was refunded in full.`
      : refund_due
        ? html`The guest gets the money back in full.`
        : html`The guest has the money back in full.`
  }</p></section>`;

/**
 * Functions, so that each tag is made when it is drawn and not once when the module loads.
 */
const MARK: Record<FoodAsk['status'], () => Html> = {
  asked: () => tag(html`Waiting for the guest`, 'gold'),
  approved: () => tag(html`approved`, 'good'),
  declined: () => tag(html`declined`, 'bad'),
};

/**
 * Only the guest gets the buttons, and only while the extra is still asked; everybody else, and
 * the guest afterwards, sees the mark of its status. The amount shown goes along with the
 * approval.
 */
const extra = ({ id, qty, title, amount, by, note, status }: FoodAsk, { role, code }: FoodOrder): Html =>
  html`<li class="x-box"><div><b>${qty} × ${title}</b><small>${money0(amount)} · ${html`asked by the ${ROLE[by]()}`}${note && html` · ${note}`}</small></div>${
    role === 'guest' && status === 'asked'
      ? html`<button class="btn" ${tap('v346Approve', id, code, amount)}>Approve</button><button class="btn" ${tap('v346Decline', id, code)}>No</button>`
      : MARK[status]()
  }</li>`;

const extras = (order: FoodOrder): Html =>
  html`${
    order.asks.length > 0 &&
    html`<h3>Extras</h3><ul class="ft-x">${order.asks.map(ask => extra(ask, order))}</ul>`
  }${
    !OVER.includes(order.stage) &&
    html`<button class="link" ${tap('v346AddExtra')}>＋ Add something from ${order.kitchen.name}</button>`
  }`;

/**
 * For a declined order, one section takes the place of the lateness, the question whether it came,
 * and the code, and the steps are left out. An order on hold keeps its steps under the notice.
 */
const page = (order: FoodOrder): Html =>
  join([
    head(order),
    order.stage === 'declined' ? declined(order) : join([overdue(order), tookPlace(order), codeBox(order)]),
    order.on_hold && html`<p class="bad">${onHold(order)}</p>`,
    order.stage !== 'declined' && steps(order),
    v346Acts(order),
    extras(order),
  ]);

/** Opens the tracker of an order; without a code, of the one that was open last. */
export async function v346Track(code = V346.cur): Promise<void> {
  // The talk is left while V346.cur still names the old order. Opening the same order again does
  // not interrupt it.
  if (code !== V346.cur) leaveTalk();
  V346.cur = code;
  const body = v30View(VIEW, 'Your food order');
  if (isNew(body, code)) draw(body, html`<p class="mut" role="status">…</p>`);
  await read(code, body);
  followFood();
}

async function read(code: string, body: HTMLElement): Promise<void> {
  const order = await api<FoodOrder>('GET', `food/${code}`).catch((error: Error) => error);
  // Another order may have been opened during the request; its page must not be overwritten by
  // this answer, nor by this failure.
  if (V346.cur !== code) return;
  if (order instanceof Error) {
    // Called off: the town says why, and no other answer comes.
    const isOff = isNo(order);
    // A refusal replaces the whole body, frame included, and offers no retry. Any other failure
    // goes to drawRead when the frame is there, so the body stays; without a frame, the body says
    // that the order was not loaded and offers to try again.
    drawRead(isOff ? null : $('foodT'), order);
    if (isOff || !$('foodT')) draw(body, notLoaded(order, isOff ? undefined : call('trackAgain')));
    return;
  }
  V346.o = order;
  // The frame is built once. The talk box stands beside `foodT` and not in it, so later readings
  // redraw the order without touching what somebody is writing or recording, and holdToSpeak is
  // attached once for each frame.
  if (!$('foodT')) {
    draw(body, html`<div id="foodT"></div>${talkBox()}`);
    holdToSpeak($('foodR')!);
    // The second tap ends what the first began, so neither may wait for code.
    prepare(call('v346Rec')).catch(() => {});
  }
  drawRead($('foodT'), page(order));
  void readTalk(code);
}

/** Something may have happened to the open order. */
export const trackAgain = (): Promise<void> => read(V346.cur, $(`${VIEW}Body`)!);
