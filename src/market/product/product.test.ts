/*
 * Runs the product page, the shop and the cart together against a town with one shop and five
 * things, each made for a case: options, little stock, none left, a prescription, a sample. The
 * tests open pages through named operations, press buttons by their visible words, and read the
 * sheet and the cart. Town and market are set up once and shared; only the cart is emptied before
 * each test, so what a test changes elsewhere can reach the later ones.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { openMarket } from '../../../test/market';
import { freshTown } from '../../../test/town';
import { v30Item } from '../../places/catalogue/find';
import { V30 } from '../../places/state';
import { svInit } from '../../server/link/start';
import { call, prepare, run } from '../../shell/operations-table';
import { panelOf } from '../../shell/sheets/sheets';
import { takeWishes } from '../booking/typed-wishes';
import { foundProducts } from '../shop/found';

/** The page of a product and the shop around it. */

const thing = (id: number, title: string, more = {}) => ({
  id,
  title,
  business: 1,
  status: 'live',
  changed: 0,
  area: 'Shela',
  price: 1000,
  book_type: 'instant',
  cat: 'shop',
  lat: -2.29,
  lng: 40.91,
  photos: [],
  more,
});

/**
 * Ink is gone, so the choice has to skip the first option. Long costs 200 more and has only 2
 * left, which the tests on price and on the upper limit use.
 */
const COLOURS = [
  { id: 1, name: 'Ink', stock: 0 },
  { id: 2, name: 'Sea blue', stock: 4 },
  { id: 3, name: 'Long', price_delta: 200, stock: 2 },
];

beforeAll(async () => {
  const town = freshTown();
  // Filled before the market opens and connects, so that the things are there when the catalogue
  // is read.
  await town.set({
    businesses: [{ id: 1, slug: 'host', name: 'Weavers', status: 'live', owners: [1] }],
    items: [
      thing(1, 'Striped basket', { variants: COLOURS, returns: 'Within a week' }),
      thing(2, 'Plain basket', {
        stock: 2,
        gift_wrap_kes: 150,
        attrs: { expiry: '2027-03-01', dims: '30 × 40' },
      }),
      thing(3, 'Last basket', { stock: 0 }),
      thing(4, 'Strong pills', { attrs: { rx: true } }),
      thing(5, 'Sample basket'),
    ],
  });
  openMarket();
  await svInit();
  await prepare([call('v337Product', ''), call('shopZandrel')]);
});

beforeEach(() => {
  V30.cart = [];
});

const soon = (check: () => void) => vi.waitFor(check, 10_000);
const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;
/**
 * A part of the visible text is enough, so "Long" finds the button that also shows its surcharge;
 * a label must match in full. The first match in the sheet wins.
 */
const button = (name: string): HTMLButtonElement | undefined =>
  [...document.querySelectorAll<HTMLButtonElement>('#sheetInner button')].find(
    one => one.innerText.replace(/\s+/g, ' ').includes(name) || one.ariaLabel === name,
  );
/**
 * Reduced to id, quantity, option id and option name, so other fields of a line do not disturb the
 * comparisons.
 */
const cart = () => V30.cart.map(({ id, qty, variant, option }) => [id, qty, variant, option]);

test('the first option that is left is chosen; in the cart, the page changes its line', async () => {
  // Not awaited; the polling below waits until the page is drawn.
  run(call('v337Product', 'srv-1'));
  await soon(() => expect(button('Sea blue')?.ariaPressed).toBe('true'));
  expect(button('Ink — sold out')).toBeDisabled();
  await press('One more');
  await press('Add to cart');
  expect(cart()).toEqual([['srv-1', 2, 2, 'Sea blue']]);

  // The line already lies in the cart, so the option changes there: 1000 and 200 make the 1,200
  // shown.
  await press('Long');
  expect(sheet()).toContain('KES 1,200');
  await press('One more');
  // Still 2 after "One more", because only 2 of Long are left.
  expect(cart()).toEqual([['srv-1', 2, 3, 'Long']]);
  expect(button('In your cart ✓ · View cart ›')).toBeDefined();
  expect(button('Share')).toBeDefined();
});

test('what needs a prescription is collected, and nobody brings it', async () => {
  run(call('v337Product', 'srv-4'));
  await soon(() => expect(sheet()).toContain('Prescription only'));
  // This wording appears only when collecting is the sole way; beside delivery it would begin with
  // "Or pick it up".
  expect(sheet()).toContain('You collect it');
  expect(sheet()).not.toMatch(/Brought|Delivery/);
});

test('an option that was typed is chosen', async () => {
  takeWishes('a long striped basket', false);
  run(call('v337Product', 'srv-1'));
  await soon(() => expect(button('Long')?.ariaPressed).toBe('true'));
  await press('Add to cart');
  expect(cart()).toEqual([['srv-1', 1, 3, 'Long']]);
});

test('of an option that was typed, no more are chosen than are left', async () => {
  // Three are wished for and 2 are left, so the page opens with 2.
  takeWishes('3 long striped baskets', false);
  run(call('v337Product', 'srv-1'));
  await soon(() => expect(button('Long')?.ariaPressed).toBe('true'));
  expect(sheet().replace(/\s+/g, ' ')).toMatch(/− 2 \+/);
  await press('Add to cart');
  expect(cart()).toEqual([['srv-1', 2, 3, 'Long']]);
});

test('what was added without signal has an option before it is paid for', async () => {
  run(call('v30Add', 'srv-1'));
  // Added from outside the page, the line has no option yet; the checkout then fills in the first
  // one in stock and keeps the quantity.
  await soon(() => expect(cart()).toEqual([['srv-1', 1, undefined, undefined]]));
  await run(call('v42Checkout'));
  await soon(() => expect(cart()).toEqual([['srv-1', 1, 2, 'Sea blue']]));
});

