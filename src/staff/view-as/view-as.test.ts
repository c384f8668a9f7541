/*
 * Checks against a test town what looking at the app as a guest blocks and how it ends, and that
 * saving a shared form keeps what a colleague wrote meanwhile. Both tests set SV.token before
 * svInit and open their sheets through the operations table.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { forgetPerson, readAccount } from '../../server/account/account';
import { k32Team, v9Team } from '../../server/account/rights';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { installStaff } from '../install';
import { V9 } from './mode';

openWith(installServer, installStaff);

const bar = (): string => document.getElementById('v9As')?.innerText ?? '';

test('who looks at the app as a guest has no rights and changes nothing, also after a new start, until they switch back', async () => {
  const town = freshTown();
  SV.token = (await town.as('admin@zandrel.example')).token;
  await svInit();
  await run(call('v9ViewSheet'));
  await press('A guest');
  await vi.waitFor(() => expect(bar()).toContain('as a guest'));
  // v9Team must stay true during the look: v9ViewSheet opens for nobody else.
  expect([k32Team(), v9Team()]).toEqual([false, true]);
  await expect(api('POST', 'orders', { item_id: 1, qty: 1 })).rejects.toThrow('nothing is booked or changed');
  await expect(api('POST', 'like', { id: 1 })).rejects.toThrow('nothing is booked or changed');
  // The refusal comes before anything is sent, so the town has received neither POST.
  expect(
    (await town.received()).filter(({ method, path }) => method === 'POST' && /^(orders|like)$/.test(path)),
  ).toEqual([]);

  // As the next start does it.
  await readAccount();
  // Reading the account again must not give the rights back while the look lasts.
  expect([k32Team(), v9Team()]).toEqual([false, true]);
  await press('Switch back');
  await vi.waitFor(() => expect([k32Team(), bar()]).toEqual([true, '']));

  // Signing out in the middle of a look has to clear the view, the kept account and the bar
  // together.
  await run(call('v9ViewAs', 'guest'));
  forgetPerson();
  expect([V9.as, V9.real, bar()]).toEqual(['', undefined, '']);
});

// A row holds the path, the field that a colleague changes with its value, then the field typed
// here with its value. Both fields belong to one form.
test.each([
  ['admin/settings', 'yavo_tone', 'Short', 'yavo_guide', 'Open from 8 to 18'],
  ['team/contacts', 'boats', '+254711000001', 'shop', '+254711000002'],
])(
  '%s: what a colleague has written stands in the form once it is saved',
  async (path, theirs, said, own, typed) => {
    const town = freshTown();
    const admin = await town.as('admin@zandrel.example');
    SV.token = admin.token;
    await svInit();
    await run(call('v9Yavo'));
    const field = (name: string) => document.querySelector<HTMLInputElement>(`#sheetInner [name="${name}"]`)!;
    await vi.waitFor(() => expect(field(own)).not.toBeNull());
    // Sent only after the form stands, so the form still holds the old value of this field when it
    // is submitted.
    await admin.ask('PATCH', path, { [theirs]: said });
    field(own).value = typed;
    field(own).form!.requestSubmit();
    await vi.waitFor(() => expect([field(theirs).value, field(own).value]).toEqual([said, typed]));
  },
);
