/*
 * Drives the business screens as a person would, in a town made for each test, and checks both
 * what the page says and what the server answers. A test signs in by putting a token into SV and
 * awaiting svInit, then opens tools by name with run and call and taps them with press. Guests and
 * other people act through ask, without a screen. Most texts come only after a request, so the
 * checks wait for them with reads or vi.waitFor.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMarket } from '../../market/install';
import type { Order } from '../../market/types';
import { installMe } from '../../me/install';
import type { CodeSent } from '../../me/types';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { linkUp } from '../../places/sharing/link-table';
import type { ServerItem } from '../../places/types';
import { readAccount } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import type { SignIn } from '../../server/types';
import { nice, townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { installBusiness } from '../install';

openWith(installServer, installPlaces, installMarket, installMe, installBusiness);

// A clock or a link click that one test has replaced would otherwise stay replaced in the next.
afterEach(() => vi.restoreAllMocks());

/**
 * Looked up at each call. While there is no sheet yet, using the result throws, which vi.waitFor
 * takes as "not yet" and tries again.
 */
const sheet = (): HTMLElement => document.querySelector<HTMLElement>('#sheetInner')!;
/**
 * Looks only for the text somewhere in the sheet. Wait for words that the sheet before did not
 * have, or the check passes before the new one is drawn.
 */
const reads = (text: string): Promise<void> =>
  vi.waitFor(() => expect(sheet().innerText).toContain(text), 10_000);

/**
 * Sets the values without firing input or change events, so it suits forms that read their fields
 * when they are sent. A name that the sheet does not have throws at once.
 */
function fill(fields: Record<string, string>): void {
  for (const [name, value] of Object.entries(fields))
    sheet().querySelector<HTMLInputElement>(`[name="${name}"]`)!.value = value;
}

/**
 * Compared with the whole name of a listing, so it has to match the catalogue letter for letter.
 */
const SAIL = 'Sunset dhow sail from Shela';
const CASHIER = '0712000001';
const MANAGER = '0712000002';

