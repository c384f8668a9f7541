/*
 * Checks through real requests who is let in where, and with which answer the others are turned
 * away. Each test builds its own fresh town and signs people in by an email address that begins
 * with their role. The first test walks the whole table of tools for each role and once without a
 * sign-in; the others cover the second check of the team, a suspended business, and the choice of
 * the business that somebody acts for. What they expect follows the rules in rights.ts, so a
 * changed right needs a changed row here.
 */
import { expect, test } from 'vitest';
import type { Me } from '../../src/server/types';
import { freshTown } from '../testing/fresh-town';

/**
 * These are the first parts of the email addresses used to sign in, and the words that the last
 * column of the table is made of. A guest and a captain stand in no row, so they are expected to
 * be refused everywhere.
 */
const ROLES = ['guest', 'captain', 'field', 'agent', 'admin', 'super'];

/** Each tool of the team, and who may use it. */
const TOOLS: [road: string, body: object | undefined, may: string][] = [
  ['POST api/team/providers/1/status', { status: 'live' }, 'field agent admin super'],
  ['POST api/team/providers/1/checked', { on: true }, 'field agent admin super'],
  ['PATCH api/team/providers/1/owners', { women: true }, 'field agent admin super'],
  ['POST api/providers/jiko-la-majirani/group', {}, 'field agent admin super'],
  ['POST api/team/items/1/status', { status: 'live' }, 'field agent admin super'],
  ['POST api/team/content/door/1', { action: 'hide' }, 'field agent admin super'],
  ['POST api/team/content/door/1', { action: 'delete' }, 'admin super'],
  ['GET api/team/places', undefined, 'field agent admin super'],
  ['POST api/team/places', {}, 'field agent admin super'],
  ['PATCH api/team/places/1', {}, 'field agent admin super'],
  ['PATCH api/team/places/1/profile', { photos: [] }, 'field agent admin super'],
  ['GET api/team/suggestions', undefined, 'field agent admin super'],
  ['POST api/team/suggestions/1', { action: 'dismiss' }, 'field agent admin super'],
  ['PUT api/team/tags/1', { tags: [] }, 'field agent admin super'],
  ['GET api/team/community/held', undefined, 'field agent admin super'],
  ['POST api/team/community/samples', { seed: 1 }, 'field agent admin super'],
  ['POST api/team/community/1/state', { state: 'done' }, 'field agent admin super'],
  ['POST api/team/community/1/sec', { sec: 'thanks' }, 'field agent admin super'],
  ['POST api/team/community/1/edit', { body: 'Asante' }, 'field agent admin super'],
  ['POST api/team/community/1/hide', {}, 'field agent admin super'],
  ['POST api/team/community/1/show', { show: 1 }, 'field agent admin super'],
  ['POST api/team/events', { title: 'Maulidi' }, 'field agent admin super'],
  ['PATCH api/team/events/1', { status: 'hidden' }, 'field agent admin super'],
  ['GET api/team/promos', undefined, 'field agent admin super'],
  ['GET api/team/promos/stats', undefined, 'field agent admin super'],
  ['POST api/team/promos', {}, 'field agent admin super'],
  ['PATCH api/team/promos/1', {}, 'field agent admin super'],
  ['GET api/team/zandrel-events', undefined, 'agent admin super'],
  ['POST api/team/zandrel-events', {}, 'agent admin super'],
  ['GET api/team/arrivals', undefined, 'agent admin super'],
  ['GET api/team/coming', undefined, 'agent admin super'],
  ['GET api/team/turns', undefined, 'agent admin super'],
  ['POST api/team/turns', {}, 'agent admin super'],
  ['GET api/team/gaps', undefined, 'agent admin super'],
  ['POST api/team/flights/notes', {}, 'agent admin super'],
  ['POST api/package-requests/1/answer', {}, 'agent admin super'],
  ['GET api/care/find?phone=0700000001', undefined, 'agent admin super'],
  ['GET api/care/now', undefined, 'agent admin super'],
  ['POST api/care/links', {}, 'agent admin super'],
  ['POST api/catch', {}, 'agent admin super'],
  ['GET api/teams', undefined, 'agent admin super'],
  ['POST api/team/skills', {}, 'agent admin super'],
  ['PATCH api/team/contacts', {}, 'agent admin super'],
  ['GET api/team/report?month=2026-11', undefined, 'field agent admin super'],
  ['GET api/team/field-reports', undefined, 'field agent admin super'],
  ['PATCH api/team/field-reports/1', { status: 'done' }, 'field agent admin super'],
  ['GET api/team/promos/pending', undefined, 'field agent admin super'],
  ['POST api/team/promos/1/approve', {}, 'field agent admin super'],
  ['GET api/team/orders/QZ0/case', undefined, 'agent admin super'],
  ['POST api/team/orders/QZ0/hold', { on: true, reason: 'Being checked' }, 'agent admin super'],
  ['POST api/team/orders/QZ0/refund', { amount: 100, reason: 'Late' }, 'admin super'],
  ['GET api/team/money', undefined, 'agent admin super'],
  ['GET api/team/agents', undefined, 'agent admin super'],
  ['GET api/team/lost', undefined, 'agent admin super'],
  ['GET api/team/today', undefined, 'agent admin super'],
  ['GET api/team/waits', undefined, 'field agent admin super'],
  ['GET api/team/heritage-days', undefined, 'agent admin super'],
  ['POST api/team/heritage-days/1', {}, 'agent admin super'],
  ['GET api/team/reconcile', undefined, 'admin super'],
  ['GET api/admin/payouts/due', undefined, 'admin super'],
  ['POST api/admin/payouts/run', {}, 'admin super'],
  ['GET api/admin/settings', undefined, 'agent admin super'],
  ['PATCH api/admin/settings', { yavo_tone: 'Warm' }, 'admin super'],
  ['GET api/admin/samples', undefined, 'admin super'],
  ['POST api/admin/samples', { hide: false }, 'admin super'],
  ['GET api/admin/circle-held', undefined, 'agent admin super'],
  ['POST api/admin/circle-held/1', { show: 1 }, 'agent admin super'],
  ['GET api/admin/i18n-missing/it', undefined, 'agent admin super'],
  ['POST api/admin/i18n/it', { en: 'Tide', tx: 'Marea' }, 'agent admin super'],
  ['GET api/admin/licences', undefined, 'agent admin super'],
  ['POST api/admin/licences/1', { status: 'papers' }, 'agent admin super'],
  ['GET api/admin/licences/missing', undefined, 'agent admin super'],
  ['GET api/admin/licences/report', undefined, 'agent admin super'],
  ['PUT api/admin/providers/1/tra', { no: 'TL-1' }, 'agent admin super'],
  ['PUT api/admin/licences/checklist', {}, 'admin super'],
  ['POST api/admin/licence-list/draft', {}, 'admin super'],
  ['POST api/admin/licence-list/confirm', {}, 'admin super'],
  ['POST api/team/airlines', {}, 'field agent admin super'],
  ['GET api/admin/problems', undefined, 'agent admin super'],
  ['POST api/admin/problems/clear', { feedback: 1 }, 'agent admin super'],
  ['POST api/admin/problems/clear', { what: 'errors' }, 'admin super'],
  ['POST api/team/users/role', { phone: '0700000001', role: 'client' }, 'admin super'],
  ['PUT api/looks/1', {}, 'admin super'],
  ['GET api/team/vendors', undefined, 'field agent admin super'],
  ['POST api/team/calls', {}, 'field agent admin super'],
  ['GET api/admin/funnel', undefined, 'agent admin super'],
  ['GET api/admin/health-profiles', undefined, 'agent admin super'],
  ['GET api/admin/datacheck', undefined, 'agent admin super'],
  ['GET api/team/svc-waiting', undefined, 'agent admin super'],
  ['GET api/team/site-check', undefined, 'agent admin super'],
  ['POST api/team/site-agent', {}, 'agent admin super'],
  ['GET api/team/drafts', undefined, 'agent admin super'],
  ['GET api/team/samples', undefined, 'agent admin super'],
  ['POST api/team/demo', {}, 'agent admin super'],
  ['POST api/team/samples', {}, 'admin super'],
  ['GET api/team/samples/all', undefined, 'admin super'],
  ['POST api/team/samples/all/remove', {}, 'admin super'],
  ['GET api/team/wipe', undefined, 'admin super'],
  ['GET api/team/progress', undefined, 'admin super'],
  ['POST api/team/trash/empty', {}, 'admin super'],
  ['GET api/admin/wanted', undefined, 'admin super'],
  ['GET api/admin/levels', undefined, 'admin super'],
  ['PATCH api/admin/levels', {}, 'super'],
  ['GET api/team/ideas', undefined, 'agent admin super'],
  ['POST api/team/ideas', {}, 'agent admin super'],
  ['POST api/team/ideas/1/stop', {}, 'agent admin super'],
  ['POST api/team/tiles', { tiles: {} }, 'field agent admin super'],
  ['POST api/team/admins', { phone: '0700000004', admin: false }, 'super'],
];

