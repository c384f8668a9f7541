/*
 * Checks the options of a product from the pure helpers up to saves that meet other people's
 * changes. The pure tests call `combined`, `added` and `whole` alone. The others run against a
 * test town, where a second signed-in phone or a guest changes the same product between reading
 * and saving. Tests that draw the options need a session and an element with the id qzwVar first,
 * because qzwVarLoad does nothing without them. Session, element and open options are shared by
 * the tests, so they are cleared at the end.
 */
import { expect, test, vi } from 'vitest';
import { freshTown } from '../../../local-server/testing/fresh-town';
import { freshTown as townOfApp } from '../../../test/town';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { sendLeftBehind } from '../left-behind';
import { holdLink, qzwIcType } from '../price/outside-calendar';
import { forgetDraft, heldOf, keepDraft, notTaken, onSaveNews, readDraft, saveHeld } from '../queue';
import { setSession, type WizardSession } from '../state';
import type { ListingDraft, ProductOption } from '../types';
import { added, combined, holdOptions, qzwVarLoad, varSave, varSet, whole } from './options';

const row = (name: string): ProductOption => ({ name, price_delta: 0, stock: null });

// The order counts: all sizes of the first colour come before the second colour. With one list
// empty, the other is used as it is, without a slash.
test.each([
  ['every colour in every size', ['Red', 'Navy'], ['S', 'M'], ['Red / S', 'Red / M', 'Navy / S', 'Navy / M']],
  ['colours alone', ['Gold'], [], ['Gold']],
  ['sizes alone', [], ['1 kg'], ['1 kg']],
])('%s', (_, colours, sizes, names) => expect(combined(colours, sizes)).toEqual(names));

test('what is there already is not added again, and eighty are the most', () => {
  expect(added([row('Red')], ['red', 'Navy'])).toEqual(['Navy']);
  // 78 rows leave room for two of the eighty, so 'c' falls away.
  const many = Array.from({ length: 78 }, (_, i) => row(`${i}`));
  expect(added(many, ['a', 'b', 'c'])).toEqual(['a', 'b']);
});

test('options that are saved again keep their numbers, and what was sold stays sold', async () => {
  const { ask, signIn } = freshTown();
  const captain = await signIn('captain@zandrel.example');
  const town = (await ask<{ businesses: { id: number; slug: string }[] }>('GET test/town')).body;
  const business = town.businesses.find(({ slug }) => slug === 'salim-and-brothers')!.id;
  const title = 'Model dhow, ready to sail';
  const { id } = (await ask<{ id: number }>('POST test/item', { title, business, more: {} })).body;
  const save = async (variants: ProductOption[]) =>
    (
      await ask<{ variants: ProductOption[]; stock?: number }>(
        `POST api/wiz/items/${id}/variants`,
        { variants },
        captain,
      )
    ).body;
  const first = await save([
    { ...row('Blue'), stock: 3 },
    { ...row('Red'), stock: 2 },
  ]);
  expect(first.stock).toBe(5);
  const guest = await signIn('guest@zandrel.example');
  const order = { item_id: id, qty: 1, pay_now: true, variant_id: first.variants[0]!.id };
  await ask('POST api/orders', order, guest);
  // Blue was 3 in the first answer and is written as 4 here, with no `was` added. It is expected
  // back as 4 under its old number, although one was ordered in between.
  const { variants } = await save(first.variants.map(one => ({ ...one, stock: one.stock! + 1 })));
  expect(variants.map(({ id, stock }) => [id, stock])).toEqual(
    first.variants.map(({ id, stock }) => [id, stock! + 1]),
  );

  // Whoever read the options before the sale saves a name; a count typed over the old one does not hold.
  const read = variants.map(one => ({ ...one, was: one.stock }));
  // Blue is now 4, and two more are ordered. The save that follows sends stock 4 with `was` 4,
  // which says that nobody touched the count, so the town's 2 has to stay.
  await ask('POST api/orders', { ...order, qty: 2 }, guest);
  const [blue] = (await save(read)).variants;
  expect(blue!.stock).toBe(read[0]!.stock! - 2);
  // Now stock is 9 while `was` is still 4 and the town has 2. A typed count that rests on an
  // outdated one is answered with 409.
  const raised = { variants: read.map(one => ({ ...one, stock: one.stock! + 5 })) };
  expect((await ask(`POST api/wiz/items/${id}/variants`, raised, captain)).status).toBe(409);
});

test('two phones change the options at once: what each has written stays', async () => {
  const other = await townOfApp().as('captain@zandrel.example');
  SV.token = other.token;
  const it = keepDraft(await api<ListingDraft>('POST', 'wiz/items', { kind: 'store.clothes' }));
  const path = `wiz/items/${it.id}/variants`;
  await api('POST', path, { variants: [row('Blue'), row('Red')] });
  const place = Object.assign(document.createElement('div'), { id: 'qzwVar' });
  document.body.append(place);
  setSession({ it } as WizardSession);
  // The rows have to be read before the other phone writes; otherwise there would be no older
  // state to bring together with the newer one.
  await qzwVarLoad();

  const [blue, red] = (await other.ask('GET', path)) as [ProductOption, ProductOption];
  const theirs = [{ ...blue, name: 'Sky' }, red, row('Green')];
  await other.ask('POST', path, { variants: theirs, mark: blue.mark });
  // Position 1 is Red, which the other phone left alone. Blue still has its old name in these
  // rows, yet 'Sky' must win, because only a field that was changed here may overrule the town.
  varSet(1, 'price_delta', '50');
  await varSave();
  const now = (await other.ask('GET', path)) as ProductOption[];
  expect(now.map(one => [one.name, one.price_delta])).toEqual([
    ['Sky', 0],
    ['Red', 50],
    ['Green', 0],
  ]);
  // The fields on the page must follow too: Sky replaces Blue, and Green appears without another
  // load.
  const shown = [...place.querySelectorAll<HTMLInputElement>('[aria-label="The option"]')];
  expect(shown.map(({ value }) => value)).toEqual(['Sky', 'Red', 'Green']);
  setSession(null);
  // Each town counts its listings anew.
  forgetDraft(it);
  place.remove();
});

