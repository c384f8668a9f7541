/*
 * Plays the guesser, the stranger and the owner against the counts of tries and of requests within
 * an hour. Two tests send requests from named lines to one server, since the counts are kept by
 * the line that asks as well as by the number or address that is asked. The other two use a fresh
 * town, for payment prompts and for handing a sign-in to a waiting app. Each sets the one who is
 * stopped beside one who still gets through.
 */
import { expect, test } from 'vitest';
import { digitsOf } from '../../src/me/sign-in/handoff-digits';
import type { CodeSent, Handoff, ServerNote } from '../../src/me/types';
import { AN_HOUR } from '../../src/places/limits';
import { localServer } from '../app';
import { freshTown } from '../testing/fresh-town';

const HOUR = 3_600_000;
const email = 'guest@zandrel.example';
const password = 'baharini8';

/** A town that is asked from several lines. */
function lines() {
  // One server serves all requests of a test, so that both lines meet the same town and its
  // counts.
  const server = localServer();
  return async (from: string, path: string, sent: object) => {
    // The name of the line goes in as the remote address of the socket, which is how the server
    // tells 'home' from 'afar'.
    const env = { incoming: { socket: { remoteAddress: from } } };
    const body = JSON.stringify(sent);
    const answer = await server.request(`/t/lines/api/auth/${path}`, { method: 'POST', body }, env);
    return { status: answer.status, body: (await answer.json()) as CodeSent & { error?: string } };
  };
}

test('who guesses closes the door to themselves, and not to whoever has the right code or password', async () => {
  const ask = lines();
  const login = '0712000222';
  await ask('home', 'register', { login, password, agree: true });
  const { dev_code: code } = (await ask('home', 'email/code', { email })).body;
  for (let guess = 0; guess < 30; guess++) {
    await ask('afar', 'email/verify', { email, code: `no ${guess}` });
    await ask('afar', 'login', { login, password: `guess ${guess}` });
  }
  // Here both send what is right. The order matters for the code, which serves once: had 'afar'
  // got in with it, 'home' would find it gone.
  const tries = [
    ['email/verify', { email, code }],
    ['login', { login, password }],
  ] as const;
  for (const [path, body] of tries)
    expect([(await ask('afar', path, body)).status, (await ask('home', path, body)).status]).toEqual([
      429, 200,
    ]);
});

test('nobody is sent codes without end, or kept out by those that others ask for', async () => {
  const ask = lines();
  const sent = [];
  // The first AN_HOUR.codes.to requests make a new code each. The three after them get the last
  // code again, with the time it was sent in `earlier`, and are not counted.
  for (let n = 0; n < AN_HOUR.codes.to + 3; n++) sent.push((await ask('afar', 'email/code', { email })).body);
  expect(sent.filter(({ earlier }) => !earlier)).toHaveLength(AN_HOUR.codes.to);
  // Another line gets that same code, too, and can still sign in with it.
  const { dev_code: code, earlier } = (await ask('home', 'email/code', { email })).body;
  expect(earlier).toMatch(/^\d\d:\d\d$/);
  expect((await ask('home', 'email/verify', { email, code })).status).toBe(200);
  // Whoever used theirs begins anew.
  expect((await ask('home', 'email/code', { email })).body.earlier).toBeUndefined();

  const others = [];
  // 'afar' already has the codes from above on its count, so this many more must end in a refusal.
  // Every address is new, which leaves the count of the asker as the only reason.
  for (let n = 0; n < AN_HOUR.codes.by; n++)
    others.push(await ask('afar', 'email/code', { email: `somebody${n}@zandrel.example` }));
  expect(others.at(-1)).toMatchObject({
    status: 429,
    body: { error: expect.stringMatching(/again at \d\d:\d\d$/) },
  });
});

test('a stranger asks a phone for money a few times within an hour, its owner as before', async () => {
  const { ask, signIn } = freshTown('prompts');
  await ask('POST test/town', { playing: { prompt: 'silent', mode: 'prompt' } });
  const [guest, captain] = [await signIn(email), await signIn('captain@zandrel.example')];
  const gift = { amount: 500, to_name: 'Juma', to_phone: '0712345678', phone: '0700000001' };
  const asks = async (who: Record<string, string>) => (await ask('POST api/vouchers', gift, who)).status;
  const answers = [];
  for (let n = 0; n <= AN_HOUR.payments.to; n++) answers.push(await asks(captain));
  // The captain's last request is one too many for that phone, while the guest may still ask it,
  // as its owner.
  expect([answers.at(-2), answers.at(-1), await asks(guest)]).toEqual([200, 429, 200]);
  // A time that is exactly an hour old no longer counts, so waiting one hour is enough.
  await ask('POST test/wait', { ms: HOUR });
  await ask('POST test/town', { playing: { prompt: 'paid', beat: 1 } });
  expect(await asks(captain)).toBe(200);
  await ask('POST test/wait', { ms: 1000 });
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
  expect(notes.map(({ title }) => title)).toContain('Your phone has paid KES 500 for Salim Bwana');
});

test('a link to the sign-in page opens nobody’s account without the two digits of the app that waits', async () => {
  const { base, ask } = freshTown('handoff');
  const signs = async (id: string, digits: string) => {
    await fetch(`${base}/login/?handoff=${id}`, {
      method: 'POST',
      body: new URLSearchParams({ person: '1001', digits }),
    });
    return (await ask<Handoff>(`GET api/auth/handoff/${id}`)).body.ready;
  };
  const [link, own] = ['0a'.repeat(16), '1b'.repeat(16)];
  // Picks digits that are wrong for this link, even if its own happen to be 10.
  const wrong = digitsOf(link) === '10' ? '11' : '10';
  // One wrong try spends the link: the right digits come too late for it. The second link shows
  // that they work at the first try.
  expect([await signs(link, wrong), await signs(link, digitsOf(link))]).toEqual([false, false]);
  expect(await signs(own, digitsOf(own))).toBe(true);
});
