import { K30 } from '../../community/state';
import { type QuickTile, V39_T } from '../../places/categories/category-tabs';
import { type Rows, saveRows } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf } from '../../shell/sheets/sheets';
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

interface Told {
  tiles?: TileWords;
  mark?: string;
}

/** The words that are being changed: without them the others would be lost. */
let known: Told;

/** The team's form for the quick tiles on Explore. */
export const k30TilesTeam = (): Promise<void> =>
  openPage<Told>('tiles', answer => {
    known = answer;
    useTileWords(answer.tiles ?? {});
    return html`${sheetHead(html`Quick tiles`, {
      sub: html`The three tiles under the icons on Explore. Keep each line to two or three words so it stays on one line.`,
    })}<form novalidate ${on('submit', 'k30TilesSave', self)}>${V39_T.filter(({ chips }) => chips.length).map(
      ({ k, n, chips }) => html`<h3>${label(n)}</h3>${chips.map((tile, at) => fields(k, tile, at))}`,
    )}<button class="btn gold wide">Save</button></form>`;
  });

const tabs = () => V39_T.filter(({ chips }) => chips.length);

/** The words of each tile by its place. */
const rowsOf = ({ tiles = {} }: Told): Rows<TileWords[string][number]> =>
  Object.fromEntries(
    tabs().flatMap(({ k, chips }) => chips.map((_, at) => [`${k}-${at}`, tiles[k]?.[at] ?? ['', '']])),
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
    const typed: TileWords = Object.fromEntries(
      tabs().map(({ k, chips }) => [k, chips.map((tile, at) => kept(form, k, tile, at))]),
    );
    const words = await saveRows(
      known,
      rowsOf({ tiles: typed }),
      rowsOf,
      () => ['Title', row => row?.join(' · ')],
      async (rows, mark) => {
        const tiles: TileWords = Object.fromEntries(
          tabs().map(({ k, chips }) => [k, chips.map((_, at) => rows[`${k}-${at}`]!)]),
        );
        return (await api<Told>('POST', 'team/tiles', { tiles, mark })).tiles ?? tiles;
      },
    );
    if (!words) return;
    useTileWords(words);
    closeSheetOf(form);
    toast(html`Saved. Phones show the new words from their next start on.`);
  });
