/*
 * Fills what the sample town shows first: top picks, adverts and collections, plus past orders for
 * a few listings. The constants name listings by ref or by title and putInFront turns the names
 * into ids, so those listings must already be in town.items. The three lists are replaced whole,
 * while items and orders are added to, so a second run would add the copy and the orders again.
 */
import { townDay } from '../../../src/shell/calendar/dates';
import { type Listing, nextId, type Town } from '../../store/town';
import { byPhone } from '../market/sample-departures';

/** What the team and some businesses put in front of everybody; listings by the packaged one or by the title. */

const PICKS = ['exp-0002', 'stay-velora'];
const ADVERTS = ['kiwayu-escape', 'Lantern dinner on deck'];

/** It was taken off the market after somebody had chosen it. */
const OVER = 'The writer’s room';

const COLLECTIONS: [title: string, note: string, live: boolean, ...listings: string[]][] = [
  [
    'First day in Zandrel',
    'Slow, by the water, and home before dark.',
    true,
    'exp-0002',
    'food-swahili-mama',
    'sail-sunset',
    'stay-fort-house',
  ],
  ['A roof of your own', '', true, 'stay-zandrel-house', 'stay-velora', 'acc-0003', OVER],
  ['One evening on deck', 'Two lamps, one long table.', true, 'Lantern dinner on deck'],
  ['When it rains', 'Not finished yet.', false, 'exp-0001', 'food-swahili-mama', 'Snorkel the coral garden'],
];

/** How many have booked them this month. */
const BOOKED: [listing: string, times: number][] = [
  ['exp-0002', 9],
  ['stay-fort-house', 7],
  ['kip-beach', 6],
  ['food-swahili-mama', 5],
  ['acc-0003', 4],
];
const DAY = 86_400_000;

export function putInFront(town: Town): void {
  // The first match wins, by ref or by title. A name that matches nothing gives undefined, and
  // reading its id throws.
  const listing = (name: string): Listing =>
    town.items.find(({ ref, title }) => ref === name || title === name)!;
  const id = (name: string): number => listing(name).id;
  // The copy goes in before the collections are built, because one of them names OVER. With its
  // ref cleared it is found by title only, and 'acc-0003' still leads to the listing it was copied
  // from.
  town.items.push({
    ...listing('acc-0003'),
    id: nextId(town),
    ref: undefined,
    title: OVER,
    status: 'hidden',
  });
  town.top_picks = PICKS.map(id);
  town.adverts = ADVERTS.map(name => ({
    id: nextId(town),
    item: id(name),
    placement: 'top',
    seen: 0,
    clicks: 0,
    booked: [],
  }));
  town.collections = COLLECTIONS.map(([title, note, live, ...names]) => ({
    id: nextId(town),
    title,
    note,
    live,
    items: names.map(id),
  }));
  // One order for each day back: 'kip-beach' with 6 gets townDay(-1) to townDay(-6), made 3 to 8
  // days before now. The spread stands first so that status and made win over what byPhone gives.
  for (const [name, times] of BOOKED)
    for (let ago = 1; ago <= times; ago++)
      town.orders.push({
        ...byPhone(town, listing(name), townDay(-ago), 1),
        status: 'completed',
        made: Date.now() - (ago + 2) * DAY,
      });
}
