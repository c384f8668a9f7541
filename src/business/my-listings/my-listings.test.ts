/*
 * Runs the way from "Add a listing" through the quick business form and the wizard to My listings,
 * against a local town server. Most tests sign in through `signedIn`, which gives each a fresh
 * town, and then call operations by name or press what is on the screen. Since screens and saving
 * finish in their own time, the tests wait for text, rows or records instead of expecting them at
 * once. `SV` and the page are shared state, so a test sets the parts of them that it depends on.
 */
import { expect, test, vi } from 'vitest';
import type { Town } from '../../../local-server/store/town';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMe } from '../../me/install';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import type { Me, OwnShop } from '../../server/types';
import { addOperations, call, prepare, ready, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { xOffline } from '../../shell/toast';
import { installWizard } from '../../wizard/install';
import { qzwSess } from '../../wizard/state';
import { installBusiness } from '../install';

openWith(installServer, installPlaces, installMe, installBusiness, installWizard);

/**
 * The text is also handed over as the message, so that a timeout says which words never came.
 */
const reads = (text: string) =>
  vi.waitFor(() => expect(document.body.innerText, text).toContain(text), 10_000);

/**
 * The token has to be there before `svInit`, which reads the account for whoever it belongs to.
 */
async function signedIn(email: string) {
  const town = freshTown();
  const who = await town.as(email);
  SV.token = who.token;
  await svInit();
  return { town, who };
}

test('what is tapped while the app starts waits until it is known whether there is signal, and who is signed in', async () => {
  // Gives true with a server and otherwise what `xOffline` returns, so its results show what was
  // known at each call.
  const v42Open = vi.fn(() => SV.on || xOffline());
  addOperations({ market: ready({ v42Open }) });
  SV.token = (await freshTown().as('new@zandrel.example')).token;
  await prepare(call('v322Add'));
  const started = svInit();
  // Deliberately not awaited, like `svInit` above: both operations are asked for while the start
  // is still under way.
  run([call('v322Add'), call('v42Open', 'sail-sunset')]);
  await reads('Your business name');
  await started;
  // The first call finds no server and gives false; once the start has ended the same call is made
  // again and gives true.
  expect(v42Open.mock.results.map(({ value }) => value)).toEqual([false, true]);
});

test('three answers open one business, also when the answer is lost, and lead on to the first listing', async () => {
  const { town, who } = await signedIn('new@zandrel.example');
  await run(call('v322Add'));
  await press('Next: add my listing');
  await reads('Your business needs a name');
  document.querySelector<HTMLInputElement>('[name="name"]')!.value = 'Jiko la Asha';
  await press('Next: add my listing');
  // The name is filled in by now, so the check gets as far as the second question and moves the
  // focus there.
  expect(document.activeElement).toHaveAccessibleDescription('Choose what you offer');
  await press('Rooms & houses');
  await press('Food & drink');
  document.querySelector<HTMLInputElement>('[name="phone"]')!.value = '0700 123 456';
  // The request reaches the server and only its answer is lost, once. The next press therefore
  // repeats something that has already been done.
  await town.fail({ path: 'quick-business', drop: 'after', times: 1 });
  await press('Next: add my listing');
  await reads('counts only once');
  await press('Next: add my listing');
  await reads('What are you listing?');
  // It begins with what she has just said that she offers.
  expect(document.querySelector('#qzwKinds h3')).toHaveTextContent('Food & drink');
  const { shops, provider } = (await who.ask('GET', 'me')) as Me;
  // Two requests were sent, yet there is one business.
  expect(shops).toHaveLength(1);
  expect(provider).toMatchObject({ name: 'Jiko la Asha', status: 'pending', whatsapp: '254700123456' });
  await run(call('qzwClose'));
  // Nobody can book it yet: whoever looks for bookings reads why none come.
  await vi.waitFor(() => expect(DB.items.some(({ srvId }) => srvId)).toBe(true), 10_000);
  await run(call('studioOpen', '', 'bookings'));
  await reads('No bookings here yet.\n\nGuests find no listing of yours yet');
  await run(call('v331Today'));
  await reads('Have a good day.\n\nGuests find no listing of yours yet');
  await press('My listings');
  await reads('Nothing yet — tap Add a listing');
});

test('My listings marks what is changed on this phone only', async () => {
  const { who } = await signedIn('captain@zandrel.example');
  const items = (await who.ask('GET', 'provider/items')) as { id: number; status: string }[];
  const { id } = items.find(({ status }) => status === 'live')!;
  // Puts a held change where the app looks for it, under the listing's own id, without going
  // through the wizard.
  localStorage.setItem(`qzw-held-${id}`, '{"price":7}');
  await run(call('v322Listings'));
  await vi.waitFor(() => expect($('k322lBody')).toHaveTextContent('Not saved yet'));
});

test('My listings tells drafts from what is listed, and shows what the wizard has done', async () => {
  await signedIn('captain@zandrel.example');
  // Acting for another business beforehand shows that opening My listings clears it.
  SV.as = 'zandrel-house';
  await run(call('v322Listings'));
  expect(SV.as).toBe('');
  const groups = () =>
    [...document.querySelectorAll('#k322lBody .x-group')].map(group => [
      group.querySelector('h3')!.textContent,
      group.querySelectorAll('.x-row').length,
    ]);
  await reads('Continue a draft');
  const [[, begun], [title, listed]] = groups() as [[string, number], [string, number]];
  // The number in the heading has to equal the rows drawn under it, with no "+" after it.
  expect([begun, title]).toEqual([1, `Your listings (${listed})`]);

  await press('Add a listing');
  await press('Sunset sail');
  await vi.waitFor(() => expect(qzwSess?.it?.kind).toBe('boats.sunset'), 10_000);
  await run(call('qzwClose'));
  // Closing the wizard is enough: the list draws itself again, with the new draft as the second
  // row.
  await vi.waitFor(() => expect(groups()[0]).toEqual(['Continue a draft', 2]), 10_000);
});

test('of many drafts and listings the first are read, drawn and counted, and the others as one scrolls', async () => {
  const { town } = await signedIn('captain@zandrel.example');
  const { items } = (await town.records()) as Town;
  const { business } = items.find(({ status }) => status === 'draft')!;
  // Copies of one real draft under ids of their own, 900000 to 900119, so that nothing else about
  // them differs.
  const drafts = Array.from({ length: 120 }, (_, at) => ({
    ...items.find(({ status }) => status === 'draft')!,
    id: 900_000 + at,
    business,
  }));
  // The last 60 copies come back as live listings. Adding 1000 gives them ids 901060 to 901119,
  // clear of the drafts; with equal ids those drafts would be left out of the list.
  const listed = drafts.slice(60).map(one => ({ ...one, id: one.id + 1000, status: 'live' as const }));
  await town.set({ items: [...items, ...drafts, ...listed] });
  const drawn = () => document.querySelectorAll('#k322ld .x-row').length;
  await run(call('v322Listings'));
  await vi.waitFor(() => expect(drawn()).toBe(50), 10_000);
  // Scrolling is part of what is repeated, because the last element changes whenever more rows are
  // drawn.
  await vi.waitFor(() => {
    document.querySelector('#k322ld')!.lastElementChild!.scrollIntoView();
    expect(drawn()).toBeGreaterThan(50);
  }, 10_000);
  await vi.waitFor(() => {
    document.querySelector('#k322ll')!.lastElementChild!.scrollIntoView();
    // Digits without a "+" mean that the last page of listings has been read.
    expect(document.querySelector('#k322n')).toHaveTextContent(/^\d+$/);
  }, 10_000);
});

test('the team’s own listing is not filed under the business it acted for', async () => {
  const { who } = await signedIn('agent@zandrel.example');
  const own = { name: 'Spare room', category: 'stay', phone: '0700000004', area: 'Shela' };
  // With `SV.shop` filled, `v322Add` goes past the quick form and on to the wizard.
  SV.shop = (await who.ask('POST', 'quick-business', own)) as OwnShop;
  SV.as = 'zandrel-house';
  await run(call('v322Add'));
  await press('Room in a guest house');
  // The draft is saved in the background, so the server is asked until it has it.
  await vi.waitFor(async () =>
    expect(await who.ask('GET', 'wiz/drafts')).toMatchObject([{ business: { name: 'Spare room' } }]),
  );
  await run(call('qzwClose'));
});
