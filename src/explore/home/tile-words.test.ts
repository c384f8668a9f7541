import { expect, test } from 'vitest';
import { freshTown } from '../../../test/town';
import { tabOf } from '../../places/categories/categories';
import { SV } from '../../server/state';
import { label } from '../../shell/markup';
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
  await town.set({ tiles: { boats, submarines: [['Dive', 'Now']], stay: [['<b>Beds</b>', 'From 1,200']] } });
  await loadTileWords();
  expect(tiles('boats')[0]).toBe(first);

  SV.on = true;
  await loadTileWords();
  expect(tiles('boats')).toEqual([first, 'Sunset dhow / ', third]);
  expect(tiles('stay')).toEqual(['&lt;b&gt;Beds&lt;/b&gt; / From 1,200', ...stays.slice(1)]);
  expect(tabOf('boats')!.chips.map(({ action }) => action)).toEqual(actions);
});
