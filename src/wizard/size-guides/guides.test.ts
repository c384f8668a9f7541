/*
 * Runs the size guide window and the listing wizard against a test town, pressing buttons by their
 * labels and then asking the server what it holds. The page and the direct requests share one
 * captain's token, so a request can change the guides behind the open window. The first test
 * carries one guide from a failed read through saving and merging to a product's page, each step
 * building on the last. The second starts from a new listing and comes back to it.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import type { SizeGuide } from '../../places/types';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { installWizard } from '../install';
import type { SizeGuides } from './types';

openWith(installServer, installPlaces, installWizard);

test('charts that could not be read cannot be saved over, and buyers read the one of their product', async () => {
  const town = freshTown();
  const captain = await town.as('captain@zandrel.example');
  SV.token = captain.token;
  await svInit();
  await town.fail({ path: 'provider/size-guides', status: 503, error: 'Out of order' });
  await run(call('qzwGuides'));
  await vi.waitFor(() => expect($('qzwB')).toHaveTextContent('Out of order'));
  expect($('qzwF')!.textContent).toBe('Close');
  await town.mend();
  await run(call('qzwGuides'));
  await press('My own');
  await press('Column');
  // Six inputs are three headings and one row of three, in document order, so the texts below fill
  // the headings first.
  const cells = await vi.waitFor(() => {
    const all = [...document.querySelectorAll<HTMLInputElement>('.sg-t input')];
    expect(all).toHaveLength(6);
    return all;
  });
  for (const [i, text] of ['Size', 'Long', 'Wide', 'M', '40', '30'].entries()) {
    cells[i]!.value = text;
    // Setting `value` from a script fires no event, so the typing has to be announced by hand.
    cells[i]!.dispatchEvent(new Event('input', { bubbles: true }));
  }
  await press('Save');
  await vi.waitFor(() => expect($('toast')).toHaveTextContent('Size guides saved'));
  const [guide] = ((await captain.ask('GET', 'provider/size-guides')) as SizeGuides).guides;
  expect(guide).toMatchObject({ cols: ['Size', 'Long', 'Wide'], rows: [['M', '40', '30']] });
  // A colleague adds a chart, and neither loses one.
  const hats = { name: 'Hats', cols: ['Size'], rows: [['M']], note: '' };
  // One row over the limit of 60; the refusal covers the whole list, so `guide` is sent again with
  // `hats` below.
  const long = { ...hats, rows: Array.from({ length: 61 }, () => ['M']) };
  expect(await captain.ask('PUT', 'provider/size-guides', { guides: [guide, long] })).toMatchObject({
    error: 'A size guide has 60 rows at most',
  });
  await captain.ask('PUT', 'provider/size-guides', { guides: [guide, hats] });
  // Hats came by a request of its own, so this save must add to the server's list, not replace it.
  await press('My own');
  await press('Save');
  await vi.waitFor(async () => {
    const { guides } = (await captain.ask('GET', 'provider/size-guides')) as SizeGuides;
    expect(guides.map(({ name }) => name)).toEqual(['My size guide', 'Hats', 'My size guide']);
  });
  await vi.waitFor(() => expect(document.querySelectorAll('.sg')).toHaveLength(3));
  const bag = DB.items.find(({ name }) => name === 'Bag cut from an old sail')!.srvId!;
  // The answer holds the guide's id as text, while buyers get the whole guide.
  await captain.ask('PATCH', `wiz/items/${bag}`, { attrs: { size_guide: String(guide!.id) } });
  const { size_guide } = (await captain.ask('GET', `items/${bag}/product`)) as { size_guide: SizeGuide };
  expect(size_guide).toEqual(guide);
});

test('a chart made on the way from a product is chosen there', async () => {
  const captain = await freshTown().as('captain@zandrel.example');
  SV.token = captain.token;
  await svInit();
  const { id } = (await captain.ask('POST', 'wiz/items', { kind: 'store.clothes' })) as { id: number };
  await run(call('qzwOpen', { id, step: 3 }));
  await press('Make one');
  await press('My own');
  await press('Save');
  await press('Back to the listing');
  // Looked up afresh on each try, since the select may not be there yet.
  await vi.waitFor(() =>
    expect($('qzwSg')!.querySelector('select')!.selectedOptions[0]).toHaveTextContent('My size guide'),
  );
});
