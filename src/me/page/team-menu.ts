/*
 * Builds the groups of menu rows for the town's team, each row with an icon, a title, the
 * operation that a tap calls and often a line under it. The groups are functions, so the rights
 * are asked anew whenever a menu is built and not once when the module loads. A row that hangs on
 * a right is written as `right() && row(...)`, which leaves a falsy entry in `rows` for whoever
 * lacks it, so code that goes through the rows has to expect such entries. `officeWork` decides by
 * the same kind of rights about whole groups, while `team` and `teamTools` are handed out without
 * a check of the group itself.
 */
import { k32Team, meIsSuper, modAdmin, svyCan, v9Team } from '../../server/account/rights';
import { call } from '../../shell/operations-table';
import { OFFICE_TOOLS } from '../../shell/quick/office-tools';
import type { MeGroup } from '../types';
import { row } from './row';

/** The tools of the town's team. */

export const team = (): MeGroup => ({
  title: 'Team',
  main: true,
  rows: [
    row('people', 'My vendors', call('v322Vendors'), 'The businesses to visit, one by one'),
    row('check', 'Approve', call('xTeam'), 'Shops, listings and boats waiting'),
    row('plus', 'Add a business', call('agentNew'), 'Creates it with a claim code'),
    k32Team() &&
      row(
        'wind',
        'Storm, or no M-Pesa',
        call('teamStandstill'),
        'Say once that the wind keeps all boats in, or that nobody can pay',
      ),
    row('map', 'Edit the map', call('meStart')),
    modAdmin() && row('gear', 'Clean up', call('v325Clean'), 'The samples, the trash · real data so far'),
  ],
});

/**
 * Nothing here asks whether the person belongs to the team at all; that is left to the caller.
 * Four rows hang on a right of their own. "All content" stands for everybody who gets the group,
 * and only the line under it changes with `modAdmin()`: an admin reads of deleting, the others of
 * hiding.
 */
export const teamTools = (): MeGroup => ({
  title: 'Team tools',
  rows: [
    row('box', 'Delivery rounds', call('v343Rounds'), 'What each round carries, and what is packed'),
    row('brief', 'People I onboarded', call('agentSheet')),
    row('mail', 'Places & fixes from people', call('meReview'), 'What the community added or reported'),
    v9Team() && row('kofia', 'Local hire — HQ', call('hireTeam'), 'Register people, confirm requests, rates'),
    k32Team() && row('dele', 'Shop Zandrel — HQ', call('shopTeam'), 'Antique checks, parcels abroad'),
    row('siwa', 'Events', call('openEvents'), 'Add festivals, races, Maulidi'),
    row(
      'shield',
      'All content',
      call('modOpen'),
      modAdmin()
        ? 'Hide or delete any post, review, listing… (30-day trash)'
        : 'Hide anything that breaks the rules',
    ),
    row(
      'horn',
      'Promotions on Explore',
      call('promoTeam'),
      'The moving banner: festivals, donations, adverts',
    ),
    row('leaf', 'Clean-ups & sounds to check', call('funTeamFun'), 'Approve and they count'),
    row(
      'pin',
      'Add a place to the map',
      call('xTeamPlace'),
      'Clinic, ATM, jetty, shop… live for everyone at once',
    ),
    row('map', 'Places on the map', call('xTeamPlaces'), 'Move, fix or remove pins'),
    row('phone', 'Send an SMS alert', call('xTeamAlert'), 'Fish landed, boat times, events'),
    modAdmin() && row('rosette', 'Make someone an agent', call('xTeamRole')),
    meIsSuper() && row('star', 'Admins', call('xAdmins'), 'Super admin: make or remove admins'),
  ],
});

/** For admins. */
const sampleSails = (): MeGroup => ({
  title: 'Sails|trips',
  rows: [
    row(
      'dhow',
      'Sample sails: add for 3 days',
      call('k23Samples', 'add'),
      'Seven sample sails a day so the pages are not empty. Marked SAMPLE',
    ),
    row('trash', 'Sample sails: remove', call('k23Samples', 'remove'), 'Takes every sample sail away'),
  ],
});

/**
 * No row asks for a right, because `officeWork` builds this group only after `k32Team()` has said
 * yes. Called from another place, it would show all its rows to anybody.
 */
