/*
 * Checks the history page against a test town, from an empty page to one with a listing, a
 * business and a search to resume. What was looked at is put into the phone's storage first, and
 * the page is then opened anew, since it reads the lists when it is drawn.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installBusiness } from '../../business/install';
import { installMarket } from '../../market/install';
import { V42 } from '../../market/state';
import { DB } from '../../places/catalogue/db';
import { seen, v35Seen } from '../../places/catalogue/phone-lists';
import { readProviders } from '../../places/catalogue/providers';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { now } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { installMe } from '../install';

beforeAll(async () => {
  openWith(installServer, installPlaces, installMarket, installMe, installBusiness);
  freshTown();
  await svInit();
  // The page looks up a seen business by its slug and skips one it does not find, so the providers
  // have to be there first.
  await readProviders();
});

const DAY = 86_400_000;
const page = (): string => document.querySelector<HTMLElement>('#v-k30h')!.innerText;
const searched = (daysAgo: number): void =>
  localStorage.setItem(
    'qz-last-search',
    JSON.stringify({ at: now() - daysAgo * DAY, tab: 'shop', q: 'basket', n: 0 }),
  );

test('the history goes on with a search of this month, and shows what was opened and still exists', async () => {
  for (const key of ['qz-viewed', 'qz35-seen']) localStorage.removeItem(key);
  // One day past the 30 for which a search is offered, so with both seen lists removed the page
  // has nothing to show.
  searched(31);
  await run(call('k30History'));
  expect(page()).toContain('Nothing yet');

  const listing = DB.items.find(({ srvId }) => srvId)!;
  seen(listing);
  // A copy under a server id that the catalogue is not expected to hold stands for a listing that
  // is gone.
  seen({ ...listing, srvId: 987_654, name: 'Long gone' });
  v35Seen('biz', 'salim-and-brothers');
  searched(2);
  await run(call('k30History'));
  expect(page()).toContain(listing.name);
  expect(page()).toContain('Salim & Brothers');
  expect(page()).not.toContain('Long gone');
  await press('Pick up where you left off');
  await vi.waitFor(() => expect(document.querySelector('#v-k42r')?.checkVisibility()).toBe(true));
  expect(V42).toMatchObject({ tab: 'shop', q: 'basket', nSet: false });
});
