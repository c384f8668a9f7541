/*
 * Follows top picks, adverts and collections through the installed app against a town that stands
 * in for the server and records what it receives. The tests share one town, one signed-in guest
 * and the state of the modules, and the third one turns that guest into an agent. Their order
 * therefore matters: the last test expects collections to be there and then takes the signal away.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket } from '../../../test/market';
import { v30Item } from '../../places/catalogue/find';
import { startPlacesLater } from '../../places/install';
import { V30 } from '../../places/state';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { clock, now, wait } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { K27, k27Cols } from '../collections/load';
import { drawCollections } from '../collections/row';
import { installExplore } from '../install';
import { V45 } from '../state';
import { v45TopPick } from './choose';
import { readPicks } from './load';
import { adClick } from './state';
import { drawTopPicks } from './top-row';

let town: Awaited<ReturnType<typeof guestWithCart>>['town'];
/**
 * Counts the POST requests whose path matches, over the whole run and not only since the current
 * test began.
 */
const sent = async (path: RegExp): Promise<number> =>
  (await town.received()).filter(one => one.method === 'POST' && path.test(one.path)).length;

// The picks are read last: readPicks looks up listings by their server ids and drops the adverts
// that it cannot place, so the catalogue has to be filled before.
beforeAll(async () => {
  openMarket();
  installExplore();
  await startPlacesLater();
  ({ town } = await guestWithCart());
  await readPicks();
});

test('the team’s picks come first, then adverts; each thing stands there once', () => {
  // Whose listing is by luck the best of its category today stands there already, and does not move up.
  vi.spyOn(clock, 'now').mockReturnValue(townMoment('2026-12-25', '12:00'));
  // Empties the stored feed, so that it is made for the mocked noon and not taken over from the
  // real time of the run.
  V30.feed = null;
  const picks = v45TopPick();
  vi.restoreAllMocks();
  const kinds = picks.map(({ pick, adId }) => (pick ? 'pick' : adId ? 'advert' : 'other'));
  // Two picks and then two adverts before the first other entry, which is the order in which the
  // steps of v45TopPick put them.
  expect(kinds.slice(0, 5)).toEqual(['pick', 'pick', 'advert', 'advert', 'other']);
  expect(picks.length).toBeLessThanOrEqual(12);
  expect(new Set(picks.map(({ e }) => `${e.t}:${e.id}`)).size).toBe(picks.length);
});

test('an advert counts as seen once, and as booked when its listing is ordered within a week', async () => {
  await vi.waitFor(() => expect(document.querySelector('#v45-top')).not.toBeNull());
  // Drawn twice on purpose: the second call finds the same markup and stops before it reports, so
  // one request is all that may arrive.
  drawTopPicks();
  drawTopPicks();
  await vi.waitFor(async () => expect(await sent(/ads\/seen/)).toBe(1));

  // The operation takes a position in V45.top, so the advert is looked for there and not among the
  // drawn cards.
  const at = V45.top.findIndex(({ adId }) => adId);
  const { e, adId } = V45.top[at]!;
  await run(call('v45Top', at));
  await vi.waitFor(async () => expect(await sent(/ads\/\d+\/click/)).toBe(1));
  expect(adClick.get()).toMatchObject({ ad: adId, item: e.id });

  // A house is let once a night.
  const order = (id: string, day = 20) =>
    api('POST', 'orders', {
      item_id: v30Item(id)!.srvId,
      qty: 2,
      date_for: townDay(day),
      phone: '0712345678',
    });
  const day = 86_400_000;
  // Eight days are more than the week that counts, so this order must neither report the advert
  // nor use up the click.
  adClick.set({ ad: adId!, item: e.id, at: now() - 8 * day });
  await order(e.id);
  // What looks at the click is loaded with the first order.
  await import('./booked');
  // Nothing can be waited for when no request is expected; the pause gives a wrong one time to
  // arrive, and the count at the end would show it.
  await wait(50);
  // Six days are within the week, but the next order is for another listing, so the click has to
  // outlast it.
  adClick.set({ ad: adId!, item: e.id, at: now() - 6 * day });
  await order('sail-sunset');
  expect(adClick.get()).not.toBeNull();
  // Now listing and time both fit. The day is another one, since the house is already taken on day
  // 20. The click is removed, and the count of one covers all three orders.
  await order(e.id, 24);
  await vi.waitFor(() => expect(adClick.get()).toBeNull());
  await vi.waitFor(async () => expect(await sent(/ads\/\d+\/booked/)).toBe(1));
});

test('the team fills a collection, and Explore shows it once it holds two listings', async () => {
  const tiles = (): string => document.querySelector('#v45-col')?.textContent ?? '';
  // Token and role are changed together: requests go out as the agent, and the app shows what
  // belongs to the team.
  SV.token = (await town.as('agent@zandrel.example')).token;
  SV.user = { ...SV.user!, role: 'agent' };
  await run(call('k27ColTeam'));
  const type = (name: string, text: string): void => {
    const field = document.querySelector<HTMLInputElement>(`#sheet [name="${name}"]`)!;
    // Setting the value from code fires no event, so the input event is sent by hand; it bubbles
    // to reach listeners further up.
    field.value = text;
    field.dispatchEvent(new Event('input', { bubbles: true }));
  };
  await vi.waitFor(() => expect(document.querySelector('#k27t')).not.toBeNull());
  expect(document.querySelector('#k27t')).toHaveTextContent('1 listing · Needs two listings to show');
  type('title', 'After the race');
  await press('Make it');
  for (const name of ['Old town alley walk', 'Fort Lane House']) {
    // Waits until the sheet shows the collection again before typing, as the sheet may be redrawn
    // after each listing that is added.
    await vi.waitFor(() => expect(document.querySelector('#k27t')).toHaveTextContent('In “After the race”'));
    type('q', name.toLowerCase());
    await press(`Add ${name}`);
    await vi.waitFor(() => expect(document.querySelector('#k27t')).toHaveTextContent(name));
  }
  drawCollections();
  // Two listings are in it by now, but it has not been made live, so the tile must still be
  // missing.
  expect(tiles()).not.toContain('After the race');
  const own = (await k27Cols(true)).find(({ title }) => title === 'After the race')!;
  await run(call('k27ColLive', own.id, 1));
  await vi.waitFor(() => {
    // Drawn again at each try, because the tiles follow what has been loaded by then. Title and
    // count run together, as textContent puts no space between elements.
    drawCollections();
    expect(tiles()).toContain('After the race2 places and things');
  });
  expect(tiles()).not.toContain('One evening on deck');
});

test('without signal the collections are those that the phone saw last', async () => {
  const seen = await k27Cols(true);
  expect(seen).not.toEqual([]);
  await api('POST', 'feedback', { kind: 'idea', text: 'More shade' });
  await town.fail({ path: 'collections', drop: 'before' });
  // Forgets the collections in memory and makes their time infinitely old, so that the answer can
  // only come from what was stored.
  Object.assign(K27, { col: [], colAt: Number.NEGATIVE_INFINITY });
  SV.on = false;
  expect(await k27Cols()).toEqual(seen);
});
