import type { PublicPlace } from '../../../src/places/types';
import type { BuildingLook } from '../../../src/town/types';

/** When places of a kind are open. */
export const KIND_HOURS: Record<string, string> = {
  Pharmacy: '08:00-21:00',
  Hospital: '24 hours',
  Clinic: 'mon-sat 08:00-17:00',
  Bank: 'mon-fri 08:30-16:00',
  Police: '24 hours',
  Market: '06:00-14:00',
  'Post office': 'mon-fri 08:00-17:00',
  'Government office': 'mon-fri 08:00-16:00',
  Museum: 'sat-thu 08:00-18:00',
  Fort: 'sat-thu 08:00-18:00',
  Restaurant: '11:00-22:00',
};

/** What the team found out about single places, by their names. */
export const KNOWN: Record<
  string,
  Pick<PublicPlace, 'kind' | 'phone' | 'about' | 'visit' | 'photos' | 'shop'>
> = {
  'Seafront Pharmacy': { phone: '254700000301' },
  'Mwarobaini Pharmacy': { phone: '254700000302' },
  'Zandrel Hospital': { phone: '254700000303', shop: { slug: 'zandrel-hospital', claimed: true } },
  'Dune Lane Clinic': { phone: '254700000304' },
  'Town Market': {
    about: 'Mangoes at the front, fish at the back, news everywhere. The good tomatoes are gone by eight.',
    visit: 'Bring small notes and your own bag.',
    photos: ['/img/p/item-food-swahili-mama.webp'],
  },
  'Takwa Ruins': {
    about:
      'A town of coral stone that went quiet four hundred years ago. The mosque still faces north, the baobabs face wherever they like.',
    visit: 'Come within two hours of high tide, or the boat sits in the mud with you.',
    photos: ['/img/p/her-takwa-ruins.webp', '/img/p/item-hist-takwa.webp'],
  },
  'Shela Beach': {
    about: 'Twelve kilometres of sand and, after the first two, nobody.',
    visit: 'No shade past the fort house: take water and a hat.',
    photos: ['/img/p/item-kip-beach.webp'],
  },
  'Shela jetty': { kind: 'Jetty', photos: ['/img/p/item-trn-0002.webp'] },
};

/** What people have told about houses and lanes, by their numbers on the map. */
export const LOOKS: Record<string, BuildingLook> = {
  'S-1': {
    name: 'Njia ya Msikiti',
    desc: 'From the jetty up to the Friday Mosque. Shoulders covered, please.',
  },
  'S-2': { name: 'Njia ya Pwani', desc: 'The long way to town, with your feet in the water at high tide.' },
  'S-7': { name: 'Njia ya Punda', desc: 'Donkeys have the right of way, and they know it.' },
  'S-20': { name: 'Njia ya Mchanga', desc: 'It ends in the dunes, and so will you.' },
  'L-56': { name: 'Njia Kuu', desc: 'Every errand in town begins or ends here.' },
  'L-60': { name: 'Njia ya Bandari', desc: 'Along the harbour wall. Mind the ropes.' },
  'L-62': { name: 'Njia ya Wafumaji', desc: 'The weavers’ lane; two looms are still at work.' },
  S506: {
    name: 'Nyumba ya Mkunazi',
    desc: 'Built around its jujube tree, which is older than the house and drops fruit on every guest.',
    mood: 'Old Swahili coral house',
    roof: '#e8dcc0',
    garden: true,
    terrace: true,
    photos: ['/img/p/item-stay-shella-banda.webp'],
  },
  S264: {
    name: 'Blue Shutters',
    desc: 'Carved door, blue shutters, bougainvillea over the wall.',
    mood: 'Whitewashed, with a makuti roof',
    makuti: true,
    wall: '#dbe9f2',
  },
  S753: { name: 'The Pool House', mood: 'Modern villa', pool: true, roof: '#f3f0e8' },
  L1189: {
    name: 'Nyumba ya Kadhi',
    desc: 'The judge’s house. People still lower their voices when they pass.',
    mood: 'Old Swahili coral house',
    roof: '#d9c7a0',
    terrace: true,
  },
  L576: {
    name: 'Old Customs Store',
    desc: 'Smells of cloves after rain, a hundred years on.',
    garden: false,
  },
};

/** The houses of businesses, by their numbers on the map. */
export const HOUSES: Record<string, string> = {
  'jiko-la-majirani': 'L1817',
  'soko-fishermen': 'L1795',
  'zandrel-house': 'L1517',
  'two-lanes-banda': 'S1107',
  'upepo-guest-house': 'S997',
  'kahawa-na-keki': 'L1624',
  'makaa-grill': 'L1794',
  'juma-the-carver': 'L2043',
  'kikoi-kona': 'S672',
  'mama-viungo': 'L668',
  'roof-gallery': 'L1032',
  'four-keys': 'S367',
};