const collections = (): MeGroup => ({
  title: 'Team: collections and community',
  rows: [
    row('doc', 'Collections', call('k27ColTeam'), 'Lists of listings on Explore'),
    row('plan', 'Best months on a card', call('k27BestTeam'), 'The months an owner says are best'),
    row('book', 'Stories to read', call('k27Held'), 'Traveller stories wait here before they show'),
    row('book', 'Posts to read first', call('k30Held')),
    row('plane', 'Airlines', call('k30AirTeam')),
    row('grid', 'Quick tiles', call('k30TilesTeam')),
  ],
});

/**
 * Reached through `officeWork` behind `k32Team()`. The switch for the samples asks for
 * `modAdmin()` as well, so somebody with the first right alone gets four rows and a falsy fifth
 * entry.
 */
const sailsAndLicences = (): MeGroup => ({
  title: 'Team: sails and licences',
  rows: [
    row(
      'coin',
      'Money to send back',
      call('k26Refunds'),
      'Seats given up, and whatever else was paid and has ended',
    ),
    row('doc', 'Licence list', call('k26List'), 'Load the draft and confirm each line with its office'),
    row(
      'rosette',
      'Tourism listings with no licence number',
      call('k26Missing'),
      'Live tourism businesses to follow up',
    ),
    row('scroll', 'County report', call('k26Report'), 'People helped, by trade, and the fees paid'),
    modAdmin() &&
      row(
        'flask',
        'Samples: show or hide',
        call('k26Samples'),
        'One switch for every sample sail and package',
      ),
  ],
});

/**
 * The first three rows are for all who get the group, the last three for `modAdmin()` only. Both
 * sample rows call the same operation and differ just in its argument, `add` or `remove`, so title
 * and argument have to be changed together.
 */
const requestsOfPeople = (): MeGroup => ({
  title: 'Team: requests and papers',
  rows: [
    row('download', 'Package requests', call('k25Reqs'), 'Confirm the provider and the total'),
    row('scroll', 'Licence help: people to assist', call('k25LicTeam'), 'Move each person to the next step'),
    row('search', 'Data check', call('k25Check'), 'Listings whose details do not match'),
    modAdmin() &&
      row(
        'pen',
        'Licence checklist',
        call('k25LicEdit'),
        'What each trade needs, as confirmed with the county',
      ),
    modAdmin() &&
      row(
        'kikapu',
        'Sample packages: add',
        call('k25Samples', 'add'),
        'Eight sample packages, marked SAMPLE',
      ),
    modAdmin() &&
      row(
        'trash',
        'Sample packages: remove',
        call('k25Samples', 'remove'),
        'Takes every sample package away',
      ),
  ],
});

/**
 * Two fixed rows come first, then one for each entry of `OFFICE_TOOLS` in the order of that table,
 * so a tool added there appears here by itself. The entries are read by position: icon, name, what
 * opens, and the line under it.
 */
const planning = (): MeGroup => ({
  title: 'Team: planning and care',
  rows: [
    row('compass', 'Today’s control panel', call('v7Panel'), 'Money, what waits, and whether all runs'),
    row('doc', 'Case file', call('v3Case'), 'Refunds, payments and chat of one booking'),
    ...OFFICE_TOOLS.map(([icon, name, opens, about]) => row(icon, name, opens, about)),
  ],
});

/**
 * The second row carries a list of two calls, `svyStart` ahead of `svyList`, where the first row
 * has `svyStart` alone. Keep that order when changing it. `officeWork` asks `svyCan()` for this
 * group, apart from the rights of the other groups.
 */
const survey = (): MeGroup => ({
  title: 'Map survey',
  rows: [
    row(
      'pin',
      'Walk & map Shela',
      call('svyStart'),
      'Exact GPS points, building outlines, door & inside photos, trees',
    ),
    row('doc', 'What we recorded', [call('svyStart'), call('svyList')]),
    row('download', 'Export everything', call('svyExport'), 'GeoJSON + photos, for the drawn map'),
  ],
});

/** What is for some of them only. */
export const officeWork = (): MeGroup[] => [
  ...(k32Team() ? [planning(), collections(), sailsAndLicences(), requestsOfPeople()] : []),
  ...(modAdmin() ? [sampleSails()] : []),
  ...(svyCan() ? [survey()] : []),
];
