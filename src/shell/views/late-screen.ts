import { html } from '../markup';
import { type Action, run } from '../operations-table';
import { $, draw } from '../page';
import { V38_SK } from '../parts/skeleton';
import type { TabId } from '../state';
import { screen } from './views';

/** Draws a part of a screen whose code may have to come first; until then, or when it does not come, the part says so. */
export function drawLate(id: string, drawn: Action): void {
  const body = $(id);
  const coming = run(drawn, body ?? undefined);
  if (!coming) return;
  draw(body, V38_SK);
  coming.catch(() => draw(body, html`<p class="xt-empty">No signal — try again in a moment</p>`));
}

/** A main screen whose code comes when it is first shown. */
export const lateScreen = (tab: TabId, drawn: Action): void =>
  screen(tab, () => drawLate(`${tab}Body`, drawn));