// Only a 403 counts as a refusal. Many rows send an empty body or an id that may not exist, so a
// 400 or a 404 still shows that the role was let in. This holds only while a route checks the
// right before it reads the body: a role without the right that got a 400 first would fail here.
test('the server lets each role use its own tools and refuses all others', async () => {
  const { ask, signIn } = freshTown();
  // One role goes through the rows in order with a single sign-in, and each answer is awaited
  // before the next request.
  const tryAll = async (role: string): Promise<void> => {
    const token = await signIn(`${role}@zandrel.example`);
    for (const [road, body, may] of TOOLS) {
      const { status } = await ask(road, body, token);
      // For the role "field" and a row with "agent admin super" the list lacks the role, so the
      // right side is true and the status has to be 403. For "agent" it is false, and any status
      // but 403 will do. The message names role, road and status, since one line checks them all.
      expect(status === 403, `${role}: ${road} answers ${status}`).toBe(!may.split(' ').includes(role));
    }
  };
  // The roles run side by side in the same town, so no row may count on what another role has left
  // behind or not yet done.
  await Promise.all(ROLES.map(tryAll));
  // Without a sign-in the answer has to be 401 and not 403, because the rights ask who somebody is
  // before they ask what that person may do.
  for (const [road, body] of TOOLS) expect((await ask(road, body)).status, road).toBe(401);
});

