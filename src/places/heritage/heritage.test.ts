/*
 * Checks how heritage sites and tours enter the feed, how kept texts stand in for the server, and
 * how a listing's name finds its site. The feed is installed and loaded once, before the first
 * test. The tests share module state, so what one test loads must be cleared before the next.
 */
import { beforeEach, expect, test } from 'vitest';
import { freshTown } from '../../../test/town';
import { SV } from '../../server/state';
import { loadWhole } from '../../shell/hooks';
import { DB } from '../catalogue/db';
import { feedNow } from '../feed/feed';
import { installFeed } from '../install';
import { V9_P } from '../pop/areas';
import { V30 } from '../state';
import type { CatalogueItem, FeedEntry } from '../types';
import { v336Load } from './load';
import { v334Match } from './match';
import { V334, V336 } from './state';
import type { HeritageSite } from './types';

installFeed();
await loadWhole(() => import('../feed/feed'));

const packaged = (id: string, name: string, more: Partial<CatalogueItem> = {}) =>
  ({
    id,
    name,
    cat: 'history',
    price: 500,
    bookType: 'instant',
    tags: [],
    ...more,
  }) as unknown as CatalogueItem;
/**
 * The first call after a reset builds the feed and later calls read that same list, so one test's
 * lookups share one build.
 */
const entry = (id: string): FeedEntry | undefined => feedNow().find(one => one.id === id);

beforeEach(() => {
  DB.items = [];
  // With null here feedNow builds again; otherwise it would return the list of the test before.
  V30.feed = null;
  Object.assign(V334, { sites: undefined, at: 0 });
  Object.assign(V336, { tours: undefined, topics: [], at: 0 });
});

test('a site takes the place of its area and of the listing of its name, and is booked by it', async () => {
  freshTown();
  SV.on = true;
  DB.items = [packaged('old-takwa', 'Takwa Ruins (guided)')];
  await v336Load();
  expect([entry('takwa'), entry('old-takwa')]).toEqual([undefined, undefined]);
  expect(entry('h-takwa-ruins')).toMatchObject({
    her: 'takwa-ruins',
    hk: 'Ruins',
    ar: 'Manda',
    price: 500,
    bookId: 'old-takwa',
    tags: ['places', 'heritage'],
    ho: 10,
  });
  expect(entry('h-takwa-ruins')!.media).toHaveLength(3);
  expect(entry('c-dhow-sailing')).toMatchObject({ hk: 'Culture', tags: ['heritage'], ho: 100 });
  expect(entry('shela')).toBeDefined();
});

test('what the phone kept shows without a server, and the feed is built again only for something new', async () => {
  const town = freshTown();
  SV.on = true;
  await v336Load();
  const kept = ['qz334', 'qz336t'].map(key => [key, localStorage.getItem(key)!] as const);
  const feed = feedNow();
  V336.at = 0;
  await v336Load();
  // toBe compares identity: the second load must leave the very same array in place, not an equal
  // one built anew.
  expect(V30.feed).toBe(feed);

  await town.fail({});
  // The reset before each test leaves V9_P alone, so areas marked `her` have to be taken out by
  // hand.
  for (const id of Object.keys(V9_P)) if (V9_P[id]!.her) delete V9_P[id];
  Object.assign(V334, { sites: undefined, at: 0 });
  Object.assign(V336, { tours: undefined, topics: [], at: 0 });
  for (const [key, text] of kept) localStorage.setItem(key, text);
  SV.on = false;
  await v336Load();
  expect(V336.tours?.matondoni).toHaveLength(3);
});

// Fort alone does not find Zandrel Fort, yet Museum and Post Office each find the site whose name
// joins the two; a name that is all brackets finds none.
test.each([
  ['Zandrel Fort (with guide)', 'Zandrel Fort'],
  ['The old museum', undefined],
  ['Fort', undefined],
  ['Museum', 'Museum and Post Office'],
  ['Museum tour', 'Museum and Post Office'],
  ['Post Office', 'Museum and Post Office'],
  ['(closed)', undefined],
])('the listing %j stands for %j', (name, site) => {
  V334.sites = ['Zandrel Fort', 'Museum and Post Office'].map(each => ({ name: each }) as HeritageSite);
  expect(v334Match(name)?.name).toBe(site);
});
