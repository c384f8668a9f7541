import './checkout/checkout.css';
import { type Html, html } from '../shell/markup';

const STEPS = ['When & who', 'Pay', 'Confirmed'];

/** Where a guest stands in a booking: 1 to 3. */
export const v37Steps = (current: number): Html =>
  html`<ol class="v37-steps">${STEPS.map(
    (label, i) =>
      html`<li class="${i < current && 'on'} ${i + 1 === current && 'cur'}" ${i + 1 === current && html`aria-current="step"`}><i>${i + 1}</i> ${label}</li>`,
  )}</ol>`;
