import { type Html, html, nothing } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { rerender } from '../../shell/views/views';
import { mayLearn } from './wanted';

/** Whether the app may count what this person wants: their choice, and they can change it. */

const answers = (next: Action): Html =>
  html`<div class="x-two"><button class="btn" ${tap(call('v350Say', '0'), next)}>No thanks</button><button class="btn" ${tap(
    call('v350Say', '1'),
    next,
  )}>Yes, count them</button></div>`;

/** Asks again, whatever was chosen before. */
export function v350Ask(): void {
  openSheet(
    html`${sheetHead(html`Help Marhalo Zandrel improve?`)}<p class="x-text">If you say yes, the app counts what people search for and do not find, and which parts of the map are used. No names, no phone numbers, nothing about you. You can change this in Me.</p>${answers(call('closeSheet'))}`,
  );
}

/** The same as a card, until something was chosen. */
export const v350Inline = (): Html =>
  mayLearn.get()
    ? nothing
    : html`<aside class="x-rx"><p><b>Help Marhalo Zandrel improve?</b></p><p>Say yes and the app counts which parts are used and what is searched and not found. No names, nothing about you.</p>${answers(
        call('todayAgain'),
      )}</aside>`;

export function v350Say(choice: '0' | '1'): void {
  mayLearn.set(choice);
  toast(
    choice === '1'
      ? html`Thank you. Only nameless counts are kept.`
      : html`What you look for will not be counted. Only how often things are opened, without who.`,
  );
  // The row under Me says what holds now.
  if (S.tab === 'mimi') rerender();
}