// The steps build on one another: the closed day and the season price made on the screens are what
// the guest's orders meet later, and the two people added are the ones who sign in at the end.
test('an owner reads the week, closes a day, sets a price and adds staff, who see no payout', async () => {
  const town = freshTown('week');
  const owner = await town.as('captain@zandrel.example');
  SV.token = owner.token;
  await svInit();
  // The listing is looked up in DB.items further down and used without a check, so the catalogue
  // has to be there first.
  await vi.waitFor(() => expect(linkUp.whole).toBe(true), 20_000);

  await run(call('v3Week'));
  await reads('Balance to pay you');
  await reads('last week');
  await press('Days open');
  await reads('Tap a day');
  const listing = DB.items.find(({ name }) => name === SAIL)!.srvId!;
  await run(call('v7Days', listing));
  // The days are kept apart so that one rule does not touch another: 18 and 20 are closed, the
  // season runs from 21 to 25, and 27 has the usual price.
  const closed = townDay(20);
  await press(`${nice(closed)}: open`);
  await vi.waitFor(() => expect(sheet().querySelector('#v7G .shut')).toHaveAccessibleName(/closed/));

  // What the whole business has closed is closed for each listing, and opened there.
  const holiday = townDay(18);
  // Sent past the screen, so the days have to be opened again before they can show it.
  await owner.ask('PATCH', 'provider/profile', { closures: [{ from: holiday, to: holiday, note: '' }] });
  await run(call('v7Days', listing));
  await reads('your whole business is closed');
  expect(sheet().querySelector(`[aria-label="${nice(holiday)}: closed"]`)).toBeDisabled();
  // Later days say in which month they are.
  await press('Later days');
  // The first seven letters of a day are its year and month, so this is the first of the month in
  // which day 60 falls.
  const first = nice(`${townDay(60).slice(0, 7)}-01`);
  // The last word of the written day is taken as the month, which the cell has to show.
  const month = first.split(' ').at(-1)!;
  await vi.waitFor(() => expect(sheet().querySelector(`[aria-label^="${first}"]`)).toHaveTextContent(month));

  await run(call('v3Prices'));
  await reads('Season prices');
  // No percentage yet: the empty field counts as 0, and v3PriceGo refuses it with the message
  // awaited below.
  fill({ label: 'Maulidi', starts: townDay(21), ends: townDay(25) });
  await press('Save');
  await reads('Say by how many percent');
  // The name and the days are still in the form after the refusal. 20 is below the limit from
  // which v3PriceGo asks again, so one press of Save is enough.
  fill({ pct: '20' });
  await press('Save');
  await reads('Maulidi · +20%');

  for (const [name, phone, role] of [
    ['Bakari', CASHIER, 'cashier'],
    ['Zuhura', MANAGER, 'manager'],
  ] as const) {
    await run(call('v3Staff'));
    await reads('Add someone');
    fill({ name, phone, role });
    await press('Add');
    // The leading 0 gives way to the country code: 0712000001 is listed as +254712000001.
    await reads(`+254${phone.slice(1)}`);
  }

  // The year, as a table.
  const saved = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {});
  await run(call('v330Data'));
  await press('Bookings & payouts');
  await vi.waitFor(() => expect(saved).toHaveBeenCalled());
  // The contexts hold what each call had as "this", so the first is the link that the tool
  // clicked.
  const link = saved.mock.contexts[0] as HTMLAnchorElement;
  expect(link.download).toBe('marhalo-zandrel-bookings.csv');
  expect(await (await fetch(link.href)).text()).toContain(SAIL);

  // A guest pays the new price, and cannot book the closed day.
  const guest = await town.as('guest@zandrel.example');
  const book = async (date_for: string) =>
    (await guest.ask('POST', 'orders', { item_id: listing, qty: 2, date_for })) as {
      order?: Order;
      error?: string;
    };
  expect((await book(closed)).error).toContain('Closed on');
  // Day 27 lies after the season, so this is the plain price for two.
  const usual = (await book(townDay(27))).order!.amount;
  // Day 21 is the first of the season, so this also shows that the first day counts. 20% more is
  // 1.2 times the usual amount.
  expect((await book(townDay(21))).order!.amount).toBe(usual * 1.2);

  // Neither of the two sees a payout.
  for (const [phone, sees, hidden] of [
    [CASHIER, [], ['provider/week', 'provider/prices', 'provider/orders']],
    [MANAGER, ['provider/week', 'provider/profile', 'provider/orders', 'provider/prices'], []],
  ] as const) {
    const signs = async <T>(path: string, body: object): Promise<T> =>
      (await fetch(`${SV.base}/api/auth/${path}`, { method: 'POST', body: JSON.stringify(body) })).json();
    // Signing in takes two requests: the first answers with the code itself, the second trades
    // that code for a token.
    const { dev_code: code } = await signs<CodeSent>('otp', { phone, channel: 'sms' });
    const { token } = await signs<SignIn>('otp/verify', { phone, code });
    SV.token = token;
    await readAccount();
    await run(call('renderMimi'));
    // Being added by the owner is not enough: until the person says yes, they have no business to
    // work in.
    expect(SV.shop).toBeNull();
    // A function and not a kept element, because the button may be drawn anew between the two
    // taps.
    const yes = (): HTMLElement => document.querySelector('#mimiBody .x-box .me-in .btn')!;
    yes().click();
    // The first tap only asks. Waiting for the question makes sure that the second tap answers it.
    await vi.waitFor(() => expect(yes().textContent).toBe('Tap again: they will be told'));
    yes().click();
    await vi.waitFor(() => expect(SV.shop?.slug).toBe('salim-and-brothers'));
    // The token says who asks, and the other header for which business.
    const asks = (path: string): Promise<Response> =>
      fetch(`${SV.base}/api/${path}`, { headers: { 'X-QZ-Token': token, 'X-QZ-As': 'salim-and-brothers' } });
    // The three paths added here are refused to both roles. The message names the phone and the
    // path, since one line checks many pairs.
    for (const path of [...hidden, 'provider/ledger', 'provider/staff', 'provider/export/bookings'])
      expect((await asks(path)).status, `${phone}: ${path}`).toBe(403);
    // The same token and headers get an answer here, so the refusals above are about the paths and
    // not about a failed sign-in.
    expect((await asks('providers/salim-and-brothers/ledger')).status).toBe(200);
    for (const path of sees) {
      // The answer is searched as text, so that a forbidden name is found however deep it lies.
      const said = await (await asks(path)).text();
      expect(said, path).not.toMatch(/"ledger"|"held"|provider_amount|"verified":true,"method"|payout_/);
    }
    const tools = document.querySelector<HTMLElement>('#mimiBody')!.textContent!;
    expect(tools).not.toContain('What you earned and payouts');
  }
  // The manager came last in the loop and is still signed in. Their week tells what was earned,
  // but not the balance that the owner read at the start.
  await run(call('v3Week'));
  await reads('Earned this week');
  expect(sheet().innerText).not.toContain('Balance to pay you');
});

