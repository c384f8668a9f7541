/*
 * Plays the hiring pages as a user would, against a test town that stands in for the server. Each
 * test begins with openTown, which clears what earlier tests left and signs somebody in if a name
 * is given. The steps then press buttons and wait with seen, because a sheet fills only once its
 * request is answered. What reached the server is read back from the town through received and
 * records, and a failure is arranged with town.fail before the press that is meant to run into it.
 */
import { expect, test, vi } from 'vitest';
import { drag } from '../../test/fingers';
import { openWith, press } from '../../test/frame';
import { freshTown } from '../../test/town';
import { takeWishes } from '../market/booking/typed-wishes';
import { tripsChanged } from '../market/trips/other-trips';
import type { Order } from '../market/types';
import { keepOrders } from '../places/orders/my-orders';
import { sayParty } from '../places/visit';
import { signedIn } from '../server/account/account';
import { installServer } from '../server/install';
import { svInit } from '../server/link/start';
import { tellLeftOpen } from '../server/requests/left-open';
import { SV } from '../server/state';
import { townDay } from '../shell/calendar/dates';
import { clock } from '../shell/clock';
import { XS } from '../shell/explore/explore-state';
import { startShellLater } from '../shell/install';
import { html } from '../shell/markup';
import { call, run } from '../shell/operations-table';
import { closeSheet, openSheet } from '../shell/sheets/sheets';
import { installHire } from './install';
import { LC } from './services';
import { V4H } from './state';

openWith(installServer, installHire);
void startShellLater();

const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;
/**
 * The expectation is repeated until it holds, so no test needs a fixed pause. A plain string only
 * has to occur somewhere in the sheet.
 */
const seen = (text: string | RegExp): Promise<void> => vi.waitFor(() => expect(sheet()).toMatch(text));
const tick = (name: string): void => document.querySelector<HTMLElement>(`[aria-label="${name}"]`)!.click();

/**
 * V4H and LC are module state and outlive a test. Without this reset, lists already read, ticked
 * people and the women filter would carry over into the next one. The town has to exist before
 * svInit connects to it and before anybody can be signed in.
 */
async function openTown(who?: string) {
  closeSheet();
  Object.assign(V4H, { ws: {}, cmp: [], svc: '', women: false });
  LC.svc = null;
  const town = freshTown();
  await svInit();
  if (who) signedIn(await town.as(`${who}@zandrel.example`));
  return town;
}

test('people are compared across services, at most three, and leafed through', async () => {
  await openTown();
  await run(call('hireOpen'));
  await seen('from KES 1,200');
  await press('Babysitter');
  await seen('4 people');
  expect(document.querySelector('[data-leaf="-1"]')).toHaveProperty('disabled', true);
  for (const name of ['Mwanaidi Bakari', 'Salama Yusuf', 'Grace Achieng']) {
    tick(`Compare ${name}`);
    // Each tick is waited for before the next, so that the three are added in a known order.
    await vi.waitFor(() =>
      expect(document.querySelector(`[aria-label="Compare ${name}"]`)).toHaveProperty('checked', true),
    );
  }
  await press('Next service');
  await seen('Abdul Kheri');
  await seen('Compare 3');
  // The fourth tick pushes out the earliest one. That is why Mwanaidi is missing from the table
  // further down and why Abdul, ticked last, is the last column there.
  tick('Compare Abdul Kheri');
  await vi.waitFor(() => expect(V4H.cmp).toHaveLength(3));
  expect(document.querySelector('#toast')!.textContent).toBe('Compare up to 3 people');
  await press('Compare 3');
  await seen('Jobs here');
  expect(sheet()).not.toContain('Mwanaidi');
  document.querySelector<HTMLElement>('#sheetInner thead th:last-child button')!.click();
  await seen('3 of 3 · swipe');
  const [x, y] = [100, document.querySelector('#sheetInner h2')!.getBoundingClientRect().top];
  // A drag of 150 pixels to the right leafs back by one. Rehema was never ticked, so the leafing
  // runs through a list other than the people compared.
  await drag([x, y], [x + 150, y]);
  await seen('Rehema Salim');
  // Her own service is another one: she is asked for what one was looking for.
  await press('‹ Back');
  await seen('Ask HQ to pick someone');
  expect(V4H.svc).toBe('cook');
});

