/*
 * Checks how the team's words come to lie over the quick tiles, with a fresh town for each test.
 * The first test reads words straight from the town, the second opens the team's form, changes one
 * field and saves it. Both judge by the titles and lines that the tiles then carry.
 */
import { expect, test } from 'vitest';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { K30 } from '../../community/state';
import { tabOf } from '../../places/categories/category-tabs';
import { SV } from '../../server/state';
import { label } from '../../shell/markup';
import { addOperations, ready } from '../../shell/operations-table';
import { k30TilesSave, k30TilesTeam } from './team-tiles';
import { loadTileWords } from './tile-words';

const tiles = (tab: string): string[] =>
  tabOf(tab)!.chips.map(({ title, line }) => `${label(title)} / ${label(line)}`);

test('the team’s words lie over the tiles that they name, and change nothing else', async () => {
  const town = freshTown();
  const [first, , third] = tiles('boats');
  const stays = tiles('stay');
  const actions = tabOf('boats')!.chips.map(({ action }) => action);
  const boats = [
    ['', 'Nobody reads this'],
    ['Sunset dhow', ''],
    ['', ''],
    ['A fourth', 'One too many'],
  ];
  // An empty title drops its line as well, a title alone leaves the line empty, and the fourth row
  // finds no tile to lie on.
  await town.set({ tiles: { boats, submarines: [['Dive', 'Now']], stay: [['<b>Beds</b>', 'From 1,200']] } });
  await loadTileWords();
  // With SV.on unset, loadTileWords returns before it asks for anything.
  expect(tiles('boats')[0]).toBe(first);

  SV.on = true;
  await loadTileWords();
  expect(tiles('boats')).toEqual([first, 'Sunset dhow / ', third]);
  expect(tiles('stay')).toEqual(['&lt;b&gt;Beds&lt;/b&gt; / From 1,200', ...stays.slice(1)]);
  expect(tabOf('boats')!.chips.map(({ action }) => action)).toEqual(actions);
});

test('the team changes the words of one tile, and gives it back its own', async () => {
  const town = freshTown();
  await town.set({ tiles: {} });
  Object.assign(SV, { on: true, token: (await town.as('agent@zandrel.example')).token });
  K30.tiles = {};
  openWith();
  addOperations({ teamTiles: ready({ k30TilesTeam, k30TilesSave }) });
  const change = async (field: string, text: string): Promise<void> => {
    await k30TilesTeam();
    const form = document.querySelector<HTMLFormElement>('#sheet form')!;
    form.querySelector<HTMLInputElement>(`[name="${field}"]`)!.value = text;
    await k30TilesSave(form);
  };
  // Only the line is typed. The tile's English title is saved beside it, because a row with an
  // empty title would count as no words at all.
  await change('boats-1-line', 'From 1,500');
  // The others keep their words in every language.
  expect(K30.tiles.boats).toEqual([
    ['', ''],
    ['Sunset sail', 'From 1,500'],
    ['', ''],
  ]);
  expect(tiles('boats')[1]).toBe('Sunset sail / From 1,500');
  // An empty title saves the row as two empty strings, so "From 1,500" goes too.
  await change('boats-1-title', '');
  expect(tiles('boats')[1]).toBe('Sunset sail / Seat or boat');
});
