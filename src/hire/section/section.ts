/*
 * Builds the services section: for each group its people and listings, and a set of general cards
 * in `instead`. Groups with neither people nor listings are dropped. It draws from what PEOPLE
 * holds now and plans a read by v337People for shortly after, so drawing does not wait for the
 * server.
 */
import type { PlainCard } from '../../explore/card/plain-card';
import type { Group, Groups } from '../../explore/home/section-groups';
import { v30Item } from '../../places/catalogue/find';
import { entryWords } from '../../places/categories/entry-words';
import { PEOPLE } from '../../places/people';
import type { FeedEntry } from '../../places/types';
import { v9Team } from '../../server/account/rights';
import { html } from '../../shell/markup';
import { v337PCard, v337STile } from './cards';
import { GROUPS, groupOfListing, groupOfService } from './groups';
import { v337People } from './people';

/** The section of services in the explore sheet: people whom the office has met, and listings. */

/** Shown when there is nobody yet. */
const V337_TILE =
  'porter cook guide babysitter massage laundry henna tailor househelp photographer captain fundi'.split(' ');

const SOON = 900;
let reading: ReturnType<typeof setTimeout> | undefined;

/** The step on the groups of a category. */
export function v337SvcSec(_: Groups, category: string, listings: readonly FeedEntry[]): Groups | undefined {
  if (category !== 'svc') return undefined;
  clearTimeout(reading);
  // Each call restarts the 900 ms wait, so several drawings in quick succession lead to one read.
  // v337People also returns early while its data is fresh.
  reading = setTimeout(v337People, SOON);
  return {
    groups: GROUPS.map(({ key, name }) => ({
      key,
      name,
      first: peopleOf(key),
      entries: listingsOf(key, name, listings),
    })).filter(({ first, entries }) => first.length + entries.length > 0),
    instead: {
      lead: html`Tell the Marhalo Zandrel office what you need and when. It finds a person it has registered in person, and confirms with you.`,
      cards: V337_TILE.map(v337STile),
    },
  };
}

/** Who is free now comes first, then who shows a face. */
const peopleOf = (group: string): PlainCard[] =>
  PEOPLE.ppl
    .filter(({ service, demo }) => groupOfService(service) === group && (!demo || v9Team()))
    .sort(
      (a, b) =>
        Number(b.available_now) - Number(a.available_now) ||
        Number(b.photo != null) - Number(a.photo != null),
    )
    .map(v337PCard);

/**
 * The entries are copied before the group's key and name are added, so the listings handed in stay
 * as they were.
 */
const listingsOf = (group: string, skn: Group['name'], listings: readonly FeedEntry[]): FeedEntry[] =>
  listings
    .filter(entry => groupOfListing(textOf(entry)) === group)
    .map(entry => ({ ...entry, sk: group, skn }));

/**
 * The description is put in lower case to suit the patterns in groups.ts; an entry without an item
 * adds nothing but the space.
 */
const textOf = (entry: FeedEntry): string =>
  `${entryWords(entry)} ${v30Item(entry.id)?.desc.toLowerCase() ?? ''}`;
