/*
 * Draws the same sheet head twice, first in a plain block and then beside an lb-first paragraph,
 * and checks that only the second shows the word "Similar:".
 */
import { expect, test } from 'vitest';
import { openWith } from '../../../test/frame';
import { html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { DB } from '../catalogue/db';
import { installPlaces } from '../install';
import type { CatalogueItem } from '../types';
import { thumbHTML } from './thumb';

openWith(installPlaces);

test('on a large photo the number of listings like it is not taken for that of its photos', () => {
  // Both rooms share category and area, so the group counts two; a single one would get no label.
  const room = (id: string) => ({ id, name: id, cat: 'stay', area: 'Shela' }) as CatalogueItem;
  DB.items = [room('blue'), room('green')];
  const head = sheetHead(html`Blue`, { picture: thumbHTML(DB.items[0]!) });
  draw($('frame'), html`<div>${head}</div><div><p class="lb-first"></p>${head}</div>`);
  // innerText leaves out what styles hide, where textContent would find the word in both.
  const said = [...document.querySelectorAll<HTMLElement>('.x-thumbs')].map(one =>
    one.innerText.includes('Similar:'),
  );
  expect(said).toEqual([false, true]);
});
