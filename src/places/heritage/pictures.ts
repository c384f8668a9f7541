import { img } from '../../server/requests/api';
import type { MediaSlide } from '../types';
import type { SitePhoto, TourSlide } from './types';

/** The address of a picture: uploaded to the town's server, packaged with the app, or anywhere else. */
export const v334Pic = (photo?: Pick<SitePhoto, 'f'>): string => {
  const address = photo?.f ?? '';
  return address.startsWith('/uploads/') ? img(address) : address.replace(/^\/app\//, '');
};

const GROUND = /^#[\da-f]{6}$/i;

/** A walk through a place as the reels show it. */
export const slidesOf = (tour: readonly TourSlide[] = []): MediaSlide[] =>
  tour
    .filter(({ f, v }) => f || v)
    .map(({ f, v, t, d, c, similar, fit, bg = '' }) => ({
      u: f && v334Pic({ f }),
      v: v && img(v),
      t,
      d,
      c,
      sim: similar,
      fit,
      bg: GROUND.test(bg) ? bg : undefined,
    }));
