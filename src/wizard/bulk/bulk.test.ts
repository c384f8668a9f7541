/*
 * Drives the screen for adding many products in a browser page, from grouping photos to
 * publishing, and checks that nothing typed or chosen gets lost, doubled or overwritten. Except
 * for the grouping and template cases, a test begins with `table`, which makes waiting products as
 * the captain and opens them; `row` and `type` then work on the drawn rows by product name.
 * Results are read from the page and also through the captain's own requests, so what is shown can
 * be held against what is stored. Lost connections are set up with `town.fail` before the typing
 * and lifted with `town.mend`. Saves run in the background, hence the many `vi.waitFor` calls.
 */
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { forgetPerson, signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { online } from '../../server/link/offline-banner';
import { svInit } from '../../server/link/start';
import { notTaken } from '../../server/requests/outbox';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { installWizard } from '../install';
import { addPhotos, chosen, findPhotos, setPhotos } from '../media/chosen';
import { qzwQueue } from '../queue';
import { qzwSess } from '../state';
import { joined } from './photos';
import { template } from './sheet';
import { BK } from './state';
import { bkMark } from './table';
import type { BulkRow } from './types';

openWith(installServer, installPlaces, installWizard);

// The columns are the group of each photo before, the index of the photo that is acted on, and the
// groups after. The same act joins and splits: with [0, 1, 2] photo 1 moves into group 0 and the
// last group closes up to 1, while with [0, 0, 1] photo 1 already shares a group with photo 0 and
// is parted from it. Photos behind it in its own group go along, so [0, 0, 0, 1] split at 1 gives
// [0, 1, 1, 2].
test.each([
  ['three products, the second joined to the first', [0, 1, 2], 1, [0, 0, 1]],
  ['and split again', [0, 0, 1], 1, [0, 1, 2]],
  ['a whole product joins the one before', [0, 0, 1, 1], 2, [0, 0, 0, 0]],
  ['the end of a product becomes one of its own', [0, 0, 0, 1], 1, [0, 1, 1, 2]],
])('%s', (_, before, at, after) => {
  const photos = before.map(g => ({ url: '', g }));
  expect(joined(photos, at).map(({ g }) => g)).toEqual(after);
});

/** The captain's shop with so many products that wait, open in the table. */
async function table(names: string[]) {
  const town = freshTown();
  const captain = await town.as('captain@zandrel.example');
  // The page uses the same account as `captain.ask`, so what the page saves can be read back with
  // the captain's requests.
  SV.token = captain.token;
  await svInit();
  // One empty group for each name makes products without photos. Tests that want to publish have
  // to add photos themselves.
  const { rows } = (await captain.ask('POST', 'wiz/bulk', {
    groups: names.map(() => []),
    kind: 'store.groceries',
    attrs: { pol_returns: 'No returns' },
  })) as { rows: BulkRow[] };
  // Titles are matched to the new rows by their position, and all prices start at 90. This is the
  // first PATCH that the town receives; tests that count the page's own saves leave it out with
  // `slice(1)`.
  await captain.ask('PATCH', 'wiz/bulk', {
    rows: rows.map(({ id }, i) => ({ id, title: names[i], price: '90' })),
  });
  await run(call('qzwBulk', ''));
  await vi.waitFor(() => expect($('bkTable')).toHaveTextContent('Check and publish'));
  // Without a product to come back to, `qzwBulk` opens on the photos, so the table has to be
  // chosen.
  await run(call('bkTab', 'table'));
  return { town, captain };
}

/**
 * Looks the row up anew at each call, by what its title field holds now, so it still finds a row
 * that was drawn again. An unknown name gives undefined in spite of the type, and the next use of
 * it throws.
 */
const row = (name: string): HTMLElement =>
  [...document.querySelectorAll<HTMLElement>('.bu-r')].find(
    one => one.querySelector<HTMLInputElement>('[name="title"]')!.value === name,
  )!;

/** The field is not left. */
function type(name: string, field: string, value: string): void {
  const input = row(name).querySelector<HTMLInputElement>(`[name="${field}"]`)!;
  input.value = value;
  // Setting `value` from a script fires no event, so the page would not notice the change. The
  // event bubbles to reach listeners further up as well.
  input.dispatchEvent(new Event('input', { bubbles: true }));
}

test('a product that its owner has unticked keeps waiting, also when its row is drawn again', async () => {
  const { town } = await table(['Salt', 'Sugar']);
  const { items } = (await town.records()) as { items: { title: string; photos?: string[] }[] };
  // Photos are written straight into the records to spare an upload. The pattern leaves the town's
  // other items as they are, and the whole list is put back.
  for (const item of items) if (/^S(alt|ugar)$/.test(item.title)) item.photos = ['/uploads/soap.webp'];
  await town.set({ items });
  row('Salt').querySelector<HTMLInputElement>('.check input')!.click();
  // The save of this price has the row drawn again after the tick was taken away, which is where
  // the tick could come back.
  type('Salt', 'price', '95');
  type('Sugar', 'price', '340');
  // Unticked Salt counts as ready too: being ready and being ticked are separate things.
  await vi.waitFor(() => expect($('buReady')).toHaveTextContent('2 ready'));
  await press('Publish the ticked');
  await vi.waitFor(() => expect(row('Sugar')).toHaveTextContent('live'));
  expect(row('Salt')).toHaveTextContent('✓ ready');
  expect(row('Salt').querySelector<HTMLInputElement>('.check input')!.checked).toBe(false);
});

test('a row goes on sale only with all that was typed into it', async () => {
  const { town, captain } = await table(['Salt', 'Sugar']);
  const { items } = (await town.records()) as { items: { title: string; photos?: string[] }[] };
  for (const item of items) if (/^S(alt|ugar)$/.test(item.title)) item.photos = ['/uploads/soap.webp'];
  await town.set({ items });
  type('Salt', 'price', '1,500');
  type('Sugar', 'price', 'cheap');
  type('Sugar', 'sku', 'SUG1');
  await vi.waitFor(() => expect(row('Sugar')).toHaveTextContent('Type a whole number'));
  await press('Publish the ticked');
  await vi.waitFor(() => expect(row('Salt')).toHaveTextContent('live'));
  // Salt has left the waiting list because it is live. Sugar keeps its old price of 90, since
  // "cheap" was refused, yet the sku typed beside it is saved. The array has to match in length,
  // so a second waiting product would fail here.
  expect(await captain.ask('GET', 'wiz/bulk')).toMatchObject([
    { title: 'Sugar', price: 90, a: { sku: 'SUG1' } },
  ]);
  // The refused text stays in the field, where its owner can correct it.
  expect(row('Sugar').querySelector<HTMLInputElement>('[name="price"]')!.value).toBe('cheap');
});

test('a price that is being typed is not saved half when its row is drawn again', async () => {
  const { town } = await table(['Salt']);
  const field = row('Salt').querySelector<HTMLInputElement>('[name="price"]')!;
  // With the old 90 selected, the first key replaces it instead of adding to it.
  field.select();
  for (const key of '1800') {
    await userEvent.keyboard(key);
    // Changes the row's message after each key, so the row is drawn again in the middle of typing.
    bkMark(BK(), BK().rows[0]!.id, html`Making the photo ready…`);
  }
  // The very same element must keep the focus; a new field with equal text would not do.
  expect(document.activeElement).toBe(field);
  await vi.waitFor(() => expect(row('Salt')).not.toHaveTextContent('Making'));
  const sent = (await town.received()).filter(({ method }) => method === 'PATCH').slice(1);
  // One save with the finished price: no 1, 18 or 180 went out on the way.
  expect(sent.map(({ body }) => JSON.parse(body!).rows[0].price)).toEqual(['1800']);
});

test('two who fill in the same product both keep what they typed', async () => {
  const { captain } = await table(['Salt']);
  const [{ id }] = (await captain.ask('GET', 'wiz/bulk')) as [BulkRow];
  // Changes the product behind the page's back: the table still shows 90 and knows of no sku.
  await captain.ask('PATCH', 'wiz/bulk', { rows: [{ id, price: '120', a: { sku: 'SALT1' } }] });
  type('Salt', 'stock', '7');
  // Stock is the only field typed here. A save that carried the whole row along would put the
  // price back to 90.
  await vi.waitFor(async () =>
    expect(await captain.ask('GET', 'wiz/bulk')).toMatchObject([
      { price: 120, stock: 7, a: { sku: 'SALT1' } },
    ]),
  );
  await captain.ask('PATCH', 'wiz/bulk', { rows: [{ id, price: '130' }] });
  // Now both have changed the same field, so neither value may win silently: the page names 130
  // and 90 and asks.
  type('Salt', 'price', '90');
  await vi.waitFor(() => expect($('qzchg')).toHaveTextContent(/Price KES.*130.*90/));
  await press('Back, save nothing');
  await vi.waitFor(() =>
    expect(row('Salt').querySelector<HTMLInputElement>('[name="price"]')!.value).toBe('130'),
  );
});

test('what is typed without signal is saved with the next one, in the order in which it was typed', async () => {
  const { town, captain } = await table(['Salt']);
  // Dropped `before`, the request does not reach the records, so the price typed next is still
  // unsaved there.
  await town.fail({ path: 'wiz/bulk', method: 'PATCH', drop: 'before' });
  type('Salt', 'price', '100');
  await vi.waitFor(() => expect(row('Salt')).toHaveTextContent('No signal'));
  type('Salt', 'price', '120');
  await town.mend();
  // Also once the page was ended meanwhile.
  const reloaded = '/src/wizard/bulk/table.ts?reloaded';
  // The query makes the browser load the module a second time with fresh variables, as after a
  // reload. The waiting price must therefore come from somewhere that outlives the module's
  // memory.
  const { saveLeft } = (await import(/* @vite-ignore */ reloaded)) as typeof import('./table');
  saveLeft(BK());
  await vi.waitFor(async () => expect(await captain.ask('GET', 'wiz/bulk')).toMatchObject([{ price: 120 }]));
  dispatchEvent(new Event('online'));
  await vi.waitFor(() => expect(row('Salt')).not.toHaveTextContent('No signal'));
  // The page's first copy of the module has had its chance to send as well. The later 120 must
  // still stand, not the 100 typed before it.
  expect(await captain.ask('GET', 'wiz/bulk')).toMatchObject([{ title: 'Salt', price: 120 }]);
});

test('a product that was thrown away before its price could be saved holds up no other', async () => {
  const { town, captain } = await table(['Salt', 'Sugar']);
  // The id is taken while the row is still there, because the product is thrown away further down.
  const [{ id }] = BK().rows.filter(({ title }) => title === 'Salt') as [BulkRow];
  await town.fail({ path: 'wiz/bulk', method: 'PATCH', drop: 'before' });
  type('Salt', 'price', '100');
  await vi.waitFor(() => expect(row('Salt')).toHaveTextContent('No signal'));
  await captain.ask('DELETE', `items/${id}`);
  await town.mend();
  // Opening again loads the rows and calls `saveLeft`, which meets a waiting price whose product
  // is gone.
  await run(call('qzwBulk', ''));
  await vi.waitFor(() => expect($('bkTable')).toHaveTextContent('Check and publish'));
  await run(call('bkTab', 'table'));
  type('Sugar', 'price', '95');
  await vi.waitFor(async () => expect(await captain.ask('GET', 'wiz/bulk')).toMatchObject([{ price: 95 }]));
  expect($('bkTable')).not.toHaveTextContent('Salt');
});

test('a price is one, in the table and in the steps of its product, also without signal', async () => {
  const { town, captain } = await table(['Salt']);
  // A function and not a stored element, since the field may be replaced while the test runs.
  const price = (): HTMLInputElement => row('Salt').querySelector('[name="price"]')!;
  // No path is given, so PATCH requests fail wherever they go: those of the table and those of the
  // steps.
  await town.fail({ method: 'PATCH', drop: 'before' });
  type('Salt', 'price', '100');
  await vi.waitFor(() => expect(row('Salt')).toHaveTextContent('No signal'));
  await press('open the steps');
  // The steps start from the unsaved 100 and not from the stored 90.
  await vi.waitFor(() => expect(qzwSess?.it).toMatchObject({ title: 'Salt', price: '100' }), 10_000);
  qzwQueue({ price: 120 });
  await press('Close');
  await vi.waitFor(() => expect(price().value).toBe('120'), 10_000);
  // It is changed where it waits.
  expect(price().disabled).toBe(true);
  await town.mend();
  online();
  await vi.waitFor(async () => expect(await captain.ask('GET', 'wiz/bulk')).toMatchObject([{ price: 120 }]));
  await vi.waitFor(() => expect(price().disabled).toBe(false), 10_000);
  expect(price().value).toBe('120');
});

test('a price that was typed before its product went on sale waits for its button in the steps', async () => {
  const { town, captain } = await table(['Salt']);
  await town.fail({ path: 'wiz/bulk', method: 'PATCH', drop: 'before' });
  type('Salt', 'price', '1');
  await vi.waitFor(() => expect(row('Salt')).toHaveTextContent('No signal'));
  // The product goes on sale at 100 while a price of 1 still waits on the phone.
  await town.change({ title: 'Salt', status: 'live', price: 100 });
  const [{ id }] = BK().rows as [BulkRow];
  await run(call('qzwOpen', { id }));
  await vi.waitFor(() => expect($('qzwF')).toHaveTextContent('Not saved yet'));
  expect(qzwSess?.it).toMatchObject({ price: '1' });
  // The waiting 1 shows in the steps only; the product stays on sale at 100 until its owner
  // confirms the change.
  expect(await captain.ask('GET', `wiz/items/${id}`)).toMatchObject({ price: 100 });
  await town.mend();
});

test('a refused price goes again once it is changed, and not with every other one', async () => {
  const { town } = await table(['Salt', 'Sugar']);
  type('Salt', 'price', 'cheap');
  await vi.waitFor(() => expect(row('Salt')).toHaveTextContent('Type a whole number'));
  // The connection fails only after the refusal, so the two rows wait for different reasons and
  // must keep different messages.
  await town.fail({ path: 'wiz/bulk', method: 'PATCH', drop: 'before' });
  type('Sugar', 'price', '95');
  await vi.waitFor(() => expect(row('Sugar')).toHaveTextContent('No signal'));
  expect(row('Salt')).toHaveTextContent('Type a whole number');
  await town.mend();
  type('Sugar', 'price', '96');
  await vi.waitFor(() => expect(row('Sugar')).not.toHaveTextContent('No signal'));
  const bodies = (await town.received()).map(({ body }) => body ?? '');
  // Sugar was sent twice since, and neither time did the refused price of Salt go along.
  expect(bodies.filter(body => body.includes('cheap'))).toHaveLength(1);
});

test('a price waits for whoever typed it: the next one on this phone neither sends it nor hears of it', async () => {
  const { town, captain } = await table(['Salt']);
  const guest = await town.as('guest@zandrel.example');
  signedIn(captain);
  await town.fail({ path: 'wiz/bulk', method: 'PATCH', drop: 'before' });
  type('Salt', 'price', '100');
  await vi.waitFor(() => expect(row('Salt')).toHaveTextContent('No signal'));
  await run(call('qzwClose'));
  forgetPerson();
  await town.mend();
  // Called with nobody signed in and again for the guest: two occasions on which the captain's
  // price could wrongly go out.
  online();
  signedIn(guest);
  online();
  // That nothing is sent cannot be waited for with `vi.waitFor`, which would pass at once, so some
  // time has to go by first.
  await new Promise(done => setTimeout(done, 300));
  const sent = (await town.received()).filter(({ method }) => method === 'PATCH').slice(1);
  expect([sent, notTaken()]).toEqual([[], []]);
  signedIn(captain);
  online();
  // The price was held back and not thrown away: it goes out once the captain is signed in again.
  await vi.waitFor(async () => expect(await captain.ask('GET', 'wiz/bulk')).toMatchObject([{ price: 100 }]));
});

test('chosen photos wait on the phone, and products whose answer was lost are made once', async () => {
  const { town, captain } = await table(['Salt']);
  await run(call('bkTab', 'photos'));
  const canvas = document.createElement('canvas');
  const photo = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/jpeg'));
  // A file input takes only a `FileList`, and a `DataTransfer` is the way to build one in a
  // script.
  const files = new DataTransfer();
  files.items.add(new File([photo!], 'soap.jpg', { type: 'image/jpeg' }));
  const picker = document.querySelector<HTMLInputElement>('#qzwF input')!;
  picker.files = files.files;
  picker.dispatchEvent(new Event('change', { bubbles: true }));
  await vi.waitFor(() => expect($('qzwF')).toHaveTextContent('Make 1 product'));
  // Opens the screen anew without having made anything; the button returns only if the chosen
  // photo was kept.
  await run(call('qzwBulk', ''));
  await vi.waitFor(() => expect($('qzwF')).toHaveTextContent('Make 1 product'));
  $<HTMLInputElement>('bkAi')!.checked = false;
  // Dropped `after`, the request does its work and only the answer is lost. It happens once, so
  // the second try gets through.
  await town.fail({ path: 'wiz/bulk', method: 'POST', drop: 'after', times: 1 });
  await press('Make 1 product');
  await press('Try again');
  // Salt and the one new product make 2. Were the repeated request taken for a new one, there
  // would be 3.
  await vi.waitFor(() => expect($('qzwTabs')).toHaveTextContent('Check & publish (2)'));
  expect(await captain.ask('GET', 'wiz/bulk')).toHaveLength(2);
});

test('photos that were chosen without signal go on after the app was closed', async () => {
  const { town } = await table(['Salt']);
  await run(call('bkTab', 'photos'));
  await town.fail({ path: 'upload', drop: 'before' });
  const { canvas } = new OffscreenCanvas(40, 30).getContext('2d')!;
  const file = new File([await canvas.convertToBlob({ type: 'image/jpeg' })], 'soap.jpg');
  // Not awaited, because the uploads cannot finish while the connection is down. The same file is
  // taken twice, as groups 0 and 1, so mixed-up groups would show.
  void addPhotos(
    BK().photos,
    chosen([file, file]).map((one, g) => ({ ...one, g })),
  );
  await vi.waitFor(() => expect($('bkUp')).toHaveTextContent('No signal'));
  const reloaded = '/src/wizard/bulk/photos.ts?reloaded';
  const { photosFor } = (await import(/* @vite-ignore */ reloaded)) as typeof import('./photos');
  // The list made by the second copy of the module has to be filled by `findPhotos` from what was
  // kept on the phone.
  const later = photosFor('');
  await findPhotos(later);
  await town.mend();
  online();
  await later.coming;
  expect(later.list).toMatchObject([
    { url: expect.any(String), g: 0 },
    { url: expect.any(String), g: 1 },
  ]);
  // The page's own list was uploading too. It is let finish and then emptied, so that no photos
  // are left over for the next test.
  await BK().photos.coming;
  setPhotos(BK().photos, []);
});

test('what a sheet has to put right is told first', async () => {
  await table(['Salt']);
  await run(call('bkTab', 'sheet'));
  const files = new DataTransfer();
  // The heading counts as row 1, so the line without a name is row 4, as a spreadsheet numbers it.
  files.items.add(new File(['name,price\nSoap,90\nRope,120\n,70\n'], 'list.csv', { type: 'text/csv' }));
  $<HTMLInputElement>('bkCsv')!.files = files.files;
  await press('Check it first');
  await vi.waitFor(() => expect($('bkRes')).toHaveTextContent('1 with a problem'));
  expect($('bkRes')!.querySelector('li')).toHaveTextContent('Row 4');
});

test('the template is a sheet as spreadsheets read it', async () => {
  // In spite of its name, `ignoreBOM: true` keeps the byte order mark in the text; by default the
  // decoder would strip it and the check of the heading would fail.
  const text = new TextDecoder('utf-8', { ignoreBOM: true }).decode(await template().arrayBuffer());
  const [head, ...rows] = text.split('\n');
  expect(head).toBe(
    '\uFEFFname,price,stock,kind,brand,condition,size,colour,sku,expiry,description,photos,options',
  );
  // Two example rows, then the empty piece that `split` leaves behind the last line break.
  expect(rows.map(line => line.length > 0)).toEqual([true, true, false]);
});

test('the steps of a product open where it lacks something', async () => {
  await table(['Salt']);
  await press('open the steps');
  // `table` makes Salt with a name and a price but no photos, so that is the step to open.
  await vi.waitFor(() => expect($('qzwTabs')!.querySelector('[aria-current]')).toHaveTextContent('Photos'));
});
