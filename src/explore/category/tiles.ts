/*
 * Collects the quick tiles of a category and draws them in one of two shapes. Categories in
 * IN_GRID get a block of tiles with a line of text each; for the others tileCircles returns bare
 * circles, to stand among the groups. Both take their tiles from tilesOf, which prefers the table
 * here and falls back on the chips of the category's tab. Among the circles a tile that opens the
 * date search is sent through v341When instead, so that the area and text already in the form go
 * along.
 */
import './groups.css';
import { type QuickTile, tabOf, tile } from '../../places/categories/category-tabs';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';

/** What people do most in a category, one tap away. */

const TILES: Record<string, QuickTile[]> = {
  boats: [
    tile('boat', 'Boat taxi', 'Cross now', call('openBoat')),
    tile('sunset', 'Sunset sail', 'A seat or the boat', call('k23Sail', 'sunset')),
    tile('people', 'Shared sails', 'Join one today', call('k23Today')),
    tile('clock', 'Boats now', 'Next departures', call('v44BoatsNow')),
    tile('dhow', 'Hire a boat', 'By the hour or day', call('xBoatHire')),
    tile('buoy', 'Snorkelling', 'Reef and sandbank', call('k23Sail', 'snorkel')),
    tile('fish', 'Fishing', 'Line or deep sea', call('k23Sail', 'fishing')),
    tile('palm', 'Boat lunch', 'On the sandbank', call('k23Sail', 'lunch')),
    tile('scroll', 'Boat day', 'Several stops', call('k23Day')),
    tile('plane', 'Airport boat', 'Meet my flight', call('v44Flight')),
    tile('globe', 'Voyages', 'Days at sea', call('k23Voy')),
    tile('tide', 'Tide today', 'High and low', call('openTide')),
    tile('kikapu', 'Saved sails', 'Kept for later', call('k23Saved')),
  ],
  her: [
    tile('history', 'Timeline', 'From the first towns to today', call('v334History')),
    tile('fort', 'All sites', 'Towns, forts, mosques, ruins', call('v336Her')),
  ],
  svc: [
    tile('people', 'Find a person', 'Registered local help', call('hireOpen')),
    tile('bell', 'Help now', 'Someone free right now', call('v329Callout')),
  ],
};

/** Pages with tiles of their own; on the others they lead the groups. */
const IN_GRID = ['boats', 'shop', 'her'];

/** The quick ways into a category. */
export const tilesOf = (category: string): QuickTile[] => [
  ...(category === 'exp'
    ? [tile('dhow', 'On the water', 'All boat activities', call('v341Home', 'boats'))]
    : []),
  ...(TILES[category] ?? tabOf(category)?.chips ?? []),
];

/**
 * Gives false, not an empty frame, when there is nothing to draw. That happens for a category
 * outside IN_GRID, such as svc, although TILES has two entries for it: those come out of
 * tileCircles. It also happens for one inside it without tiles: shop has no entry in TILES, so it
 * depends on the chips of its tab. A category added to IN_GRID moves its tiles here and empties
 * its circles in the same step.
 */
export function k23Tiles(category: string): Html | false {
  const tiles = IN_GRID.includes(category) ? tilesOf(category) : [];
  return (
    tiles.length > 0 &&
    html`<div class="k11cats fits circles">${tiles.map(
      ({ icon, title, line, action }) =>
        html`<button ${tap(action)}><i>${ki(icon)}</i><b>${label(title)}</b><small>${label(line)}</small></button>`,
    )}</div>`
  );
}

/** On a page with a search form, days are picked with all else that the form says. */
const fromPage = (category: string, action: Action): Action =>
  action[0] === 'v42Search' ? call('v341When', category) : action;

/** The same among the circles of the groups. */
export const tileCircles = (category: string): Html[] =>
  IN_GRID.includes(category)
    ? []
    : tilesOf(category).map(
        ({ icon, title, action }) =>
          html`<button class="k11do" ${tap(fromPage(category, action))}><i>${ki(icon)}</i><b>${label(title)}</b></button>`,
      );
