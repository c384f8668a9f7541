/*
 * Drives the airport boat sheet and the airlines section in a real browser, against a local town
 * server that can delay, drop or fail its answers. Most steps go the way of a guest: open the
 * sheet, fill fields, press buttons, then read the sheet or the town's records. The town, the
 * signed-in user, the saved flights and the orders are shared by the whole file, and the order of
 * the tests matters: the ride booked in the test of the lost answer is the one that later tests
 * move, delay and cancel.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import type { Town } from '../../../local-server/store/town';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { steps } from '../../conditions/guides/arrival';
import { isFetched } from '../../market/booking/ride';
import { installMarket } from '../../market/install';
import { otherTrips } from '../../market/trips/other-trips';
import type { OrderAnswer } from '../../market/types';
import { installMe } from '../../me/install';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { keepOrders } from '../../places/orders/my-orders';
import { V30 } from '../../places/state';
import { flightSaid, sayFlight, sayJust, sayParty } from '../../places/visit';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { moment, townDay } from '../../shell/calendar/dates';
import { clock, now, wait } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { isOpen } from '../../shell/sheets/sheets';
import { installBoats } from '../install';

let town: ReturnType<typeof freshTown>;

beforeAll(async () => {
  town = freshTown();
  openWith(installServer, installPlaces, installMe, installMarket, installBoats);
  const { token, user } = await town.as('guest@zandrel.example');
  // The token has to be there before svInit, which signs in with it; the check below stops the
  // whole file if that went wrong.
  SV.token = token;
  await svInit();
  expect(SV.user?.id).toBe(user.id);
});

const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;
const price = (): string => document.querySelector('#apPrice')!.textContent!;
/**
 * Returns once a price stands in the sheet. Before that it shows a dash, so a test that reads
 * price() straight after opening relies on this wait.
 */
const open = async (way?: 'arrive' | 'depart'): Promise<void> => {
  await run(call('airportOpen', way));
  await vi.waitFor(() => expect(price()).toMatch(/KES/), 10_000);
};

// Closes what the test before left open; the town and the saved flights are not reset.
beforeEach(() => run(call('closeSheet')));

test('without a number of people a shared boat costs one seat; the airport itself is no place to go to', async () => {
  await open();
  // The airport is one end of the way already, so the list of jetties leaves it out.
  expect(document.querySelector('#apForm [value="manda-airport"]')).toBeNull();
  await page.getByRole('combobox', { name: 'Boat', exact: true }).selectOptions('shared');
  await page.getByLabelText('People').fill('');
  await page.getByLabelText('Speed').selectOptions('speed');
  // The back reference wants the total and the price of a seat to be the same number: an empty
  // field counts as one person.
  await vi.waitFor(() => expect(price()).toMatch(/^KES (\d+) \(KES \1 a seat\)$/), 10_000);
  // No slow boat goes to Kiwayu. Who turns back has the one that they chose.
  const jetty = page.getByLabelText('Take me to');
  // Choosing Kiwayu disables the slow boat and remembers the speed chosen before; Shela allows it
  // again and must bring back that speed, here the speedboat.
  await jetty.selectOptions('kiwayu');
  await jetty.selectOptions('shela');
  await expect.element(page.getByLabelText('Speed')).toHaveValue('speed');
});

test('an hour that only the form has proposed is nobody’s landing, also beside the number of a flight', async () => {
  // Flights are remembered in the browser, so one left from before would make the check for
  // undefined below fail.
  localStorage.removeItem('qz-flights');
  await open();
  await page.getByLabelText('Take me to').selectOptions('shela');
  expect(flightSaid('arrive')).toBeUndefined();
  await page.getByLabelText('Flight').fill('5Y 210');
  // Leaving the field fires its change event, and that is what makes the form record the flight.
  (document.activeElement as HTMLElement).blur();
  // Just the day is recorded: the hour in the field was the form's proposal, not something that
  // the guest said.
  expect(flightSaid('arrive')).toEqual({ flight: '5Y 210', at: townDay(1) });
  await page.getByLabelText('Lands at').fill(`${townDay(2)}T14:00`);
  (document.activeElement as HTMLElement).blur();
  // Moving the day while 14:00 stays still says nothing of the hour; 15:30 below is the first hour
  // that counts as the guest's own.
  expect(flightSaid('arrive')?.at).toBe(townDay(2));
  await page.getByLabelText('Lands at').fill(`${townDay(2)}T15:30`);
  (document.activeElement as HTMLElement).blur();
  expect(flightSaid('arrive')?.at).toBe(`${townDay(2)}T15:30`);
  // Takes the flight back, so that the tests after this one don't begin with it.
  sayFlight('arrive', { flight: '', at: '' });
});

