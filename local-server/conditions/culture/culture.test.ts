/*
 * Each test starts a fresh town, signs people in by name and speaks to the server through its
 * routes alone, so that rights, checks and stored state are tried together. What is covered is
 * approval by the team, removal of doors, greeting codes, the life of a story, and the boards
 * after businesses are deleted. Within a test the order of requests matters, as later answers rest
 * on what earlier ones have stored.
 */
import { expect, test } from 'vitest';
import type {
  BizStory,
  CleanUpBoard,
  CultureQueue,
  CultureSound,
  DoorFind,
  GreetingCode,
  Recipe,
} from '../../../src/conditions/culture/types';
import type { Uploaded } from '../../../src/media/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';
import { PHOTO } from '../../testing/photo';

/**
 * Ogg files begin with the four letters OggS; the rest is no real sound.
 */
const OGG = new TextEncoder().encode('OggS-sound');
const HERE = { lat: -2.27, lng: 40.9 };

/**
 * Every call makes its own town, so no test sees the posts of another. Signed-in people come back
 * in the order of their names, which the destructuring in the tests relies on.
 */
function town() {
  const { ask, signIn } = freshTown();
  return {
    ask,
    who: (...names: string[]) => Promise.all(names.map(name => signIn(`${name}@zandrel.example`))),
    async photo(who: Record<string, string>): Promise<string> {
      // A photo has to be uploaded first, by the person who will post it: the routes take its
      // address, not the picture.
      const form = new FormData();
      form.append('photo', new Blob([PHOTO]), 'photo.jpg');
      return (await ask<Uploaded>('POST api/upload', form, who)).body.url;
    },
  };
}

test('sounds and clean-ups are for their author and the team until these approve them', async () => {
  const { ask, who, photo } = town();
  const [guest, captain, agent] = await who('guest', 'captain', 'agent');
  const form = new FormData();
  form.append('audio', new Blob([OGG]), 'sound.ogg');
  // A form carries texts only, so the place arrives as "-2.27" and "40.9" and has to be read as
  // numbers by the server.
  for (const [name, value] of Object.entries({ title: 'Crows', ...HERE })) form.append(name, String(value));
  expect((await ask('POST api/sounds', form, guest)).body).toEqual({ status: 'waiting' });
  const heard = async (by?: Record<string, string>) =>
    (await ask<CultureSound[]>('GET api/sounds', undefined, by)).body.some(({ title }) => title === 'Crows');
  // In order: the author, the team, another person who is signed in, and somebody who is not.
  expect(await Promise.all([guest, agent, captain, undefined].map(heard))).toEqual([
    true,
    true,
    false,
    false,
  ]);

  const cleanup = { photo: await photo(guest!), village: 'Manda', bags: 40, people: 3, note: '', ...HERE };
  expect((await ask('POST api/cleanups', { ...cleanup, village: 'Atlantis' }, guest)).status).toBe(400);
  await ask('POST api/cleanups', cleanup, guest);
  const best = async () => (await ask<CleanUpBoard>('GET api/cleanups/board')).body.villages[0]!.village;
  // Manda's 40 bags are still waiting here and do not count, so the village from the sample town
  // leads.
  expect(await best()).toBe('Shela');

  expect((await ask('GET api/team/fun', undefined, guest)).status).toBe(403);
  const queue = (await ask<CultureQueue>('GET api/team/fun', undefined, agent)).body;
  // New posts are pushed at the end, so the last of each list is the one from this test. For
  // sounds that holds only while no recording of a walk is waiting, because those are listed after
  // the posted ones.
  for (const kind of ['sounds', 'cleanups'] as const)
    await ask(`POST api/team/fun/${kind}/${queue[kind].at(-1)!.id}`, { status: 'live' }, agent);
  expect([await heard(), await best()]).toEqual([true, 'Manda']);
});

test('only whoever found a door, or the team, removes it', async () => {
  const { ask, who, photo } = town();
  const [guest, captain] = await who('guest', 'captain');
  const door = { photo: await photo(guest!), style: 'Omani', note: '', ...HERE };
  // The captain is refused for the photo, which the guest has uploaded; the same door passes for
  // the guest on the next line.
  expect((await ask('POST api/doors', door, captain)).status).toBe(400);
  expect((await ask('POST api/doors', door, guest)).body).toEqual({ mine: 1 });
  const own = (await ask<DoorFind[]>('GET api/doors?mine=1', undefined, guest)).body;
  expect(own).toMatchObject([{ style: 'Omani', mine: true }]);
  // The refused removal has to come first, since the second one takes the door away.
  expect((await ask(`DELETE api/doors/${own[0]!.id}`, undefined, captain)).status).toBe(403);
  expect((await ask(`DELETE api/doors/${own[0]!.id}`, undefined, guest)).status).toBe(200);
});

test('a greeting counts once for a shop, in any letters, and never in one’s own', async () => {
  const { ask, who } = town();
  const [guest, captain] = await who('guest', 'captain');
  const codeOf = async (by?: Record<string, string>) =>
    (await ask<GreetingCode>('GET api/greet/me', undefined, by)).body.code;
  const greet = async (code: string) => (await ask('POST api/greet', { code }, captain)).status;
  const code = await codeOf(guest);
  // The array is filled from left to right: small letters count, the second greeting is a repeat,
  // and the third is the captain's own code.
  expect([await greet(code.toLowerCase()), await greet(code), await greet(await codeOf(captain))]).toEqual([
    200, 409, 400,
  ]);
  // Asking again gives the same code, and the two refused greetings have not been counted.
  expect((await ask('GET api/greet/me', undefined, guest)).body).toEqual({ code, greeted: 1 });
});

test('a story ends after a day', async () => {
  const { ask, who, photo } = town();
  const [guest, captain] = await who('guest', 'captain');
  const shown = async () =>
    JSON.stringify((await ask<BizStory[]>('GET api/stories')).body).includes(story.caption);
  const story = { photo: await photo(captain!), caption: 'Two places on the mat' };
  expect((await ask('POST api/stories', story, guest)).status).toBe(404);
  await ask('POST api/stories', story, captain);
  expect(await shown()).toBe(true);
  // One hour more than the day that a story lasts.
  await ask('POST test/wait', { ms: 25 * 3_600_000 });
  expect(await shown()).toBe(false);
});

test('a business that is deleted before anybody has looked takes nothing else from the boards', async () => {
  const { ask, who } = town();
  const [admin] = await who('admin');
  const dishes = async () => (await ask<Recipe[]>('GET api/recipes')).body.map(({ shop }) => shop.slug);
  const { businesses } = (await ask<Town>('GET test/town?businesses')).body;
  // No board has been asked for yet in this town, which is the case that the test is about;
  // reading one earlier would change it.
  for (const { id, slug } of businesses)
    if (['makaa-grill', 'kahawa-na-keki'].includes(slug))
      await ask(`POST api/team/content/business/${id}`, { action: 'delete' }, admin);
  for (const board of ['doors', 'sounds', 'donkeys', 'stories'])
    expect([board, (await ask(`GET api/${board}`)).status]).toEqual([board, 200]);
  expect(await dishes()).not.toEqual([]);
});