test('with women only, a service without them looks for somebody', async () => {
  await openTown();
  await run(call('hireService', 'gardener'));
  await seen('2 people');
  // The filter leaves none of the two gardeners, and the page then has to offer the office instead
  // of an empty list.
  document.querySelector<HTMLElement>('.check input')!.click();
  await seen('Nobody listed yet');
  await seen('Ask HQ to find someone');
});

test('lists of people are kept for five minutes, and for the person who read them', async () => {
  const town = await openTown('agent');
  await run(call('hireService', 'babysitter'));
  await seen('Sample Person');
  closeSheet();
  // The user is taken away by hand while the lists already read stay in memory. The next opening
  // therefore shows whether a list read by the agent is withheld from a visitor.
  SV.token = '';
  SV.user = null;
  await run(call('hireService', 'babysitter'));
  await seen('4 people');
  expect(sheet()).not.toContain('Sample Person');
  // The question mark limits the count to reads of lists; a single person is read under
  // hire/workers/ and an id.
  const reads = async (): Promise<number> =>
    (await town.received()).filter(({ path }) => path.startsWith('hire/workers?')).length;
  const before = await reads();
  closeSheet();
  await run(call('hireService', 'babysitter'));
  await seen('4 people');
  expect(await reads()).toBe(before);
  const { now } = clock;
  // This is 301 seconds, one more than the five minutes. The former function is kept in now first,
  // since a function that looked up clock.now itself would call itself without end.
  clock.now = () => now() + 301_000;
  closeSheet();
  await run(call('hireService', 'babysitter'));
  await vi.waitFor(async () => expect(await reads()).toBe(before + 1));
  // The clock is shared by the whole module, so later tests would run in the future if it were not
  // put back.
  clock.now = now;
});

test('who has gone on while help for their booking was asked for is not taken back to it', async () => {
  const town = await openTown('guest');
  await town.set({ hires: [] });
  // k42b is one of the two sheets that hireSend tries to return to when beside is set, so going
  // back would be possible here.
  openSheet(html`<div id="k42b">The booking</div>`);
  await run(call('hireForm', 'babysitter', null, { beside: 1 }));
  await seen('No payment now');
  // The delay of 300 milliseconds leaves time to open another sheet before the answer arrives.
  await town.fail({ path: 'hire', delay: 300 });
  await press('Send to Marhalo Zandrel HQ');
  openSheet(html`<p>Elsewhere</p>`);
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('Sent to HQ'));
  expect(sheet()).toBe('Elsewhere');
});

test('a request whose answer is lost keeps what was typed, and counts once', async () => {
  const town = await openTown('guest');
  await town.set({ hires: [] });
  await run(call('hireForm', 'babysitter', null, { place: 'Blue door' }));
  await seen('No payment now');
  const field = (name: string) => document.querySelector<HTMLInputElement>(`#sheetInner [name="${name}"]`)!;
  // An emptied number of days has to arrive as 1, as the body checked below shows.
  field('days').value = '';
  field('note').value = 'Afraid of goats';
  // The request reaches the server and only its answer is lost. The second press therefore repeats
  // something the server already has, and the single entry under My requests proves that it was
  // not counted twice.
  await town.fail({ path: 'hire', drop: 'after', times: 1 });
  await press('Send to Marhalo Zandrel HQ');
  await vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toContain('Tap again'));
  expect(field('note').value).toBe('Afraid of goats');
  await press('Send to Marhalo Zandrel HQ');
  await seen('Sent to HQ');
  const sent = (await town.received()).filter(({ method, path }) => method === 'POST' && path === 'hire');
  expect(JSON.parse(sent.at(-1)!.body!)).toMatchObject({
    days: 1,
    people: null,
    rate_id: 1,
    note: 'Afraid of goats',
  });
  await press('My requests');
  await seen('The office is looking for somebody');
  expect(document.querySelectorAll('#hireR li')).toHaveLength(1);
  await press('Take it back');
  await press('Tap again to close it');
  await seen('You took it back');

  // One that never arrived is named, and sent when its person says so.
  await run(call('hireForm', 'cook', null, {}));
  await seen('No payment now');
  await town.fail({ path: 'hire', drop: 'before', times: 1 });
  // The toast still holds text from before. Emptying it makes sure that the "Tap again" waited for
  // below belongs to this request.
  document.querySelector('#toast')!.replaceChildren();
  await press('Send to Marhalo Zandrel HQ');
  await vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toContain('Tap again'));
  closeSheet();
  void tellLeftOpen();
  // The name at the start and the part after the dot come from the text that hireSend gave to
  // oneTap, the service and its day.
  await vi.waitFor(() =>
    expect(document.querySelector('#k26un')?.textContent).toMatch(/^Cook.* · .*: it did not arrive/),
  );
  await press('Send it now');
  await vi.waitFor(async () => {
    const { hires } = (await town.records()) as { hires: { service: string }[] };
    // The babysitter stands here once although it was posted twice, and the cook arrives only
    // through "Send it now".
    expect(hires.map(({ service }) => service)).toEqual(['babysitter', 'cook']);
  });
});

