/*
 * Lets the team read its levels and change some of them. Each level has its own reader with the
 * choices or the range that it allows, and a change goes through the readers of those names that
 * the body holds. The result is laid over what was set before, and both routes answer with the
 * same page.
 */
import { LARGEST_FILM } from '../../../src/media/film-size';
import type { Levels, LevelsPage } from '../../../src/staff/upkeep/types';
import { admin, allowed, superAdmin } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { oneOf, typedWhole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import type { Town } from '../../store/town';
import { levelsOf } from './levels';

/** The team reads and sets its levels. */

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
    // The mark in the body is compared with the levels as they stand now, so this has to come
    // before they are written.
    stillAs(body, levelsOf(town));
    // Names without a reader are passed over. All readers run before anything is stored, so one
    // that throws leaves the levels as they were.
    const changed = Object.entries(READ).flatMap(([name, read]) =>
      name in body ? [[name, read(body)]] : [],
    );
    // Only levels that were set are kept; levelsOf goes on filling in the others.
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
