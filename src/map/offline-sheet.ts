import './offline-sheet.css';
import { ki } from '../shell/icons/icons';
import { type Html, html, label } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { $, draw } from '../shell/page';
import { sheetHead } from '../shell/parts/parts';
import { isOpen, openSheet } from '../shell/sheets/sheets';

/** The sheet that tells how far the map is saved on this phone. */
export const offSheet = (message: Html, percent: number, done: boolean): void =>
  openSheet(
    html`${sheetHead(html`${ki('download', 'e')} Use Marhalo Zandrel offline`)}<progress id="offBar" max="100" value="${percent}"></progress
    ><p id="offMsg" role="status">${message}</p>${done && html`<button class="btn gold wide" ${tap('closeSheet')}>${label('Done|button')}</button>`}`,
  );

/** Whether somebody still looks at it. */
export const offShown = (): boolean => isOpen('sheet') && $('offBar') !== null;

/** How far it is now. */
export function offProgress(message: Html, percent: number): void {
  const bar = $<HTMLProgressElement>('offBar');
  if (bar) bar.value = percent;
  draw($('offMsg'), message);
}
