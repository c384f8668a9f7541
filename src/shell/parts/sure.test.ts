/*
 * Takes `sure` through its cycle on a button in a form: false means it has just asked, true means
 * the tap was an answer and the old label is back. The last test joins it with the tap guard,
 * which has to refuse a tap that follows the question too quickly.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { readPage } from '../../../test/frame';
import { installShell } from '../install';
import { type Html, html } from '../markup';
import { call, tap } from '../operations-table';
import { draw, redraw } from '../page';
import { installTapGuard, k36Tap } from '../touch/tap-guard';
import { sure } from './sure';

beforeAll(() => {
  readPage();
  installShell();
  installTapGuard();
  document.body.append(place);
});

/**
 * The hook above may use this constant because its callback runs after the module has been
 * evaluated.
 */
const place = document.createElement('div');
// A finger finds the button.
place.style.cssText = 'position: fixed; inset: 0; z-index: 999';
const screen = (news: string): Html =>
  html`<form><p>${news}</p><input name="amount" value="500"><button type="button" ${tap(call('closeSheet'))}>Refund</button></form>`;
const button = (): HTMLButtonElement => place.querySelector('button')!;

beforeEach(() => draw(place, screen('One')));

test('the second tap means what the first one asked about, and nothing that was typed since', () => {
  expect(sure(button(), 'Tap again')).toBe(false);
  // `sure` compares the form's data too: 500 has become 5000, so the second tap asks anew and the
  // third, with nothing changed, is the answer.
  place.querySelector('input')!.value = '5000';
  expect(sure(button(), 'Tap again')).toBe(false);
  expect(sure(button(), 'Tap again')).toBe(true);
  // Where that has failed, the next tap asks again.
  expect(button()).toHaveTextContent('Refund');
  expect(sure(button(), 'Tap again')).toBe(false);
});

test('a question stays on a screen that follows the town', () => {
  sure(button(), 'Tap again');
  // The redraw must keep the same button element with its `data-sure` and label, since `asked` is
  // keyed by that element.
  redraw(place.firstElementChild, screen('Two'));
  expect(place).toHaveTextContent('Two');
  expect(button()).toHaveTextContent('Tap again');
  expect(sure(button(), 'Tap again')).toBe(true);
});

test('who taps twice out of habit has not answered', async () => {
  const tapped = (): boolean => {
    const { x, y } = button().getBoundingClientRect();
    const finger = { pointerType: 'touch', bubbles: true, clientX: x + 5, clientY: y + 5 };
    for (const type of ['pointerdown', 'pointerup']) button().dispatchEvent(new PointerEvent(type, finger));
    // Dispatched events are never trusted, so the guard is handed a plain object that claims to
    // be.
    return k36Tap({ isTrusted: true, detail: 1, target: button() } as unknown as MouseEvent);
  };
  expect(tapped()).toBe(true);
  sure(button(), 'Tap again');
  expect(tapped()).toBe(false);
  await expect.poll(tapped).toBe(true);
});
