/*
 * Runs the shop's shelves in a page, from catalogue items through the feed to the tiles on the
 * sheet. One test goes through three states in order: no items, a shelf with more things than it
 * shows, and a change to another shelf while the sheet is open. The steps share DB.items, the feed
 * built from them, V45.rows and the sheet, so each relies on what the one before left behind.
 */
import { expect, test } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { DB } from '../../places/catalogue/db';
import { dropFeed } from '../../places/feed/feed-state';
import { installPlaces } from '../../places/install';
import type { CatalogueItem } from '../../places/types';
import { $ } from '../../shell/page';
import { isOpen } from '../../shell/sheets/sheets';
import { installExplore } from '../install';
import { V45 } from '../state';
import { k27Shelves } from './shelves';

openWith(installPlaces, installExplore);

/**
 * The name and the number together make the id, so 25 baskets are 25 different entries; without a
 * number it ends in 0, as in "Silver ring-0". The cast lets the other fields of a catalogue item
 * stay out.
 */
const product = (name: string, at = 0): CatalogueItem =>
  ({
    id: `${name}-${at}`,
    name: `${name} ${at}`,
    cat: 'shop',
    price: 100,
    area: 'Shela',
    shop: { name: 'Kona', slug: 'kona' },
  }) as CatalogueItem;

/**
 * Only the things on the chosen shelf match: the rail's buttons stand in the nav and "See all" in
 * the header. The list doesn't follow a redraw, so it has to be asked for anew each time.
 */
const tiles = (): NodeListOf<HTMLElement> => $('sheet')!.querySelectorAll('section > div > button');

test('the shelves show what stands on each of them, thing by thing, and play all of it', async () => {
  DB.items = [];
  // The feed has to go whenever DB.items is replaced, or the shelves could still be filled from
  // the items before.
  dropFeed();
  k27Shelves();
  // With no filled shelf k27Shelves returns right after its toast, before it reaches openSheet.
  expect([isOpen('sheet'), $('toast')!.textContent]).toEqual([false, 'The shelves are empty for now']);

  // 25 baskets are more than the 18 tiles that a shelf draws, so the cut shows; the ring fills a
  // second shelf to change to.
  DB.items = [product('Silver ring'), ...Array.from({ length: 25 }, (_, at) => product('Basket', at))];
  dropFeed();
  k27Shelves('dhow');
  expect([$('sheet')!.querySelector('h3')!.innerText, tiles().length]).toEqual(['Baskets & palm', 18]);
  // The list that plays is not cut with the tiles: all 25 are in it, and a tile's position among
  // the 18 is also its position there.
  expect(V45.rows.k27sh).toHaveLength(25);
  // The rail's button calls k27Shelves again with its own key; as the sheet is open by now, its
  // inside is redrawn instead of a new sheet being opened.
  await press('Jewellery');
  // Polling calls tiles() afresh until the ring is the only tile left, its title followed by its
  // price.
  await expect.poll(() => [...tiles()].map(({ innerText }) => innerText)).toEqual(['Silver ring 0\nKES 100']);
});
