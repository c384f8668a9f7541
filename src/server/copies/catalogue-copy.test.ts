/*
 * These tests run the phone's catalogue copy against a local town server: the first full read,
 * later questions for changes, lost or cut answers, and starts without signal. Most go through
 * knownTown, which makes a town and reads it once, then write something, read again and compare
 * DB.items in memory with the copy that knownCatalogue returns. The last few call the merge, the
 * store or withChanges directly, with listings made by sent. Pages beyond the first 500 listings
 * come after readItems has returned, so whatever depends on them is awaited with vi.waitFor.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Town } from '../../../local-server/store/town';
import { readPage } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { itemBySrv, v30Item } from '../../places/catalogue/find';
import { mergeServerItems } from '../../places/catalogue/merge';
import type { CatalogueItem, ServerItem } from '../../places/types';
import { clock } from '../../shell/clock';
import { installServer } from '../install';
import { svInit } from '../link/start';
import { api } from '../requests/api';
import { SV } from '../state';
import { readItems, v326Late, withChanges } from './catalogue-copy';
import { forgetCatalogue, keepCatalogue, knownCatalogue } from './known-catalogue';

readPage();
installServer();

// Each test starts with neither listings in memory nor a kept copy. The reading module's own
// state, such as inPlace and V326L, is not reset and lives on from test to test.
beforeEach(async () => {
  DB.items = [];
  await forgetCatalogue();
});

/** A phone that has read the whole catalogue of a town, and what comes to it from now on. */
async function knownTown() {
  const town = freshTown();
  // A write empties the short memory of the reads before it.
  const later = () => api('POST', 'feedback', { kind: 'idea', text: 'A week later' });
  await later();
  await readItems();
  // Paths are cut at their first equals sign, since the marks differ with every run:
  // 'catalogue/changes?since=…&live=1' is compared as 'catalogue/changes?since'.
  const asked = async () =>
    (await town.received()).map(({ path }) => path.replace(/=.*/, '')).filter(isCatalogue);
  return { town, later, asked };
}
const isCatalogue = (path: string): boolean => /^(items|catalogue)/.test(path);

test('after a week away the phone asks only for the changes, and a deleted listing goes', async () => {
  const { town, later, asked } = await knownTown();
  const before = DB.items.length;
  const { items } = (await knownCatalogue())!;
  const { id } = items[3]!;
  const item = itemBySrv(id)!;
  // Nothing new: the page is left alone.
  item.name = 'As it was drawn';
  await later();
  // With ifChanged, and the copy's mark already in place, readItems neither places the copy again
  // nor merges empty news. A merge would write the server's title over this name.
  await readItems(true);
  expect(item.name).toBe('As it was drawn');

  const agent = await town.as('agent@zandrel.example');
  await agent.ask('POST', `team/items/${id}/status`, { status: 'hidden' });
  await later();
  await readItems(true);
  expect(itemBySrv(id)).toBeUndefined();
  expect(DB.items).toHaveLength(before - 1);
  expect((await knownCatalogue())!.items).toHaveLength(items.length - 1);
  // One question comes from markOfNow in the first read and one from each of the two later reads.
  // The full list is asked for only once.
  const changes = 'catalogue/changes?since';
  // The first two leave together, and may arrive either way round.
  expect((await asked()).toSorted()).toEqual([changes, changes, changes, 'items?limit']);
});

/** One seller lists so many things that they alone would fill what a phone reads at first. */
async function sheetComes(town: ReturnType<typeof freshTown>, first: number): Promise<number[]> {
  const { items } = (await town.records()) as Town;
  const one = items.findLast(({ status }) => status === 'live')!;
  // The copies take ids from first to first + 499, so calls need numbers well apart. Without ref:
  // null they could all name the same packaged listing and take it over.
  const sheet = Array.from({ length: 500 }, (_, at) => ({
    ...one,
    id: first + at,
    ref: null,
    changed: Date.now(),
  }));
  await town.set({ items: [...items, ...sheet] });
  return sheet.map(({ id }) => id);
}

test('a seller’s 500 new products come to the others, and take nothing off a phone', async () => {
  const { town, later } = await knownTown();
  const before = DB.items.map(({ id }) => id);
  const sheet = await sheetComes(town, 900_000);
  await later();
  await readItems(true);
  // readItems starts readOn without awaiting it, so listings that did not come with the changes
  // themselves arrive a little later.
  await vi.waitFor(() => expect(sheet.filter(id => !itemBySrv(id))).toEqual([]));
  expect(before.filter(id => !v30Item(id))).toEqual([]);
});

