/*
 * Adds groups of tools to the Quick screen according to the rights of the account. Each function
 * takes the sections so far and returns a new list with one more at the foot; the list passed in
 * is not changed. Where the right is missing the result is undefined, not the old list, so a
 * caller has to tell the two apart.
 */
import { k32Team, meIsTeam, modAdmin, v9Team } from '../server/account/rights';
import { img } from '../server/requests/api';
import { html } from '../shell/markup';
import { call, tap } from '../shell/operations-table';
import { type QuickSection, tile } from '../shell/quick/sections';

/** The tools of the team on the Quick screen. */
export function withTeamTiles(sections: QuickSection[]): QuickSection[] | undefined {
  if (!meIsTeam()) return;
  // Spreading a list of one or none keeps the order and leaves no `false` among the tiles. With
  // neither k32Team nor modAdmin, three tiles remain.
  const tiles = [
    tile('doc', 'Funder report', call('v3Funder')),
    tile('horn', 'Reports in', call('v3FieldIn')),
    tile('spark', 'Promos', call('v3PromoQ')),
    ...(k32Team() ? [tile('doc', 'Case file', call('v3Case'))] : []),
    ...(modAdmin() ? [tile('book', 'Essentials', call('v3EssEdit'))] : []),
    ...(k32Team() ? [tile('flask', 'Sample data', call('v3Samples'))] : []),
  ];
  return [...sections, { title: 'Team', tiles, place: 'foot' }];
}

/** What the office looks at first in the morning. */
export const withControlPanel = (sections: QuickSection[]): QuickSection[] | undefined =>
  k32Team()
    ? [
        ...sections,
        {
          tiles: [],
          more: html`<button class="btn gold wide" ${tap('v7Panel')}>🧭 Today’s control panel</button>`,
          place: 'foot',
        },
      ]
    : undefined;

/** Stays while the app is looked at as somebody else: it leads back. */
export function withSuperAdmin(sections: QuickSection[]): QuickSection[] | undefined {
  if (!v9Team()) return;
  // Levels & uploads needs modAdmin on top of the check above; the other tiles need only that
  // check.
  const tiles = [
    tile('person', 'View as', call('v9ViewSheet')),
    tile('spark', 'Yavo settings', call('v9Yavo')),
    tile('shield', 'Web admin', call('openExt', img('/admin/'))),
    tile('pen', 'Draft profiles', call('v30Drafts')),
    tile('plan', 'Calendar & trips', call('v30Plan')),
    ...(modAdmin() ? [tile('levels', 'Levels & uploads', call('v34Levels'))] : []),
    tile('plus', 'Add a business', call('v34BizNew')),
    tile('pulse', 'Insights', call('v35Insights')),
    tile('bug', 'Problems', call('v35Problems')),
    tile('tray', 'Media tray', call('v36Tray')),
  ];
  return [...sections, { title: 'Super admin', tiles, place: 'foot' }];
}
