/*
 * Drives the hire pages in a test frame as a guest, while other accounts talk to the same test
 * town directly through town.as. What the guest does goes through operations, button presses and
 * form fields, and what comes of it is read from the sheet, the toast or the answers of the town.
 * Each test gets a new town and a new guest, so call-outs, notes and reviews of one test do not
 * count in the next. Within a test the steps build on each other and have to stay in their order.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run, self } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { installHire } from '../install';
import type { HireWorker } from '../types';
import type { CallOut, WorkPage } from './types';

openWith(installServer, installPlaces, installHire);

const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;
/**
 * Polls for up to ten seconds, since a sheet is drawn only when its answers have come. Tests await
 * this before they press a button that the new sheet brings.
 */
const reads = (text: string) => vi.waitFor(() => expect(sheet()).toContain(text), 10_000);
const fill = (name: string, text: string): void => {
  // Sets the value without firing an input event, so only code that reads the field on sending
  // sees it.
  document.querySelector<HTMLInputElement>(`#sheet [name="${name}"]`)!.value = text;
};

let town: ReturnType<typeof freshTown>;
let guest: Awaited<ReturnType<typeof town.as>>;

beforeEach(async () => {
  town = freshTown();
  await town.set({ playing: { host: 'silent' } });
  guest = await town.as('guest@zandrel.example');
  // The guest's token has to be in place before svInit, so that the app starts as this guest.
  SV.token = guest.token;
  await svInit();
});

test('a call for help reaches two plumbers: the first gets the number, nobody else learns of it', async () => {
  await run(call('v329Callout'));
  await reads('Who do you need?');
  await press('Send to people free now');
  await reads('So that they find you');
  fill('place', 'Blue door behind the fort');
  // Only one request fails, so the same button works at the second press. The single note expected
  // further down shows that the first try and the repeat together told the worker once.
  await town.fail({ path: 'callouts', drop: 'after', times: 1 });
  await press('Send to people free now');
  await vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toContain('counts only once'));
  await press('Send to people free now');
  await reads('2 people who are free now were told');

  // Promise.all keeps the order of the names, so the third account is the captain, who was not
  // told and must get an error for the same path.
  const [first, second, stranger] = await Promise.all(
    ['plumber', 'electrician', 'captain'].map(name => town.as(`${name}@zandrel.example`)),
  );
  const { notes } = (await first!.ask('GET', 'me/notes')) as { notes: { link: string }[] };
  expect(notes).toHaveLength(1);
  // The id of the call-out is what follows "c=" in the link of the note.
  const path = `callouts/${notes[0]!.link.split('c=')[1]}`;
  const seen = (await first!.ask('GET', path)) as CallOut;
  expect(seen).toMatchObject({ status: 'open', place: 'Blue door behind the fort', taken: null });
  // Searched for without the plus sign, which finds the number in either spelling. It may appear
  // only in the answer to a successful take.
  expect(JSON.stringify(seen)).not.toContain('254700000001');
  expect(await stranger!.ask('GET', path)).toEqual({ error: 'There is no such call-out' });

  expect(await first!.ask('POST', `${path}/take`, {})).toMatchObject({ client_phone: '+254700000001' });
  expect(await second!.ask('POST', `${path}/take`, {})).toMatchObject({
    error: expect.stringContaining('Somebody was faster'),
  });
  await press('See who is coming');
  await reads('Juma Athman is coming');
  // Giving the job back opens it again: the same take that was refused to the second account a
  // moment ago now succeeds and brings the number.
  await first!.ask('POST', `${path}/cannot`, {});
  expect(await second!.ask('POST', `${path}/take`, {})).toMatchObject({ client_phone: '+254700000001' });
});

/**
 * Asks the town anew at each call, so the numbers in it are those of that moment. An unknown name
 * gives undefined in spite of the type, and the test then breaks at the first field it reads.
 */
const workerCalled = async (name: string): Promise<HireWorker> =>
  ((await guest.ask('GET', 'hire/workers')) as HireWorker[]).find(one => one.name === name)!;

test('back leads from the full profile to the person from whom it was opened', async () => {
  const { id } = await workerCalled('Mwanaidi Bakari');
  await run(call('hireWorker', id));
  await press('See the full profile');
  await reads('What clients say');
  await run(call('qzBack'));
  // This sentence stands under the button for asking on the person's own sheet, not on the full
  // profile, so it tells the two apart.
  await reads('HQ confirms the day');
});

test('who has said from when they work, and not until when, is read so', async () => {
  const plumber = await town.as('plumber@zandrel.example');
  await plumber.ask('POST', 'me/work', { avail: { days: ['Mon'], from: '08:00' } });
  const { person_id } = await workerCalled('Juma Athman');
  await run(call('v328WorkPage', person_id!));
  await reads('from 08:00');
});

test('from a crew one comes to its members; who has no trade of the office is asked for as it knows them', async () => {
  const [swaleh, juma] = await Promise.all(['Swaleh Kombo', 'Juma Athman'].map(workerCalled));
  await run(call('v328WorkPage', swaleh!.person_id!));
  await press('Omar Kassim');
  await reads('Sails by the wind');
  // The operation gets the element on which it is run in place of self, here the inner part of the
  // sheet.
  await run(call('askWorker', 'crew', swaleh!.id, self), $('sheetInner')!);
  await reads('Captain / crew');
  await run(call('askWorker', 'plumber', juma!.id, self), $('sheetInner')!);
  await reads('Fundi (pipes, power, doors)');
});

test('stars are given once, after the work, by the guest it was done for', async () => {
  const worker = await workerCalled('Mwanaidi Bakari');
  const wish = {
    service: 'babysitter',
    worker_id: worker.id,
    date_from: '2099-01-01',
    days: 1,
    phone: '0700000001',
  };
  const { code } = (await guest.ask('POST', 'hire', wish)) as { code: string };
  const office = await town.as('agent@zandrel.example');
  // Moves the request on as the office does, with the worker named each time. The guest's review
  // is tried before and after "done" to show that this status decides.
  const set = (status: string) =>
    office.ask('PATCH', `team/hire/${code}`, { status, worker_id: String(worker.id) });
  await set('confirmed');
  // This review is refused three times: before the work is done, from the office, and after the
  // guest has already given stars. Its 2 stars differ from the 4 that are accepted, so the page
  // would show if it had slipped in.
  const review = { stars: 2, text: 'Too early' };
  expect(await guest.ask('POST', `hire/${code}/review`, review)).toHaveProperty('error');
  await set('done');
  expect(await office.ask('POST', `hire/${code}/review`, review)).toHaveProperty('error');

  await run(call('v329Rate', code, 'Mwanaidi'));
  await press('Send');
  // Sending without a star must stop at the hint, and the form stays open for the next press.
  await vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toBe('Tap the stars'));
  document.querySelector<HTMLInputElement>('#sheet2 [name="stars"][value="4"]')!.click();
  await press('Send');
  await vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toContain('Thank you'));
  expect(await guest.ask('POST', `hire/${code}/review`, review)).toHaveProperty('error');
  const page = (await guest.ask('GET', `work/${worker.person_id}`)) as WorkPage;
  expect(page.reviews[0]).toMatchObject({ stars: 4, by: 'Amina' });
  // The count was read before the review, so exactly one more proves that none of the refused
  // tries was counted.
  expect(page.stars!.n).toBe(worker.stars!.n + 1);
});
