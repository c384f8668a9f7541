/*
 * Drives the app in a page against a test town and checks what Discover, Saved, likes and reports
 * show and what reaches the server. One page, town and guest serve all the tests, so what is
 * typed, saved or liked in one is still there in the next; tests that swap the catalogue, the
 * clock or the connection put them back. Changes that arrive later are awaited by repeating a
 * check, and the outbox, the shared stores and a second account show what the page alone cannot.
 */
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installExplore } from '../../explore/install';
import { installMarket } from '../../market/install';
import { k29EvKeep } from '../../places/card/saved-events';
import { likedStore, V31, v31N } from '../../places/card/social';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { feedNow } from '../../places/feed/feed';
import { dropFeed } from '../../places/feed/feed-state';
import { installPlaces, startPlacesLater } from '../../places/install';
import { V30 } from '../../places/state';
import { readAccount, signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { online } from '../../server/link/offline-banner';
import { svInit } from '../../server/link/start';
import { api } from '../../server/requests/api';
import { outbox } from '../../server/requests/outbox';
import { v310Flush } from '../../server/requests/resend';
import { qzBack } from '../../shell/back/back';
import { townClock, townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { v31Like } from '../comments/counts';
import { v31Ago } from '../comments/said';
import { installDiscover } from '../install';
import { V36 } from '../state';
import { v30Grid } from './grid';
import { newOfTile, v36News } from './news';

const town = freshTown();
openWith(installServer, installPlaces, installMarket, installExplore, installDiscover);

beforeAll(async () => {
  await startPlacesLater();
  await svInit();
  // The sign-in below needs a server that answers, so its health is asked for until it does.
  await vi.waitFor(async () => expect(await api('GET', 'health')).toBeTruthy());
  signedIn(await town.as('guest@zandrel.example'));
  await readAccount();
});

const all = (selector: string): HTMLElement[] => [...document.querySelectorAll<HTMLElement>(selector)];
const grid = (): string[] => all('#v31Cards .dc-t b').map(title => title.textContent);
/**
 * Repeats the work until it stops throwing, which also makes it a way to wait for an element to
 * click.
 */
const stops = (work: () => void): Promise<void> => vi.waitFor(work, 3000);

const type = (text: string): void => {
  const field = document.querySelector<HTMLInputElement>('#v30Q')!;
  field.value = text;
  // A value set from code fires no event; the search hears of the text only through this one.
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
};

test('Discover shows the best of each category, one category alone, and what was typed', async () => {
  await v36News();
  await run(call('v30Discover'));
  await stops(() => expect(all('.dg-row h3').map(head => head.textContent)).toContain('StaysSee all'));
  expect(all('.dv-week .hscroll button').length).toBeGreaterThan(1);
  await stops(() => expect(grid().length).toBeGreaterThan(30));
  const everything = grid().length;

  await press('Stays');
  await stops(() => expect(all('.dg-row')).toHaveLength(0));
  // The rows can be gone before the cards of the category stand in the grid, so this needs a wait
  // of its own.
  await stops(() => expect(grid()).toContain('Velora Sands'));
  expect(grid().length).toBeLessThan(everything);

  // What the chosen category lacks may be in another.
  type('octopus coconut');
  // Stays is still chosen, so the dish is found only once the search leaves that category.
  await press('Look in everything');
  await stops(() => expect(grid()).toContain('Octopus in coconut'));
  expect(grid()).not.toContain('Velora Sands');
  type('no such thing');
  await stops(() => expect(document.querySelector('#v30G')!.textContent).toContain('Nothing here yet'));

  type('lunch without sesame');
  await stops(() => expect(all('#v30G .ck-e')).toHaveLength(1));
  // A letter comes while the cards for the last one are still being drawn.
  await Promise.all([v30Grid(), v30Grid()]);
  // Two drawings that overlap must not each leave their hint behind.
  expect(all('#v30G .ck-e')).toHaveLength(1);
  type('');
  await stops(() => expect(all('.dg-row').length).toBeGreaterThan(3));
});

test('what is new does not push away what somebody looks at', async () => {
  const { weekSet } = V36;
  const { items } = DB;
  // Put back even if a check below fails, or the later tests would run with a changed catalogue.
  onTestFinished(() => {
    V36.weekSet = weekSet;
    DB.items = items;
    dropFeed();
  });
  // With nothing new this week Discover opens without that row, which makes its later arrival
  // visible.
  V36.weekSet = new Set();
  await run(call('v30Discover'));
  await stops(() => expect(grid().length).toBeGreaterThan(30));
  const tabs = (): string => document.querySelector('#v40Tabs')!.textContent;
  const before = tabs();
  V36.weekSet = weekSet;
  DB.items = items.filter(({ name }) => name !== 'Mangrove honey');
  // The feed is kept once it is worked out; without this the shorter catalogue would not be
  // noticed.
  dropFeed();
  // The tabs follow also when something was typed just then.
  type('');
  await run(call('discoverFresh'));
  await stops(() => expect(tabs()).not.toBe(before));
  // The tabs have followed by now, but the row of new things must not push in above what is being
  // looked at. It comes when Discover is opened again, below.
  expect(all('.dv-week')).toEqual([]);
  DB.items = items;
  dropFeed();
  await run(call('v30Discover'));
  expect(all('.dv-week')).toHaveLength(1);
});

test('a filter that hides everything says so, and can be taken off', async () => {
  // Three narrow conditions at once, so that nothing in the catalogue is left.
  await run(call('qzfSet', { area: 'Pate', cat: 'shop', max: 1 }, true));
  const place = document.querySelector<HTMLElement>('#v30G')!;
  await stops(() => expect(place.innerText).toContain('Nothing fits the filter.'));
  expect(all('.dv-week')).toEqual([]);
  // The one thing offered in place of the cards is the way to take the filter off.
  place.querySelector('button')!.click();
  await stops(() => expect(grid().length).toBeGreaterThan(30));
});

test('everybody sees the same order until the day ends in Greenwich', () => {
  const { now } = clock;
  const orderAt = (townTime: string): string[] => {
    // The text is read as town time, three hours ahead of Greenwich, whatever zone the test runs
    // in.
    clock.now = () => Date.parse(`${townTime}+03:00`);
    // Without this the feed of the previous moment would be handed out again and the clock would
    // make no difference.
    dropFeed();
    // Which of its boats a trip shows first is a matter of the day, too.
    return feedNow().map(({ t, id, expKey, expArea }) => (expKey ? `${expKey} ${expArea}` : `${t}:${id}`));
  };
  // Three in the morning in town is midnight in Greenwich, so 02:59 on the next day is still 23:59
  // of the same day there, and one minute later a new one begins.
  const order = orderAt('2026-03-01T03:00');
  expect(orderAt('2026-03-02T02:59')).toEqual(order);
  const next = orderAt('2026-03-02T03:00');
  expect(next).not.toEqual(order);
  // Sorted, both days are alike: the new day changes the order and neither adds nor loses an
  // entry.
  expect(next.toSorted()).toEqual(order.toSorted());
  clock.now = now;
});

test('what somebody does not want to see is gone when Discover opens again', async () => {
  type('octopus coconut');
  await stops(() => expect(grid()).toContain('Octopus in coconut'));
  const { id } = DB.items.find(({ name }) => name === 'Octopus in coconut')!;
  await run([call('hideEntry', 'item', id), call('v30Discover')]);
  // Waits for cards or for the message that there are none. A grid that is not drawn yet would
  // also lack the dish and let the next check pass for nothing.
  await stops(() => expect(grid().length + all('.xt-empty').length).toBeGreaterThan(0));
  expect(grid()).not.toContain('Octopus in coconut');
  type('');
});

test('what is saved stands in Saved, newest first, on the server too, and goes into the cart together', async () => {
  const saved = (): string[] => all('#savedBody .sv-o b').map(name => name.textContent);
  const watched = (): Promise<unknown[]> => api('GET', 'me/watch');
  for (const name of ['Velora Sands', 'Manda sandbank sail', 'Mangrove honey']) {
    type(name);
    // The grid must hold this one card and no other, so the button pressed next cannot belong to
    // the search before.
    await stops(() => expect(grid()).toEqual([name]));
    await press(`Save ${name}`);
  }
  await run(call('v30Saved'));
  // The reverse of the order in which they were saved.
  expect(saved()).toEqual(['Mangrove honey', 'Manda sandbank sail', 'Velora Sands']);
  // The page shows what is saved at once, while the server hears of it later; hence the longer
  // wait.
  await vi.waitFor(async () => expect(await watched()).toHaveLength(3), 6000);

  // Two of them have rules, which are read one after the other.
  await press('Put them all in the cart');
  // The thing without rules needs no tick, so the cart holds two after the first sheet is
  // confirmed and three after the second.
  for (const lines of [2, 3]) {
    // While there is no unticked box the click throws, and the wait tries again; that is how the
    // second sheet is awaited.
    await stops(() => document.querySelector<HTMLInputElement>('#sheet2 .tick input:not(:checked)')!.click());
    await press('Add to cart');
    await stops(() => expect(V30.cart).toHaveLength(lines));
  }
  await run(call('v30Saved'));
  await press('Remove Mangrove honey');
  // What is left keeps its order.
  expect(saved()).toEqual(['Manda sandbank sail', 'Velora Sands']);
  await vi.waitFor(async () => expect(await watched()).toHaveLength(2), 6000);
});

test('a place that was liked on the map stands in Saved, until it is removed there', async () => {
  // The kind is part of the selector, so a list of saved things cannot be taken for the places.
  const places = (): string[] => all('#savedList[data-kind="place"] .sv-o b').map(name => name.textContent);
  run(call('k30FromMap', 'sm', 'sh-071'));
  await press('Like Bustani Square');
  await run(call('v30Saved', 'place'));
  expect(places()).toEqual(['Bustani Square']);
  await press('Remove Bustani Square');
  expect(places()).toEqual([]);
});

test('what is new behind a tile is counted until it was looked at', async () => {
  const captain = await town.as('captain@zandrel.example');
  const fish = { species: 'Tuna', kg: 3, price_kg: 500, landing: 'Shela jetty' };
  // Ready at this very moment of town time, so the catch is on offer when the news is read.
  await captain.ask('POST', 'catches', { ...fish, ready_at: `${townDay()} ${townClock()}` });
  await v36News();
  expect(newOfTile('Fresh fish')).toBeGreaterThan(0);
  await run(call('fishOpen'));
  expect(newOfTile('Fresh fish')).toBe(0);
  await v36News();
  // Reading the news again must not bring back what was already looked at.
  expect(newOfTile('Fresh fish')).toBe(0);
  closeSheet();
});

test('a saved event stands in Saved while it is ahead', async () => {
  const event = (id: number, title: string, starts: string) => ({
    id,
    title,
    starts,
    ends: starts,
    venue: '',
  });
  // One lies far ahead and one is long over. Both are handed over to be kept, but only the one
  // ahead may be listed.
  k29EvKeep([event(1, 'Dhow race', '2099-01-02'), event(2, 'Old fair', '2020-01-02')]);
  await run(call('v30Saved', 'event'));
  expect(all('#savedList .sv-o b').map(name => name.textContent)).toEqual(['Dhow race']);
  await press('Remove Dhow race');
  // The event that is over does not count as something saved: the list calls itself empty.
  expect(document.querySelector('#savedList')).toHaveTextContent('Nothing saved yet');
});

test('the buttons of a card and of the open place say what they belong to', async () => {
  const named = (row: string): (string | null)[] =>
    all(`${row} button[aria-label]`).map(({ ariaLabel }) => ariaLabel);
  const names = ['Like Velora Sands', 'Save Velora Sands', 'Book Velora Sands'];
  await run(call('v30Discover'));
  type('Velora Sands');
  // On a card the order of the buttons is checked too.
  await stops(() => expect(named('#v31Cards .dc-a')).toEqual(names));
  type('');
  run(call('xPlace', 'item', DB.items.find(({ name }) => name === 'Velora Sands')!.id));
  // The open place may show the same buttons in another order, so both lists are sorted before
  // they are compared.
  await stops(() => expect(named('.acts').sort()).toEqual(names.toSorted()));
  qzBack();
});

test('a like without signal keeps its count on the phone and arrives later', async () => {
  const key = `item:${v30Item('sail-manda')!.srvId}`;
  await run(call('v31Soc', [key]));
  await stops(() => expect(V31.soc[key]?.likes).toBeGreaterThan(0));
  // The count with one's own like in it: first shown on the phone, and later what the server must
  // give to others.
  const likes = V31.soc[key]!.likes + 1;
  await town.fail({ drop: 'before', path: 'like' });
  void v31Like(key);
  await stops(() => expect(outbox()).toHaveLength(1));
  expect(V31.soc[key]).toMatchObject({ likes, liked: true });
  await town.mend();
  // Sends what waits in the outbox now, so the server can be asked straight away.
  await v310Flush();
  const somebody = await town.as('captain@zandrel.example');
  // Somebody else sees the raised count but not the like as their own, since "liked" depends on
  // who asks.
  expect(await somebody.ask('GET', `social?k=${key}`)).toMatchObject({ [key]: { likes, liked: false } });
});

test('a finger that taps a picture twice likes the thing instead of opening it', async () => {
  await run(call('v30Discover'));
  await stops(() => expect(grid().length).toBeGreaterThan(0));
  const picture = all('#v31Cards .dc-p')[0]!;
  const { twice } = picture.dataset;
  const tap = (): void => {
    // The pointer event comes first, as with a real finger, and tells that this is a touch; a
    // click alone would leave that open.
    picture.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, pointerType: 'touch' }));
    picture.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1 }));
  };
  // The second round finds the thing already liked and must leave it so: tapping twice likes and
  // does not switch back.
  for (const _ of [1, 2]) {
    tap();
    tap();
    await stops(() => expect(V31.soc[twice!]?.liked).toBe(true));
  }
  expect(document.querySelector('#k30pk')).toBeNull();
  tap();
  // One tap opens nothing yet, because a second might still follow; the place comes a moment
  // later.
  expect(document.querySelector('#k30pk')).toBeNull();
  await stops(() => expect(document.querySelector('#k30pk')).not.toBeNull());
  qzBack();
});

