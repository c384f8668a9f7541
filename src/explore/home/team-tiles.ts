import { K30 } from '../../community/state';
import { type QuickTile, V39_T } from '../../places/categories/categories';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { ownWords, type TileWords, useTileWords } from './tile-words';

/** The team gives the quick tiles of Explore other words. */

const PARTS = ['title', 'line'] as const;
type Part = (typeof PARTS)[number];
const LONGEST: Record<Part, number> = { title: 22, line: 24 };
const NAMES: Record<Part, Word> = { title: 'Title', line: 'Short line' };

/** The words of a tile in English, from which each phone makes its own. */
const english = (tile: QuickTile, part: Part): string => String(ownWords(tile)[part]).replace(/\|.*/, '');

/** What the fields begin with: the team's words as they were written, else those of the tile. */
const shown = (tab: string, tile: QuickTile, at: number): Record<Part, string> => {
  const [title, line = ''] = K30.tiles[tab]?.[at] ?? [];
  if (title) return { title, line };
  const own = ownWords(tile) as Record<Part, Word>;
  return { title: k29T(own.title), line: k29T(own.line) };
};

const place = (tab: string, at: number, part: Part): string => `${tab}-${at}-${part}`;

const fields = (tab: string, tile: QuickTile, at: number): Html => {
  const words = shown(tab, tile, at);
  return html`<div class="two-fields">${PARTS.map(
    part =>
      html`<label class="field">${label(NAMES[part])}<input name="${place(tab, at, part)}" value="${words[part]}" maxlength="${LONGEST[part]}" autocomplete="off" dir="auto"></label>`,
  )}</div>`;
};

export const k30TilesTeam = (): void =>
  openSheet(
    html`${sheetHead(html`Quick tiles`, {
      sub: html`The three tiles under the icons on Explore. Keep each line to two or three words so it stays on one line.`,
    })}<form novalidate ${on('submit', 'k30TilesSave', self)}>${V39_T.filter(({ chips }) => chips.length).map(
      ({ k, n, chips }) => html`<h3>${label(n)}</h3>${chips.map((tile, at) => fields(k, tile, at))}`,
    )}<button class="btn gold wide">Save</button></form>`,
  );

/** What is to be kept of a tile. Whoever changes nothing leaves it as it is, in every language. */
function kept(form: HTMLFormElement, tab: string, tile: QuickTile, at: number): TileWords[string][number] {
  const before = shown(tab, tile, at);
  const now = { title: typed(form, place(tab, at, 'title')), line: typed(form, place(tab, at, 'line')) };
  const team = K30.tiles[tab]?.[at];
  if (now.title === before.title && now.line === before.line) return team ?? ['', ''];
  if (!now.title) return ['', ''];
  const word = (part: Part): string =>
    !team?.[0] && now[part] === before[part] ? english(tile, part) : now[part];
  return [word('title'), word('line')];
}

export const k30TilesSave = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'boats-0-title', async () => {
    const tiles: TileWords = Object.fromEntries(
      V39_T.filter(({ chips }) => chips.length).map(({ k, chips }) => [
        k,
        chips.map((tile, at) => kept(form, k, tile, at)),
      ]),
    );
    const answer = await api<{ tiles?: TileWords }>('POST', 'team/tiles', { tiles });
    useTileWords(answer.tiles ?? tiles);
    closeSheetOf(form);
    toast(html`Saved. Phones show the new words from their next start on.`);
  });
