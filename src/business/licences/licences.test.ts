/*
 * Runs the licence sheets by their operation names against a town made new for each test, and
 * checks the sheet, the toast and what the server then holds. Signing in sets the token in SV, so
 * whoever signed in last is the one the page acts for, while a person got from the town can ask
 * the server directly, as a colleague elsewhere would. Sheets and toasts fill after an answer has
 * come, so most checks wait for a text before the next step.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMarket } from '../../market/install';
import { v30Item } from '../../places/catalogue/find';
import { installPlaces } from '../../places/install';
import { keepWords } from '../../server/account/kept-words';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { forgetReads } from '../../server/requests/layers/read-cache';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { installBusiness } from '../install';
import { asChecklist, asText } from './editor';
import type { CountyReport, LicenceChecklist } from './types';

openWith(installServer, installPlaces, installMarket, installBusiness, keepWords);

let town: ReturnType<typeof freshTown>;
beforeEach(() => {
  town = freshTown();
});

const sheet = (): HTMLElement => document.querySelector<HTMLElement>('#sheetInner')!;
/**
 * Waits up to ten seconds, because a sheet opens with grey lines and gets its text only once the
 * answer is there.
 */
const reads = (text: string): Promise<void> =>
  vi.waitFor(() => expect(sheet().innerText).toContain(text), 10_000);
const told = (text: string): Promise<void> =>
  vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toContain(text), 10_000);

/**
 * The token must be in SV before svInit runs. The person is returned so that a test can also ask
 * the server past the page.
 */
async function signIn(who: string) {
  const person = await town.as(`${who}@zandrel.example`);
  SV.token = person.token;
  await svInit();
  return person;
}

/**
 * Setting a value from code fires no event, so the change is sent by hand; it bubbles to reach a
 * listener on an element further up.
 */
function choose(name: string, value: string): void {
  const field = sheet().querySelector<HTMLInputElement>(`[name="${name}"]`)!;
  field.value = value;
  field.dispatchEvent(new Event('change', { bubbles: true }));
}

test('a checklist that cannot be read opens no editor; what a colleague has confirmed meanwhile stays', async () => {
  const admin = await signIn('admin');
  await town.fail({ path: 'licences/checklist', method: 'GET', status: 500 });
  await run(call('k25LicEdit'));
  await told('Out of order');
  expect(sheet().querySelector('textarea')).toBeNull();
  await town.mend();
  await run(call('k25LicEdit'));
  await reads('One licence per line');
  // The editor is open with the text it read earlier, so its save comes from an older state than
  // this confirmation. The 1234 and the tbc of 0 must outlive it.
  await admin.ask('POST', 'admin/licence-list/confirm', { trade: 'Cook', i: 0, kes: 1234, confirmed: true });
  await press('Save the checklist');
  await told('Saved for 8 trades');
  const { checklist } = (await admin.ask('GET', 'licences/checklist')) as LicenceChecklist;
  expect(checklist.Cook![0]).toMatchObject({ kes: 1234, tbc: 0 });
});

