import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { planFoot } from '../parts';
import { pickDays, pickLine } from './lines';
import { k29Draw } from './pick-days';
import { byDay, daysOf, k29Picks, k29Save } from './picks';

/** The sheet "My days": everything that was picked, to be changed. */

const sheet = (): Html => {
  const list = byDay();
  return html`<div id="k29e">${sheetHead(html`My days`)}${
    list.length
      ? pickDays(list, pick => pickLine(pick, { remove: tap('k29Out', pick.k) }))
      : empty(html`Nothing picked yet. Open Today and tap a day.`, false)
  }${planFoot(
    html`<button class="btn plain" ${tap('k29Days', daysOf(list))}>${list.length ? html`Add more` : html`Pick days`}</button>`,
    html`<button class="btn gold" ${tap(call('closeSheet'), call('v42Checkout'))}>Open my cart</button>`,
  )}</div>`;
};

export const k29Edit = (): void => openSheet(sheet());

/** Takes a pick out. */
export function k29Out(key: string): void {
  k29Save(k29Picks().filter(({ k }) => k !== key));
  redraw($('k29e'), sheet());
  k29Draw();
}