test('who leaves says when the flight goes, and the boat comes in time for it, for the fare of its hour', async () => {
  await open('depart');
  const byDay = price();
  // An hour past midnight is the hard case: the boat comes 90 minutes before the flight, so 01:00
  // on day 2 gives 23:30 on day 1.
  await page.getByLabelText('The flight leaves at').fill(`${townDay(2)}T01:00`);
  await expect.element(page.getByLabelText('Pick me up at')).toHaveValue(`${townDay(1)}T23:30`);
  // The dash is ruled out along with the old price, or the moment of waiting for the new one would
  // pass for a changed fare.
  await vi.waitFor(() => expect([byDay, '—']).not.toContain(price()), 10_000);
});

test('a price that comes late does not take the place of the one that was asked for after it', async () => {
  await open('depart');
  const before = price();
  // Holds back one quote, the one for Kiwayu that is asked for next, so that its answer comes
  // after the answer to the second choice.
  await town.fail({ path: 'airport/quote', delay: 400, times: 1 });
  await page.getByLabelText('Pick me up from').selectOptions('kiwayu');
  // Goes back to the jetty that the form began with, so the right price in the end is the one in
  // `before`.
  await page.getByLabelText('Pick me up from').selectOptions('zandrel-main');
  // An unchanged price proves nothing until the request for Kiwayu is known to have reached the
  // server.
  await vi.waitFor(async () =>
    expect((await town.received()).some(({ path }) => path.includes('to=kiwayu'))).toBe(true),
  );
  await wait(100);
  expect(price()).toBe(before);
});

test('when the answer is lost, the next tap books the same boat once', async () => {
  await open();
  await page.getByLabelText('Flight').fill('5Y 210');
  // The number of a flight changes no price: the one that was read stands.
  (document.activeElement as HTMLElement).blur();
  // Read without waiting: the flight's number is no part of the quote, so no new price is asked
  // for and the old one never gives way to a dash.
  expect(price()).toMatch(/KES/);
  // The first booking reaches the town but its answer is dropped, so the guest can't tell whether
  // there is a boat.
  await town.fail({ path: 'airport', method: 'POST', drop: 'after', times: 1 });
  await press('Book the boat');
  await vi.waitFor(
    () => expect(document.querySelector('#toast')!.textContent).toContain('No answer'),
    10_000,
  );
  await press('Book the boat');
  await vi.waitFor(() => expect(sheet()).toContain('Boat asked for'), 10_000);
  const { rides } = (await (await fetch(`${SV.base}/test/town`)).json()) as Town;
  // toMatchObject also compares the length of an array, so a second ride from the second tap would
  // fail here.
  expect(rides).toMatchObject([
    { from: 'manda-airport', to: 'zandrel-main', note: expect.stringContaining('5Y 210') },
  ]);
  expect(sheet()).toContain('Flight 5Y 210');
  await press('My boats');
  await vi.waitFor(() =>
    expect(document.body.innerText).toContain('Manda airport jetty → Zandrel main jetty'),
  );
  expect(document.body.innerText).toContain('Flight 5Y 210');
});

// Lives on the ride booked in the test before. The booking itself wrote the flight down, which is
// why flightSaid knows its number without anything being typed here.
test('who has asked for a boat from the airport is offered no other one, and its sheet knows the flight', async () => {
  expect(isFetched()).toBe(true);
  expect(steps([]).map(([title]) => title)).not.toContain('Boat from Manda airstrip');
  expect(flightSaid('arrive')?.flight).toBe('5Y 210');
});

test('back from a boat that comes at another hour leads to none of before', async () => {
  const { rides } = (await (await fetch(`${SV.base}/test/town`)).json()) as Town;
  await run(call('btOtherRide', rides![0]!.code));
  await press('Change the time');
  await page.getByLabelText('Pick me up at').fill(`${townDay(3)}T12:45`);
  await press('Change the time');
  // The s flag lets the dot run over line breaks, as the hour and the button stand on different
  // lines of the sheet.
  await vi.waitFor(() => expect(sheet()).toMatch(/12:45.*Cancel ride/s));
  qzBack();
  // Going back may close the sheet altogether. That is fine too, so a closed sheet counts as empty
  // text.
  expect(isOpen('sheet') ? sheet() : '').not.toContain('Cancel ride');
});