test('who is booked out of the list of requests counts at once among what is ahead', async () => {
  await openTown('guest');
  tripsChanged();
  // A henna artist.
  await vi.waitFor(() => expect(XS.others).toBe(1));
  await run(call('k26Reqs'));
  await seen('Answered: book it or say no');
  await press('Book · KES 1,200');
  // The count rises from 1 to 2 without another tripsChanged from the test, so the booking itself
  // has to set it off.
  await vi.waitFor(() => expect(XS.others).toBe(2));
});

test('whoever has no checked work profile reads why nobody asks them', async () => {
  await openTown('host');
  await run(call('k26Asks'));
  // The host meets all three conditions for the hint: no requests, no team flag and no worker
  // entry.
  await seen('Guests ask people whose work profile is checked');
});

test('an answer is a whole price and a time', async () => {
  await openTown('nanny');
  await run(call('k26Asks'));
  await seen('My sisters are coming');
  const asked = [...document.querySelectorAll('#hireA li')].find(one =>
    one.textContent.includes('My sisters'),
  )!;
  const form = asked.querySelector('form')!;
  const field = (name: string) => form.elements.namedItem(name) as HTMLInputElement;
  expect(field('price').value).toBe('3000');
  field('price').value = '';
  await press('Answer');
  form.querySelector('button')!.click();
  await seen('Write your price in shillings');
  // Decimals are typed on purpose: the text becomes the number 1500 and comes back as KES 1,500.
  field('price').value = '1500.00';
  field('time').value = '9:00';
  form.querySelector('button')!.click();
  await seen('KES 1,500 · 9:00');
});

test('help is proposed for the stay, its people and its next day, or for the day and hour that were typed', async () => {
  await openTown('guest');
  // The stay begins in three days. Tomorrow lies before it, so the form has to propose the first
  // day of the stay.
  const stay = { code: 'QZ1', cat: 'stay', status: 'paid', qty: 4, date_for: townDay(3), item: { id: 0 } };
  keepOrders([{ ...stay, provider: { name: 'Fort Lane House' } } as Order]);
  // The two adults must not be counted, since a babysitter is asked for by the number of children.
  sayParty({ adults: 2, kids: 3 });
  const proposed = async (): Promise<object> => {
    await run(call('hireForm', 'babysitter'));
    await seen('No payment now');
    return Object.fromEntries(new FormData(document.querySelector<HTMLFormElement>('#sheetInner form')!));
  };
  expect(await proposed()).toMatchObject({ date_from: townDay(3), people: '3', place: 'Fort Lane House' });
  // A day and an hour typed by the user win over the day worked out from the stay, while the
  // number of children still comes from the party.
  takeWishes('babysitter in 5 days at 19:00', false);
  expect(await proposed()).toMatchObject({ date_from: townDay(5), hours: '19:00', people: '3' });
});
