import './finishing.css';
import type { Finishing, FinishStep } from '../../business/types';
import { type Html, html } from '../../shell/markup';
import { serverText } from '../../shell/text/words';

/** What finishes a business or a listing, and how far it is. `lead` gives what a step's button does; none for no button. */
export const finishing = (
  { done, of, pct, steps }: Finishing,
  lead: (step: FinishStep, index: number) => Html | undefined,
): Html =>
  html`<section class="fin"><h3>Finish your business — ${done} of ${of}</h3>${scoreBar(pct)}<ul>${steps.map(
    (step, i) => {
      const does = lead(step, i);
      return html`<li class="${step.done && 'done'}"><i aria-hidden="true">${step.done ? html`✓` : html`○`}</i><span>${serverText(step.label)}</span>${
        does && html`<button class="link" ${does}>${step.done ? html`Edit` : html`Add`}</button>`
      }</li>`;
    },
  )}</ul><p class="mut">Each one on its own — skip what you don’t need.</p></section>`;

/** How much is done, as a bar and as a number. */
export const scoreBar = (percent: number): Html =>
  html`<p class="score"><span><i style="width:${percent}%"></i></span>${percent}%</p>`;
