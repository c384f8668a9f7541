/*
 * Takes a recording of a walk's stop from upload to public play, and checks that a hidden walk
 * shows for the team alone. The first test is one sequence: the guest becomes a guide, records,
 * waits for the team's yes, and only then can a listener without an account hear and count the
 * recording.
 */
import { expect, test } from 'vitest';
import type { CultureQueue } from '../../../src/conditions/culture/types';
import type { AudioWalk, StopRecording } from '../../../src/conditions/walks/types';
import type { Person } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

test('what a guide records is heard by the team first, then by all, and counted', async () => {
  const { ask, signIn } = freshTown();
  const [guest, agent] = await Promise.all(['guest', 'agent'].map(name => signIn(`${name}@zandrel.example`)));
  // Builds a new form for each request, the refused one and the accepted one.
  const form = (): FormData => {
    const body = new FormData();
    const sound = new Blob([new Uint8Array([0x1a, 0x45, 0xdf, 0xa3, 1, 2, 3, 4, 5, 6, 7, 8])]);
    for (const [name, value] of Object.entries({ stop: '2', lang: 'sw' })) body.append(name, value);
    body.append('audio', sound, 'stop.webm');
    return body;
  };
  expect((await ask('POST api/walks/1/audio', form(), guest)).status).toBe(403);

  const { people } = (await ask<{ people: Person[] }>('GET test/town?people')).body;
  // Being a guide is a mark on the person, so it is set in the list of people and the list is sent
  // back.
  people.find(({ email }) => email.startsWith('guest'))!.guide = true;
  await ask('POST test/town', { people });
  expect((await ask('POST api/walks/1/audio', form(), guest)).status).toBe(200);
  const heard = async (who?: Record<string, string>) =>
    (await ask<StopRecording[]>('GET api/walks/1/audio?lang=sw', undefined, who)).body;
  // A waiting recording is heard by nobody without an account, by the guide who made it and by the
  // team.
  expect([(await heard()).length, (await heard(guest)).length, (await heard(agent)).length]).toEqual([
    0, 1, 1,
  ]);
  await ask('POST test/wait', { ms: 3_600_000 });
  // An hour's wait changes nothing: only the team's yes makes a recording public.
  expect(await heard()).toEqual([]);
  const { sounds } = (await ask<CultureQueue>('GET api/team/fun', undefined, agent)).body;
  // New recordings are added at the end, so the last one is the guide's.
  expect(sounds.at(-1)!.who).toBe('Amina Yusuf');
  await ask(`POST api/team/fun/sounds/${sounds.at(-1)!.id}`, { status: 'live' }, agent);
  const [recording] = await heard();
  expect(recording).toMatchObject({ stop: 2, guide: 'Amina Yusuf' });
  // Sent without an account, which works because the recording is live by now.
  await ask(`POST api/walk-audio/${recording!.id}/play`, {});
  const { walk_audio } = (await ask<{ walk_audio: { plays: number }[] }>('GET test/town?walk_audio')).body;
  expect(walk_audio.at(-1)!.plays).toBe(1);
});

test('a hidden walk is for the team', async () => {
  const { ask, signIn } = freshTown();
  const walks = async (who?: Record<string, string>) =>
    (await ask<AudioWalk[]>('GET api/walks', undefined, who)).body.length;
  // Exactly one sample walk is not live, which is the difference between the two counts.
  expect(await walks(await signIn('agent@zandrel.example'))).toBe((await walks()) + 1);
});