test('what was typed into the checklist is there again after a colleague has changed it, and both stay', async () => {
  const admin = await signIn('admin');
  const list = async (): Promise<HTMLTextAreaElement> => {
    await run(call('k25LicEdit'));
    return vi.waitFor(() => sheet().querySelector<HTMLFormElement>('.lic-edit')!.list);
  };
  const field = await list();
  const own = `${field.value}\nPotter | Kiln permit | County | KES 500 | ID`;
  // Two inputs, the first one letter short ("| I", then "| ID"): the later text is the one that
  // must come back.
  for (const text of [own.slice(0, -1), own]) {
    field.value = text;
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
  closeSheet();
  const { checklist, mark } = (await admin.ask('GET', 'licences/checklist')) as LicenceChecklist;
  // A copy of a full line under another name, so the colleague's list differs from the first one
  // by exactly one trade.
  checklist.Weaver = [{ ...checklist.Cook![0]!, name: 'Loom permit' }];
  await admin.ask('PUT', 'admin/licences/checklist', { checklist, mark });
  forgetReads();
  const again = await list();
  // The typed text comes back unchanged, without the Weaver line; both trades are there only after
  // the save.
  await vi.waitFor(() => expect(again.value).toBe(own));
  await press('Save the checklist');
  await told('Saved for');
  const now = ((await admin.ask('GET', 'licences/checklist')) as LicenceChecklist).checklist;
  expect([now.Potter, now.Weaver]).toMatchObject([[{ name: 'Kiln permit' }], [{ name: 'Loom permit' }]]);
});

test('a captain is led to a licence, and its number stands on their sails', async () => {
  const agent = await town.as('agent@zandrel.example');
  const report = () => agent.ask('GET', 'admin/licences/report') as Promise<CountyReport>;
  // Taken before anyone asks, so the end of the test can compare growth instead of fixed totals.
  const before = await report();

  await signIn('captain');
  await run([call('k26RemLoad'), call('k25Lic')]);
  await reads('shows no tourism licence number yet');
  choose('trade', 'Boat captain');
  await reads('To be confirmed');
  const line = [...sheet().querySelectorAll('article')].find(one =>
    one.innerText.includes('Tourism licence'),
  );
  [...line!.querySelectorAll('button')].at(-1)!.click();
  await told('An agent will be in touch');
  await reads('An agent will call you');
  const again = [...sheet().querySelectorAll('form article')].find(one =>
    one.textContent!.includes('Tourism licence'),
  );
  // Once help is asked for, the line has no button left, so it can't be asked for twice.
  expect(again!.querySelector('button')).toBeNull();

  await signIn('agent');
  await run(call('k25LicTeam'));
  await reads('Salim Bwana');
  const mine = () =>
    [...sheet().querySelectorAll('article')].find(one => one.textContent.includes('Salim Bwana'))!;
  // One click moves one step. The last4 field is there only when the next step is the confirmed
  // one, so only the third round fills it in.
  for (const step of ['Getting the papers ready', 'With the office', 'Licence confirmed']) {
    const last4 = mine().querySelector<HTMLInputElement>('[name="last4"]');
    if (last4) last4.value = '7731';
    mine().querySelector('button')!.click();
    // Only the text before "Mark:" counts, because the button already names the step to come: at
    // "Getting the papers ready" it reads "Mark: With the office", which would match too early.
    await vi.waitFor(() => expect(mine().innerText.split('Mark:')[0]).toContain(step), 10_000);
  }
  expect(mine().innerText).toContain('ends 7731');
  const { total, people } = await report();
  expect([people, total.licensed, total.national]).toEqual([
    before.people + 1,
    before.total.licensed + 1,
    before.total.national + 12_000,
  ]);

  await signIn('captain');
  const sail = v30Item('sail-sunset')!.id;
  await run(call('openDetail', sail));
  expect(sheet().innerText).not.toContain('Tourism licence');
  await run(call('k26Tra'));
  await reads('as printed');
  choose('no', 'TL-7731');
  choose('until', townDay(300));
  await press('Save');
  await told('It shows on your listings');
  await run(call('openDetail', sail));
  await reads('Tourism licence TL-7731');
  // Sets the last day to yesterday past the page. Opening the form fetches that date, and saving
  // it unchanged makes the page load the numbers again, so the listing can say that it ended.
  await agent.ask('PUT', `admin/providers/${SV.shop!.id}/tra`, { no: 'TL-7731', until: townDay(-1) });
  await run(call('k26Tra'));
  await press('Save');
  await run(call('openDetail', sail));
  await reads('ended');
});

test('what is known of a line stays when the checklist is edited, until its fee changes', async () => {
  const { checklist } = (await (
    await town.as('admin@zandrel.example')
  ).ask('GET', 'licences/checklist')) as LicenceChecklist;
  const known = structuredClone(checklist);
  known.Cook![0]!.tbc = 0;
  expect(asChecklist(asText(known), known)).toEqual(known);
  const { fee, name, office } = known.Cook![0]!;
  // Only the needs differ, so tbc 0 and kes 5000, neither of which is written in the text, must
  // come over from the known line.
  const [line] = asChecklist(`Cook | ${name} | ${office} | ${fee} | New words`, known).Cook!;
  expect(line).toMatchObject({ needs: 'New words', tbc: 0, kes: 5000 });
  // The new fee puts tbc back to 1. The second line has no name and must vanish, since
  // toMatchObject also compares the length of an array.
  expect(asChecklist(`Cook | ${name} | ${office} | KES 9\nCook |  | nobody`, known).Cook).toMatchObject([
    { fee: 'KES 9', tbc: 1 },
  ]);
});
