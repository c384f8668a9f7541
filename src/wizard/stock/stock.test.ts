/*
 * Works the stock screen as a shop's captain would, against a test town that can delay or lose
 * answers. `shop` makes a fresh town with one product and opens the list; the helpers then tap and
 * type in that product's card. The tests wait for what the card shows, and some compare it with
 * the town's own records.
 */
import { expect, test, vi } from 'vitest';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { installWizard } from '../install';

openWith(installServer, installPlaces, installWizard);

const MODEL = 'Model dhow, ready to sail';

/** The captain's shop has one thing, of which five are left. */
async function shop(more: object = { stock: 5, low_at: 2 }) {
  const town = freshTown();
  const captain = await town.as('captain@zandrel.example');
  const { businesses } = (await town.records()) as { businesses: { id: number; slug: string }[] };
  const business = businesses.find(({ slug }) => slug === 'salim-and-brothers')!.id;
  await town.change({ title: MODEL, business, more });
  SV.token = captain.token;
  await svInit();
  await run(call('qzwStock', ''));
  await vi.waitFor(() => expect(card().textContent).toContain(MODEL));
  return { town, captain };
}

/**
 * Looked up anew at each call, so a check made after a redraw reads the card that is on the page
 * then. While there is none, the whole page stands in for it.
 */
const card = (): HTMLElement =>
  [...document.querySelectorAll<HTMLElement>('.sk')].find(one => one.textContent!.includes(MODEL)) ??
  document.body;
const left = (): string => card().querySelector('.sk-n')!.textContent!;
const tapOn = (text: string): void =>
  [...card().querySelectorAll('button')].find(one => one.textContent === text)!.click();
const sell = (): void => tapOn('Sold 1');

const field = (name: string): HTMLInputElement => card().querySelector(`[name="${name}"]`)!;
/**
 * A value set by code fires no event, so the input event that typing would cause is sent by hand.
 */
function write(name: string, text: string): void {
  field(name).value = text;
  field(name).dispatchEvent(new Event('input', { bubbles: true }));
}
const save = (): void => card().querySelector<HTMLElement>('form > .btn')!.click();

test('a price is in force once it is saved, and stays in its field until then', async () => {
  const { town } = await shop();
  const inForce = async () =>
    ((await town.records()) as { items: { title: string; price: number }[] }).items.find(
      ({ title }) => title === MODEL,
    )!.price;
  const before = await inForce();
  write('price', '1');
  field('price').dispatchEvent(new Event('change', { bubbles: true }));
  // The sale draws the card again while a price is typed but not saved: the 1 has to stay in its
  // field and out of the records.
  sell();
  await vi.waitFor(() => expect(left()).toBe('4'));
  expect([field('price').value, await inForce()]).toEqual(['1', before]);
  expect(card()).toHaveTextContent('Not saved yet');
  save();
  // The first tap on Save asks for a second one at this price, and nothing has changed in the
  // records yet.
  await vi.waitFor(() => expect(card()).toHaveTextContent('Tap again: KES 1'));
  expect(await inForce()).toBe(before);

  // While the posts fail, the typed price stays in the form and counts as unsent, so after `mend`
  // another tap on Save is enough.
  await town.fail({ path: 'wiz/stock', method: 'POST', drop: 'before' });
  write('price', '3950');
  save();
  await vi.waitFor(() => expect($('toast')).toHaveTextContent('No answer has come yet'));
  expect(field('price').closest('[data-unsent]')).not.toBeNull();
  await town.mend();
  save();
  await vi.waitFor(async () => expect(await inForce()).toBe(3950));
  await vi.waitFor(() => expect(field('price').closest('[data-unsent]')).toBeNull());
});

