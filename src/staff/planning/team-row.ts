import { k32Team } from '../../server/account/rights';
import { html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import type { Word } from '../../words';

/** What agents and admins plan the town's days with. */
const K32_TB: [name: Word, opens: Action][] = [
  ['Events & seasons', call('k32TeamEvents')],
  ['Arrivals today', call('k32TeamArr')],
  ['What’s coming', call('k32TeamComing')],
  ['Fair turns', call('k32TeamTurns')],
  ['Fill the gaps', call('k32TeamGaps')],
  ['Flight note', call('k32TeamFlight')],
  ['Package asks', call('k32Pkgs')],
  ['Customer care', call('k33Care')],
  ['Catch intake', call('k33Catch')],
  ['Skills & teams', call('k33Skills')],
];

/** Adds the tools to the team's bar as soon as that stands. */
export function withTeamTools(bar: () => Promise<void>): Promise<void> {
  const drawn = bar();
  k32TeamTools();
  return drawn;
}

function k32TeamTools(): void {
  const place = $('k30team');
  if (!place || !k32Team() || $('k32tb')) return;
  insert(
    place,
    'append',
    html`<div id="k32tb" class="k30tb hscroll" role="group" aria-label="Planning and care"><small>${label('Plan|team')}</small>${K32_TB.map(
      ([name, opens]) => html`<button ${tap(opens)}>${label(name)}</button>`,
    )}</div>`,
  );
}