// Opens the list of today, goes from it to single bookings and returns with qzBack, and then
// empties the orders behind its back to see that the list is read anew.
test('whoever comes back to what waits today finds only what still waits', async () => {
  const town = freshTown();
  const owner = await town.as('captain@zandrel.example');
  const { orders } = (await town.records()) as { orders: Order[] };
  const dhow = orders.find(({ item, status }) => item.title.startsWith('Evening dhow') && status === 'paid')!;
  // This changes the order inside the array, so setting the whole array back is enough. With
  // today's date and a confirmed status it counts as promised for today.
  Object.assign(dhow, { status: 'confirmed', date_for: townDay(), time: '23:00' });
  await town.set({ orders });
  SV.token = owner.token;
  await svInit();
  closeSheet();
  await run(call('go', 'mimi'));
  await press('Business');
  await vi.waitFor(() => expect($('tdN')).toHaveTextContent(/\d/), 10_000);
  // Kept to compare with the same number at the end, when the orders are gone.
  const waiting = Number($('tdN')!.textContent);
  await run(call('v331Today'));
  // Each thing that waits leads to the button that it asks for.
  await press('A guest waits for your answer');
  await reads('Decline');
  await run(call('qzBack'));
  await reads('Somebody waits for this');
  // What is promised leads to its booking, with what can be done there.
  [...sheet().querySelectorAll<HTMLElement>('.pr-l button')].at(-1)!.click();
  await reads('Too windy');
  await run(call('qzBack'));
  await reads('Promised for today');
  // Another sheet is put over the list, so that there is a way back to it after the orders have
  // changed.
  await run(call('v3Staff'));
  await reads('Add someone');
  await town.set({ orders: [] });
  // A list that was just read is given again for a moment.
  vi.spyOn(clock, 'now').mockReturnValue(clock.now() + 5000);
  await run(call('qzBack'));
  await reads('To do today');
  // The title may stand there before the new list has come, so the old words are given time to go.
  await vi.waitFor(() => expect(sheet().innerText).not.toContain('Somebody waits for this'));
  closeSheet();
  // The number only has to fall, since other things than orders may still wait.
  await vi.waitFor(() => expect(Number($('tdN')!.textContent)).toBeLessThan(waiting));
});

test('a cook reaches “Accept” from what waits, and only then the meal is promised', async () => {
  const town = freshTown();
  // Without other orders, whatever waits or is promised below is the one meal ordered here.
  await town.set({ playing: { mode: 'mock', host: 'silent' }, orders: [] });
  const guest = await town.as('guest@zandrel.example');
  const cook = await town.as('kitchen@zandrel.example');
  // Who has looked at their orders answers them alone.
  await cook.ask('GET', 'kitchen/orders');
  const items = (await guest.ask('GET', 'items?limit=500')) as ServerItem[];
  const { id } = items.find(({ title }) => title === 'Chicken biryani')!;
  // The meal is for this evening, because the sheet under test lists what is promised for today.
  const wish = { item_id: id, qty: 1, food_slot: `${townDay()} 20:00`, pay_now: false };
  const { order } = (await guest.ask('POST', 'orders', wish)) as { order: Order };
  const drop = { kind: 'house', text: 'The blue door', area: 'Shela', when: '' };
  await guest.ask('POST', 'shop/pay', { codes: [order.code], deliver: [order.code], phone: CASHIER, drop });
  SV.token = cook.token;
  await svInit();
  await run(call('v331Today'));
  await reads('Chicken biryani');
  // The order waits for the cook's answer, so it must not be listed as promised yet.
  expect(sheet().innerText).not.toContain('Promised for today');
  await press('A guest waits for your answer');
  // Searches the whole page and not the sheet, because the kitchen is not drawn in the sheet.
  await vi.waitFor(() => expect(document.body.innerText).toContain('Accept the order'), 10_000);
  await press('Accept the order');
  await vi.waitFor(() => expect($('toast')).toHaveTextContent('Done'));
  await run(call('qzBack'));
  // The same meal has now changed its place: it is promised, and no longer among what waits.
  await reads('Promised for today');
  expect(sheet().innerText).not.toContain('Somebody waits for this');
  sheet().querySelector<HTMLElement>('.pr-l button')!.click();
  await vi.waitFor(() => expect(document.body.innerText).toContain('Start cooking'), 10_000);
  // The list does not stay over the kitchen.
  await vi.waitFor(() => expect(isOpen('sheet')).toBe(false));
});

test('a shop that has run out of something gives the money back where it packs, though its guest has wished nothing', async () => {
  const town = freshTown();
  // With no other orders or deliveries, refunding this one leaves nothing to pack, which is
  // awaited below.
  await town.set({ playing: { mode: 'mock', host: 'silent' }, orders: [], deliveries: [] });
  const guest = await town.as('guest@zandrel.example');
  const shop = await town.as('captain@zandrel.example');
  const items = (await guest.ask('GET', 'items?limit=500')) as ServerItem[];
  const { id } = items.find(({ title }) => title === 'Bag cut from an old sail')!;
  const { order } = (await guest.ask('POST', 'orders', { item_id: id, qty: 1 })) as { order: Order };
  const drop = { kind: 'house', text: 'The blue door', area: 'Shela', when: '' };
  await guest.ask('POST', 'shop/pay', { codes: [order.code], deliver: [order.code], phone: CASHIER, drop });
  SV.token = shop.token;
  await svInit();
  await run(call('v343Pack'));
  await reads('Out of stock: refund it');
  await press('Out of stock: refund it');
  // The first press only turns the button into this question; the second one refunds.
  await press('Tap again: guests will be told');
  await reads('Nothing to pack right now');
  // Asked as the guest, so it shows that the news has reached their order and not only the shop's
  // list.
  expect(await guest.ask('GET', `orders/${order.code}`)).toMatchObject({
    message: expect.stringContaining('out of stock'),
  });
});