test('a new phone sees every business at once and then all listings, first what its cart has named', async () => {
  const town = freshTown();
  // The app reads by itself, too, as soon as there is something to read.
  expect(v30Item('srv-800499')).toBeUndefined();
  const sheet = await sheetComes(town, 800_000);
  const all = await api<ServerItem[]>('GET', 'items?limit=9999');
  const sellers = new Set(all.map(({ provider }) => provider!.slug));
  // Guests see no samples.
  sellers.delete('sample-kitchen');
  await readItems();
  // This is checked without waiting: the first answer alone, at most 500 listings, has to hold
  // something of each seller although one of them has 500 new ones.
  expect(new Set(DB.items.map(({ shop }) => shop!.slug))).toEqual(sellers);
  await vi.waitFor(() => expect(sheet.filter(id => !itemBySrv(id))).toEqual([]));
  const pages = (await town.received()).filter(({ path }) => path.startsWith('items?ids='));
  // 800499 is the last id of the sheet. It leads the first page only because the lookup at the top
  // of the test named it, and readOn puts the ids in lacked first.
  expect(pages[0]!.path).toMatch(/=800499\b/);
  await vi.waitFor(async () => expect((await knownCatalogue())!.items).toHaveLength(all.length));
});

test('a phone that was closed before it had all listings reads the others at its next start', async () => {
  const { later } = await knownTown();
  const { at, items } = (await knownCatalogue())!;
  // The copy is kept without whole, so the next question carries &live=1. The numbers that come
  // back show which listings beyond these 20 are lacking, though nothing has changed since the
  // mark.
  await keepCatalogue({ at, items: items.slice(0, 20) });
  await later();
  await readItems();
  await vi.waitFor(async () =>
    expect(await knownCatalogue()).toMatchObject({ items: { length: items.length }, whole: true }),
  );
});

test('a start that has not heard what else there is asks until it has', async () => {
  const town = freshTown();
  await sheetComes(town, 400_000);
  SV.on = true;
  // Each question is sent twice: at the start, and once more later.
  await town.fail({ path: 'catalogue/changes', drop: 'before', times: 4 });
  // When its question is lost, markOfNow gives an empty mark and no numbers. A first answer of 500
  // is not below FIRST either, so the copy is not taken for whole.
  await readItems();
  await vi.waitFor(async () => {
    // v326Late does nothing until the page is 4000 ms old, and it stays open to another try as
    // long as the mark in place is empty. Hence it is called again on each round.
    await v326Late();
    expect(await knownCatalogue()).toMatchObject({ whole: true });
  });
});

test('what a phone knows of a large town outlives an error of the server, and grows on a line that breaks off', async () => {
  const { town, later } = await knownTown();
  const known = (await knownCatalogue())!.items.length;
  for (const first of [500_000, 600_000, 700_000]) await sheetComes(town, first);
  await forgetCatalogue();
  await later();
  // The fifth page and those after it are lost.
  const { fetch } = window;
  let pages = 0;
  // The real fetch was taken from window beforehand; calling window.fetch in here would call the
  // spy itself.
  const line = vi.spyOn(window, 'fetch').mockImplementation(async (...asked) => {
    if (String(asked[0]).includes('items?ids=') && ++pages > 4) throw new TypeError('Failed to fetch');
    return fetch(...asked);
  });
  await readItems();
  // The first read brings 500 and four pages of 250 bring 1000 more. That reaches KEPT_AFTER, so
  // 1500 are kept although the fifth page does not come.
  await vi.waitFor(async () => expect((await knownCatalogue())!.items).toHaveLength(1500));
  // Each request is sent twice.
  await vi.waitFor(() => expect(pages).toBeGreaterThan(5));
  line.mockRestore();
  // Any answer tells that there is signal again.
  await later();
  await vi.waitFor(async () => expect((await knownCatalogue())!.items).toHaveLength(known + 1500));

  await town.fail({ path: 'catalogue/changes', status: 503 });
  await later();
  // Should the error lead to reading everything anew, that brings 500 listings at most, and
  // keepMore does not put them over a larger copy.
  await readItems(true);
  expect((await knownCatalogue())!.items).toHaveLength(known + 1500);
  await town.mend();
});

test('a changed price comes to a phone whose clock is ten minutes fast', async () => {
  // markOfNow keeps the server's time, less the time the answer took. The phone's own time would
  // lie 600,000 ms ahead, and the price change would seem older than the mark.
  const clockNow = vi.spyOn(clock, 'now').mockImplementation(() => Date.now() + 600_000);
  const { town, later } = await knownTown();
  const { title, id } = (await knownCatalogue())!.items[0]!;
  await town.change({ title, price: 4321 });
  await later();
  await readItems(true);
  clockNow.mockRestore();
  expect(itemBySrv(id)!.price).toBe(4321);
});

// Text without a zone would be read in the phone's own zone and could be hours off. For both marks
// markOfNow falls back to now().
test.each([
  ['says no zone', '2027-03-04T07:00:00'],
  ['is no date', 'v7'],
])('a mark that %s is as good: changes are asked for since now', async (_, at) => {
  const { fetch } = window;
  const said = vi.spyOn(window, 'fetch').mockImplementation(async (address, init) => {
    const answer = await fetch(address, init);
    return String(address).includes('changes') ? Response.json({ ...(await answer.json()), at }) : answer;
  });
  await knownTown();
  said.mockRestore();
  expect(Math.abs(Date.parse((await knownCatalogue())!.at) - Date.now())).toBeLessThan(600_000);
});

