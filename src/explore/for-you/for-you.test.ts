/*
 * Runs the suggestions against a test town, both as a ranked list and as the row drawn on the home
 * page. The clock is set by hand, since the hour decides much of the score. Setup happens once at
 * the top, so the tests share one catalogue, one provider list and one taste profile. Their order
 * matters: the budget test needs a profile with nothing opened, and empties it again for the test
 * after it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMarket } from '../../market/install';
import { DB } from '../../places/catalogue/db';
import { PV, readProviders } from '../../places/catalogue/providers';
import { dropFeed } from '../../places/feed/feed-state';
import { installPlaces, startPlacesLater } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { clock } from '../../shell/clock';
import { xsSnap } from '../../shell/explore/explore-sheet';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { go } from '../../shell/views/views';
import { isShut } from '../card/open-until';
import { drawSections } from '../home/sections';
import { installExplore, startExplore } from '../install';
import { v341ForYou } from './for-you';
import { v341Flush, v341Tell } from './learn';
import { remember, v341Prof } from './taste';

const town = freshTown();
openWith(installServer, installPlaces, installMarket, installExplore);
startExplore();
await startPlacesLater();
await svInit();

/** An hour of the town's day. */
const at = (hour: string): void =>
  void vi.spyOn(clock, 'now').mockReturnValue(Date.parse(`2027-01-15T${hour}:00+03:00`));

const home = document.getElementById('v45-now')!;
const titles = (): string[] => [...home.querySelectorAll('.v39-tx b')].map(title => title.textContent);

beforeEach(() => closeSheet());

// A fitting hour adds half the row's weight: at 16:00 a sunset outing gets 4 / 2 = 2 points, on
// top of at most 1 for its place in the list. The hour is judged first, so its reason is shown
// before nearness or budget.
test.each([
  ['08:30', 'exp', /walk|museum|fort|tour|yoga/i, 'Good this morning'],
  ['16:00', 'exp', /sunset/i, 'Good before sunset'],
  ['20:00', 'exp', /./, 'Good this evening'],
])('at %s the first of “%s” suits the hour', (hour, category, title, why) => {
  at(hour);
  const [first] = v341ForYou(category);
  expect(first!.e.title).toMatch(title);
  expect(first!.why).toBe(why);
});

test('what is closed is not good now', async () => {
  at('20:00');
  await readProviders();
  const { list } = PV;
  const shut = (): string[] => v341ForYou('exp', 99).flatMap(({ e, why }) => (isShut(e) ? why : []));
  PV.list = list!.map(shop => ({ ...shop, open_now: false, opens: '07:00' }));
  // Without this check the next one would also pass if nothing were shut. A closed entry loses 2.5
  // points and gets no word for the hour.
  expect(shut().length).toBeGreaterThan(0);
  expect(shut()).not.toContain('Good this evening');
  PV.list = list;
});

test('mixed suggestions are eight different things, at most three of a category', () => {
  at('16:00');
  const picks = v341ForYou();
  // Eight is the default length; five categories at three each allow up to 15 to fill it.
  expect(new Set(picks.map(({ e }) => `${e.t}:${e.id}`)).size).toBe(8);
  for (const key of ['boats', 'exp', 'shop', 'svc', 'stay'])
    expect(picks.filter(({ k }) => k === key).length).toBeLessThanOrEqual(3);
});

test('a budget holds, what was opened returns less, and "Forget what I opened" forgets', async () => {
  at('16:00');
  await vi.waitFor(() => expect(titles().length).toBeGreaterThan(2));
  await press('My picks');
  // The assignment throws until the sheet has its field, and waitFor then tries again.
  await vi.waitFor(() => {
    document.querySelector<HTMLInputElement>('[name="budget"]')!.value = '3000';
  });
  await press('Save');
  await vi.waitFor(() => expect(home.innerText).toContain('Up to KES 3,000'));
  // Being too dear costs 2.5 points but bars nothing, so this holds because enough affordable
  // entries rank higher. An entry without a price counts as 0.
  expect(v341ForYou().every(({ e: { price, from } }) => (price || from || 0) <= 3000)).toBe(true);

  const first = titles()[0]!;
  home.querySelector<HTMLElement>('.v39-tx')!.click();
  await vi.waitFor(() => expect(v341Prof().seen.size).toBe(1));
  // An opened entry loses 1.2 points, more than its place in the list can give. A missing entry
  // would yield -1 and fail both checks on the rank.
  const rank = (): number => v341ForYou('exp', 99).findIndex(({ e }) => e.title === first);
  expect(rank()).toBeGreaterThan(0);
  closeSheet();
  await press('Up to KES 3,000');
  await press('Forget what I opened');
  expect(v341Prof().seen.size).toBe(0);
  expect(rank()).toBe(0);
});

test('the town learns the kind of what was opened and bought, under the category of its card', async () => {
  run(call('v341Log', { t: 'item', id: 'sail-sunset', sk: 'sunset' }, 'exp'));
  await vi.waitFor(() => expect(v341Prof().seen.size).toBe(1));
  await run(call('v30Add', 'fnb-0001', 1, true));
  v341Tell('now', 'sunset');
  v341Flush();
  // Until the request has arrived, learned is undefined and reading its body throws, which makes
  // waitFor ask again.
  const events = await vi.waitFor(async () => {
    const learned = (await town.received()).find(({ method, path }) => method === 'POST' && path === 'learn');
    return (JSON.parse(learned!.body!) as { e: object[] }).e;
  });
  expect(events).toContainEqual({ k: 'exp', s: 'sunset', a: 'Shela', ev: 'open' });
  expect(events).toContainEqual({ k: 'exp', s: '', a: 'Zandrel Town', ev: 'cart' });
  expect(events.some(event => (event as { k: string }).k === 'now')).toBe(false);
});

test('whoever comes back from one of its cards finds the row as it was left, whatever the town has sent since', async () => {
  at('16:00');
  xsSnap('full', true);
  await drawSections(document.getElementById('xsBody')!);
  const row = home.querySelector('.v39-row')!;
  row.scrollLeft = 200;
  const shown = v341ForYou().slice(0, 3);
  // Remembering the three best lowers their score, so a fresh ranking now starts with something
  // else. That gives the row a reason to change, and finding the same node later shows it was left
  // alone.
  for (const { e, k } of shown) remember(e, k);
  expect(v341ForYou()[0]!.e.id).not.toBe(shown[0]!.e.id);
  go('mimi');
  DB.items.push({ ...DB.items[0]!, id: 'srv-99999', srvId: 99999 });
  dropFeed();
  await drawSections(document.getElementById('xsBody')!);
  go('ramani');
  expect(home.querySelector('.v39-row')).toBe(row);
  expect(row.scrollLeft).toBeGreaterThan(100);
});
