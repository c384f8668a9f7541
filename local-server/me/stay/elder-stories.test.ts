/*
 * Posts a recording of about 30 MB with only part of the text fields, and expects it to be
 * accepted.
 */
import { expect, test } from 'vitest';
import { freshTown } from '../../testing/fresh-town';

test('what an elder has told for half an hour arrives', async () => {
  const { ask, signIn } = freshTown();
  const guest = await signIn('guest@zandrel.example');
  const form = new FormData();
  for (const [name, value] of Object.entries({ consent: '1', consent_how: 'named', title: 'Jahazi' }))
    form.set(name, value);
  // The size matters here; the content is zeros behind four letters.
  form.set('audio', new Blob(['OggS', new Uint8Array(30_000_000)]), 'story.webm');
  expect((await ask('POST api/stories/oral', form, guest)).status).toBe(200);
});
