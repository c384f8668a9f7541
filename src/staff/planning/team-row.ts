/*
 * Draws the team's bar and then appends a row of office buttons to it, one for each entry of
 * OFFICE_TOOLS.
 */
import { k32Team } from '../../server/account/rights';
import { html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { OFFICE_TOOLS } from '../../shell/quick/office-tools';

/** Adds the tools to the team's bar as soon as that stands. */
export function withTeamTools(bar: () => Promise<void>): Promise<void> {
  // Not awaited: the row is added right after the synchronous part of `bar`, and the caller still
  // gets the promise of `bar` itself.
  const drawn = bar();
  k32TeamTools();
  return drawn;
}

function k32TeamTools(): void {
  const place = $('k30team');
  // The id of the row shows that it already stands, so drawing again adds no second one.
  if (!place || !k32Team() || $('k32tb')) return;
  insert(
    place,
    'append',
    html`<div id="k32tb" class="k30tb chip-row hscroll" role="group" aria-label="Planning and care"><small>${label('Plan|team')}</small>${OFFICE_TOOLS.map(
      ([, name, opens]) => html`<button ${tap(opens)}>${label(name)}</button>`,
    )}</div>`,
  );
}