test('a second delay of the same flight is counted from its own hour', async () => {
  const { rides } = (await (await fetch(`${SV.base}/test/town`)).json()) as Town;
  const { code } = rides![0]!;
  // Opens the change of time for a flight that is so many minutes late, reads the hour that the
  // form proposes and saves it, so the next call starts from a ride that has been moved already.
  const proposed = async (late: number): Promise<number> => {
    await run(call('rideTime', code, late));
    const at = await vi.waitFor(
      () => document.querySelector<HTMLInputElement>('#sheetInner [name="at"]')!.value,
    );
    await press('Change the time');
    await vi.waitFor(() => expect(sheet()).toContain('Cancel ride'));
    // The field holds a local time without a zone. Reading it as UTC keeps the browser's zone and
    // its clock changes out of the difference between two of them.
    return Date.parse(`${at}Z`);
  };
  const first = await proposed(90);
  // Both delays count from the hour before any delay: 120 - 90 = 30 minutes. Counted from the hour
  // already moved, the difference would be 120.
  expect((await proposed(120)) - first).toBe(30 * 60_000);
});

test('a boat from the cart comes at the new hour of its flight, and a delay counts from the old one', async () => {
  const day = townDay(5);
  // While the catalogue has no such item the lookup throws, and waitFor tries again until it is
  // there.
  const boat = await vi.waitFor(() => DB.items.find(({ name }) => name === 'Airport speedboat')!.srvId!);
  // An order from the cart has its hour and its flight in the text of the note, and the later
  // steps depend on their being read from there.
  const wish = { item_id: boat, qty: 1, date_for: day, note: 'Time 12:00 · Flight 5Y 210 lands 12:00' };
  const { order } = await api<OrderAnswer>('POST', 'orders', wish);
  await run(call('openOrder', order.code));
  await press('Change the time');
  await page.getByLabelText('Lands at').fill(`${day}T15:00`);
  await press('Change the time');
  await vi.waitFor(() => expect(sheet()).toContain('15:00 · Flight 5Y 210'), 10_000);
  await run(call('boatTime', order.code, 240));
  // 240 minutes after the old 12:00 make 16:00. Counted from the new 15:00 it would be 19:00.
  await expect.element(page.getByLabelText('Lands at')).toHaveValue(`${day}T16:00`);
});

test('a boat for later is cancelled by the second tap', async () => {
  // Reads the ride from the town on each call, since what matters is the status there and not what
  // the sheet says.
  const ride = async () => ((await (await fetch(`${SV.base}/test/town`)).json()) as Town).rides![0]!;
  await run(call('btOtherRide', (await ride()).code));
  await press('Cancel ride');
  // The first tap changes the button's words and nothing else; the ride has to be untouched until
  // the second.
  expect((await ride()).status).not.toBe('cancelled');
  await press('Tap again to cancel');
  await vi.waitFor(async () => expect((await ride()).status).toBe('cancelled'));
});

test('a boat whose payment failed says so, and is paid again from there', async () => {
  await town.set({ playing: { beat: 0, prompt: 'failed' } });
  await open('depart');
  await page.getByRole('combobox', { name: 'Pay', exact: true }).selectOptions('mpesa');
  // Emptied because the field may begin with the guest's own number, and then the missing number
  // would not be noticed.
  await page.getByLabelText('M-Pesa number').fill('');
  await press('Book the boat');
  await vi.waitFor(() => expect(sheet()).toContain('Your phone number please'));
  // What the boat costs says nothing of the number.
  await page.getByLabelText('Speed').selectOptions('Speedboat');
  // A new price clears errors when the people or the hour were marked, so the one under the phone
  // number has to outlast the change of speed.
  expect(sheet()).toContain('Your phone number please');
  await page.getByLabelText('M-Pesa number').fill('0712345678');
  await press('Book the boat');
  await vi.waitFor(() => expect(sheet()).toContain('There was not enough money in the account'), 10_000);
  // From here on the payment goes through, while the ride of the failed attempt still stands and
  // waits to be paid.
  await town.set({ playing: { beat: 0 } });
  await expect.element(page.getByLabelText('M-Pesa number')).toHaveValue('0712345678');
  await press('Pay KES');
  await vi.waitFor(() => expect(sheet()).toContain('M-Pesa ✓'), 10_000);
});

