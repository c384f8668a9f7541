import type { Links } from '../places/sharing/link-table';
import { call } from '../shell/operations-table';
import { rideWith } from './taxi/ride';

/** Two jetties with a hyphen between them; their own names have hyphens too. */
const ROUTE = /^(.+?)-((?:zandrel-|manda-|ras-)?[a-z]+)$/;
const endsOf = (route: string): [from?: string, to?: string] => {
  const [, from, to] = ROUTE.exec(route) ?? [];
  return [from, to];
};

/** In the place of a code: the ride under way, and without one the boats. */
const OWN = '1';

/** What a link to a boat of a fleet may open: the steps in fleet/fleet.ts. */
const FLEET_TABS: Record<string, number> = { papers: 3, crew: 4 };

/** Links to a boat, a ride, and a sail. */
export const links: Links = {
  boat: { open: route => call('openBoat', ...endsOf(route)) },
  /** A flight that is so many minutes late, or 0 again, leads to the time of its boat. */
  ride: {
    needs: 'server',
    known: code => code === OWN || rideWith(code) !== null,
    with: ['late'],
    open: (code, asked) => {
      if (code === OWN) return call('btRideView');
      const late = Number(asked.get('late') ?? Number.NaN);
      return late >= 0 ? call('rideTime', code, late) : call('btRideOpen', code);
    },
  },
  seat: { needs: 'server', account: true, open: code => call('openSeat', code) },
  sail: { needs: 'server', open: token => /^[a-z\d]{6,12}$/.test(token) && call('k23Open', token) },
  /** A sail that waits for a captain. */
  take: { needs: 'server', account: true, open: token => call('k25Capt', token) },
  fleet: {
    needs: 'server',
    account: true,
    business: true,
    with: ['boat', 'tab'],
    open: (_, asked) =>
      call('qzwFleet', undefined, Number(asked.get('boat')) || 0, FLEET_TABS[asked.get('tab') ?? ''] ?? 1),
  },
  'go=captain': {
    needs: 'server',
    account: true,
    open: () => call('openBoat', undefined, undefined, { tab: 'captain' }),
  },
  'go=pass': {
    needs: 'server',
    account: true,
    open: () => call('openBoat', undefined, undefined, { tab: 'pass' }),
  },
  'go=boatsnow': { needs: 'catalogue', open: () => call('v44BoatsNow') },
  'go=arrive': {
    needs: 'catalogue',
    with: ['flight', 'day', 'at'],
    open: (_, asked) => {
      const known = (name: string): string | undefined => asked.get(name) || undefined;
      return call('v44Flight', { flight: known('flight'), day: known('day'), at: known('at') });
    },
  },
};
