import type { Links } from '../places/sharing/link-table';
import { SV } from '../server/state';
import { call } from '../shell/operations-table';

/** Links from the notes to a business: to its studio, a booking in it, and a listing. */
export const links: Links = {
  studio: {
    needs: 'server',
    account: true,
    with: ['tab', 'booking'],
    open: (slug, asked) => {
      const as = slug === SV.shop?.slug ? '' : slug;
      const code = asked.get('booking');
      return code ? call('stuBooking', as, code) : call('studioOpen', as, asked.get('tab') ?? '');
    },
  },
  'go=today': { needs: 'server', account: true, open: () => call('v331Today') },
  'go=week': { needs: 'server', account: true, open: () => call('v3Week') },
  'go=board': { needs: 'server', account: true, open: () => call('k21Board') },
  listing: {
    needs: 'server',
    account: true,
    open: id => /^[1-9]\d*$/.test(id) && call('qzwOpen', { id: Number(id) }),
  },
};
