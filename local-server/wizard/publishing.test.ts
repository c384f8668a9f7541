/*
 * Follows a listing from complete draft to live, hidden, copied or deleted, by asking a local
 * server as captain, agent or guest. Tests of publishing start with withDraft, which makes a town
 * with one complete draft and returns the headers and the road for the next asks. To set a state
 * directly, a test reads a list with GET test/town, changes it and posts the whole list back. What
 * a guest can open is asked separately from the status that publishing answers. The tests of start
 * times need no town.
 */
import { expect, test } from 'vitest';
import { townDay } from '../../src/shell/calendar/dates';
import type { ListingDraft } from '../../src/wizard/types';
import type { AddedUnit } from '../../src/wizard/units/types';
import { freshTown } from '../testing/fresh-town';
import { startTimes, timesIn } from './times';

/** All that a listing of its kind needs, but its photo. */
const WHOLE: Record<string, object> = {
  'boats.sunset': { capacity: 12, duration: 120, jetty: 'Shela', pol_cancel: 'Half is paid back' },
  'stay.villa': {
    guests: 4,
    bedrooms: 2,
    checkin: '14:00',
    checkout: '10:00',
    pol_cancel: 'Free until the day before',
  },
  'services.babysitter': { pol_cancel: 'Half is paid back' },
  'pharm.pharmacy': { expiry: '2028-01-01', pol_returns: 'No returns' },
};
/**
 * Tests compare these values again after a copy and after refused changes, so a new value here has
 * to be one that the server gives back unchanged.
 */
const ABOUT = {
  title: 'Moonrise',
  description: 'Out behind Manda, with chai and fruit on board.',
  area: 'Shela',
  lat: -2.2945,
  lng: 40.9163,
  price: 3500,
};

type Headers = Record<string, string>;
/**
 * One loose shape for both lists of the test town: slug and verified are set on businesses, photos
 * on listings.
 */
type Records = { slug?: string; id: number; verified?: boolean; photos?: string[]; status: string }[];

/** A town whose captain has a verified business or not, and a draft there that lacks nothing. */
async function withDraft(kind: string, { verified = true, by = 'captain' } = {}) {
  const { base, ask, signIn } = freshTown();
  const headers = await signIn(`${by}@zandrel.example`);
  const { businesses } = (await ask<{ businesses: Records }>('GET test/town?businesses')).body;
  // Set before the draft is made and published, because this decides between live and pending for
  // a boat trip.
  businesses[0]!.verified = verified;
  await ask('POST test/town', { businesses });
  // The business is named in the query, so that the agent, too, can make a draft for the captain's
  // business.
  const { body: draft } = await ask<ListingDraft>(
    `POST api/wiz/items?as=${businesses[0]!.slug}`,
    { kind },
    headers,
  );
  const road = `api/wiz/items/${draft.id}`;
  await ask(`PATCH ${road}`, { ...ABOUT, attrs: WHOLE[kind] }, headers);
  // The photo of another listing: the upload is tried elsewhere.
  const { items } = (await ask<{ items: Records }>('GET test/town?items')).body;
  // Changes the object inside the list, which is then posted back whole. Without this photo the
  // draft would not count as complete.
  items.find(({ id }) => id === draft.id)!.photos = ['/uploads/a.jpg'];
  await ask('POST test/town', { items });
  // Asks without headers, as somebody who has not signed in.
  const guestSees = async (): Promise<boolean> => (await ask(`GET api/items/${draft.id}`)).status === 200;
  return { base, ask, signIn, headers, road, id: draft.id, guestSees };
}

// What a row leaves out falls back to the defaults of withDraft: verified, and signed in as
// captain. In the agent's row the business has an owner who is somebody else, so publishing only
// tells that owner: the answer is “owner”, the listing stays a draft and guests do not see it.
test.each([
  { kind: 'boats.sunset', status: 'live' },
  { kind: 'boats.sunset', verified: false, status: 'pending' },
  { kind: 'pharm.pharmacy', status: 'pending' },
  { kind: 'boats.sunset', by: 'agent', status: 'owner' },
])('a listing that lacks nothing is published: %o', async ({ kind, status, ...who }) => {
  const { ask, headers, road, guestSees } = await withDraft(kind, who);
  expect((await ask(`POST ${road}/publish`, {}, headers)).body).toMatchObject({ ok: true, status });
  expect(await guestSees()).toBe(status === 'live');
});