test.each([
  ['a broken line', () => new Response(new ReadableStream({ start: out => out.error() }))],
  ['half a text', () => new Response('[{"id":1,"tit')],
])(
  '%s leaves the catalogue as it was',
  async (_, half) => {
    const { later } = await knownTown();
    const [items, kept] = [DB.items.length, await knownCatalogue()];
    await later();
    // half makes a new Response for each call, because a body can be read only once.
    const cut = vi.spyOn(window, 'fetch').mockImplementation(async () => half());
    await readItems().catch(() => {});
    // The read before this asks for changes, since the copy has a mark. An empty mark sends the
    // next one through readAnew, so the full list is cut off as well.
    await keepCatalogue({ ...kept!, at: '' });
    await readItems().catch(() => {});
    cut.mockRestore();
    expect(DB.items).toHaveLength(items);
    expect((await knownCatalogue())!.items).toEqual(kept!.items);
  },
  300_000,
);

test('a start without signal shows the listings seen last, and says so until the network is back', async () => {
  const { town, later } = await knownTown();
  const seen = DB.items.length;
  // Only the memory is emptied. The copy kept by knownTown stays, and the listings come back from
  // it.
  DB.items = [];
  await later();
  await town.fail({ drop: 'before' });
  await svInit();
  expect(DB.items).toHaveLength(seen);
  expect(document.body.textContent).toContain('Offline — showing what you saw last');

  await town.mend();
  await svInit();
  expect(SV.on).toBe(true);
  await vi.waitFor(() => expect(document.body.textContent).not.toContain('Offline'));
});

const sent = (more: Partial<ServerItem>): ServerItem => ({
  id: 7,
  title: 'Banda',
  cat: 'stay',
  price: 7999,
  book_type: 'request',
  ...more,
});

test('a server listing takes over the packaged one it names; others stand where they belong', () => {
  DB.items = [{ id: 'stay-shella-banda', name: 'Old', x: 916, y: 986, tier: 'Premium' } as CatalogueItem];
  mergeServerItems([
    sent({ ref: 'stay-shella-banda' }),
    sent({ id: 8, area: 'Takwa' }),
    sent({ id: 9, area: 'Nowhere', cat: 'boats' }),
    sent({ id: 10, lat: -2.2935, lng: 40.915, photos: ['/uploads/a.jpg'] }),
  ]);
  // The named listing keeps its place on the map and its tier, which the server did not send. The
  // others get ids made of 'srv-' and their number, and an unknown area still gets a position.
  expect(DB.items).toMatchObject([
    { id: 'stay-shella-banda', srvId: 7, name: 'Banda', x: 916, tier: 'Premium' },
    { id: 'srv-8', lat: -2.2858, tier: 'Standard' },
    { id: 'srv-9', lat: -2.2935, cat: 'service' },
    { id: 'srv-10', x: 912.5, img: expect.stringMatching(/^http.*\/uploads\/a_t\.jpg$/) },
  ]);
});

test('after a restart the phone knows each of many listings, and a shorter copy leaves none behind', async () => {
  const copyOf = (count: number) => ({
    at: 'mark',
    items: Array.from({ length: count }, (_, id) => sent({ id })),
    whole: true,
  });
  // The longer copy goes first: if the shorter one left any of its 1200 listings behind, more than
  // 700 would be read back.
  for (const copy of [copyOf(1200), copyOf(700)]) {
    await keepCatalogue(copy);
    // A freshly imported module remembers nothing, so the copy has to come from the phone's
    // storage.
    vi.resetModules();
    const { knownCatalogue: restarted } = await import('./known-catalogue');
    expect(await restarted()).toEqual(copy);
  }
});

test('a changed listing keeps its place in the copy, a new one comes last, and what is not live goes', () => {
  const items = [1, 5, 7, 9].map(id => sent({ id }));
  const changed = [sent({ id: 7, title: 'Painted' }), sent({ id: 12 })];
  // 5 goes because it is in gone, 9 because live_ids lacks it. 7 is replaced where it stood, and
  // 12 is added at the end.
  const now = withChanges(items, { items: changed, gone: [5], live_ids: [1, 7, 12], at: 'mark' });
  expect(now.map(({ id, title }) => [id, title])).toEqual([
    [1, 'Banda'],
    [7, 'Painted'],
    [12, 'Banda'],
  ]);
});

test.each([
  [499, 0],
  [500, 1],
])('a list of %d that lacks a listing leaves %d of it: the server cuts at 500', (length, left) => {
  DB.items = [{ id: 'srv-900', srvId: 900 } as CatalogueItem];
  // The ids run from 0 to length - 1, so 900 is never among them. A list of 499 is complete and
  // 900 goes; one of 500 may have been cut, so it stays.
  mergeServerItems(Array.from({ length }, (_, id) => sent({ id })));
  expect(DB.items.filter(({ srvId }) => srvId === 900)).toHaveLength(left);
});
