import { isAbroad } from '../../server/account/mpesa-number';
import { setDay, setQty, setTick } from '../cart/cart';
import { readGift } from '../gifts/gift-code';
import { pointsLeft, readPoints } from '../gifts/own-points';
import { ONE, readTry } from '../paying/try';
import type { PayBy } from '../paying/ways';
import { typedPhone, V42 } from '../state';
import type { OrderRequest } from '../types';
import { ckSums } from './checkout-foot';
import { ckDraw } from './checkout-view';

/** What the fields and buttons of a checkout's steps change. */

const { ck } = V42;

export function ckTick(at: number, box: HTMLInputElement): void {
  setTick(at, box.checked);
  ckDraw();
}

export function ckDay(at: number, day: string): void {
  setDay(at, day);
  ckDraw();
}

export function ckQty(at: number, by: number): void {
  setQty(at, by);
  ckDraw();
}

let typing: ReturnType<typeof setTimeout> | undefined;

export function ckSet(what: 'phone' | 'note' | 'voucher', text: string): void {
  const abroad = isAbroad(ck.phone);
  ck[what] = text;
  if (what === 'phone') typedPhone.set(text);
  // With a number from abroad there are other ways to pay.
  if (isAbroad(ck.phone) !== abroad) ckDraw();
  if (what !== 'voucher') return;
  clearTimeout(typing);
  typing = setTimeout(() => void showGift(), 700);
}

/** The sum is what is left to pay, as soon as the code is known. */
export async function showGift(): Promise<void> {
  if (await readGift(ck.voucher)) ckSums();
}

/** Uses the points of whoever pays, or keeps them. An order that is not paid yet may hold them already. */
export function ckPoints({ checked, value }: HTMLInputElement): void {
  ck.points = checked ? Math.max(pointsLeft(), Number(value)) : 0;
  ckSums();
}

/** What an order was made with that is not paid yet. */
export const orderedWith = <K extends 'voucher' | 'use_points'>(what: K): OrderRequest[K] =>
  readTry().orders.find(({ line, body }) => line !== ONE && body[what])?.body[what];

/** Points that were ticked and have paid nothing stay ticked: as many as there are by now. */
export const pointsTicked = (): number => orderedWith('use_points') ?? (ck.points && pointsLeft());

/** They stand there as soon as it is known how many there are. */
export async function showPoints(): Promise<void> {
  if (!(await readPoints())) return;
  ck.points = pointsTicked();
  ckDraw();
}

export function ckPay(way: PayBy): void {
  ck.pay = way;
  ckDraw();
}

export function ckBack(): void {
  ck.step = ck.step === 2 ? 1 : 0;
  ckDraw();
}

export function ckSteps(): void {
  Object.assign(ck, { multi: true, step: 0 });
  ckDraw();
}