test('like counts that did not arrive come with the signal', async () => {
  const key = `item:${v30Item('stay-fort-house')!.srvId}`;
  // Forgets the count on the phone, so it has to be asked for again.
  delete V31.soc[key];
  await town.fail({ drop: 'before', path: 'social', times: 2 });
  await run(call('v31Soc', [key]));
  // A count that did not arrive stands as 0 for the time being, and is not left out.
  expect(V31.soc[key]?.likes).toBe(0);
  await vi.waitFor(() => {
    // Called anew on each try, since a request sent for the returning signal may itself still be
    // one of those that are dropped.
    online();
    expect(V31.soc[key]?.likes).toBeGreaterThan(0);
  });
});

test('a like given on another phone is kept here, to show without signal', async () => {
  const key = `item:${v30Item('stay-fort-house')!.srvId}`;
  // Goes straight to the server and past the like button, so this phone knows nothing of it, just
  // as if another had sent it.
  await api('POST', 'like', { k: key, on: true });
  delete V31.soc[key];
  await run(call('v31Soc', [key]));
  // The answer for the counts also says that the guest likes it, and that is written to the store
  // that lasts without signal.
  await stops(() => expect(likedStore.get()[key]).toBe(true));
});

test('ages and counts in the room of a few letters', () => {
  const ago = (minutes: number): string =>
    v31Ago(
      new Date(Date.now() + 3 * 3_600_000 - minutes * 60_000).toISOString().slice(0, 19).replace('T', ' '),
    );
  expect([0, 5, 90, 60 * 49, 60 * 24 * 8].map(ago)).toEqual(['now', '5m', '1h', '2d', '1w']);
  // Nothing is shown for 0, and numbers under a thousand stay whole. Above that they are rounded:
  // 1250 becomes 1.3K, 9999 becomes 10K and not 10.0K, and 12,345 loses its decimal.
  expect([0, 999, 1000, 1250, 9999, 12_345, 2_500_000].map(v31N)).toEqual([
    '',
    '999',
    '1K',
    '1.3K',
    '10K',
    '12K',
    '2.5M',
  ]);
});

test('a report without signal says that it waits on the phone', async () => {
  await town.fail({ drop: 'before' });
  for (const report of [call('reportReel', 1), call('saidReport', 1)]) {
    // Emptied before each report, or the message of the first would answer for the second.
    document.querySelector('#toast')!.textContent = '';
    await run(report);
    await stops(() => expect(document.querySelector('#toast')!.textContent).toContain('Saved on your phone'));
  }
  await town.mend();
});
