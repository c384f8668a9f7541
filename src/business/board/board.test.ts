/*
 * Drives the vendor board, the day-book and the morning message through their operations, with a
 * fresh town store for each test. The first test changes the account on one page, so kitchen,
 * captain and guest act in turn and each step builds on entries that the earlier ones left. The
 * second writes paid orders straight into the store and then reads what the message makes of them.
 */
import { expect, test, vi } from 'vitest';
import type { Town } from '../../../local-server/store/town';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { setLang } from '../../lang/choice';
import { installPlaces } from '../../places/install';
import { readAccount } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import type { Me } from '../../server/types';
import { townDay } from '../../shell/calendar/dates';
import { type Action, call, run } from '../../shell/operations-table';
import { installBusiness } from '../install';

openWith(installServer, installPlaces, installBusiness);

const sheet = (): HTMLElement => document.querySelector<HTMLElement>('#sheetInner')!;
/**
 * A sheet gets its text after a request has come back, so the check is repeated for up to ten
 * seconds instead of being made once.
 */
const reads = (text: string): Promise<void> =>
  vi.waitFor(() => expect(sheet().innerText).toContain(text), 10_000);

function fill(fields: Record<string, string>): void {
  for (const [name, value] of Object.entries(fields))
    sheet().querySelector<HTMLInputElement>(`[name="${name}"]`)!.value = value;
}

test('a kitchen needs flour, a shop answers on the board, and both day-books count it', async () => {
  const town = freshTown();
  // The token has to change before the account is read, or the operation would still act for the
  // previous person. The full start is needed while SV.on is unset; after that, reading the
  // account again is enough.
  const opens = async (name: string, action: Action) => {
    SV.token = (await town.as(`${name}@zandrel.example`)).token;
    await (SV.on ? readAccount() : svInit());
    await run(action);
  };

  await opens('kitchen', call('k21Board'));
  await reads('Buy from each other first');
  // Two letters are one short of the minimum, so the form must show its error and post nothing.
  fill({ body: 'ab' });
  await press('Post it');
  await reads('Say what it is');
  fill({ body: 'Wheat flour by tomorrow', qty: '4 kg' });
  await press('Post it');
  await reads('Wheat flour by tomorrow · 4 kg');

  await opens('captain', call('k21Board'));
  await reads('Wheat flour by tomorrow');
  // Looked up anew at each call, because answering draws the board again and an article kept from
  // before would be stale.
  const first = (): HTMLElement => sheet().querySelector('article')!;
  first().querySelector('button')!.click();
  await press('Tap again: they get a message from you');
  await vi.waitFor(() => expect(first().innerText).toContain('I can help'));
  expect(first().querySelector('button')).toBeNull();
  await run(call('v350Biz', 'rec'));
  await reads('What happened');
  fill({ kind: 'sale', item: 'Flour', qty: '4', amount: '1,200 /=' });
  // The answer is lost: it counts once all the same.
  await town.fail({ path: 'providers/salim-and-brothers/ledger', method: 'POST', drop: 'after', times: 1 });
  // The first Save reaches the ledger but its answer is dropped. The second must count as the same
  // sale, which is why receipt 0001 appears and 0002 must not.
  await press('Save');
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('Tap again'), 10_000);
  await press('Save');
  await reads('0001 · Flour × 4');
  await reads('KSh 1,200');
  expect(sheet().innerText).not.toContain('0002');

  await opens('kitchen', call('k21Board'));
  await reads('Salim & Brothers');
  for (const text of ['Close it', 'Tap again to close it']) await press(text);
  await reads('closed');
  await run(call('v350Biz', 'rec'));
  await reads('What happened');
  fill({ kind: 'stock_in', item: 'flour', qty: '4' });
  await press('Save');
  await reads('4 in stock');

  await opens('guest', call('k21Board'));
  await reads('This is for businesses listed');
});

test('the morning message is in the language of whoever reads it, and names a thing once however many want it', async () => {
  const town = freshTown();
  const captain = await town.as('captain@zandrel.example');
  const { orders } = (await town.records()) as Pick<Town, 'orders'>;
  const { provider } = (await captain.ask('GET', 'me')) as Me;
  const bags = { ...orders[0]!, business: provider!.id, status: 'paid', cat: 'shop', date_for: townDay() };
  const item = { id: 1, title: 'Sail bag', photo: '' };
  // Two orders for the same item, with quantities 2 and 1 and the codes QZ0 and QZ1, have to come
  // out as the single line of 3.
  await town.set({ orders: [2, 1].map((qty, at) => ({ ...bags, item, qty, code: `QZ${at}`, facts: {} })) });
  SV.token = captain.token;
  await svInit();
  await setLang('de');
  await run(call('v350Biz', 'today'));
  await reads('Guten Morgen, Salim & Brothers!');
  await setLang('en');
  expect(sheet().innerText).toContain('Für heute gebucht:\n3 × Sail bag\n');
});
