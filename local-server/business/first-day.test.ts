/*
 * Plays the first sale in an empty town through the server's own routes: a seller opens a shop and
 * lists a basket, an admin lets both go live, a guest orders and pays, and the seller finds the
 * order. Each step uses what the one before it left behind, so the order of the calls is part of
 * the test.
 */
import { expect, test } from 'vitest';
import type { HealthNow } from '../../src/conditions/help/types';
import type { Order, OrderAnswer } from '../../src/market/types';
import type { ServerItem } from '../../src/places/types';
import type { PendingWork } from '../../src/staff/types';
import type { ListingDraft } from '../../src/wizard/types';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

/** A town that opens today: its team, and nobody else. */
async function newTown() {
  const town = freshTown('first');
  // Only the admins are kept from the prepared people, because somebody has to approve the shop
  // and the basket later on.
  const { people } = (await town.ask<Town>('GET test/town?people')).body;
  const team = people.filter(({ role }) => role === 'admin');
  const none = { businesses: [], items: [], orders: [], boats: [], events: [], hire_workers: [], trips: [] };
  await town.ask('POST test/town', { ...none, people: team, playing: { host: 'silent', office: 'silent' } });
  return town;
}

test('in an empty town the first seller lists the first thing, and the first guest pays for it', async () => {
  const { ask, signIn } = await newTown();
  const onSale = async () => (await ask<ServerItem[]>('GET api/items?limit=500')).body;
  // Makes sure that the town really is empty, or the basket found later would prove nothing.
  expect(await onSale()).toEqual([]);
  expect((await ask<HealthNow>('GET api/health/now')).body).toMatchObject({ hospitals: [], doctors: [] });

  const seller = await signIn('said@shop.example');
  const shop = { name: 'Said Baskets', category: 'shop', phone: '0733 000 333', area: 'Shela' };
  expect((await ask('POST api/quick-business', shop, seller)).status).toBe(200);
  const { id } = (await ask<ListingDraft>('POST api/wiz/items', { kind: 'shop.basket' }, seller)).body;
  const about = { title: 'Basket', description: 'Woven from palm leaves in two days.', price: 1800 };
  const place = { area: 'Shela', lat: -2.2945, lng: 40.9163, attrs: { pol_returns: 'No returns' } };
  await ask(`PATCH api/wiz/items/${id}`, { ...about, ...place }, seller);
  // The upload is tried elsewhere.
  const { items } = (await ask<Town>('GET test/town?items')).body;
  // The whole list goes back with a photo path written straight into it, before the listing is
  // published.
  await ask('POST test/town', { items: items.map(one => ({ ...one, photos: ['/uploads/a.jpg'] })) });
  // Publishing only puts the listing in the queue; it is not on sale before the team has said so.
  expect((await ask(`POST api/wiz/items/${id}/publish`, {}, seller)).body).toMatchObject({
    ok: true,
    status: 'pending',
  });

  const admin = await signIn('admin@zandrel.example');
  const waits = (await ask<PendingWork>('GET api/team/pending', undefined, admin)).body;
  // Taking the first of each is enough, as nobody else has entered anything in this town.
  const [business, listing] = [waits.shops![0]!, waits.items[0]!];
  // Shop and listing are approved separately, each with the mark that came with it in the pending
  // list.
  for (const [road, { mark }] of [
    [`providers/${business.id}`, business],
    [`items/${listing.id}`, listing],
  ] as const)
    expect((await ask(`POST api/team/${road}/status`, { status: 'live', mark }, admin)).status).toBe(200);
  expect((await onSale()).map(({ title }) => title)).toEqual(['Basket']);

  const guest = await signIn('lena@guest.example');
  const wish = { item_id: id, qty: 1, pay_now: true, phone: '0712 345 678' };
  const { body } = await ask<OrderAnswer>('POST api/orders', wish, guest);
  // The answer may hold the order inside it or be the order itself; the code is found either way.
  const { code } = body.order ?? body;
  // The order is read as paid only after this wait of 20 seconds, not straight after ordering.
  await ask('POST test/wait', { ms: 20_000 });
  expect((await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body.status).toBe('paid');
  const { body: sold } = await ask<{ code: string }[]>('GET api/provider/orders', undefined, seller);
  // Compares the whole list, so a second or doubled order would fail here too.
  expect(sold.map(one => one.code)).toEqual([code]);
});
