import { k32Team, meIsTeam } from '../server/account/rights';
import { call } from '../shell/operations-table';
import { type QuickSection, tile } from '../shell/quick/sections';

/** The tools of the team on the Quick screen. */
export function withTeamTiles(sections: QuickSection[]): QuickSection[] | undefined {
  if (!meIsTeam()) return;
  const tiles = [
    tile('doc', 'Funder report', call('v3Funder')),
    tile('horn', 'Reports in', call('v3FieldIn')),
    tile('spark', 'Promos', call('v3PromoQ')),
    tile('doc', 'Case file', call('v3Case')),
    tile('book', 'Essentials', call('v3EssEdit')),
    tile('flask', 'Sample data', call('v3Samples')),
    ...(k32Team() ? [tile('bug', 'Problems', call('v35Problems'))] : []),
  ];
  return [...sections, { title: 'Team', tiles, place: 'foot' }];
}
