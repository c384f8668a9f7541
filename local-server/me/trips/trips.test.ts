/*
 * Checks through the routes that the timeline, the wallet, the packing list and the shared day
 * agree on what somebody has booked. Places on a group trip are written straight into the town,
 * while packages and dishes are asked for as a guest would. Time and payment are played through
 * the test routes.
 */
import { expect, test } from 'vitest';
import type { WalletEntry } from '../../../src/me/trips/types';
import type { PackageRequest } from '../../../src/plan/packages/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

/**
 * Hands back the town's own helpers together with a signed-in guest; read is for tests that need
 * only the body of an answer.
 */
async function guest() {
  const town = freshTown('stay');
  const token = await town.signIn('guest@zandrel.example');
  return {
    ...town,
    token,
    read: async <T>(path: string) => (await town.ask<T>(`GET api/${path}`, undefined, token)).body,
  };
}

test('whoever has the link reads the titles, times and states of today, until midnight, and nothing else', async () => {
  const { ask, read, token } = await guest();
  // The code of a real booking, kept so that the page can be searched for it below.
  const [{ code }] = await read<[WalletEntry]>('me/wallet');
  const { url } = (await ask<{ url: string }>('POST api/me/day-share', {}, token)).body;
  // Fetched without the guest's token, as somebody who has nothing but the link.
  const page = async () => (await fetch(url)).text();
  const day = await page();
  // The s flag lets the dot run across line breaks, so this also checks that the room stands
  // before the sail.
  expect(day).toMatch(/Roof Room.*Sunset dhow sail from Shela/s);
  expect(day).toContain('Confirmed');
  expect(day).not.toContain(code);
  expect(day).not.toMatch(/KES|\+?254\d|QZ\w{7}|PW 726/);

  const { shared_days } = (await ask<{ shared_days: { day: string }[] }>('GET test/town?shared_days')).body;
  // Moving the stored day into the past stands in for waiting until midnight; the link itself
  // stays the same.
  await ask('POST test/town', { shared_days: shared_days.map(one => ({ ...one, day: '2026-01-01' })) });
  const later = await page();
  expect(later).toContain('This day is over');
  expect(later).not.toContain('Sunset dhow');
});

test('whoever has nothing today shares the next day with something on it', async () => {
  const { ask, signIn } = freshTown('ahead');
  const token = await signIn('ahead@zandrel.example');
  // Asks for a link anew each time, because the day is chosen when it is shared and not when the
  // page is read.
  const share = async () => {
    const { url } = (await ask<{ url: string }>('POST api/me/day-share', {}, token)).body;
    return (await fetch(url)).text();
  };
  // With nothing ahead the link is for today and says so.
  expect(await share()).toMatch(/<h1>A day in Zandrel.*Nothing is booked for/s);
  const person = (await ask<{ user: { id: number } }>('GET api/me', undefined, token)).body.user.id;
  const { id: trip, title } = (
    await ask<{ id: number; title: string }>('GET api/trips/festival-from-nairobi')
  ).body;
  await ask('POST test/town', {
    places: [{ trip, person, people: 2, amount: 10, paid: 10, link: '?trip=x' }],
  });
  // Now the trip's first day is the next one with something on it, so the new link opens that day.
  expect(await share()).toContain(title);
});

test('who was hired, what was joined and a confirmed package stand among the steps and in the wallet', async () => {
  const { ask, read, token } = await guest();
  const { id: trip, title } = await read<{ id: number; title: string }>('trips/festival-from-nairobi');
  const person = (await read<{ user: { id: number } }>('me')).user.id;
  await ask('POST test/town', {
    places: [{ trip, person, people: 2, amount: 10, paid: 10, link: '?trip=x' }],
  });
  const wish = {
    day: townDay(3),
    time: '08:00',
    jetty: 'Shela jetty',
    people: 2,
    servings: 2,
    menu: '',
    extras: [],
  };
  await ask('POST api/packages/reef-day-with-lunch/request', wish, token);
  const all = ['Henna artist', title, 'Reef day with lunch on the sand'];
  // A package that is only asked for is not confirmed, and so stays out of the wallet.
  expect((await read<WalletEntry[]>('me/wallet')).map(entry => entry.title)).not.toContain(all[2]);
  // After this hour the package has to be confirmed, as the timeline below must hold it.
  await ask('POST test/wait', { ms: 3_600_000 });
  const { events } = await read<{ events: { title: string }[] }>('me/timeline');
  // Other steps may stand among these, and their order is not checked.
  expect(events.map(event => event.title)).toEqual(expect.arrayContaining(all));
  // What is confirmed is still to be paid.
  const [booked] = (await read<{ requests: PackageRequest[] }>('me/packages')).requests;
  // Payments are set to mock before paying, here and in the next test.
  await ask('POST test/town', { playing: { mode: 'mock' } });
  await ask(`POST api/orders/${booked!.order}/pay`, { phone: '0712345678' }, token);
  expect((await read<WalletEntry[]>('me/wallet')).map(entry => entry.title)).toEqual(
    expect.arrayContaining(all),
  );
});

test('the list holds what the bookings need, and the wallet nothing that is brought to the room', async () => {
  const { ask, read, token } = await guest();
  const { menu } = await read<{ menu: { id: number }[] }>('me/stay');
  await ask('POST test/town', { playing: { mode: 'mock' } });
  // A dish from the room menu, paid at once, so that it is a real order which the wallet has to
  // leave out.
  const order = { item_id: menu[0]!.id, qty: 1, date_for: townDay(), pay_now: true, phone: '0712345678' };
  const { status } = await ask('POST api/orders', order, token);
  expect(status).toBe(200);
  // Compares the whole list, so one entry too many fails as well.
  expect((await read<WalletEntry[]>('me/wallet')).map(({ title }) => title)).toEqual([
    'Zandrel House: Roof Room',
    'Sunset dhow sail from Shela',
    'Henna artist',
  ]);
  const { bookings, items } = await read<{ bookings: number; items: { what: string; why: string[] }[] }>(
    'me/packing',
  );
  // The room and the sail. The henna artist is hired and carries no sea kind, and the dish comes
  // to the room, so neither counts.
  expect(bookings).toBe(2);
  // The reason names the sail alone, which shows that the rule did not take the room for a trip at
  // sea.
  expect(items).toContainEqual({
    what: 'Something warm for the way back',
    why: ['Sunset dhow sail from Shela'],
  });
  expect(items.map(({ what }) => what)).not.toContain('Mask and snorkel, if you have your own');
});
