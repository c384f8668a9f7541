/*
 * Turns the stage of an order and the role of the person into buttons, and carries out what they
 * press. v346Acts picks the moves, and button gives each the operation that fits what it needs.
 * Plain moves and those with a photo go through v346Stage; those that need words or a code open a
 * sheet first, whose form leads to one of the functions ending in Go. Both ways meet in move,
 * which posts the new stage, and the orders are read again afterwards. foodCannot stands apart, as
 * it reports a runner who gives up and names no stage.
 */
import { upload } from '../../media/upload';
import { api } from '../../server/requests/api';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { takeStep } from '../../server/requests/steps';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { callButton, sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { handedOver, shownComing } from './coming';
import { foodAgain } from './follow';
import { dishName } from './order-parts';
import { MOVES, type Move, mustBeSure } from './stages';
import type { FoodOrder, FoodStage } from './types';

/** The steps of an order as buttons, and what each of them asks for. */

function button(order: FoodOrder, { to, button: name, needs }: Move, at: number): Html {
  const { code, runner } = order;
  // Here the move is allowed but cannot be made yet, so a line of text takes the place of the
  // button.
  if (needs === 'runner' && !runner) return html`<p class="mut">The team chooses a runner first.</p>`;
  if (needs === 'reason')
    return html`<button class="link" ${tap('foodRefuse', code, dishName(order))}>${label(name)}</button>`;
  if (needs === 'note') return html`<button class="link" ${tap('v346Fail', code)}>${label(name)}</button>`;
  // What is left needs a code, a photo or nothing more. A move that needs a runner also comes here
  // once there is one, and is sent like a plain one.
  const action = needs === 'code' ? tap('v346Deliver', code) : tap('v346Stage', code, to, needs === 'photo');
  // Taking food back from the road has its own operation, which asks for no photo.
  const isBack = order.stage === 'onway' && to === 'packed';
  return html`<button class="btn ${at === 0 && 'gold'}" ${isBack ? tap('foodBack', code) : action}>${label(name)}</button>`;
}

/** The buttons that the person may press now; nothing for everybody else. */
export function v346Acts(order: FoodOrder): Html | false {
  const { stage, role, on_hold } = order;
  // A move shows when it starts at the present stage, belongs to the role, and is not one that an
  // order on hold has to wait for.
  const mine = MOVES.filter(
    ({ from, to, who }) => from === stage && who.includes(role) && !(on_hold && mustBeSure(to)),
  );
  // Without a move the whole block is false, so the call buttons and the runner's way out are
  // missing as well. The guest's number shows on the road, or to the team at any stage that has a
  // move.
  return (
    mine.length > 0 &&
    html`<div class="x-buttons fo-b">${mine.map((move, at) => button(order, move, at))}${
      (order.stage === 'onway' || order.role === 'team') &&
      order.phone &&
      callButton(`+${order.phone}`, html`Call the guest`)
    }${
      order.kitchen_phone && callButton(`+${order.kitchen_phone}`, html`Call the kitchen`)
    }${order.role === 'runner' && html`<button class="btn" ${tap('foodCannot', order.code, self)}>I can’t</button>`}</div>${order.stage === 'onway' && order.role === 'runner' && shownComing()}`
  );
}

// ---- moving ----

/** Whoever carries it cannot go on: the team finds the next one. */
export async function foodCannot(code: string, button: HTMLButtonElement): Promise<void> {
  // The first tap only changes what the button asks; nothing is sent until `sure` agrees.
  if (!sure(button, 'Tap again: guests will be told')) return;
  if (await sendOnce(button, () => api('POST', `food/${code}/cannot`, {}))) await foodAgain();
}

/**
 * A failed request throws before the toast, so Done is said only for a step that the server took.
 * The callers deal with the error.
 */
async function move(code: string, to: FoodStage, more: object): Promise<void> {
  await api('POST', `food/${code}/stage`, { to, ...more });
  toast(html`Done`);
}

export const v346Stage = (
  code: string,
  to: FoodStage,
  needsPhoto = false,
  more: object = {},
): Promise<boolean> =>
  takeStep(async () => {
    const photo = needsPhoto ? await v346Photo() : '';
    // A move that needs a photo is dropped when none was chosen or the upload failed; v346Photo
    // gives an empty text for both. A move that needs none goes on with `more` alone.
    if (!needsPhoto || photo) await move(code, to, photo ? { photo, ...more } : more);
  }, foodAgain);

/** Nobody opens. It lies beside the button for the code, at somebody's door. */
export const foodBack = (code: string): Promise<boolean> => v346Stage(code, 'packed');

/** Takes a photo or lets one be chosen, and gives its path; empty when there is none. */
export async function v346Photo(): Promise<string> {
  const file = await picked();
  if (!file) return '';
  toast(html`Uploading the photo…`);
  const sent = await upload(file).catch(() => undefined);
  if (!sent) toast(html`The photo did not upload — try again`);
  // Scheme and host are cut off, so that only the path goes with the order: an address ending in
  // host/up/1.jpg becomes /up/1.jpg.
  return sent?.url.replace(/^https?:\/\/[^/]+/, '') ?? '';
}

function picked(): Promise<File | undefined> {
  const input = document.createElement('input');
  Object.assign(input, { type: 'file', accept: 'image/*', capture: 'environment' });
  return new Promise(done => {
    input.addEventListener('change', () => done(input.files?.[0]));
    // Closing the chooser has to settle the promise, too; otherwise v346Stage would wait for a
    // file that never comes.
    input.addEventListener('cancel', () => done(undefined));
    input.click();
  });
}

// ---- questions ----

/** A question in the second sheet; what was typed stays when sending it fails. */
const ask = (title: Html, fields: Html, send: Html, button: Html, sub?: string): void =>
  openSheet(
    html`${sheetHead(title, { sub })}<form novalidate ${send}>${fields}<button class="btn gold wide">${button}</button></form>`,
    'sheet2',
  );

/**
 * The field is named `words` in each of these sheets, because sendNote and sendForm look for it by
 * that name.
 */
const words = (title: Html): Html => field('text', 'words', title, { more: html`maxlength="300"` });

const sendMove = (form: HTMLFormElement, code: string, to: FoodStage, more: object): Promise<void> =>
  sendForm(form, 'words', async () => {
    // If this fails, the lines below do not run and the sheet stays open with its text. The
    // refresh is not waited for, so the sheet closes without delay.
    await move(code, to, more);
    void foodAgain();
    closeSheetOf(form);
  });

/**
 * An empty note sends nothing and puts the error at the field; a reason is needed both for
 * declining and for sending back.
 */
function sendNote(form: HTMLFormElement, code: string, to: FoodStage): unknown {
  const note = typed(form, 'words');
  return note ? sendMove(form, code, to, { note }) : fieldError(form, 'words', 'Write a few words first');
}

export const foodRefuse = (code: string, what: string): void =>
  ask(
    html`Decline this order? The guest is refunded in full.`,
    words(html`Why? The guest reads it.`),
    on('submit', 'foodRefuseGo', code, self),
    html`Decline and refund`,
    what,
  );

export const foodRefuseGo = (code: string, form: HTMLFormElement): unknown =>
  sendNote(form, code, 'declined');

/** Sends food back to the kitchen. */
export const v346Fail = (code: string): void =>
  ask(
    html`Send back to the kitchen`,
    words(html`What should the kitchen put right?`),
    on('submit', 'foodFailGo', code, self),
    html`Send back`,
  );

export const foodFailGo = (code: string, form: HTMLFormElement): unknown => sendNote(form, code, 'cooking');

export const v346Deliver = (code: string): void =>
  ask(
    html`Ask for the guest’s code`,
    field('spoken', 'words', html`4 numbers, which they say once they have it`),
    on('submit', 'foodDeliverGo', code, self),
    html`Delivered`,
  );

/**
 * Does not go through sendNote, because the words are a code here and not a note. Two codes are in
 * play: the one of the order goes into the path, the one the guest says into the body.
 */
export const foodDeliverGo = (code: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'words', async () => {
    await move(code, 'delivered', { code: typed(form, 'words') });
    void foodAgain();
    closeSheetOf(form);
    // Runs only after the server has accepted the delivery; a refused code leaves the sheet open
    // and does not come this far.
    await handedOver();
  });
