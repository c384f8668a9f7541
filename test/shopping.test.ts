/*
 * Takes one visitor from the shop's search to a paid order with goods from two shops. The first
 * basket is only looked at, so the cart must hold the second one, in blue, and the sunscreen: two
 * items in all.
 */
import { expect, test } from 'vitest';
import { openApp, signIn } from './journey';

test('a visitor looks at two baskets, takes the blue one, adds sunscreen from another shop and pays', async () => {
  const app = await openApp();
  await signIn(app, 'guest@zandrel.example');
  await app.open('shopZandrel');
  await app.fill('Search the shops', 'basket');
  await app.tap('Market kikapu with long handles');
  await app.see('Ukili Weavers, in Zandrel');
  await app.tap('‹ Shop Zandrel');
  await app.tap('Beach basket with a dyed band');
  await app.tap('Sea blue');
  await app.see('Mwanaisha Bwana');
  await app.tap('Add to cart');
  await app.see('In your cart');

  await app.tap('‹ Shop Zandrel');
  await app.fill('Search the shops', 'sunscreen');
  await app.tap('Sunscreen for face and body, SPF 50');
  await app.tap('Add to cart');
  // Adding to the cart leaves a sheet to be closed before the cart is opened.
  await app.open('closeSheet');
  await app.open('v30Cart');
  await app.see('From Bahari Baskets');
  await app.see('From Jua na Bahari');
  // The parts have to come in this order, with anything between them, line breaks too. The option
  // must therefore stand after the basket and before the total.
  expect(await app.text()).toMatch(/Beach basket[\s\S]*Option: Sea blue[\s\S]*Total \(2 items\)/);

  await app.tap('Check out: where it goes, then pay');
  await app.tap('Next: where it goes');
  await app.fill('The place', 'The blue door, room 4');
  await app.tap('Zandrel Town');
  await app.tap('Next: pay');
  await app.tap('Pay KES');
  await app.see('Your shopping is paid for');
  await app.close();
});