// The certificate counts twice: publishing without it is refused with 409, and a listing already
// live disappears for guests once it has run out, though nobody changes its status here.
test('a business offers babysitting with a police certificate, and as long as it lasts', async () => {
  const { ask, headers, road, guestSees } = await withDraft('services.babysitter');
  const publish = () => ask(`POST ${road}/publish`, {}, headers);
  const { body, status } = await publish();
  expect([status, body.error]).toEqual([409, expect.stringContaining('police good-conduct certificate')]);
  const { businesses } = (await ask<{ businesses: object[] }>('GET test/town?businesses')).body;
  // Valid for 20 days from the town's today, so the wait of 22 days below ends after it.
  const paper = { id: 1, kind: 'good_conduct', number: '', note: '', status: 'ok', expires: townDay(20) };
  Object.assign(businesses[0]!, { papers: [paper] });
  await ask('POST test/town', { businesses });
  expect((await publish()).body).toMatchObject({ status: 'live' });
  expect(await guestSees()).toBe(true);
  await ask('POST test/wait', { ms: 22 * 86_400_000 });
  expect(await guestSees()).toBe(false);
});

// The draft comes with one photo, which is enough to send it but fewer than the five asked for. So
// a check can name something as missing and still let the listing through.
test('a host reads how many photos the team asks for of a stay, and can send it with fewer', async () => {
  const { ask, headers, road, id } = await withDraft('stay.villa', { verified: false });
  const wants = async () =>
    (await ask<ListingDraft>(`GET ${road}`, undefined, headers)).body.check.missing.map(({ l }) => l);
  expect(await wants()).toEqual(['5 photos or more']);
  const sent = (await ask(`POST ${road}/publish`, {}, headers)).body;
  expect(sent).toMatchObject({ ok: true, status: 'pending' });
  const room = { tag: 'double', price: '2000', photos: ['/uploads/a.jpg'] };
  const added = (await ask<AddedUnit>(`POST ${road}/units`, room, headers)).body;
  // The room has one photo of its own and gets the same request. It stays a draft, as its house is
  // still pending.
  expect([added.status, added.item.check.missing]).toMatchObject(['draft', [{ l: '5 photos or more' }]]);
  const { items } = (await ask<{ items: Records }>('GET test/town?items')).body;
  // Five photos are exactly enough: the request is gone at 5, not at 6.
  items.find(one => one.id === id)!.photos = [1, 2, 3, 4, 5].map(photo => `/uploads/${photo}.jpg`);
  await ask('POST test/town', { items });
  expect(await wants()).toEqual([]);
});

test('a package of a live trip goes live at its own price, with everything else of the trip', async () => {
  const { ask, headers, road, id } = await withDraft('boats.sunset');
  // The trip has to be live before the package is added, or the package could not be expected to
  // go live at once.
  await ask(`POST ${road}/publish`, {}, headers);
  // The empty title becomes “Private boat”, and the typed '6' becomes a capacity of 6 in place of
  // the trip's 12. Duration and area are not sent, so they can only come from the trip.
  const unit = { tag: 'private', title: '', price: '9000', guests: '6', photos: ['/uploads/a.jpg'] };
  const { body } = await ask(`POST ${road}/units`, unit, headers);
  expect(body).toMatchObject({
    status: 'live',
    item: {
      title: 'Private boat',
      price: 9000,
      area: 'Shela',
      attrs: { capacity: 6, duration: 120, parent: id },
    },
  });
});

