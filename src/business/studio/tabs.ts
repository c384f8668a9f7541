import type { ShopWork } from '../../server/types';
import type { Html } from '../../shell/markup';
import type { Word } from '../../words';
import type { ProviderProfile } from '../types';
import { stuBookings, stuBookingsLoad } from './bookings';
import { stuChecks } from './checks';
import { drawClosedDays } from './closed-days';
import { sailsBoats, stuFleet } from './fleet';
import { stuItems, stuItemsLoad } from './items';
import { payFields, paySaved, stuLedger, stuPay } from './pay';
import { photoFields, photosSaved, stuPhotos, stuPhotosWire } from './photos';
import { placeFields, stuPlace, stuPlaceWire } from './place';
import { profileFields, stuProfile } from './profile';
import { stuFinLoad, stuSettings } from './settings';
import { STU } from './state';

/** A tab of the studio. */
export interface StudioTab {
  label: Word;
  /** Keys of `completeness` that are mended here: while one is missing, a dot stands behind the label. */
  lacks?: readonly string[];
  /** Who of its staff has it; without this, those who run it. */
  work?: ShopWork;
  /** Whether this business has it; without this, all have. */
  fits?(p: ProviderProfile): boolean;
  markup(p: ProviderProfile): Html;
  /** What its button sends, and what that is answered with. */
  fields?(p: ProviderProfile): Record<string, unknown>;
  saved?(): Html;
  /** What is drawn or loaded once the markup is in its place. */
  drawn?(): void;
}

/** In the order in which they are shown. */
export const STUDIO_TABS: Record<string, StudioTab> = {
  profile: {
    label: 'Profile',
    lacks: ['basics', 'tagline', 'bio', 'contact', 'languages'],
    markup: stuProfile,
    fields: profileFields,
  },
  photos: {
    label: 'Photos',
    lacks: ['logo', 'cover', 'gallery'],
    markup: stuPhotos,
    fields: photoFields,
    saved: photosSaved,
    drawn: stuPhotosWire,
  },
  place: {
    label: 'Location & hours',
    lacks: ['location', 'hours'],
    markup: stuPlace,
    fields: placeFields,
    drawn: stuPlaceWire,
  },
  pay: {
    label: 'Payments',
    work: 'own',
    lacks: ['payout'],
    markup: stuPay,
    fields: payFields,
    saved: paySaved,
    drawn: stuLedger,
  },
  items: { label: 'Items|studio', lacks: ['items'], markup: stuItems, drawn: stuItemsLoad },
  fleet: { label: 'Fleet', fits: sailsBoats, markup: stuFleet },
  bookings: {
    label: 'Bookings',
    work: 'bookings',
    markup: stuBookings,
    drawn: () => {
      if (STU.days) drawClosedDays();
      void stuBookingsLoad();
    },
  },
  checks: { label: 'Licences & checks', markup: stuChecks },
  settings: { label: 'Settings', markup: stuSettings, drawn: stuFinLoad },
};
