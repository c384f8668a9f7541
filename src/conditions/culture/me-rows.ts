/*
 * Adds a group of culture rows to the Me page, the first three for somebody with a shop and the
 * last for the team. Rows that don't apply stay in the list as falsy entries.
 */
import type { MeGroup } from '../../me/types';
import { meIsTeam } from '../../server/account/rights';
import { SV } from '../../server/state';
import { call } from '../../shell/operations-table';

/** What businesses and the team do for the boards of the town. */
const rows = (): MeGroup => ({
  title: 'Culture',
  rows: [
    SV.shop && {
      icon: '📖',
      title: 'Post a story',
      action: call('funStoryPost'),
      sub: 'A photo for 24 hours — today’s catch, a free table',
    },
    SV.shop && {
      icon: '🍲',
      title: 'Recipes & cooking class',
      action: call('funRecipes', SV.shop.slug),
      sub: 'Share a dish from your kitchen',
    },
    SV.shop && {
      icon: '🙏',
      title: 'A guest greeted me',
      action: call('funGreet'),
      sub: 'Shikamoo challenge — type their code',
    },
    meIsTeam() && {
      icon: '🧹',
      title: 'Clean-ups & sounds to check',
      action: call('funTeamFun'),
      sub: 'Approve and they count',
    },
  ],
});

/**
 * The rows are built anew on each call, so they follow the current shop and rights; the list
 * passed in is left unchanged.
 */
export const withCultureRows = (groups: MeGroup[]): MeGroup[] => [...groups, rows()];
