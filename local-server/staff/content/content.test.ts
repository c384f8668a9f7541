/*
 * Runs the team's moderation through the routes of a fresh town: hiding, showing, deleting and
 * restoring, and what guests, owners, agents and admins notice of it. The helper town() signs in
 * four people and wraps the two content routes. Each test starts from a town of its own, picks
 * something published in it and checks the lists again after every few steps. Later tests delete
 * whole businesses and see what happens to their listings, boats, chats and orders.
 */
import { expect, test } from 'vitest';
import type { CommunityPost } from '../../../src/community/types';
import type { ServerItem } from '../../../src/places/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { ContentKind, ModerationItem, TeamContent } from '../../../src/staff/content/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * A day in milliseconds: 24 × 60 × 60 × 1000.
 */
const DAY = 86_400_000;

/**
 * Both content and act speak as the admin unless another person is given, so tests about an
 * agent's rights have to pass the agent.
 */
async function town() {
  const { ask, signIn } = freshTown();
  const [guest, captain, agent, admin] = await Promise.all(
    ['guest', 'captain', 'agent', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const content = async (query: string, who = admin) =>
    (await ask<TeamContent>(`GET api/team/content?${query}`, undefined, who)).body;
  // Sends a reason and asks for a note each time, so the tests can look for both in the trash and
  // in the owner's notes.
  const act = async ({ type, id }: Pick<ModerationItem, 'type' | 'id'>, action: string, who = admin) => {
    const body = { action, reason: 'Spam or advert', notify: true };
    return ask<{ hidden_instead?: boolean }>(`POST api/team/content/${type}/${id}`, body, who);
  };
  return { ask, guest, captain, agent, admin, content, act };
}

test.each<ContentKind>([
  'post',
  'comment',
  'review',
  'listing',
  'story',
  'recipe',
  'door',
  'sound',
  'cleanup',
  'event',
  'catch',
  'promo',
  'worker',
])('%s: what was hidden or deleted comes back as it was', async kind => {
  const { content, act, agent } = await town();
  // The list comes newest first, so this takes the oldest of the rows sent.
  const one = (await content(`type=${kind}&show=visible`)).items.at(-1)!;
  // Searching for the item's own text keeps the lists short. Others with the same text may turn up
  // too, which is why the ids are compared as whole lists.
  const all = async (show: string) =>
    (await content(`type=${kind}&show=${show}&q=${encodeURIComponent(one.text)}`)).items;
  const before = await all('visible');
  await act(one, 'hide', agent);
  expect((await all('hidden')).map(({ id }) => id)).toContain(one.id);
  await act(one, 'show', agent);
  // Sorted on both sides, because this is about what is there and not about its order.
  expect((await all('visible')).map(({ id }) => id).sort()).toEqual(before.map(({ id }) => id).sort());

  // An agent may hide and show, but deleting is left to admins.
  expect((await act(one, 'delete', agent)).status).toBe(403);
  const { hidden_instead } = (await act(one, 'delete')).body;
  // A delete turns into a hide when something promised still depends on the thing. It never
  // reaches the trash then, so there is nothing more to restore.
  if (hidden_instead) return;
  expect((await all('all')).map(({ id }) => id)).not.toContain(one.id);
  // The trash lists the latest first, so the first row is the one just deleted.
  const [gone] = (await content(`type=${kind}&show=trash`)).trash;
  expect(gone).toMatchObject({ text: one.text, reason: 'Spam or advert' });
  // Restoring takes the id of the entry in the trash, not the id of the thing itself.
  await act({ type: kind, id: gone!.trash_id }, 'restore_trash');
  expect((await all('visible')).map(({ id }) => id).sort()).toEqual(before.map(({ id }) => id).sort());
});

// Each row names a kind, the route that removes it outside the content page, the body of that
// request, and the title of the note its author should get.
test.each<[ContentKind, road: (id: number) => string, body: object | undefined, note: string]>([
  ['review', id => `DELETE api/comments/${id}`, undefined, 'Marhalo Zandrel does not show this any more'],
  ['door', id => `DELETE api/doors/${id}`, undefined, 'Marhalo Zandrel does not show this any more'],
  ['post', id => `POST api/team/community/${id}/show`, { show: 0 }, 'The team did not put up your post'],
])(
  'a %s that an agent removes where it stands can be put back, and its author hears of it',
  async (...one) => {
    const [kind, road, body, note] = one;
    const { ask, guest, agent, content, act } = await town();
    const now = async () => (await ask<Town>('GET test/town')).body;
    const all = async () => (await content(`type=${kind}`)).items;
    const { id } = (await all()).find(({ hidden }) => !hidden)!;
    const { people, said, posts, culture } = await now();
    const person = people.find(({ email }) => email === 'guest@zandrel.example')!.id;
    // Makes the guest the author of the one record with this id and leaves the others as they are,
    // so that the note lands with somebody who is signed in here.
    const by = <T extends { id: number }>(list: T[] = [], more: object = {}) =>
      list.map(it => (it.id === id ? { ...it, ...more, person } : it));
    await ask('POST test/town', {
      said: by(said),
      posts: by(posts, { held: Date.now() + DAY }),
      culture: culture && { ...culture, doors: by(culture.doors) },
    });
    expect(await ask(road(id), body, agent)).toMatchObject({ status: 200 });
    // Without a 'show' in the query the list holds visible and hidden things but not the trash, so
    // a missing id means it was deleted and not just hidden.
    expect((await all()).map(it => it.id)).not.toContain(id);
    const { notes } = (await ask<{ notes: { title: string }[] }>('GET api/me/notes', undefined, guest)).body;
    expect(notes.map(({ title }) => title)).toContain(note);
    const [gone] = (await content(`type=${kind}&show=trash`)).trash;
    await act({ type: kind, id: gone!.trash_id }, 'restore_trash');
    expect((await all()).map(it => it.id)).toContain(id);
  },
);

test('what a business has taken off itself the team does not show again', async () => {
  const { ask, captain, agent, content, act } = await town();
  const { body: items } = await ask<ServerItem[]>('GET api/items');
  const { id } = items.find(({ provider }) => provider?.slug === 'salim-and-brothers')!;
  // The owner hides it through the route for owners, so the team has no part in it.
  await ask(`PATCH api/items/${id}`, { status: 'hidden' }, captain);
  const row = (await content('type=listing&show=hidden', agent)).items.find(one => one.id === id)!;
  // The row already says that the team can't change this, and the route refuses it with 409 as
  // well.
  expect([row.can_hide, (await act(row, 'show', agent)).status]).toEqual([false, 409]);
});

test('guests no longer see what is hidden, its owner reads why and can’t show it alone', async () => {
  const { ask, guest, captain, content, act, agent } = await town();
  const offered = async () => (await ask<ServerItem[]>('GET api/items')).body;
  const sail = (await offered()).find(({ provider }) => provider?.slug === 'salim-and-brothers')!;
  await act({ type: 'listing', id: sail.id }, 'hide', agent);
  // The owner's attempt to put it on sale again must not undo what the team has hidden.
  await ask(`PATCH api/items/${sail.id}`, { status: 'live' }, captain);
  expect((await offered()).some(({ id }) => id === sail.id)).toBe(false);
  const { notes } = (await ask<{ notes: { body: string }[] }>('GET api/me/notes', undefined, captain)).body;
  // The note joins the title and the reason with a dot in between; a longer title would be cut
  // first.
  expect(notes.map(({ body }) => body)).toContain(`${sail.title} · Spam or advert`);

  const posts = async () => (await ask<CommunityPost[]>('GET api/community', undefined, guest)).body;
  const [first] = (await content('type=post&show=visible')).items;
  await act(first!, 'hide', agent);
  // The comma after the number matters: without it, looking for id 1 would also find id 12.
  expect(JSON.stringify(await posts())).not.toContain(`"id":${first!.id},`);
});

test('the trash is emptied after thirty days, and agents don’t see it', async () => {
  const { ask, content, act, agent } = await town();
  const [door] = (await content('type=door')).items;
  await act(door!, 'delete');
  // Asked before any time has passed, so the list is empty because of the agent's role and not
  // because the trash has run out.
  expect((await content('show=trash', agent)).trash).toEqual([]);
  // One day more than the thirty, so the entry is surely past its end.
  await ask('POST test/wait', { ms: 31 * DAY });
  expect((await content('show=trash')).trash).toEqual([]);
});

test('its boats and listings go with a business, whoever deletes it, and come back from the trash with it', async () => {
  const { ask, admin, content, act } = await town();
  const records = async () => (await ask<Town>('GET test/town')).body;
  const { boats, businesses, items } = await records();
  const { id, slug, name } = businesses.find(one => one.slug === 'kikoi-kona')!;
  // Gives the business exactly one boat to lose, and clears the orders so that none is left to
  // keep.
  await ask('POST test/town', { boats: [{ ...boats[0], business: id }], orders: [] });
  const afloat = async () => (await records()).boats.length;
  const restore = async (type: ContentKind) => {
    const [gone] = (await content(`type=${type}&show=trash`)).trash;
    return (await act({ type, id: gone!.trash_id }, 'restore_trash')).status;
  };
  // Deleted on its own before the business, so the listing has its own entry in the trash and does
  // not come back as part of the business.
  await act({ type: 'listing', id: items.find(({ business }) => business === id)!.id }, 'delete');
  await act({ type: 'business', id }, 'delete');
  expect(await afloat()).toBe(0);
  expect(await restore('listing'), 'without its business').toBe(409);
  // The calls run from left to right: the business has to be back before its listing can follow,
  // and the boat is counted last.
  expect([await restore('business'), await restore('listing'), await afloat()]).toEqual([200, 200, 1]);
  await act({ type: 'business', id }, 'delete');
  // Somebody else has bought its boat by now, and registered it.
  await ask('POST test/town', { boats: [{ ...boats[0], id: 1 }] });
  await restore('business');
  // The new owner's boat stands first. The old one is added behind it and marked as given up,
  // since its number is registered to the other by now.
  expect((await records()).boats.map(({ given_up }) => given_up)).toEqual([undefined, true]);
  // Deletes the business over the owners' route this time; the boat that came back with it must go
  // again and the other one stay.
  await ask(`POST api/provider/${slug}/delete`, { confirm: name }, admin);
  expect((await records()).boats.map(boat => boat.id)).toEqual([1]);
});

test('a town whose businesses the team has deleted goes on, also after a restart', async () => {
  const { ask, signIn } = freshTown('host');
  const [guest, admin] = [await signIn('guest@zandrel.example'), await signIn('admin@zandrel.example')];
  // An order that points to a person and a listing with id 0 and to a business about to go, to see
  // that reading it doesn't break the town.
  const cancelled = { code: 'OFF', person: 0, business: 1, status: 'cancelled', item: { id: 0, title: '' } };
  await ask('POST test/town', { orders: [cancelled], rides: [] });
  await ask('POST api/chats', { shop: 'kikoi-kona', body: 'Are you there?' }, guest);
  const { businesses } = (await ask<Town>('GET test/town?businesses')).body;
  for (const { id } of businesses)
    await ask(`POST api/team/content/business/${id}`, { action: 'delete' }, admin);
  // By now the shop would have answered.
  const goesOn = async () => (await ask('GET api/chats', undefined, guest)).status;
  // A day passes, so whatever was due from the deleted businesses comes up and has to cope without
  // them.
  expect([(await ask('POST test/wait', { ms: DAY })).status, await goesOn()]).toEqual([200, 200]);
  // The same again after a restart, when the town is read anew without its businesses.
  expect([(await ask('POST test/restart')).status, await goesOn()]).toEqual([200, 200]);
  expect((await ask('GET api/trip-food/OFF', undefined, guest)).status).toBe(404);
  const errand = { place: 'Pharmacy', drop_text: 'Blue door', pickup_at: `${townDay(2)} 12:00` };
  // Without businesses there is nobody to run an errand, and the guest should read that as a plain
  // refusal.
  expect(await ask('POST api/errands', errand, guest)).toMatchObject({
    status: 409,
    body: { error: 'There are no runners in this town yet' },
  });
});
