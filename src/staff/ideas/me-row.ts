/*
 * Adds a block to Me with the switch for ideas and, for the team, the row that opens the writing
 * page. The switch carries the opposite of the state it was drawn with, so Me must be redrawn
 * after each change, as k29Ideas does.
 */
import { k32Team } from '../../server/account/rights';
import { SV } from '../../server/state';
import type { Block } from '../../shell/explore/explore-sheet';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { xRow } from '../../shell/parts/rows';
import { switchRow } from '../../shell/parts/switch-row';
import { wantsIdeas } from './state';

/** The switch under Me, and the way to the team's page of ideas. */
export function ideasOnMe(blocks: Block[]): Block[] | undefined {
  if (!SV.user) return undefined;
  // Someone who has not answered yet has an empty value and sees the switch off.
  const on = wantsIdeas.get() === 'yes';
  const markup = html`<div class="x-card">${switchRow(
    html`Zandrel ideas on my phone`,
    on,
    call('k29Ideas', !on),
    on ? html`On · two a week at most, never at night` : html`Off`,
  )}${
    k32Team() &&
    xRow(
      '💡',
      'Send a Zandrel idea',
      call('k29Send'),
      'Phone pop-ups from what is on, to people who said yes',
    )
  }</div>`;
  // If no block has that name, the index is -1 and toSpliced places the new one before the last
  // block.
  const at = blocks.findIndex(({ name }) => name === 'everything else');
  return blocks.toSpliced(at, 0, { name: 'pop-up ideas', markup });
}
