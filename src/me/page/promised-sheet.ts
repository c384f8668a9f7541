import type { DaySheet } from '../../business/owner/types';
import { promisedList } from '../../places/orders/promised';
import { openPage } from '../../server/requests/open-page';
import { html } from '../../shell/markup';
import { empty, sheetHead } from '../../shell/parts/parts';
import { agreed, PATH } from './promised-today';

export const promisedToday = (): Promise<void> =>
  openPage<DaySheet>(PATH, day => {
    const list = agreed(day);
    return html`${sheetHead(html`Promised for today`)}${
      list.length ? promisedList(list, '') : empty(html`Nothing is promised for today.`, false)
    }`;
  });