test('whoever renames an option leaves the stock that a colleague has counted meanwhile', async () => {
  const other = await townOfApp().as('captain@zandrel.example');
  SV.token = other.token;
  const it = keepDraft(await api<ListingDraft>('POST', 'wiz/items', { kind: 'store.clothes' }));
  const path = `wiz/items/${it.id}/variants`;
  await api('POST', path, { variants: [row('Blue')] });
  const place = Object.assign(document.createElement('div'), { id: 'qzwVar' });
  document.body.append(place);
  setSession({ it } as WizardSession);
  await qzwVarLoad();
  const [blue] = (await other.ask('GET', path)) as [ProductOption];
  // The colleague counts 5 after this page has read null. The page then sends its new name with
  // stock null and `was` null, an untouched count, so 5 stays.
  await other.ask('POST', path, { variants: [{ ...blue, stock: 5, was: null }], mark: blue.mark });
  varSet(0, 'name', 'Sky');
  await varSave();
  expect(await other.ask('GET', path)).toMatchObject([{ name: 'Sky', stock: 5 }]);
  setSession(null);
  forgetDraft(it);
  place.remove();
});

test('options that an ended page has left go out though nobody opens their product', async () => {
  const captain = await townOfApp().as('captain@zandrel.example');
  SV.token = captain.token;
  const { id } = await api<ListingDraft>('POST', 'wiz/items', { kind: 'store.clothes' });
  // The same shape that `hold` keeps on the phone. With no known variants, Blue counts as new.
  // There is neither a session nor a qzwVar element here, so the save has to manage without a
  // page.
  const left = { rows: [row('Blue')], known: { variants: [] } };
  localStorage.setItem('qzw-options', JSON.stringify({ [id]: left }));
  await sendLeftBehind();
  await vi.waitFor(async () =>
    expect(await captain.ask('GET', `wiz/items/${id}/variants`)).toMatchObject([{ name: 'Blue' }]),
  );
  forgetDraft(await readDraft(id));
});

test('what a draft is saved with beside its fields holds it up after a restart, until the town has it', async () => {
  const town = townOfApp();
  const captain = await town.as('captain@zandrel.example');
  SV.token = captain.token;
  onSaveNews(() => true);
  const it = keepDraft(await api<ListingDraft>('POST', 'wiz/items', { kind: 'store.clothes' }));
  const known = { variants: [] };
  localStorage.setItem('qzw-options', JSON.stringify({ [it.id]: { rows: [row('Blue')], known } }));
  localStorage.setItem('qzw-links', JSON.stringify({ [it.id]: 'www.letting.example' }));
  for (const hold of [holdOptions, holdLink]) hold(it);
  // The link is refused but the options arrive all the same: one part that fails must not keep the
  // other back. The draft as a whole counts as saved once the link has been emptied.
  expect(await saveHeld(it)).toBe(false);
  expect(notTaken(it)?.refused).toBe('Paste a link that begins with https://');
  expect(await captain.ask('GET', `wiz/items/${it.id}/variants`)).toMatchObject([{ name: 'Blue' }]);
  qzwIcType('', it);
  expect(await saveHeld(it)).toBe(true);
});

test('options and links that are typed while the app has moved on are neither lost nor taken for saved', async () => {
  const town = townOfApp();
  SV.token = (await town.as('captain@zandrel.example')).token;
  const begin = async (): Promise<ListingDraft> =>
    keepDraft(await api<ListingDraft>('POST', 'wiz/items', { kind: 'store.clothes' }));
  const [it, next] = [await begin(), await begin()];
  await api('POST', `wiz/items/${it.id}/variants`, { variants: [row('Blue')] });
  const place = Object.assign(document.createElement('div'), { id: 'qzwVar' });
  document.body.append(place);
  // Opening the second listing replaces the open options while the new name of the first is still
  // on its way. That save has to go on with the rows of the first listing.
  for (const open of [it, next]) {
    setSession({ it: open } as WizardSession);
    await qzwVarLoad();
    if (open === it) varSet(0, 'name', 'Navy');
  }
  await vi.waitFor(async () =>
    expect(await api('GET', `wiz/items/${it.id}/variants`)).toMatchObject([{ name: 'Navy' }]),
  );
  qzwIcType('', it);
  const calendar = `provider/items/${it.id}/calendar`;
  await town.late(
    calendar,
    () => saveHeld(it),
    () => qzwIcType('https://letting.example/a.ics', it),
  );
  // The link typed last is still held, while the options have arrived and are no longer named.
  expect(heldOf(it)?.beside).toEqual(['Calendar sync']);
  setSession(null);
  place.remove();
});

// Text that is no whole number comes back unchanged, so 2.5 is not rounded. An empty field is
// null, which means not counted, and not 0.
test.each([
  ['−200', -200],
  ['-1,500', -1500],
  ['2.5', '2.5'],
  ['three', 'three'],
  ['', null],
])('“%s” is read as %s', (typed, number) => expect(whole(typed)).toBe(number));