test('every tap on “Sold 1” counts, and counts once, also when its answer is lost', async () => {
  const { town } = await shop();
  expect(left()).toBe('5');
  sell();
  sell();
  await vi.waitFor(() => expect(left()).toBe('3'));
  // The answer to the third sale is lost once, and `skSet` sends the same change again. Counted
  // once, 5 less 3 leaves 2; counted twice, it would leave 1. As 2 is also the limit in `low_at`,
  // the card says low.
  await town.fail({ path: 'wiz/stock', method: 'POST', drop: 'after', times: 1 });
  sell();
  await vi.waitFor(() => expect(left()).toBe('2'));
  expect(card().textContent).toContain('low');
});

test('one more of what nobody has counted does not make it the only one', async () => {
  await shop({});
  expect(left()).toBe('∞');
  // Without a stock, +1 opens the question of `skMany` instead of sending a change; the typed 12
  // then goes out as the amount to add.
  tapOn('+1');
  await vi.waitFor(() => expect(card()).toHaveTextContent('How many are there?'));
  $<HTMLInputElement>('skIn')!.value = '12';
  tapOn('Save');
  await vi.waitFor(() => expect(left()).toBe('12'));
});

test('what is sold while a number is still on its way counts by it', async () => {
  const { town } = await shop();
  // Only the save is slow. The sale waits behind it in `sending`, so its answer already knows the
  // new limit: 4 left is low at a limit of 4, but would not be at the old 2.
  await town.fail({ path: 'wiz/stock', method: 'POST', delay: 400, times: 1 });
  write('low_at', '4');
  save();
  sell();
  await vi.waitFor(() => expect(left()).toBe('4'));
  expect(card().textContent).toContain('low');
});

test('of quick taps the first may take longest: the card ends with what is left', async () => {
  const { town } = await shop();
  await town.fail({ path: 'wiz/stock', method: 'POST', delay: 400, times: 1 });
  sell();
  sell();
  // The card is busy from the tap on, before anything is sent, and stays so until the latest
  // change is through.
  expect(card().ariaBusy).toBe('true');
  await vi.waitFor(() => expect(left()).toBe('3'));
  expect(card().ariaBusy).toBeNull();
});

test('whoever comes back from the steps of a product finds it in the list that they had', async () => {
  const { town } = await shop();
  const { items } = (await town.records()) as { items: { title: string }[] };
  const model = items.find(({ title }) => title === MODEL)!;
  // The copies have ids and titles of their own, so the search for "soap" finds these 120 and
  // leaves out the model.
  const more = Array.from({ length: 120 }, (_, at) => ({ ...model, id: 900_000 + at, title: `Soap ${at}` }));
  await town.set({ items: [...items, ...more] });
  await run(call('skFind', 'soap'));
  const cards = () => document.querySelectorAll<HTMLElement>('.sk');
  const last = () => [...cards()].at(-1)!;
  // Scrolling to the last card makes the list read on, from 50 to 100 and then to the end.
  for (const many of [50, 100, 120]) {
    await vi.waitFor(() => expect(cards()).toHaveLength(many));
    last().scrollIntoView();
  }
  const { id } = last();
  last().querySelector<HTMLElement>('.link')!.click();
  await vi.waitFor(() => expect($('qzwT')).toHaveTextContent('Soap'));
  await run(call('qzwClose'));
  // Closing leads back through `onDone` with the product's id, so `qzwStock` keeps the search and
  // asks for as many rows as there were, not just the first 50.
  await vi.waitFor(() => expect(cards()).toHaveLength(120));
  await vi.waitFor(() => expect($(id)!.getBoundingClientRect().top).toBeLessThan(innerHeight));
});

test('its owner hears once that it runs low', async () => {
  const { captain } = await shop();
  // The count goes 4, 3, 2, 1: the third sale reaches the limit of 2 and the fourth stays below
  // it, yet there may be one note only.
  for (let i = 0; i < 4; i++) sell();
  await vi.waitFor(() => expect(left()).toBe('1'));
  const { notes } = (await captain.ask('GET', 'me/notes')) as { notes: { title: string; body: string }[] };
  expect(notes.filter(({ title }) => title === MODEL)).toHaveLength(1);
});