test('guests see the airlines once the team has checked the routes, and find theirs by where it flies', async () => {
  const block = () => document.querySelector<HTMLElement>('.k30air');
  // Signs in as somebody else and opens the airport's page. The new token makes the cached
  // airlines stale, so they are asked for again as this person.
  const lands = async (who: string): Promise<void> => {
    SV.token = (await town.as(`${who}@zandrel.example`)).token;
    await svInit();
    await run(call('v9Prof', 'airport'));
  };
  await lands('guest');
  // The section is missing before the airlines have been asked for as well, so its absence counts
  // only after the request has come in.
  await vi.waitFor(async () =>
    expect((await town.received()).some(({ path }) => path === 'airlines')).toBe(true),
  );
  expect(block()).toBeNull();

  await lands('agent');
  // The same list is shown to the team before it is public, under a line that says so.
  await vi.waitFor(() => expect(block()!.innerText).toContain('Team only'), 10_000);
  await run(call('k30AirTeam'));
  // The expectation inside makes waitFor go on until the form has been drawn, instead of returning
  // null at once.
  const form = await vi.waitFor(() => {
    const found = document.querySelector<HTMLFormElement>('#sheetInner form');
    expect(found).not.toBeNull();
    return found!;
  });
  const field = (row: number, name: string) =>
    form.querySelectorAll('fieldset')[row]!.querySelector<HTMLInputElement>(`[name="${name}"]`)!;
  // An emptied name takes the first airline off the list, and the check below finds no Pelican any
  // more.
  field(0, 'name').value = '';
  field(3, 'name').value = 'Third Wing';
  // The blank between the commas must not become a destination, and the remark in brackets must
  // not make a second chip for Nairobi.
  field(3, 'to').value = 'Nairobi (Wilson), , Lodwar';
  form.querySelector<HTMLInputElement>('[name="public"]')!.checked = true;
  await press('Save');
  await vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toContain('Saved'), 10_000);

  await lands('guest');
  await vi.waitFor(() => expect(block()!.innerText).toContain('Third Wing'), 10_000);
  expect(block()!.innerText).not.toMatch(/Team only|Pelican/);
  // The chips keep the order in which the airlines name their places, each place once. Lodwar
  // comes last, as it is known from the new airline alone.
  expect([...block()!.querySelectorAll('.chip-row button')].map(({ textContent }) => textContent)).toEqual([
    'Everywhere',
    'Nairobi',
    'Mombasa',
    'Diani',
    'Malindi',
    'Lodwar',
  ]);
  await press('Nairobi');
  // Third Wing says "Nairobi (Wilson)" and is still found, because the filter compares the
  // beginning of each entry.
  await expect
    .poll(() => [...block()!.querySelectorAll('h4')].map(({ textContent }) => textContent))
    .toEqual(['Sample Tamarind Airways', 'Third Wing']);
});

test('the boat begins with the booked house, its day and everybody who comes, and keeps its flight', async () => {
  const [house] = DB.items.filter(({ cat, srvId }) => cat === 'stay' && srvId);
  // Puts the house where zandrel-mkomani is the jetty to expect; the check of the jetty below
  // depends on this position.
  Object.assign(house!, { lat: -2.2582, lng: 40.9085 });
  // The orders and flights of the earlier tests would otherwise have a say in the day and the hour
  // that the form proposes.
  keepOrders([]);
  for (const way of ['arrive', 'depart'] as const) sayFlight(way, { flight: '', at: '' });
  // Three nights from day 4, so the guest lands on day 4 and leaves on day 7.
  V30.cart = [{ id: house!.id, qty: 3, date: townDay(4), note: '' }];
  sayParty({ adults: 3, kids: 2 });
  await open();
  await expect.element(page.getByLabelText('Take me to')).toHaveValue('zandrel-mkomani');
  await expect.element(page.getByLabelText('Lands at')).toHaveValue(`${townDay(4)}T14:00`);
  // Three adults and two children: everybody needs a seat in the boat.
  await expect.element(page.getByLabelText('People')).toHaveValue('5');
  await page.getByLabelText('Flight').fill('5Y 210');
  await page.getByLabelText('Lands at').fill(`${townDay(4)}T10:40`);
  // Looking at the other way and coming back must not lose the flight typed for the arrival.
  await open('depart');
  await expect.element(page.getByLabelText('The flight leaves at')).toHaveValue(`${townDay(7)}T14:00`);
  await open();
  await expect.element(page.getByLabelText('Flight')).toHaveValue('5Y 210');
  await expect.element(page.getByLabelText('Lands at')).toHaveValue(`${townDay(4)}T10:40`);
  // This name has 16 characters and the field takes 10, so the form leaves it empty, and the boat
  // must be bookable all the same.
  sayFlight('arrive', { flight: 'Island Wings 210', at: `${townDay(4)}T10:40` });
  await open();
  await press('Book the boat');
  await vi.waitFor(() => expect(sheet()).toContain('Boat asked for'), 10_000);
});

