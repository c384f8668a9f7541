/*
 * Draws a booking's three steps as a numbered list: for 2, the first two are marked as on and the
 * second alone as current.
 */
import './step-bar.css';
import { type Html, html, label } from '../shell/markup';
import type { Word } from '../words';

const STEPS: Word[] = ['When & who', 'Pay', 'Confirmed'];

/** Where a guest stands in a booking: 1 to 3. */
export const v37Steps = (current: number): Html =>
  html`<ol class="v37-steps">${STEPS.map(
    (step, i) =>
      html`<li class="${i < current && 'on'} ${i + 1 === current && 'cur'}" ${i + 1 === current && html`aria-current="step"`}><i>${i + 1}</i> ${label(step)}</li>`,
  )}</ol>`;
