/*
 * Walks through the moderation sheet in a browser page with a test town behind it: an admin
 * deletes a door, restores it and reads the log, then an agent and a guest show what lesser rights
 * leave out. Each test signs in through `as` and opens the sheet by running its operation. The
 * steps then wait for text to appear, because every list comes from a request.
 */
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installCommunity } from '../../community/install';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { sheetsBehind } from '../../shell/sheets/sheet-stack';
import { installStaff } from '../install';

openWith(installServer, installPlaces, installCommunity, installStaff);

const sheet = (): string => document.getElementById('sheet')!.innerText;
const reads = (text: string) => vi.waitFor(() => expect(sheet(), text).toContain(text), 10_000);

async function as(name: string): Promise<void> {
  SV.token = (await freshTown().as(`${name}@zandrel.example`)).token;
  await svInit();
}

test('an admin deletes with a reason, finds it in the trash and puts it back', async () => {
  await as('admin');
  await run(call('modOpen', 'door', 'all'));
  await vi.waitFor(() => expect(document.querySelector('.mod')).not.toBeNull(), 10_000);
  const text = document.querySelector('.mod b')!.textContent!;
  // The first tap after typing counts.
  await page.getByRole('searchbox').fill(text);
  // modFind waits before it reads, so the old rows are still there. The first Delete belongs to
  // the first row, whose text was typed above.
  await page.getByRole('button', { name: 'Delete' }).first().click();
  await reads('Or write the reason');
  expect(sheet()).toContain(text);
  await press('Duplicate');
  expect(document.querySelector<HTMLInputElement>('[name="reason"]')!.value).toBe('Duplicate');
  await press('Delete');
  await reads('Nothing here.');
  // goBack has to return to the list that lay behind the question, not stack another sheet on top.
  expect(sheetsBehind(), 'back leads to the question again').toBe(0);
  await press('Trash');
  await reads('Deleted by');
  expect(sheet()).toContain(text);
  await press('Put back');
  await reads('Nothing here.');
  await press('Log');
  await reads('Put back · Doors');
  // Four digits, a hyphen and two digits would mean that a raw timestamp had reached the log.
  expect(sheet(), 'days are written as people say them').not.toMatch(/\d{4}-\d\d/);
});

test('an agent hides and never deletes; a guest sees none of it', async () => {
  await as('agent');
  await run(call('modOpen', 'review', 'all'));
  await reads('Hide');
  expect(sheet()).not.toMatch(/Delete|Trash/);
  await run(call('closeSheet'));
  await as('guest');
  await run(call('modOpen'));
  // xTeamOnly stops modOpen before it opens its sheet, so the notice is looked for in the whole
  // body.
  await vi.waitFor(() => expect(document.body.innerText).toContain('For the Marhalo Zandrel team'));
});
