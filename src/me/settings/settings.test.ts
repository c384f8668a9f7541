/*
 * Runs the settings and their neighbours in a real page against a town made for each test. A test
 * signs somebody in, starts an operation by its name, presses what a person would press and then
 * looks at the sheet, at the shared state in S and SV, or at what the server kept. As S, the
 * stored texts and the link settings are shared by the tests, those that change them put them back
 * at their end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { readAccount, signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { settings } from '../../server/link/settings';
import { socialPages } from '../../server/link/social';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { storedText } from '../../shell/storage/stored';
import { go } from '../../shell/views/views';
import { installMe } from '../install';

openWith(installServer, installMe);

let town: ReturnType<typeof freshTown>;
// The order matters: svInit starts the link to the server, so the new town has to stand before it.
beforeEach(async () => {
  town = freshTown();
  await svInit();
});

/**
 * A function and not a constant, because the sheet's content is replaced between the steps.
 */
const sheet = (): HTMLElement => document.getElementById('sheetInner')!;

/**
 * Signs in without the sign-in sheet. The account is read after signedIn, since it is that
 * person's account that is wanted. The person is returned so that a test can use the user's id or
 * ask the server in their name.
 */
async function signInAs(email: string) {
  const person = await town.as(email);
  signedIn(person);
  await readAccount();
  return person;
}

test('a setting is found by its words, and a search without results leads back', async () => {
  // Set before the tab is drawn, so that the list with the search field is there from the start.
  storedText('qz322-all').set('1');
  go('mimi');
  // waitFor tries again as long as its callback throws, so a missing list has to be an error and
  // not a null.
  const list = await vi.waitFor(() => {
    const all = document.getElementById('k322all');
    if (!all) throw new Error('The Me tab is not drawn yet');
    return all;
  });
  // Setting a value from a script fires no event, so the search would not notice it without this
  // one.
  const search = (text: string): void => {
    const field = list.querySelector('input')!;
    field.value = text;
    field.dispatchEvent(new InputEvent('input', { bubbles: true }));
  };
  // Rows that are hidden stay in the document; checkVisibility leaves them out of the count.
  const rows = (): string[] =>
    [...list.querySelectorAll<HTMLElement>('.x-row b')]
      .filter(row => row.checkVisibility())
      .map(row => row.innerText);
  // The misspelling is intended: the search has to forgive two swapped letters and still find the
  // row that leads to the language.
  search('langauge');
  await vi.waitFor(() => expect(rows()).toEqual(['Settings']));
  search('zebra');
  await press('Show all');
  // The list is looked up again here, because the one held in "list" may have been replaced by a
  // new drawing.
  await vi.waitFor(() => expect(document.getElementById('k322all')!.innerText).toContain('Manage account'));
  storedText('qz322-all').set('0');
});

test('a business says whether it wants the summary on Mondays, a guest is not asked', async () => {
  await signInAs('guest@zandrel.example');
  await run(call('v37Settings'));
  expect(sheet().innerText).not.toContain('Weekly summary');

  const captain = await signInAs('captain@zandrel.example');
  await run(call('v37Settings'));
  await press('Weekly summary by SMS');
  const box = () => sheet().querySelector<HTMLInputElement>('[name="on"]');
  // Waits for the server's answer to be drawn; the summary is on until the business says
  // otherwise.
  await vi.waitFor(() => expect(box()?.checked).toBe(true));
  box()!.click();
  await press('Save');
  // Asks the server in the captain's name, so it proves that the choice was kept and not merely
  // shown.
  await vi.waitFor(async () =>
    expect(await captain.ask('GET', 'provider/weekly')).toMatchObject({ on: false }),
  );
});

test('who leaves money on a pass gives it up or asks for it before the account ends', async () => {
  const { user } = await signInAs('new@zandrel.example');
  await town.set({ passes: [{ person: user.id, balance: 300, until: 1 }] });
  await run(call('careDelete'));
  const field = (name: string) => sheet().querySelector<HTMLInputElement>(`[name="${name}"]`);
  field('confirm')!.value = 'DELETE';
  await press('Delete my account for good');
  // The first press must not end the account: 300 shillings are left, so the sheet names the sum
  // and offers both ways out. Only after "gives_up" is ticked does the second press sign the
  // person out for good.
  await vi.waitFor(() => expect(sheet().innerText).toContain('There is KES 300 on your Boat Pass'));
  expect(sheet().innerText).toContain('Ask the team to pay it back');
  field('gives_up')!.click();
  await press('Delete my account for good');
  await vi.waitFor(() => expect(SV.user).toBeNull());
});

test('only the team finds the switches, and with one of them the positions of the pins', async () => {
  await signInAs('guest@zandrel.example');
  await run(call('openSettings'));
  expect(sheet().innerText).not.toContain('editMode');
  await signInAs('admin@zandrel.example');
  await run(call('openSettings'));
  // The team sees the switches, but the export button waits for editMode.
  expect(sheet().innerText).not.toContain('Export');
  await press('editMode');
  expect(S.flags.editMode).toBe(true);
  // Stops the browser from really saving a file. The spy also records the link that was clicked,
  // and its download name is what gets checked.
  const saved = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {});
  await press('Export corrected pin positions');
  expect((saved.mock.contexts[0] as HTMLAnchorElement).download).toBe('marhalo_positions.json');
  saved.mockRestore();
  // Switches editMode off again, since S.flags outlives the test.
  await press('editMode');
});

test('paying for somebody else’s visit begins a chat and thanks nobody before', async () => {
  const thanked = vi.spyOn(document.getElementById('toast')!, 'replaceChildren');
  // Stands in for the new window; the code under test writes the chat's address into its location.
  const chat = { location: { href: '' } };
  const open = vi.spyOn(window, 'open').mockReturnValue(chat as unknown as Window);
  const wanted = 'to sponsor a student’s museum visit: KES 500';
  settings.whatsapp = '254700000999';
  await run(call('openSadaka'));
  await press('Student');
  // Emptied for the second half, where the same press has to lead to a text field in the app.
  settings.whatsapp = '';
  expect(decodeURIComponent(chat.location.href)).toMatch(
    new RegExp(`^https://wa.me/254700000999.*${wanted}$`),
  );
  // No toast may have been written by now, as opening a chat does not mean that anybody has paid.
  expect(thanked).not.toHaveBeenCalled();
  open.mockRestore();
  // Where the team has no number it reads the same in the app.
  await run(call('openSadaka'));
  await press('Student');
  await vi.waitFor(() => expect(document.querySelector('textarea')?.value).toContain(wanted));
});

// The cases cover no address, a closing slash, a handle that already has its @, a Facebook address
// with a number and no name, which gives an empty handle, and addresses that belong to no known
// network, which are dropped.
test('the operator’s pages are read from their addresses', () => {
  const cases: [addresses: string, pages: string[]][] = [
    ['', []],
    ['https://www.instagram.com/marhalo.zandrel/', ['Instagram @marhalo.zandrel']],
    ['https://tiktok.com/@marhalo  https://facebook.com/profile.php?id=7', ['TikTok @marhalo', 'Facebook ']],
    ['https://elsewhere.example/marhalo javascript:alert(1)', []],
  ];
  for (const [addresses, pages] of cases)
    expect(socialPages(addresses).map(([, network, , handle]) => `${network} ${handle}`)).toEqual(pages);
});
