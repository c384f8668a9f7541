/*
 * Builds the groups of rows about deliveries that are added to the end of a list of groups. Both
 * functions return a new array and leave the one they were given unchanged. Every row names its
 * operation through call, so nothing here opens a sheet itself.
 */
import type { MeGroup } from '../../me/types';
import { k32Team } from '../../server/account/rights';
import { SV } from '../../server/state';
import { call } from '../../shell/operations-table';

/** What the Me tab offers around deliveries, fish and runners. */

export const guestRows = (groups: MeGroup[]): MeGroup[] => [
  ...groups,
  {
    title: 'Brought to you',
    rows: [
      {
        icon: '📦',
        title: 'Have it brought to you',
        action: call('v316Bring'),
        sub: 'With your boat or our delivery team',
      },
      {
        icon: '🐟',
        title: 'Fresh fish',
        action: call('fishOpen'),
        sub: 'Today’s catch — pre-order by the kilo',
      },
      {
        icon: '🏃',
        title: 'Our runners',
        action: call('k33Runners'),
        sub: 'Who carries it, and what they save for',
      },
    ],
  },
];

/**
 * The rights are read anew at each call. A row whose condition fails leaves a falsy entry in its
 * place, so whoever draws the rows has to skip those. With neither a shop nor team rights the
 * group is still added, with no real row in it.
 */
export const businessRows = (groups: MeGroup[]): MeGroup[] => [
  ...groups,
  {
    title: 'Deliveries',
    main: true,
    rows: [
      SV.shop && {
        icon: '📦',
        title: 'Orders to pack',
        action: call('v343Pack'),
        sub: 'What leaves on which delivery round',
      },
      SV.shop && {
        icon: '🐟',
        title: 'Post today’s catch',
        action: call('fishPost'),
        sub: 'Fishermen: buyers pre-order and pay by M-Pesa',
      },
      k32Team() && {
        icon: '🚚',
        title: 'Delivery rounds',
        action: call('v343Rounds'),
        sub: 'What each round carries, and what is packed',
      },
      k32Team() && {
        icon: '🏺',
        title: 'Shop Zandrel — HQ',
        action: call('shopTeam'),
        sub: 'Antique checks, parcels abroad',
      },
    ],
  },
];
