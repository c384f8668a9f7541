/*
 * Plays the sending form in a browser page against a test town: a test opens the form for a piece,
 * fills fields, reads the sums off the screen and then compares them with the order the server
 * holds. The tests share `guest` and `town`, which are assigned anew before each test, and the
 * sheet is closed after each. Sums and orders arrive later than the press that causes them, so the
 * expectations on them wait.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, play, seen } from '../../../test/market';
import { DB } from '../../places/catalogue/db';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import type { Order } from '../types';

/** What leaves the island: parcels with a price, freight without one yet, and pieces made to a wish. */

let guest: Awaited<ReturnType<typeof guestWithCart>>['guest'];
let town: Awaited<ReturnType<typeof guestWithCart>>['town'];

beforeAll(openMarket);
beforeEach(async () => {
  // The parentheses are needed: a statement that began with a brace would be read as a block, not
  // as an assignment to the two variables.
  ({ town, guest } = await guestWithCart());
});
afterEach(() => closeSheet());

const idOf = (name: string): number => DB.items.find(item => item.name === name)!.srvId!;
const form = (): HTMLFormElement => document.querySelector('#shBuy')!;
/**
 * The values stand in drawing order: item, shipping, what is left for later, to pay now. The third
 * is missing unless a deposit leaves something, so index 2 is the total for a piece paid in full.
 */
const rows = (): string[] => [...form().querySelectorAll('dd')].map(one => one.innerText);

function fill(fields: Record<string, string>): void {
  for (const [name, text] of Object.entries(fields)) {
    const field = form().elements.namedItem(name) as HTMLInputElement;
    // Setting a value from a script fires no event, so both are sent by hand, and bubble to reach
    // listeners further up.
    field.value = text;
    field.dispatchEvent(new Event('input', { bubbles: true }));
    field.dispatchEvent(new Event('change', { bubbles: true }));
  }
}

const HOME = { name: 'Marta Nowak', address: 'Morska 12', country: 'Poland', courier: '+48601234567' };
const orders = async (): Promise<Order[]> => (await guest.ask('GET', 'orders')) as Order[];

test('a parcel is paid with its piece, at the price that stands on the screen', async () => {
  await run(call('v337Ship', idOf('Mango-wood bowl')));
  await vi.waitFor(() => expect(rows()[1]).toContain('0.9 kg'));
  fill({ zone: '' });
  await vi.waitFor(() => expect(rows()).toEqual(['KES 1,600', 'Collect in Zandrel', 'KES 1,600']));
  // The quote has to fail before the zone is chosen, since choosing it is what asks for the price.
  await town.fail({ path: 'shop/quote', status: 503 });
  fill({ zone: '3' });
  await vi.waitFor(() => expect(rows()).toEqual(['KES 1,600', '— Try again', '—']));
  expect(form().querySelector<HTMLButtonElement>('#shPay button')!.disabled).toBe(true);
  await town.mend();
  await press('Try again');
  await vi.waitFor(() => expect(rows()[2]).toMatch(/KES [\d,]+/));
  // Stripping all but digits turns "KES 1,600" into 1600. The wait above matters: a dash would
  // become an empty text and count as 0.
  const total = Number(rows()[2]!.replace(/\D/g, ''));
  await press('Pay with M-Pesa');
  await seen('The parcel needs this');
  fill({ ...HOME, phone: '0712345678' });
  await press('Pay with M-Pesa');
  await vi.waitFor(async () => expect((await orders())[0]?.amount).toBe(total));
  // The parcel carries the courier's number, not the 0712345678 that was typed for M-Pesa.
  expect((await orders())[0]).toMatchObject({ ship_to: { country: 'Poland', phone: '+48601234567' } });
});

test.each([
  ['without a number', '', 'Pay by card (Visa, Mastercard)'],
  ['with one from abroad', '+39 333 123 4567', 'Pay with M-Pesa'],
])('a piece is paid by card %s', async (_, phone, button) => {
  // The returned object has just a `location`, enough to be sent to the card page without a real
  // window opening.
  vi.spyOn(window, 'open').mockReturnValue({ location: {} } as Window);
  await run(call('v337Ship', idOf('Mango-wood bowl')));
  await vi.waitFor(() => expect(rows()[1]).toContain('0.9 kg'));
  fill({ zone: '', phone });
  await press(button);
  await seen('Finish on the card page');
});

