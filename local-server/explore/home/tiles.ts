/*
 * Hands out the words of the quick tiles and lets the team replace them. Both routes work on one
 * map from tab to pairs of title and line.
 */
import type { TileWords } from '../../../src/explore/home/tile-words';
import { allowed, team } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { type Fields, record, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';

declare module '../../store/town' {
  interface Town {
    /** The team's words for the quick tiles. */
    tiles: TileWords;
  }
}

/** Each tab has three tiles; an empty title leaves one its own words. */
const TILES = 3;

/**
 * The pair is given field names because text reads its values by name.
 */
function pair(sent: unknown): TileWords[string][number] {
  if (!Array.isArray(sent)) return refuse(400, 'Each tile has a title and a short line');
  const [title, line] = sent as unknown[];
  const fields: Fields = { title, line };
  return [text(fields, 'title'), text(fields, 'line')];
}

export const tileRoutes: Routes = {
  'GET tiles': ({ town }): { tiles: TileWords } => marked({ tiles: town.tiles }),
  'POST team/tiles': (ask): { tiles: TileWords } => {
    allowed(ask, team);
    stillAs(ask.body, { tiles: ask.town.tiles });
    const sent = Object.entries(record(ask.body, 'tiles'));
    // The new map replaces the old one whole, so a tab that is not sent loses its words. It is
    // built before it is assigned: a refused tile leaves the old map standing. Of four tiles sent
    // for a tab, the fourth is dropped.
    ask.town.tiles = Object.fromEntries(
      sent.map(([tab, tiles]) => [
        tab,
        Array.isArray(tiles) ? tiles.slice(0, TILES).map(pair) : refuse(400, 'Each tab has a list of tiles'),
      ]),
    );
    return { tiles: ask.town.tiles };
  },
};
