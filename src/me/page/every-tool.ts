import type { ScreenRow } from '../../places/search/screens';
import { inBoth } from '../../places/search/sentence/letters';
import { call } from '../../shell/operations-table';
import { sectionsNow } from '../../shell/quick/first-tiles';
import { xBiz } from '../business-mode';
import type { MeGroup, MeRow } from '../types';
import { menuOf } from './menus';
import { row } from './row';

/** The tiles of the Quick screen, those of a business and of the team too. */
const quickLinks = (): MeGroup[] =>
  sectionsNow().map(({ title = 'All quick links', tiles }) => ({
    title,
    rows: tiles.map(({ icon, name, action }) => row(icon, name, action)),
  }));

/** Two rows with the same are one tool; but a page of the web dashboard serves several jobs. */
const toolOf = ({ action, title }: MeRow): string =>
  JSON.stringify(action[0] === 'v311Dash' ? [action, String(title)] : action);

/** Adds what the search under Me finds to what the search of the whole app does. */
export function withTools(known: readonly ScreenRow[]): ScreenRow[] {
  // The search itself is nothing that it finds, nor is the way home.
  const opened = new Set(
    [call('xSearchOpen'), call('xHome'), ...known.map(([, , open]) => open)].map(open =>
      JSON.stringify(open),
    ),
  );
  const others = everyTool().flatMap(({ rows }) =>
    rows.flatMap((one): ScreenRow[] => {
      if (!one || typeof one.title !== 'string' || opened.has(JSON.stringify(one.action))) return [];
      return [['', one.title, one.action, typeof one.sub === 'string' ? inBoth(one.sub) : '']];
    }),
  );
  return [...known, ...others];
}

/** Whatever the app can do, for the search: this side first, then what only the other side and the Quick screen have. */
export function everyTool(): MeGroup[] {
  const business = xBiz();
  const there = new Set<string>();
  const groups: MeGroup[] = [];
  for (const group of [...menuOf(business), ...menuOf(!business), ...quickLinks()]) {
    const rows = group.rows.filter((one): one is MeRow => !!one && !there.has(toolOf(one)));
    for (const one of rows) there.add(toolOf(one));
    groups.push({ ...group, rows });
  }
  return groups;
}
