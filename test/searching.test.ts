/*
 * Checks two ways from a search to a purchase: a stay for given nights and people as far as the
 * booking sheet, and a shop item as far as the checkout. In the first, dates and people are
 * entered only in the search, so later screens have to take them from there.
 */
import { expect, test } from 'vitest';
import { add, nice, townDay } from '../src/shell/calendar/dates';
import { openApp } from './journey';

test('a family picks four nights and four people once: totals, map and booking sheet know them', async () => {
  const app = await openApp();
  // The stay begins five days from today and ends four days later, which makes the four nights
  // seen below.
  const day = add(townDay(), 5);
  await app.open('v42Search', 'stay');
  await app.tap(nice(day));
  await app.tap(nice(add(day, 4)));
  for (let people = 0; people < 4; people++) await app.tap('One more');
  await app.tap('Search Stays');
  await app.see('total for 4 nights, 4 people');

  await app.tap('Sort');
  await app.tap('Price: lowest first');
  await app.tap('Map');
  await app.see('KES 38,000');
  await app.tap('List');
  // Amounts that follow "boats about" are left out, as they are no totals. From "KES 38,000" all
  // but the digits goes, which leaves 38000.
  const totals = ((await app.text()).match(/(?<!boats about )KES [\d,]+/g) ?? []).map(text =>
    Number(text.replace(/\D/g, '')),
  );
  expect(totals).toContain(38_000);
  // Sorting changes a list in place, so a copy is sorted; otherwise the list would be compared
  // with itself.
  expect(totals).toEqual([...totals].sort((a, b) => a - b));

  await app.tap('Fort Lane House');
  await app.tap('Book now');
  // The s flag lets the dots run across line breaks between the nights and the people.
  await expect.poll(() => app.text()).toMatch(/4 nights.*People\s+−\s+4/s);
  await app.close();
});

test('a basket that the search has found leads to the checkout', async () => {
  const app = await openApp();
  await app.tap('Search Zandrel');
  await app.fill('Search everything in Zandrel', 'beach basket');
  await app.tap('Beach basket with a dyed band');
  // Tapped once before an option is chosen and once after.
  await app.tap('Add to cart');
  await app.tap('Sea blue');
  await app.tap('Add to cart');
  await app.tap('View cart');
  await app.tap('Next: where it goes');
  await app.see('Your shopping: where should it go?');
  await app.close();
});
