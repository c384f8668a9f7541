/*
 * Appends groups of rows about packages and licences to the Me tab's groups. The two exported
 * functions take the groups built so far and return them unchanged while nobody is signed in. Rows
 * only name an operation to run; rights decide which rows and groups appear, here in the menu
 * alone.
 */
import type { MeGroup } from '../../me/types';
import { k32Team, modAdmin } from '../../server/account/rights';
import { SV } from '../../server/state';
import { call } from '../../shell/operations-table';

/** What the Me tab offers around ready-made plans and the papers that work needs. */

const myRequests = {
  icon: '🧾',
  title: 'My package requests',
  action: call('k25Mine'),
  sub: 'What you asked for and where it stands',
} as const;

const licenceHelp = {
  icon: '📜',
  title: 'Licence help',
  action: call('k25Lic'),
  sub: 'An agent walks you through getting the licence your work needs',
} as const;

const sailsToTake = {
  icon: '⛵',
  title: 'Sails to take',
  action: call('k25Capt'),
  sub: 'Sails guests started that still need a captain',
} as const;

/**
 * Built at each call, so that `modAdmin()` is asked anew. Without that right the last three
 * entries are `false` and stay in `rows` as such.
 */
const team = (): MeGroup => ({
  title: 'Team',
  rows: [
    {
      icon: '📥',
      title: 'Package requests',
      action: call('k25Reqs'),
      sub: 'Confirm the provider and the total',
    },
    {
      icon: '🪪',
      title: 'Licence help: people to assist',
      action: call('k25LicTeam'),
      sub: 'Move each person to the next step',
    },
    {
      icon: '🔎',
      title: 'Data check',
      action: call('k25Check'),
      sub: 'Listings whose details do not match',
    },
    modAdmin() && {
      icon: '✏️',
      title: 'Licence checklist',
      action: call('k25LicEdit'),
      sub: 'What each trade needs, as confirmed with the county',
    },
    modAdmin() && {
      icon: '🧺',
      title: 'Sample packages: add',
      action: call('k25Samples', 'add'),
      sub: 'Eight sample packages, marked SAMPLE',
    },
    modAdmin() && {
      icon: '🧹',
      title: 'Sample packages: remove',
      action: call('k25Samples', 'remove'),
      sub: 'Takes every sample package away',
    },
  ],
});

/**
 * The two fixed rows come first. An extra row may be `false`, as when `v355Menu` passes its
 * condition for the sails.
 */
const plansAndPapers = (...more: MeGroup['rows']): MeGroup => ({
  title: 'Plans and papers',
  rows: [myRequests, licenceHelp, ...more],
});

/** For businesses and the team. */
export const v355Menu = (groups: MeGroup[]): MeGroup[] =>
  SV.user
    ? [
        ...groups,
        plansAndPapers((SV.shop !== null || k32Team()) && sailsToTake),
        ...(k32Team() ? [team()] : []),
      ]
    : groups;

/**
 * The same group without the sails row and without the team's group, whatever rights the user has.
 */
export const guestPlans = (groups: MeGroup[]): MeGroup[] =>
  SV.user ? [...groups, plansAndPapers()] : groups;