// While the check is due, a tool refuses the agent outright, but a list that everybody may read
// still answers, only with a guest's view. Both are tried before and after the code, with the same
// sign-in.
test('before the second check the team sees and does no more than a guest', async () => {
  const { ask, signIn } = freshTown();
  // Without this switch checkDue stays false, and the agent would have all its rights at once, as
  // in the first test.
  await ask('POST test/town', { two_step: true });
  const agent = await signIn('agent@zandrel.example');
  const { body: doors } = await ask<{ id: number }[]>('GET api/doors');
  // This must fail without touching the door, since the same door is deleted further down.
  expect((await ask(`DELETE api/doors/${doors[0]!.id}`, undefined, agent)).status).toBe(403);
  expect((await ask('GET api/hire/asks', undefined, agent)).body).toEqual({ asks: [], team: false });

  // The answer carries the code itself here, so the test needs no phone. The agent's account must
  // have a number, or the sending is refused with a 400.
  const { dev_code: code } = (await ask<{ dev_code: string }>('POST api/auth/2fa/send', {}, agent)).body;
  await ask('POST api/auth/2fa/verify', { code }, agent);
  // The token is still the old one: the check is noted on the session, so nobody has to sign in
  // again.
  expect((await ask(`DELETE api/doors/${doors[0]!.id}`, undefined, agent)).status).toBe(200);
  // Only the mark of the team is compared, as the asks in the list do not matter here.
  expect((await ask('GET api/hire/asks', undefined, agent)).body).toMatchObject({ team: true });
});

// Strangers get a 404 and not a 403, so the answer does not tell them that the business exists.
test('a business that is not live shows its numbers to its owner and the team only', async () => {
  const { ask, signIn } = freshTown();
  const [captain, agent, guest] = await Promise.all(
    ['captain', 'agent', 'guest'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // The public page goes by the slug, the team's tool by the id, so both are taken from the
  // captain's own account.
  const { slug, id } = (await ask<Me>('GET api/me', undefined, captain)).body.provider!;
  // Has to be done before the four requests below, which are sent together.
  await ask(`POST api/team/providers/${id}/status`, { status: 'suspended' }, agent);
  // Called without headers it asks as a visitor who is not signed in.
  const seen = async (who = {}) => (await ask(`GET api/providers/${slug}`, undefined, who)).status;
  expect(await Promise.all([seen(), seen(guest), seen(captain), seen(agent)])).toEqual([404, 404, 200, 200]);
});

// The columns are who asks, the slug they act for, and the slug or the refusal that comes back.
// The captain finds only their own businesses, so another one gives the same words as a name that
// does not exist. The team searches all of them: the field agent reaches kikoi-kona, whose content
// agents keep, but is sent to an admin for salim-and-brothers, while the admin gets in.
test.each([
  ['captain', '', 'salim-and-brothers'],
  ['captain', 'salim-and-brothers', 'salim-and-brothers'],
  ['captain', 'kikoi-kona', 'You are not allowed to manage this business'],
  ['field', 'kikoi-kona', 'kikoi-kona'],
  ['field', 'salim-and-brothers', 'Its owner keeps this page: an admin can help them'],
  ['admin', 'salim-and-brothers', 'salim-and-brothers'],
  ['field', 'no-such', 'You are not allowed to manage this business'],
  ['guest', '', 'You have no shop here yet'],
  ['guest', 'salim-and-brothers', 'You are not allowed to manage this business'],
] as const)('a %s who acts for “%s” gets: %s', async (who, as, expected) => {
  const { ask, signIn } = freshTown();
  // An empty name counts as none: the captain then gets their only business, and the guest hears
  // that they have no shop.
  const headers = { ...(await signIn(`${who}@zandrel.example`)), 'X-QZ-As': as };
  const { body } = await ask<{ slug?: string; error?: string }>('PATCH api/provider/profile', {}, headers);
  // A success carries a slug and a refusal an error, so one column can hold either.
  expect(body.slug ?? body.error).toBe(expected);
});
