import { K30 } from '../../community/state';
import { type QuickTile, V39_T } from '../../places/categories/category-tabs';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { xsRender } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { html } from '../../shell/markup';
import { serverText, wordsChanged } from '../../shell/text/words';

/** The team's words for the first tiles of each tab; an empty title leaves a tile as it is. */
export type TileWords = Record<string, [title: string, line: string][]>;

type Words = Pick<QuickTile, 'title' | 'line'>;

/** What the tiles say by themselves. */
const own = new Map<QuickTile, Words>();
export function ownWords(tile: QuickTile): Words {
  const known = own.get(tile) ?? { title: tile.title, line: tile.line };
  own.set(tile, known);
  return known;
}

/** Lays the team's words over the quick tiles. */
function k30TilesApply(): void {
  for (const { k, chips } of V39_T)
    for (const [at, tile] of chips.entries()) {
      const [title, line] = K30.tiles[k]?.[at] ?? [];
      Object.assign(
        tile,
        ownWords(tile),
        title && { title: html`${serverText(title)}`, line: html`${serverText(line)}` },
      );
    }
}

/** New words have come. */
export function useTileWords(tiles: TileWords): void {
  K30.tiles = tiles;
  if (!wordsChanged.includes(k30TilesApply)) wordsChanged.push(k30TilesApply);
  k30TilesApply();
  if (XS.mode === 'home' && document.querySelector('.v39-chips')) xsRender();
}

/** Reads the team's words once; without them the tiles say what they always say. */
export async function loadTileWords(): Promise<void> {
  if (!SV.on) return;
  const { tiles } = await api<{ tiles?: TileWords }>('GET', 'tiles').catch(() => ({ tiles: undefined }));
  if (tiles && Object.keys(tiles).length) useTileWords(tiles);
}