test('who do not fit in one boat read how many they need, until they choose one that takes them', async () => {
  sayParty({ adults: 12, kids: 3 });
  await open();
  await expect.element(page.getByLabelText('People')).toHaveValue('15');
  // The normal boat takes 12, so 15 people need two.
  await vi.waitFor(() => expect(sheet()).toMatch(/This boat takes 12 people: 2 boats cost KES/), 10_000);
  sayParty({ adults: 2, kids: 0 });
  // The sentence says 11 people and wins over the party of two. That is one too many for the
  // speedboat with its 10 places, but not for the normal boat with 12.
  sayJust('boat to the airport tomorrow at 10 for 11');
  await open('depart');
  await page.getByLabelText('Speed').selectOptions('Speedboat');
  await vi.waitFor(() => expect(sheet()).toMatch(/This boat takes 10 people: 2 boats cost KES/), 10_000);
  await page.getByLabelText('Speed').selectOptions('Normal');
  await vi.waitFor(() => expect(sheet()).not.toContain('This boat takes'));
});

// Each row has the way, a sentence and the fields that must follow from it; fields left out are
// not checked. Whichever hour is missing comes from the other at 90 minutes' distance: a boat at
// 10:00 gives a flight at 11:30, a flight at 15:30 gives a boat at 14:00. When both are said, both
// stand. Swahili counts the hours from six, so "saa nne", the fourth, is 10:00.
test.each([
  [
    'depart',
    'barca da Shela per l’aeroporto domani alle 10, siamo in 3 con 5 valigie',
    { flies: 'T11:30', at: 'T10:00', jetty: 'shela', people: '3', bags: '5' },
  ],
  ['depart', 'mein Flug geht morgen um 15:30, wir sind 4', { flies: 'T15:30', at: 'T14:00', people: '4' }],
  [
    'depart',
    'boat to the airport tomorrow for a flight at 11.40, 2 people',
    { flies: 'T11:40', at: 'T10:10', people: '2' },
  ],
  ['depart', 'barca per il volo delle 11 domani', { flies: 'T11:00', at: 'T09:30' }],
  ['depart', 'Boot morgen zum 11-Uhr-Flug', { flies: 'T11:00', at: 'T09:30' }],
  ['depart', 'bateau pour l’aéroport demain, vol de 10h', { flies: 'T10:00', at: 'T08:30' }],
  ['depart', 'boti kwenda uwanja wa ndege kesho, ndege ya saa nne', { flies: 'T10:00', at: 'T08:30' }],
  ['depart', 'boti kwenda uwanja wa ndege kesho saa nne', { flies: 'T11:30', at: 'T10:00' }],
  ['depart', 'boat at 10 tomorrow for a flight at 11.40', { flies: 'T11:40', at: 'T10:00' }],
  ['arrive', 'my flight lands tomorrow at 2pm, 6 people, 7 bags', { at: 'T14:00', people: '6', bags: '7' }],
  ['arrive', 'boat from the airport to Mokowe tomorrow at 9am', { at: 'T09:00', jetty: 'mokowe' }],
] as const)('%s: the boat begins as it was typed: %s', async (way, typed, asked) => {
  sayJust(typed);
  await open(way);
  // Every sentence says tomorrow, so an hour gets that day in front; numbers and jetties don't
  // begin with a T and stay as they are.
  const day = (text: string): string => text.replace(/^T/, `${townDay(1)}T`);
  await vi.waitFor(() => {
    const form = document.querySelector<HTMLFormElement>('#apForm')!;
    const shown = Object.fromEntries(new FormData(form)) as Record<string, string>;
    // FormData gives text, which is why the numbers of people and bags are written as strings in
    // the table.
    expect(shown).toMatchObject(
      Object.fromEntries(Object.entries(asked).map(([name, text]) => [name, day(text)])),
    );
  });
});

