import { html } from '../markup';
import { type Action, run } from '../operations-table';
import { $, draw } from '../page';
import { V38_SK } from '../parts/skeleton';
import type { TabId } from '../state';
import { screen } from './views';

/** A main screen whose code comes when it is first shown; until then, or when it does not come, the screen says so. */
export const lateScreen = (tab: TabId, drawn: Action): void =>
  screen(tab, () => {
    const coming = run(drawn);
    if (!coming) return;
    const body = $(`${tab}Body`);
    draw(body, V38_SK);
    coming.catch(() => draw(body, html`<p class="xt-empty">No signal — try again in a moment</p>`));
  });
