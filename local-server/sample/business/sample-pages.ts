/*
 * Dresses up the pages of businesses that the town already has, then adds a few that sell nothing.
 * Details are laid over a business by its slug, and a slug that the town lacks is passed over in
 * silence. The added businesses get their ids from the town. The function is meant for a new town:
 * a second call would add the quiet ones again.
 */
import { type Business, nextId, type Town } from '../../store/town';

/** What businesses have made of their pages, and those that have made nothing of theirs yet. */

const logo = (name: string): string => `/uploads/logo-${name}.webp`;
/**
 * One name serves both the film and its still picture, so the two files have to be called alike:
 * "sunset-sail" needs a .webm and a .webp.
 */
const film = (name: string, caption: string) => ({
  url: `/uploads/${name}.webm`,
  poster: `/uploads/${name}.webp`,
  caption,
});

/**
 * Only what differs from the business as it stands. The tables are not copied deeply, so a change
 * made in place to a business's socials or videos would also change them here.
 */
const PAGES: Record<string, Partial<Business>> = {
  'salim-and-brothers': {
    logo: logo('brothers'),
    followers: 1284,
    phone: '254700000100',
    email: 'karibu@brothers.example',
    checked_on: '2026-11-18',
    verified: true,
    run_by: { women: false, youth: true },
    socials: {
      website: 'brothers.example',
      instagram: 'https://instagram.example/salimandbrothers',
      youtube: 'https://youtube.example/salimandbrothers',
    },
    videos: [film('sunset-sail', 'Six in the evening, as seen from the kettle')],
  },
  'nyota-sails': { logo: logo('nyota'), followers: 412, checked_on: '2026-12-02' },
  'mwanaidi-and-the-wind': { followers: 968, run_by: { women: true, youth: false } },
  'kahawa-na-keki': {
    logo: logo('coffee'),
    followers: 736,
    phone: '254700000119',
    socials: { instagram: 'https://instagram.example/kahawanakeki' },
  },
  'kikoi-kona': { logo: logo('kikoi'), followers: 203 },
  'fort-lane-house': { logo: logo('door'), followers: 158, email: 'roof@fortlane.example' },
  'donkey-sanctuary': {
    followers: 2310,
    socials: {
      donate: 'https://donkeys.example/give',
      x: 'https://x.example/donkeys',
      website: 'donkeys.example',
    },
  },
  tanvari: { ref: 'float-tanvari', logo: logo('raft'), followers: 541 },
  'afya-bora-clinic': { logo: logo('clinic') },
};

/** They have nothing on sale here. */
const QUIET: (Pick<Business, 'slug' | 'name' | 'kind' | 'category' | 'area'> & Partial<Business>)[] = [
  {
    slug: 'old-lighthouse',
    name: 'The Old Lighthouse',
    kind: 'Lookout',
    category: 'history',
    area: 'Manda',
    lat: -2.29102,
    lng: 40.93114,
    cover: '/img/p/item-kip-beach.webp',
    hours: 'sat-thu 09:00-17:00',
    bio: 'Eighty-eight steps, one lamp, and a keeper who has seen every ship and forgotten none.',
    photo_credit: 'Zandrel photo club · free to use',
  },
  {
    slug: 'sewing-circle',
    name: 'Shela Sewing Circle',
    kind: 'Tailors',
    category: 'service',
    area: 'Shela',
    lat: -2.29218,
    lng: 40.91321,
    phone: '254700000610',
    source: 'owner-agreed',
    run_by: { women: true, youth: false },
    bio: 'Seven machines on one veranda. Bring the cloth in the morning, wear it in the evening.',
  },
  {
    slug: 'fundi-hassan',
    name: 'Fundi Hassan',
    kind: 'Plumber',
    category: 'service',
    area: 'Zandrel Town',
    phone: '254700000611',
  },
];

export function openPages(town: Town): void {
  // Fields named in PAGES win over those that are there, and nested ones such as run_by are
  // replaced whole, not merged. For a slug without an entry the value is undefined, which
  // Object.assign ignores.
  for (const business of town.businesses) Object.assign(business, PAGES[business.slug]);
  // The row is spread last, so it could replace a default such as the status by naming it. None
  // does now, so all three go live without an owner or a WhatsApp number.
  for (const quiet of QUIET)
    town.businesses.push({ id: nextId(town), whatsapp: '', status: 'live', owners: [], ...quiet });
}
