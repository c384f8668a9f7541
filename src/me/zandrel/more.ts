import { itemBySrv } from '../../places/catalogue/find';
import { webBase } from '../../places/sharing/links';
import { meIsTeam } from '../../server/account/rights';
import { openExt } from '../../server/link/outside';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { drawAgain } from '../../shell/views/draw-again';
import type { MeGroup, ReelOfTheWeek } from '../types';

/** More of the town for guests, and more for businesses. */

/** No reel until it was asked for, and when there is none. */
export const V321 = { reel: undefined as ReelOfTheWeek | undefined };

export const moreInZandrel = (groups: MeGroup[]): MeGroup[] => [
  ...groups,
  {
    title: 'More in Zandrel',
    rows: [
      V321.reel && {
        icon: '🎬',
        title: 'The reel of the week',
        action: call('v321Reel'),
        sub: 'The best of Zandrel this week',
      },
      { icon: '💳', title: 'Marhalo card', action: call('v321Card'), sub: 'Pay without M-Pesa' },
      {
        icon: '👥',
        title: 'Youth corner',
        action: call('v321Youth'),
        sub: 'Tutors, translators, photographers',
      },
      (meIsTeam() || SV.guide) && {
        icon: '🎧',
        title: 'Record walk stops',
        action: call('v321Record'),
        sub: 'For registered guides',
      },
    ],
  },
];

export const extras = (groups: MeGroup[]): MeGroup[] => [
  ...groups,
  {
    title: 'Extras',
    rows: SV.shop
      ? [
          {
            icon: '🌅',
            title: 'Morning summary',
            action: call('v321Morning'),
            sub: 'Today’s bookings by WhatsApp at 6 am',
          },
          {
            icon: '👥',
            title: 'Your crew',
            action: call('webDashboard', 'extras'),
            sub: 'So guests can tip them by name',
          },
          {
            icon: '🌐',
            title: 'Refer guests',
            action: call('webDashboard', 'extras'),
            sub: 'Earn a share when guests you send book',
          },
          {
            icon: '💳',
            title: 'Take a Marhalo card payment',
            action: call('webDashboard', 'extras'),
            sub: 'For guests without M-Pesa',
          },
        ]
      : [],
  },
];

/** Asks once which reel it is. */
export async function readReel(): Promise<void> {
  V321.reel = await api<ReelOfTheWeek>('GET', 'reel-week').catch(() => undefined);
  if (V321.reel) drawAgain('mimi', call('renderMimi'));
}

/** Opens the listing of the reel: in the app when it is known here, else its web page. */
export function v321Reel(): void {
  const { item_id: id } = V321.reel ?? {};
  if (!id) return;
  const item = itemBySrv(id);
  if (item) run(call('v42Open', item.id));
  else openExt(`${webBase()}/i/${id}`);
}
