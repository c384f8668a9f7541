/*
 * Maps the names of links to calls of app operations, so that a link ends on the matching screen.
 * Each entry says what it needs (the server, an account, sometimes a business) and which extra
 * parameters it reads. Its `open` turns the link's value and those parameters into a call, or
 * gives false where the value fits nothing known.
 */
import type { Links } from '../places/sharing/link-table';
import { type Action, call } from '../shell/operations-table';
import type { DashboardScreen } from './types';

/** What a tab of the web dashboard does, done in the app. */
const IN_APP: Record<DashboardScreen, Action> = {
  till: call('v350Biz', 'rec'),
  trips: call('v5Today'),
  tasks: call('v331Today'),
  inbox: call('chatList'),
  ads: call('v3Promo'),
  tools: call('v3Week'),
  money: call('studioOpen', undefined, 'pay'),
  extras: call('v5Refs'),
  rules: call('v5Pol'),
};

/** Links from the notes to a business: to its studio, a booking in it, and a listing. */
export const links: Links = {
  studio: {
    needs: 'server',
    account: true,
    business: true,
    with: ['tab', 'booking'],
    // A booking outweighs a tab: with both in the link, the booking opens and the tab is ignored.
    open: (_, asked) => {
      const code = asked.get('booking');
      return code
        ? call('stuBooking', undefined, code)
        : call('studioOpen', undefined, asked.get('tab') ?? '');
    },
  },
  dash: {
    needs: 'server',
    account: true,
    // A plain lookup would also find inherited names: `toString` would give a function instead of
    // an action.
    open: tab => Object.hasOwn(IN_APP, tab) && IN_APP[tab as DashboardScreen],
  },
  'go=licence': { needs: 'server', account: true, open: () => call('k25Lic') },
  'go=today': { needs: 'server', account: true, open: () => call('v331Today') },
  'go=week': { needs: 'server', account: true, open: () => call('v3Week') },
  'go=grow': { needs: 'server', account: true, open: () => call('v3Tiers') },
  'go=landed': { needs: 'server', account: true, open: () => call('v3Landed') },
  'go=board': { needs: 'server', account: true, open: () => call('k21Board') },
  listing: {
    needs: 'server',
    account: true,
    with: ['step'],
    open(id, asked) {
      const at = asked.get('step') ?? '';
      // Anything but one digit from 1 to 9 leaves the step out, and the listing still opens: "3"
      // gives 3, "12" gives undefined.
      const step = /^[1-9]$/.test(at) ? Number(at) : undefined;
      // "42" opens listing 42, while "0", "042" and "4x" give false.
      return /^[1-9]\d*$/.test(id) && call('qzwOpen', { id: Number(id), step });
    },
  },
};
