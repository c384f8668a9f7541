import type { Word } from '../../words';
import type { SailKind } from '../types';

interface Kind {
  name: Word;
  icon: string;
  /** In the title of a listing that offers it. */
  listing: RegExp;
  /** When such a sail leaves as a rule. */
  at: string;
}

export const K23_K: Record<SailKind, Kind> = {
  sunset: { name: 'Sunset sail', icon: 'sunset', listing: /sunset|jioni/i, at: '16:45' },
  snorkel: { name: 'Snorkelling', icon: 'buoy', listing: /snorkel|reef|dolphin/i, at: '09:00' },
  fishing: { name: 'Fishing', icon: 'fish', listing: /fish|uvuvi/i, at: '06:00' },
  lunch: {
    name: 'Boat lunch',
    icon: 'palm',
    listing: /lunch|bbq|barbecue|picnic|feast on/i,
    at: '11:30',
  },
  day: {
    name: 'Boat day',
    icon: 'dhow',
    listing: /full.?day|day trip|island hop|beach day/i,
    at: '09:00',
  },
  voyage: {
    name: 'Voyages',
    icon: 'globe',
    listing: /kiwayu|zanzibar|pate|siyu|voyage|expedition/i,
    at: '07:00',
  },
};

export const isKind = (kind: string): kind is SailKind => Object.hasOwn(K23_K, kind);

/** Where a sail can start: names, not the jetties of the boat taxi. */
export const K23_J = ['Shela jetty', 'Kasa Beach Hotel', 'Zandrel town jetty', 'Manda jetty'];