test('whoever leaves reads when the plane does, and when the boat comes before it', async () => {
  await open('depart');
  await page.getByLabelText('Flight', { exact: true }).fill('5Y 314');
  await page.getByLabelText('The flight leaves at').fill(`${townDay(2)}T13:15`);
  // The fare of that hour is read before anybody books.
  (document.activeElement as HTMLElement).blur();
  await vi.waitFor(() => expect(price()).toMatch(/KES/));
  await press('Book the boat');
  await vi.waitFor(() => expect(sheet()).toContain('Boat asked for'), 10_000);
  expect(sheet()).toContain(`Flight 5Y 314 · ${moment(`${townDay(2)} 13:15`)}`);
  // 13:15 less 90 minutes. The sheet has to give both times, as the boat's hour alone could be
  // taken for the plane's.
  expect(sheet()).toContain(`Your boat comes ${moment(`${townDay(2)} 11:45`)}`);
});

test('who lands finds the name on the sign before they go there, and reads when plane and boat come', async () => {
  await open();
  await page.getByLabelText('Who comes?').click();
  await userEvent.keyboard(' Berger');
  const sign = page.getByLabelText('Name on the sign');
  // The sign follows with each key, before the field is left, and what is typed adds to the
  // guest's own name.
  await expect.element(sign).toHaveValue(`${SV.user!.name} Berger`);
  // Capitals tell the sign typed by hand from the copied name, so the note at the end shows which
  // of the two was sent.
  await sign.fill('BERGER');
  await page.getByLabelText('Their phone number').fill('0712345678');
  await page.getByLabelText('Lands at').fill(`${townDay(2)}T12:00`);
  (document.activeElement as HTMLElement).blur();
  await vi.waitFor(() => expect(price()).toMatch(/KES/));
  await press('Book the boat');
  await vi.waitFor(() => expect(sheet()).toContain('Boat asked for'), 10_000);
  expect(sheet()).toContain(`Flight · ${moment(`${townDay(2)} 12:00`)}`);
  // For an arrival the boat comes 15 minutes after the landing, which leaves time for the bags.
  expect(sheet()).toContain(`Your boat comes ${moment(`${townDay(2)} 12:15`)}`);
  expect(((await town.records()) as Town).rides!.at(-1)!.note).toContain('BERGER');
});

test('My trips reads again whether a captain has taken the boat for later', async () => {
  await open('depart');
  await page.getByLabelText('The flight leaves at').fill(`${townDay(3)}T13:15`);
  (document.activeElement as HTMLElement).blur();
  await vi.waitFor(() => expect(price()).toMatch(/KES/));
  await press('Book the boat');
  await vi.waitFor(() => expect(sheet()).toContain('Boat asked for'), 10_000);
  const { rides, boats } = (await town.records()) as Town;
  // Moves the app's clock without waiting: the ride is read again as if two and then four minutes
  // had passed.
  const clocked = vi.spyOn(clock, 'now');
  const begins = now();
  for (const [minutes, status, boat] of [
    [2, 'requested', null],
    [4, 'accepted', boats[0]!.id],
  ] as const) {
    // Changes the status in the town alone, so the page can learn of it only by reading the ride
    // again.
    await town.set({ rides: rides!.map(ride => ({ ...ride, status, boat, due: undefined })) });
    clocked.mockReturnValue(begins + minutes * 60_000);
    const asked = () => otherTrips().some(({ note }) => note === 'Boat asked for');
    // The note stands there while nobody has taken the boat, and has to go once a captain has
    // accepted it.
    await vi.waitFor(() => expect(asked()).toBe(status === 'requested'), 10_000);
  }
  // The tests that follow need the real time again.
  clocked.mockRestore();
});

test('what was typed stands there again after the sign-in', async () => {
  await open();
  await page.getByLabelText('People').fill('4');
  const { user } = SV;
  // Without a user the booking stops at the sign-in and leaves in SV.after what is to run when
  // that is done.
  SV.user = null;
  await press('Book the boat');
  SV.user = user;
  // Plays the return from the sign-in: the sheet opens anew, and the 4 can only come from the
  // values handed along, not from the old form.
  await run(SV.after!);
  await expect.element(page.getByLabelText('People')).toHaveValue('4');
});
