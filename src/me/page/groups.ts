/*
 * Supplies the base groups of the Me tab for a guest and for a business or the team, each through
 * a hook point with a name, a builder and a list of step names. The builders run when the hook
 * point is called and read SV and QZV then, so signing in or choosing a shop shows at the next
 * call. Rows that do not apply are left as false or null for drawGroups to filter out. The live
 * row is shared by both sides.
 */
import { meIsTeam, modAdmin } from '../../server/account/rights';
import { SV } from '../../server/state';
import { hookPoint } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { QZV } from '../../town/living/state';
import { xMeBookings } from '../trips/bookings';
import type { MeGroup, MeRow } from '../types';

/** Being found on the map; it says so while it lasts. */
const live = (): MeRow | false =>
  SV.on &&
  SV.user !== null && {
    icon: QZV.me?.seen ? '🟢' : '📍',
    title: 'Live on the map',
    action: call('openLiveSheet'),
    sub: QZV.me?.seen ? WHO[QZV.me.vis]() : 'Let friends and family find you, or show your shop on duty',
  };

/**
 * Picked by QZV.me.vis, and only while the person is seen. live() calls the entry without checking
 * that it exists, so a further kind of visibility needs its own entry. Standing below live() does
 * no harm, as it is read only when live() runs.
 */
const WHO = {
  friends: () => html`Your friends can see you · stops by itself`,
  public: () => html`Everyone can see your shop · stops by itself`,
};

/** What the Me tab offers, as groups of rows. Features add theirs by steps. */

const yourTrips = (): MeGroup => ({
  title: 'Your trips',
  main: true,
  rows: [
    { icon: '🗓', title: 'My trips', action: call('v42Trips', 0), sub: 'Bookings, tickets, tips and reviews' },
    { icon: '♡', title: 'Saved|list', action: call('v30Saved'), sub: 'Places, listings and businesses' },
    SV.user && {
      icon: '💬',
      title: 'Messages',
      action: call('chatList'),
      sub: 'With businesses — your number stays private',
    },
    live(),
    { icon: '🔔', title: 'Alerts', action: call('openAlerts') },
  ],
});

/**
 * Only the profile row asks for somebody signed in; help and settings must stay reachable without
 * an account. Signed out, the list gives four rows, signed in five.
 */
const settingsAndHelp = (): MeGroup => ({
  title: 'Settings & help',
  main: true,
  rows: [
    {
      icon: '⚙️',
      title: 'Settings',
      action: call('v42Settings'),
      sub: 'Language, currency, text size, reminders',
    },
    SV.user && { icon: '✏️', title: 'Edit profile', action: call('xProfileEdit') },
    { icon: '🆘', title: 'Emergency & SOS', action: call('openSOS') },
    { icon: '💬', title: 'WhatsApp Marhalo Zandrel', action: call('waChat') },
    {
      icon: 'ℹ️',
      title: 'Is my app up to date?',
      action: call('v343About'),
      sub: 'The app and the server, side by side',
    },
  ],
});

/**
 * Not marked main, unlike the two groups before it. The plus sign is added here, so the stored
 * phone number is expected without one; an account that has none gets the invitation to add it
 * instead.
 */
const manageAccount = (): MeGroup => ({
  title: 'Manage account',
  rows: [
    SV.user && {
      icon: '📱',
      title: 'Phone number',
      action: call('carePhone'),
      sub: SV.user.phone ? html`+${SV.user.phone}` : 'Add yours — checked by SMS',
    },
    {
      icon: '🔒',
      title: 'Privacy & your data',
      action: call('carePrivacy'),
      sub: 'Policy, terms, download or delete',
    },
  ],
});

/** The groups of a guest. */
export const v322MeGuest = hookPoint(
  'v322MeGuest',
  (): MeGroup[] => [xMeBookings(), yourTrips(), settingsAndHelp(), manageAccount()],
  [
    'marhalo points',
    'work',
    'at sea',
    'deliveries',
    'help now',
    'done right',
    'all guest tools',
    'care',
    'zandrel life',
    'more in zandrel',
    'find',
    'my trip',
    'plans and papers',
  ],
);

/**
 * Gets only the name, since the rows find the business through their own actions. v322MeBiz calls
 * it when SV.shop is set, and its group then comes before that of the team.
 */
const business = (name: string): MeGroup => ({
  title: html`${name}`,
  main: true,
  rows: [
    {
      icon: '🧺',
      title: 'My listings',
      action: call('v322Listings'),
      sub: 'Add, edit, drafts, photos, prices, closed days',
    },
    { icon: '🗓', title: 'Bookings', action: call('studioOpen', '', 'bookings'), sub: 'Today and coming up' },
    {
      icon: '💰',
      title: 'Money|earned',
      action: call('webDashboard', 'money'),
      sub: 'What you earned and payouts',
    },
    {
      icon: '👤',
      title: 'Business profile',
      action: call('studioOpen', '', 'profile'),
      sub: 'Name, about, hours, payments, photos',
    },
    live(),
    {
      icon: '👥',
      title: 'Are you a group?',
      action: call('v343GroupSet'),
      sub: 'A women’s group, a youth group or a co-operative',
    },
  ],
});

/**
 * The check for membership lies with v322MeBiz, which adds this group only if meIsTeam() holds;
 * cleaning up asks for modAdmin() besides. A team member with a chosen shop gets both groups, and
 * somebody with neither an empty base list.
 */
const team = (): MeGroup => ({
  title: 'Team',
  main: true,
  rows: [
    {
      icon: '👥',
      title: 'My vendors',
      action: call('v322Vendors'),
      sub: 'The businesses to visit, one by one',
    },
    { icon: '✅', title: 'Approve', action: call('xTeam'), sub: 'Shops, listings and boats waiting' },
    { icon: '＋', title: 'Add a business', action: call('agentNew'), sub: 'Creates it with a claim code' },
    { icon: '🗺', title: 'Edit the map', action: call('meStart') },
    modAdmin() && {
      icon: '🧹',
      title: 'Clean up',
      action: call('v325Clean'),
      sub: 'The samples, the trash · real data so far',
    },
  ],
});

/** The groups of a business and of the team. */
export const v322MeBiz = hookPoint(
  'v322MeBiz',
  (): MeGroup[] => [...(SV.shop ? [business(SV.shop.name)] : []), ...(meIsTeam() ? [team()] : [])],
  [
    'selling',
    'work',
    'at sea',
    'deliveries',
    'more for your business',
    'grow and tidy',
    'all business tools',
    'plans and papers',
    'best months',
    'extras',
  ],
);
