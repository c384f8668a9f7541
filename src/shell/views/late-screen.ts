import { fault } from '../fault';
import { type Html, html } from '../markup';
import { type Action, Lost, NotLoaded, Renewed, run, tap } from '../operations-table';
import { $, draw } from '../page';
import { V38_SK } from '../parts/skeleton';
import { k26Bar } from '../parts/undo-bar';
import type { TabId } from '../state';
import { openAppAgain } from '../storage/builds';
import { toast } from '../toast';
import { screen } from './views';

/** Draws a part of a screen whose code may have to come first; until then, or when it does not come, the part says so. */
export function drawLate(id: string, drawn: Action): void {
  const body = $(id);
  const coming = run(drawn, body ?? undefined);
  if (!coming) return;
  draw(body, V38_SK);
  coming.catch(error => {
    fault('drawing a screen', error);
    const again =
      error instanceof Lost && html`<button class="btn gold" ${tap('openAppAgain')}>Open it again</button>`;
    draw(body, html`<div class="xt-empty"><p>${whyNot(error)}</p>${again}</div>`);
  });
}

/** Why a screen did not come. */
export const whyNot = (error: unknown): Html =>
  error instanceof Renewed
    ? html`The app has been renewed: open it again`
    : error instanceof Lost
      ? html`This did not come: open the app again`
      : error instanceof NotLoaded
        ? html`No signal — try again in a moment`
        : html`Something went wrong — try again in a moment`;

/** Says so after a tap. */
export const tellWhyNot = (error: unknown): void =>
  error instanceof Lost ? k26Bar(whyNot(error), 'Open it again', openAppAgain) : toast(whyNot(error));

/** A main screen whose code comes when it is first shown. */
export const lateScreen = (tab: TabId, drawn: Action): void =>
  screen(tab, () => drawLate(`${tab}Body`, drawn));
