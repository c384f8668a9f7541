/*
 * Drives the panel in which a worker fills in the own profile, as a user would, and then asks the
 * server what it really holds. Three tests put typed words into localStorage under `qz-plan:<user
 * id>:…` and let sendOwnWork send them: with one bad answer among good ones, while the panel is
 * opening, and against a profile that has gone live. The long test follows one cook from an empty
 * profile through papers and checking to a shift that is paid. A user is set and svInit is awaited
 * before anything is opened or sent.
 */
import { expect, test, vi } from 'vitest';
import { PHOTO } from '../../../local-server/testing/photo';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { online } from '../../server/link/offline-banner';
import { svInit } from '../../server/link/start';
import { notTaken } from '../../server/requests/outbox';
import { SV } from '../../server/state';
import { add, townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { installHire } from '../install';
import type { OfficeHire } from '../office/state';
import { sendOwnWork } from './own-profile';
import type { WorkProfile } from './profile-types';
import type { Earnings, OwnJob } from './shift-types';

openWith(installServer, installPlaces, installHire);

/**
 * Looked up anew on each call, so that no test goes on reading an element which a redraw has
 * replaced.
 */
const panel = (): HTMLElement => document.querySelector('#qzwB')!;
const reads = (text: string) => vi.waitFor(() => expect(panel().innerText).toContain(text), 10_000);
const saved = () =>
  vi.waitFor(() => expect(document.querySelector('#qzwSt')!.textContent).toContain('Saved'), 10_000);

/**
 * Takes a field by its exact name or by the start of its label, so `Per day` and `rates-day` find
 * the same input. The first match on the page wins.
 */
const fieldOf = (name: string): HTMLInputElement =>
  [...panel().querySelectorAll<HTMLInputElement>('input, textarea, select')].find(
    field => field.name === name || field.closest('label')?.innerText.startsWith(name),
  )!;
/**
 * Setting a value from a script fires no event, and the panel saves on `input`, so the event is
 * sent by hand. It bubbles, as a real one does.
 */
function type(name: string, value: string): void {
  fieldOf(name).value = value;
  fieldOf(name).dispatchEvent(new Event('input', { bubbles: true }));
}
/**
 * The files of a picker can only be set from a FileList, and a DataTransfer is the way to make
 * one.
 */
function choose(picker: HTMLInputElement): void {
  const files = new DataTransfer();
  files.items.add(new File([PHOTO], 'photo.png', { type: 'image/png' }));
  picker.files = files.files;
  picker.dispatchEvent(new Event('change', { bubbles: true }));
}

test('one answer that is refused later holds back no other, and is told', async () => {
  const town = freshTown();
  const cook = await town.as('cook@zandrel.example');
  signedIn(cook);
  await svInit();
  // Two answers are good and one is not: `ten` is no number.
  const typed = { name: 'Rehema Bakari', rates: { day: '1500' }, years: 'ten' };
  localStorage.setItem(`qz-plan:${cook.user.id}:qz-work`, JSON.stringify(typed));
  await sendOwnWork();
  // The rate was kept as the text `1500` and arrives as the number 1500, though `years` was
  // refused beside it.
  expect(await cook.ask('GET', 'me/work')).toMatchObject({ name: 'Rehema Bakari', rates: { day: 1500 } });
  // The refused words are kept as they were typed.
  expect(notTaken()).toMatchObject([{ what: 'My work profile', d: { text: 'ten' } }]);
  await run(call('v328Work'));
  await vi.waitFor(() => expect(document.querySelector('#qzwSt')).toHaveTextContent('from 0 to 70'));
  await run(call('wkGo', 4));
  // This second refusal comes from typing in the open panel, while that of `years` comes from the
  // stored words. Step 7 has to list both.
  type('rates-hour', 'cheap');
  await vi.waitFor(() => expect(fieldOf('rates-hour')).toHaveAttribute('aria-invalid'));
  await run(call('wkGo', 7));
  // A refused rate goes by its own title, `Per hour (KES)`, and not by that of the whole step.
  for (const name of ['Years of experience', 'Per hour (KES)']) await reads(`${name}: Type a whole number`);
  await run(call('qzwClose'));
});

test('a profile that is opened while words of another day go out saves what is typed next', async () => {
  const cook = await freshTown().as('cook@zandrel.example');
  signedIn(cook);
  await svInit();
  localStorage.setItem(`qz-plan:${cook.user.id}:qz-refused-work`, JSON.stringify({ name: 'Rehema' }));
  // Neither waits for the other, so the panel opens while the stored name is still on its way.
  await Promise.all([run(call('v328Work')), sendOwnWork()]);
  await reads('What work do you do?');
  await press('4. Rates');
  type('Per day', '3000');
  // Both must arrive: the name from the stored words and the rate typed afterwards. Either one
  // alone would mean that one save had undone the other.
  await vi.waitFor(async () =>
    expect(await cook.ask('GET', 'me/work')).toMatchObject({ name: 'Rehema', rates: { day: 3000 } }),
  );
  await run(call('qzwClose'));
});

test('a tab that knows a profile from before guests saw it puts in force nothing that is typed in another one', async () => {
  const town = freshTown();
  const cook = await town.as('cook@zandrel.example');
  signedIn(cook);
  await svInit();
  await cook.ask('POST', 'me/work', { name: 'Rehema', roles: ['cook'] });
  // Runs before the status becomes `live`, so what this tab knows of the profile dates from before
  // guests saw it.
  await sendOwnWork();
  const { hire_workers: all } = (await town.records()) as { hire_workers: WorkProfile[] };
  await town.set({
    hire_workers: all.map(one => (one.name === 'Rehema' ? { ...one, status: 'live' } : one)),
  });
  // Stands for a name that is half typed in another tab. If it were sent, guests would see `Reh`.
  localStorage.setItem(`qz-plan:${cook.user.id}:qz-work`, JSON.stringify({ name: 'Reh' }));
  await sendOwnWork();
  expect(await cook.ask('GET', 'me/work')).toMatchObject({ name: 'Rehema', status: 'live' });
});

test('a cook is checked and free tonight; a restaurant picks her, and the shift stands in her earnings', async () => {
  const town = freshTown();
  const cook = await town.as('cook@zandrel.example');
  const office = await town.as('agent@zandrel.example');
  SV.token = cook.token;
  await svInit();
  // Asks the server directly, so the checks below rest on what was saved and not on what the panel
  // shows.
  const own = () => cook.ask('GET', 'me/work') as Promise<WorkProfile>;

  await run(call('v328Work'));
  await reads('What work do you do?');
  // Whoever has only looked begins no profile.
  await run(call('qzwClose'));
  await run(call('v328Work'));
  await reads('What work do you do?');
  expect(await own()).toEqual({});
  await press('Cook');
  await saved();
  await press('Next');
  // A save that fails is sent with the next one,
  await town.fail({ path: 'me/work', method: 'POST', drop: 'before', times: 1 });
  type('name', 'Rehema Bakari');
  // The failure has to be seen before the signal returns, or the test could pass without any save
  // having failed.
  await vi.waitFor(() => expect(document.querySelector('#qzwSt')!.textContent).toContain('No signal'));
  // or as soon as there is signal again.
  online();
  await vi.waitFor(async () => expect((await own()).name).toBe('Rehema Bakari'), 10_000);
  type('phone', '0700000777');
  type('About you', 'Coconut in everything but the tea.');
  choose(panel().querySelector('[type="file"]')!);
  await vi.waitFor(async () => expect((await own()).photo).toBeTruthy(), 10_000);
  // The phone was typed as 0700000777: the leading 0 has become 254.
  expect(await own()).toMatchObject({ name: 'Rehema Bakari', phone: '254700000777' });
  await press('Next');
  await press('Swahili');
  await press('Next');
  type('Per day', '3000');
  await press('6. Papers');
  const papers = (count: number) =>
    vi.waitFor(async () => expect((await own()).docs).toHaveLength(count), 10_000);
  // The kind is set without an event because the form is read only when it is sent.
  const send = async (kind: string): Promise<void> => {
    fieldOf('kind').value = kind;
    choose(panel().querySelector('[type="file"]')!);
    await press('Send for checking');
  };
  type('number', '31245678');
  await send('id_front');
  await papers(1);
  // The form is replaced after a paper is taken. A number typed before that would go into the old
  // form and be lost with it.
  await vi.waitFor(() => expect(fieldOf('number').value).toBe(''));
  // Removing a paper leaves the one that is being added as it is.
  type('number', '31245679');
  // Removing takes two taps, and the button changes its text between them.
  for (const text of ['Remove', 'Tap again to remove']) await press(text);
  await reads('No papers yet');
  expect(fieldOf('number').value).toBe('31245679');
  await send('id_front');
  await papers(1);
  await vi.waitFor(() => expect(fieldOf('number').value).toBe(''));
  await send('food');
  await papers(2);
  // Three rows are drawn and two are filled, with the phones 0700000040 and 0700000041.
  for (const row of [0, 1]) {
    type(`ref-${row}-name`, 'Clara');
    type(`ref-${row}-phone`, `070000004${row}`);
  }
  await press('7. Send for checking');
  await reads('Everything needed is there');
  await press('Send for checking');
  await reads('Waiting for the team');
  expect(document.querySelector('#qzwF')).not.toHaveTextContent('Send for checking');
  await town.wait(20_000);
  // Neither the order of the badges nor a further badge matters here.
  expect((await own()).badges.map(({ l }) => l)).toEqual(
    expect.arrayContaining(['ID checked', 'Certificate', 'References']),
  );

  const { workers } = (await office.ask('GET', 'team/hire')) as OfficeHire;
  const { id, status } = workers.find(({ name }) => name === 'Rehema Bakari')!;
  // The badges alone do not put a profile in force: it waits until the office sets it to `live`.
  expect(status).toBe('waiting');
  await office.ask('PATCH', `team/workers/${id}`, { status: 'live' });
  // Opened again to show the new status, since the choice of being free now is drawn for a live
  // profile only.
  await run(call('v328Work'));
  await press('Tonight (12 h)');
  await reads('Free now — until');

  const grill = '?as=makaa-grill';
  signedIn(office);
  await run(call('qzwJobs', 'makaa-grill'));
  // A select takes only a value for which it has an option, so the roles must be there before
  // `cook` is set.
  await vi.waitFor(() => expect(fieldOf('role').innerText).toContain('Cook'), 10_000);
  const tomorrow = add(townDay(), 1);
  // 500 an hour from 16:00 to 21:00 is 5 × 500 = 2500, the amount expected at the end.
  const shift = { title: 'Wedding dinner', role: 'cook', pay: '500', pay_unit: 'hour' };
  for (const [name, value] of Object.entries(shift)) fieldOf(name).value = value;
  fieldOf('starts').value = `${tomorrow}T16:00`;
  fieldOf('ends').value = `${tomorrow}T21:00`;
  await press('Post it');
  await reads('0/1 picked · 0 applied');
  const { notes } = (await cook.ask('GET', 'me/notes')) as { notes: { title: string }[] };
  expect(notes.map(({ title }) => title)).toContain('New work · Wedding dinner');

  const [job] = (await office.ask('GET', `provider/work-jobs${grill}`)) as OwnJob[];
  expect(await cook.ask('POST', `work/jobs/${job!.id}/apply`, { note: 'I bring my own knife' })).toEqual({});
  // A list that was just read is given again for a moment.
  vi.spyOn(clock, 'now').mockReturnValue(clock.now() + 5000);
  await run(call('qzwJobs', 'makaa-grill'));
  await reads('I bring my own knife');
  // She is told at once: nobody is picked by a slip.
  await press('Pick');
  await press('Tap again');
  await reads('1/1 picked');
  // Being picked earns nothing yet: the entry comes only once the shift is over.
  expect(((await cook.ask('GET', 'me/work/earnings')) as Earnings).entries).toEqual([]);
  // It is offered to nobody any more, and she still finds when it is and whom to call.
  signedIn(cook);
  await run(call('v329Jobs'));
  await reads('Call Makaa Seafood Grill');
  await reads('16:00–21:00');
  // The shift ends tomorrow at 21:00, so three days later it is past at whatever hour the test
  // runs.
  await town.wait(3 * 86_400_000);
  const { entries } = (await cook.ask('GET', 'me/work/earnings')) as Earnings;
  expect(entries).toMatchObject([{ what: 'Wedding dinner · Makaa Seafood Grill', amount: 2500 }]);
});
