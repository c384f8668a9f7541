import { K30 } from '../../community/state';
import { tabOf } from '../../places/categories/categories';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { xsRender } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { html } from '../../shell/markup';
import { serverText, wordsChanged } from '../../shell/text/words';

/** The team's words for the first tiles of each tab; an empty title leaves a tile as it is. */
export type TileWords = Record<string, [title: string, line: string][]>;

/** Lays the team's words over the quick tiles. */
export function k30TilesApply(): void {
  for (const [tab, words] of Object.entries(K30.tiles))
    for (const [at, tile] of (tabOf(tab)?.chips ?? []).entries()) {
      const [title, line] = words[at] ?? [];
      if (title) Object.assign(tile, { title: html`${serverText(title)}`, line: html`${serverText(line)}` });
    }
}

/** Reads the team's words once; without them the tiles say what they always say. */
export async function loadTileWords(): Promise<void> {
  if (!SV.on) return;
  const { tiles } = await api<{ tiles?: TileWords }>('GET', 'tiles').catch(() => ({ tiles: undefined }));
  if (!tiles || !Object.keys(tiles).length) return;
  K30.tiles = tiles;
  wordsChanged.push(k30TilesApply);
  k30TilesApply();
  if (XS.mode === 'home' && document.querySelector('.v39-chips')) xsRender();
}
