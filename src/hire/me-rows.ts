/*
 * Adds work, help and selling rows to the groups of the Me tab. Each of the two exported steps
 * takes a list of groups and gives back a new one, leaving the given list and its groups
 * unchanged. Both go through withRows and add the same work tools, and nothing here removes
 * duplicates, so running both over one list would show those tools twice. What is offered depends
 * on SV and the team rights at the moment of the call.
 */
import type { MeGroup, MeRow } from '../me/types';
import { k32Team, v9Team } from '../server/account/rights';
import { SV } from '../server/state';
import { call } from '../shell/operations-table';

/** The rows of the Me tab that lead to work, help and the tools around them. */

type Row = MeRow | false;

/** Puts rows into the group of that title, or makes it. */
function withRows(groups: MeGroup[], title: 'Work', rows: Row[]): MeGroup[] {
  // The title is the key. A missing group is added at the end and marked main, while a group that
  // exists keeps its place and its own main setting.
  if (!groups.some(group => group.title === title)) return [...groups, { title, main: true, rows }];
  return groups.map(group => (group.title === title ? { ...group, rows: [...group.rows, ...rows] } : group));
}

const workTools = (): Row[] => [
  {
    icon: '👤',
    title: 'My work profile',
    action: call('v328Work'),
    sub: 'Free now, days off, papers, crew',
  },
  { icon: '🗓', title: 'Shifts & jobs', action: call('v329Jobs'), sub: 'Apply with your checked profile' },
  { icon: '💰', title: 'My earnings', action: call('v329Earn'), sub: 'Jobs and pay by month' },
  {
    icon: '✅',
    title: 'Courses & badges',
    action: call('v329Courses'),
    sub: 'First aid, food hygiene, boat safety',
  },
];

/** The step on the groups of a guest. */
export const helpForGuests = (groups: MeGroup[]): MeGroup[] => [
  ...withRows(groups, 'Work', [
    {
      icon: '🧑‍🍳',
      title: 'Hire local help',
      action: call('hireOpen'),
      sub: 'Babysitters, cooks, helpers, guides — registered at HQ',
    },
    SV.user !== null && {
      icon: '🧰',
      title: 'My service requests',
      action: call('k26Reqs'),
      sub: 'Answers with a price and a time: book or say no',
    },
    ...workTools(),
  ]),
  {
    title: 'Help now',
    rows: [
      {
        icon: '⚡',
        title: 'Help now',
        action: call('v329Callout'),
        sub: 'A plumber, electrician, babysitter… someone free right now',
      },
    ],
  },
];

const selling = (): MeGroup => ({
  title: 'Selling',
  rows: [
    {
      icon: '🧺',
      title: 'Stock & prices',
      action: call('v328Stock'),
      sub: 'Sold 1, + received, prices, low-stock reminders, scan a barcode',
    },
    {
      icon: '📷',
      title: 'Add many products',
      action: call('v328Bulk'),
      sub: 'From photos (the AI fills them) or a product sheet',
    },
  ],
});

const moreForBusiness = (): MeGroup => ({
  title: 'More for your business',
  rows: [
    {
      icon: '🧺',
      title: 'Size guides',
      action: call('v329Shop', 'guides'),
      sub: 'Charts for clothes, shoes, rings — attach them to products',
    },
    {
      icon: '📷',
      title: 'Instagram & WhatsApp catalogue',
      action: call('v329Shop', 'feed'),
      sub: 'One link keeps your Instagram Shop and WhatsApp catalogue up to date',
    },
    {
      icon: '👥',
      title: 'Post a shift or a job',
      action: call('v329Shop', 'jobs'),
      sub: 'Waiters for Saturday, a full-time cook… checked people apply',
    },
  ],
});

/** The step on the groups of a business and of the team. */
export function workForBusinesses(groups: MeGroup[]): MeGroup[] | undefined {
  // The answer here is undefined and not the unchanged list, so the caller has to handle it. Past
  // this line SV.user is known to be set.
  if (!SV.on || !SV.user) return undefined;
  // One of the three is enough. Comparing with true keeps the value a boolean when worker is
  // missing, as a Row may be false but not undefined.
  const answers = SV.shop !== null || k32Team() || SV.user.worker === true;
  const work = withRows(groups, 'Work', [
    answers && {
      icon: '📨',
      title: 'Requests to answer',
      action: call('k26Asks'),
      sub: 'Answer with your price and when you can come',
    },
    v9Team() && {
      icon: '🏢',
      title: 'Local hire — HQ',
      action: call('hireTeam'),
      sub: 'Register people, confirm requests, rates',
    },
    ...workTools(),
  ]);
  // A team member or worker without a shop still gets the work rows, but neither of the two shop
  // groups.
  return SV.shop ? [...work, selling(), moreForBusiness()] : work;
}
