import { byWhen } from '../../shell/calendar/deadline';
import { type Block, putAfter } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { html } from '../../shell/markup';
import { stillUntil } from './standstill';

/** What does not work in the whole town now, under the head of the explore sheet. */
export function standstillLine(blocks: Block[]): Block[] {
  const [boats, mpesa] = [stillUntil('boats'), stillUntil('mpesa')];
  if (XS.mode !== 'home' || !(boats || mpesa)) return blocks;
  const markup = html`<div role="status">${
    boats && html`<p class="ck-e">There is a storm: all boats stay in until ${byWhen(boats)}.</p>`
  }${
    mpesa && html`<p class="ck-e">M-Pesa does not work until ${byWhen(mpesa)}: you have longer to pay.</p>`
  }</div>`;
  return putAfter(blocks, 'head', { name: 'standstill', markup });
}