test('a heavy piece made to a wish is asked for, and paid once its freight is quoted', async () => {
  await play({ beat: 60_000 });
  await run(call('v337Ship', idOf('Carved chest with brass studs')));
  await seen('after HQ quotes');
  fill({ ...HOME, zone: '3', custom: 'Our initials on the lid' });
  // The full price is 28,500, so 11,400 is a deposit of 40 percent; freight is not in it yet.
  await vi.waitFor(() => expect(rows()[0]).toBe('KES 11,400 (deposit)'));
  await press('Send request');
  await vi.waitFor(async () =>
    expect((await orders())[0]).toMatchObject({ status: 'requested', amount: 11_400 }),
  );
  await town.wait(200_000);
  const [order] = await orders();
  // The fee is added to the deposit, not to the full price of the chest.
  expect(order).toMatchObject({ status: 'awaiting_payment', amount: 11_400 + order!.ship_fee! });
});

test('what a deposit leaves is said before it is paid, and paid out of the order', async () => {
  await play({ mode: 'mock' });
  await run(call('v337Ship', idOf('Carved chest with brass studs')));
  await seen('after HQ quotes');
  fill({ zone: '', custom: 'Our initials on the lid', phone: '0712345678' });
  // Here the row for later exists, so the slice holds it and the total: 28,500 − 11,400 = 17,100.
  await vi.waitFor(() => expect(rows().slice(2)).toEqual(['KES 17,100 · when you collect it', 'KES 11,400']));
  await press('Pay with M-Pesa');
  await seen('KES 17,100 is left to pay');
  expect((await orders())[0]).toMatchObject({ amount: 11_400, left: 17_100 });
  await press('Pay KES 17,100');
  await press('Send M-Pesa request');
  await vi.waitFor(async () => expect((await orders())[0]!.amount).toBe(28_500));
  // Once all is paid the field is gone from the order, not zero.
  expect((await orders())[0]).not.toHaveProperty('left');
});

test('an old thing leaves the country once the team has cleared it', async () => {
  const pot = idOf('Brass coffee pot with a dent');
  const zones = async () =>
    ((await guest.ask('GET', `items/${pot}/product`)) as { zones: object[] }).zones.length;
  expect(await zones()).toBe(0);
  // The guest's attempt is answered with an `error` property and does not reject, so it can be
  // checked like any other answer.
  expect(await guest.ask('POST', `team/shop/${pot}/heritage`, { ok: true })).toHaveProperty('error');
  const team = await town.as('admin@zandrel.example');
  await team.ask('POST', `team/shop/${pot}/heritage`, { ok: true, note: 'NMK permit 12' });
  expect(await zones()).toBe(4);
  expect(await guest.ask('GET', `items/${pot}`)).toMatchObject({
    antique: true,
    heritage_note: 'NMK permit 12',
  });
});

test('nothing is paid while nobody has said what the freight costs', async () => {
  // Taken before the spy is set, so that other requests get through; calling `window.fetch` inside
  // the spy would call the spy again.
  const { fetch } = window;
  const line = vi
    .spyOn(window, 'fetch')
    .mockImplementation((url, init) =>
      String(url).includes('shop/quote') ? Promise.resolve(Response.json({ kg: 24 })) : fetch(url, init),
    );
  await run(call('v337Ship', idOf('Mango-wood bowl')));
  // The answer has a weight but no `fee`, and the form treats undefined like null: it asks for
  // freight instead of counting 0.
  await vi.waitFor(() =>
    expect(rows()).toEqual(['KES 1,600', 'HQ quotes freight (heavy)', 'after HQ quotes']),
  );
  expect(document.querySelector('#shPay')).not.toBeVisible();
  line.mockRestore();
});
