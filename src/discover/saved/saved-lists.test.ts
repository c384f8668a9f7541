/*
 * Tests saved listings, named lists and followed businesses as they are shared between two phones.
 * The app in the page is one phone; guest.ask speaks to the server directly as the same person and
 * plays the other. The tests share that guest and what is saved, so each goes on from what the one
 * before left behind.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, seen } from '../../../test/market';
import type { TripList } from '../../market/gifts/types';
import { v30Save } from '../../places/card/saved';
import { v30Item } from '../../places/catalogue/find';
import { readProviders } from '../../places/catalogue/providers';
import { follow } from '../../server/account/follow';
import { forgetReads } from '../../server/requests/layers/read-cache';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { installDiscover } from '../install';
import { readSaved } from './server-lists';

let guest: Awaited<ReturnType<typeof guestWithCart>>['guest'];

beforeAll(async () => {
  openMarket();
  installDiscover();
  ({ guest } = await guestWithCart());
});

test('a saved listing goes on a list and off again; what came onto it elsewhere stays', async () => {
  // Asks the server itself, so the check does not rest on what the app believes it has saved.
  const lists = async () => (await guest.ask('GET', 'lists/mine')) as TripList[];
  // Lists hold their items as strings, while srvId is a number.
  const server = (id: string): string => String(v30Item(id)!.srvId);
  v30Save('item', 'sail-sunset');
  await run(call('v30Saved', 'item'));
  await press('Add Sunset dhow sail from Shela to a list');
  await press('A new list');
  await press('Make the list');
  await seen('Give the list a name');
  document.querySelector<HTMLInputElement>('#svlNew [name=title]')!.value = 'For the house';
  await press('Make the list');
  await seen('Added to “For the house”');
  const [{ id }] = (await lists()) as [TripList];

  // Another phone names the same listing by its app id, and adds one while this sheet is open.
  await guest.ask('PUT', `lists/${id}`, { items: ['sail-sunset'] });
  await press('Add Sunset dhow sail from Shela to a list');
  await vi.waitFor(() => expect(document.querySelector('.svl-c')).toHaveAttribute('aria-pressed', 'true'));
  // Changes the list behind the open sheet, which still knows only one item. The tap that follows
  // must take off the sail and keep the room.
  await guest.ask('PUT', `lists/${id}`, { items: ['sail-sunset', server('stay-velora')] });
  document.querySelector<HTMLButtonElement>('.svl-c')!.click();
  await seen('Taken off “For the house”');
  expect((await lists())[0]!.items).toEqual([server('stay-velora')]);
});

test('what is taken off on one phone goes from the other, also when there was no signal', async () => {
  const [room, sail] = ['stay-velora', 'sail-manda'];
  const there = async () =>
    ((await guest.ask('GET', 'me/watch')) as { item_id: number }[]).map(({ item_id }) => item_id);
  const server = (id: string): number => v30Item(id)!.srvId!;
  for (const id of [room, sail]) v30Save('item', id);
  await vi.waitFor(async () =>
    expect(await there()).toEqual(expect.arrayContaining([room, sail].map(server))),
  );
  await readSaved();
  // The other phone takes the room off, and this one is not told; it can learn of it only by
  // reading again.
  await guest.ask('DELETE', `me/watch/${server(room)}`);
  // Without the link the sail is taken off on this phone only. Once it is back, reading must not
  // bring the sail back, and the removal must still reach the server.
  SV.on = false;
  v30Save('item', sail);
  SV.on = true;
  // Kept answers are dropped, so that readSaved asks the server anew.
  forgetReads();
  await readSaved();
  expect([room, sail].map(id => S.saves.has(id))).toEqual([false, false]);
  await vi.waitFor(async () => expect(await there()).not.toContain(server(sail)));
});

test('what was saved on another phone, and who is followed, stands on every list of saved things', async () => {
  await guest.ask('POST', 'me/watch', { item_id: v30Item('stay-velora')!.srvId });
  await readSaved();
  expect(S.saves.has('stay-velora')).toBe(true);
  await follow('salim-and-brothers');
  await readProviders();
  await run(call('v30Saved', 'vendor'));
  expect(document.querySelector('#savedList')).toHaveTextContent('Salim & Brothers');
  await press('Remove Salim & Brothers');
  await vi.waitFor(() => expect(SV.following).toEqual([]));
});
