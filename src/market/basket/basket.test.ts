/*
 * Drives the basket sheet and the care link through the drawn page, then checks the state they
 * leave in K33, V30.cart and the stored care lines. The helper that fills the list waits for the
 * server's answer, so the tests that use it can read K33.lines straight away. K33, the cart and
 * the page are shared by the tests, which is why the cart is emptied before each one and the
 * sheets are closed after it.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, seen } from '../../../test/market';
import { v30Item } from '../../places/catalogue/find';
import { v38Go } from '../../places/sharing/start-links';
import { V30 } from '../../places/state';
import { clearAccount } from '../../server/account/account';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { around } from '../../shell/hooks';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { V337 } from '../delivery/delivery';
import { lastPlace } from '../delivery/last-place';
import { K33 } from './basket';
import { careLines } from './care-lines';

/** A basket that is written as one text, or sent as a link, ends in the one cart. */

let town: Awaited<ReturnType<typeof guestWithCart>>['town'];

beforeAll(openMarket);
beforeEach(async () => {
  ({ town } = await guestWithCart());
  V30.cart = [];
});
afterEach(() => {
  closeSheet('sheet2');
  closeSheet();
});

/**
 * Pairs of server id and quantity: the sid of an entry is compared with the id of a basket item,
 * not with the catalogue's own id.
 */
const cart = () => V30.cart.map(({ sid, qty }) => [sid, qty]);
const list = (): HTMLElement => document.querySelector('#k33r')!;

async function find(text: string): Promise<void> {
  await run(call('k33Basket', text));
  await press('Find it');
  // "Together" is drawn only with at least one line, so a text that matches nothing times out
  // here.
  await vi.waitFor(() => expect(list().innerText).toContain('Together'));
}

test('what was written is found, changed and put into the cart', async () => {
  await find('30 samosas, 2 coffees');
  const { item: first, qty: asked } = K33.lines[0]!;
  // The seller shown now is not among the others, hence the one on top.
  const sellers = 1 + K33.lines[0]!.others.length;
  list().querySelector<HTMLElement>('.link')!.click();
  await vi.waitFor(() => expect(K33.lines[0]!.item).not.toEqual(first));
  // Packs are rounded up, so another seller may bring more than 30 pieces but not fewer.
  expect(K33.lines[0]!.qty * K33.lines[0]!.item.pack!).toBeGreaterThanOrEqual(30);
  // The click above was the first step round; with three sellers two more bring the first one
  // back.
  for (let taps = 1; taps < sellers; taps++) await run(call('k33Other', 0));
  // Once round all of them it is as many as before, however each packs them.
  expect(K33.lines[0]).toMatchObject({ item: first, qty: asked });
  // Taking away the whole quantity brings it to zero, which removes the line.
  await run(call('k33Q', 1, -K33.lines[1]!.qty));
  expect(K33.lines).toHaveLength(1);
  const place = list().querySelector<HTMLInputElement>('[name="place"]')!;
  place.value = 'fort lane';
  // Setting a value by code fires no event, so the search for places has to be started by hand.
  place.dispatchEvent(new Event('input', { bubbles: true }));
  // "fort lane" is not the full name of a place, so the area becomes known only through this
  // button.
  await press('Fort Lane House · Zandrel Town');
  await press('Put it in my cart');
  await vi.waitFor(() => expect(cart()).toEqual([[first.id, K33.lines[0]!.qty]]));
  await seen('1 thing in your cart');
  // The checkout doesn't ask for the place again.
  expect(V337.dl).toMatchObject({ how: 'here', text: 'Fort Lane House', area: 'Zandrel Town' });
  // Nor do the other forms, until their person signs out.
  const runner = async (): Promise<string> => {
    await run(call('v346Errand'));
    return document.querySelector<HTMLInputElement>('[name="drop_text"]')!.value;
  };
  expect(await runner()).toBe('Fort Lane House');
  await seen('Book the runner · KES 150');
  clearAccount();
  await vi.waitFor(() => expect(lastPlace.get()).toBe(''));
});

test('what is eaten where it is cooked says so, and is sent nowhere', async () => {
  await find('vegetable curry');
  expect(list().innerText).toContain('You eat it there: Jiko Tours');
  // The field for the place stays in the form but is hidden, and innerText leaves out what is not
  // rendered.
  expect(list().innerText).not.toContain('Deliver');
});

test('at night the town may refuse, and says why', async () => {
  await find('a coffee');
  // Set after the search, because the answer of the search overwrites it.
  K33.night = true;
  const asked: unknown[] = [];
  around('api', 'night', (next, method, path, body, extras) => {
    // Other requests go on to the server; just the night check is answered here.
    if (path !== 'night/check') return next(method, path, body, extras);
    asked.push(body);
    return Promise.resolve({ ok: false, why: 'At night we deliver in Shela and the Old Town only' });
  });
  // No event is needed here: the place is read from the field when the form is sent.
  list().querySelector<HTMLInputElement>('[name="place"]')!.value = 'A house in the old town';
  await press('Put it in my cart');
  await seen('At night we deliver');
  // The place contains "old town" and so becomes the zone "Zandrel Old Town"; one coffee makes the
  // total its plain price. The refusal comes before anything is added, so the cart stays empty.
  expect([asked, cart()]).toEqual([[{ zone: 'Zandrel Old Town', total: K33.lines[0]!.item.price }], []]);
});

test('a care link signs in once, after asking whoever is signed in, and fills the cart', async () => {
  const id = '0123456789abcdef01234567';
  const planned = { date_for: townDay(2), time: '16:30' };
  const lines = [{ item_id: v30Item('sail-sunset')!.srvId!, qty: 3, ...planned }];
  const { user: caller } = await town.as('caller@zandrel.example');
  await town.set({ care_links: [{ id, person: caller.id, lines, at: Date.now() }] });
  // One character short of the 24 is not taken for a care link.
  expect(await v38Go(`?care=${id.slice(1)}`)).toBe(false);
  await v38Go(`?care=${id}&x=1`);
  await seen('is signed in now');
  // Opening the link only asks; the guest stays signed in until the button is pressed.
  expect(SV.user!.id).not.toBe(caller.id);
  await press('Open my plan');
  await seen('Your plan from Marhalo Zandrel care is in your cart');
  // The stored lines are used up one by one while the cart fills, so an empty list is left.
  expect([SV.user!.id, cart(), careLines.get()?.lines]).toEqual([caller.id, [[lines[0]!.item_id, 3]], []]);
  expect(V30.cart).toMatchObject([{ date: planned.date_for, time: planned.time }]);
  // With nobody signed in the link asks nothing and tries to sign in at once, which shows that it
  // is spent.
  SV.user = null;
  await run(call('careLink', id));
  await seen('This link has been used or has run out');
});
