import type { ClosedDays } from '../places/types';
import { type Name, onePhoto, photosText } from '../server/changed/changed';
import { nice } from '../shell/calendar/dates';
import { stuLocal } from '../shell/text/phone';

/** What several people of a business, and the team, may have changed at once in its profile. */
export const PROFILE_NAMES: Record<string, Name<never>> = {
  name: 'Business name',
  kind: 'What it is',
  category: 'Category',
  subcategory: false,
  tagline: 'Tagline',
  bio: 'Your story',
  languages: 'Languages you speak',
  amenities: 'Good to know',
  phone: ['Phone', stuLocal],
  whatsapp: ['WhatsApp', stuLocal],
  email: 'Email',
  socials: ['Links', (links: object) => Object.values(links).join(', ')],
  gallery: ['Photos', photosText],
  logo: ['Logo', onePhoto],
  cover: ['Cover', onePhoto],
  lat: ['Location', (lat: number | null) => lat?.toFixed(5)],
  lng: false,
  building: 'Building',
  area: 'Area',
  hours: 'Opening hours',
  closures: [
    'Closed days',
    (days: ClosedDays[]) =>
      days.map(({ from, to }) => (from === to ? nice(from) : `${nice(from)} – ${nice(to)}`)).join(', '),
  ],
};
