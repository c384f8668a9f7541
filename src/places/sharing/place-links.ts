import { type Action, call } from '../../shell/operations-table';
import { v30Item } from '../catalogue/find';
import { providerOf } from '../catalogue/providers';
import { movedTo, PL } from '../catalogue/public-places';
import { fullPage } from '../page/full-page';
import { V9_P } from '../pop/areas';
import { smById } from '../village/printed-map';
import { type Link, type Links, withoutSignal } from './link-table';
import type { Wish } from './wish-link';

/** Links to listings, businesses, areas, and to places, lanes and houses of the map. */

const isListed = (id: string): boolean => v30Item(id) !== undefined;

/** A listing by its app id or its server id; when the link names one of its pictures, on its card. */
function listing(id: string, asked: URLSearchParams): Action {
  const item = v30Item(id);
  if (!item) return call('v339Find', id);
  const picture = Number(asked.get('ph'));
  return picture > 0 ? call('openPicture', item.id, picture) : call('xPlace', 'item', item.id);
}

/** The page of a business, or the way there; without signal the card that the phone can make of what it saw last. */
const business: Link = {
  needs: 'server',
  known: slug => withoutSignal() && providerOf(slug) !== undefined,
  with: ['walk'],
  open(slug, asked) {
    if (withoutSignal()) return call('k30FromMap', 'shop', slug);
    return asked.get('walk') === '1' ? call('walkToBusiness', slug) : fullPage('shop', slug);
  },
};

const AREA = 'v9-';

/** Areas have a card on the map; what the heritage book tells of has its page there. */
function area(id: string): Action {
  const { her, topic } = V9_P[id] ?? {};
  return V9_P[id] && !her && !topic ? call('k30V9Pop', id) : call('openArea', id);
}

/** A house or lane of the map; who scanned the plate by its door stands there. */
function building(id: string, asked: URLSearchParams): readonly Action[] {
  const shown = call('bldFly', id.toUpperCase());
  return asked.has('here') ? [shown, call('atPlate', id.toUpperCase())] : [shown];
}

const WISHES: Wish[] = ['buy', 'save', 'follow'];

/** Day and people that come along serve the booking. */
const wish: Link = {
  needs: 'catalogue',
  bare: true,
  with: ['i', 'item', 'biz', 'date', 'n'],
  open(_, asked) {
    const listing = asked.get('i') || asked.get('item') || '';
    const business = asked.get('biz') ?? '';
    return (
      (listing || business) !== '' &&
      call(
        'linkWish',
        WISHES.filter(name => asked.has(name)),
        listing,
        business,
      )
    );
  },
};

const named: Link = { needs: 'catalogue', known: isListed, with: ['ph'], open: listing };

const POINT = /^(-?\d+\.\d+),(-?\d+\.\d+)$/;

/** Latitude and longitude, both with a decimal point. */
function point(value: string): Action | false {
  const [, lat, lng] = POINT.exec(value) ?? [];
  return lat !== undefined && call('flyToPoint', Number(lat), Number(lng));
}

export const links: Links = {
  ...Object.fromEntries(WISHES.map(name => [name, wish])),
  item: named,
  i: named,
  biz: business,
  shop: business,
  place: {
    needs: 'catalogue',
    known: id => id.startsWith(AREA) || isListed(id),
    with: ['ph'],
    open: (id, asked) => (id.startsWith(AREA) ? area(id.slice(AREA.length)) : listing(id, asked)),
  },
  sm: {
    // The team may have moved it.
    needs: 'server',
    known: () => PL.read > 0 || withoutSignal(),
    open: id => (smById(id) || movedTo(id) ? call('flyToShela', id) : call('linkGone')),
  },
  b: { needs: 'town', with: ['here'], open: building },
  ll: { open: point },
  walk: { open: place => call('xDir', v30Item(place)?.name ?? place) },
  event: { needs: 'server', open: id => /^-?[1-9]\d*$/.test(id) && call('evOpen', Number(id)) },
  topic: { needs: 'server', open: slug => call('v336Topic', slug) },
  her: { needs: 'server', open: slug => call('v334Site', slug) },
  'go=heritage': { needs: 'server', open: () => call('v334Hub') },
  'go=history': { needs: 'server', open: () => call('v334History') },
  chat: { needs: 'server', account: true, open: id => Number(id) > 0 && call('chatOpen', Number(id)) },
  plan: {
    bare: true,
    // What it names are listings.
    needs: 'catalogue',
    known: token => !token,
    open: token => (token ? call('v30PlanOpen', token) : call('v30Plan')),
  },
  'go=plan': { needs: 'catalogue', open: () => call('v44Plan') },
  'go=treasure': { open: () => call('openTreasure') },
  code: { open: code => call('scanCode', code) },
};
