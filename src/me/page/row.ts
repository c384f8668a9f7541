import { webBase } from '../../places/sharing/links';
import { type Action, call } from '../../shell/operations-table';
import type { MeRow } from '../types';

/** One row of the menus: the name of its icon, its title, what a tap does, and a line under it. */
export const row = (
  icon: string,
  title: MeRow['title'],
  action: MeRow['action'],
  sub?: MeRow['sub'],
): MeRow => ({ icon, title, action, sub });

/** A page of the town's own web site. */
export const webPage = (path: string): Action => call('openExt', `${webBase()}/${path}/`);