test('in the seasons of a house its rooms cost more, too, until one has seasons of its own', async () => {
  const { ask, headers, road } = await withDraft('stay.villa');
  await ask(`POST ${road}/publish`, {}, headers);
  // Ids in the order of making: the first room keeps to the seasons of the house, the second gets
  // its own.
  const rooms: number[] = [];
  for (const title of ['Blue', 'Green']) {
    const room = { tag: 'custom', title, price: '5000', photos: ['/uploads/a.jpg'] };
    rooms.push((await ask<AddedUnit>(`POST ${road}/units`, room, headers)).body.item.id);
  }
  const day = townDay(9);
  // The season begins and ends on the same day, so it covers the one night that is asked for.
  const festival = (pct: number) => ({ seasons: { festival: { from: day, to: day, pct } } });
  await ask(`PATCH ${road}`, festival(20), headers);
  await ask(`PATCH api/wiz/items/${rooms[1]}`, festival(10), headers);
  // The array turns into ids with commas between them. Both rooms cost 5000: the first takes the
  // 20 percent of the house and comes to 6000, the second its own 10 percent and comes to 5500, so
  // the two are not added up.
  const { body } = await ask(`GET api/prices?items=${rooms}&date=${day}&out=${townDay(10)}`);
  expect(body).toEqual({ [rooms[0]!]: { [day]: 6000 }, [rooms[1]!]: { [day]: 5500 } });
});

test('publishing what lacks something changes nothing and says in which step it is', async () => {
  const { ask, headers, road, guestSees } = await withDraft('boats.sunset');
  // Empties two answers from different steps. The list expected below must match in length and
  // order, so nothing else may be missing, and the price in step 7 comes before the jetty in step
  // 3.
  await ask(`PATCH ${road}`, { price: '', attrs: { jetty: '' } }, headers);
  const { body } = await ask(`POST ${road}/publish`, {}, headers);
  expect(body).toMatchObject({ ok: false, missing: [{ step: 7 }, { step: 3 }] });
  expect(await guestSees()).toBe(false);
});

test('a live listing is hidden, shown, copied and deleted; one with a booking is hidden instead', async () => {
  const { ask, signIn, headers, road, id, guestSees } = await withDraft('boats.sunset');
  await ask(`POST ${road}/publish`, {}, headers);
  // Leaving live marks the listing as approved, which is why its owner can show it again in the
  // next step without the team.
  await ask(`PATCH api/items/${id}`, { status: 'hidden' }, headers);
  expect(await guestSees()).toBe(false);
  await ask(`PATCH api/items/${id}`, { status: 'live' }, headers);
  expect(await guestSees()).toBe(true);
  // Copied before there is a booking. The check passes at once, so the copy has taken the answers
  // and the photo along, but not the status.
  const { body: copy } = await ask<ListingDraft>(`POST ${road}/duplicate`, {}, headers);
  expect(copy).toMatchObject({ ...ABOUT, status: 'draft', check: { ok: true } });

  // This order is what turns the deletion below into hiding.
  await ask(
    'POST api/orders',
    { item_id: id, qty: 1, date_for: townDay(3), phone: '0700000001' },
    await signIn('guest@zandrel.example'),
  );
  expect((await ask(`POST ${road}/delete`, {}, headers)).body).toEqual({ hidden_instead: true });
  expect((await ask<ListingDraft>(`GET ${road}`, undefined, headers)).body.status).toBe('hidden');
  // This route takes drafts only and would refuse the original with 409; the copy has never been
  // published.
  await ask(`DELETE api/items/${copy.id}`, undefined, headers);
  expect((await ask(`GET api/wiz/items/${copy.id}`, undefined, headers)).status).toBe(404);
});

test('what guests need of a live listing can be changed, and not taken away', async () => {
  const { ask, headers, road, id } = await withDraft('boats.sunset');
  await ask(`POST ${road}/publish`, {}, headers);
  // Three changes go through the steps of the wizard and one through the quick change, which words
  // its refusal differently. The exact comparison also proves that no listing comes back with the
  // error.
  for (const [to, change, error] of [
    [`PATCH ${road}`, { price: '' }, 'Guests need this: The price'],
    [`PATCH ${road}`, { photos: [] }, 'Guests need this: A photo'],
    [`PATCH ${road}`, { description: '' }, 'Guests need this: A description of a sentence or two'],
    [`PATCH api/items/${id}`, { price: 0 }, 'Type a whole number from 1 to 1,000,000,000'],
  ] as const)
    expect((await ask(to, change, headers)).body).toEqual({ error });
  // The other values are still those of ABOUT, so none of the refused changes has left a trace.
  expect((await ask(`PATCH ${road}`, { price: 4000 }, headers)).body).toMatchObject({
    ...ABOUT,
    price: 4000,
  });
});