test('a gift wrap stays ticked, with the words of its card, until the thing lies in the cart', async () => {
  const field = (name: string) => document.querySelector<HTMLInputElement>(`#sheetInner [name="${name}"]`);
  run(call('v337Product', 'srv-2'));
  await soon(() => expect(field('wrap')).not.toBeNull());
  field('wrap')!.click();
  await soon(() => expect(field('msg')).toBeVisible());
  field('msg')!.value = 'For Amina';
  // Setting a value by script fires no event, so one is sent by hand for the page to notice the
  // words.
  field('msg')!.dispatchEvent(new Event('input', { bubbles: true }));
  await press('Close');
  run(call('v337Product', 'srv-2'));
  await soon(() => expect([field('wrap')?.checked, field('msg')?.value]).toEqual([true, 'For Amina']));
  await press('Add to cart');
  expect(V30.cart).toMatchObject([{ gift: 1, gift_msg: 'For Amina', wrap: 150 }]);
  run(call('v337Product', 'srv-2'));
  // Once the thing is in the cart, the wish for wrapping is used up and the page starts unticked.
  await soon(() => expect(field('wrap')?.checked).toBe(false));
});

// Thing 2 also shows how its expiry "2027-03-01" is written, by month and year. Sold out keeps the
// button but disables it.
test.each([
  [2, ['2 in stock', 'March 2027'], false],
  [3, ['Sold out'], true],
])('what is left of thing %i decides what can be bought', async (id, texts, soldOut) => {
  run(call('v337Product', `srv-${id}`));
  await soon(() => {
    for (const text of texts) expect(sheet()).toContain(text);
  });
  expect(button('Add to cart')!.disabled).toBe(soldOut);
});

test('its size stands once', async () => {
  run(call('v337Product', 'srv-2'));
  // The dimensions hold no letters, so the unit is added. They stand among the first facts and
  // must not come again among the attributes, where their row would be called "Size (cm)".
  await soon(() => expect(sheet()).toContain('30 × 40 cm'));
  expect(sheet().match(/Size/g)).toHaveLength(1);
});

test('what needs a prescription is shown, not sold', async () => {
  run(call('openDetail', 'srv-4'));
  await soon(() => expect(sheet()).toContain('Take your prescription to Weavers'));
  // Missing, not just disabled, since the whole foot is left out.
  expect(button('Add to cart')).toBeUndefined();
  expect(sheet()).toContain('How you get it');
});

test('a sample shows the team what a listing looks like, and is not sold', async () => {
  // Set on the shared item and not set back here, so later tests should not count on buying it.
  v30Item('srv-5')!.demo = true;
  run(call('v337Product', 'srv-5'));
  await soon(() => expect(sheet()).toContain('Team only.'));
  expect(button('Add to cart')).toBeUndefined();
});

test('from the shop to a product, to another one, and back to what was searched for', async () => {
  // Odd spaces and capitals must not hinder the search, yet have to come back in the field exactly
  // as typed.
  run(call('shopZandrel', 'nowhere', ' plain  BASKET '));
  await soon(() => expect(sheet()).toContain('1 product'));
  await press('Plain basket');
  await soon(() => expect(sheet()).toContain('More from Weavers'));
  await press('Last basket');
  await soon(() => expect(sheet()).toContain('Sold out'));
  // One press leads back to the shop although two products were opened in between.
  await press('‹ Shop Zandrel');
  await soon(() => expect(sheet()).toContain('1 product'));
  expect(document.querySelector<HTMLInputElement>('#k7shop input')!.value).toBe(' plain  BASKET ');
});

test('the shelves stay at hand while the shop is looked through', async () => {
  run(call('shopZandrel'));
  // Failing inside the callback makes waitFor try again until the button exists.
  const all = await vi.waitFor(() => document.querySelector('#szChips button') ?? expect.fail());
  panelOf('sheet')!.scrollTop = 10_000;
  await soon(() => {
    const { x, y, width, height } = all.getBoundingClientRect();
    // Asks what really lies at the middle of the button, so it fails both when the button has
    // scrolled away and when something covers it.
    expect(document.elementFromPoint(x + width / 2, y + height / 2)).toBe(all);
  });
});

test.each(['Korb', 'cesto', 'KIKAPU'])('who looks for "%s" in the shop finds the baskets', typed => {
  // Guards the comparison below, which two empty lists would pass as well.
  expect(foundProducts('basket').length).toBeGreaterThan(2);
  expect(foundProducts(typed)).toEqual(foundProducts('basket'));
});

test('back brings the first product back, and its button buys that one', async () => {
  run(call('v337Product', 'srv-2'));
  await soon(() => expect(sheet()).toContain('More from Weavers'));
  await press('Striped basket');
  await soon(() => expect(button('Sea blue')).toBeDefined());
  await run(call('qzBack'));
  await soon(() => expect(sheet()).toContain('March 2027'));
  // The button has to follow the page shown again: were it still bound to the second product, a
  // basket with an option would land in the cart.
  await press('Add to cart');
  expect(cart()).toEqual([['srv-2', 1, undefined, undefined]]);
});

test('a card adds at once, asks for an option first, and says when nothing is left', async () => {
  await run(call('v344Add', 'srv-2'));
  await soon(() => expect(cart()).toEqual([['srv-2', 1, undefined, undefined]]));
  await run(call('v344Add', 'srv-3'));
  expect(document.querySelector('#toast')).toHaveTextContent('Sold out for now');
  await run(call('v344Add', 'srv-1'));
  await soon(() => expect(button('Sea blue')).toBeDefined());
  // Only the first of the three cards added a line; the one with options opened its page and added
  // nothing yet.
  expect(cart()).toHaveLength(1);
});
