import { LARGEST_FILM } from '../../../src/places/limits';
import type { Levels, LevelsPage } from '../../../src/staff/upkeep/types';
import { admin, allowed, superAdmin } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { oneOf, typedWhole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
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
  upload_gallery_max: 12,
  upload_video_on: 1,
  upload_video_mb: 60,
  upload_video_max: 6,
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

/** How each is read. */
const READ: { [K in keyof Levels]: (body: Record<string, unknown>) => Levels[K] } = {
  agent_edit: body => oneOf(body, 'agent_edit', ['unclaimed', 'all', 'none']),
  upload_photo_mb: body => typedWhole(body, 'upload_photo_mb', 1, 12),
  upload_photo_px: body => typedWhole(body, 'upload_photo_px', 400, 6000),
  upload_gallery_max: body => typedWhole(body, 'upload_gallery_max', 1, 60),
  upload_video_on: body => typedWhole(body, 'upload_video_on', 0, 1) as 0 | 1,
  upload_video_mb: body => typedWhole(body, 'upload_video_mb', 1, LARGEST_FILM),
  upload_video_max: body => typedWhole(body, 'upload_video_max', 1, 60),
  reviews_booked_only: body => typedWhole(body, 'reviews_booked_only', 0, 1) as 0 | 1,
};

export const levelsRoutes: Routes = {
  'GET admin/levels': (ask): LevelsPage => {
    allowed(ask, admin);
    return pageOf(ask.town);
  },
  'PATCH admin/levels': (ask): LevelsPage => {
    allowed(ask, superAdmin);
    const { town, body } = ask;
    stillAs(body, levelsOf(town));
    const changed = Object.entries(READ).flatMap(([name, read]) =>
      name in body ? [[name, read(body)]] : [],
    );
    town.levels = { ...town.levels, ...Object.fromEntries(changed) };
    return pageOf(town);
  },
};

const pageOf = (town: Town): LevelsPage => ({
  ...marked(levelsOf(town)),
  server_max_mb: LARGEST_FILM,
  staff: town.people
    .filter(one => one.super || one.role === 'admin' || one.role === 'agent')
    .map(({ name, role, super: highest }) => ({ name, role, super: highest })),
});