// Times come back sorted and in 24 hours: “12 am” is 00:00. An empty text is an empty list, while
// undefined means unreadable, and one bad time spoils the rest, as in “9:00, 25:00”. A bare “9” is
// refused, having neither minutes nor am or pm.
test.each([
  ['4:30 pm, 5pm', ['16:30', '17:00']],
  ['16h30 and 9.00', ['09:00', '16:30']],
  ['12 am, 12:15 p.m.', ['00:00', '12:15']],
  ['', []],
  ['at five', undefined],
  ['9:00, 25:00', undefined],
  ['13pm', undefined],
  ['9', undefined],
])('“%s” are the times %j', (typed, times) => {
  expect(timesIn(typed)).toEqual(times);
});

test('none of many start times is cut off', () => {
  // Counts up from 6:00, so 8 times end at 13:00 and 9 at 14:00. They stay within one day, and
  // only their number can be the reason for the refusal.
  const hours = (count: number): string =>
    Array.from({ length: count }, (_, at) => `${at + 6}:00`).join(', ');
  expect(startTimes(hours(8))).toHaveLength(8);
  expect(() => startTimes(hours(9))).toThrow('Up to 8 times please');
});

test('what the team refused does not come back by itself', async () => {
  const { ask, signIn, headers, road, id } = await withDraft('boats.sunset');
  await ask(`POST ${road}/publish`, {}, headers);
  await ask(`POST api/team/items/${id}/status`, { status: 'hidden' }, await signIn('agent@zandrel.example'));
  // Asking for live gives pending instead. The change of price names no status, so it has to leave
  // the listing pending.
  for (const change of [{ status: 'live' }, { price: 900 }]) {
    await ask(`PATCH api/items/${id}`, change, headers);
    expect((await ask<ListingDraft>(`GET ${road}`, undefined, headers)).body.status).toBe('pending');
  }
});

test('an owner reads that guests see a listing only when they do', async () => {
  const { ask, signIn, headers, road, id } = await withDraft('boats.sunset', { verified: false });
  const { businesses } = (await ask<{ businesses: Records }>('GET test/town?businesses')).body;
  // Business and listing both wait now, so each approval can be told apart by its note.
  businesses[0]!.status = 'pending';
  await ask('POST test/town', { businesses });
  await ask(`POST ${road}/publish`, {}, headers);
  const team = await signIn('agent@zandrel.example');
  const approved = async (path: string) => {
    expect((await ask(`POST api/team/${path}/status`, { status: 'live' }, team)).status).toBe(200);
    const { notes } = (await ask<{ notes: { body: string }[] }>('GET api/me/notes', undefined, headers)).body;
    // Reads the first note, which has to be the one this approval has just caused.
    return notes[0]!.body;
  };
  // The order matters: with the listing approved first, guests still see nothing, and only the
  // approval of the business opens it to them.
  expect(await approved(`items/${id}`)).toContain('once your business is approved');
  expect(await approved(`providers/${businesses[0]!.id}`)).toContain('guests see it now');
});

test('nobody but its owners and the team reads or changes a draft; a preview link shows it to everybody', async () => {
  const { base, ask, signIn, headers, road, id } = await withDraft('boats.sunset');
  const guest = await signIn('guest@zandrel.example');
  const roads: [string, object?][] = [
    [`GET ${road}`],
    [`PATCH ${road}`, { title: 'Mine' }],
    [`POST ${road}/publish`, {}],
    [`POST ${road}/duplicate`, {}],
    [`POST ${road}/delete`, {}],
    [`DELETE api/items/${id}`],
  ];
  const statuses = (who: Headers) =>
    Promise.all(roads.map(async ([to, body]) => (await ask(to, body, who)).status));
  // The set folds six answers into one. A guest gets 404 and not 403, the same answer that a
  // deleted draft gives.
  expect(new Set(await statuses(guest))).toEqual(new Set([404]));

  // With send at 0 the link is returned without a note to the owners.
  const { url } = (await ask<{ url: string }>(`POST ${road}/preview-link`, { send: 0 }, headers)).body;
  expect(url).toContain(base);
  // A plain fetch without headers: the key in the link is enough to open the page.
  const page = await (await fetch(url)).text();
  expect([page.includes('Preview — not live yet'), page.includes('Moonrise')]).toEqual([true, true]);
});

