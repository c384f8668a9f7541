/*
 * Drives the photo start of the wizard against a sample town, from the file field to what the page
 * says in the end. startWith signs in, opens the wizard and picks the photos, in this order,
 * because the file field has to be drawn before it can be filled. The tests then read the session
 * to see what the listing holds.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { installWizard } from '../install';
import { qzwSess } from '../state';

openWith(installServer, installPlaces, installWizard);

/** A new listing that begins with photos of the sample town. */
async function startWith(...names: string[]): Promise<void> {
  const town = freshTown();
  SV.token = (await town.as('captain@zandrel.example')).token;
  await svInit();
  await run(call('qzwOpen', {}));
  const field = await vi.waitFor(() => {
    const found = document.querySelector<HTMLInputElement>('#qzwB [type=file]');
    expect(found).not.toBeNull();
    return found!;
  });
  // A script cannot add files to a file input one by one; it assigns the list of a DataTransfer
  // instead, and has to send the change event itself.
  const picked = new DataTransfer();
  for (const name of names)
    picked.items.add(new File([await (await fetch(`${SV.base}/uploads/${name}.webp`)).blob()], name));
  field.files = picked.files;
  field.dispatchEvent(new Event('change', { bubbles: true }));
}

test('what is printed on the front and the back of a thing fills its listing, and nothing twice', async () => {
  await startWith('label-flour', 'label-flour-back');
  await vi.waitFor(() => expect($('qzwAsk')).toHaveTextContent('The AI thinks it is: Groceries'), 30_000);
  const { title, kind, attrs, photos } = qzwSess!.it!;
  expect({ title, kind, attrs, photos: photos.length }).toEqual({
    title: 'Wheat flour, Kaskazi, 2 kg',
    kind: 'store.groceries',
    attrs: { brand: 'Kaskazi', pack: '2 kg', expiry: '2027-09-30' },
    photos: 2,
  });
  // The same photos are read a second time. No field is left empty by then, so the page must not
  // claim to have filled one.
  await press('Fill it from the photos');
  await vi.waitFor(() => expect($('qzwAsk')).toHaveTextContent('Nothing new could be read'), 30_000);
  expect($('qzwAsk')).not.toHaveTextContent('Filled from the photos');
});

test('a photo without words keeps its listing, whose owner says what it is', async () => {
  await startWith('rainbow');
  await vi.waitFor(
    () => expect($('qzwSt')).toHaveTextContent('your photos are saved; choose what it is'),
    30_000,
  );
  // Step 1 with an empty kind means that nothing was chosen for the owner, while the photo stays.
  expect(qzwSess).toMatchObject({ step: 1, it: { kind: '', photos: [expect.any(String)] } });
});
