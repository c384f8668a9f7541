import { meIsTeam } from '../../server/account/rights';
import { api, img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { V38_SK } from '../../shell/parts/skeleton';
import { sheetAgain } from '../../shell/sheets/sheet-stack';
import { closeSheet, isOpen, panelOf } from '../../shell/sheets/sheets';

/** Opens a board. Once a form has been sent the board takes its place, so that back doesn't lead into the form again. */
export async function openBoard<T>(path: string, draw: (list: T) => Html, sent = false): Promise<void> {
  if (!sent) return openPage(path, draw);
  sheetAgain(V38_SK);
  const loading = panelOf('sheet')!.lastElementChild!;
  const list = await api<T>('GET', path).catch(tell);
  // Whoever has closed the sheet or gone on does not get it back.
  if (!loading.isConnected || !isOpen('sheet')) return;
  if (list) sheetAgain(draw(list));
  else closeSheet();
}

/** What one has posted, with its picture. */
export const postRow = (photo: string, title: Html, line: Html, more?: Html): Html =>
  html`<article class="x-box cu-post"><img src="${img(photo)}" alt="" loading="lazy" data-lost="remove"><div><b>${title}</b><small>${line}</small>${more}</div></article>`;

/** From the boards the team gets to what waits for it. */
export const toCheck = (): Html | false =>
  meIsTeam() && html`<button class="btn wide" ${tap('funTeamFun')}>Clean-ups & sounds to check</button>`;
