import type { PublicPlace } from '../src/places/types';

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
export const KNOWN: Record<string, Pick<PublicPlace, 'phone' | 'about' | 'visit' | 'photos'>> = {
  'Seafront Pharmacy': { phone: '254700000301' },
  'Mwarobaini Pharmacy': { phone: '254700000302' },
  'Zandrel Hospital': { phone: '254700000303' },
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
  'Shela jetty': { photos: ['/img/p/item-trn-0002.webp'] },
};
