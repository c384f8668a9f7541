/*
 * Follows a shop that fills its shelves in two ways, from photos and from a product sheet, and
 * then sells one piece at the counter. The helpers write script text for the page: photos gives
 * the files as an expression, choose puts them into a field, and type fills a field of the row
 * with a given title. The soap runs through it all: its stock, barcode and limit are set step by
 * step, until a guest and the shop's own notes both show that three are left.
 */
import { expect, test } from 'vitest';
import { type App, ask, openApp, signIn } from './journey';

const FRONTS = ['soap', 'attar', 'henna', 'incense', 'lamp', 'line', 'nappies', 'oil', 'paint'];
/**
 * Each back comes right after its front, and the test joins them by their places.
 */
const BOTH_SIDES = ['cream', 'cream-back', 'flour', 'flour-back', 'rice', 'rice-back'];
const SOAP = 'Bar soap, Povu Jema, 800 g';
const BARCODE = '6164200009003';

/** Chooses files that the page has made itself, or fetched. */
const choose = (app: App, field: string, files: string) =>
  app.run(`(async () => {
    const chosen = new DataTransfer();
    for (const file of ${files}) chosen.items.add(file);
    const field = document.querySelector('${field}');
    field.files = chosen.files;
    field.dispatchEvent(new Event('change', { bubbles: true }));
  })()`);

/**
 * Gives source text that choose sets into its async script; that is why it may begin with await.
 */
const photos = (app: App, names: string[]): string =>
  `await Promise.all(${JSON.stringify(names)}.map(async name => {
    const photo = await (await fetch('${app.server}/uploads/label-' + name + '.webp')).blob();
    return new File([photo], name + '.webp', { type: 'image/webp' });
  }))`;

/** Types into a field of the product with this name. */
const type = (app: App, name: string, field: string, value: string) =>
  app.run(`(() => {
    const row = [...document.querySelectorAll('.bu-r')].find(one => one.querySelector('[name=title]').value.startsWith('${name}'));
    const input = row.querySelector('[name=${field}]');
    input.value = '${value}';
    input.dispatchEvent(new Event('input', { bubbles: true }));
  })()`);

/** Thirty kangas, and two rows that are no products. */
const SHEET = [
  'name,price,stock,kind,condition,photos',
  ...Array.from({ length: 30 }, (_, at) => `Kanga no. ${at + 1},650,3,Clothes,New,soap.webp`),
  ',650,3,Clothes,New,',
  'Kanga with a saying,ask,3,Clothes,New,',
].join('\\n');

test('a shop photographs twelve things and brings a sheet; at the counter a barcode finds the soap, and it runs low', async () => {
  const app = await openApp('', 'shop');
  await signIn(app, 'shop@zandrel.example');
  await app.open('qzwBulk');
  await app.see('Choose up to 60 photos');
  await choose(app, '#qzwF input', photos(app, [...FRONTS, ...BOTH_SIDES]));
  await app.see('Make 15 products');
  // Counted from 0, the nine single fronts take 0 to 8, so the backs stand at 10, 12 and 14.
  // Joining each to the photo before it turns 15 products into 12.
  for (const back of [10, 12, 14]) await app.open('bkJoin', back);
  await app.run(`document.querySelector('#qzw [name=condition]').value = 'New'`);
  await app.tap('Make 12 products');
  await app.see('Check & publish (27)');
  // Titles come later than the rows. The helper type finds a row by its title, so it would fail on
  // a row whose title is still empty.
  await app.run(`(async () => {
    const read = () => [...document.querySelectorAll('.bu-r [name=title]')].slice(0, 12).every(one => one.value);
    while (!read()) await new Promise(done => setTimeout(done, 200));
  })()`);
  for (const name of [
    SOAP,
    'Oud',
    'Henna',
    'Incense',
    'Solar',
    'Fishing',
    'Nappies',
    'Coconut',
    'Wall',
    'Body',
  ])
    await type(app, name, 'price', '500');
  await type(app, SOAP, 'stock', '4');
  await type(app, SOAP, 'sku', BARCODE);
  await app.see('10 ready');
  await app.tap('Publish the ticked');
  // Ten have been given a price, and 27 − 10 = 17 remain.
  await app.see('10 published · 17 still need something');

  await app.tap('2. From a product sheet');
  // The rows of the sheet name soap.webp, so this photo goes in before the sheet does.
  await choose(app, '#bkSheet [multiple]', photos(app, ['soap']));
  await app.see('1 ready');
  await choose(app, '#bkCsv', `[new File([\`${SHEET}\`], 'products.csv', { type: 'text/csv' })]`);
  await app.run(`document.querySelector('#bkSheet [name="pol_returns"]').value = 'No returns'`);
  await app.tap('Add them');
  // Thirty rows are whole. One of the others has no name, and the last has "ask" where its price
  // should be.
  await app.see('30 added as drafts · 2 with a problem');
  await app.tap('3. Check & publish');
  await app.tap('Publish the ticked');
  await app.see('30 published');
  await app.tap('Close');

  // A test has no camera: this one always sees the soap.
  await app.run(`(() => {
    window.BarcodeDetector = class { detect = async () => [{ rawValue: '${BARCODE}' }]; };
    navigator.mediaDevices.getUserMedia = async () => document.createElement('canvas').captureStream();
  })()`);
  await app.open('qzwStock');
  await app.tap('Scan');
  // Waits until the scan has narrowed the list to one row, so that the limit and the sale go to
  // the soap.
  await app.run(`(async () => {
    while (document.querySelectorAll('.sk').length !== 1) await new Promise(done => setTimeout(done, 100));
  })()`);
  // The soap has 4 in stock, and one sale leaves 3. That is equal to the limit, which already
  // counts as low.
  await app.fill('Tell me at', '3');
  await app.tap('Save');
  await app.tap('Sold 1');
  await app.see('· low');

  const guest = await openApp('', 'guest', app);
  await guest.see('Walk me there');
  await guest.open('shopZandrel');
  await guest.fill('Search the shops', 'povu jema 800');
  await guest.see('Only 3 left');
  await guest.close();

  await ask(app, 'test/wait', { ms: 1000 });
  const { notes } = await ask<{ notes: { title: string; body: string }[] }>(app, 'api/me/notes');
  expect(notes).toContainEqual(expect.objectContaining({ title: SOAP, body: 'Only 3 left' }));
  await app.close();
});
