import { GALLERY_PHOTOS, GALLERY_VIDEOS } from '../../../src/places/limits';
import type { Levels } from '../../../src/staff/upkeep/types';
import type { Business, Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** What the super admin has set; the rest is as usual. */
    levels?: Partial<Levels>;
  }
}

/** Who of the team edits what, and what can be uploaded. */

const USUAL: Levels = {
  agent_edit: 'unclaimed',
  upload_photo_mb: 12,
  upload_photo_px: 2400,
  upload_gallery_max: GALLERY_PHOTOS,
  upload_video_on: 1,
  upload_video_mb: 60,
  upload_video_max: GALLERY_VIDEOS,
  reviews_booked_only: 1,
};

export const levelsOf = ({ levels }: Town): Levels => ({ ...USUAL, ...levels });

/** Whether agents keep the content of a business: as a rule, until somebody has claimed it. */
export function agentsKeep(town: Town, { owners }: Business): boolean {
  const { agent_edit } = levelsOf(town);
  return agent_edit === 'all' || (agent_edit === 'unclaimed' && !owners.length);
}

/** What is said when a page has all that it may have. */
export const tooMany = (what: 'photos' | 'videos', most: number): string =>
  `${most} ${what} at most — remove one first`;
