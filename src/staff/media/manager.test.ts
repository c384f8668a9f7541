/*
 * Plays two accounts against one fresh town: the agent opens the media manager in the app while
 * the admin changes the same listing over the server. The save that follows must carry the agent's
 * new order without dropping the admin's photo.
 */
import { expect, test, vi } from 'vitest';
import { PHOTO } from '../../../local-server/testing/photo';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { installStaff } from '../install';

openWith(installServer, installPlaces, installStaff);

test('the team changes the cover of a listing, and a photo that came meanwhile stays, too', async () => {
  const town = freshTown();
  const other = await town.as('admin@zandrel.example');
  SV.token = (await town.as('agent@zandrel.example')).token;
  await svInit();
  const item = DB.items.find(({ id }) => id === 'stay-fort-house')!;
  // Asks the server each time, through the admin's account, so the result doesn't rest on the
  // app's own copy.
  const photos = async () => ((await other.ask('GET', `items/${item.srvId}`)) as { photos: string[] }).photos;
  const before = await photos();
  const [first, second, ...rest] = before;
  const form = new FormData();
  form.append('photo', new Blob([PHOTO]), 'new.jpg');
  const headers = { 'X-QZ-Token': other.token };
  const sent = await fetch(`${SV.base}/api/upload`, { method: 'POST', headers, body: form });
  const { url } = (await sent.json()) as { url: string };

  await run(call('mediaManage', item.srvId!));
  // The manager must have read the listing before the admin's change goes out, or it would already
  // know the new photo.
  await vi.waitFor(() => expect(document.querySelector('#mmBox .m-tile')).toBeTruthy(), 5000);
  await other.ask('PATCH', `team/items/${item.srvId}/media`, { photos: [...before, url], clips: [] });
  document.querySelector<HTMLElement>('#mmBox [aria-label^="Make it the cover"]')!.click();
  await press('Save');
  // With photos a, b, c before and d uploaded, the expected order is b, a, c, d.
  await vi.waitFor(async () => expect(await photos()).toEqual([second, first, ...rest, url]), 5000);
  await vi.waitFor(() =>
    expect(DB.items.find(({ srvId }) => srvId === item.srvId)!.photos![0]).toContain(second),
  );
});
