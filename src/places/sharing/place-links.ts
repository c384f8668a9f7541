import { SV } from '../../server/state';
import { call } from '../../shell/operations-table';
import { v30Item } from '../catalogue/find';
import { providerOf } from '../catalogue/providers';
import { smById } from '../village/printed-map';
import { firstAnswer, type Link, type Links } from './link-table';

/** Links to listings, businesses, areas, and to places, lanes and houses of the map. */

const isListed = (id: string): boolean => v30Item(id) !== undefined;

/** Without signal the phone knows some by itself. */
const business: Link = {
  needs: 'server',
  known: slug => firstAnswer.came && !SV.on && providerOf(slug) !== undefined,
  with: ['walk'],
  open: (slug, asked) => call('openBusiness', slug, asked.get('walk') === '1'),
};

const AREA = 'v9-';

export const links: Links = {
  item: {
    needs: 'catalogue',
    known: isListed,
    with: ['ph'],
    open: (id, asked) => call('openListing', id, Number(asked.get('ph'))),
  },
  biz: business,
  shop: business,
  place: {
    needs: 'catalogue',
    known: id => id.startsWith(AREA) || isListed(id),
    with: ['ph'],
    open: (id, asked) =>
      id.startsWith(AREA)
        ? call('openArea', id.slice(AREA.length))
        : call('openListing', id, Number(asked.get('ph'))),
  },
  sm: { open: id => (smById(id) ? call('flyToShela', id) : call('linkGone')) },
  b: { needs: 'town', with: ['here'], open: id => call('bldFly', id.toUpperCase()) },
  walk: { open: place => call('xDir', v30Item(place)?.name ?? place) },
  event: { needs: 'server', open: id => Number(id) > 0 && call('evOpen', Number(id)) },
  topic: { needs: 'server', open: slug => call('v336Topic', slug) },
  her: { needs: 'server', open: slug => call('v334Site', slug) },
  'go=heritage': { needs: 'server', open: () => call('v336Her') },
  'go=history': { needs: 'server', open: () => call('v334History') },
  chat: { needs: 'server', account: true, open: id => Number(id) > 0 && call('chatOpen', Number(id)) },
  plan: { bare: true, open: () => call('v30Plan') },
  'go=plan': { needs: 'catalogue', open: () => call('v44Plan') },
  'go=treasure': { open: () => call('openTreasure') },
  code: { open: code => call('scanCode', code) },
};
