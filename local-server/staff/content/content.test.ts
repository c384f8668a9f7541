import { expect, test } from 'vitest';
import type { CommunityPost } from '../../../src/community/types';
import type { ServerItem } from '../../../src/places/types';
import type { ContentKind, ModerationItem, TeamContent } from '../../../src/staff/content/types';
import { freshTown } from '../../testing/fresh-town';

const DAY = 86_400_000;

async function town() {
  const { ask, signIn } = freshTown();
  const [guest, captain, agent, admin] = await Promise.all(
    ['guest', 'captain', 'agent', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const content = async (query: string, who = admin) =>
    (await ask<TeamContent>(`GET api/team/content?${query}`, undefined, who)).body;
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
  const one = (await content(`type=${kind}&show=visible`)).items.at(-1)!;
  const all = async (show: string) =>
    (await content(`type=${kind}&show=${show}&q=${encodeURIComponent(one.text)}`)).items;
  const before = await all('visible');
  await act(one, 'hide', agent);
  expect((await all('hidden')).map(({ id }) => id)).toContain(one.id);
  await act(one, 'show', agent);
  expect((await all('visible')).map(({ id }) => id).sort()).toEqual(before.map(({ id }) => id).sort());

  expect((await act(one, 'delete', agent)).status).toBe(403);
  const { hidden_instead } = (await act(one, 'delete')).body;
  if (hidden_instead) return;
  expect((await all('all')).map(({ id }) => id)).not.toContain(one.id);
  const [gone] = (await content(`type=${kind}&show=trash`)).trash;
  expect(gone).toMatchObject({ text: one.text, reason: 'Spam or advert' });
  await act({ type: kind, id: gone!.trash_id }, 'restore_trash');
  expect((await all('visible')).map(({ id }) => id).sort()).toEqual(before.map(({ id }) => id).sort());
});

test('guests no longer see what is hidden, its owner reads why and can’t show it alone', async () => {
  const { ask, guest, captain, content, act, agent } = await town();
  const offered = async () => (await ask<ServerItem[]>('GET api/items')).body;
  const sail = (await offered()).find(({ provider }) => provider?.slug === 'salim-and-brothers')!;
  await act({ type: 'listing', id: sail.id }, 'hide', agent);
  await ask(`PATCH api/items/${sail.id}`, { status: 'live' }, captain);
  expect((await offered()).some(({ id }) => id === sail.id)).toBe(false);
  const { notes } = (await ask<{ notes: { body: string }[] }>('GET api/me/notes', undefined, captain)).body;
  expect(notes.map(({ body }) => body)).toContain(`${sail.title} · Spam or advert`);

  const posts = async () => (await ask<CommunityPost[]>('GET api/community', undefined, guest)).body;
  const [first] = (await content('type=post&show=visible')).items;
  await act(first!, 'hide', agent);
  expect(JSON.stringify(await posts())).not.toContain(`"id":${first!.id},`);
});

test('the trash is emptied after thirty days, and agents don’t see it', async () => {
  const { ask, content, act, agent } = await town();
  const [door] = (await content('type=door')).items;
  await act(door!, 'delete');
  expect((await content('show=trash', agent)).trash).toEqual([]);
  await ask('POST test/wait', { ms: 31 * DAY });
  expect((await content('show=trash')).trash).toEqual([]);
});