// The last row pairs a good title with a bad price. The title has to stay “Moonrise”, so a change
// is taken whole or not at all.
test.each([
  [{ photos: ['/uploads/somebody-elses.jpg'] }, 'Upload this photo again'],
  [{ lat: 51, lng: 7 }, 'That place is not in the Zandrel area'],
  [{ attrs: { prepared_by: 'The team' } }, 'These answers do not fit'],
  [{ attrs: { capacity: '5k' } }, 'Type a number'],
  [{ kind: 'boats.jetski' }, 'Choose what it is'],
  [{ title: 'Moonset', price: -5 }, 'Type a whole number from 1 to 1,000,000,000'],
])('a draft does not take %o', async (change, error) => {
  const { ask, headers, road } = await withDraft('boats.sunset');
  expect((await ask(`PATCH ${road}`, change, headers)).body).toMatchObject({ error });
  expect((await ask<ListingDraft>(`GET ${road}`, undefined, headers)).body).toMatchObject(ABOUT);
});

test('“In stock” is everywhere what is left, and options that are filled up again are on sale', async () => {
  const { ask, signIn, headers, road, id } = await withDraft('pharm.pharmacy');
  const { items } = (await ask<{ items: Records }>('GET test/town?items')).body;
  // Set live by hand, because publishing a pharmacy product ends in pending. The spread below puts
  // this in place of the whole of “more”, so the stock is a plain 30.
  const sold = { status: 'live', more: { stock: 30 } };
  await ask('POST test/town', {
    playing: { mode: 'mock' },
    items: items.map(item => (item.id === id ? { ...item, ...sold } : item)),
  });
  const guest = await signIn('guest@zandrel.example');
  const buy = async (qty: number, more: object = {}) =>
    (await ask('POST api/orders', { item_id: id, qty, pay_now: true, phone: '0712345678', ...more }, guest))
      .status;
  const draft = async () => (await ask<ListingDraft>(`GET ${road}`, undefined, headers)).body;
  const shown = async () => (await ask<{ stock?: number }>(`GET api/items/${id}`)).body.stock;
  expect(await buy(20)).toBe(200);
  // 30 less the 20 sold is 10, for the owner as for the guest.
  expect([(await draft()).stock, await shown()]).toEqual([10, 10]);
  // The owner types what is left, not what there was at first: after 20 sold, 8 has to read as 8.
  // The copy, which has no sales, starts with those 8 as well.
  await ask(`PATCH ${road}`, { stock: 8 }, headers);
  expect(await shown()).toBe(8);
  expect((await ask<ListingDraft>(`POST ${road}/duplicate`, {}, headers)).body.stock).toBe(8);

  // Far more is taken off than the price of 3500, which would leave it below zero.
  const free = { variants: [{ name: 'Free', price_delta: -1_000_000 }] };
  expect((await ask(`POST ${road}/variants`, free, headers)).status).toBe(400);
  const options = ['Blue', 'Red'].map(name => ({ name, price_delta: 0, stock: 1 }));
  const { variants } = (
    await ask<{ variants: { id: number }[] }>(`POST ${road}/variants`, { variants: options }, headers)
  ).body;
  // One of each option is bought, which brings both and the total to 0.
  for (const { id: variant_id } of variants) expect(await buy(1, { variant_id })).toBe(200);
  expect(await shown()).toBe(0);
  // Stock is changed by a difference: 0 left and 5 more make 5, and the total follows the option.
  const more = { id, variants: [{ id: variants[0]!.id, delta: 5 }] };
  expect((await ask('POST api/wiz/stock', { changes: [more] }, headers)).status).toBe(200);
  expect(await shown()).toBe(5);
  // Whoever has one reads that first, and says it once more.
  const again = () => buy(2, { variant_id: variants[0]!.id });
  // The same request twice, one after the other: the first is held back with 409, the second goes
  // through.
  expect([await again(), await again()]).toEqual([409, 200]);
  // A product with options is counted by them, so a number for the whole is refused.
  expect((await ask(`PATCH api/items/${id}`, { stock: 0 }, headers)).status).toBe(409);
});
